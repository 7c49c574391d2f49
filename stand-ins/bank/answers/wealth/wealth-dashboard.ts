import Big from 'big.js';
import * as v from 'valibot';
import type { Decimal } from '#base/money';
import type {
  Article,
  AssetType,
  ExposureType,
  FundingStatus,
  HeldBond,
  HeldFund,
  Holdings,
  InvestmentOverview,
  MoneyGoalList,
  MonthlyInvestment,
  Worth,
} from '#domains/wealth/dashboard/records';
import type { FundShare } from '#domains/wealth/shared/fund-records';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText, sum } from '#stand-ins/bank/books/amounts';
import type { Customer } from '#stand-ins/bank/books/customers';
import { plansIn, planReference } from '#stand-ins/bank/books/fund-orders';
import { type Fund, fundOf, fundTypes, isMoneyMarket } from '#stand-ins/bank/books/funds';
import { moneyGoals, type MoneyGoal } from '#stand-ins/bank/books/money-goals';
import { exchange, priceOf, security } from '#stand-ins/bank/books/prices';
import { readinessOf } from '#stand-ins/bank/books/readiness';
import type { Account } from '#stand-ins/bank/books/records';
import { masked } from '#stand-ins/bank/profile';
import { remember } from '#stand-ins/bank/sessions';

const relationshipIn = ({ customer: { books }, query }: ServiceCall) =>
  books.relationship(query.get('mutualFundRelationshipId'));

const accountsIn = (call: ServiceCall, relationship = relationshipIn(call)): readonly Account[] =>
  call.customer.books.accounts('investment').filter((account) => account.relationship === relationship);

/** One thing that a customer holds. `worth` and `gain` are in the market's own currency. */
interface Held {
  readonly account: Account;
  readonly code: string;
  readonly quantity: Big;
  readonly worth: Big;
  readonly gain: Big;
  readonly fund?: Fund;
}

function heldIn({ customer: { books }, market }: ServiceCall, accounts: readonly Account[]): readonly Held[] {
  return accounts.flatMap((account) =>
    books.holdings(account).map(({ code, quantity }) => {
      const worth = priceOf(code, quantity, market.currency);
      const { kind, currency } = security(code);
      return {
        ...{ account, code, quantity, worth },
        gain: worth.minus(exchange(books.cost(account, code), currency, market.currency)),
        ...(kind === 'fund' && { fund: fundOf(code) }),
      };
    }),
  );
}

function overview(call: ServiceCall): InvestmentOverview {
  const { currency } = call.market;
  const relationship = relationshipIn(call);
  const all = heldIn(call, accountsIn(call, relationship));
  const worthOf = (some: readonly Held[]): Worth => ({
    investmentAmount: decimalText(sum(some.map(({ worth }) => worth)), currency) as Decimal,
    unrealizedGainLossAmount: decimalText(sum(some.map(({ gain }) => gain)), currency) as Decimal,
  });
  const { riskProfile } = relationship;
  return {
    ...worthOf(all),
    currencyCode: currency,
    moneyMarketFund: worthOf(all.filter(({ fund }) => fund && isMoneyMarket(fund))),
    mutualFund: worthOf(all.filter(({ fund }) => fund && !isMoneyMarket(fund))),
    securities: worthOf(all.filter(({ fund }) => !fund)),
    riskProfile: riskProfile && {
      riskRating: String(riskProfile.rating),
      riskExpiryDate: riskProfile.expiresOn,
    },
  };
}

/** In percent of all, the largest first. */
function sharesBy(all: readonly Held[], nameOf: (one: Held) => string): readonly FundShare[] {
  const whole = sum(all.map(({ worth }) => worth));
  return [...new Set(all.map(nameOf))]
    .map((name) => {
      const part = sum(all.filter((one) => nameOf(one) === name).map(({ worth }) => worth));
      return { name, percentage: part.div(whole).times(100).round(2).toNumber() };
    })
    .toSorted((one, other) => other.percentage - one.percentage);
}

const kinds = { fund: 'Funds', stock: 'Shares', bond: 'Bonds', deposit: 'Certificates of deposit' };

const classOf = ({ code, fund }: Held): string =>
  fund && isMoneyMarket(fund) ? 'Money-market funds' : kinds[security(code).kind];

function allocation(call: ServiceCall): { readonly investmentAllocationDetails: readonly FundShare[] } {
  const all = heldIn(call, accountsIn(call));
  const byType: Readonly<Record<AssetType, () => readonly FundShare[]>> = {
    ALL: () => sharesBy(all, classOf),
    MONEY_MARKET_FUND: () =>
      sharesBy(
        all.filter(({ fund }) => fund && isMoneyMarket(fund)),
        ({ code }) => security(code).currency,
      ),
    MUTUAL_FUND: () =>
      sharesBy(
        all.filter(({ fund }) => fund && !isMoneyMarket(fund)),
        ({ fund }) => (fund ? fundTypes[fund.type] : ''),
      ),
  };
  return { investmentAllocationDetails: byType[call.query.get('assetType') as AssetType]() };
}

const exposures: Readonly<Record<ExposureType, (fund: Fund) => string>> = {
  RISK: ({ risk }) => `Risk ${risk} of 6`,
  SECTOR: ({ sector }) => sector,
  REGIONAL: ({ region }) => region,
};

function exposure(call: ServiceCall): { readonly exposureDetails: readonly FundShare[] } {
  const relationship = call.customer.books.relationship(call.uri[0]);
  const nameOf = exposures[call.query.get('breakDownType') as ExposureType];
  const funds = heldIn(call, accountsIn(call, relationship)).filter(
    ({ fund }) => fund && !isMoneyMarket(fund),
  );
  return { exposureDetails: sharesBy(funds, ({ fund }) => (fund ? nameOf(fund) : '')) };
}

function holdings(call: ServiceCall): Holdings {
  const { customer, market } = call;
  const { books } = customer;
  const accounts = accountsIn(call);
  const all = heldIn(call, accounts);
  const valueOf = ({ code, quantity, worth }: Held) => {
    const { currency } = security(code);
    return {
      productCurrencyCode: currency,
      marketValue: decimalText(priceOf(code, quantity, currency), currency) as Decimal,
      localCurrencyMarketValue: decimalText(worth, market.currency) as Decimal,
    };
  };
  return {
    currencyCode: market.currency,
    holdingsDetails: all.flatMap((one): HeldFund[] => {
      const { account, quantity, fund } = one;
      if (!fund) return [];
      const gain = fund.price.times(quantity).minus(books.cost(account, fund.code));
      return [
        {
          ...valueOf(one),
          mfAccountId: account.id,
          accountNumber: masked(account),
          fundCode: fund.code,
          isinCode: fund.isin,
          fundName: fund.name,
          riskRating: String(fund.risk),
          isMoneyMarket: isMoneyMarket(fund),
          units: quantity.toFixed() as Decimal,
          unrealizedGainLossAmount: decimalText(gain, fund.currency) as Decimal,
        },
      ];
    }),
    monthlyDetails: accounts.flatMap((account) =>
      plansIn(books, account).map((plan): MonthlyInvestment => ({
        reference: planReference(plan),
        fundName: plan.fund.name,
        isMoneyMarket: isMoneyMarket(plan.fund),
        productCurrencyCode: plan.fund.currency,
        regularSavingsPlanAmount: decimalText(plan.amount, plan.fund.currency) as Decimal,
        nextDebitDate: plan.nextOn,
      })),
    ),
    bondDetails: all.flatMap((one): HeldBond[] => {
      const { kind, name } = security(one.code);
      if (kind !== 'bond' && kind !== 'deposit') return [];
      return [
        {
          ...valueOf(one),
          securityCode: one.code,
          securityName: name,
          isCertificate: kind === 'deposit',
          accountId: one.account.id,
        },
      ];
    }),
  };
}

function statusOf({ funded, expected, target }: MoneyGoal): FundingStatus {
  if (funded.gte(target)) return '100% FUNDED';
  if (funded.eq(0)) return 'UNFUNDED';
  return funded.gte(expected) ? 'ON TRACK' : 'BEHIND';
}

function goals({ customer, market }: ServiceCall): MoneyGoalList {
  const all = moneyGoals(customer, market);
  const money = (amount: Big) => decimalText(amount, market.currency) as Decimal;
  return {
    currencyCode: market.currency,
    contentListDetails: all.map((goal) => ({
      targetId: goal.id,
      targetType: goal.kind,
      targetName: goal.name,
      totalFundedAmount: money(goal.funded),
      expectedFundedAmount: money(goal.expected),
      targetAmount: money(goal.target),
      targetDate: goal.dueOn,
      fundingStatus: statusOf(goal),
    })),
    notifiedTargetId: all.find((goal) => statusOf(goal) === 'BEHIND')?.id,
  };
}

const articles: Readonly<Record<'MMF' | 'MF', readonly Omit<Article, 'favouriteFlag'>[]>> = {
  MMF: [
    {
      contentId: 'mmf-101',
      title: 'Where to keep money that you need soon',
      summary: 'Savings account, time deposit or money-market fund: what each is good for.',
    },
    {
      contentId: 'mmf-102',
      title: 'How money-market funds earn',
      summary: 'They lend to states and banks for a few weeks at a time.',
    },
  ],
  MF: [
    {
      contentId: 'mf-201',
      title: 'What is a fund?',
      summary: 'Many investors put their money together, and each owns a part of everything.',
    },
    {
      contentId: 'mf-202',
      title: 'A little each month',
      summary: 'Why it hardly matters when you begin to save.',
    },
  ],
};

/** What he has told the outside wealth platform, or lets it know. */
const platform = remember((_: Customer) => ({ hasConsented: false, favourites: new Set<string>() }));

const mark = v.object({ contentId: v.string(), favouriteFlag: v.boolean() });

/** The home of investors. */
export const wealthDashboard: Answers = {
  ways: [
    {
      ...{ group: 'Wealth', label: 'Home of investors', key: 'WEALTHDASHBOARD', shows: 'Your wealth' },
      customer: 'demo-wealth',
    },
  ],
  rules: { featureRules: { multiRelationshipsAllowed: true, alertNotificationEnabled: true } },
  markets: { RU: { featureRules: { isWealthDashboardEnabled: true } } },
  services: {
    'wealthDashboard/investmentOverview': overview,
    'wealthDashboard/assetAllocation': allocation,
    'wealthDashboard/mfExposure': exposure,
    'wealthDashboard/currentHoldings': holdings,
    'wealthDashboard/kindaraTargets': goals,
    'wealthDashboard/financialReadiness': ({ customer }) => ({ percentageCompleted: readinessOf(customer) }),
    'wealthDashboard/newsAndInsights': ({ customer, query }) => {
      const product = query.get('userContext')?.startsWith('MMF') ? 'MMF' : 'MF';
      const { favourites } = platform(customer);
      return {
        contentList: articles[product].map((article) => ({
          ...article,
          favouriteFlag: favourites.has(article.contentId),
        })),
      };
    },
    'wealthDashboard/markArticle': ({ customer, body }) => {
      const { contentId, favouriteFlag } = v.parse(mark, body);
      const { favourites } = platform(customer);
      if (favouriteFlag) favourites.add(contentId);
      else favourites.delete(contentId);
      return {};
    },
    'wealthDashboard/personalisedContentConsent': ({ customer }) => ({
      consentGivenFlag: platform(customer).hasConsented,
    }),
    'wealthDashboard/updatePersonalisedContentConsent': ({ customer, body }) => {
      platform(customer).hasConsented = v.parse(
        v.object({ consentGivenFlag: v.literal(true) }),
        body,
      ).consentGivenFlag;
      return {};
    },
  },
};
