import { inject, Injectable } from '@angular/core';
import { catchError, from, last, map, mergeScan, type Observable, of, switchMap } from 'rxjs';
import * as v from 'valibot';
import { isRefused } from '#base/flow';
import { isDormant, unlessTold } from '#base/told';
import { Profiles } from '#core/app/profiles';
import { CallFailure, isRefusal } from '#core/calls/failure';
import { outspoken } from '#core/calls/outspoken';
import { type FormReply, granted, havingAny, needed, readBy } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import {
  type Account,
  accountBy,
  accountsIn,
  categories,
  type CustomerProfile,
} from '#core/stores/customer-profile';
import { ApiBase } from './api-base';

export interface DormantAccount extends Account {
  readonly accUUID: string;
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

/** Accounts that sleep, and how they are woken. */
@Injectable({ providedIn: 'root' })
export class AccountsApi extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly profiles = inject(Profiles);

  /** "success" where the bank can write to the customer, or else why it can't. */
  validateAddress() {
    return this.call('accountReactivation/validateAddress').pipe(
      readBy(({ result }) => unlessTold(result, 'error')),
    );
  }

  /** Those that the profile knows to sleep, where the bank names none. */
  retreiveAcctsToReactivate() {
    const profile = this.appStore.getCustomerProfile();
    return this.listed().pipe(
      map(({ accounts, ...reply }) => ({
        ...reply,
        accounts:
          accounts?.map(({ accUUID }): DormantAccount => ({
            cloakedAccountNo: accUUID,
            ...accountBy(profile, accUUID),
            accUUID,
          })) ?? sleepingIn(profile),
      })),
    );
  }

  private listed() {
    return this.step('account_reactivation/ktro_actreactivate', '', {}).pipe(
      map(granted),
      map(({ accounts, ...reply }) => ({ ...reply, accounts: havingAny('accUUID', accounts) })),
    );
  }

  /** One proof serves for all. `wealth` is what the customer has declared about his. */
  confirmAccountReactivation(accUUIDs: readonly string[], wealth: object): Plan<Reactivation> {
    return this.steps
      .given({ accUUIDs, wealth: JSON.stringify(wealth) })
      .stepUp('ktro_encrypt_form', { group: 'account_reactivation' })
      .form((given) => this.wake(given.accUUIDs, given.wealth), { whereToLook: 'accounts' });
  }

  /** One after another: each reply brings the key for the next. */
  private wake(accUUIDs: readonly string[], wealth: string): Observable<Reactivation> {
    const start: Reactivation = { status: 'error', refusals: {} };
    return from(accUUIDs).pipe(
      mergeScan(
        (before, accUUID) =>
          this.bank
            .step(
              'account_reactivation/ktro_encrypt_form',
              '',
              { ACCNO_UUID: accUUID, SOW_FORM: wealth, isSessionLevelOTPRequired: 'true' },
              keyIn(before),
            )
            .pipe(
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
      switchMap((all) => this.withoutWoken(all)),
      map(orRefusal),
    );
  }

  /** The bank also refuses an account that it has just woken, where the browser has sent the request twice. */
  private withoutWoken(all: Reactivation): Observable<Reactivation> {
    const refused = Object.entries(all.refusals);
    if (refused.length === 0) return of(all);
    return this.sleepNow().pipe(
      map((isAsleep) => {
        const kept = refused.filter(([id]) => isAsleep(id));
        const hasWoken = kept.length < refused.length;
        return {
          ...all,
          ...(hasWoken && { status: 'success', errorCode: '0000' }),
          refusals: Object.fromEntries(kept),
        };
      }),
    );
  }

  /** Where the bank lists none, a new profile tells: the one that is here is from before the change. */
  private sleepNow(): Observable<(accUUID: string) => boolean> {
    return this.listed().pipe(
      catchError(() => of({ accounts: undefined })),
      switchMap(({ accounts }) =>
        accounts
          ? of((id: string) => accounts.some(({ accUUID }) => accUUID === id))
          : this.profiles
              .refreshed({})
              .pipe(
                map((now) => (id: string) => isDormant(needed(accountBy(now, id)?.productAccountStatusCode))),
              ),
      ),
    );
  }
}

/** Without any, nobody knows: the bank may keep others asleep. */
function sleepingIn(profile: CustomerProfile | undefined): readonly DormantAccount[] {
  const sleepers = accountsIn(profile, categories.deposits)
    .filter(({ productAccountStatusCode }) => isDormant(productAccountStatusCode))
    .map((one) => ({ ...one, accUUID: one.UUID ?? one.cloakedAccountNo }));
  return needed(sleepers.length > 0 ? sleepers : undefined);
}

/** One yes makes it a success: the refusals stand beside it. */
function withReply(before: Reactivation, accUUID: string, answer: FormReply | null): Reactivation {
  const reply = outspoken(answer);
  if (reply?.status === 'success' && !isRefused(reply)) return { ...reply, refusals: before.refusals };
  if (!reply || !isRefusal(new CallFailure(200, JSON.stringify(reply))))
    throw new Error('The bank has not said what became of the account');
  const refusals = { ...before.refusals, [accUUID]: reply.errorMsg ?? '' };
  if (before.status === 'success') return { ...before, ...keyIn(reply), refusals };
  // The page of an error is that of one account.
  const { transID, ...no } = reply;
  return { ...no, status: 'error', refusals };
}

function orRefusal(all: Reactivation): Reactivation {
  if (all.status === 'success') return all;
  const { errorCode, errorMsg, refusals } = all;
  // Details are read beside a code only.
  const code = errorCode || 'REFUSED';
  throw new CallFailure(200, JSON.stringify({ code, errorMsg, details: { refusals } }));
}

const keyIn = ({ fek, fekName }: FormReply) => ({ fek, fekName });
