import { inject, Injectable } from '@angular/core';
import { catchError, from, last, map, mergeScan, type Observable, of } from 'rxjs';
import * as v from 'valibot';
import { CallFailure, isRefusal } from '#core/calls/failure';
import type { FormReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { Account } from '#core/stores/customer-profile';
import { ApiBase, keyOf } from './api-base';

export interface DormantAccount extends Account {
  readonly accUUID: string;
}

export interface DormantAccounts extends FormReply {
  readonly accounts: readonly DormantAccount[];
}

/** Why the bank has left accounts as they are, by `accUUID`. */
export type Refusals = Readonly<Record<string, string>>;

/** What has become of each account. At least one is active again. */
export interface Reactivation extends FormReply {
  readonly refusals: Refusals;
}

const withRefusals = v.object({ refusals: v.record(v.string(), v.string()) });

/** Of a reactivation that has woken none. Nothing where it has failed for other reasons. */
export const refusalsIn = ({ details }: CallFailure): Refusals | undefined =>
  v.is(withRefusals, details) ? details.refusals : undefined;

const group = 'account_reactivation';
const confirmation = 'ktro_encrypt_form';

/** Accounts that sleep, and how they are woken. */
@Injectable({ providedIn: 'root' })
export class AccountsApi extends ApiBase {
  private readonly steps = inject(Steps);

  retreiveAcctsToReactivate(): Observable<DormantAccounts | null> {
    return this.step(group, 'ktro_actreactivate');
  }

  /** One proof serves for all. `wealth` is what the customer has declared about his. */
  confirmAccountReactivation(accUUIDs: readonly string[], wealth: object): Plan<Reactivation> {
    return this.steps
      .given({ accUUIDs, wealth: JSON.stringify(wealth) })
      .stepUp(confirmation, { group })
      .form((given) => this.wake(given.accUUIDs, given.wealth), { whereToLook: 'accounts' });
  }

  /** One after another: each reply brings the key for the next. */
  private wake(accUUIDs: readonly string[], wealth: string): Observable<Reactivation> {
    const start: Reactivation = { status: 'error', refusals: {} };
    return from(accUUIDs).pipe(
      mergeScan(
        (before, accUUID) =>
          this.step(group, confirmation, {
            ...(before.fek && keyOf(before)),
            ACCNO_UUID: accUUID,
            SOW_FORM: wealth,
            isSessionLevelOTPRequired: 'true',
          }).pipe(
            catchError((error: unknown) => {
              if (!isRefusal(error)) throw error;
              return of({ status: 'error', errorCode: error.customCode, errorMsg: error.errorMsg });
            }),
            map((reply) => withReply(before, accUUID, reply)),
          ),
        start,
        1,
      ),
      last(),
      map(orRefusal),
    );
  }
}

/** One yes makes it a success: the refusals stand beside it. */
function withReply(before: Reactivation, accUUID: string, reply: FormReply | null): Reactivation {
  if (reply?.status === 'success') return { ...reply, refusals: before.refusals };
  if (!reply || !isRefusal(new CallFailure(200, JSON.stringify(reply))))
    throw new Error('The bank has not said what became of the account');
  const refusals = { ...before.refusals, [accUUID]: reply.errorMsg ?? '' };
  return before.status === 'success' ? { ...before, ...keyIn(reply), refusals } : { ...reply, refusals };
}

function orRefusal(all: Reactivation): Reactivation {
  if (all.status === 'success') return all;
  const { errorCode: code, errorMsg, refusals } = all;
  throw new CallFailure(200, JSON.stringify({ code, errorMsg, details: { refusals } }));
}

const keyIn = ({ fek, fekName }: FormReply) => ({ fek, fekName });
