/** Makes the screens' records of what the bank tells of funds, and of the orders for them. */
import Big from 'big.js';
import type { EntryOf, Reply } from '#bank/calls';
import { type BankAmount, type Decimal, isPositive, readDecimal, readPositive } from '#base/money';
import { maskNumber } from '#base/text';
import { type Having, isNo, isSet, isYes, listedOrNone, numberIn } from '#base/told';
import { type Heard, wordAmong } from '#base/words';
import { CallFailure } from '#core/calls/failure';
import { listed, needed } from '#core/calls/reply';
import { accountBy } from '#core/stores/customer-profile';
import { cashOf } from './account-row';
import type {
  BoughtFunds,
  ConcentrationCheck,
  ConcentrationItem,
  FundAccount,
  FundCriteria,
  FundFee,
  FundFees,
  FundIndicator,
  FundOffer,
  FundRecord,
  FundRelationship,
  FundReturn,
  FundShare,
  ListedFund,
  LinkableAccount,
  Misfit,
  PlacedFundOrder,
  ReviewedFund,
  ReviewedPurchase,
  SettlementAccount,
} from './fund-records';
import { sideIn } from './placed-order';
import { relationshipBy } from './relationships';
import { eachOnce } from './fund-accounts';
import { lackOfMoney } from './fund-purchase';
import { isExpired, profiledIn } from './held-profiles';
import { eachHalf, type Half } from './investment-methods';
import type { KnownAccounts } from './known-accounts';

// Funds

type FundEntry = EntryOf<Reply<'mutualFundSearch/fundSearch'>['funds']>;

/**
 * The lookup by fundCode comes first because fundIn relies on the code being there: it is also the
 * name of last resort.
 */
export const fundsIn = (funds: ArrayLike<FundEntry> | undefined): readonly ListedFund[] =>
  listed('fundCode', funds).map(fundIn);

export function fundIn(fund: Having<'fundCode', FundEntry>): ListedFund {
  // Pairs of a period in months and the return over it. Some periods come under two names, of
  // which the Amount wins: without oneYearReturnAmount, a oneYearReturnValue of 4.2 becomes the
  // entry for 12. The order here is the order of the resulting list.
  const returns = [
    [1, fund.oneMonthReturnAmount],
    [6, fund.sixMonthReturnValue],
    [12, fund.oneYearReturnAmount ?? fund.oneYearReturnValue],
    [24, fund.twoYearReturnValue],
    [36, fund.threeYearReturnAmount ?? fund.threeYearReturnValue],
    [60, fund.fiveYearReturnAmount ?? fund.fiveYearReturnValue],
    [120, fund.tenYearReturnValue],
  ] as const;
  // Missing texts that the record requires become empty, and the name falls back to the code. The
  // risk rating needs its own fallback inside String, which would otherwise write the word
  // "undefined".
  return {
    fundCode: fund.fundCode,
    isinCode: fund.isinCode ?? '',
    fundName: fund.fundName ?? fund.fundCode,
    fundCurrencyCode: fund.fundCurrencyCode ?? '',
    fundHouseName: fund.fundHouseName,
    fundAssetTypeCode: fund.fundAssetTypeCode,
    riskRating: String(fund.riskRating ?? ''),
    starRating: numberIn(fund.morningStarRating),
    netAssetValueAmount: readDecimal(fund.netAssetValueAmount),
    netAssetValueDate: fund.netAssetValueDate,
    oneYearReturn: readDecimal(fund.oneYearReturnAmount),
    threeYearReturn: readDecimal(fund.threeYearReturnAmount),
    fiveYearReturn: readDecimal(fund.fiveYearReturnAmount),
    yearToDateReturn: readDecimal(fund.yearToDateValue),
    settlementDays: numberIn(fund.subscriptionSettlementDays),
    minimumSubscriptionAmount: readDecimal(fund.initialMinimumSubscriptionAmount),
    outOfReach: hindranceOf(fund),
    mutualFundReturns: returns.flatMap(([averageReturnPeriod, amount]) => {
      const averageReturnAmount = readDecimal(amount);
      // Amounts once read are texts, so a return of "0" is truthy and stays. Just the periods
      // without a readable amount drop out.
      return averageReturnAmount ? { averageReturnPeriod, averageReturnAmount } : [];
    }),
  };
}

/**
 * A closed fund is reported as closed whatever its availability flag says, because the status is
 * looked at first.
 */
function hindranceOf({ fundStatus, fundAvailableFlag }: FundEntry): ListedFund['outOfReach'] {
  if (fundStatus === 'CLOSED') return 'closed';
  // A missing flag doesn't hold a fund back. It takes a flag that is there and not set to make it
  // unavailable.
  return fundAvailableFlag === undefined || isSet(fundAvailableFlag) ? undefined : 'unavailable';
}

type Details = Reply<'mutualFund/getMutualFundDetails'>;

/** Without its code, nobody could go on to buy it. */
export function detailsIn(fund: Details): Omit<FundRecord, 'documents' | 'offer'> {
  // Taken before the rest, since the record needs it twice: as the code itself and as the name of
  // a fund that has none.
  const fundCode = needed(fund.fundCode);
  // The defaults let the fields below be read where the reply has no such object; they then come
  // out undefined one by one.
  const { riskExposure = {}, assetClass = {} } = fund;
  // Documents and offer are left out of the return type, so whoever completes a FundRecord has to
  // add them. Lists are cleaned as they are read: holdings without a name and shares without a
  // name or a number don't get in.
  return {
    fundCode,
    isinCode: fund.isinCode ?? '',
    fundName: fund.fundName ?? fundCode,
    fundCurrencyCode: fund.fundCurrencyCode ?? '',
    riskRating: String(fund.riskRating ?? ''),
    netAssetValueAmount: readDecimal(fund.netAssetValueAmount),
    netAssetValueDate: fund.netAssetvalueDate,
    minimumSubscriptionAmount: readDecimal(fund.initialMinimumSubscriptionAmount),
    customerCutOffTime: fund.customerCutOffTime,
    fundAssetsUnderManagement: readDecimal(fund.fundAssetsUnderManagement),
    averageAnnualPerformancePercentage: readDecimal(fund.averageAnnualPerformancePercentage),
    averageReturnDurationInYears: numberIn(fund.averageReturnDurationInYears),
    mutualFundReturns: (fund.mutualFundReturns ?? []).flatMap(returnIn),
    riskExposure: {
      voltatilityValue: readDecimal(riskExposure.voltatilityValue),
      voltatilityInYears: numberIn(riskExposure.voltatilityInYears),
    },
    assetClass,
    assetAllocation: sharesIn(fund.assetClassDetails, (one) => [
      one.assetClassName,
      one.assetValuePercentage,
    ]),
    regionalExposure: sharesIn(fund.regionalExposure, (one) => [
      one.exposureRegion,
      one.exposureValueInPercentage,
    ]),
    highestExposure: readDecimal(fund.exposedValueInPercentage),
    sectorList: sharesIn(fund.sectorList, (one) => [one.sectorCode, one.sectorValue]),
    mutualFundHoldingsList: (fund.mutualFundHoldingsList ?? []).flatMap(({ holdingsName, ...holding }) =>
      holdingsName
        ? {
            holdingsName,
            holdingsCurrencyCode: holding.holdingsCurrencyCode,
            fundHoldingsAmount: readDecimal(holding.fundHoldingsAmount),
            holdingsWeightage: numberIn(holding.holdingsWeightage),
          }
        : [],
    ),
    fees: feesIn(fund.feeDetails),
  };
}

/**
 * The bank's own label is kept beside the number of months, because monthsIn can't read every
 * label. "Since its launch" keeps its return and its label, with an undefined period.
 */
function returnIn({
  averageReturnPeriod: label = '',
  averageReturnAmount,
}: EntryOf<Details['mutualFundReturns']>): FundReturn | readonly [] {
  const earned = readDecimal(averageReturnAmount);
  return earned ? { averageReturnPeriod: monthsIn(label), label, averageReturnAmount: earned } : [];
}

/** "3 Years" and "3_YEARS" are 36. */
export function monthsIn(period: string): number | undefined {
  // The match may stand anywhere in the text, in any case of letters, with blanks or underscores
  // between number and unit. Without a match the empty list leaves count undefined instead of
  // making the destructuring fail.
  const [, count, unit = ''] = /(\d+)[\s_]*(month|year)/i.exec(period) ?? [];
  // The unit is matched without its plural s, so comparing with "year" is enough. "6 months" gives
  // 6 times 1, and "3_YEARS" gives 3 times 12.
  return count === undefined ? undefined : Number(count) * (unit.toLowerCase() === 'year' ? 12 : 1);
}

/**
 * The lists of assets, regions and sectors differ just in the names of their fields, so each
 * caller passes a function that picks the name and the percentage out of an entry.
 */
function sharesIn<Entry>(
  entries: readonly Entry[] = [],
  read: (entry: Entry) => readonly [name: string | undefined, percentage: BankAmount],
): readonly FundShare[] {
  return entries.flatMap((entry) => {
    const [name, percentage] = read(entry);
    const part = numberIn(percentage);
    // Compared with undefined because the part is a number here: a plain truth test would also
    // drop a share of 0.
    return name && part !== undefined ? { name, percentage: part } : [];
  });
}

/**
 * Descriptions are matched letter for letter, unlike the fee types of an order, and the first
 * match counts. A rate that isn't listed stays undefined, which is not the same as a fee of 0.
 */
function feesIn(fees: Details['feeDetails'] = []): FundFees {
  const rateOf = (kind: string) =>
    readDecimal(fees.find(({ feeDescription }) => feeDescription === kind)?.feePercentage);
  return { once: rateOf('OneTimeFee'), monthly: rateOf('RSPFee'), tax: rateOf('MFGSTFee') };
}

/**
 * Used for a fund's pricing and for an investor's accounts alike, so that both tell their
 * indicator in the same words.
 */
const indicatorIn = (word?: Heard<FundIndicator>): FundIndicator | undefined =>
  wordAmong(['OFFSHORE', 'OMNIBUS', 'NON_OMNIBUS'], word);

/**
 * A maximum of 0.00 is read as undefined, meaning no limit, while the minimums may be 0. Currency,
 * name and net asset value get a key only where the bank tells them, so spreading this over a
 * fuller record doesn't wipe out what that has. The value's date goes with the value: without an
 * amount it is left out too.
 */
export const pricingIn = (price: Reply<'mutualFund/getMutualFundPricingDetails'>) => ({
  minimumSubscriptionAmount: readDecimal(price.minimumSubscriptionAmount),
  maximumSubscriptionAmount: readPositive(price.maximumSubscriptionAmount),
  regularSavingsPlanAmount: readDecimal(price.regularSavingsPlanAmount),
  fundIndicator: indicatorIn(price.fundIndicator),
  ...(price.fundCurrencyCode && { fundCurrencyCode: price.fundCurrencyCode }),
  ...(price.fundName && { fundName: price.fundName }),
  ...(price.netAssetValueAmount && {
    netAssetValueAmount: readDecimal(price.netAssetValueAmount),
    netAssetValueDate: price.netAssetValueDate,
  }),
});

type Criteria = Reply<'mutualFundSearch/fundSearchApplyFilter'>;

/**
 * Code and Description are the names of the two fields to read, and the type makes sure that the
 * entries have them. An empty description falls back to the code as well as a missing one, hence
 * || and not ??: region "EU" with the description "" is shown as "EU".
 */
const criteriaOf = <Code extends string, Description extends string>(
  code: Code,
  description: Description,
  entries?: ArrayLike<{ readonly [Name in Code | Description]?: string }>,
) =>
  listedOrNone(code, entries).map((entry) => ({
    code: entry[code],
    description: entry[description] || entry[code],
  }));

export const criteriaIn = (lists: Criteria): FundCriteria => ({
  fundAssetTypeList: criteriaOf('fundAssetTypeCode', 'fundAssetTypeDescription', lists.fundAssetTypeList),
  currencyCodeList: criteriaOf('currencyCode', 'currencyCodeDescription', lists.currencyCodeList),
  regionList: criteriaOf('regionCode', 'regionDescription', lists.regionList),
  sectorList: criteriaOf('sectorCode', 'sectorDescription', lists.sectorList),
  fundHouseList: criteriaOf('fundHouseCode', 'fundHouseName', lists.fundHouseList),
  distributionTypeList: criteriaOf('distCode', 'distDescription', lists.distributionTypeList),
  distributionFrequencyList: criteriaOf(
    'frequencyCode',
    'frequencyDescription',
    lists.distributionFrequencyList,
  ),
});

// Investors and their accounts

/** By the name that the customer knows it by. */
export const fundAccountIn = (
  { profile, mask }: KnownAccounts,
  accountId: string,
  displayAccountNumber?: string,
): FundAccount => {
  const known = accountBy(profile, accountId);
  // A number told with the entry wins over the one in the profile. It passes through maskNumber
  // either way: "0123456789" with the mask "**" shows just 6789 after it. An account that the
  // profile doesn't know gets an empty name.
  return {
    accountId,
    accountName: known?.accountName ?? '',
    displayAccountNumber: maskNumber(displayAccountNumber ?? known?.accountNumber, mask),
  };
};

/**
 * Covers variants such as JOINT__AND_OR by their beginning, and takes a missing type for not
 * joint. The profile's short form JOT doesn't match here; relationshipBy deals with that.
 */
const isJointType = (type = ''): boolean => type.toUpperCase().startsWith('JOINT');

/** Who holds accounts with others, but none for funds, doesn't invest with them. */
export function relationshipsIn(
  { mutualFundAccountRelationship }: Reply<'mutualFund/getRelationshipsAndAccounts'>,
  known: KnownAccounts,
  ratings: ReadonlyMap<string, string>,
): readonly FundRelationship[] {
  // An entry without an account stays if it isn't joint, so that a single investor who has yet to
  // open one is still offered. This list keeps the bank's order, as toReversed below works on a
  // copy, and the choice of the title relies on that.
  const counting = listed('relationshipId', mutualFundAccountRelationship).filter(
    ({ accountId, relationshipType }) => Boolean(accountId) || !isJointType(relationshipType),
  );
  // The bank begins with those that count least. An id can be a number here, and a text where he comes from.
  const ids = new Set(counting.toReversed().map(({ relationshipId }) => String(relationshipId)));
  // A Set keeps the order of first insertion, so each relationship stands where its last entry in
  // the reply puts it, once, however many accounts it has.
  return [...ids].map((relationshipId) => {
    // Compared as texts, like the ids in the Set: an id that came as the number 7 would not equal
    // "7".
    const own = counting.filter((one) => String(one.relationshipId) === relationshipId);
    // One of which the bank doesn't say what it is for may be for both: it is asked which orders that takes.
    const accountsOf = (kind: 'MF' | 'RSP') =>
      eachOnce(
        own.flatMap(({ accountType = kind, accountId, displayAccountNumber, accountIndicator }) =>
          accountType === kind && accountId
            ? {
                ...fundAccountIn(known, accountId, displayAccountNumber),
                accountIndicator: indicatorIn(accountIndicator),
              }
            : [],
        ),
      );
    // What the profile knows of the relationship fills two gaps in the reply: a title that is
    // missing, and a joint holding that no entry mentions.
    const { accountNames, isJoint } = relationshipBy(known.profile, relationshipId);
    // One entry is enough to make the relationship joint or across the border. An indicator that
    // is empty or a no doesn't count, while another text such as GBA does. The rating is looked up
    // by the id as text and is undefined where no valid profile gave one.
    return {
      relationshipId,
      relationshipTitle: own.at(-1)?.relationshipTitle ?? accountNames,
      isJoint: isJoint || own.some(({ relationshipType }) => isJointType(relationshipType)),
      isAcrossBorder: own.some(({ relationshipIndicator: flag }) => Boolean(flag) && !isNo(flag)),
      riskRating: ratings.get(relationshipId),
      accounts: { once: accountsOf('MF'), monthly: accountsOf('RSP') },
    };
  });
}

/** Of profiles that hold, by the relationship's id. */
export const ratingsIn = (
  reply: Reply<'wealthDashboard/investmentProfileSummaryForIRP'>,
): ReadonlyMap<string, string> =>
  new Map(
    profiledIn(reply).flatMap(({ relationshipId, riskProfile }) =>
      riskProfile && !isExpired(riskProfile) ? [[relationshipId, riskProfile.riskRating]] : [],
    ),
  );

type Settling = EntryOf<Reply<'mutualFund/getSettlementAccoutsList'>['settlementAccount']>;

/**
 * Shared by the accounts that can pay for an order and those that can be linked to a fund account,
 * so both fall back to the profile in the same way.
 */
const settlementAccountIn = (accountId: string, told: Settling, own: KnownAccounts): SettlementAccount => {
  const known = accountBy(own.profile, accountId);
  // The reply goes before the profile for both currency and balance. A told balance of 0 is kept,
  // since ?? passes on only what is missing; where neither source has a balance it stays undefined
  // rather than 0.
  return {
    ...fundAccountIn(own, accountId, told.displayAccountNumber),
    currencyCode: told.currencyCode ?? known?.currency ?? '',
    availableBalance: readDecimal(told.availableBalance) ?? cashOf(own.profile, accountId),
  };
};

export const settlementAccountsIn = (
  accounts: readonly Settling[] | undefined,
  own: KnownAccounts,
): readonly SettlementAccount[] =>
  listed((told) => {
    // The settlement id goes first where an entry has both. An entry with neither is dropped, as
    // nothing could be ordered from it.
    const id = told.settlementAccountId ?? told.accountId;
    return id ? settlementAccountIn(id, told, own) : [];
  }, accounts);

/**
 * Here the id has to be under accountId; there is no second name to try as for settlement
 * accounts.
 */
export const linkableAccountsIn = (
  { accounts }: Reply<'mutualFund/mutualFundAccountOpenEligibility'>,
  known: KnownAccounts,
): readonly LinkableAccount[] =>
  listed('accountId', accounts).map((account) => ({
    ...settlementAccountIn(account.accountId, account, known),
    productCode: account.productCode ?? '',
    isUmbrella: account.accountType === 'UMBRELLA_ACCOUNT',
  }));

// Orders

export type Priced = Reply<'mutualFund/orderPreprocess'> &
  Pick<Reply<'mutualFund/feeUpfront'>, 'portfolioDetails'>;

/** By the type of a fee, in capitals, which half of the order it belongs to. */
const feeKinds: Readonly<Record<string, readonly [half: Half | 'both', kind: FundFee['kind']]>> = {
  ZORV_COMMISSION: ['once', 'commission'],
  GST: ['once', 'tax'],
  VATZORVBANKCOMM: ['both', 'tax'],
  MONTHLY: ['monthly', 'commission'],
  RSP_GST: ['monthly', 'tax'],
};

/**
 * The bank names a discounted amount for each fee, also where there is no discount. That can be 0, which only an offer
 * without any fee means.
 *
 * @param offer of this half of the order.
 */
function discountIn(
  { feeAmount, discountedFeeAmount }: EntryOf<Priced['fees']>,
  offer?: FundOffer,
): Decimal | undefined {
  // Both are texts after reading, so they are compared through Big: as texts, "5" would count as
  // more than "30".
  const [full, less] = [readDecimal(feeAmount), readDecimal(discountedFeeAmount)];
  // A text "0" is truthy, so this turns away missing amounts but lets a discounted fee of 0
  // through to the next line. A full fee of 30 with a discounted one of 30 is no discount.
  if (!offer || !full || !less || new Big(less).gte(full)) return undefined;
  // With a full fee of 30, 15 is returned as it is. A 0 is returned if the offer's percentage is 0
  // too; with a percentage of 1 it gives undefined.
  return isPositive(less) || !isPositive(offer.feePercentage) ? less : undefined;
}

function feesOf(half: Half, wish: ReviewedPurchase['wish'], fees: Priced['fees'] = []): readonly FundFee[] {
  // The offer belongs to the wish as a whole, so it is passed on only if this half is marked as
  // having it.
  const offer = wish[half]?.hasOffer ? wish.offer : undefined;
  const typeOf = ({ mutualFundfeeType = '' }: EntryOf<Priced['fees']>) => mutualFundfeeType.toUpperCase();
  return fees.flatMap((fee) => {
    // An unknown or missing type finds nothing in the table and leaves both names undefined, and
    // the test of kind below then drops the fee.
    const [own, kind] = feeKinds[typeOf(fee)] ?? [];
    const feeAmount = readDecimal(fee.feeAmount);
    // A savings plan by itself is taxed under the name of a single order's tax.
    const isOther = own !== half && own !== 'both';
    // For the monthly half, a GST of 1.35 belongs to the other one: it is dropped if something is
    // also bought at once, and kept if not. A ZORV_COMMISSION is dropped in both cases, as the
    // exception is for taxes alone.
    if (!kind || !feeAmount || (isOther && (wish.once || kind !== 'tax'))) return [];
    return {
      kind,
      feeAmount,
      feePercentage: readDecimal(fee.feePercentage),
      // Taxes are never less.
      discountedFeeAmount: kind === 'commission' ? discountIn(fee, offer) : undefined,
    };
  });
}

type Concentrations = NonNullable<Priced['concentrationCheckResult']>;

/** Those that the app knows come in any case of letters. All others show as they are. */
const resultIn = (result: string): string => (/^[pf]$/i.test(result) ? result.toUpperCase() : result);

/** A check without a result has found nothing. */
const concentrationsIn = (items: Concentrations['buyCC'] = []): readonly ConcentrationItem[] =>
  listedOrNone('categoryResult', items).map(({ category, categoryResult, thresholdAdjustmentAmount }) => ({
    category,
    categoryResult: resultIn(categoryResult),
    thresholdAdjustmentAmount: numberIn(thresholdAdjustmentAmount),
  }));

/**
 * Reads the check of the whole order as well as that of a single fund, which have these two lists
 * in common. Without a check, both halves get an empty list.
 */
const checkIn = ({ buyCC, rSPCC }: Pick<Concentrations, 'buyCC' | 'rSPCC'> = {}): ConcentrationCheck => ({
  once: concentrationsIn(buyCC),
  monthly: concentrationsIn(rSPCC),
});

/**
 * The fund itself is handed to checkIn because its two concentration lists lie directly among its
 * own fields, not in an object of their own.
 */
const fundOrderIn = ({ fundCode = '', ...fund }: FundOrderDetails): ReviewedFund => ({
  fundCode,
  once: readDecimal(fund.transactionAmount),
  monthly: readDecimal(fund.regularSavingsPlanAmount),
  unitCount: readDecimal(fund.unitCount),
  dividendInstruction: fund.dividendInstruction,
  concentrationCheckResult: checkIn(fund),
});

type FundOrderDetails = EntryOf<EntryOf<Priced['portfolioDetails']>['mutualFundOrderDetails']>;

/**
 * An error counts as a failure, so a check that couldn't be completed doesn't pass unnoticed. A
 * missing result does not count as one.
 */
const hasFailed = (result = ''): boolean => ['FAIL', 'ERROR'].includes(result.toUpperCase());

/** The first check that the order has failed. */
function misfitIn({ waarrResult, tenorResult, p2pResult }: Priced): Misfit | undefined {
  // The order of these tests decides what is reported when several fail: with an ERROR for the
  // tenor and a FAIL for p2p, the answer is TENURE.
  if (hasFailed(waarrResult)) return 'WAARR';
  if (hasFailed(tenorResult)) return 'TENURE';
  return hasFailed(p2pResult) ? 'REFERENCE_CURRENCY' : undefined;
}

/** Which half the flags name. Where there is none, the bank's yes holds for all. */
function halvesIn(once: Flag, monthly: Flag): ReviewedPurchase['takes'] {
  // Just undefined means that a flag is missing. As soon as one of the two is there, each half
  // rests on its own flag, and the yes to the whole order no longer speaks for the other.
  const isWhole = once === undefined && monthly === undefined;
  return { once: isWhole || isYes(once), monthly: isWhole || isYes(monthly) };
}

type Flag = Parameters<typeof isSet>[0];

/** What names a priced order to the bank. Where a yes lacks it, a code beside it can say why. */
export function flowIn(priced: { readonly controlFlowId?: string }): string {
  // An empty id is refused like a missing one, since the order couldn't be named by it in a later
  // step.
  if (priced.controlFlowId) return priced.controlFlowId;
  // The status is 200 because the call itself succeeded. The whole reply goes along as text, so
  // that a code such as mfSellCutOffDay can still be found in the failure.
  throw new CallFailure(200, JSON.stringify(priced));
}

/** Only that has to be there. */
export function reviewIn(
  { portfolioDetails = [], ...priced }: Priced,
  wish: ReviewedPurchase['wish'],
): ReviewedPurchase {
  // Funds from all portfolios end up in one list, in the order told. An order for a single fund
  // has no portfolioDetails and gets an empty list.
  const funds = portfolioDetails
    .flatMap(({ mutualFundOrderDetails = [] }) => mutualFundOrderDetails)
    .map(fundOrderIn);
  // The check of the whole order comes first and those of the funds follow, so the combined lists
  // for each half keep that order. The funds keep their own results as well.
  const checks = [
    checkIn(priced.concentrationCheckResult),
    ...funds.map((one) => one.concentrationCheckResult),
  ];
  // Throws by way of flowIn if the order has no id, so a review in hand can be confirmed by its
  // controlFlowId. The wish is passed through as it was given, while takes tells what the bank
  // accepts of it; the two can differ. Fees and checks are worked out separately for each half.
  return {
    controlFlowId: flowIn(priced),
    wish,
    orderDate: priced.orderDate,
    takes: halvesIn(priced.oneTimeOrderPreprocessFlag, priced.rspOrderPreprocessFlag),
    orderApplicableInNextCycleFlag: isSet(priced.orderApplicableInNextCycleFlag),
    sttOrSct: isSet(priced.sttOrSct),
    investmentTimeHorizonFlag: isSet(priced.investmentTimeHorizonFlag),
    fees: eachHalf((half) => feesOf(half, wish, priced.fees)),
    dividendInstruction: priced.dividendInstruction,
    concentrationCheckResult: eachHalf((half) => checks.flatMap((check) => check[half])),
    mutualFundOrderDetails: funds,
    misfit: misfitIn(priced),
    vcStatus: priced.vcResultCode,
    isComplex: isSet(priced.scaProductComplexityFlag),
  };
}

/** Without a flag, only an order that was placed has a reference. */
const boughtHalfIn = (flag: Flag, reference?: string): BoughtFunds[Half] => ({
  isTaken: isSet(flag ?? Boolean(reference)),
  reference,
});

export function boughtIn(bought: Reply<'mutualFund/orderConfirm'>): BoughtFunds {
  // Nothing was placed, in spite of the yes.
  if (bought.code === lackOfMoney) throw new CallFailure(200, JSON.stringify(bought));
  // The list of references stays empty for a single fund, whose references are already in the
  // halves. boughtPortfolioIn puts its own list in its place.
  return {
    once: boughtHalfIn(bought.oneTimeOrderConfirmationFlag, bought.oneTimeOrderReferenceId),
    monthly: boughtHalfIn(bought.rspOrderConfirmationFlag, bought.rspOrderReferenceId),
    references: [],
  };
}

export function boughtPortfolioIn({
  mutualFundPortfolioOrderList: list = [],
  mutualFundPortfolioOrderStatus: status,
}: Reply<'mutualFund/portfolioOrderConfirm'>): BoughtFunds {
  // Flattens the funds' orders into one list that remembers the half of each reference. An entry
  // {} adds nothing, and one with F1 and P1 adds two.
  const references = list.flatMap(({ oneTimeOrderReferenceId: once, rspOrderReferenceId: monthly }) => [
    ...(once ? [{ half: 'once' as const, reference: once }] : []),
    ...(monthly ? [{ half: 'monthly' as const, reference: monthly }] : []),
  ]);
  // One reference is enough to show that the half was placed when there is no flag, so it may come
  // from a later fund if the first has none.
  const firstOf = (wanted: Half) => references.find(({ half }) => half === wanted)?.reference;
  // Built on boughtIn so that flags and references are weighed as for a single fund. The status is
  // spread last and therefore wins over the references found above; if it is missing, the spread
  // adds nothing. The full list has to follow boughtIn's result, or its empty one would replace
  // it.
  return {
    ...boughtIn({
      oneTimeOrderReferenceId: firstOf('once'),
      rspOrderReferenceId: firstOf('monthly'),
      ...status,
    }),
    references,
  };
}

type PlacedEntry = EntryOf<Reply<'mutualFund/listOfOrders'>['orderDetails']>;

/**
 * The name falls back to the fund's code and then to the order's number, so a row has something to
 * show if any of them is told. The account comes from the profile by its id alone, and is
 * undefined if the order names none. Amounts that are missing stay undefined instead of turning
 * into 0.
 */
export const placedOrderIn = (
  { settlementAccountId, transactionAmount, unitCount, feeAmount, ...order }: PlacedEntry,
  known: KnownAccounts,
): PlacedFundOrder => ({
  orderReferenceNumber: order.orderReferenceNumber ?? '',
  transactionGroup: sideIn(order.transactionGroup),
  orderStatus: order.orderStatus ?? '',
  orderDate: order.orderDate,
  fundCode: order.fundCode ?? '',
  fundName: order.fundName ?? order.fundCode ?? order.orderReferenceNumber ?? '',
  fundCurrencyCode: order.fundCurrencyCode ?? '',
  transactionAmount: readDecimal(transactionAmount),
  units: readDecimal(unitCount),
  feeAmount: readDecimal(feeAmount),
  settlementAccount: settlementAccountId ? fundAccountIn(known, settlementAccountId) : undefined,
});
