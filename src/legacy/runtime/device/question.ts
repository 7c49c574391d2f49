import { session } from '#base/session';

/** Milliseconds that the phone may take. */
const patience = 20_000;

/**
 * A kind of question to the phone. The answer comes to a receiver of the page, not to whoever asked: only the last one
 * who did gets it, and nobody does once his time, or his session, is over. Whoever asked before him fails at once.
 */
export function question<Answer>(timeLimit = patience) {
  let asker: { resolve(answer: Answer): void; reject(reason: unknown): void } | undefined;
  return {
    /** Asks by an operation of the bridge. */
    ask<Given extends unknown[]>(
      operation: ((...given: Given) => void) | undefined,
      ...given: Given
    ): Promise<Answer> {
      const wait = session.scope.child();
      const answer = new Promise<Answer>((resolve, reject) => {
        asker?.reject(new Error('The phone was asked again'));
        const own = (asker = { resolve, reject });
        // Whoever is kept here keeps the answer, which may be a secret.
        wait.onEnd(() => asker === own && (asker = undefined));
        wait.after(timeLimit, () => reject(new Error('The phone does not answer')));
        if (!operation) throw new Error('The phone has no such operation');
        operation(...given);
      });
      return session.scope.during(answer.finally(() => wait.end()));
    },

    /** For the receiver: without an answer, the phone has refused. */
    settle(answer: Answer | '' | null, reason?: unknown): void {
      if (answer) asker?.resolve(answer);
      else asker?.reject(reason);
    },
  };
}
