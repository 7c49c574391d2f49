/*
 * Turns a fund's record into lines of label and value, ready to show. Callers name a section to
 * factsIn, which looks up its function in the factsOf table, runs it and drops the lines that came
 * out without a value. The functions in the table can therefore list whatever a fund might have
 * and leave gaps as undefined. Words and number formats come in as arguments, so nothing here
 * holds state. averageOf stands apart and gives the one figure for the head of a page.
 */
import Big from 'big.js';
import { showDay } from '#base/days';
import { type Decimal, showAmount, showPercent, withCurrency } from '#base/money';
import { fillIn } from '#base/text';
import type { AppUtils } from '#core/market/app-utils';
import type { FundRecord, FundShare } from '../shared/fund-records';
import { returnIn } from '../shared/fund-lines';
import { showReturn } from '../shared/percent';
import type { Texts } from './texts';

type Words = Texts['portfolio_trade_350'];
/**
 * Just the two formatters that are needed, so a caller can hand over its whole AppUtils.
 */
type Money = Pick<AppUtils, 'format' | 'formatCurrencyHelper'>;

/** How the texts call each chapter. */
export const titles = {
  returns: 'Txt_FundDetail_Performance',
  keyFacts: 'Txt_KeyFacts_Title',
  risk: 'Txt_RiskExposure_Title',
  assets: 'Txt_AssetBrkDwn_Title',
  sectors: 'Txt_ExposureType_Sector',
  regions: 'Txt_ExposureType_Regional',
  holdings: 'Txt_TopHolding_Title',
  fees: 'Txt_FeesAndCharges_Title',
} as const satisfies Readonly<Record<string, keyof Words>>;

/**
 * A new title needs a function in factsOf as well, or the table no longer fits its type.
 */
export type Section = keyof typeof titles;

/** How the texts call what shows on sheets. */
export const drawerTitles = {
  returns: titles.returns,
  keyFacts: titles.keyFacts,
  holdings: titles.holdings,
  exposure: 'Txt_Exposure',
  documents: 'Txt_FundDocument_Title',
} as const satisfies Readonly<Record<string, keyof Words>>;

/**
 * What the functions in the table give back. After factsIn the value is certain to be there, so
 * the screens need not ask for it.
 */
interface Fact {
  readonly label: string;
  /** Facts without one are left out. */
  readonly value?: string;
  /** Below the label. */
  readonly note?: string;
  /** Percent of the whole, for a bar. */
  readonly share?: number;
}

/**
 * All sections take the same three arguments, even where one ignores some of them, so that factsIn
 * can pass them on without knowing which section it has.
 */
type Facts = (fund: FundRecord, words: Words, money: Money) => readonly Fact[];

/** What the bank knows of it: nobody reads an empty line. */
export const factsIn = (section: Section, ...about: Parameters<Facts>) =>
  factsOf[section](...about).flatMap(({ value, ...fact }) => (value ? { ...fact, value } : []));

/**
 * The percentage goes out twice: as text to read, and as a bare number for the length of the bar.
 */
const shares = (
  all: readonly FundShare[],
  { Txt_Sectors_Perc: sign }: Words,
  { format }: Money,
): readonly Fact[] =>
  all.map(({ name, percentage }) => ({
    label: name,
    value: showPercent(percentage, format, undefined, sign),
    share: percentage,
  }));

/** What there is to say of a fund, in one form for all its pages. */
const factsOf: Readonly<Record<Section, Facts>> = {
  // The first line is a heading for the columns. It has a value only if there are returns, since
  // otherwise it would outlive factsIn alone and the section would never count as empty.
  returns: ({ mutualFundReturns }, words, { format }) => [
    {
      label: words.Txt_AnnualPerf_Period,
      value: mutualFundReturns.length > 0 ? words.Txt_AnnualPerf_ReturnPerc : undefined,
    },
    ...mutualFundReturns.map(({ label = '', averageReturnAmount }) => ({
      label,
      value: showReturn(averageReturnAmount, format),
    })),
  ],
  // The guards with && keep a missing date or amount away from its formatter and pass the gap on,
  // which makes factsIn drop the line. A fund without sectors loses its sector line in the same
  // way, and one with several shows the first.
  keyFacts: (
    { assetClass, sectorList, fundCurrencyCode, ...fund },
    words,
    { format, formatCurrencyHelper },
  ) => [
    { label: words.Txt_KeyFacts_AssetClass, value: assetClass.assetClassName },
    { label: words.Txt_KeyFacts_Sector, value: sectorList[0]?.name },
    {
      label: words.Txt_KeyFacts_InceptionDate,
      value: assetClass.inceptionDate && showDay(assetClass.inceptionDate),
    },
    {
      label: words.Txt_KeyFacts_ShareClsLaunchDate,
      value: assetClass.shareClassLaunchDate && showDay(assetClass.shareClassLaunchDate),
    },
    {
      label: words.Txt_KeyFacts_FundSize,
      value: inMillions(fundCurrencyCode, fund.fundAssetsUnderManagement, words, format),
    },
    {
      label: words.Txt_KeyFacts_MinSubscription,
      value:
        fund.minimumSubscriptionAmount &&
        formatCurrencyHelper(fundCurrencyCode, fund.minimumSubscriptionAmount),
    },
    { label: words.Txt_KeyFacts_DealingCutOffTime, value: fund.customerCutOffTime },
    { label: words.Txt_KeyFacts_FundBaseCur, value: assetClass.fundBaseCurrencyCode },
    { label: words.Txt_KeyFacts_ShareClsCur, value: assetClass.shareClassCurrencyCode },
    { label: words.Txt_KeyFacts_Domicile, value: assetClass.domicileCountryCode },
    { label: words.Txt_KeyFacts_DistributionFreq, value: assetClass.dividendDistributionFrequency },
  ],
  // The label depends on the years measured: none or 0 gives the plain name, 1 has a text of its
  // own, and 3 is filled into the general text as years.
  risk: (
    { riskExposure: { voltatilityInYears: years, voltatilityValue }, riskRating },
    words,
    { format },
  ) => [
    {
      label: !years
        ? words.Txt_Volatility
        : years === 1
          ? words.Txt_RiskExposure_VolatilityYear
          : fillIn(words.Txt_RiskExposure_Volatility, { years }),
      value: voltatilityValue && showPercent(voltatilityValue, format, 2, words.Txt_RiskExposure_Perc),
    },
    {
      label: words.Txt_RiskExposure_RiskClass,
      value: riskRating && fillIn(words.Txt_OfSix, { rating: riskRating }),
    },
  ],
  assets: ({ assetAllocation }, words, money) => shares(assetAllocation, words, money),
  sectors: ({ sectorList }, words, money) => shares(sectorList, words, money),
  // The highest exposure gets no share, so it shows as a plain line without a bar above the
  // regions, which have one.
  regions: ({ highestExposure, regionalExposure }, words, money) => [
    {
      label: words.Txt_RegExp_HighestExposure,
      value: highestExposure && showPercent(highestExposure, money.format, undefined, words.Txt_Sectors_Perc),
    },
    ...shares(regionalExposure, words, money),
  ],
  // Label and share must stay exactly the holding's name and weightage: FundFacts.inWords finds
  // the holding again by comparing these two. The amount is only a note, so a holding without one
  // keeps its line.
  holdings: ({ mutualFundHoldingsList }, words, { format }) =>
    mutualFundHoldingsList.map((holding) => ({
      label: holding.holdingsName,
      value: showPercent(holding.holdingsWeightage, format, undefined, words.Txt_AnnualPerf_Perc),
      note: inMillions(holding.holdingsCurrencyCode ?? '', holding.fundHoldingsAmount, words, format),
      share: holding.holdingsWeightage,
    })),
  fees: ({ fees: { once, monthly, tax } }, words, { format }) => {
    // A fee that is missing stays undefined and is not formatted, so its line goes.
    const percent = (fee?: Decimal) => fee && showPercent(fee, format, undefined, words.Txt_AnnualPerf_Perc);
    return [
      { label: words.Txt_MACCharge_OneTimeFee, value: percent(once) },
      { label: words.Txt_MACCharge_MonthlyFee, value: percent(monthly) },
      { label: words.Txt_MACCharge_GSTFee, value: percent(tax) },
    ];
  },
};

/** With two decimals at most. */
function inMillions(
  currency: string,
  amount: Decimal | undefined,
  { Txt_Millions }: Words,
  signs: Money['format'],
) {
  // As a value, undefined removes the whole line from the key facts. As a note on a holding, it
  // merely leaves the note out.
  if (!amount) return undefined;
  // Divides before rounding: 1234567890 becomes 1234.56789 and then 1234.57. Big keeps the
  // decimals exact, and the sum is shown in millions with the currency put before it goes into the
  // text.
  const millions = new Big(amount).div(1_000_000).round(2);
  return fillIn(Txt_Millions, { amount: withCurrency(currency, showAmount(millions, signs)) });
}

/** What a fund has brought in an average year. For the money market the latest year says more. */
export function averageOf(
  fund: FundRecord,
  words: Pick<
    Words,
    'Txt_AnnualPerf_AvgReturn' | 'Txt_AnnualPerf_AvgReturnSinceInception' | 'Txt_AnnualPerf_LastYear'
  >,
  isMoneyMarket = false,
): { readonly percent?: string; readonly note: string } {
  // This is false for other funds and may be empty for the money market too. Either way the code
  // goes on to the average below.
  const lastYear = isMoneyMarket && returnIn(fund, 12);
  if (lastYear) return { percent: lastYear, note: words.Txt_AnnualPerf_LastYear };
  const { averageAnnualPerformancePercentage: percent, averageReturnDurationInYears: years } = fund;
  // Without a number of years, or with 0, the average counts from the launch. The percent may be
  // missing here, and callers have to check for it.
  if (!years) return { percent, note: words.Txt_AnnualPerf_AvgReturnSinceInception };
  // One year has its own wording, while 10 gives "10 years' average": the number and the space are
  // put in front here, so the text must begin with the unit.
  const note = years === 1 ? words.Txt_AnnualPerf_LastYear : `${years} ${words.Txt_AnnualPerf_AvgReturn}`;
  return { percent, note };
}
