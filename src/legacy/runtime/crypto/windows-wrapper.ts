/** An older wrapper for Windows, which takes its questions as texts and answers all of them to one receiver. */
declare global {
  interface External {
    notify?(question: string): void;
  }
}

type Answer = [iv?: string, encrypted?: string, sessionKey?: string];

/** Its answers don't say what they answer: it gets one question at a time. */
let last: Promise<unknown> = Promise.resolve();
let hear: ((answer: Answer) => void) | undefined;

export function askWrapper(question: object, timeLimit: number): Promise<Answer> {
  const answered = last.then(
    () =>
      new Promise<Answer>((resolve, reject) => {
        hear = resolve;
        setTimeout(() => reject(new Error('The wrapper does not answer')), timeLimit);
        if (window.external?.notify) window.external.notify(JSON.stringify(question));
        else reject(new Error('There is no wrapper'));
      }),
  );
  last = answered.catch(() => {}).finally(() => (hear = undefined));
  return answered;
}

/** What nobody waits for any more is dropped. */
export const setRsaEncryption = (...answer: Answer): void => hear?.(answer);
