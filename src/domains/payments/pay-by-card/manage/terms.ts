/** When a payment is made, and what it costs. */
import { type Day, showDay, today } from '#base/days';
import { isPositive } from '#base/money';
import { joined, noValue } from '#base/text';
import { lookUp } from '#base/words';
import type { Enrolment } from '../enrolments';
import type { Texts } from './texts';

/** In one piece, wherever the line ends. */
export const dateText = (day: Day | undefined): string => showDay(day, 'DD\u00a0MMM\u00a0YYYY');

/** Each page has these words under names of its own. */
interface ScheduleWords {
  readonly single: string;
  readonly next: string;
  readonly on: string;
}

export const listWords = (texts: Texts['TollwayManage_100']): ScheduleWords => ({
  single: texts.Txt_TollwayPymtList_SinglePayment,
  next: texts.Txt_TollwayPymtList_NextPayment,
  on: texts.Txt_TollwayPymtList_On,
});

export const detailWords = (texts: Texts['TollwayManage_110']): ScheduleWords => ({
  single: texts.Txt_TollwayPymtDetail_SinglePayment,
  next: texts.Txt_TollwayPymtList_NextPayment,
  on: texts.Txt_TollwayPymtDetail_On,
});

/** The day of a single payment, and of others the next, or the time in which they were made. */
export function scheduleText(
  { paymentScheduleType, futureDatedTransaction, standingInstruction: order }: Enrolment,
  words: ScheduleWords,
): string {
  const isSingle = paymentScheduleType === 'FUTURE_DATE';
  const day = isSingle ? futureDatedTransaction?.scheduleDate : order?.nextPaymentDate;
  if (day) return joined(' ', isSingle ? words.single : words.next, words.on, dateText(day));
  return order ? periodText(order) : '';
}

export const periodText = ({
  standingInstructionStartDate: start,
  standingInstructionEndDate: end,
}: NonNullable<Enrolment['standingInstruction']>): string =>
  start || end ? `${dateText(start)} - ${dateText(end)}` : '';

/** "12 months". The market's text may still name the place of the figure, which comes first. */
export const counted = (count: number | string | undefined, what: string): string =>
  count === undefined ? '' : `${count} ${what.replace(/\{\w+\}/, '').trim()}`;

export const frequencyText = (
  { paymentScheduleType: type }: Enrolment,
  texts: Texts['TollwayManage_110'],
): string | undefined =>
  type === 'FUTURE_DATE_RECURRING'
    ? texts.Txt_TollwayPymtDetail_Frequency_Monthly
    : lookUp(texts.Txt_TollwayPymtDetail_Frequencies, type, undefined);

export const rateTitle = (
  rate: 'effectiveInterestRate' | 'nominalInterestRate',
  texts: Texts['TollwayManage_110'],
): string =>
  rate === 'effectiveInterestRate'
    ? texts.Txt_TollwayPymtDetail_EPP_EffectiveInterestRate
    : texts.Txt_TollwayPymtDetail_EPP_NominalInterestRate;

export const rateText = (percent: string | undefined, texts: Texts['TollwayManage_110']): string =>
  `${percent ?? noValue}${texts.Txt_TollwayReg_Sel_EPP_percentage} ${texts.Img_TollwayPymtDetail_EPP_perannum}`;

const hasFee = ({ transactionFee }: Enrolment): boolean => isPositive(transactionFee);

/** A fee comes with each payment, or with the only one. */
export const paysFeeEachTime = (enrolment: Enrolment): boolean =>
  enrolment.transactionFeeOption !== 'DISCOUNTED_LUMPSUM' && hasFee(enrolment);

/** In which the card pays back. Of a payment without instalments the bank may say that there are none. */
export const planOf = ({ easyPaymentPlan: plan }: Enrolment) => (plan?.tenor ? plan : undefined);

/** One fee is for all payments. Who cancels them doesn't get it back. */
export const hasLumpSum = ({ paymentScheduleType, transactionFeeOption }: Enrolment): boolean =>
  paymentScheduleType !== 'FUTURE_DATE' && transactionFeeOption === 'DISCOUNTED_LUMPSUM';

/** It is taken with the first payment. */
export const isLumpSumPaid = (enrolment: Enrolment): boolean => {
  const start = enrolment.standingInstruction?.standingInstructionStartDate;
  return hasLumpSum(enrolment) && start !== undefined && start < today();
};

/** What the customer is asked before he cancels. */
export const warningText = (enrolment: Enrolment, fee: string, texts: Texts['TollwayManage_600']): string =>
  joined(
    ' ',
    texts.Txt_TollwayCancelPymtPreConf_Desc1,
    ...(hasLumpSum(enrolment)
      ? [texts.Txt_TollwayCancelPymtPreConf_Desc2, fee, texts.Txt_TollwayCancelPymtPreConf_Desc3]
      : []),
  );

/** For the bank's analytics, which tell months and single payments apart and no more. */
export function tagDetail(enrolment: Enrolment): string {
  const schedule = enrolment.paymentScheduleType === 'FUTURE_DATE' ? 'Single Payment' : 'Monthly Payment';
  const fees = enrolment.transactionFeeOption === 'MONTHLY_RECURRING' ? 'Monthly Fees' : 'One Time Fees';
  return `${schedule}:${hasFee(enrolment) ? fees : 'No Fees'}`;
}
