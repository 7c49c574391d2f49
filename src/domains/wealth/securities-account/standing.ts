/** Whether a customer can open a securities account now. */
import { catchError, forkJoin, map, type Observable, of, throwError } from 'rxjs';
import { CallFailure } from '#core/calls/failure';
import { rsData } from '#core/calls/reply';
import type { PendingApplication, SecuritiesAccounts } from './securities-accounts';

/** Why he can't, or need not. */
export type Stop =
  | 'AWAITING_DOC'
  | 'HAS_ACCOUNT'
  | 'NotAllowed'
  | 'InProgress'
  | 'SOWError'
  | 'LegalCheckFailed'
  | 'LegalCheckPending'
  | 'StatusEmptyInvalid';

const stages: Readonly<Record<string, Stop | undefined>> = {
  AWAITING_DOC: 'AWAITING_DOC',
  IN_PROGRESS: 'InProgress',
  LEGAL_CHECK_FAILED: 'LegalCheckFailed',
  LEGAL_CHECK_PENDING: 'LegalCheckPending',
};

/** By the first application that has not come to its end. */
const stopIn = (pending: readonly PendingApplication[]): Stop | undefined =>
  pending
    .filter(({ applicationStage }) => applicationStage !== 'BOOKED')
    .map(({ applicationStage = '' }) => stages[applicationStage] ?? 'StatusEmptyInvalid')[0];

/** Who can open one has no stop. `isWealthKnown`: the bank need not ask where his money comes from. */
export const stopFor = (
  accounts: SecuritiesAccounts,
  isWealthKnown: Observable<boolean>,
): Observable<{ readonly stop?: Stop }> =>
  forkJoin([accounts.getForm().pipe(map(rsData)), isWealthKnown]).pipe(
    map(([{ investors, pending }, isKnown]) => {
      const stop = stopIn(pending);
      if (stop) return { stop };
      const without = investors.filter(({ account }) => !account);
      if (without.length === 0) return { stop: 'HAS_ACCOUNT' } as const;
      if (without.every(({ marketList }) => marketList.length === 0)) return { stop: 'NotAllowed' } as const;
      return isKnown ? {} : ({ stop: 'SOWError' } as const);
    }),
    catchError((error: unknown) =>
      error instanceof CallFailure && error.customCode === 'HARD_BLOCK'
        ? of({ stop: 'NotAllowed' } as const)
        : throwError(() => error),
    ),
  );
