/** Makes the records of the investors' home of what the bank tells. */
import Big from 'big.js';
import type { EntryOf, Reply } from '#bank/calls';
import { trusted } from '#base/addresses';
import { type Decimal, readDecimal } from '#base/money';
import { isSet, isYes, listedIfTold, listedOrNone, numberIn } from '#base/told';
import { listed } from '#core/calls/reply';
import type { FundShare } from '../shared/fund-records';
import type {
  Article,
  AssetType,
  HeldBond,
  HeldFund,
  Holdings,
  InvestmentOverview,
  MoneyGoal,
  Worth,
} from './records';

/**
 * Each kind of investment inside this reply carries the same two amounts as `Worth`, which is why
 * `worthIn` and `fundsIn` ask for no more than those two fields.
 */
type Overview = Reply<'wealthDashboard/investmentOverview'>;

/**
 * Stands for a kind of which it is known that there is none. An amount that nobody knows is
 * undefined instead, and the two mustn't be mixed up: zero can be added, undefined spoils the sum.
 */
const zero = '0' as Decimal;

const worthIn = (told: Pick<Overview, keyof Worth>): Worth => ({
  investmentAmount: readDecimal(told.investmentAmount),
  unrealizedGainLossAmount: readDecimal(told.unrealizedGainLossAmount),
});

/** What the bank doesn't add up, the app does, where it knows all of it. */
export function overviewIn(overview: Overview, currencyCode: string): InvestmentOverview {
  // One kind that is told is enough, even if its amounts are missing, because the object itself
  // counts and not what it holds.
  const isDivided = Boolean(overview.moneyMarketFund ?? overview.mutualFund ?? overview.securities);
  // The bank leaves out the kinds of funds of which these people have none. Where it tells of no kind, nobody knows.
  const other = isDivided ? { investmentAmount: zero, unrealizedGainLossAmount: zero } : {};
  // Only a kind that is missing altogether gets `other`. One that is told without an amount keeps
  // that gap, and no zero fills it.
  const fundsIn = (told?: Pick<Overview, keyof Worth>): Worth => (told ? worthIn(told) : other);
  const funds = {
    moneyMarketFund: fundsIn(overview.moneyMarketFund),
    mutualFund: fundsIn(overview.mutualFund),
  };
  // Unlike the funds, missing securities never become zero. They stay undefined, and the screen
  // then goes by whether the customer has an investment account.
  const securities = overview.securities && worthIn(overview.securities);
  // Both funds are always in this list, known or not, but securities only if told. So silence
  // about securities doesn't make the sum unknown, while silence about all kinds does.
  const known = [...Object.values(funds), ...(securities ? [securities] : [])];
  // The bank's own total comes first. Otherwise Big adds the parts without binary rounding, and
  // one unknown part turns the sum undefined for good. With 100.50 in money market funds, no
  // mutual funds and no word of securities, it is 0 + 100.50 + 0, so '100.5'. Were the 100.50
  // missing, there would be no total at all, rather than '0'.
  const totalOf = (field: keyof Worth) =>
    readDecimal(overview[field]) ??
    (known
      .reduce<Big | undefined>((sum, { [field]: amount }) => amount && sum?.plus(amount), new Big(0))
      ?.toFixed() as Decimal | undefined);
  // `isOfFunds` marks a total that the app has added up from funds alone, so that the screen can
  // name it rightly. `isBlank` needs the opposite of `isDivided`, so the two are never true
  // together.
  return {
    ...funds,
    securities,
    isOfFunds: isDivided && !securities && readDecimal(overview.investmentAmount) === undefined,
    isBlank: !isDivided && readDecimal(overview.investmentAmount) === undefined,
    currencyCode,
    investmentAmount: totalOf('investmentAmount'),
    unrealizedGainLossAmount: totalOf('unrealizedGainLossAmount'),
  };
}

type Share = EntryOf<Reply<'wealthDashboard/assetAllocation'>['investmentAllocationDetails']>;

export const sharesIn = (shares: readonly Share[] | undefined): readonly FundShare[] =>
  listed(({ name, percentage }) => {
    const share = numberIn(percentage);
    // Compared with undefined, so that a share of 0 stays in the list. An entry without a name
    // gives an empty list and so adds nothing.
    return name && share !== undefined ? { name, percentage: share } : [];
  }, shares);

type GivenHoldings = Reply<'wealthDashboard/currentHoldings'>;

interface UsualAccounts {
  /**
   * Taken for a fund that comes without an `accountId`. If this is missing too, the fund's account
   * is an empty string.
   */
  readonly ofFunds?: string;
  readonly ofBonds?: string;
}

/** @param usual hold all of which the bank doesn't say where it lies. */
export const holdingsIn = (
  // A kind that the bank leaves out is one of which they have none.
  { holdingsDetails = [], monthlyDetails = [], bondDetails = [] }: GivenHoldings,
  assetType: AssetType,
  currencyCode: string,
  { ofFunds = '', ofBonds = '' }: UsualAccounts = {},
): Holdings => ({
  currencyCode,
  holdingsDetails: listedIfTold('fundCode', holdingsDetails)?.map(({ fundCode, ...fund }): HeldFund => ({
    fundCode,
    fundName: fund.fundName ?? fundCode,
    isinCode: fund.isinCode ?? '',
    accountId: fund.accountId ?? ofFunds,
    accountNumber: fund.displayAccountNumber ?? '',
    riskRating: String(fund.riskRating ?? ''),
    // Among all funds, only the bank knows.
    isMoneyMarket:
      isSet(fund.isMoneyMarket) ?? (assetType === 'ALL' ? undefined : assetType === 'MONEY_MARKET_FUND'),
    isPromotional: fund.promotionalFundIndicator === 'Y',
    productCurrencyCode: fund.productCurrencyCode ?? '',
    units: readDecimal(fund.units),
    marketValue: readDecimal(fund.marketValue),
    localCurrencyMarketValue: readDecimal(fund.localCurrencyMarketValue),
    unrealizedGainLossAmount: readDecimal(fund.unrealizedGainLossAmount),
  })),
  monthlyDetails: listedIfTold('reference', monthlyDetails)?.map(({ reference, ...plan }) => ({
    reference,
    fundName: plan.fundName ?? reference,
    productCurrencyCode: plan.productCurrencyCode ?? '',
    regularSavingsPlanAmount: readDecimal(plan.regularSavingsPlanAmount),
    nextDebitDate: plan.nextDebitDate,
  })),
  bondDetails: listedIfTold('securityCode', bondDetails)?.map(({ securityCode, ...bond }): HeldBond => ({
    securityCode,
    securityName: bond.securityName ?? securityCode,
    isCertificate: isYes(bond.isCertificate),
    accountId: bond.accountId ?? ofBonds,
    productCurrencyCode: bond.productCurrencyCode ?? '',
    marketValue: readDecimal(bond.marketValue),
  })),
});

/** One without a number of its own couldn't be told from the others. */
export const goalsIn = ({
  contentListDetails = [],
}: Reply<'wealthDashboard/kindaraTargets'>): readonly MoneyGoal[] =>
  listed((goal) => {
    const targetId = numberIn(goal.targetId);
    // Compared with undefined, so that a goal with the number 0 is kept.
    if (targetId === undefined) return [];
    // Beyond the number nothing is required: type and name fall back to empty text, and amounts
    // stay unknown. Of the date only the first ten characters are kept, so '2031-05-09T00:00:00'
    // becomes '2031-05-09'.
    return {
      targetId,
      targetType: goal.targetType ?? '',
      targetName: goal.targetName ?? '',
      totalFundedAmount: readDecimal(goal.totalFundedAmount),
      expectedFundedAmount: readDecimal(goal.expectedlFundedAmount),
      targetAmount: readDecimal(goal.targetAmount),
      targetDate: goal.targetDate?.slice(0, 10),
      fundingStatus: goal.fundingStatus,
      imageUrl: trusted(goal.imageUrl) || undefined,
    };
  }, contentListDetails);

/**
 * Title and summary fall back to empty text, but an empty picture address becomes undefined,
 * because `Article` promises a missing field where there is no picture.
 */
export const articlesIn = ({ contentList }: Reply<'wealthDashboard/newsAndInsights'>): readonly Article[] =>
  listedOrNone('contentId', contentList).map(
    ({ contentId, title = '', summary = '', photoImageUrl, favouriteFlag }) => ({
      contentId,
      title,
      summary,
      photoImageUrl: trusted(photoImageUrl) || undefined,
      favouriteFlag: isYes(favouriteFlag),
    }),
  );
