/** What a new deposit comes to, by what the customer has chosen and typed so far. */
import Big from 'big.js';
import { currencyDecimals, type Decimal } from '#base/money';
import type {
  DebitAccount,
  DepositOffer,
  DepositRates,
  DepositRecord,
  DepositRelationship,
  DepositWish,
  FundType,
  RateTier,
  TenorRate,
} from './records';

export const fundTypes: readonly FundType[] = ['EXISTING_FUND', 'NEW_FUND'];

/** All that the rates depend on. */
export interface Plan {
  readonly payer?: DebitAccount;
  readonly depositCurrency?: string;
  readonly rates?: DepositRates;
  readonly fundType: FundType;
  /** In the payer's currency. */
  readonly amount?: Decimal;
  readonly tenor?: string;
  /** The customer wants to use it. */
  readonly offer?: DepositOffer;
}

/** Why a relationship can't pay for a deposit: all its accounts sleep, or it has none. */
export type Barrier = 'NO_ACTIVE_ACCOUNT_ERROR' | 'NO_CALL_DEPOSIT_ERROR';

export function barrierFor(accounts: readonly DebitAccount[]): Barrier | undefined {
  if (accounts.some(({ activeFlag }) => activeFlag)) return undefined;
  return accounts.length > 0 ? 'NO_ACTIVE_ACCOUNT_ERROR' : 'NO_CALL_DEPOSIT_ERROR';
}

/** Where nobody chooses a relationship, or the bank doesn't say which it is, all accounts can pay. */
export const allIn = (relationships: readonly DepositRelationship[]): DepositRelationship | undefined =>
  relationships[0] && {
    ...relationships[0],
    accountDetails: relationships.flatMap(({ accountDetails }) => accountDetails),
  };

/** Those that can pay. First come accounts in the deposit's currency, then those in the market's own, the fullest first. */
export function payersFor(
  accounts: readonly DebitAccount[],
  currency: string,
  localCurrency: string,
): readonly DebitAccount[] {
  const places = [currency, localCurrency].reverse();
  const placeOf = ({ accountCurrencyCode }: DebitAccount) => places.indexOf(accountCurrencyCode);
  return accounts
    .filter(({ activeFlag }) => activeFlag)
    .toSorted(
      (one, other) =>
        placeOf(other) - placeOf(one) ||
        new Big(other.localCurrencyCurrentBalanceAmount).cmp(one.localCurrencyCurrentBalanceAmount),
    );
}

/**
 * What of the amount arrives in the deposit, as far as one can tell before the bank has exchanged it. Where the bank
 * names no rate, the amount itself chooses the tier.
 */
export function depositAmountOf({ amount, rates, depositCurrency = '' }: Plan): Big | undefined {
  if (!amount || !rates) return undefined;
  return new Big(amount).times(rates.fxRate ?? 1).round(currencyDecimals(depositCurrency));
}

/** An amount in the tier's currency. */
export function hitTierRateByInputValue(
  { minimumTierAmount, maximumTierAmount: maximum, includesMaximum }: RateTier,
  amount: Big,
): boolean {
  if (amount.lt(minimumTierAmount)) return false;
  return !maximum || (includesMaximum ? amount.lte(maximum) : amount.lt(maximum));
}

const tiersOf = ({ rates, fundType }: Plan): readonly RateTier[] =>
  rates?.rateDetails.filter((tier) => (tier.fundType ?? fundType) === fundType) ?? [];

export const leastOf = (plan: Plan): Decimal | undefined => tiersOf(plan)[0]?.minimumTierAmount;

/** So much of the account's money buys that. */
export function leastToPay(plan: Plan): Big | undefined {
  const { payer, rates } = plan;
  const least = leastOf(plan);
  if (!payer || !rates?.fxRate || !least) return undefined;
  return new Big(least).div(rates.fxRate).round(currencyDecimals(payer.accountCurrencyCode), Big.roundUp);
}

export type Fault = 'tooLittle' | 'tooMuch' | 'notNew';

export function faultIn(plan: Plan): Fault | undefined {
  const { payer, rates, fundType, amount } = plan;
  const arriving = depositAmountOf(plan);
  if (!payer || !rates || !amount || !arriving) return undefined;
  if (payer.currentBalanceAmount && new Big(amount).gt(payer.currentBalanceAmount)) return 'tooMuch';
  if (fundType === 'NEW_FUND' && rates.newFundAmount && new Big(amount).gt(rates.newFundAmount))
    return 'notNew';
  return rates.fxRate && arriving.lt(leastOf(plan) ?? 0) ? 'tooLittle' : undefined;
}

const takes = ({ offerList }: DepositOffer, fundType: FundType, currency: string | undefined): boolean =>
  offerList.some((line) => line.limitOfFundType === fundType && line.currency === currency);

/** An offer may want money of the other kind than the customer had in mind. */
export function fundTypeFor(offer: DepositOffer, currency: string, fundType: FundType): FundType {
  if (takes(offer, fundType, currency)) return fundType;
  return fundType === 'NEW_FUND' ? 'EXISTING_FUND' : 'NEW_FUND';
}

/** The offer, while it holds for so much money of this kind. */
function offerFor(plan: Plan): DepositOffer | undefined {
  const { offer, fundType, depositCurrency } = plan;
  if (!offer || !takes(offer, fundType, depositCurrency)) return undefined;
  const { residualAmount } = offer.promotionDetails;
  return residualAmount && depositAmountOf(plan)?.gt(residualAmount) ? undefined : offer;
}

/** For each tenor, what the amount earns. Until there is one, what the least amount does. */
export function ratesOf(plan: Plan): readonly TenorRate[] {
  const amount = depositAmountOf(plan);
  const tiers = tiersOf(plan);
  const tier = tiers.find((one) => amount && hitTierRateByInputValue(one, amount)) ?? tiers[0];
  const { preferentialRate, tenorCode } = offerFor(plan)?.rateDetails ?? {};
  return (
    tier?.tenorRates.map((one) =>
      one.tenor === tenorCode && preferentialRate ? { ...one, interestRate: preferentialRate } : one,
    ) ?? []
  );
}

/** With an amount, the offer's tenor is chosen unless the customer has chosen one. */
export const tenorFor = (plan: Plan): string | undefined =>
  plan.tenor ?? (plan.amount && offerFor(plan)?.rateDetails.tenorCode);

/** Whether the deposit gets the offer's rate, as it is planned so far. */
export function usesOffer(plan: Plan): boolean {
  const { tenorCode } = offerFor(plan)?.rateDetails ?? {};
  return tenorCode !== undefined && (plan.tenor ?? tenorCode) === tenorCode;
}

/** Nothing while something is missing or wrong. */
export function wishOf(plan: Plan): DepositWish | undefined {
  const { payer, depositCurrency, fundType, amount } = plan;
  const rate = ratesOf(plan).find(({ tenor }) => tenor === tenorFor(plan));
  if (!payer || !depositCurrency || !amount || !rate || faultIn(plan)) return undefined;
  return {
    accountId: payer.accountId,
    transactionAmount: amount,
    currencyCode: depositCurrency,
    tenor: rate.tenor,
    fundType,
    interestRate: rate.interestRate,
    ...(usesOffer(plan) && { offerId: plan.offer?.offerId }),
  };
}

interface TenorWords {
  readonly Lbl_timedeposit_month: string;
  readonly Lbl_timedeposit_months: string;
  readonly Lbl_timedeposit_days: string;
}

/** "M03": 3 Months. A unit that nobody knows is left out. */
export function tenorText(code: string, words: TenorWords): string {
  const count = Number(code.slice(1));
  if (code.startsWith('D')) return `${count} ${words.Lbl_timedeposit_days}`;
  if (!code.startsWith('M')) return code.slice(1);
  return `${count} ${count === 1 ? words.Lbl_timedeposit_month : words.Lbl_timedeposit_months}`;
}

/**
 * Whether the customer sees what his deposit would earn after its renewal. Under an offer, only a promise tells.
 * @param showsOffers the market shows it for these, too.
 */
export const showsRenewalRate = (
  { remarks, rolloverLockRate }: Pick<DepositRecord, 'remarks' | 'rolloverLockRate'>,
  showsOffers: boolean,
): boolean =>
  /^(MANRO|SYSRO|NO SY)/.test(remarks) ||
  (showsOffers && remarks.startsWith('COPS:') && Number(rolloverLockRate ?? 0) > 0);
