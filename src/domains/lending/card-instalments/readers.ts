/** Makes the records of the instalment screens of what the bank says. */
import type { EntryOf, Reply } from '#bank/calls';
import { readDecimal } from '#base/money';
import { listedOrNone, numberIn, unlessTold } from '#base/told';
import { planCostsIn } from '#business/cards/readers';
import type { CardTransaction } from '#business/cards/records';
import type { EppPlan, ScheduleRow } from './plans';

type Purchases = Reply<'EPP/eligibleTransactions'>['eppTxnList'];

/** Without an amount it can't be converted. The currency is the card's, where the bank names no other. */
export const purchasesIn = (purchases: Purchases, currencyCode: string): readonly CardTransaction[] =>
  listedOrNone('transactionReferenceId', purchases).flatMap((told) => {
    const transactionStatus = unlessTold(told.transactionStatus, 'POSTED');
    const transactionAmount = readDecimal(told.transactionAmount);
    const unnamed = { transactionDate: '', transactionDescription: '', currencyCode };
    return transactionAmount ? [{ ...unnamed, ...told, transactionStatus, transactionAmount }] : [];
  });

/** Without its length or its instalment it is no plan. */
export function planIn(
  offer: EntryOf<Reply<'EPP/easyPaymentPlans'>['eppOffers']>,
  selectedRepaymentPlanIndex: number,
): readonly EppPlan[] {
  const installmentAmount = readDecimal(offer.installmentAmount);
  return offer.tenor && installmentAmount
    ? [
        {
          ...planCostsIn(offer, offer.totalLoanCost ?? offer.totalRepaymentAmount),
          installmentAmount,
          selectedRepaymentPlanIndex,
        },
      ]
    : [];
}

export const scheduleRowIn = (
  row: EntryOf<Reply<'EPP/repaymentSchedule'>['repaymentSchedule']>,
  place: number,
): ScheduleRow => ({
  installmentNumber: numberIn(row.installmentNumber) ?? place + 1,
  installmentDate: row.installmentDate ?? '',
  installmentAmount: readDecimal(row.installmentAmount),
  installmentInterestAmount: readDecimal(row.installmentInterestAmount),
});
