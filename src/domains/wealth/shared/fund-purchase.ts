/** The rules of a fund's purchase. Amounts are the bank's, in the fund's currency. */

import Big from 'big.js';
import { addMonths, type Day } from '#base/days';
import { currencyDecimals, type Decimal, isMoreThan, isPositive } from '#base/money';
import { proposed } from '#base/told';
import { CallFailure } from '#core/calls/failure';
import type { Submission } from '#core/step-up/submission';
import type { Half } from './investment-methods';
import type {
  BoughtFunds,
  FundAccount,
  FundAccountKind,
  FundFee,
  FundIndicator,
  FundInvestor,
  FundOffer,
  FundPurchase,
  FundRecord,
  FundRelationship,
  FundTerms,
  HalfPurchase,
  PricedFund,
  ReviewedPurchase,
  SettlementAccount,
} from './fund-records';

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
  /** Investors are warned of sales that leave too little behind what they have borrowed. */
  readonly marginCallOnFund?: boolean;
  /** Off: a fund's documents aren't sent by e-mail. */
  readonly enableEmailAlert?: boolean;
  /** The documents of funds have an address each, in place of a server for all. Risk ratings aren't explained. */
  readonly separateBuyRSP?: boolean;
  /** The volatility of a fund shows without the years that it is of. */
  readonly hideRiskExposureVolYear?: boolean;
  /** Whoever has no money-market funds can read about them. */
  readonly educationalEnhancement?: boolean;
  /** What shares and bonds are worth is told with a notice of its own. */
  readonly securitiesDisclaimer?: boolean;
  /** An account for savings plans alone is an account for funds, too. */
  readonly isRSPAccountSupported?: boolean;
  /** In digital wealth, a new fund account is linked with accounts in all currencies. */
  readonly linkAllCurrenciesEnabled?: boolean;
  /** In digital wealth, any amount can go into a portfolio. */
  readonly disableMaxInvestmentAmtValidation?: boolean;
  /** Funds from abroad are held in other accounts than those from here. */
  readonly isFundIndicatorSupported?: boolean;
  /** Where it is there, savings plans begin as soon as they can. */
  readonly rspDateEnhancement?: {
    /** Their first day is chosen in a calendar. */
    readonly showCalendar?: boolean;
  };
  /** Which special categories a buyer is warned of: by what his assessment has brought, for complex funds and for others. */
  readonly isVCRestulSupported?: boolean;
  readonly VCFlag?: readonly { readonly errorKey: string; readonly errorMap?: readonly string[] }[];
  /** All of them are asked to think twice before the order's recap instead. */
  readonly isMutualFundVcValidationSupported?: boolean;
}

/** The app has proposed it, and the customer has not chosen it himself. */
type Payer = SettlementAccount & { readonly isProposed?: true };

/** What the customer has said so far of what he wants to buy: a fund, or a portfolio as if it were one. */
export interface FundDraft<Bought extends FundTerms = PricedFund> {
  fund?: Bought;
  relationship?: FundInvestor;
  /** Holds what is bought at once. Missing until he has one. */
  account?: FundAccount;
  /** Holds what the savings plan buys. */
  planAccount?: FundAccount;
  transactionAmount?: Decimal;
  regularSavingsPlanAmount?: Decimal;
  /** Without a first day, a month from now; without a last one, until he stops it. */
  monthlyStartDate?: Day;
  monthlyEndDate?: Day;
  settlementAccount?: Payer;
  rspSettlementAccount?: Payer;
  /** He wants the offer now, and not later. */
  promoStatusFlag: boolean;
}

/** An order, with what the bank has made of it. */
export interface PricedOrder<Bought extends FundTerms = FundTerms> extends FundDraft<Bought> {
  /** Those that can pay for each half. */
  settlementAccounts: readonly SettlementAccount[];
  rspSettlementAccounts: readonly SettlementAccount[];
  /** What the bank has made of it last. */
  reviewed?: ReviewedPurchase;
  readonly purchase: Submission<BoughtFunds>;
}

/** What the customer can still change when he reviews it. */
export type PaymentChange = Partial<
  Pick<
    PricedOrder,
    | 'account'
    | 'planAccount'
    | 'settlementAccount'
    | 'rspSettlementAccount'
    | 'monthlyStartDate'
    | 'monthlyEndDate'
    | 'promoStatusFlag'
  >
>;

/** Why these people can't buy the fund yet. */
export type Obstacle = 'profile' | 'knowledge' | 'risk';

export function obstacleFor(
  { hasProfile, riskRating, knowsFunds }: FundInvestor,
  fund?: Pick<FundRecord, 'riskRating'>,
): Obstacle | undefined {
  if (!hasProfile) return 'profile';
  if (!knowsFunds) return 'knowledge';
  // Without a rating, only the bank can tell.
  return fund && riskRating && Number(fund.riskRating) > Number(riskRating) ? 'risk' : undefined;
}

/** Where savings plans are sold alone, one can be begun though the account for single orders takes none. */
export const canBuy = (
  { canOrder, canSave, rspAccount }: FundInvestor,
  { isRspAcctSupported, individualRspTxnSupported }: FundRules,
): boolean =>
  canOrder || (canSave && rspAccount.length > 0 && Boolean(isRspAcctSupported && individualRspTxnSupported));

export const isFromAbroad = (indicator?: FundIndicator): boolean => indicator === 'OFFSHORE';

/** Where the bank doesn't say of which kind the fund is, only it can tell. */
const isFor =
  ({ fundIndicator }: Partial<Pick<FundRecord, 'fundIndicator'>> = {}) =>
  ({ accountIndicator: held }: FundAccount): boolean =>
    !held || !fundIndicator || isFromAbroad(held) === isFromAbroad(fundIndicator);

/** Whether one of these people's accounts is for this fund. Who has none yet opens the right one. */
export const holdsFund = (
  { mfAccount }: FundRelationship,
  fund: Pick<FundRecord, 'fundIndicator'> | undefined,
  { isFundIndicatorSupported }: FundRules,
): boolean => !isFundIndicatorSupported || mfAccount.length === 0 || mfAccount.some(isFor(fund));

/** Leaves out these people's accounts for other funds, unless they have no others. */
export function withAccountsFor<One extends FundRelationship>(
  relationship: One,
  fund: Pick<FundRecord, 'fundIndicator'> | undefined,
): One {
  const mfAccount = relationship.mfAccount.filter(isFor(fund));
  return mfAccount.length > 0 ? { ...relationship, mfAccount } : relationship;
}

/** At once, month by month, or both. */
const investmentModes = ['one-time', 'monthly', 'one-time-monthly'] as const;
export type InvestmentMode = (typeof investmentModes)[number];

/**
 * Not every market sells savings plans, or lets them begin without an amount at once. Nobody orders what his accounts for
 * it don't take, as they sleep or are locked.
 */
export const modesFor = (
  { isRspAcctSupported, individualRspTxnSupported }: FundRules,
  relationship?: FundInvestor,
): readonly InvestmentMode[] =>
  investmentModes.filter((mode) => {
    if (mode !== 'monthly' && relationship?.canOrder === false) return false;
    if (mode === 'one-time') return true;
    const canSave = isRspAcctSupported && relationship?.canSave !== false;
    return canSave && (mode === 'one-time-monthly' || individualRspTxnSupported);
  });

type AmountError = 'tooLittle' | 'tooMuch';

export function amountError(
  amount: Decimal | undefined,
  least?: Decimal,
  most?: Decimal,
): AmountError | undefined {
  if (!isPositive(amount)) return undefined;
  if (least && new Big(amount).lt(least)) return 'tooLittle';
  return most && new Big(amount).gt(most) ? 'tooMuch' : undefined;
}

/** An order without an amount, or with one that the fund doesn't take, goes no further. */
export function canGoOn(
  { fund, transactionAmount: once, regularSavingsPlanAmount: monthly }: FundDraft<FundTerms>,
  { individualRspTxnSupported }: FundRules,
): boolean {
  if (!fund || !(isPositive(once) || (isPositive(monthly) && individualRspTxnSupported))) return false;
  return (
    !amountError(once, fund.minimumSubscriptionAmount, fund.maximumSubscriptionAmount) &&
    !amountError(monthly, fund.regularSavingsPlanAmount)
  );
}

/** The market sells savings plans only with an amount at once, and there is none yet. */
export const needsBoth = (
  {
    transactionAmount: once,
    regularSavingsPlanAmount: monthly,
  }: Pick<FundDraft, 'transactionAmount' | 'regularSavingsPlanAmount'>,
  { individualRspTxnSupported }: FundRules,
): boolean => !individualRspTxnSupported && isPositive(monthly) && !isPositive(once);

/**
 * Which accounts the customer has yet to open for his order. Who has none at all opens both, and nobody does so twice, nor
 * opens another beside one that takes no orders at present.
 */
export function missingAccounts({
  relationship,
  account,
  planAccount,
  transactionAmount,
  regularSavingsPlanAmount,
}: FundDraft<FundTerms>): FundAccountKind | undefined {
  if (relationship?.opened) return undefined;
  const { mfAccount = [], rspAccount = [], canOrder = true, canSave = true } = relationship ?? {};
  const lacksAccount = !account && mfAccount.length === 0 && canOrder;
  const lacksPlanAccount = !planAccount && rspAccount.length === 0 && canSave;
  if (lacksAccount && lacksPlanAccount) return 'MF_AND_RSP';
  if (lacksPlanAccount && isPositive(regularSavingsPlanAmount)) return 'REGULAR_SAVINGS_PLAN';
  return lacksAccount && isPositive(transactionAmount) ? 'MUTUAL_FUND' : undefined;
}

/**
 * The accounts that the order uses: those that he has chosen, if they are these people's, else the first of each kind.
 *
 * @param isHolder says which one holds the fund already. More of it goes there, unless he has chosen another.
 */
export const accountsOf = (
  { mfAccount, rspAccount }: FundRelationship,
  { account, planAccount }: Pick<FundDraft, 'account' | 'planAccount'> = {},
  isHolder: (account: FundAccount) => boolean = () => false,
): Pick<FundDraft, 'account' | 'planAccount'> => {
  const among = (all: readonly FundAccount[], chosen?: FundAccount) =>
    all.find(({ accountId }) => accountId === chosen?.accountId) ?? proposed(all, isHolder);
  return { account: among(mfAccount, account), planAccount: among(rspAccount, planAccount) };
};

/** The bank has the new account, and takes no orders for it: in some cases before it may see all that its owner has. */
export class Untaken extends Error {
  constructor(readonly isUnseen: boolean) {
    super('The account takes no orders');
  }
}

/**
 * The order with the accounts that there are by now, such as one that he has opened: each half has its own. Fails as
 * `Untaken`.
 *
 * @param investors as the bank knows them now.
 */
export function withNewAccounts(
  draft: FundDraft<FundTerms>,
  investors: readonly FundInvestor[],
): Pick<FundDraft, 'relationship' | 'account' | 'planAccount'> {
  const { relationshipId, opened } = draft.relationship ?? {};
  const relationship = investors.find((one) => one.relationshipId === relationshipId);
  if (!relationship || relationship.isUnchecked) throw new Error('Nobody knows their accounts now');
  const renewed = { relationship, ...accountsOf(relationship, draft) };
  const missing = missingAccounts({ ...draft, ...renewed });
  // One for single orders leaves that for savings plans to be opened, and the other way round.
  const isOther = [opened, missing].toSorted().join() === 'MUTUAL_FUND,REGULAR_SAVINGS_PLAN';
  const isClosed =
    (isPositive(draft.transactionAmount) && !relationship.canOrder) ||
    (isPositive(draft.regularSavingsPlanAmount) && !relationship.canSave);
  if (isClosed || (opened && missing && !isOther)) throw new Untaken(relationship.isUnseen === true);
  return renewed;
}

/** Accounts that stand in several lists. */
export const eachOnce = <Account extends { readonly accountId: string }>(all: readonly Account[]) => [
  ...new Map(all.map((account) => [account.accountId, account])).values(),
];

/** All that hold funds: one can be for single orders and for savings plans. */
export const fundAccountsOf = (relationships: readonly FundRelationship[]): readonly FundAccount[] =>
  eachOnce(relationships.flatMap(({ mfAccount, rspAccount }) => [...mfAccount, ...rspAccount]));

/**
 * Where to look for orders of one kind: savings plans can have an account of their own. The account at which he looks
 * stays if it takes such orders; else one of the same investors comes first, the latest of theirs.
 */
export function orderAccountFor(
  relationships: readonly FundRelationship[],
  half: Half,
  accountId?: string,
): FundAccount | undefined {
  const isShown = (account: FundAccount) => account.accountId === accountId;
  const own = relationships.filter((one) => fundAccountsOf([one]).some(isShown));
  const lists = [...own, ...relationships].map(({ mfAccount, rspAccount }) =>
    half === 'once' ? mfAccount : rspAccount,
  );
  return lists.flat().find(isShown) ?? lists.find(({ length }) => length > 0)?.at(-1);
}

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
export function payerAmong(
  accounts: readonly SettlementAccount[],
  fund: FundTerms,
  amount = '0' as Decimal,
  known?: Payer,
): Payer | undefined {
  const chosen = known?.isProposed
    ? undefined
    : accounts.find(({ accountId }) => accountId === known?.accountId);
  const proposal = payerOf(accounts, fund, amount);
  return chosen ?? (proposal && { ...proposal, isProposed: true });
}

/** Who pays for each half. */
export function choosePayers(order: PricedOrder): void {
  const { fund, transactionAmount: once, regularSavingsPlanAmount: monthly } = order;
  if (!fund) return;
  const choose = (all: readonly SettlementAccount[], amount?: Decimal, known?: Payer) =>
    isPositive(amount) ? payerAmong(all, fund, amount, known) : undefined;
  order.settlementAccount = choose(order.settlementAccounts, once, order.settlementAccount);
  order.rspSettlementAccount = choose(order.rspSettlementAccounts, monthly, order.rspSettlementAccount);
}

/** There is none for a half that he orders. */
export const lacksPayer = (order: FundDraft<FundTerms>): boolean =>
  (isPositive(order.transactionAmount) && !order.settlementAccount) ||
  (isPositive(order.regularSavingsPlanAmount) && !order.rspSettlementAccount);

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
  const { transactionAmount, regularSavingsPlanAmount } = order;
  const once = halfOf(order.account, transactionAmount, order.settlementAccount, hasOffer(order, 'once'));
  const monthly = halfOf(
    order.planAccount,
    regularSavingsPlanAmount,
    order.rspSettlementAccount,
    hasOffer(order, 'monthly'),
  );
  return {
    relationshipId: relationship.relationshipId,
    once,
    monthly: monthly && { ...monthly, startDate: order.monthlyStartDate, endDate: order.monthlyEndDate },
    offer: usedOffer(order),
    keepsOffer: !order.promoStatusFlag && canUseOffer(order),
  };
}

const halfOf = (
  account: FundAccount | undefined,
  amount: Decimal | undefined,
  payer: SettlementAccount | undefined,
  hasOffer: boolean,
): HalfPurchase | undefined =>
  account && isPositive(amount)
    ? {
        accountId: account.accountId,
        amount,
        payer: payer && { accountId: payer.accountId, currencyCode: payer.currencyCode },
        hasOffer,
      }
    : undefined;

/** He wants it now, and one of the amounts can have it. */
export const usedOffer = (order: FundDraft<FundTerms>): FundOffer | undefined =>
  order.promoStatusFlag && canUseOffer(order) ? order.fund?.offer : undefined;

const hasOffer = ({ promoStatusFlag, ...order }: FundDraft<FundTerms>, half: Half): boolean =>
  promoStatusFlag && canHaveOffer(order, half);

/** One of the amounts can have it. */
export const canUseOffer = (order: Omit<FundDraft<FundTerms>, 'promoStatusFlag'>): boolean =>
  canHaveOffer(order, 'once') || canHaveOffer(order, 'monthly');

const canHaveOffer = (
  {
    fund,
    transactionAmount: once,
    regularSavingsPlanAmount: monthly,
  }: Omit<FundDraft<FundTerms>, 'promoStatusFlag'>,
  half: Half,
): boolean => isOffered(fund && offerFor(fund, half), half === 'once' ? once : monthly);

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

/** What the bank will take for it, in the end to the cent. */
export const feeFor = ({ fundCurrencyCode }: FundTerms, percentage: string, amount: Decimal): Decimal =>
  new Big(amount).times(percentage).div(100).toFixed(currencyDecimals(fundCurrencyCode)) as Decimal;

/** Percent: with an offer, that of what is left of the fee. */
export const rateOf = (
  { feePercentage, discountedFeeAmount }: FundFee,
  { offer }: Pick<FundTerms, 'offer'>,
): Decimal | undefined => (discountedFeeAmount && offer?.feePercentage) ?? feePercentage;

/** The bank would book at least one half. */
export const isTaken = (
  { takesOnce, takesMonthly }: ReviewedPurchase,
  order: Pick<FundDraft, 'transactionAmount' | 'regularSavingsPlanAmount'>,
): boolean =>
  (takesOnce && isPositive(order.transactionAmount)) ||
  (takesMonthly && isPositive(order.regularSavingsPlanAmount));

/** All commissions of one half, as one. */
export function feeOf({ fees }: ReviewedPurchase, half: 'once' | 'monthly'): FundFee | undefined {
  const [first, ...others] = fees[half].filter(({ kind }) => kind === 'commission');
  return first && others.reduce(added, first);
}

const added = (fee: FundFee, other: FundFee): FundFee => ({
  ...other,
  feeAmount: sumOf(fee.feeAmount, other.feeAmount),
  discountedFeeAmount:
    fee.discountedFeeAmount || other.discountedFeeAmount
      ? sumOf(fee.discountedFeeAmount ?? fee.feeAmount, other.discountedFeeAmount ?? other.feeAmount)
      : undefined,
});

const sumOf = (one: Decimal, other: Decimal): Decimal => new Big(one).plus(other).toFixed() as Decimal;

export const taxesOf = ({ fees }: ReviewedPurchase, half: 'once' | 'monthly'): readonly FundFee[] =>
  fees[half].filter(({ kind }) => kind === 'tax');

/** What one half takes with all its fees, in the fund's currency. */
export const costOf = (reviewed: ReviewedPurchase, half: 'once' | 'monthly', amount: Decimal): Decimal =>
  reviewed.fees[half].reduce(
    (all, { feeAmount, discountedFeeAmount = feeAmount }) => sumOf(all, discountedFeeAmount),
    amount,
  );

/** What one half takes, and what it would without the offer, if that is more. */
export interface HalfCost {
  readonly amount: Decimal;
  readonly fullAmount?: Decimal;
}

/** Nothing where the bank names no fee: nobody knows whether there is one. */
export function costWithFees(
  reviewed: ReviewedPurchase,
  half: 'once' | 'monthly',
  amount: Decimal,
): HalfCost | undefined {
  if (reviewed.fees[half].length === 0) return undefined;
  const cost = costOf(reviewed, half, amount);
  const fullAmount = reviewed.fees[half].reduce((all, { feeAmount }) => sumOf(all, feeAmount), amount);
  return { amount: cost, fullAmount: new Big(fullAmount).gt(cost) ? fullAmount : undefined };
}

/** It is more than the account has. Of one in another currency, or without a balance, only the bank can tell. */
export const isShort = (account: SettlementAccount | undefined, currency: string, cost: Decimal): boolean =>
  isMoreThan(
    { amount: cost, currency },
    { amount: account?.availableBalance, currency: account?.currencyCode },
  ) === true;

/** The half whose account has too little, and what it takes. */
export function shortHalfOf({ fund, reviewed, ...order }: PricedOrder) {
  const halves = [
    ['once', order.settlementAccount, order.transactionAmount],
    ['monthly', order.rspSettlementAccount, order.regularSavingsPlanAmount],
  ] as const;
  return halves
    .flatMap(([half, account, amount]) =>
      reviewed && account && amount ? { account, cost: costOf(reviewed, half, amount) } : [],
    )
    .find(({ account, cost }) => isShort(account, fund?.fundCurrencyCode ?? '', cost));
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
