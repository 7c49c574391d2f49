import { DestroyRef, inject } from '@angular/core';
import { AsyncSubject, EMPTY, identity, type Observable, of } from 'rxjs';
import type { Outcome } from '#base/outcome';
import { Scope } from '#base/scope';
import { session } from '#base/session';
import type { CallFailure } from '#core/calls/failure';
import { awaited, succeeded } from '#core/session/awaited';

export type CallOutcome<Reply = unknown> = Outcome<Reply, CallFailure>;

/** Lies around each wait for the bank, and around no sheet that the customer has to answer. */
export type Cover = <Value>(wait: Observable<Value>) => Observable<Value>;

/** The steps of one change, as `Steps` makes them. Nothing happens until a submission sends it. */
export interface Plan<Reply = unknown> {
  /**
   * Delivers one outcome and never fails. Once the scope has ended, nobody hears of it.
   *
   * @param hasLeft is told when the request that makes the change goes out.
   */
  run(scope: Scope, cover: Cover, hasLeft: () => void): Observable<CallOutcome<Reply>>;
  tellUnknown(): void;
}

/**
 * One thing that the customer confirms: it happens once. What was refused or left may be sent again. What is under
 * way or done is not, and nobody hears of such a tap; after an unknown outcome the customer is told so once more.
 *
 *     export const transfer = new Road((scope) => ({ payment: new Submission<Receipt>(scope) }), 'pay/payee');
 */
export class Submission<Reply = unknown> {
  private underWay?: Scope;
  private last?: CallOutcome<Reply>;

  constructor(private readonly scope: Scope) {}

  /** From the tap to the outcome. */
  get isBusy(): boolean {
    return this.underWay?.hasEnded === false;
  }

  /** Of the last try; nothing while one is under way. */
  get outcome(): CallOutcome<Reply> | undefined {
    return this.last;
  }

  /** The bank has said yes. */
  get isDone(): boolean {
    return this.last?.kind === 'done';
  }

  /** What it has answered then. */
  get reply(): Reply | undefined {
    return this.last?.kind === 'done' ? this.last.reply : undefined;
  }

  /** Why the last try has come to nothing. */
  get refusal(): CallFailure | undefined {
    return this.last?.kind === 'refused' ? this.last.why : undefined;
  }

  /** It is not to be offered any longer. */
  get isSpent(): boolean {
    return this.isDone || this.last?.kind === 'unknown';
  }

  /** Begins at the call, whoever subscribes and how often. */
  send<Sent extends Reply>(plan: Plan<Sent>, cover: Cover = identity): Observable<CallOutcome<Sent>> {
    if (this.isBusy || this.isDone) return EMPTY;
    if (this.last?.kind === 'unknown') {
      plan.tellUnknown();
      return of(this.last);
    }
    const underWay = (this.underWay = this.scope.child());
    underWay.onEnd(session.scope.onEnd(() => underWay.end()));
    underWay.onEnd(() => awaited.delete(this));
    const hasLeft = () => void awaited.set(this, this.scope);
    this.last = undefined;
    const heard = new AsyncSubject<CallOutcome<Sent>>();
    plan.run(underWay, cover, hasLeft).subscribe((outcome) => {
      this.last = outcome;
      if (outcome.kind === 'done') succeeded.add(this.scope);
      underWay.end();
      heard.next(outcome);
      heard.complete();
    });
    return heard.asObservable();
  }

  /** For a switch, which can be turned again: after its outcome, or when the bank has said how things stand. */
  renew(): void {
    this.underWay?.end();
    this.last = undefined;
  }
}

/** For a field of a screen that is on no road. It ends with the screen. */
export function screenSubmission<Reply = unknown>(): Submission<Reply> {
  const scope = new Scope();
  inject(DestroyRef).onDestroy(() => scope.end());
  return new Submission(scope);
}
