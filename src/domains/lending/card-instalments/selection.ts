/** Which purchases go into one plan: so many at most, and only those of one kind, in one currency. */
import Big from 'big.js';
import type { Decimal } from '#base/money';
import { foremost } from '#base/told';
import type { CardTransaction, Statement } from '#business/cards/records';
import type { Conversion } from './plans';
import type { InstalmentRules } from './rules';

type Transactions = readonly CardTransaction[];

/** Whether the selection leaves no room for this one. What is selected can always be taken out. */
export const isLocked = (transaction: CardTransaction, selected: Transactions, noOfTxns: number): boolean =>
  !selected.includes(transaction) &&
  (selected.length >= noOfTxns ||
    selected.some(
      ({ transactionCategory, currencyCode }) =>
        transactionCategory !== transaction.transactionCategory || currencyCode !== transaction.currencyCode,
    ));

/** How many of these one plan takes, also where the market has set no number. */
export const mostOf = (all: Transactions, { noOfTxns }: Pick<InstalmentRules, 'noOfTxns'>): number =>
  Number.isFinite(noOfTxns) ? noOfTxns : all.length;

export const toggled = (transaction: CardTransaction, selected: Transactions): Transactions =>
  selected.includes(transaction) ? selected.filter((one) => one !== transaction) : [...selected, transaction];

/** All that fits, in the order of the list. */
export const fillUp = (all: Transactions, selected: Transactions, noOfTxns: number): Transactions =>
  all.reduce(
    (taken, one) => (taken.includes(one) || isLocked(one, taken, noOfTxns) ? taken : [...taken, one]),
    selected,
  );

export const totalOf = (transactions: Transactions): Decimal =>
  transactions
    .reduce((all, { transactionAmount }) => all.plus(transactionAmount), new Big(0))
    .toFixed() as Decimal;

/** What a plan has to be for at least, by the one rule or the other. */
export const leastTotal = ({
  enableMinimunLimitAmount: one,
  minTotalAmtLmtAmount: other,
}: Partial<InstalmentRules>): Decimal | undefined =>
  one && other && new Big(other).gt(one) ? other : (one ?? other);

/** The market has set it in its own currency, and it binds only what was bought in that. */
export function isTooLittle(
  { loanAmount, currencyCode }: Pick<Conversion, 'loanAmount' | 'currencyCode'>,
  rules: Partial<InstalmentRules>,
): boolean {
  const least = leastTotal(rules);
  return least !== undefined && currencyCode === rules.currencyCode && new Big(loanAmount).lt(least);
}

/** Without those that are too little for a plan even with all others of their kind. */
export const withinReach = (all: Transactions, rules: Partial<InstalmentRules>): Transactions =>
  all.filter((one) => !isTooLittle(conversionOf('', fillUp(all, [one], Infinity)), rules));

/** How much of a statement can be converted, in whole units. The most may be unknown. */
export function limitsOf({ eligibleForEqualPaymentPlans: [terms] }: Statement) {
  if (!terms) throw new Error('The bank has not said how much of the statement can be converted');
  const whole = (amount: Decimal, rounding: 0 | 3) => new Big(amount).round(0, rounding).toFixed() as Decimal;
  return {
    least: whole(terms.minimumAmount, Big.roundUp),
    most: terms.maximumAmount && whole(terms.maximumAmount, Big.roundDown),
  };
}

/** What the customer converts of a statement. */
export const partOf = (
  { currencyCode, statementDate }: Statement,
  cardId: string,
  loanAmount: Decimal,
): Conversion => ({
  cardId,
  currencyCode,
  isStatement: true,
  isPending: false,
  loanAmount,
  transactions: [],
  statementDate,
});

export const conversionOf = (cardId: string, transactions: Transactions): Conversion => ({
  cardId,
  currencyCode: foremost(transactions)?.currencyCode ?? '',
  isStatement: false,
  isPending: transactions.some(({ transactionStatus }) => transactionStatus === 'PENDING'),
  loanAmount: totalOf(transactions),
  transactions,
});
