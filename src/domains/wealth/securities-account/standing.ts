/** Whether a customer can open a securities account now, and how what he has applied for stands. */
import { catchError, forkJoin, map, type Observable, of, throwError } from 'rxjs';
import { CallFailure } from '#core/calls/failure';
import { rsData } from '#core/calls/reply';
import type { PendingApplication, SecuritiesAccounts } from './securities-accounts';
import type { LandingTexts } from './texts';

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

const stopsIn = (pending: readonly PendingApplication[]): readonly Stop[] =>
  pending
    .filter(({ applicationStage }) => applicationStage !== 'BOOKED')
    .map(({ applicationStage = '' }) => stages[applicationStage] ?? 'StatusEmptyInvalid');

/** Of the first application for an account that is not open yet. */
export const standingOf = (pending: readonly PendingApplication[]): Stop | undefined =>
  stopsIn(pending).find((stop) => stop !== 'AWAITING_DOC');

interface Message {
  readonly title: string;
  readonly text: string;
  readonly button?: string;
}

export const messagesIn = (texts: LandingTexts): Readonly<Record<Stop, Message>> => ({
  AWAITING_DOC: texts.AWAITING_DOC,
  HAS_ACCOUNT: texts.HAS_ACCOUNT,
  NotAllowed: { title: texts.Txt_BrkAONotAllowed_Title, text: texts.Txt_BrkAONotAllowed_Text },
  InProgress: { title: texts.Hdr_BrkAOInProgress_Header, text: texts.Hdr_BrkAOInProgress_Text },
  SOWError: { title: texts.Txt_SOWError_Title, text: texts.Txt_SOWError_Text, button: texts.Btn_SOWError },
  LegalCheckFailed: { title: texts.Txt_LegalCheckFailed_Title, text: texts.Txt_LegalCheckFailed_Text },
  LegalCheckPending: { title: texts.Txt_LegalCheckPending_Title, text: texts.Txt_LegalCheckPending_Text },
  StatusEmptyInvalid: { title: texts.Txt_StatusEmptyInvalid_Title, text: texts.Txt_StatusEmptyInvalid_Text },
});

/** Who can open one has no stop. `isWealthKnown`: the bank need not ask where his money comes from. */
export const stopFor = (
  accounts: SecuritiesAccounts,
  isWealthKnown: Observable<boolean>,
): Observable<{ readonly stop?: Stop }> =>
  forkJoin([accounts.getForm().pipe(map(rsData)), isWealthKnown]).pipe(
    map(([{ investors, pending }, isKnown]) => {
      const [stop] = stopsIn(pending);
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
