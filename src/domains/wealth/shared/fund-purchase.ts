/** The rules of a fund's purchase. Amounts are the bank's, in the fund's currency. */
import Big from 'big.js';
import { addMonths, type Day, today } from '#base/days';
import { currencyDecimals, type Decimal } from '#base/money';
import type { Submission } from '#core/step-up/submission';
import type {
  BoughtFunds,
  FundAccount,
  FundFee,
  FundOffer,
  FundPurchase,
  FundRecord,
  FundRelationship,
  FundTerms,
  PortfolioPurchase,
  ReviewedPurchase,
  SettlementAccount,
} from './fund-records';
import { usualFirstDay } from './cash-plan';
import type { FundAccountKind } from './mutual-fund-api';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    mutualFund?: FundRules;
  }
}

export interface FundRules {
  /** Savings plans are sold, ... */
  readonly isRspAcctSupported?: boolean;
  /** ... also without an investment at once. */
  readonly individualRspTxnSupported?: boolean;
  /** Who would put too much into one place is told so, and on the second of the two pages asked for less. */
  readonly ifSupportConcentrationCheck?: boolean;
  readonly showXQBConcentrationCheckScreen?: boolean;
  /** The fund's documents are not listed: the phone shows them all before the order is sent. */
  readonly hideDocumentation?: boolean;
  /** The bank may call the customer before it carries out what he has ordered. */
  readonly enableRemoteChannelValidation?: boolean;
}

/** What the customer has said so far of what he wants to buy: a fund, or a portfolio as if it were one. */
export interface FundDraft<Bought extends FundTerms = FundRecord> {
  fund?: Bought;
  relationship?: FundRelationship;
  /** Holds what is bought. Missing until he has one. */
  account?: FundAccount;
  transactionAmount?: Decimal;
  regularSavingsPlanAmount?: Decimal;
  /** Without a first day, a month from now; without a last one, until he stops it. */
  monthlyStartDate?: Day;
  monthlyEndDate?: Day;
  settlementAccount?: SettlementAccount;
  rspSettlementAccount?: SettlementAccount;
  /** He wants the offer now, and not later. */
  promoStatusFlag: boolean;
}

/** An order, with what the bank has made of it. */
export interface PricedOrder<Bought extends FundTerms = FundTerms> extends FundDraft<Bought> {
  settlementAccounts: readonly SettlementAccount[];
  /** What the bank has made of it last, and of what. */
  reviewed?: ReviewedPurchase;
  reviewedWish?: FundPurchase | PortfolioPurchase;
  readonly purchase: Submission<BoughtFunds>;
}

/** What the customer can still change when he reviews it. */
export type PaymentChange = Partial<
  Pick<
    PricedOrder,
    'settlementAccount' | 'rspSettlementAccount' | 'monthlyStartDate' | 'monthlyEndDate' | 'promoStatusFlag'
  >
>;

/** Why these people can't buy the fund yet. */
export type Obstacle = 'profile' | 'knowledge' | 'risk';

export function obstacleFor(
  { riskRating, knowsFunds }: FundRelationship,
  fund?: Pick<FundRecord, 'riskRating'>,
): Obstacle | undefined {
  if (!riskRating) return 'profile';
  if (!knowsFunds) return 'knowledge';
  return fund && Number(fund.riskRating) > Number(riskRating) ? 'risk' : undefined;
}

export const isSome = (amount?: Decimal): amount is Decimal => amount !== undefined && new Big(amount).gt(0);

type AmountError = 'tooLittle' | 'tooMuch';

export function amountError(
  amount: Decimal | undefined,
  least: Decimal,
  most?: Decimal,
): AmountError | undefined {
  if (!isSome(amount)) return undefined;
  if (new Big(amount).lt(least)) return 'tooLittle';
  return most && new Big(amount).gt(most) ? 'tooMuch' : undefined;
}

/** An order without an amount, or with one that the fund doesn't take, goes no further. */
export function canGoOn(
  { fund, transactionAmount: once, regularSavingsPlanAmount: monthly }: FundDraft<FundTerms>,
  { individualRspTxnSupported }: FundRules,
): boolean {
  if (!fund || !(isSome(once) || (isSome(monthly) && individualRspTxnSupported))) return false;
  return (
    !amountError(once, fund.minimumSubscriptionAmount, fund.maximumSubscriptionAmount) &&
    !amountError(monthly, fund.regularSavingsPlanAmount)
  );
}

/** Which accounts the customer has yet to open for his order. */
export function missingAccounts({
  account,
  relationship,
  transactionAmount,
  regularSavingsPlanAmount,
}: FundDraft<FundTerms>): FundAccountKind | undefined {
  const hasPlanAccount = relationship?.rspAccount.some(({ accountId }) => accountId === account?.accountId);
  if (!account && !hasPlanAccount) return 'MF_AND_RSP';
  if (!hasPlanAccount && isSome(regularSavingsPlanAmount)) return 'REGULAR_SAVINGS_PLAN';
  return !account && isSome(transactionAmount) ? 'MUTUAL_FUND' : undefined;
}

/** The account that he has just opened, among those that he had. */
export const withAccount = (
  relationship: FundRelationship,
  account: FundAccount,
  kind: FundAccountKind,
): FundRelationship => {
  const among = (all: readonly FundAccount[]) => [
    ...all.filter(({ accountId }) => accountId !== account.accountId),
    account,
  ];
  return {
    ...relationship,
    mfAccount: among(relationship.mfAccount),
    rspAccount: kind === 'MUTUAL_FUND' ? relationship.rspAccount : among(relationship.rspAccount),
  };
};

/** With the full fee. */
const covers = ({ currencyCode, availableBalance }: SettlementAccount, fund: FundTerms, amount: Decimal) =>
  currencyCode === fund.fundCurrencyCode &&
  new Big(availableBalance).gte(new Big(amount).plus(feeFor(fund, fund.feePercentage, amount)));

/** The first that surely has enough, else the first with any money. The bank's list has those in the fund's currency on top. */
export function payerOf(
  accounts: readonly SettlementAccount[],
  fund: FundTerms,
  amount: Decimal,
): SettlementAccount | undefined {
  const filled = accounts.filter(({ availableBalance }) => new Big(availableBalance).gt(0));
  return filled.find((account) => covers(account, fund, amount)) ?? filled[0] ?? accounts[0];
}

/** Who pays for each half. What the customer has chosen stays, as long as it is on offer. */
export function choosePayers(order: PricedOrder): void {
  const { fund, settlementAccounts: all, transactionAmount: once, regularSavingsPlanAmount: monthly } = order;
  if (!fund) return;
  if (isSome(monthly)) order.monthlyStartDate ??= usualFirstDay();
  const known = (id?: string) => all.find(({ accountId }) => accountId === id);
  order.settlementAccount = isSome(once)
    ? (known(order.settlementAccount?.accountId) ?? payerOf(all, fund, once))
    : undefined;
  order.rspSettlementAccount = isSome(monthly)
    ? (known(order.rspSettlementAccount?.accountId) ?? payerOf(all, fund, monthly))
    : undefined;
}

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
  const { account, fund, transactionAmount: once, regularSavingsPlanAmount: monthly } = order;
  if (!account || !fund) return undefined;
  return {
    accountId: account.accountId,
    ...(isSome(once) && {
      transactionAmount: once,
      settlementAccountId: order.settlementAccount?.accountId,
    }),
    ...(isSome(monthly) && {
      regularSavingsPlanAmount: monthly,
      regularSavingsPlanSettlementAccountId: order.rspSettlementAccount?.accountId,
      regularSavingsPlanStartDate: order.monthlyStartDate,
      regularSavingsPlanEndDate: order.monthlyEndDate,
    }),
    promoCode:
      order.promoStatusFlag && fund.offer && [once, monthly].some((one) => isOffered(fund.offer, one))
        ? fund.offer.promoCode
        : undefined,
  };
}

/** Both ends of the offer's range count. */
export const isOffered = (offer: FundOffer | undefined, amount?: Decimal): boolean =>
  offer !== undefined &&
  isSome(amount) &&
  new Big(amount).gte(offer.minAmount) &&
  new Big(amount).lte(offer.maxAmount);

/** What is still missing for the offer, once the customer has come near it: by so many percent of its least amount. */
export function missingForOffer(
  offer: FundOffer | undefined,
  amount: Decimal | undefined,
  nearPercent: number,
): Big | undefined {
  if (!offer || !isSome(amount)) return undefined;
  const missing = new Big(offer.minAmount).minus(amount);
  const isNear = new Big(amount).div(offer.minAmount).times(100).gte(nearPercent);
  return missing.gt(0) && isNear ? missing : undefined;
}

/** What the bank will take for it, in the end to the cent. */
export const feeFor = ({ fundCurrencyCode }: FundTerms, percentage: string, amount: Decimal): Decimal =>
  new Big(amount).times(percentage).div(100).toFixed(currencyDecimals(fundCurrencyCode)) as Decimal;

export const feeOf = ({ fees }: ReviewedPurchase, type: FundFee['mutualFundfeeType']): FundFee | undefined =>
  fees.find(({ mutualFundfeeType }) => mutualFundfeeType === type);

/** What is taken at once is more than the account has. */
export const isShort = (account: SettlementAccount | undefined, cost: Decimal | undefined): boolean =>
  account !== undefined && cost !== undefined && new Big(cost).gt(account.availableBalance);

/** The next such day of a month. No month lacks one of the first 28. */
export function nextOn(day: number, from: Day = today()): Day {
  const inThisMonth = `${from.slice(0, 8)}${String(day).padStart(2, '0')}`;
  return inThisMonth > from ? inThisMonth : addMonths(inThisMonth, 1);
}

/** A whole address: at least two letters after the last dot, or four groups of digits in brackets. */
const address =
  /^(?:[^<>()[\]\\.,;:\s@"]+(?:\.[^<>()[\]\\.,;:\s@"]+)*|".+")@(?:\[\d{1,3}(?:\.\d{1,3}){3}\]|(?:[A-Za-z\d-]+\.)+[A-Za-z]{2,})$/;

export const isEmailAddress = (text: string): boolean => address.test(text);

export type OrderResult = 'Successful' | 'Partially Successful' | 'Unsuccessful';

/** By which halves of the order the bank has taken. */
export function resultOf(taken: readonly boolean[]): OrderResult {
  if (!taken.includes(true)) return 'Unsuccessful';
  return taken.includes(false) ? 'Partially Successful' : 'Successful';
}
