/** What a new deposit comes to, by what the customer has chosen and typed so far. */
import Big from 'big.js';
import { currencyDecimals, type Decimal, isPositive, readPositive } from '#base/money';
import { isSame } from '#base/same';
import { onlyOne } from '#base/told';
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
type Barrier = 'NO_ACTIVE_ACCOUNT_ERROR' | 'NO_CALL_DEPOSIT_ERROR';

export function barrierFor(accounts: readonly DebitAccount[]): Barrier | undefined {
  if (accounts.some(({ activeFlag }) => activeFlag)) return undefined;
  return accounts.length > 0 ? 'NO_ACTIVE_ACCOUNT_ERROR' : 'NO_CALL_DEPOSIT_ERROR';
}

/** Where nobody chooses a relationship, or the bank doesn't say which it is, all accounts can pay. */
export const allIn = (relationships: readonly DepositRelationship[]): DepositRelationship =>
  onlyOne(relationships) ?? {
    relationshipId: '',
    relationshipTitle: '',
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
  const exact = rates.fxRate ? new Big(amount).times(rates.fxRate) : new Big(amount);
  return exact.round(currencyDecimals(depositCurrency));
}

/** An amount in the tier's currency. */
export function hitTierRateByInputValue(
  { minimumTierAmount, maximumTierAmount: maximum, includesMaximum }: RateTier,
  amount: Big,
): boolean {
  if (amount.lt(minimumTierAmount)) return false;
  return !maximum || (includesMaximum ? amount.lte(maximum) : amount.lt(maximum));
}

/** The lowest first, in whichever order the bank tells them. */
const tiersOf = ({ rates, fundType }: Plan): readonly RateTier[] =>
  (rates?.rateDetails ?? [])
    .filter((tier) => !tier.fundType || tier.fundType === fundType)
    .toSorted((one, other) => new Big(one.minimumTierAmount).cmp(other.minimumTierAmount));

/** Nothing where any amount will do. */
export const leastOf = (plan: Plan): Decimal | undefined =>
  readPositive(tiersOf(plan).at(0)?.minimumTierAmount);

/** Nothing where the highest tier has no end. */
export function mostOf(plan: Plan): Big | undefined {
  const tiers = tiersOf(plan);
  const { maximumTierAmount: maximum, includesMaximum } = tiers.at(-1) ?? {};
  const isOpen = tiers.some((tier) => !tier.maximumTierAmount);
  if (!maximum || isOpen) return undefined;
  const smallest = new Big(10).pow(-currencyDecimals(plan.depositCurrency ?? ''));
  return includesMaximum ? new Big(maximum) : new Big(maximum).minus(smallest);
}

/** So much of the account's money buys that. */
export const leastToPay = (plan: Plan): Big | undefined => priceOf(plan, leastOf(plan), Big.roundUp);
export const mostToPay = (plan: Plan): Big | undefined => priceOf(plan, mostOf(plan), Big.roundDown);

function priceOf({ payer, rates }: Plan, amount: Big | Decimal | undefined, rounding: Big.RoundingMode) {
  if (!payer || !rates?.fxRate || !amount) return undefined;
  const decimals = currencyDecimals(payer.accountCurrencyCode);
  // The rate itself is rounded: what little that adds is worth no cent.
  return new Big(amount)
    .div(rates.fxRate)
    .round(decimals + 1)
    .round(decimals, rounding);
}

type Fault = 'tooLittle' | 'tooMuch' | 'notNew' | 'aboveAll';

export function faultIn(plan: Plan): Fault | undefined {
  const { payer, rates, fundType, amount } = plan;
  const arriving = depositAmountOf(plan);
  if (!payer || !rates || !amount || !arriving) return undefined;
  if (payer.currentBalanceAmount && new Big(amount).gt(payer.currentBalanceAmount)) return 'tooMuch';
  if (fundType === 'NEW_FUND' && rates.newFundAmount && new Big(amount).gt(rates.newFundAmount))
    return 'notNew';
  // Without an exchange rate, nobody knows what will arrive.
  if (!rates.fxRate) return undefined;
  const [least, most] = [leastOf(plan), mostOf(plan)];
  if (most && arriving.gt(most)) return 'aboveAll';
  return least && arriving.lt(least) ? 'tooLittle' : undefined;
}

const takes = ({ offerList }: DepositOffer, fundType: FundType, currency: string | undefined): boolean =>
  offerList?.some((line) => line.limitOfFundType === fundType && line.currency === currency) ?? true;

/** An offer may want money of the other kind than the customer had in mind. */
export function fundTypeFor(offer: DepositOffer, currency: string, fundType: FundType): FundType {
  if (takes(offer, fundType, currency)) return fundType;
  return fundType === 'NEW_FUND' ? 'EXISTING_FUND' : 'NEW_FUND';
}

/** The offer, while it holds for so much money of this kind. */
function offerFor(plan: Plan): DepositOffer | undefined {
  const { offer, fundType, depositCurrency } = plan;
  if (!offer || !takes(offer, fundType, depositCurrency)) return undefined;
  const residualAmount = residualOf(offer);
  return residualAmount && depositAmountOf(plan)?.gt(residualAmount) ? undefined : offer;
}

/** In which the customer can use it, and for which kinds of money there. */
export const currenciesOf = ({ offerList = [] }: DepositOffer): ReadonlyMap<string, readonly FundType[]> =>
  new Map(
    offerList.map(({ currency }) => [
      currency,
      fundTypes.filter((fundType) =>
        offerList.some((line) => isSame(line, { currency, limitOfFundType: fundType })),
      ),
    ]),
  );

/** For how much money it still holds. Of an offer in several currencies, nobody knows in which one that is. */
export const residualOf = (offer: DepositOffer): Decimal | undefined =>
  currenciesOf(offer).size === 1 ? offer.promotionDetails.residualAmount : undefined;

/**
 * For each tenor, what the amount earns. Until it is enough, what the least amount does. One that lies in no other tier has
 * no rate, unless nobody knows what it comes to.
 */
export function ratesOf(plan: Plan): readonly TenorRate[] {
  const amount = depositAmountOf(plan);
  const tiers = tiersOf(plan);
  const lowest = tiers.at(0);
  const isOpen = !amount || !plan.rates?.fxRate || (lowest && amount.lt(lowest.minimumTierAmount));
  const hit = tiers.find((one) => amount && hitTierRateByInputValue(one, amount));
  const tier = hit ?? (isOpen ? lowest : undefined);
  const { preferentialRate, tenorCode } = offerFor(plan)?.rateDetails ?? {};
  return (
    tier?.tenorRates.map((one) =>
      one.tenor === tenorCode && preferentialRate ? { ...one, interestRate: preferentialRate } : one,
    ) ?? []
  );
}

/** Without an exchange rate, nobody knows in which tier the deposit will be. */
export const knowsRate = ({ rates }: Plan): boolean => rates?.fxRate !== undefined;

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
    ...(knowsRate(plan) && { interestRate: rate.interestRate }),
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

/** The bank says for how long it is renewed, or for how long it could be. */
export const canBeRenewed = ({ rolloverTenor, rolloverRates }: DepositRecord): boolean =>
  rolloverTenor !== undefined || rolloverRates.length > 0;

/**
 * Whether the customer sees what his deposit would earn after its renewal. Under an offer, only a promise tells.
 * @param showsOffers the market shows it for these, too.
 */
export const showsRenewalRate = (
  { remarks, rolloverLockRate }: Pick<DepositRecord, 'remarks' | 'rolloverLockRate'>,
  showsOffers: boolean,
): boolean =>
  /^(MANRO|SYSRO|NO SY)/.test(remarks) ||
  (showsOffers && remarks.startsWith('COPS:') && isPositive(rolloverLockRate));
