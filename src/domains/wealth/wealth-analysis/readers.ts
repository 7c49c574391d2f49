/** Makes the records of the wealth analysis of what the bank tells. */
import type { EntryOf, Reply } from '#bank/calls';
import { type Day, readDay } from '#base/days';
import { type Decimal, readDecimal } from '#base/money';
import { type Having, isYes, listedIfTold, listedOrNone, numberIn, onlyOne } from '#base/told';
import { lookUp } from '#base/words';
import { listed, needed } from '#core/calls/reply';
import { accountsIn, categories, type CustomerProfile } from '#core/stores/customer-profile';
import type { FundShare } from '../shared/fund-records';
import { relationshipBy } from '../shared/relationships';
import type {
  Banner,
  CreditFacility,
  Deposits,
  FinancialReadiness,
  HistoricalBalances,
  InvestmentReturns,
  ModelPortfolio,
  ModelPortfolios,
  TotalAssetsTrending,
} from './records';

/**
 * The only periods that trendIn lets through. Keys are what the bank tells, values what the app
 * works with, and the literals give timePeriod its narrow type.
 */
const periods = { '7D': '7D', '1M': '1M', YTD: 'YTD', '6M': '6M', '1Y': '1Y' } as const;

/** Those with a day: without it, nobody knows where they belong. */
const dated = <Entry extends { readonly date?: string }>(
  entries: readonly Entry[] = [],
): readonly (Entry & { readonly date: Day })[] =>
  entries.flatMap((entry) => {
    // flatMap removes an empty list and keeps a single record, so an entry without a readable day
    // disappears while the others keep their order.
    const date = readDay(entry.date);
    return date ? { ...entry, date } : [];
  });

/** A period that the app doesn't know has no name. Without any, there is nothing to show. */
export function trendIn(
  { retrievedTotalAssetDetails = [] }: Reply<'wealthAnalysis/totalAssetsTrending'>,
  currencyCode: string,
  offered?: readonly string[],
): TotalAssetsTrending {
  const shown = retrievedTotalAssetDetails.flatMap((one) => {
    // An unknown period becomes undefined here, and the entry is dropped by the test below.
    const timePeriod = lookUp(periods, one.timePeriod, undefined);
    const totalAssetDetails = dated(one.totalAssetDetails).map(
      ({ date, investmentAmount, depositAmount }) => ({
        date,
        investmentAmount: readDecimal(investmentAmount),
        depositAmount: readDecimal(depositAmount),
      }),
    );
    // Without a list of offered periods each known one passes. With ['1M', '1Y'] a 7D entry is
    // dropped, even if it has points.
    const isOffered = timePeriod && (offered?.includes(timePeriod) ?? true);
    return isOffered && totalAssetDetails.length > 0 ? { timePeriod, totalAssetDetails } : [];
  });
  // Called for its check alone; the result isn't used. At least one period must be left, on which
  // the views rely when they read the first or last entry.
  needed(shown[0]);
  return { currencyCode, retrievedTotalAssetDetails: shown };
}

/**
 * The profile has two kinds of absence: unprofiledIn sets null where the bank can't say, while
 * withUnasked leaves it undefined for those who were never asked.
 */
type Investors = readonly Pick<InvestmentReturns, 'relationshipId' | 'riskProfile'>[];

/** Who has invested, where the bank can't say how much risk suits them. */
export const unprofiledIn = ({
  relationshipList,
}: Reply<'wealthAnalysis/totalInvestmentGainLoss'>): Investors =>
  listed('relationshipId', relationshipList).map(({ relationshipId }) => ({
    relationshipId: String(relationshipId),
    riskProfile: null,
  }));

/** Who has never been asked how much risk suits him may be missing among the profiles, as somebody with shares alone. */
export function withUnasked(
  profiled: Investors,
  { relationshipList }: Reply<'wealthAnalysis/totalInvestmentGainLoss'> = {},
  profile?: CustomerProfile,
): Investors {
  // Two sources are joined, the relationships with gains and the customer's investment accounts.
  // Either may be missing, and accounts without a relationship number are skipped.
  const found = [
    ...(listedIfTold('relationshipId', relationshipList) ?? []).map((one) => String(one.relationshipId)),
    ...accountsIn(profile, categories.investments).flatMap(({ cloakedRelNo }) => cloakedRelNo || []),
  ];
  const isAsked = (id: string) => profiled.some(({ relationshipId }) => relationshipId === id);
  // The Set removes those whom both sources name. With A profiled, gains for A and B, and accounts
  // of B and C, just B and C are added, each once.
  const unasked = [...new Set(found)].filter((id) => !isAsked(id));
  return [...profiled, ...unasked.map((relationshipId) => ({ relationshipId }))];
}

/**
 * Those who have never invested have no returns, and are left out. Where the bank names nobody, whoever has an account
 * for investments stays.
 */
export function returnsIn(
  investors: Investors,
  gains: Reply<'wealthAnalysis/totalInvestmentGainLoss'>,
  returns: Reply<'wealthAnalysis/moneyWeightedReturns'>,
  currencyCode: string,
  profile?: CustomerProfile,
): readonly InvestmentReturns[] {
  // Serves as fallback for the flag on sold holdings, where a relationship has none of its own.
  const ofAll = gains.gainlossSummary?.sinceInceptionGL;
  // Undefined means that the bank told no list, which differs from an empty one; the next steps
  // depend on that.
  const gainedBy = listedIfTold('relationshipId', gains.relationshipList);
  const returnedTo = listedIfTold('relationshipId', returns.relationshipList);
  // One told list is enough, even an empty one, and then the accounts aren't consulted. Only if
  // both lists are missing do the accounts decide who stays.
  const areNamed = (gainedBy ?? returnedTo) !== undefined;
  const accounts = areNamed ? [] : accountsIn(profile, categories.investments);
  return investors.flatMap(({ relationshipId, riskProfile }) => {
    // The bank's id is turned into text first, since a number would never be strictly equal to the
    // investor's string.
    const isHis = (one: { readonly relationshipId: string }) => String(one.relationshipId) === relationshipId;
    const gained = gainedBy?.find(isHis);
    const returned = returnedTo?.find(isHis);
    const mayInvest = accounts.some(({ cloakedRelNo }) => cloakedRelNo === relationshipId);
    if (!gained && !returned && !mayInvest) return [];
    const since = gained?.gainlossSummary?.sinceInceptionGL;
    const { isJoint, accountNames } = relationshipBy(profile, relationshipId);
    // The title told with the gains comes first, then the one told with the returns, and last the
    // names on the accounts.
    const relationshipTitle = gained?.relationshipTitle ?? returned?.relationshipTitle ?? accountNames;
    // Either reply may lack this investor, so each amount may be undefined. The relationship's own
    // flag for sold holdings wins over the one for all. The start date falls back from the returns
    // to the gains, but the end date has no such fallback, so a period may have a start only.
    return {
      relationshipId,
      relationshipTitle,
      isJoint,
      currencyCode,
      riskProfile,
      marketValue: readDecimal(gained?.marketValueAmount),
      investedAmount: readDecimal(gained?.investedAmount),
      unrealizedGainLossAmount: readDecimal(since?.unrealizedGainLossAmount),
      realizedGainLossAmount: readDecimal(since?.realizedGainLossAmount),
      lastYearGainLossAmount: readDecimal(gained?.gainlossSummary?.last12MonthsGL?.totalGainLossAmount),
      isRealizedOnly: isYes(since?.disableComponentsFlag ?? ofAll?.disableComponentsFlag),
      moneyWeightedReturn: readDecimal(returned?.moneyWeightedReturn),
      moneyWeightedReturnStartDate: readDay(returned?.moneyWeightedReturnStartDate ?? since?.startDate),
      moneyWeightedReturnEndDate: readDay(returned?.moneyWeightedReturnEndDate),
    };
  });
}

type Class = EntryOf<Reply<'wealthAnalysis/customersPortfolio'>['protfoiloList']>;

/** In the bank's order. @param nameOf the market's name for a code. */
export const classesIn = (
  classes: readonly Class[] | undefined,
  nameOf: (code: string) => string,
): readonly FundShare[] =>
  listedOrNone('assetClassCode', classes).flatMap(({ assetClassCode, assetClassPercent }) => {
    // Tested against undefined, so a share of 0 stays while an unreadable one is dropped.
    const percentage = numberIn(assetClassPercent);
    return percentage === undefined ? [] : { name: nameOf(assetClassCode), percentage };
  });

const balancesIn = (balances: Reply<'wealthAnalysis/deposits'>['historicalBalances']): HistoricalBalances =>
  dated(balances).flatMap(({ date, amount: balance }) => {
    // A day without a readable amount is left out, so the course has no gaps with undefined in
    // them.
    const amount = readDecimal(balance);
    return amount ? { date, amount } : [];
  });

/**
 * The total is the one figure that must be there. Currencies, balances and products merely yield
 * shorter or empty lists when something is missing.
 */
export const depositsIn = (
  { totalAmount, currencyList, historicalBalances, depositProducts }: Reply<'wealthAnalysis/deposits'>,
  currencyCode: string,
): Deposits => ({
  currencyCode,
  totalAmount: needed(readDecimal(totalAmount)),
  currencyList: listedOrNone('currencyCode', currencyList).flatMap(({ currencyCode: name, percentage }) => {
    // As with the asset classes, 0 is kept and only an unreadable share goes. The code of the
    // currency serves as its name.
    const share = numberIn(percentage);
    return share === undefined ? [] : { name, percentage: share };
  }),
  historicalBalances: balancesIn(historicalBalances),
  depositProducts: listedOrNone('productType', depositProducts).map((product) => ({
    productType: product.productType,
    historicalBalances: balancesIn(product.historicalBalances),
  })),
});

type GivenModel = EntryOf<Reply<'wealthAnalysis/modelPortfolio'>['riskRating']>;
type Series = GivenModel['annualizedReturn'];
/**
 * Period entries may come as text or number; numberOf turns them into text before parsing, and
 * whatever has no leading number becomes NaN.
 */
type Plain = string | number | boolean | undefined;

/** "5", "5Y" and "2025" alike. */
const numberOf = (period: Plain): number => Number.parseInt(String(period), 10);

/** What stands at the place of this period: the first figure holds for those that aren't listed. */
function valueAt(series: Series, period: number): Decimal | undefined {
  // Periods and values are two lists matched by place. With 1Y, 3Y, 5Y and 4, 6, 7, period 3 is at
  // place 1 and gives 6. Period 10 isn't found, so -1 is raised to 0 and gives 4. If a period is
  // listed twice, the last one counts.
  const place = series?.timePeriod?.findLastIndex((one) => numberOf(one) === period) ?? 0;
  const value = series?.value?.[Math.max(place, 0)];
  // A boolean is no figure and must not reach readDecimal.
  return typeof value === 'boolean' ? undefined : readDecimal(value);
}

/**
 * Joins the periods of several series, each once and ascending: 5Y, 1Y and 3Y, 1Y give 1, 3, 5.
 * The comparison by number is needed because the default sort would put 10 before 5.
 */
const periodsIn = (...all: readonly Series[]): readonly number[] =>
  [...new Set(all.flatMap((series) => series?.timePeriod?.map(numberOf) ?? []))]
    .filter((period) => !Number.isNaN(period))
    .toSorted((one, other) => one - other);

/** So many of the latest stand side by side. */
const noOfAnnualYears = 5;

/** What suits investors with this rating, and what only earns interest. The bank tells of all others, too. */
export const modelsFrom = (
  { riskRating: models }: Reply<'wealthAnalysis/modelPortfolio'>,
  riskRating: string,
  nameOf: (code: string) => string,
): ModelPortfolios => ({
  rating: riskRating,
  riskRating: listedOrNone('key', models)
    .filter(({ key }) => key === `P${riskRating}` || key === 'MPCash')
    .map((model) => modelFrom(model, nameOf)),
});

/**
 * Runs only for the models that modelsFrom lets through: for rating 3 these are 'P3' and 'MPCash'.
 * The statistics have a row for each period that occurs in at least one of the three series.
 */
function modelFrom(model: Having<'key', GivenModel>, nameOf: (code: string) => string): ModelPortfolio {
  const { historicalYearlyReturns, annualizedReturn, volatility, sharpeRatio } = model;
  // The years are sorted before the slice, so its end holds the latest: of 2019 to 2025, 2021 to
  // 2025 remain.
  return {
    key: model.key,
    name: model.name ?? '',
    protfoiloList: classesIn(model.protfoiloList, nameOf),
    fundList: listedOrNone('fundName', model.fundList).flatMap(({ fundName: name, fundPercent }) => {
      const percentage = numberIn(fundPercent);
      return percentage === undefined ? [] : { name, percentage };
    }),
    historicalYearlyReturns: periodsIn(historicalYearlyReturns)
      .slice(-noOfAnnualYears)
      .map((year) => ({ year, value: valueAt(historicalYearlyReturns, year) })),
    statistics: periodsIn(annualizedReturn, volatility, sharpeRatio).map((years) => ({
      years,
      annualizedReturn: valueAt(annualizedReturn, years),
      volatility: valueAt(volatility, years),
      sharpeRatio: valueAt(sharpeRatio, years),
    })),
  };
}

/**
 * Only the percentage is required. A count that isn't told stays undefined and isn't made 0,
 * because levelIn chooses its words by that difference.
 */
export const readinessIn = ({
  percentageCompleted,
  nextLevelChallengesCount,
  nextLevelName,
}: Reply<'wealthAnalysis/financialReadiness'>): FinancialReadiness => ({
  percentageCompleted: needed(numberIn(percentageCompleted)),
  nextLevelChallengesCount: numberIn(nextLevelChallengesCount),
  nextLevelName,
});

export const facilitiesIn = (
  { customerRelationship = [], creditFacilities: told }: Reply<'portfolioFinance/creditFacilities'>,
  localCurrency: string,
  profile?: CustomerProfile,
): readonly CreditFacility[] => {
  // Only an empty list says that nothing is borrowed.
  const creditFacilities = needed(told);
  // An empty id must not match a relationship whose id is empty too, hence the test before the
  // comparison. If no title is found, the names on the customer's accounts are used.
  const titleOf = (relationshipId: string) =>
    customerRelationship.find((one) => relationshipId && one.relationshipId === relationshipId)
      ?.relationshipTitle ?? relationshipBy(profile, relationshipId).accountNames;
  // Where the bank doesn't say whose the only one is, it is the customer's own.
  const usual = customerRelationship.find((one) => one.relationshipType === 'SOLE_OWNER')?.relationshipTitle;
  // The currency falls back step by step: an account uses its own, else that of its facility, else
  // the local one. The sole owner's title fills in only for a single facility; with two, one
  // without a known owner gets an empty title.
  return creditFacilities.map(({ relationshipId = '', currencyCode = localCurrency, ...facility }) => ({
    relationshipId,
    currencyCode,
    relationshipTitle: titleOf(relationshipId) || (onlyOne(creditFacilities) && usual) || '',
    availableAmount: readDecimal(facility.availableAmount),
    approvedFacilityAmount: readDecimal(facility.approvedFacilityAmount),
    creditLimitAmount: readDecimal(facility.creditLimitAmount),
    outstandingLoanAmount: readDecimal(facility.outstandingLoanAmount),
    marginErosionAmount: readDecimal(facility.marginErosionAmount),
    marginErosionPercentage: readDecimal(facility.marginErosionPercentage),
    accounts: listedOrNone('accountType', facility.accounts).map((account) => ({
      accountType: account.accountType,
      accountNumber: account.accountNumber ?? '',
      currencyCode: account.currencyCode ?? currencyCode,
      amount: readDecimal(account.amount),
      cva: readDecimal(account.cva),
    })),
  }));
};

/** Its title may be all that one says. Without words, there is nothing to show. */
export const bannersIn = ({ banners, ...only }: Reply<'dataOffer/getBanners'>): readonly Banner[] =>
  (banners ?? [only]).flatMap(
    ({ title = '', desc, buttonText: button = '', deepLinkKey = '', textVariationCss = '' }) => {
      // With a title T and no description, T becomes the text and titleTag is empty, so that the
      // same words don't stand twice.
      const text = desc || title;
      // Drops this banner alone. A reply without a banners list is read as one banner itself, so
      // an empty reply ends here and gives an empty list.
      if (!text) return [];
      return {
        titleTag: desc ? title : '',
        desc: text,
        button,
        link: button && deepLinkKey,
        colour: textVariationCss.replace('lumora-tag-', ''),
      };
    },
  );
