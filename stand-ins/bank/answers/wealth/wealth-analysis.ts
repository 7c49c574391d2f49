/*
 * Works out what a customer owns and how it has done: assets and deposits over time, gains and
 * returns of each relationship, the spread of investments, model portfolios, readiness, and the
 * banners that go with them. Amounts are brought into the market's currency before they are added,
 * and become text only in the reply. History takes in closed accounts and starts at the first
 * posting, so that money since paid out still shows in earlier totals. `sharesBy` makes the
 * percentages for investments, currencies and models, while `madeBy` feeds both gains and returns.
 */
import Big from 'big.js';
import type { Answer } from '#bank/calls';
import { addDays, addMonths, type Day, daysBetween, monthOf, today, yearOf } from '#base/days';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText, sum } from '#stand-ins/bank/books/amounts';
import { bondOf } from '#stand-ins/bank/books/bonds';
import { etfs } from '#stand-ins/bank/books/etfs';
import { fundOf, returnOver, valueOn, volatilityOf } from '#stand-ins/bank/books/funds';
import { gainSince, holdingsOn, moneyOn, returnsOf } from '#stand-ins/bank/books/investment-history';
import { averageOf, type Mix, portfolios } from '#stand-ins/bank/books/portfolios';
import { priceOf, security } from '#stand-ins/bank/books/prices';
import { readinessOf, settledBy } from '#stand-ins/bank/books/readiness';
import type { Account } from '#stand-ins/bank/books/records';
import { standingsOf } from '#stand-ins/bank/books/savings-booster';

/**
 * `text` only formats and doesn't exchange, so an amount must be in the market's currency before
 * it gets here.
 */
const moneyIn = ({ market: { currency } }: ServiceCall) => ({
  currency,
  text: (amount: Big) => decimalText(amount, currency),
});

const moneyKinds = ['current', 'savings', 'deposit', 'investment'] as const;

/** Where customers have money of their own. */
const ownAccounts = ({ customer: { books } }: ServiceCall): readonly Account[] =>
  books.accounts(...moneyKinds);

/** Where they have had some: also in a deposit that has been paid out since. */
const pastAccounts = (call: ServiceCall): readonly Account[] => [
  ...ownAccounts(call),
  ...call.customer.books.closedAccounts(...moneyKinds),
];

/**
 * The search starts from today, so a customer without postings gets today, and the result is never
 * later than that. Days are text with the year first, so `<` puts them in order of time.
 */
const firstDay = (call: ServiceCall): Day =>
  pastAccounts(call)
    .flatMap((account) => call.customer.books.postings(account).map(({ date }) => date))
    .reduce((one, other) => (one < other ? one : other), today());

/**
 * Functions, not days, so that each call counts from its own today and not from the day on which
 * the module was loaded.
 */
const periods = {
  '7D': () => addDays(today(), -7),
  '1M': () => addMonths(today(), -1),
  // On 1 July this start is the same as that of six months, and `trend` then keeps only one of the
  // two.
  YTD: () => `${yearOf(today())}-01-01`,
  '6M': () => addMonths(today(), -6),
  '1Y': () => addMonths(today(), -12),
};

/** So many steps make a smooth line. */
const steps = 26;

function trend(call: ServiceCall): Answer<'wealthAnalysis/totalAssetsTrending'> {
  const { currency, text } = moneyIn(call);
  const { books } = call.customer;
  const all = pastAccounts(call);
  const first = firstDay(call);
  // Keyed by first day, so that two periods with the same start give one line. The map keeps the
  // order of insertion, and so the reply runs from the shortest period to the longest.
  const starts = new Map<Day, keyof typeof periods>();
  // The shortest first: what one has told already is not told again.
  for (const { period, start } of Object.entries(periods)
    .map(([name, startOf]) => ({ period: name as keyof typeof periods, start: startOf() }))
    .toSorted((one, other) => other.start.localeCompare(one.start))) {
    // A period that has begun before the books is none, unless there is no other.
    const day = start >= first ? start : starts.size === 0 ? first : undefined;
    // With today 10 May and a first posting on 20 April, 7D starts on 3 May and is kept, while 1M
    // would start on 10 April and is dropped with all longer ones. With a first posting on 7 May,
    // even 7D is too long: it then starts on 7 May instead, and the rest fall away.
    if (day && !starts.has(day)) starts.set(day, period);
  }
  return {
    retrievedTotalAssetDetails: [...starts].map(([start, timePeriod]) => {
      const length = daysBetween(start, today());
      // At most one step a day, so 7 days give 8 points and 365 days give 27. At least one step,
      // because a start of today has length 0 and would otherwise divide by zero; it gives today
      // twice.
      const count = Math.max(1, Math.min(length, steps));
      // One point more than steps, so that both ends are in. Over 365 days the second point is day
      // 14, from 14.04, and the last is exactly day 365, which is today.
      const days = Array.from({ length: count + 1 }, (_, place) =>
        addDays(start, Math.round((length * place) / count)),
      );
      return {
        timePeriod,
        totalAssetDetails: days.map((date) => ({
          date,
          investmentAmount: text(sum(all.map((one) => holdingsOn(books, one, date, currency)))),
          depositAmount: text(sum(all.map((one) => moneyOn(books, one, date, currency)))),
        })),
      };
    }),
  };
}

/** What each relationship has made of its money. Those that have never invested are left out. */
const madeBy = (call: ServiceCall) =>
  call.customer.books.relationships.flatMap((relationship) => {
    // Only open investment accounts go in, matched to the relationship by identity.
    const accounts = call.customer.books
      .accounts('investment')
      .filter((account) => account.relationship === relationship);
    const made = returnsOf(call.customer.books, accounts, call.market.currency);
    const { id: relationshipId, title: relationshipTitle } = relationship;
    // `flatMap` takes an object as one entry and an empty list as none, which drops a relationship
    // without a result.
    return made ? { relationshipId, relationshipTitle, accounts, made } : [];
  });

function gains(call: ServiceCall): Answer<'wealthAnalysis/totalInvestmentGainLoss'> {
  const { currency, text } = moneyIn(call);
  const yearAgo = addMonths(today(), -12);
  // The figures are worked out once for each relationship, then added up for the whole and shown
  // one by one.
  const all = madeBy(call).map(({ relationshipId, relationshipTitle, accounts, made }) => ({
    relationshipId,
    relationshipTitle,
    made,
    lastYear: gainSince(call.customer.books, accounts, yearAgo, currency),
  }));
  // Takes a group of any size, so the total and each single relationship follow the same sums.
  // With 120 unrealized and a realized loss of 20, the total is 100.
  const summaryOf = (some: typeof all) => {
    const unrealized = sum(some.map(({ made }) => made.unrealized));
    const realized = sum(some.map(({ made }) => made.realized));
    // The earliest `since` comes first, as days sort as text. For an empty group it is undefined,
    // and `disableComponentsFlag` is true, because `every` holds for an empty list. Otherwise the
    // flag is true once nothing in the group has any worth left.
    return {
      sinceInceptionGL: {
        startDate: some.map(({ made }) => made.since).toSorted()[0],
        totalGainLossAmount: text(unrealized.plus(realized)),
        unrealizedGainLossAmount: text(unrealized),
        realizedGainLossAmount: text(realized),
        disableComponentsFlag: some.every(({ made }) => made.worth.eq(0)),
      },
      last12MonthsGL: {
        startDate: yearAgo,
        totalGainLossAmount: text(sum(some.map(({ lastYear }) => lastYear))),
      },
    };
  };
  return {
    gainlossSummary: summaryOf(all),
    relationshipList: all.map((one) => ({
      relationshipId: one.relationshipId,
      relationshipTitle: one.relationshipTitle,
      marketValueAmount: text(one.made.worth),
      investedAmount: text(one.made.invested),
      gainlossSummary: summaryOf([one]),
    })),
  };
}

/**
 * A relationship may have a result but no percentage; `moneyWeightedReturn` is then undefined,
 * while its dates are still given.
 */
const returns = (call: ServiceCall): Answer<'wealthAnalysis/moneyWeightedReturns'> => ({
  relationshipList: madeBy(call).map(({ relationshipId, relationshipTitle, made }) => ({
    relationshipId,
    relationshipTitle,
    moneyWeightedReturn: made.percent?.toFixed(2),
    moneyWeightedReturnStartDate: made.since,
    moneyWeightedReturnEndDate: today(),
  })),
});

/** In percent of all, the largest first. */
function sharesBy<One>(all: readonly One[], codeOf: (one: One) => string, worthOf: (one: One) => Big) {
  const whole = sum(all.map(worthOf));
  // Without worth there is nothing to share, and the division below would throw. Callers therefore
  // have to expect an empty list.
  if (whole.lte(0)) return [];
  return [...new Set(all.map(codeOf))]
    .map((code) => {
      // Adds up whatever has the same code: two holdings worth 100 and 200 of a whole of 1200 make
      // one share of 25.
      const part = sum(all.filter((one) => codeOf(one) === code).map(worthOf));
      // Each share is rounded by itself, so they needn't add up to 100: three equal parts give
      // 33.33 each, 99.99 together.
      return { code, percentage: part.div(whole).times(100).round(2).toNumber() };
    })
    .toSorted((one, other) => other.percentage - one.percentage);
}

/**
 * Puts 25 as "25.00". The codes go out as asset classes whatever they stand for, and `portfolio`
 * passes currencies and regions through here too.
 */
const classesOf = (shares: ReturnType<typeof sharesBy>) =>
  shares.map(({ code, percentage }) => ({
    assetClassCode: code,
    assetClassPercent: percentage.toFixed(2),
  }));

/** Into what a security puts the money, whatever it is itself. */
function assetClassOf(code: string): string {
  const { kind } = security(code);
  if (kind === 'fund') return fundOf(code).type;
  if (kind === 'bond') return 'BONDS';
  if (kind === 'deposit') return 'MONEY_MARKET';
  // What is left is looked up among the ETFs, which count as what they invest in. A code that
  // isn't there is a plain share.
  return etfs.find((one) => one.code === code)?.assets ?? 'SHARES';
}

const world = 'WORLD';
/**
 * The keys are of three sorts, namely countries, wider regions and currencies, because `regionOf`
 * looks up whichever of them it has.
 */
const regions: Readonly<Record<string, string>> = {
  US: 'NORTH_AMERICA',
  USD: 'NORTH_AMERICA',
  WORLD: world,
  HK: 'ASIA',
  SG: 'ASIA',
  CN: 'ASIA',
  ASIA: 'ASIA',
  HKD: 'ASIA',
  SGD: 'ASIA',
  CNY: 'ASIA',
  GB: 'EUROPE',
  SE: 'EUROPE',
  EUR: 'EUROPE',
};

function regionOf(code: string): string {
  const { kind, currency } = security(code);
  // Turns a name such as "North America" into NORTH_AMERICA, the form that the table of regions
  // gives. `replace` with a text changes the first space only, which is enough for two words.
  if (kind === 'fund') return fundOf(code).region.toUpperCase().replace(' ', '_');
  const place = kind === 'bond' ? bondOf(code).country : etfs.find((one) => one.code === code)?.region;
  // A bond goes by its country and an ETF by its region; only a security with neither goes by its
  // currency, so a plain share in HKD counts as ASIA. A place that the table lacks becomes WORLD,
  // without a second try by currency.
  return regions[place ?? currency] ?? world;
}

/**
 * Every entry takes the code of a security and gives the code of its group, so a new way to break
 * down needs just one more function here.
 */
const breakDowns = {
  ASSET_CLASS: assetClassOf,
  CURRENCY: (code: string) => security(code).currency,
  REGION: regionOf,
};

function portfolio(call: ServiceCall): Answer<'wealthAnalysis/customersPortfolio'> {
  const { currency } = moneyIn(call);
  const { books } = call.customer;
  const relationshipId = call.query.get('relationshipId');
  // Without an id this stays undefined, and the filter below then lets the investments of all
  // relationships through.
  const relationship = relationshipId ? books.relationship(relationshipId) : undefined;
  const held = books
    .accounts('investment')
    .filter((account) => !relationship || account.relationship === relationship)
    .flatMap((account) => books.holdings(account));
  const codeOf = breakDowns[call.query.get('breakDownType') as keyof typeof breakDowns];
  // Everything is priced in the market's currency, whatever it trades in; otherwise the shares
  // couldn't be compared.
  const shares = sharesBy(
    held,
    ({ code }) => codeOf(code),
    ({ code, quantity }) => priceOf(code, quantity, currency),
  );
  // No holdings give no list at all, rather than an empty one.
  return { processDate: today(), protfoiloList: shares.length > 0 ? classesOf(shares) : undefined };
}

const depositProducts = {
  CHECKING: 'current',
  SAVINGS: 'savings',
  TIME_DEPOSIT: 'deposit',
  INVESTMENT: 'investment',
} as const satisfies Readonly<Record<string, Account['kind']>>;

function deposits(call: ServiceCall): Answer<'wealthAnalysis/deposits'> {
  const { currency, text } = moneyIn(call);
  const { books } = call.customer;
  const first = firstDay(call);
  // The default is worked out anew at each call without accounts, and includes closed ones.
  const totalOn = (day: Day, accounts = pastAccounts(call)) =>
    sum(accounts.map((account) => moneyOn(books, account, day, currency)));
  // The day before the first of a month is the last of the month before. On 15 May, place 0 leads
  // to July and so to 30 June, place 10 to May and so to 30 April. Today is added later as the
  // twelfth point.
  const monthEnds = Array.from({ length: 11 }, (_, place) =>
    addDays(monthOf(addMonths(today(), place - 10)), -1),
  );
  // Days before the first posting are left out. Today always stays, since `firstDay` is never
  // later, so a history has at least one point.
  const balancesOf = (accounts: readonly Account[]) =>
    [...monthEnds, today()]
      .filter((date) => date >= first)
      .map((date) => ({ date, amount: text(totalOn(date, accounts)) }));
  // The shares of currencies count open accounts only, while the histories take in closed ones as
  // well.
  return {
    totalAmount: text(totalOn(today())),
    currencyList: sharesBy(
      ownAccounts(call),
      (account) => account.currency,
      (account) => moneyOn(books, account, today(), currency),
    ).map(({ code, percentage }) => ({ currencyCode: code, percentage })),
    historicalBalances: balancesOf(pastAccounts(call)),
    depositProducts: Object.entries(depositProducts).flatMap(([productType, kind]) => {
      // A product whose accounts are all closed still shows its history; one that the customer
      // never had is left out.
      const accounts = pastAccounts(call).filter((account) => account.kind === kind);
      return accounts.length > 0 ? { productType, historicalBalances: balancesOf(accounts) } : [];
    }),
  };
}

/** What a mix has brought between two days, in percent: of its funds, those count that there were. */
function broughtBy(parts: Mix, from: Day, to: Day): number {
  // A fund without a value on either day drops out together with its percentage.
  const known = parts.flatMap(({ fund, percent }) => {
    const [before, after] = [valueOn(fund, from), valueOn(fund, to)];
    return before && after ? [{ percent, growth: after.div(before).toNumber() - 1 }] : [];
  });
  const whole = known.reduce((all, { percent }) => all + percent, 0);
  // Divides by the percentages that are left, not by 100. If a fund with 60 percent grew by a
  // tenth and the other 40 percent are unknown, the result is 10 and not 6. With no fund known,
  // the 1 avoids 0 / 0 and gives 0.
  return (100 * known.reduce((all, { percent, growth }) => all + percent * growth, 0)) / (whole || 1);
}

const annually = (parts: Mix, years: number): number =>
  averageOf(parts, (fund) => returnOver(fund, 12 * years)).toNumber();

/**
 * Serves twice: as a model of its own, and as the return that the others are measured against in
 * `sharpeRatio`.
 */
const cash: Mix = [{ fund: fundOf('USMM'), percent: 100 }];

/** A value for each period, at the same place. */
const series = <Period extends number>(periods: readonly Period[], valueOf: (period: Period) => number) => ({
  timePeriod: periods.map(String),
  value: periods.map((period) => valueOf(period).toFixed(2)),
});

function modelOf(key: string, name: string, parts: Mix) {
  // Worked out once for the mix, and so the same figure stands at 1, 3 and 5 years.
  const volatility = averageOf(parts, volatilityOf).toNumber();
  const years = [1, 3, 5];
  // Yearly returns cover the last five full years, the oldest first, each from one 1 January to
  // the next. `sharpeRatio` is what the mix returns above cash, divided by volatility: 7 against 3
  // percent at a volatility of 8 gives 0.50. Without volatility it is left out, as it would divide
  // by zero.
  return {
    key,
    name,
    protfoiloList: classesOf(
      sharesBy(
        parts,
        ({ fund }) => fund.type,
        ({ percent }) => new Big(percent),
      ),
    ),
    fundList: parts.map(({ fund, percent }) => ({ fundName: fund.name, fundPercent: percent.toFixed(2) })),
    historicalYearlyReturns: series(
      [5, 4, 3, 2, 1].map((ago) => yearOf(today()) - ago),
      (year) => broughtBy(parts, `${year}-01-01`, `${year + 1}-01-01`),
    ),
    annualizedReturn: series(years, (count) => annually(parts, count)),
    volatility: series(years, () => volatility),
    ...(volatility > 0 && {
      sharpeRatio: series(years, (count) => (annually(parts, count) - annually(cash, count)) / volatility),
    }),
  };
}

const models = (): Answer<'wealthAnalysis/modelPortfolio'> => ({
  riskRating: [
    ...portfolios.map(({ risk, name, parts }) => modelOf(`P${risk}`, name, parts)),
    modelOf('MPCash', 'Money market', cash),
  ],
});

/** Who has settled so much bears this name. */
const levels = [
  { from: 2, name: 'Saver' },
  { from: 4, name: 'Investor' },
  { from: 5, name: 'Planner' },
];

function readiness({ customer }: ServiceCall): Answer<'wealthAnalysis/financialReadiness'> {
  const settled = Object.values(settledBy(customer)).filter(Boolean).length;
  // The levels must stay in rising order, as the first one above the count is taken. With 2
  // settled, the next is Investor and 2 are missing; from 5 on there is none, and both fields are
  // left out.
  const next = levels.find(({ from }) => from > settled);
  return {
    percentageCompleted: readinessOf(customer),
    ...(next && { nextLevelChallengesCount: next.from - settled, nextLevelName: next.name }),
  };
}

/** Whoever has settled this needs no reminder. */
const reminders = [
  {
    of: 'RISK_PROFILE',
    title: 'To do',
    desc: 'Tell us how much risk suits you before you invest.',
    buttonText: 'Begin',
    deepLinkKey: 'KRQINVESTMENTPROFILE',
    textVariationCss: 'lumora-tag-red',
  },
  {
    of: 'SAVINGS_PLAN',
    title: 'Idea',
    desc: 'Invest a little every month, and think no more of it.',
    buttonText: 'See funds',
    deepLinkKey: 'KRQMUTUALFUNDSEARCH',
    textVariationCss: 'lumora-tag-green',
  },
] as const;

/**
 * The keys are the ids that a request names, so renaming one here makes `banners` fall through to
 * the reminders.
 */
const investmentBanners = {
  WealthAnalysisInvestmentsUpsell: {
    title: 'Idea',
    desc: 'Bonds pay interest while shares and funds go up and down.',
    buttonText: 'Find a bond',
    deepLinkKey: 'EBONDSINTRO',
    textVariationCss: 'lumora-tag-green',
  },
  WealthAnalysisInvestmentsXsell: {
    desc: 'You need money, and want to keep your investments? Borrow against them.',
    buttonText: 'See how it works',
    deepLinkKey: 'PORTFOLIOFINANCE',
  },
  WealthAnalysisDepositsUpsell: {
    title: 'Better rate',
    desc: 'What you can spare for some months earns more in a time deposit.',
    buttonText: 'Open a time deposit',
    deepLinkKey: 'LUMORA_KTREFRESH_TIME_DEPOSIT_BOOKING',
    textVariationCss: 'lumora-tag-green',
  },
  WealthAnalysisDepositsXsell: {
    desc: 'Money-market funds pay interest, and you can take your money out within days.',
    buttonText: 'Find a money-market fund',
    deepLinkKey: 'COFFREL',
  },
};

/** What savings can earn more by, until the customer has done it. */
const boosts = {
  FXINVT: {
    desc: 'What you invest counts for a better rate on your savings.',
    buttonText: 'Find a fund that suits you',
    deepLinkKey: 'LUMORA_FUNDEXPLORER',
  },
  INSURE: {
    desc: 'One insurance is enough for a better rate on your savings.',
    buttonText: 'See what we can insure',
    deepLinkKey: 'LUMORA_INSURANCE',
  },
};

function banners({ customer, market, query }: ServiceCall): Answer<'dataOffer/getBanners'> {
  const id = query.get('bannerId') ?? '';
  if (id === 'HYSATrackerOffer') {
    // This id alone is answered with a list, which may be empty; the others get a single banner or
    // an empty object. Of the open standings, just the two with a text in `boosts` are shown.
    const open = standingsOf(customer, market).filter(({ isMet, isOut }) => !isMet && !isOut);
    return {
      banners: open.flatMap(({ code }) => (code === 'FXINVT' || code === 'INSURE' ? boosts[code] : [])),
    };
  }
  // Checks own keys only, so that an id such as "toString" isn't taken for a banner.
  if (Object.hasOwn(investmentBanners, id)) return investmentBanners[id as keyof typeof investmentBanners];
  const settled = settledBy(customer);
  // Any other id, or none, leads here. The order of `reminders` decides: the risk profile comes
  // before the savings plan while both are open, and once both are settled nothing is shown.
  const found = reminders.find(({ of }) => !settled[of]);
  if (!found) return {};
  // `of` serves only to choose the reminder, and is taken out before the rest is sent.
  const { of: _, ...shown } = found;
  return shown;
}

/**
 * Ids come from the place in the list, starting at "insight-1", so an entry put in between changes
 * the ids of those after it.
 */
const insights = [
  {
    title: 'Why markets look at jobs',
    summary: 'Once a month, one figure moves everything.',
    text: 'When more people find work than expected, they spend more, and prices rise faster. Central banks then keep interest rates high for longer, and bonds lose some of their worth.',
  },
  {
    title: 'Small companies are back',
    summary: 'They had been left behind for three years.',
    text: 'Small companies borrow more than large ones. As rates fall, they pay less interest, and more is left for those who own them.',
  },
  {
    title: 'What a strong currency does',
    summary: 'Good for travellers, less so for exporters.',
    text: 'Whoever sells abroad earns less at home when the currency gains. Funds that own such companies feel it a few months later.',
  },
  {
    title: 'Gold has two faces',
    summary: 'It calms a portfolio, and pays nothing.',
    text: 'Gold often rises when shares fall. But it brings neither interest nor dividends, and so a little of it is enough.',
  },
].map((one, place) => ({ contentId: `insight-${place + 1}`, ...one }));

/** All that customers have, and how it has done. */
export const wealthAnalysis: Answers = {
  ways: [
    {
      group: 'Wealth',
      label: 'Wealth analysis',
      key: 'WEALTHANALYSIS',
      shows: 'Your wealth over time',
      customer: 'demo-wealth',
    },
    {
      group: 'Wealth',
      label: 'Wealth at a glance',
      key: 'LUMORA_WEALTH_ANALYSIS',
      shows: 'Your wealth over time',
      customer: 'demo-wealth',
    },
    {
      group: 'Wealth',
      label: 'Model portfolio',
      key: 'LVQ_NTI_MODEL_PORTFOLIO_100',
      shows: 'Model portfolio',
      customer: 'demo-wealth',
    },
    { group: 'Wealth', label: 'Insights', key: 'LUMORA_CONTENTHUB', shows: 'Insights' },
  ],
  services: {
    'wealthAnalysis/totalAssetsTrending': trend,
    'wealthAnalysis/totalInvestmentGainLoss': gains,
    'wealthAnalysis/moneyWeightedReturns': returns,
    'wealthAnalysis/customersPortfolio': portfolio,
    'wealthAnalysis/deposits': deposits,
    'wealthAnalysis/modelPortfolio': models,
    'wealthAnalysis/financialReadiness': readiness,
    'wealthAnalysis/insightsAndResearch': () => ({ contentList: insights }),
    'dataOffer/getBanners': banners,
  },
  rules: {
    featureRules: {
      wealthAnalysis_bookAppointment: true,
      isWealthAnalysisOverviewTodo: true,
      isPortfolioAnalysisTodo: true,
      isContentCommercializtionDigitalUISupported: true,
      waHNWcustomerSegmentRule: true,
    },
  },
  markets: { HK: { featureRules: { wealthAnalysis_chatWithRM: true } } },
};
