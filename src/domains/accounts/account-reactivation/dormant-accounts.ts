import { inject, Injectable } from '@angular/core';
import { catchError, concat, defer, map, type Observable, of, tap, toArray } from 'rxjs';
import * as v from 'valibot';
import { isDormant } from '#base/account-states';
import type { FlowKey, FormReply } from '#base/flow';
import { unlessTold, listedIfTold } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { AppController } from '#core/calls/app-controller';
import { type CallFailure, isRefusal, refusal } from '#core/calls/failure';
import { judged } from '#core/calls/judged';
import { needed, stepIn } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import {
  type Account,
  accountBy,
  accountsIn,
  categories,
  type CustomerProfile,
} from '#core/stores/customer-profile';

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
export class DormantAccounts extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly controller = inject(AppController);

  /** "success" where the bank can write to the customer, or else why it can't. */
  validateAddress() {
    return this.call('accountReactivation/validateAddress').pipe(
      map(({ result }) => unlessTold(result, 'error')),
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
      map(({ accounts, ...reply }) => ({ ...reply, accounts: listedIfTold('accUUID', accounts) })),
    );
  }

  /** One proof serves for all. `wealth` is what the customer has declared about his. */
  confirmAccountReactivation(accUUIDs: readonly string[], wealth: object): Plan<Reactivation> {
    return this.steps
      .given({ accUUIDs, wealth: JSON.stringify(wealth) })
      .stepUp('ktro_encrypt_form', { group: 'account_reactivation' })
      .form((given) => this.wake(given.accUUIDs, given.wealth), { whereToLook: 'accounts' });
  }

  /** One after another: each reply brings the key for the next, also a no. */
  private wake(accUUIDs: readonly string[], wealth: string): Observable<Reactivation> {
    const service = 'account_reactivation/ktro_encrypt_form';
    let key: FlowKey = {};
    const wakeOne = (accUUID: string) =>
      defer(() =>
        this.controller.step(
          service,
          '',
          { ACCNO_UUID: accUUID, SOW_FORM: wealth, isSessionLevelOTPRequired: 'true' },
          key,
        ),
      ).pipe(
        tap((reply) => (key = { fek: reply?.fek, fekName: reply?.fekName })),
        judged(service, stepIn),
        map(() => undefined),
        catchError((why: unknown) => {
          if (isRefusal(why)) return of(why);
          throw why;
        }),
        map((why) => ({ accUUID, refusal: why })),
      );
    return concat(...accUUIDs.map(wakeOne)).pipe(toArray(), map(resultOf));
  }
}

interface Woken {
  readonly accUUID: string;
  /** Why it still sleeps. */
  readonly refusal: CallFailure | undefined;
}

/** One yes makes it a success: the refusals stand beside it. */
function resultOf(accounts: readonly Woken[]): Reactivation {
  const refused = accounts.flatMap(({ accUUID, refusal: why }) => (why ? [{ accUUID, why }] : []));
  const refusals = Object.fromEntries(refused.map(({ accUUID, why }) => [accUUID, why.errorMsg]));
  const last = refused.at(-1)?.why;
  if (!last || refused.length < accounts.length) return { status: 'success', refusals };
  // Details are read beside a code only.
  throw refusal({ code: last.customCode || 'REFUSED', errorMsg: last.errorMsg, details: { refusals } });
}

/** Without any, nobody knows: the bank may keep others asleep. */
function sleepingIn(profile: CustomerProfile | undefined): readonly DormantAccount[] {
  const sleepers = accountsIn(profile, categories.deposits)
    .filter(({ productAccountStatusCode }) => isDormant(productAccountStatusCode))
    .map((one) => ({ ...one, accUUID: one.UUID ?? one.cloakedAccountNo }));
  return needed(sleepers.length > 0 ? sleepers : undefined);
}
