/** When a payment is made, and what it costs. */
import Big from 'big.js';
import { type Day, showDay, today } from '#base/days';
import { fillIn } from '#base/text';
import type { Enrolment } from '../enrolments';
import type { Texts } from './texts';

/** In one piece, wherever the line ends. */
export const dateText = (day: Day): string => showDay(day, 'DD\u00a0MMM\u00a0YYYY');

type ScheduleTexts = Pick<
  Texts['TollwayManage_100'],
  'Txt_TollwayPymtList_SinglePayment' | 'Txt_TollwayPymtList_NextPayment' | 'Txt_TollwayPymtList_Period'
>;

/** The day of a single payment, and of others the next, or the time in which they were made. */
export function scheduleText(
  { futureDatedTransaction: single, standingInstruction: order }: Enrolment,
  texts: ScheduleTexts,
): string {
  if (single) return fillIn(texts.Txt_TollwayPymtList_SinglePayment, { date: dateText(single.scheduleDate) });
  if (!order) return '';
  return order.nextPaymentDate
    ? fillIn(texts.Txt_TollwayPymtList_NextPayment, { date: dateText(order.nextPaymentDate) })
    : periodText(order, texts);
}

export const periodText = (
  {
    standingInstructionStartDate: start,
    standingInstructionEndDate: end,
  }: NonNullable<Enrolment['standingInstruction']>,
  { Txt_TollwayPymtList_Period: text }: Pick<ScheduleTexts, 'Txt_TollwayPymtList_Period'>,
): string => fillIn(text, { start: dateText(start), end: dateText(end) });

const hasFee = ({ transactionFee }: Enrolment): boolean => new Big(transactionFee ?? 0).gt(0);

/** A fee comes with each payment, or with the only one. */
export const paysFeeEachTime = (enrolment: Enrolment): boolean =>
  enrolment.transactionFeeOption !== 'DISCOUNTED_LUMPSUM' && hasFee(enrolment);

/** In which the card pays back. Of a payment without instalments the bank may say that there are none. */
export const planOf = ({ easyPaymentPlan: plan }: Enrolment) => (plan?.tenor ? plan : undefined);

/** The fee for all payments is taken with the first. Who cancels later doesn't get it back. */
export const isLumpSumPaid = ({ transactionFeeOption, standingInstruction: order }: Enrolment): boolean =>
  transactionFeeOption === 'DISCOUNTED_LUMPSUM' &&
  order !== undefined &&
  order.standingInstructionStartDate < today();

/** For the bank's analytics, which tell months and single payments apart and no more. */
export function tagDetail(enrolment: Enrolment): string {
  const schedule = enrolment.paymentScheduleType === 'FUTURE_DATE' ? 'Single Payment' : 'Monthly Payment';
  const fees = enrolment.transactionFeeOption === 'MONTHLY_RECURRING' ? 'Monthly Fees' : 'One Time Fees';
  return `${schedule}:${hasFee(enrolment) ? fees : 'No Fees'}`;
}
