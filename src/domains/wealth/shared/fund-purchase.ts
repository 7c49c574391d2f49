/** The rules of a fund's purchase. Amounts are the bank's, in the fund's currency. */
import Big from 'big.js';
import { addMonths, type Day } from '#base/days';
import { type Decimal, isPositive } from '#base/money';
import { proposed } from '#base/told';
import { CallFailure } from '#core/calls/failure';
import { missingAccounts } from './fund-accounts';
import { feeFor } from './fund-costs';
import { enteredHalves, type FundDraft, type HalfDraft, type Halves, type Payer } from './fund-draft';
import type {
  BoughtFunds,
  FundInvestor,
  FundOffer,
  FundPurchase,
  FundTerms,
  HalfPurchase,
  ReviewedPurchase,
  SettlementAccount,
} from './fund-records';
import type { FundRules } from './fund-rules';
import { eachHalf, type Half, halvesOf, type Method } from './investment-methods';

/**
 * Not every market sells savings plans, or lets them begin without an amount at once. Nobody orders what his accounts for
 * it don't take, as they sleep or are locked.
 */
export const soldMethods = (
  { isRspAcctSupported, individualRspTxnSupported }: FundRules,
  relationship?: FundInvestor,
): readonly Method[] =>
  (['once', 'monthly', 'both'] as const).filter((method) => {
    if (halvesOf(method).some((half) => relationship?.canOrder[half] === false)) return false;
    return method === 'once' || (isRspAcctSupported && (method === 'both' || individualRspTxnSupported));
  });

type AmountError = 'tooLittle' | 'tooMuch';

/** Only savings plans have no highest amount. */
export const limitsOf = (
  fund: FundTerms,
  half: Half,
): { readonly least?: Decimal; readonly most?: Decimal } =>
  half === 'once'
    ? { least: fund.minimumSubscriptionAmount, most: fund.maximumSubscriptionAmount }
    : { least: fund.regularSavingsPlanAmount };

export function amountError(fund: FundTerms, half: Half, amount?: Decimal): AmountError | undefined {
  if (!isPositive(amount)) return undefined;
  const { least, most } = limitsOf(fund, half);
  if (least && new Big(amount).lt(least)) return 'tooLittle';
  return most && new Big(amount).gt(most) ? 'tooMuch' : undefined;
}

/** An order without an amount, or with one that the fund doesn't take, goes no further. */
export function canGoOn({ fund, ...order }: FundDraft<FundTerms>, rules: FundRules): boolean {
  const entered = enteredHalves(order);
  if (!fund || entered.length === 0 || needsBoth(order, rules)) return false;
  return entered.every((half) => !amountError(fund, half, order[half].amount));
}

/** The market sells savings plans only with an amount at once, and there is none yet. */
export const needsBoth = ({ once, monthly }: Halves, { individualRspTxnSupported }: FundRules): boolean =>
  !individualRspTxnSupported && isPositive(monthly.amount) && !isPositive(once.amount);

/** With the full fee, where it is known. */
const covers = ({ currencyCode, availableBalance }: SettlementAccount, fund: FundTerms, amount: Decimal) =>
  currencyCode === fund.fundCurrencyCode &&
  availableBalance !== undefined &&
  new Big(availableBalance).gte(
    new Big(amount).plus(fund.fees.once ? feeFor(fund, fund.fees.once, amount) : 0),
  );

/**
 * One in the fund's currency, if there is any, also where it holds too little: he chooses himself to pay from another.
 * Among equals the first that surely has enough, else the first that isn't known to be empty.
 */
export function payerOf(
  accounts: readonly SettlementAccount[],
  fund: FundTerms,
  amount: Decimal,
): SettlementAccount | undefined {
  const own = accounts.filter(({ currencyCode }) => currencyCode === fund.fundCurrencyCode);
  const possible = own.length > 0 ? own : accounts;
  const filled = possible.filter(({ availableBalance: left }) => left === undefined || isPositive(left));
  return proposed(filled.length > 0 ? filled : possible, (account) => covers(account, fund, amount));
}

/** What the customer has chosen stays, as long as it is on offer. A proposal follows the amount. */
export function payerFor(
  { payers, payer, amount = '0' as Decimal }: HalfDraft,
  fund?: FundTerms,
): Payer | undefined {
  const chosen = payer?.isProposed
    ? undefined
    : payers.find(({ accountId }) => accountId === payer?.accountId);
  const proposal = fund && payerOf(payers, fund, amount);
  return chosen ?? (proposal && { ...proposal, isProposed: true });
}

/** The halves of an order, with who pays for each. */
export const withPayers = ({ fund, ...order }: FundDraft<FundTerms>): Halves =>
  eachHalf((half) => ({ ...order[half], payer: payerFor(order[half], fund) }));

/** There is none for a half that he orders. */
export const lacksPayer = (order: FundDraft<FundTerms>): boolean =>
  enteredHalves(order).some((half) => !order[half].payer);

/** A savings plan that would end before it begins has no last day. */
export const withFirstDay = (
  { monthlyEndDate }: Pick<FundDraft, 'monthlyEndDate'>,
  monthlyStartDate: Day,
): Pick<FundDraft, 'monthlyStartDate' | 'monthlyEndDate'> => ({
  monthlyStartDate,
  monthlyEndDate: monthlyEndDate && monthlyEndDate > monthlyStartDate ? monthlyEndDate : undefined,
});

/** When a savings plan buys last: what the customer has chosen as its end can lie between two payments. */
export function lastPaymentOf({
  monthlyStartDate: first,
  monthlyEndDate: end,
}: Pick<FundDraft, 'monthlyStartDate' | 'monthlyEndDate'>): Day | undefined {
  if (!first || !end) return undefined;
  let payments = 1;
  while (addMonths(first, payments) <= end) payments++;
  return addMonths(first, payments - 1);
}

/** What the bank is asked to price. Nothing while something is missing. */
export function wishOf(order: FundDraft): FundPurchase | undefined {
  const terms = termsOf(order);
  return terms && order.fund && { ...terms, fundCode: order.fund.fundCode };
}

/** All of it but what is bought. */
export function termsOf(order: FundDraft<FundTerms>): Omit<FundPurchase, 'fundCode'> | undefined {
  const { relationship, fund } = order;
  if (!relationship || !fund || relationship.opened || missingAccounts(order)) return undefined;
  const { promoStatusFlag } = order;
  const offered = halvesWithOffer(order);
  const wishFor = (half: Half): HalfPurchase | undefined => {
    const { account, amount, payer } = order[half];
    if (!account || !isPositive(amount)) return undefined;
    return {
      accountId: account.accountId,
      amount,
      payer: payer && { accountId: payer.accountId, currencyCode: payer.currencyCode },
      hasOffer: promoStatusFlag && offered.includes(half),
    };
  };
  const monthly = wishFor('monthly');
  return {
    relationshipId: relationship.relationshipId,
    once: wishFor('once'),
    monthly: monthly && { ...monthly, startDate: order.monthlyStartDate, endDate: order.monthlyEndDate },
    offer: usedOffer(order),
    keepsOffer: !promoStatusFlag && offered.length > 0,
  };
}

/** He wants it now, and one of the amounts can have it. */
export const usedOffer = (order: FundDraft<FundTerms>): FundOffer | undefined =>
  order.promoStatusFlag && canUseOffer(order) ? order.fund?.offer : undefined;

type Amounts = Pick<FundDraft<FundTerms>, 'fund' | Half>;

/** One of the amounts can have it. */
export const canUseOffer = (order: Amounts): boolean => halvesWithOffer(order).length > 0;

const halvesWithOffer = ({ fund, ...amounts }: Amounts): readonly Half[] =>
  halvesOf('both').filter((half) => isOffered(fund && offerFor(fund, half), amounts[half].amount));

/** Nobody has one that isn't cheaper than the fund's own fee. */
export function offerFor(
  { offer, fees }: Pick<FundTerms, 'offer' | 'fees'>,
  half: Half,
): FundOffer | undefined {
  if (!offer || (offer.only && offer.only !== half)) return undefined;
  const fee = fees[half];
  return fee !== undefined && new Big(fee).lte(offer.feePercentage) ? undefined : offer;
}

/** Both ends of the offer's range count. */
export const isOffered = (offer: FundOffer | undefined, amount?: Decimal): boolean =>
  offer !== undefined &&
  isPositive(amount) &&
  new Big(amount).gte(offer.minAmount) &&
  new Big(amount).lte(offer.maxAmount);

/**
 * What is still missing for the offer, once the customer has come near it: by so many percent of its least amount.
 * Without a number, from the beginning.
 */
export function missingForOffer(
  offer: FundOffer | undefined,
  amount: Decimal | undefined,
  nearPercent: number,
): Big | undefined {
  if (!offer || !isPositive(amount)) return undefined;
  const missing = new Big(offer.minAmount).minus(amount);
  if (missing.lte(0)) return undefined;
  const isFar = new Big(amount).div(offer.minAmount).times(100).toNumber() < nearPercent;
  return isFar ? undefined : missing;
}

/** The codes by which the bank says that no account of the customer can pay. */
export const lackOfPayers: ReadonlySet<string> = new Set(['ccymismatch', 'noSettlementAccountsAvailable']);

/** The code by which it says that the account that is to pay has too little. */
export const lackOfMoney = 'accountsWithInsufficientFunds';

export const lacksMoneyFor = (why: unknown): boolean =>
  why instanceof CallFailure && why.customCode === lackOfMoney;

/** The bank would book at least one half. */
export const isTaken = ({ takes }: ReviewedPurchase, order: Halves): boolean =>
  enteredHalves(order).some((half) => takes[half]);

/** The halves that he has ordered. Each counts as taken until the bank has said otherwise. */
export const orderedHalves = (order: FundDraft<FundTerms>, reply?: BoughtFunds) =>
  halvesOf('both').flatMap((half) => {
    const { amount, ...one } = order[half];
    return isPositive(amount) ? { half, ...one, amount, isTaken: true, ...reply?.[half] } : [];
  });

export type OrderResult = 'Successful' | 'Partially Successful' | 'Unsuccessful';

/** By which halves of the order the bank has taken. */
export function resultOf(taken: readonly boolean[]): OrderResult {
  if (!taken.includes(true)) return 'Unsuccessful';
  return taken.includes(false) ? 'Partially Successful' : 'Successful';
}
