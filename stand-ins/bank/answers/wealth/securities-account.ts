import Big from 'big.js';
import * as v from 'valibot';
import { today } from '#base/days';
import type {
  Documents,
  Form,
  Investor,
  PendingApplications,
  PendingDocument,
  TradingAccount,
} from '#domains/wealth/securities-account/securities-accounts';
import type { MarketId } from '#domains/wealth/shared/stock-records';
import type { Answers, Call, ServiceCall } from '#stand-ins/bank/answer';
import { moneyText } from '#stand-ins/bank/books/amounts';
import { applicationsOf, beginApplication, refer } from '#stand-ins/bank/books/applications';
import type { Books } from '#stand-ins/bank/books/books';
import { cashAccounts, oneOf } from '#stand-ins/bank/books/cash-accounts';
import type { Customer } from '#stand-ins/bank/books/customers';
import { assessmentOf } from '#stand-ins/bank/books/knowledge';
import type { Account, AccountKind, Relationship } from '#stand-ins/bank/books/records';
import { isProofDue } from '#stand-ins/bank/books/sent-documents';
import { agreementsOf } from '#stand-ins/bank/books/stock-agreements';
import { marketNames, marketsOf, placeOf } from '#stand-ins/bank/books/stocks';
import { certificationsOf, taxForms } from '#stand-ins/bank/books/tax-forms';
import { isWealthDue } from '#stand-ins/bank/books/wealth';
import type { Market } from '#stand-ins/bank/markets';
import { pdfOf } from '#stand-ins/bank/pdf';
import { accountView } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { heldIn } from '#stand-ins/bank/settlement';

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
  if (isLookedAt(customer)) throw new Refusal('LOOKED_AT', 'An application is under way.');
  if (cashAccounts(call).length === 0)
    throw new Refusal('NO_SETTLEMENT_ACCOUNT', 'Nothing can pay for shares.');
}

const isLookedAt = (customer: Customer): boolean =>
  applicationsOf(customer).some(({ kind, status }) => kind === 'securities' && status === 'PENDING');

const accountOf = (books: Books, relationship: Relationship): Account | undefined =>
  books.accounts('investment').find((account) => account.relationship === relationship);

/** Where they don't trade yet, nor will once the tax form is signed. */
function marketsLeft(books: Books, relationship: Relationship): readonly string[] {
  const account = accountOf(books, relationship);
  const taken = account ? marketsOf(account) : [];
  const isUsWaiting = account && taxForms(books).waiting.has(account);
  return marketsOf({ relationship }).filter(
    (market) => !taken.includes(market) && !(market === 'US' && isUsWaiting),
  );
}

const investors = ({ customer: { books } }: Call): readonly Investor[] =>
  books.relationships.map((relationship) => {
    const account = accountOf(books, relationship);
    return {
      relationshipId: relationship.id,
      relationshipTitle: relationship.title,
      isJoint: relationship.isJoint,
      ...(account && { account: heldIn(account) }),
      marketList: marketsLeft(books, relationship).map((key) => ({
        key: key as MarketId,
        title: placeOf(key).name,
        currencyCode: placeOf(key).currency,
      })),
    };
  });

/** In Singapore and wherever its rules hold, the bank reviews what investors have learned, worked in and traded. */
const reviews = ({ market }: Call): boolean => market.lineage.includes('SG');

const isReviewDue = ({ customer }: Call): boolean => (assessmentOf(customer).expiresOn ?? '') < today();

/** What the bank still needs of who has opened a securities account here. */
function documentsFor(call: Call): Documents {
  const { customer } = call;
  const hasOpened = applicationsOf(customer).some(
    ({ kind, status }) => kind === 'securities' && status === 'BOOKED',
  );
  const missing: Readonly<Record<PendingDocument, boolean>> = {
    W8BEN: taxForms(customer.books).waiting.size > 0,
    CRS: hasOpened && !certificationsOf(customer).last,
    PASSPORT: hasOpened && isProofDue(call),
  };
  return { documents: (Object.keys(missing) as PendingDocument[]).filter((one) => missing[one]) };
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

const settlementAccounts = v.pipe(
  v.record(oneIn(marketNames), v.string()),
  v.check((accounts) => Object.keys(accounts).length > 0),
);

/** What pays on each market that they don't trade on yet. */
function payersIn(call: Call, relationship: Relationship, sent: Readonly<Record<string, string>>) {
  const left = marketsLeft(call.customer.books, relationship);
  if (Object.keys(sent).some((market) => !left.includes(market)))
    throw new Refusal('MARKET_TAKEN', 'You trade on one of these markets already.');
  return Object.entries(sent).map(([id, account]) => [id, oneOf(cashAccounts(call), account)] as const);
}

/** The United States wait for the tax form. */
function trade(books: Books, account: Account, payers: ReturnType<typeof payersIn>): void {
  const { isSigned, waiting } = taxForms(books);
  const waits = (market: string) => market === 'US' && !isSigned;
  for (const [market, cash] of payers) if (waits(market)) waiting.set(account, cash);
  account.settlement = {
    ...account.settlement,
    ...Object.fromEntries(payers.filter(([market]) => !waits(market))),
  };
}

/** Whether people have to look at it: who works for a dealer needs his consent, and a beginner in a hurry some advice. */
function isDoubtful(call: ServiceCall, employerName: string): boolean {
  const { customer, market, body } = call;
  if (reviews(call)) {
    if (isReviewDue(call))
      throw new Refusal('REVIEW_DUE', 'Please tell us first what you know of investing.');
    if (isWealthDue(customer))
      throw new Refusal('NO_DECLARATION', 'Please tell us first where your money comes from.');
    return employerName.trim() !== '';
  }
  const { success, output } = v.safeParse(answersIn(market), body['answers']);
  const knows = success && !output.product.includes('NEITHER');
  if (!success || (knows ? !output.knowledge : output.product.length > 1))
    throw new Refusal('INCOMPLETE', 'Please answer all questions.');
  return employerName.trim() !== '' || (output.invest_obj === 'GAIN' && output.invest_exp === 'NONE');
}

const application = v.object({
  relationshipId: v.string(),
  settlementAccounts,
  employerName: v.string(),
});

function open(call: ServiceCall): TradingAccount {
  const { customer, market, body } = call;
  const { books } = customer;
  checkEligible(call);
  const sent = v.parse(application, body);
  const relationship = books.relationship(sent.relationshipId);
  if (accountOf(books, relationship)) throw new Refusal('HAS_ACCOUNT', 'There is one already.');
  const payers = payersIn(call, relationship, sent.settlementAccounts);
  const mustWait = isDoubtful(call, sent.employerName);
  const begun = beginApplication(customer, product);
  const book = () => {
    // What he has signed and agreed to counts from before the first account.
    taxForms(books);
    agreementsOf(books);
    const { productName: name } = product;
    const { currency } = market;
    const account = books.openAccount({ kind: 'investment', name, currency, relationship, settlement: {} });
    // An account that he has closed in the meantime pays for nothing.
    trade(
      books,
      account,
      payers.filter(([, cash]) => cash.status !== 'closed'),
    );
    Object.assign(begun, { status: 'BOOKED', account });
  };
  if (mustWait) refer(customer, begun, book);
  else book();
  return { applicationId: begun.id, applicationStatus: begun.status, ...documentsFor(call) };
}

function addMarkets(call: ServiceCall): Documents {
  const { books } = call.customer;
  const sent = v.parse(v.object({ accountId: v.string(), settlementAccounts }), call.body);
  const account = oneOf(books.accounts('investment'), sent.accountId);
  trade(books, account, payersIn(call, account.relationship, sent.settlementAccounts));
  return documentsFor(call);
}

function pendingApplications({ customer }: Call): PendingApplications {
  const isWaiting = taxForms(customer.books).waiting.size > 0;
  return {
    applicationDetails: [
      ...(isWaiting ? [{ applicationStage: 'AWAITING_DOC' } as const] : []),
      ...(isLookedAt(customer) ? [{ applicationStage: 'IN_PROGRESS' } as const] : []),
    ],
  };
}

/** Customers open an account for shares, and trade with it on more markets. */
export const securitiesAccount: Answers = {
  ways: [
    {
      group: 'Wealth',
      label: 'Open a securities account',
      key: 'LUMORA_ACQEBROKERAGE',
      shows: 'Open a securities account',
      customer: 'demo-accounts',
    },
    {
      group: 'Wealth',
      label: 'Trade on more markets',
      key: 'LUMORA_EBROKERAGEAOP',
      shows: 'You trade on all our markets',
      leave: ['Close'],
    },
    {
      group: 'Wealth',
      label: 'About securities accounts',
      key: 'EBRKACCOUNTOPENING',
      shows: 'Securities account',
      customer: 'demo-accounts',
    },
    {
      group: 'Wealth',
      label: 'Accounts for shares',
      key: 'EBRKACCOUNTINFO',
      shows: 'Accounts for shares',
    },
  ],
  services: {
    'ebrokerage/getSecuBrokerageCurrencyCheckList': (call): Form => {
      checkEligible(call);
      const isAsked = !reviews(call);
      return {
        currencyCodeList: currencyCodeList(call),
        investors: investors(call),
        ...(isAsked && {
          questions: {
            invest_obj: listOf(questions.invest_obj),
            invest_exp: listOf(questions.invest_exp),
            product: listOf(questions.product),
            knowledge: listOf(questions.knowledge),
            annual_income: listOf(incomes(call.market)),
          },
        }),
        isReviewDue: !isAsked && isReviewDue(call),
        isWealthDue: !isAsked && isWealthDue(call.customer),
      };
    },
    'ebrokerage/getLiabilityPendingList': pendingApplications,
    'ebrokerage/getPendingDocuments': documentsFor,
    'ebrokerage/openTradingAccount': protect('authentication/SecuritiesAccountOpening', open),
    'ebrokerage/addTradingMarkets': protect('authentication/SecuritiesAccountOpening', addMarkets),
  },
  documents: {
    '/public/securities/terms.pdf': () =>
      pdfOf('Terms and conditions of securities accounts', [
        'The account holds your shares. They belong to you, and not to the bank.',
        'We take what they cost from the account that you have chosen for their market.',
        'The account itself costs nothing. You pay a fee when you trade.',
      ]),
  },
};
