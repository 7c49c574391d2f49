import Big from 'big.js';
import * as v from 'valibot';
import type { Answers, Call, ServiceCall } from '#stand-ins/bank/answer';
import { moneyText } from '#stand-ins/bank/books/amounts';
import { applicationsOf, beginApplication, refer } from '#stand-ins/bank/books/applications';
import { cashAccounts, oneOf } from '#stand-ins/bank/books/cash-accounts';
import type { AccountKind } from '#stand-ins/bank/books/records';
import { marketNames, placeOf } from '#stand-ins/bank/books/stocks';
import type { Market } from '#stand-ins/bank/markets';
import { accountView } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

const product = { kind: 'securities', productName: 'Securities Account', productCode: 'EBRK' } as const;

/** What the bank wants to know of an investor, and what he can say. */
const questions = {
  invest_obj: {
    KEEP: 'Keep what I have',
    INCOME: 'A regular income',
    GROWTH: 'Growth over many years',
    GAIN: 'Quick gains',
  },
  invest_exp: {
    NONE: 'None',
    SOME: 'Up to two years',
    GOOD: 'Two to five years',
    LONG: 'More than five years',
  },
  product: {
    SHARES: 'Shares',
    FUNDS: 'Funds',
    BONDS: 'Bonds',
    DERIVATIVES: 'Options and warrants',
    NEITHER: 'None of these',
  },
  knowledge: {
    TRADED: 'I have traded in them',
    LEARNT: 'I have taken a course',
    WORKED: 'I have worked with them',
  },
} as const;

/** In the first market's money. */
const steps = [1_000_000, 3_000_000, 10_000_000];

const incomes = (market: Market): Readonly<Record<string, string>> => {
  const texts = steps.map((step) =>
    moneyText(new Big(step).times(market.priceLevel), market.currency, market),
  );
  return Object.fromEntries([
    ...texts.map((text, index) => [`UP_TO_${String(index)}`, `Up to ${text}`] as const),
    ['MORE', `More than ${texts.at(-1) ?? ''}`],
  ]);
};

const listOf = (titles: Readonly<Record<string, string>>) =>
  Object.entries(titles).map(([key, title]) => ({ key, title }));

const kinds: readonly AccountKind[] = ['current', 'savings'];

/** For each currency the accounts that can pay for shares, by product. */
const currencyCodeList = (call: Call) =>
  [...new Set(Object.keys(marketNames).map((market) => placeOf(market).currency))].map((currencyCode) => ({
    currencyCode,
    eligibleProductDetails: kinds.map((kind, index) => {
      const accounts = cashAccounts(call).filter((account) => account.kind === kind);
      return {
        productPriorityCode: index + 1,
        ...(accounts.length > 0 && { eligibleSettlementAccounts: accounts.map(accountView) }),
      };
    }),
  }));

function checkEligible(call: Call): void {
  const { customer } = call;
  if (customer.childhood) throw new Refusal('TOO_YOUNG', 'Only adults trade in shares.');
  if (customer.books.accounts('investment').length > 0)
    throw new Refusal('HAS_ACCOUNT', 'There is one already.');
  if (applicationsOf(customer).some(({ kind, status }) => kind === 'securities' && status === 'PENDING'))
    throw new Refusal('LOOKED_AT', 'An application is under way.');
  if (cashAccounts(call).length === 0)
    throw new Refusal('NO_SETTLEMENT_ACCOUNT', 'Nothing can pay for shares.');
}

const oneIn = (titles: object) => v.picklist(Object.keys(titles));

const answersIn = (market: Market) =>
  v.object({
    invest_obj: oneIn(questions.invest_obj),
    invest_exp: oneIn(questions.invest_exp),
    product: v.pipe(v.array(oneIn(questions.product)), v.nonEmpty()),
    knowledge: v.optional(oneIn(questions.knowledge)),
    annual_income: oneIn(incomes(market)),
  });

function open(call: ServiceCall): object {
  const { customer, market, body } = call;
  checkEligible(call);
  const { success, output } = v.safeParse(
    v.object({
      settlementAccounts: v.pipe(
        v.record(oneIn(marketNames), v.string()),
        v.check((accounts) => Object.keys(accounts).length > 0),
      ),
      employerName: v.string(),
      answers: answersIn(market),
    }),
    body,
  );
  const knows = success && !output.answers.product.includes('NEITHER');
  if (!success || (knows ? !output.answers.knowledge : output.answers.product.length > 1))
    throw new Refusal('INCOMPLETE', 'Please answer all questions.');

  const settlement = Object.fromEntries(
    Object.entries(output.settlementAccounts).map(([id, account]) => [
      id,
      oneOf(cashAccounts(call), account),
    ]),
  );
  const application = beginApplication(customer, product);
  const { invest_obj, invest_exp } = output.answers;
  // Whoever works for a dealer needs his consent, and a beginner in a hurry some advice.
  const isBooked = !output.employerName.trim() && !(invest_obj === 'GAIN' && invest_exp === 'NONE');
  const book = () => {
    const { productName: name } = product;
    const { currency } = market;
    const account = customer.books.openAccount({ kind: 'investment', name, currency, settlement });
    Object.assign(application, { status: 'BOOKED', account });
  };
  if (isBooked) book();
  else refer(customer, application, book);
  return { applicationId: application.id, applicationStatus: application.status };
}

/** Customers open an account for shares. */
export const securitiesAccount: Answers = {
  ways: [
    {
      group: 'Wealth',
      label: 'Open a securities account',
      key: 'LUMORA_ACQEBROKERAGE',
      shows: 'Open a securities account',
      customer: 'demo-accounts',
    },
  ],
  services: {
    'ebrokerage/getSecuBrokerageCurrencyCheckList': (call) => {
      checkEligible(call);
      const lists = { ...questions, annual_income: incomes(call.market) };
      return {
        currencyCodeList: currencyCodeList(call),
        marketList: Object.entries(marketNames).map(([key, title]) => ({
          key,
          title,
          currencyCode: placeOf(key).currency,
        })),
        questions: Object.fromEntries(Object.entries(lists).map(([name, titles]) => [name, listOf(titles)])),
      };
    },
    'ebrokerage/openTradingAccount': protect('authentication/SecuritiesAccountOpening', open),
  },
};
