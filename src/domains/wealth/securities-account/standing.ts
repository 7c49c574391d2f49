/** Whether a customer can open a securities account now. */
import { catchError, map, type Observable, of, switchMap, throwError } from 'rxjs';
import { CallFailure } from '#core/calls/failure';
import { rsData } from '#core/calls/reply';
import type { SecuritiesAccounts } from './securities-accounts';

const refusals = ['TOO_YOUNG', 'NO_SETTLEMENT_ACCOUNT', 'LOOKED_AT'] as const;

/** Why he can't, or need not. */
export type Stop = (typeof refusals)[number] | 'AWAITING_DOC' | 'HAS_ACCOUNT';

/** Who can open one has no stop. What else is under way is good to know, but keeps nobody from going on. */
export const stopFor = (accounts: SecuritiesAccounts): Observable<{ readonly stop?: Stop }> =>
  accounts.getLiabilityPendingList().pipe(
    map((reply) => rsData(reply).applicationDetails),
    catchError(() => of([])),
    switchMap((pending) => {
      const waits = pending.some(({ applicationStage }) => applicationStage === 'AWAITING_DOC');
      return waits ? of({ stop: 'AWAITING_DOC' } as const) : eligibility(accounts);
    }),
  );

const eligibility = (accounts: SecuritiesAccounts): Observable<{ readonly stop?: Stop }> =>
  accounts.getSecuBrokerageCurrencyCheckList().pipe(
    map((reply) =>
      rsData(reply).investors.some(({ account }) => !account) ? {} : ({ stop: 'HAS_ACCOUNT' } as const),
    ),
    catchError((error: unknown) => {
      const stop = refusals.find((code) => error instanceof CallFailure && error.customCode === code);
      return stop ? of({ stop }) : throwError(() => error);
    }),
  );
