/** What a customer can do with time deposits. The bank knows each by its code. */
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import type { FieldName } from './fields';
import { texts } from './texts';

interface DepositFunction {
  readonly title: string;
  /** Id of its button among the details of a deposit. */
  readonly button?: string;
  /** Id of the step on which the customer says what he wants. */
  readonly step: string;
  readonly asksFor: readonly FieldName[];
  readonly screenName: `ktro_otd_${'setup' | 'change' | 'topup' | 'partialwithdrawal' | 'break' | 'earlyBreak'}OTD`;
  readonly tag?: string;
  /** What he reads at the end. */
  readonly done: string;
}

export type FunctionCode = 'OTD' | 'RTD' | 'TTD' | 'PWD' | 'BTD' | 'EBD';

export const functions: Readonly<Record<FunctionCode, DepositFunction>> = {
  OTD: {
    title: texts.openDeposit,
    step: 'OTD-setupPage',
    asksFor: ['from', 'amount', 'months', 'interestPaid', 'atMaturity'],
    screenName: 'ktro_otd_setupOTD',
    tag: siteCatalyst.showNewTimeDeposite,
    done: texts.opened,
  },
  RTD: {
    title: texts.changeInstruction,
    button: 'change-otd',
    step: 'otdRenewalTarget',
    asksFor: ['atMaturity'],
    screenName: 'ktro_otd_changeOTD',
    done: texts.instructionChanged,
  },
  TTD: {
    title: texts.topUp,
    button: 'topUp-TD',
    step: 'TDTopUp-setUp',
    asksFor: ['from', 'amount'],
    screenName: 'ktro_otd_topupOTD',
    done: texts.toppedUp,
  },
  PWD: {
    title: texts.withdraw,
    button: 'partialWithdrawal-TD',
    step: 'TDTPartialWithdrawal-setUp',
    asksFor: ['amount', 'into'],
    screenName: 'ktro_otd_partialwithdrawalOTD',
    done: texts.withdrawn,
  },
  BTD: {
    title: texts.close,
    button: 'break-otd',
    step: 'btd-destAccSelection',
    asksFor: ['into'],
    screenName: 'ktro_otd_breakOTD',
    tag: siteCatalyst.verifyTimeDepositClosure,
    done: texts.ended,
  },
  EBD: {
    title: texts.breakEarly,
    button: 'earlyBreak-otd',
    step: 'TDEarlyBreak-setUp',
    asksFor: ['into'],
    screenName: 'ktro_otd_earlyBreakOTD',
    done: texts.ended,
  },
};
