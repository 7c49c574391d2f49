import { inject, Injectable, Injector } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import {
  catchError,
  defaultIfEmpty,
  filter,
  last,
  map,
  type Observable,
  of,
  shareReplay,
  switchMap,
  take,
  takeUntil,
  tap,
} from 'rxjs';
import { isGone } from '#base/fetch-first';
import type { FormReply } from '#base/flow';
import type { Scope } from '#base/scope';
import { session } from '#base/session';
import { LoggerService } from '#core/analytics/loggers';
import { Profiles } from '#core/app/profiles';
import { CallFailure, isRefusal, refusal } from '#core/calls/failure';
import { AppUtils, type WhereToLook } from '#core/market/app-utils';
import { during } from '#core/session/during';
import { Signing, type SigningDetails } from './signing';
import { SigningSetUp } from './signing-set-up';
import { StepUp } from './step-up';
import type { CallOutcome, Cover, Plan } from './submission';

/** The `customCode` of a refusal for want of a signature, or of a soft token to sign with. */
export const notSigned = 'NOT_SIGNED';

/** The `customCode` of a refusal that is a page of the flow. */
export const elsewhere = 'ELSEWHERE';

interface SigningOptions {
  /** False skips the step: the amount is below the threshold, say. */
  readonly isDue?: boolean;
  /** Where the phone does not sign, the soft token does in the step-up that follows: who has none sets it up. */
  readonly orSoftToken?: boolean;
  /** Nothing is sent from a phone that doesn't say whether it signs: no step-up has come before. */
  readonly mustKnow?: boolean;
}

interface Ending<Reply> {
  /** For a customer who can't be told whether it was done. */
  readonly whereToLook: WhereToLook;
  /** The phone's half, after the bank's yes. Where it fails, the outcome is unknown. */
  readonly afterwards?: (reply: Reply) => Observable<unknown>;
  /** The phone's half where no word has come, for a setting that shows what the phone holds. */
  readonly inDoubt?: () => Observable<unknown>;
}

/** Of a step of a form flow. */
interface FormEnding<Reply> extends Ending<Reply> {
  /**
   * The pages of the flow at which it is done, by their `transID`, where the flow also calls it a success to have come
   * to another. A yes that names no page leaves it open.
   */
  readonly endsAt?: readonly string[];
  /** At any other page nothing has been done: that is a no, with the `customCode` `elsewhere`. */
  readonly refusesElsewhere?: true;
}

const left = { kind: 'left' } as const;
const unknown = { kind: 'unknown' } as const;

/**
 * Writes down how a change comes about: its steps in the order of the calls, and last the one request that makes it.
 *
 *     steps.given(bill).stepUp('PayToBill').ask(review).sign('bill_pay', detailsOf).request(pay, { whereToLook })
 */
@Injectable({ providedIn: 'root' })
export class Steps {
  private readonly injector = inject(Injector);

  /** Every step gets a copy of the values as they are now, so they are plain data. */
  given<Values extends object>(values: Values = {} as Values): Draft<Values> {
    const frozen = structuredClone(values);
    return new Draft(this.injector, () => of(frozen));
  }
}

class Draft<Values extends object> {
  /** @param before delivers the values when all steps so far are passed, and nothing when the customer has left. */
  constructor(
    private readonly injector: Injector,
    private readonly before: (cover: Cover) => Observable<Readonly<Values>>,
  ) {}

  /**
   * The proof that the bank wants for this screen or operation. With `hearsOfLoss`, too many wrong codes are a refusal
   * of which the page tells.
   */
  stepUp(
    screen: string,
    {
      hearsOfLoss,
      ...rule
    }: { readonly group?: string; readonly transactionKind?: string; readonly hearsOfLoss?: true } = {},
  ) {
    return this.pass(() =>
      this.injector.get(StepUp).begin({ group: 'authentication', screen, ...rule }, hearsOfLoss),
    );
  }

  /** The signature on the phone, where the phone's rule wants one. Without a function code the phone is not asked. */
  sign(
    functionCode: string | undefined,
    details: (values: Readonly<Values>) => SigningDetails,
    { isDue = true, orSoftToken = false, mustKnow = false }: SigningOptions = {},
  ): Draft<Values> {
    if (!isDue) return this;
    const otherwise = () => (orSoftToken ? this.injector.get(SigningSetUp).whereNeeded() : of('success'));
    return this.pass((values) =>
      (functionCode
        ? this.injector.get(Signing).sign(functionCode, details(values), mustKnow)
        : of('notAsked')
      ).pipe(
        switchMap((signature) => (signature === 'notAsked' ? otherwise() : of(signature))),
        map((end) => {
          if (end === 'refused' || end === 'error') throw refusal({ code: notSigned });
          return end !== 'left';
        }),
      ),
    );
  }

  /**
   * What comes before the change: a service that changes nothing yet, the seal on a secret, the first step of a form flow.
   * The data join the values, and replace none of them. A failure is a refusal.
   */
  ask<More extends object>(work: (values: Readonly<Values>) => Observable<More>): Draft<Values & More> {
    return this.next((values, cover) => cover(work(values)).pipe(map((more) => ({ ...more, ...values }))));
  }

  /** A question of the feature's own, which no loader may cover. No answer: the customer has left. */
  consult<More extends object>(ask: (values: Readonly<Values>) => Observable<More>): Draft<Values & More> {
    return this.next((values) => ask(values).pipe(map((more) => ({ ...more, ...values }))));
  }

  /** The service that makes the change. */
  request<Reply>(send: (values: Readonly<Values>) => Observable<Reply>, ending: Ending<Reply>): Plan<Reply> {
    const change = new Change(this.injector, ending);
    const leaves = this.injector.get(Router).events.pipe(filter((event) => event instanceof NavigationStart));
    return {
      tellUnknown: () => change.tellUnknown(),
      run: (scope, cover, hasLeft) =>
        this.before(cover).pipe(
          // Nothing is sent behind the back of a customer who has gone to another screen.
          takeUntil(leaves),
          switchMap((values) => {
            hasLeft();
            return cover(change.make(send(values), scope));
          }),
          catchError((error: unknown) => of(change.refuse(error))),
          defaultIfEmpty(left),
          during(scope),
        ),
    };
  }

  /** The step of a form flow that makes it. */
  form<Reply extends FormReply>(
    send: (values: Readonly<Values>) => Observable<Reply>,
    { endsAt, refusesElsewhere, ...ending }: FormEnding<Reply>,
  ): Plan<Reply> {
    return this.request(
      (values) =>
        send(values).pipe(
          tap(({ transID = '', errorMsg = '' }) => {
            if (!endsAt || endsAt.includes(transID)) return;
            if (refusesElsewhere && transID) throw refusal({ errorCode: elsewhere, errorMsg });
            throw new Error('The flow has not said that it has come to its end');
          }),
        ),
      ending,
    );
  }

  private pass(gate: (values: Readonly<Values>) => Observable<boolean>): Draft<Values> {
    return this.next((values) =>
      gate(values).pipe(
        take(1),
        filter(Boolean),
        map(() => values),
      ),
    );
  }

  private next<Next extends object>(step: (values: Readonly<Values>, cover: Cover) => Observable<Next>) {
    return new Draft<Next>(this.injector, (cover) =>
      this.before(cover).pipe(switchMap((values) => step(values, cover).pipe(take(1)))),
    );
  }
}

/** The request itself. Once it has left, only the bank's word says what has become of it. */
class Change<Reply> {
  constructor(
    private readonly injector: Injector,
    private readonly ending: Ending<Reply>,
  ) {}

  make(request: Observable<Reply>, scope: Scope): Observable<CallOutcome<Reply>> {
    if (!navigator.onLine) throw new CallFailure(null, '');
    // The customer can be off the road while the bank still thinks.
    const visit = session.scope;
    const rest = scope.onEnd(() => visit.hasEnded || this.tellUnknown());
    return request.pipe(
      take(1),
      switchMap((reply) => this.withPhone(this.ending.afterwards?.(reply), { kind: 'done', reply })),
      catchError((error: unknown) => of(isRefusal(error) ? this.refuse(error) : this.doubt(error))),
      defaultIfEmpty(unknown),
      switchMap((outcome) =>
        outcome.kind === 'unknown' ? this.withPhone(this.ending.inDoubt?.(), outcome) : of(outcome),
      ),
      tap(({ kind }) => kind === 'refused' || this.refreshAccounts(true)),
      // All above is seen to its end, whether or not anybody still waits.
      shareReplay(1),
      tap(({ kind }) => {
        rest();
        if (kind === 'unknown') this.tellUnknown();
      }),
    );
  }

  refuse(error: unknown): CallOutcome<never> {
    this.injector.get(LoggerService).error('refuse()', error);
    // A file that seals a secret, say, which the bank has replaced with a newer release.
    if (isGone(error)) {
      this.injector.get(AppUtils).notifyError(error as object);
      return left;
    }
    // He may have less than the pages show.
    if (isRefusal(error)) this.refreshAccounts(false);
    return { kind: 'refused', why: error instanceof CallFailure ? error : new CallFailure(200, '', error) };
  }

  tellUnknown(): void {
    this.injector.get(AppUtils).notifyError({ whereToLook: this.ending.whereToLook });
  }

  /** The outcome once the phone has done its half, if it has one. Where that fails, nobody knows. */
  private withPhone(half: Observable<unknown> = of(null), outcome: CallOutcome<Reply>) {
    return half.pipe(
      last(undefined, null),
      map(() => outcome),
      catchError((error: unknown) => of(this.doubt(error))),
    );
  }

  private doubt(error: unknown): CallOutcome<never> {
    this.injector.get(LoggerService).error('doubt()', error);
    return unknown;
  }

  private refreshAccounts(withTransactions: boolean): void {
    if (this.ending.whereToLook === 'settings' || session.state !== 'customer') return;
    this.injector.get(Profiles).renew(withTransactions);
  }
}
