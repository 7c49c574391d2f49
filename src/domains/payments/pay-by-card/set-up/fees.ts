/** What paying by card costs. */
import type { Decimal } from '#base/money';
import { fillIn } from '#base/text';
import type { FeeQuestion, Fees } from '../tollway-data-service';
import { faceOf } from './groups';
import type { Fee, SetUp } from './set-up';
import { endDateOf, isRecurring, type Schedule } from './schedule';
import type { Texts } from './texts';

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

/** "SGD 12.50 a month, 12 times". */
export function feeText(
  { option, amount }: Fee,
  { frequency, count = 1 }: Schedule,
  texts: Texts['TollwaySetup_Fees'],
  money: (amount: Decimal) => string,
): string {
  const text = option === 'MONTHLY_RECURRING' ? texts.Txt_EachTime[frequency] : texts.Txt_Fees[option];
  return fillIn(text, { amount: amount ? money(amount) : '', count });
}
