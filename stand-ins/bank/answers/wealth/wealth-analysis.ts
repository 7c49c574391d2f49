import Big from 'big.js';
import { addDays, addMonths, type Day, daysBetween, monthOf, today, yearOf } from '#base/days';
import type { Decimal } from '#base/money';
import type { FundShare } from '#domains/wealth/shared/fund-records';
import type {
  BreakDownType,
  ChallengeId,
  Deposits,
  FinancialReadiness,
  InvestmentReturns,
  ModelPortfolio,
  ModelPortfolios,
  TotalAssetsTrending,
  TrendPeriod,
} from '#domains/wealth/wealth-analysis/records';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText, sum } from '#stand-ins/bank/books/amounts';
import { bondOf } from '#stand-ins/bank/books/bonds';
import { assetClasses, etfs } from '#stand-ins/bank/books/etfs';
import { fundOf, fundTypes, valueOn, volatilityOf } from '#stand-ins/bank/books/funds';
import { holdingsOn, moneyOn, returnsOf } from '#stand-ins/bank/books/investment-history';
import { type Mix, portfolios } from '#stand-ins/bank/books/portfolios';
import { priceOf, security } from '#stand-ins/bank/books/prices';
import { readinessOf, settledBy } from '#stand-ins/bank/books/readiness';
import type { Account } from '#stand-ins/bank/books/records';

const moneyIn = ({ market: { currency } }: ServiceCall) => ({
  currency,
  text: (amount: Big) => decimalText(amount, currency) as Decimal,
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

const firstDay = (call: ServiceCall): Day =>
  pastAccounts(call)
    .flatMap((account) => call.customer.books.postings(account).map(({ date }) => date))
    .reduce((one, other) => (one < other ? one : other), today());

const periods: Readonly<Record<TrendPeriod, () => Day>> = {
  '7D': () => addDays(today(), -7),
  '1M': () => addMonths(today(), -1),
  YTD: () => `${yearOf(today())}-01-01`,
  '6M': () => addMonths(today(), -6),
  '1Y': () => addMonths(today(), -12),
};

/** So many steps make a smooth line. */
const steps = 26;

function trend(call: ServiceCall): TotalAssetsTrending {
  const { currency, text } = moneyIn(call);
  const { books } = call.customer;
  const all = pastAccounts(call);
  const first = firstDay(call);
  const starts = new Map<Day, TrendPeriod>();
  // The shortest first: what one has told already is not told again.
  for (const { period, start } of Object.entries(periods)
    .map(([name, startOf]) => ({ period: name as TrendPeriod, start: startOf() }))
    .toSorted((one, other) => other.start.localeCompare(one.start))) {
    const day = start > first ? start : first;
    if (!starts.has(day)) starts.set(day, period);
  }
  return {
    currencyCode: currency,
    retrievedTotalAssetDetails: [...starts].map(([start, timePeriod]) => {
      const length = daysBetween(start, today());
      const count = Math.max(1, Math.min(length, steps));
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

function returns(call: ServiceCall): { readonly relationshipList: readonly InvestmentReturns[] } {
  const { currency, text } = moneyIn(call);
  const { books } = call.customer;
  return {
    relationshipList: books.relationships.flatMap((relationship): InvestmentReturns[] => {
      const accounts = books
        .accounts('investment')
        .filter((account) => account.relationship === relationship);
      const made = returnsOf(books, accounts, currency);
      const { id: relationshipId, title: relationshipTitle, riskProfile } = relationship;
      if (!made) return [];
      return [
        {
          ...{ relationshipId, relationshipTitle, currencyCode: currency },
          marketValue: text(made.worth),
          investedAmount: text(made.invested),
          unrealizedGainLossAmount: text(made.unrealized),
          realizedGainLossAmount: text(made.realized),
          moneyWeightedReturn: made.percent?.toFixed(2),
          moneyWeightedReturnStartDate: made.since,
          riskProfile: riskProfile && {
            riskRating: String(riskProfile.rating),
            riskExpiryDate: riskProfile.expiresOn,
          },
        },
      ];
    }),
  };
}

/** In percent of all, the largest first. */
function sharesBy<One>(
  all: readonly One[],
  nameOf: (one: One) => string,
  worthOf: (one: One) => Big,
): FundShare[] {
  const whole = sum(all.map(worthOf));
  if (whole.lte(0)) return [];
  return [...new Set(all.map(nameOf))]
    .map((name) => {
      const part = sum(all.filter((one) => nameOf(one) === name).map(worthOf));
      return { name, percentage: part.div(whole).times(100).round(2).toNumber() };
    })
    .toSorted((one, other) => other.percentage - one.percentage);
}

/** Into what a security puts the money, whatever it is itself. */
function assetClassOf(code: string): string {
  const { kind } = security(code);
  if (kind === 'fund') return fundTypes[fundOf(code).type];
  if (kind === 'bond') return fundTypes.BONDS;
  if (kind === 'deposit') return fundTypes.MONEY_MARKET;
  const etf = etfs.find((one) => one.code === code);
  return etf ? assetClasses[etf.assets] : fundTypes.SHARES;
}

const world = 'World';
const regions: Readonly<Record<string, string>> = {
  ...{ US: 'North America', USD: 'North America', WORLD: world },
  ...{ HK: 'Asia', SG: 'Asia', CN: 'Asia', ASIA: 'Asia', HKD: 'Asia', SGD: 'Asia', CNY: 'Asia' },
  ...{ GB: 'Europe', SE: 'Europe', EUR: 'Europe' },
};

function regionOf(code: string): string {
  const { kind, currency } = security(code);
  if (kind === 'fund') return fundOf(code).region;
  const place = kind === 'bond' ? bondOf(code).country : etfs.find((one) => one.code === code)?.region;
  return regions[place ?? currency] ?? world;
}

const breakDowns: Readonly<Record<BreakDownType, (code: string) => string>> = {
  ASSET_CLASS: assetClassOf,
  CURRENCY: (code) => security(code).currency,
  REGION: regionOf,
};

function portfolio(call: ServiceCall): {
  readonly processDate: Day;
  readonly protfoiloList: readonly FundShare[];
} {
  const { currency } = moneyIn(call);
  const { books } = call.customer;
  const relationshipId = call.query.get('relationshipId');
  const relationship = relationshipId ? books.relationship(relationshipId) : undefined;
  const held = books
    .accounts('investment')
    .filter((account) => !relationship || account.relationship === relationship)
    .flatMap((account) => books.holdings(account));
  const nameOf = breakDowns[call.query.get('breakDownType') as BreakDownType];
  return {
    processDate: today(),
    protfoiloList: sharesBy(
      held,
      ({ code }) => nameOf(code),
      ({ code, quantity }) => priceOf(code, quantity, currency),
    ),
  };
}

function deposits(call: ServiceCall): Deposits {
  const { currency, text } = moneyIn(call);
  const { books } = call.customer;
  const first = firstDay(call);
  const totalOn = (day: Day) =>
    sum(pastAccounts(call).map((account) => moneyOn(books, account, day, currency)));
  const monthEnds = Array.from({ length: 11 }, (_, place) =>
    addDays(monthOf(addMonths(today(), place - 10)), -1),
  );
  return {
    currencyCode: currency,
    totalAmount: text(totalOn(today())),
    currencyList: sharesBy(
      ownAccounts(call),
      (account) => account.currency,
      (account) => moneyOn(books, account, today(), currency),
    ),
    historicalBalances: [...monthEnds, today()]
      .filter((date) => date >= first)
      .map((date) => ({ date, amount: text(totalOn(date)) })),
  };
}

/** What a mix has brought between two days, in percent: of its funds, those count that there were. */
function broughtBy(parts: Mix, from: Day, to: Day): number {
  const known = parts.flatMap(({ fund, percent }) => {
    const [before, after] = [valueOn(fund, from), valueOn(fund, to)];
    return before && after ? [{ percent, growth: after.div(before).toNumber() - 1 }] : [];
  });
  const whole = known.reduce((all, { percent }) => all + percent, 0);
  return (100 * known.reduce((all, { percent, growth }) => all + percent * growth, 0)) / (whole || 1);
}

const annually = (parts: Mix, years: number): number =>
  100 * ((1 + broughtBy(parts, addMonths(today(), -12 * years), today()) / 100) ** (1 / years) - 1);

const cash: Mix = [{ fund: fundOf('USMM'), percent: 100 }];

function modelOf(key: string, name: string, parts: Mix): ModelPortfolio {
  const volatility = sum(parts.map(({ fund, percent }) => new Big(volatilityOf(fund)).times(percent))).div(
    100,
  );
  const thisYear = yearOf(today());
  return {
    ...{ key, name },
    protfoiloList: sharesBy(
      parts,
      ({ fund }) => fundTypes[fund.type],
      ({ percent }) => new Big(percent),
    ),
    historicalYearlyReturns: [5, 4, 3, 2, 1].map((ago) => {
      const year = thisYear - ago;
      return { year, value: broughtBy(parts, `${year}-01-01`, `${year + 1}-01-01`).toFixed(2) };
    }),
    statistics: [1, 3, 5].map((years) => {
      const annualizedReturn = annually(parts, years);
      return {
        years,
        annualizedReturn: annualizedReturn.toFixed(2),
        volatility: volatility.toFixed(2),
        ...(volatility.gt(0) && {
          sharpeRatio: ((annualizedReturn - annually(cash, years)) / volatility.toNumber()).toFixed(2),
        }),
      };
    }),
  };
}

const ratings: readonly number[] = [1, 2, 3, 4, 5, 6];

function models({ query, customer }: ServiceCall): ModelPortfolios {
  const own = customer.books.relationships.flatMap(({ riskProfile }) =>
    riskProfile && riskProfile.expiresOn >= today() ? [riskProfile.rating] : [],
  );
  const wanted = Number(query.get('riskRating'));
  const rating = ratings.includes(wanted) ? wanted : own[0];
  if (!rating) return { riskRating: [] };
  const model = portfolios.findLast(({ risk }) => risk <= rating);
  return {
    rating: String(rating),
    riskRating: [
      ...(model ? [modelOf(`P${rating}`, model.name, model.parts)] : []),
      modelOf('MPCash', 'Money market', cash),
    ],
  };
}

/** Who has settled so much bears this name. */
const levels = [
  { from: 2, name: 'Saver' },
  { from: 4, name: 'Investor' },
  { from: 5, name: 'Planner' },
];

function readiness({ customer }: ServiceCall): FinancialReadiness {
  const challenges = Object.entries(settledBy(customer)).map(([id, isCompleted]) => ({
    challengeId: id as ChallengeId,
    isCompleted,
  }));
  const settled = challenges.filter(({ isCompleted }) => isCompleted).length;
  const next = levels.find(({ from }) => from > settled);
  return {
    percentageCompleted: readinessOf(customer),
    ...(next && { nextLevelChallengesCount: next.from - settled, nextLevelName: next.name }),
    challenges,
  };
}

/** All that customers have, and how it has done. */
export const wealthAnalysis: Answers = {
  ways: [
    {
      ...{ group: 'Wealth', label: 'Wealth analysis', key: 'WEALTHANALYSIS', shows: 'Your wealth over time' },
      customer: 'demo-wealth',
    },
    {
      ...{ group: 'Wealth', label: 'Wealth at a glance', key: 'LUMORA_WEALTH_ANALYSIS' },
      ...{ shows: 'Your wealth over time', customer: 'demo-wealth' },
    },
  ],
  services: {
    'wealthAnalysis/totalAssetsTrending': trend,
    'wealthAnalysis/moneyWeightedReturns': returns,
    'wealthAnalysis/customersPortfolio': portfolio,
    'wealthAnalysis/deposits': deposits,
    'wealthAnalysis/modelPortfolio': models,
    'wealthAnalysis/financialReadiness': readiness,
  },
  rules: { featureRules: { wealthAnalysis_bookAppointment: true } },
  markets: { HK: { featureRules: { wealthAnalysis_chatWithRM: true } } },
};
