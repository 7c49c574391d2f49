/** What a customer still needs before he trades in shares, and how what he has applied for stands. */
import { catchError, forkJoin, map, type Observable, of, throwError } from 'rxjs';
import { lookUp } from '#base/words';
import { CallFailure } from '#core/calls/failure';
import type { CommonService } from '#core/market/common-service';
import type { Form, Investor, PendingApplication, SecuritiesAccounts } from './securities-accounts';
import { settlementProducts } from './settlement';
import type { LandingTexts } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers apply here, after a review of their experience. */
    isBrokerageAccountOpeningEnable: boolean;
    /** They apply here, and answer a few questions on themselves. */
    isStockServiceAOPEnabled: boolean;
  }
}

/** How customers apply. */
export type Manner = 'review' | 'questions' | 'form';

export function mannerIn(common: CommonService): Manner {
  if (common.getFeatureRuleByKey('isBrokerageAccountOpeningEnable')) return 'review';
  return common.getFeatureRuleByKey('isStockServiceAOPEnabled') ? 'questions' : 'form';
}

/** Why he can't, or need not. */
export type Stop =
  | 'AWAITING_DOC'
  | 'HAS_ACCOUNT'
  | 'NotAllowed'
  | 'InProgress'
  | 'DECLINED'
  | 'SOWError'
  | 'LegalCheckFailed'
  | 'LegalCheckPending'
  | 'StatusEmptyInvalid';

const stages = {
  AWAITING_DOC: 'AWAITING_DOC',
  IN_PROGRESS: 'InProgress',
  PENDING: 'InProgress',
  DECLINED: 'DECLINED',
  LEGAL_CHECK_FAILED: 'LegalCheckFailed',
  LEGAL_CHECK_PENDING: 'LegalCheckPending',
} as const;

/** Of an application for an account that is not open. */
export const stopAt = (stage: string | undefined): Stop => lookUp(stages, stage, 'StatusEmptyInvalid');

/** Of the first application for an account that is not open yet. */
export const standingOf = (pending: readonly PendingApplication[]): Stop | undefined =>
  pending
    .filter(({ applicationStage }) => applicationStage !== 'BOOKED')
    .map(({ applicationStage }) => stopAt(applicationStage))
    .find((stop) => stop !== 'AWAITING_DOC');

const awaitsForm = (pending: readonly PendingApplication[]): boolean =>
  pending.some(({ applicationStage }) => applicationStage === 'AWAITING_DOC');

const hasMarkets = ({ marketList }: Investor): boolean => marketList.length > 0;

/** For whom an account can be opened. */
export const openableFor = ({ investors }: Pick<Form, 'investors'>): readonly Investor[] =>
  investors.filter((investor) => !investor.account && hasMarkets(investor));

/**
 * What comes next for who wants to trade in shares: "account" is one for any of `openableFor`, "HAS_ACCOUNT" adds markets
 * to one. All else says why he can do neither yet.
 * @param seeksMarkets He has come to add some.
 */
export function nextFor(
  { investors, pending, currencyCodeList }: Form,
  manner: Manner,
  seeksMarkets = false,
): 'account' | Stop {
  const owners = investors.filter(({ account }) => account);
  if (seeksMarkets && owners.some(hasMarkets)) return 'HAS_ACCOUNT';
  const haveAll = owners.length > 0 && owners.length === investors.length;
  // The bank may list no owner yet of an account that waits for the form.
  if (awaitsForm(pending) && !seeksMarkets && (haveAll || owners.length === 0)) return 'AWAITING_DOC';
  if (haveAll) return 'HAS_ACCOUNT';
  const standing = standingOf(pending);
  if (standing) return standing;
  const canPay =
    manner !== 'questions' || settlementProducts(currencyCodeList)['HKD']?.eligibleSettlementAccounts?.length;
  return canPay && openableFor({ investors }).length > 0 ? 'account' : 'NotAllowed';
}

interface Message {
  readonly title: string;
  readonly text: string;
  readonly button?: string;
}

export const messagesIn = (texts: LandingTexts): Readonly<Record<Stop, Message>> => ({
  AWAITING_DOC: texts.AWAITING_DOC,
  HAS_ACCOUNT: texts.HAS_ACCOUNT,
  DECLINED: texts.DECLINED,
  NotAllowed: { title: texts.Txt_BrkAONotAllowed_Title, text: texts.Txt_BrkAONotAllowed_Text },
  InProgress: { title: texts.Hdr_BrkAOInProgress_Header, text: texts.Hdr_BrkAOInProgress_Text },
  SOWError: { title: texts.Txt_SOWError_Title, text: texts.Txt_SOWError_Text, button: texts.Btn_SOWError },
  LegalCheckFailed: { title: texts.Txt_LegalCheckFailed_Title, text: texts.Txt_LegalCheckFailed_Text },
  LegalCheckPending: { title: texts.Txt_LegalCheckPending_Title, text: texts.Txt_LegalCheckPending_Text },
  StatusEmptyInvalid: { title: texts.Txt_StatusEmptyInvalid_Title, text: texts.Txt_StatusEmptyInvalid_Text },
});

/** Who can open one has no stop, or `canOpen`: another one. `isWealthKnown`: the bank need not ask where his money comes from. */
export const stopFor = (
  accounts: SecuritiesAccounts,
  manner: Manner,
  isWealthKnown: Observable<boolean>,
): Observable<{ readonly stop?: Stop; readonly canOpen?: boolean }> =>
  forkJoin([accounts.getForm(), isWealthKnown]).pipe(
    map(([form, isKnown]) => {
      const next = nextFor(form, manner);
      if (next !== 'account') return { stop: next };
      if (awaitsForm(form.pending)) return { stop: 'AWAITING_DOC', canOpen: true } as const;
      return isKnown ? {} : ({ stop: 'SOWError' } as const);
    }),
    catchError((error: unknown) =>
      error instanceof CallFailure && error.customCode === 'HARD_BLOCK'
        ? of({ stop: 'NotAllowed' } as const)
        : throwError(() => error),
    ),
  );
