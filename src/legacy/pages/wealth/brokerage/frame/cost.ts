import type { StepReply } from '#bank/calls';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { texts } from '../texts';
import type { Stock } from './stock';

type Told = StepReply<'ebrkTradeVerify/ktro_ebrk_tradeverify', 'answerKne'>;

/** What an order comes to, for its last look. Without a word on the currency it is the share's. */
export const costIn = (
  { amount, currency, feeList = [] }: Told,
  { stockCurrency }: Pick<Stock, 'stockCurrency'>,
) => {
  const money = (sum: typeof amount) => showMoney(sum, currency ?? stockCurrency);
  return {
    total: { label: texts.total, value: money(amount) },
    fees: feeList.map(({ name, amount: fee }) => ({ label: name, value: money(fee) })),
  };
};
