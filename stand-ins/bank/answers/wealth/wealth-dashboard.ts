/*
 * Answers for the home page of investors: what they hold, how it is spread, how their goals stand,
 * and which articles suit them. `heldIn` is the common source for investments: it turns accounts
 * into holdings with worth and gain in the market's currency, and the handlers filter and group
 * that list. Whether a holding has a `fund`, and whether that is a money-market fund, decides
 * where it appears. Goals are worked out separately. Favourite articles and consent are kept on
 * the customer's wealth platform, where marking an article changes what the next list of news
 * shows.
 */
import Big from 'big.js';
import type { Answer } from '#bank/calls';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText, sum } from '#stand-ins/bank/books/amounts';

import { plansIn, planReference } from '#stand-ins/bank/books/fund-orders';
import { type Fund, fundOf, fundTypes, isMoneyMarket } from '#stand-ins/bank/books/funds';
import { moneyGoals, type MoneyGoal } from '#stand-ins/bank/books/money-goals';
import { exchange, priceOf, security } from '#stand-ins/bank/books/prices';
import { readinessOf } from '#stand-ins/bank/books/readiness';
import type { Account } from '#stand-ins/bank/books/records';
import { wealthPlatform } from '#stand-ins/bank/books/wealth-platform';
import { masked } from '#stand-ins/bank/profile';

/** The customer's own, if none is named. */
function relationshipIn({ customer: { books }, query }: ServiceCall) {
  const id = query.get('mutualFundRelationshipId');
  return id ? books.relationship(id) : books.relationships[0];
}

/**
 * The relationship comes from the query unless the caller names one, as `exposure` does with the
 * one from its path.
 */
const accountsIn = (call: ServiceCall, relationship = relationshipIn(call)): readonly Account[] =>
  call.customer.books.accounts('investment').filter((account) => account.relationship === relationship);

/** One thing that a customer holds. `worth` and `gain` are in the market's own currency. */
interface Held {
  readonly account: Account;
  readonly code: string;
  readonly quantity: Big;
  readonly worth: Big;
  /**
   * What would be gained by selling now: worth less cost, and below zero for a loss.
   */
  readonly gain: Big;
  /**
   * Set for funds only. Its absence is how the code below recognizes shares, bonds and
   * certificates.
   */
  readonly fund?: Fund;
}

function heldIn({ customer: { books }, market }: ServiceCall, accounts: readonly Account[]): readonly Held[] {
  return accounts.flatMap((account) =>
    books.holdings(account).map(({ code, quantity }) => {
      const worth = priceOf(code, quantity, market.currency);
      const { kind, currency } = security(code);
      // The cost is in the security's own currency, so it is exchanged before it is taken from
      // `worth`. Worth 1100 with a cost of 1000 after exchange gives a gain of 100. For anything
      // but a fund the spread adds nothing, and the key `fund` is absent.
      return {
        account,
        code,
        quantity,
        worth,
        gain: worth.minus(exchange(books.cost(account, code), currency, market.currency)),
        ...(kind === 'fund' && { fund: fundOf(code) }),
      };
    }),
  );
}

/** Funds that a relationship doesn't have are left out. */
function overview(call: ServiceCall): Answer<'wealthDashboard/investmentOverview'> {
  const { currency } = call.market;
  const all = heldIn(call, accountsIn(call));
  // An empty group gives undefined and not zeros, which is how a kind of fund that isn't held
  // stays out of the reply.
  const worthOf = (some: readonly Held[]) =>
    some.length > 0
      ? {
          investmentAmount: decimalText(sum(some.map(({ worth }) => worth)), currency),
          unrealizedGainLossAmount: decimalText(sum(some.map(({ gain }) => gain)), currency),
        }
      : undefined;
  // Each holding falls into exactly one of the three groups, so together they make up the whole.
  // Spreading undefined adds no fields, so without holdings the totals are missing, while
  // `securities` still shows zeros.
  return {
    ...worthOf(all),
    moneyMarketFund: worthOf(all.filter(({ fund }) => fund && isMoneyMarket(fund))),
    mutualFund: worthOf(all.filter(({ fund }) => fund && !isMoneyMarket(fund))),
    securities: worthOf(all.filter(({ fund }) => !fund)) ?? {
      investmentAmount: '0',
      unrealizedGainLossAmount: '0',
    },
  };
}

/** In percent of all, the largest first. */
function sharesBy(all: readonly Held[], nameOf: (one: Held) => string) {
  // An empty list needs no check: it has no names, and so the division by this sum never happens.
  const whole = sum(all.map(({ worth }) => worth));
  return [...new Set(all.map(nameOf))]
    .map((name) => {
      const part = sum(all.filter((one) => nameOf(one) === name).map(({ worth }) => worth));
      // 250 of 2000 gives 12.5. Rounding each share by itself can leave the sum slightly off 100.
      return { name, percentage: part.div(whole).times(100).round(2).toNumber() };
    })
    .toSorted((one, other) => other.percentage - one.percentage);
}

const kinds = { fund: 'Funds', stock: 'Shares', bond: 'Bonds', deposit: 'Certificates of deposit' };

/**
 * Money-market funds stand apart from other funds here, and must be tested first, since their kind
 * is `fund` as well.
 */
const classOf = ({ code, fund }: Held): string =>
  fund && isMoneyMarket(fund) ? 'Money-market funds' : kinds[security(code).kind];

function allocation(call: ServiceCall): Answer<'wealthDashboard/assetAllocation'> {
  const all = heldIn(call, accountsIn(call));
  // Functions, so that only the grouping asked for is worked out. Money-market funds are split by
  // currency and other funds by type, each in percent of its own group and not of everything held.
  const byType = {
    ALL: () => sharesBy(all, classOf),
    MONEY_MARKET_FUND: () =>
      sharesBy(
        all.filter(({ fund }) => fund && isMoneyMarket(fund)),
        ({ code }) => security(code).currency,
      ),
    // The filter has left only holdings with a fund, but the type doesn't show it, hence the empty
    // name that is never used.
    MUTUAL_FUND: () =>
      sharesBy(
        all.filter(({ fund }) => fund && !isMoneyMarket(fund)),
        ({ fund }) => (fund ? fundTypes[fund.type] : ''),
      ),
  };
  return { investmentAllocationDetails: byType[call.query.get('assetType') as keyof typeof byType]() };
}

/**
 * Each takes a fund, so they suit only lists from which other securities have been removed.
 */
const exposures = {
  RISK: ({ risk }: Fund) => `Risk ${risk} of 6`,
  SECTOR: ({ sector }: Fund) => sector,
  REGIONAL: ({ region }: Fund) => region,
};

function exposure(call: ServiceCall): Answer<'wealthDashboard/mfExposure'> {
  const relationship = call.customer.books.relationship(call.uri[0]);
  const nameOf = exposures[call.query.get('breakDownType') as keyof typeof exposures];
  // Shares, bonds and money-market funds are gone before the percentages are made. With 600 in
  // such funds and 400 in bonds, a sector with 300 is 50 percent and not 30.
  const funds = heldIn(call, accountsIn(call, relationship)).filter(
    ({ fund }) => fund && !isMoneyMarket(fund),
  );
  return { exposureDetails: sharesBy(funds, ({ fund }) => (fund ? nameOf(fund) : '')) };
}

function holdings(call: ServiceCall): Answer<'wealthDashboard/currentHoldings'> {
  const { customer, market } = call;
  const { books } = customer;
  const accounts = accountsIn(call);
  const wanted = call.query.get('assetType');
  // Any type other than ALL and MONEY_MARKET_FUND means the remaining funds. Holdings and monthly
  // plans both go by this test.
  const isWanted = (fund: Fund) =>
    wanted === 'ALL' || isMoneyMarket(fund) === (wanted === 'MONEY_MARKET_FUND');
  // Securities that aren't funds pass only for ALL, so `bondDetails` is empty for any other type.
  const all = heldIn(call, accounts).filter(({ fund }) => (fund ? isWanted(fund) : wanted === 'ALL'));
  // Gives the same holding twice, priced in its own currency and in the market's.
  const valueOf = ({ code, quantity, worth }: Held) => {
    const { currency } = security(code);
    return {
      productCurrencyCode: currency,
      marketValue: decimalText(priceOf(code, quantity, currency), currency),
      localCurrencyMarketValue: decimalText(worth, market.currency),
    };
  };
  // The lists are picked from the same holdings: funds go to the first and bonds and certificates
  // to the last, while shares appear in neither. Plans come from the accounts themselves, so one
  // is listed even if its fund isn't held yet.
  return {
    holdingsDetails: all.flatMap((one) => {
      const { account, quantity, fund } = one;
      if (!fund) return [];
      // Worked out anew in the fund's currency, because `gain` of the holding is in the market's.
      // 50 units at 12 with a cost of 500 give 100.
      const gain = fund.price.times(quantity).minus(books.cost(account, fund.code));
      return [
        {
          ...valueOf(one),
          accountId: account.id,
          displayAccountNumber: masked(account),
          fundCode: fund.code,
          isinCode: fund.isin,
          fundName: fund.name,
          riskRating: String(fund.risk),
          isMoneyMarket: isMoneyMarket(fund),
          promotionalFundIndicator: isMoneyMarket(fund) ? 'Y' : 'N',
          units: quantity.toFixed(),
          unrealizedGainLossAmount: decimalText(gain, fund.currency),
        },
      ];
    }),
    monthlyDetails: accounts.flatMap((account) =>
      plansIn(books, account)
        .filter((plan) => isWanted(plan.fund))
        .map((plan) => ({
          reference: planReference(plan),
          fundName: plan.fund.name,
          productCurrencyCode: plan.fund.currency,
          regularSavingsPlanAmount: decimalText(plan.amount, plan.fund.currency),
          nextDebitDate: plan.nextOn,
        })),
    ),
    bondDetails: all.flatMap((one) => {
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

/**
 * The order of the tests matters. A goal that has reached its target is done whatever was expected
 * by now, and one with nothing in it is UNFUNDED even if nothing was expected yet, where the last
 * test would say ON TRACK. For a target of 1000 with 250 expected, 300 is ON TRACK and 200 is
 * BEHIND.
 */
function statusOf({ funded, expected, target }: MoneyGoal) {
  if (funded.gte(target)) return '100% FUNDED';
  if (funded.eq(0)) return 'UNFUNDED';
  return funded.gte(expected) ? 'ON TRACK' : 'BEHIND';
}

function goals({ customer, market }: ServiceCall): Answer<'wealthDashboard/kindaraTargets'> {
  const money = (amount: Big) => decimalText(amount, market.currency);
  return {
    contentListDetails: moneyGoals(customer, market).map((goal) => ({
      targetId: goal.id,
      targetType: goal.kind,
      targetName: goal.name,
      totalFundedAmount: money(goal.funded),
      expectedlFundedAmount: money(goal.expected),
      targetAmount: money(goal.target),
      targetDate: goal.dueOn,
      fundingStatus: statusOf(goal),
    })),
  };
}

/**
 * Favourites are remembered by `contentId`, so an article that gets another id loses its mark.
 */
const articles = {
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

const carouselNudges = [
  {
    Txt_startDate: '2026-01-01',
    Txt_endDate: '2029-12-31',
    title: 'A mix that fits you',
    text: 'Tell us how much risk suits you, and get a ready-made mix of funds.',
    button: 'See your mix',
    link: 'KRQ-MUTUAL-FUND-PORTFOLIO-INTRO',
  },
  {
    Txt_startDate: '2026-01-01',
    Txt_endDate: '2029-12-31',
    title: 'Buy at your rate',
    text: "Name the rate that you want, and we'll exchange your money once it is reached.",
    button: 'See exchange rates',
    link: 'QXPEFXRATES',
  },
];

/** The home of investors. */
export const wealthDashboard: Answers = {
  ways: [
    {
      group: 'Wealth',
      label: 'Home of investors',
      key: 'WEALTHDASHBOARD',
      shows: 'Your wealth',
      customer: 'demo-wealth',
    },
  ],
  rules: {
    featureRules: {
      multiRelationshipsAllowed: true,
      alertNotificationEnabled: true,
      personalisedContentEnabled: true,
    },
    functionsEligible: { mutualFund: { educationalEnhancement: true } },
    texts: { wealthdashboard: { WealthDashboard_200: { carouselNudges } } },
  },
  markets: {
    RU: { featureRules: { isWealthDashboardEnabled: true } },
    SG: {
      featureRules: { enableWDLumoraMutualFundKRQ: true },
      functionsEligible: { mutualFund: { securitiesDisclaimer: true } },
    },
    HK: {
      // For one season only.
      texts: {
        wealthdashboard: {
          WealthDashboard_200: {
            Txt_startDate_0: '2026-01-01',
            Txt_endDate_0: '2029-12-31',
            Txt_Nudges_title1: 'Less for your first fund',
            Txt_Nudges_text1: 'Begin with a fund, and see which suits you.',
            nudgesReadMorePath: 'LVQ_EMF2_LANDING_100',
          },
        },
      },
    },
  },
  services: {
    'wealthDashboard/investmentOverview': overview,
    'wealthDashboard/assetAllocation': allocation,
    'wealthDashboard/mfExposure': exposure,
    'wealthDashboard/currentHoldings': holdings,
    'wealthDashboard/kindaraTargets': goals,
    'wealthDashboard/kindaraNotifications': ({ customer, market }) => ({
      targetId: moneyGoals(customer, market).find((goal) => statusOf(goal) === 'BEHIND')?.id,
    }),
    'wealthDashboard/financialReadiness': ({ customer }) => ({ percentageCompleted: readinessOf(customer) }),
    'wealthDashboard/newsAndInsights': ({ customer, query }) => {
      // Whatever doesn't start with "MMF", a missing context included, gets the articles on other
      // funds.
      const product = query.get('userContext')?.startsWith('MMF') ? 'MMF' : 'MF';
      const { favourites } = wealthPlatform(customer);
      return {
        contentList: articles[product].map((article) => ({
          ...article,
          favouriteFlag: favourites.has(article.contentId),
        })),
      };
    },
    'wealthDashboard/markArticle': ({ customer, body }) => {
      const contentId = String(body.contentId);
      const { favourites } = wealthPlatform(customer);
      // Only a real `true` marks the article; false, a text or a missing flag removes the mark.
      // Repeating either changes nothing.
      if (body.favouriteFlag === true) favourites.add(contentId);
      else favourites.delete(contentId);
      return {};
    },
    'wealthDashboard/updatePersonalisedContentConsent': ({ customer, body }) => {
      // Consent needs a real `true` as well, and anything else withdraws what was given before.
      wealthPlatform(customer).hasConsented = body.consentGivenFlag === true;
      return {};
    },
  },
};
