/** What paying by card costs. */
import Big from 'big.js';
import type { Decimal } from '#base/money';
import { joined, noValue } from '#base/text';
import { lookUp } from '#base/words';
import { needed } from '#core/calls/reply';
import type { FeeQuestion, Fees, InstalmentPlan } from '../records';
import { faceOf } from './groups';
import type { Fee, SetUp } from './set-up';
import { endDateOf, isRecurring, type Schedule } from './schedule';
import type { Texts } from '../texts';

/** Nothing while something is missing on which the fees depend. */
export function feeQuestion({ group, purpose, amount, card, schedule }: SetUp): FeeQuestion | undefined {
  if (!group || !purpose || !amount || !card || !schedule) return undefined;
  const endDate = endDateOf(schedule);
  if (isRecurring(schedule) && !endDate) return undefined;
  return {
    startDate: schedule.startDate,
    cardId: card.cardId,
    purposeOfPayment: faceOf(group) === 'merchant' ? purpose.name : purpose.value,
    amount,
    ...(endDate && { endDate, frequency: schedule.frequency }),
  };
}

/** Among these the customer chooses. Who pays once has no choice but instalments. */
export function feeOptions(schedule: Schedule, fees: Fees): readonly Fee[] {
  const { serviceFee, recurringFeeAmount, lumpSumFeeAmount } = fees;
  if (!isRecurring(schedule)) return serviceFee ? [{ option: 'ONE_TIME', amount: serviceFee }] : [];
  const offered = (option: Fee['option'], amount?: Decimal) => (amount ? [{ option, amount }] : []);
  return [
    ...offered('MONTHLY_RECURRING', recurringFeeAmount),
    ...offered('DISCOUNTED_LUMPSUM', lumpSumFeeAmount),
    ...(recurringFeeAmount ? [{ option: 'NO_FEE_NO_REWARD' } as const] : []),
  ];
}

/** Who gives up his rewards pays none. */
export const isNoFee = (fee?: Fee): boolean => fee?.option === 'NO_FEE_NO_REWARD';

/** What he pays before he has chosen. */
export const usualFee = (schedule: Schedule, fees: Fees): Fee | undefined =>
  isRecurring(schedule) ? undefined : feeOptions(schedule, fees)[0];

/** Fails where the bank names none for these days: without a fee nothing can be confirmed. */
export const feesFor = (schedule: Schedule, fees: Fees): Fees =>
  needed(feeOptions(schedule, fees).length > 0 || fees.easyPaymentPlans?.length ? fees : undefined);

/** Who pays back in instalments pays it once. */
export const feeOfPlan = ({ loanBookingFee: amount, oneTimeServiceFee: percent }: InstalmentPlan): Fee => ({
  option: 'EPP',
  amount,
  percent,
});

type Money = (amount?: Decimal) => string;

/** What a plan costs once: in percent of the payment, and how much that is. */
export const oneTimeFee = (
  { loanBookingFee: amount, oneTimeServiceFee: percent }: InstalmentPlan,
  { Txt_TollwayReg_Sel_EPP_percentage: sign }: Texts['TollwaySetup_505'],
  money: Money,
): string => joined(', ', percent && `${percent} ${sign}`, amount && money(amount)) || noValue;

const feeText = ({ amount, percent }: Fee, money: Money): string =>
  percent && !amount ? `${percent}%` : money(amount);

/** "SGD 12.50 per month for 12 months": among these words the customer chooses. */
export function offeredFee(
  { option, amount }: Fee,
  { frequency, count = 1 }: Schedule,
  texts: Texts['TollwaySetup_500'],
  money: Money,
): string {
  const fee = amount && money(amount);
  if (option === 'NO_FEE_NO_REWARD')
    return joined(
      ' ',
      texts.Txt_TollwayReg_Schd_Mntlypymt_NoFeeNoReward_Desc1,
      texts.Txt_TollwayReg_Schd_Mntlypymt_NoFeeNoReward_Desc2,
    );
  if (option === 'ONE_TIME')
    return joined(
      ' ',
      texts.Txt_TollwayReg_Schd_Snglpymt_StrtDt_Desc2,
      fee,
      texts.Txt_TollwayReg_Schd_Snglpymt_StrtDt_Desc3,
    );
  if (option !== 'MONTHLY_RECURRING') return joined(' ', fee, texts.Txt_LumpSum);
  const times = {
    WEEKLY: [texts.Txt_Week],
    BIWEEKLY: [texts.Txt_TwoWeeks],
    MONTHLY: [
      texts.Btn_TollwayReg_Schd_Mntlypymt_Feeopt1_mnth,
      texts.Btn_TollwayReg_Schd_Mntlypymt_Feeopt1_for,
    ],
    QUARTERLY: [texts.Btn_TollwayReg_Schd_Recpymt_Feeopt1_Quarterly],
    SEMI_ANNUALLY: [texts.Btn_TollwayReg_Schd_Recpymt_Feeopt1_BiAnnually],
    ANNUALLY: [texts.Btn_TollwayReg_Schd_Recpymt_Feeopt1_Anually],
  };
  return joined(
    ' ',
    fee,
    texts.Btn_TollwayReg_Schd_Mntlypymt_Feeopt1_per,
    ...times[frequency],
    String(count),
    frequency === 'MONTHLY'
      ? texts.Btn_TollwayReg_Schd_Mntlypymt_Feeopt1_Mnths
      : texts.Btn_TollwayReg_Payments,
  );
}

/** "A service fee of SGD 12.50 every month": what he confirms. */
export function reviewedFee(
  fee: Fee,
  schedule: Schedule,
  texts: Texts['TollwaySetup_600'],
  instalmentTexts: Texts['TollwaySetup_610'],
  money: Money,
): string {
  const { option } = fee;
  if (option === 'NO_FEE_NO_REWARD') return texts.Txt_NoFee;
  const eachTime = {
    WEEKLY: texts.Txt_TollwayReg_Rcp_MServiceFee_weeks,
    BIWEEKLY: texts.Txt_TollwayReg_Rcp_MServiceFee_Biweek,
    MONTHLY: texts.Txt_TollwayReg_Rcp_MServiceFee,
    QUARTERLY: texts.Txt_TollwayReg_Rcp_Duration_Quarterly,
    SEMI_ANNUALLY: texts.Txt_TollwayReg_Rcp_Duration_Semiannual,
    ANNUALLY: texts.Txt_TollwayReg_Rcp_Duration_Annual,
  };
  const once = isRecurring(schedule)
    ? texts.Txt_TollwayReg_Rcp_OTServiceFee
    : texts.Txt_TollwayReg_Rcp_ServiceFee;
  const others = {
    MONTHLY_RECURRING: eachTime[schedule.frequency],
    EPP: instalmentTexts.Txt_TollwayReg_Rcp_OTServiceFee,
  };
  return joined(
    ' ',
    texts.Txt_TollwayReg_Rcp_ServiceFeeDesc1,
    feeText(fee, money),
    lookUp(others, option, once),
  );
}

/** "A monthly fee of SGD 12.50 is added.": what he has confirmed. Nothing where there is none. */
export function confirmedFee(
  fee: Fee,
  schedule: Schedule,
  texts: Texts['TollwaySetup_700'],
  money: Money,
): string {
  const { option, amount, percent } = fee;
  if (!amount && !percent) return '';
  const eachTime = {
    WEEKLY: [texts.Txt_TollwayReg_Cnfrm_WeeklyFee_Amon, texts.Txt_TollwayReg_Cnfrm_MntlyFee_SrvcFee],
    BIWEEKLY: [texts.Txt_TollwayReg_Cnfrm_BiweeklyFee_Amon, texts.Txt_TollwayReg_Cnfrm_MntlyFee_SrvcFee],
    MONTHLY: [texts.Txt_TollwayReg_Cnfrm_MntlyFee_Amon, texts.Txt_TollwayReg_Cnfrm_MntlyFee_SrvcFee],
    QUARTERLY: [texts.Txt_TollwayReg_Cnfrm_QuarterlyFee_Desc1, texts.Txt_TollwayReg_Cnfrm_QuarterlyFee_Desc2],
    SEMI_ANNUALLY: [
      texts.Txt_TollwayReg_Cnfrm_BiAnnualFee_Desc1,
      texts.Txt_TollwayReg_Cnfrm_BiAnnualFee_Desc2,
    ],
    ANNUALLY: [texts.Txt_TollwayReg_Cnfrm_AnnualFee_Desc1, texts.Txt_TollwayReg_Cnfrm_AnnualFee_Desc2],
  };
  const once = [texts.Txt_TollwayReg_Cnfrm_Sngl_AOneTime, texts.Txt_TollwayReg_Cnfrm_Sngl_SrvcFee];
  const isEachTime = option === 'MONTHLY_RECURRING';
  const [opening, closing] = isEachTime ? eachTime[schedule.frequency] : once;
  const note = isEachTime
    ? texts.Txt_TollwayReg_Cnfrm_MntlyFee_Desc2
    : texts.Txt_TollwayReg_Cnfrm_Mntly_OneTimeFee_Desc2;
  return joined(' ', opening, feeText(fee, money), closing, isRecurring(schedule) && note);
}

/** The bank knows best what can't be paid, but who has a credit line alone needn't ask it for more than its limit. */
export const refusalOf = (
  amount: Decimal | undefined,
  { creditLimit, amountRefusal }: Pick<SetUp, 'creditLimit' | 'amountRefusal'>,
): string | undefined =>
  amount && creditLimit && new Big(amount).gt(creditLimit) ? 'ExceedsCreditLimit' : amountRefusal;

/** Why the cards can't pay an amount. */
export const amountError = (code: string | undefined, texts: Texts['TollwaySetup_300']): string =>
  lookUp(
    {
      TransactionAmountLow: texts.Err_TollwayReg_Amtinput_CrdtLmtMin,
      TransactionAmountHigh: texts.Err_TollwayReg_Amtinput_CrdtLmtMax,
      ExceedsCreditLimit: texts.Err_TollwayReg_Amtinput_CrdtLmtExd,
    },
    code,
    '',
  );
