/*
 * Quotes, places and lists deposits that are made in one currency and paid back in one of two. The
 * eligibility call shows accounts and checks, and the rates calls price a pair of currencies.
 * Preprocess turns a wish into a deal draft, checks it and holds it as an order with an end time.
 * Confirm refuses an order that is late or not agreed to, and otherwise places the held draft, so
 * the terms are those that were shown. Placed deals are then listed page by page, through the same
 * formatting as the draft.
 */
import Big from 'big.js';
import * as v from 'valibot';
import { addDays, today } from '#base/days';
import type { Answer } from '#bank/calls';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText, plainDecimal } from '#stand-ins/bank/books/amounts';
import { oneOf } from '#stand-ins/bank/books/books';
import { payingAccounts } from '#stand-ins/bank/books/cash-accounts';
import {
  checkDeal,
  type Deal,
  dealCurrencies,
  type DealDraft,
  dealsOf,
  type DealTerms,
  isMuch,
  leastDealIn,
  offersIn,
  type Pair,
  payoutsOf,
  placeDeal,
  spotOf,
  strikeAt,
  strikeFor,
  tenorCodes,
  termsAt,
} from '#stand-ins/bank/books/dual-currency';
import { vcStatusOf } from '#stand-ins/bank/books/investor-status';
import { assessmentOf } from '#stand-ins/bank/books/knowledge';
import type { Account, Relationship } from '#stand-ins/bank/books/records';
import { publicPage } from '#stand-ins/bank/http';
import { orders } from '#stand-ins/bank/orders';
import { pdfOf } from '#stand-ins/bank/pdf';
import { masked } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

/** Of 6. */
const risk = 4;
/**
 * Gives '04'. The number itself is compared with the customer's rating in `checksOf`, so the level
 * shown and the level required move together.
 */
const riskLevelCode = `0${risk}`;

/** By as many figures as the bank reckons with. */
const rateText = (rate: Big) => rate.toPrecision(5);

/**
 * The least amount is given in the account's own currency, as the balance is. Whatever is not a
 * savings account is sent as CHCA.
 */
const describeAccount = ({ customer: { books } }: ServiceCall, account: Account) => ({
  accountId: account.id,
  relationshipId: account.relationship.id,
  accountCurrencyCode: account.currency,
  availableBalance: decimalText(books.available(account), account.currency),
  minimumAmount: decimalText(leastDealIn(account.currency), account.currency),
  productCode: account.kind === 'savings' ? 'CHPS' : 'CHCA',
  relationshipType: account.relationship.isJoint ? 'JOT' : 'SOL',
});

/**
 * The eligibility call shows these checks, and preprocess demands that each of them succeeds, so
 * an entry added here also narrows who can place a deal. The first depends on the customer alone,
 * the second on the relationship. An expiry date of today still passes, and so does a rating of
 * exactly 4, while 3 fails.
 */
function checksOf({ customer }: ServiceCall, { riskProfile }: Relationship) {
  const { expiresOn } = assessmentOf(customer);
  return [
    { verifyType: 'CKA' as const, successFlag: expiresOn !== undefined && expiresOn >= today() },
    {
      verifyType: 'RISK_PROFILE' as const,
      successFlag:
        riskProfile !== undefined && riskProfile.expiresOn >= today() && riskProfile.rating >= risk,
    },
  ];
}

function describeRelationship(call: ServiceCall, relationship: Relationship) {
  const { id, title, isJoint } = relationship;
  // Accounts that are not savings stay in the list: they can not pay for a deal, but they can
  // receive the money when it is due.
  const accounts = payingAccounts(call).filter(
    (one) => one.relationship === relationship && dealCurrencies.includes(one.currency),
  );
  // The umbrella id is made of the last ten digits of the relationship's id once everything else
  // is stripped: 'R-12-3456789012' gives '3456789012'.
  return {
    relationshipTitle: title,
    isJoint,
    // All zeros: there is none.
    depositUmbrellaAccountKey: {
      umbrellaAccountId: accounts.length > 0 ? id.replace(/\D/g, '').slice(-10) : '0000000000',
    },
    accountDetails: accounts.map((account) => describeAccount(call, account)),
  };
}

/**
 * Relationships that fail a check are listed all the same, with the failed flag beside them. It is
 * preprocess that keeps them from dealing.
 */
function enter(call: ServiceCall): Answer<'premiumDeposits/eligibility'> {
  const { relationships } = call.customer.books;
  return {
    details: relationships.map((one) => ({ relationshipId: one.id, verifyEntries: checksOf(call, one) })),
    relationshipDetails: relationships.map((one) => describeRelationship(call, one)),
    vcStatus: vcStatusOf(call.customer),
  };
}

const currency = v.picklist(dealCurrencies);
/**
 * Fields that a schema does not name are dropped without an error. This lets one request body be
 * read in turn by this schema, by `termsSent` and by `wishSent`.
 */
const pairSent = v.object({ baseCurrencyCode: currency, alternateCurrencyCode: currency });

/**
 * A currency outside the list fails in the parser, whereas two equal ones are well formed and need
 * a refusal of their own.
 */
function pairIn(body: unknown): Pair {
  const { baseCurrencyCode: base, alternateCurrencyCode: alternate } = v.parse(pairSent, body);
  if (base === alternate) throw new Refusal('SAME_CURRENCY', 'Please choose two different currencies.');
  return { base, alternate };
}

/**
 * Used for the offered rates and for a custom one, so both look alike. Percentages have two
 * decimals, while prices have five significant figures: 148.256 becomes '148.26' and 1.34567
 * becomes '1.3457'.
 */
const rateView = ({ rate, strike, distance, breakEven }: DealTerms) => ({
  interestRate: rate.toFixed(2),
  currencyOptionDetails: {
    strikePrice: rateText(strike),
    foreignExchangeChangePercentage: distance.toFixed(2),
    breakEvenRate: rateText(breakEven),
  },
});

function rates({ body }: ServiceCall) {
  const pair = pairIn(body);
  return {
    foreignExchangeRate: rateText(spotOf(pair)),
    tenors: tenorCodes.map((tenorCode) => ({
      tenorCode,
      rates: offersIn(pair, tenorCode).map(rateView),
    })),
  };
}

/**
 * The three ways to set a strike are optional here because a request needs just one of them.
 * `termsIn` decides which counts.
 */
const termsSent = v.object({
  tenorCode: v.picklist(tenorCodes),
  strikePrice: v.optional(v.string()),
  foreignExchangeChangePercentage: v.optional(v.string()),
  interestRate: v.optional(v.string()),
});

/** At a strike price, at a distance from today's rate, or for so much interest. */
function termsIn(body: unknown): DealTerms {
  const pair = pairIn(body);
  const sent = v.parse(termsSent, body);
  const { tenorCode, strikePrice, interestRate, foreignExchangeChangePercentage: distance } = sent;
  // A strike price wins over the other two, and interest wins over distance. With a strike price
  // of '1.3050' and interest of '8' in one request, the 8 is ignored.
  if (strikePrice) return termsAt(pair, tenorCode, plainDecimal(strikePrice, 9));
  // Interest and distance are first turned into a strike, and the terms are then worked out from
  // that strike. The rate in the result therefore comes from the strike and is not copied from the
  // request.
  const strike = interestRate
    ? strikeFor(pair, tenorCode, plainDecimal(interestRate, 2))
    : strikeAt(pair, plainDecimal(distance, 4));
  return termsAt(pair, tenorCode, strike);
}

/**
 * Serves both the draft under review and the deals already placed, so a customer finds the same
 * figures before and after. Principal, interest and the base payout are written in the base
 * currency; only the alternate payout is in the other one.
 */
const detailsOf = (draft: DealDraft) => {
  const { interest, inBase, inAlternate } = payoutsOf(draft);
  const { base, alternate, amount, rate, strike, breakEven, openedOn, maturesOn } = draft;
  return {
    baseCurrencyCode: base,
    alternateCurrencyCode: alternate,
    principalAmount: decimalText(amount, base),
    interestRate: rate.toFixed(2),
    interestAmount: decimalText(interest, base),
    strikePrice: rateText(strike),
    breakEvenRate: rateText(breakEven),
    valueDate: openedOn,
    maturityDate: maturesOn,
    baseMaturityAmount: decimalText(inBase, base),
    alternateMaturityAmount: decimalText(inAlternate, alternate),
  };
};

/**
 * Confirm accepts these codes and no others as an explanation.
 */
const reasons = [
  { reasonCode: 'ELSEWHERE', reasonText: 'I have more money at other banks' },
  { reasonCode: 'SHORT', reasonText: 'It is for a short time only' },
  { reasonCode: 'BOTH', reasonText: 'I can use both currencies' },
  { reasonCode: 'OTHER', reasonText: 'For another reason' },
];

/**
 * What is held between preprocess and confirm: the draft, and two facts that only confirm needs
 * and takes off again before the deal is placed.
 */
interface Reviewed extends DealDraft {
  /** He has to say why he wants so much of it. */
  readonly isMuch: boolean;
  /**
   * In milliseconds, as `Date.now()` counts, with the grace already added.
   */
  readonly endsAt: number;
}

const reviewed = orders<Reviewed>();

/** In seconds. A confirmation that is on its way when they are over is still taken. */
const [validFor, grace] = [90, 3];

const wishSent = v.object({
  accountId: v.string(),
  principalAmount: v.string(),
  disposalAccountId: v.string(),
});

/**
 * Everything that can be refused because of the accounts, the terms or the amount is settled here,
 * before an order is held. The order of steps matters: the terms give the base currency, which
 * decides the paying account, whose relationship decides where the payout may go.
 */
function preprocess(call: ServiceCall) {
  const { books } = call.customer;
  const wish = v.parse(wishSent, call.body);
  const terms = termsIn(call.body);
  // A relationship must pass both checks. One that fails takes its accounts out of the choice
  // below.
  const relationships = books.relationships.filter((one) =>
    checksOf(call, one).every(({ successFlag }) => successFlag),
  );
  const accounts = payingAccounts(call).filter((one) => relationships.includes(one.relationship));
  // The money has to come from a savings account in the base currency of the deal.
  const from = oneOf(
    accounts.filter((one) => one.kind === 'savings' && one.currency === terms.base),
    wish.accountId,
  );
  // The payout has to stay within the relationship that pays. Kind and currency are left open,
  // since money paid into an account of another currency is exchanged.
  const payOutTo = oneOf(
    accounts.filter((one) => one.relationship === from.relationship),
    wish.disposalAccountId,
  );
  const draft = { ...terms, from, payOutTo, amount: amountOf(wish.principalAmount, terms.base) };
  // The result is not used, so this can stop a deal only by throwing. It has to run before the
  // order is held.
  checkDeal(books, draft);
  const isTooMuch = isMuch(books, draft);
  // The customer is told 90 seconds, but the order ends after 93, which is 93,000 milliseconds
  // from now.
  const endsAt = Date.now() + (validFor + grace) * 1000;
  // `isMuch` is stored with the order, so confirm judges by what the customer was shown. Reasons
  // are sent only if he has to choose one.
  return {
    controlFlowId: reviewed.review(call, { ...draft, isMuch: isTooMuch, endsAt }),
    premiumDepositDetails: detailsOf(draft),
    rateValidity: validFor,
    riskLevelCode,
    concentrationReasons: isTooMuch ? reasons : [],
  };
}

const confirm = (call: ServiceCall) =>
  reviewed.confirm(call, ({ endsAt, isMuch: isTooMuch, ...draft }) => {
    const { declarationFlag, concentrationReasonCode } = call.body;
    if (Date.now() > endsAt) throw new Refusal('QUOTE_ENDED', 'These rates have run out.');
    const isExplained = reasons.some(({ reasonCode }) => reasonCode === concentrationReasonCode);
    // Only the boolean `true` counts as agreement, not the text 'true'. A reason is demanded only
    // for a large deal; for others it is ignored.
    if (declarationFlag !== true || (isTooMuch && !isExplained))
      throw new Refusal('NOT_AGREED', 'Please agree to the terms first.');
    return { orderReferenceId: placeDeal(call.customer.books, draft).reference };
  });

/**
 * A placed deal is itself shown as an account, so `accountId` is the deal's own id. The accounts
 * that pay and receive have fields of their own.
 */
const holdingOf = (deal: Deal) => ({
  ...detailsOf(deal),
  accountId: deal.id,
  displayAccountNumber: masked(deal),
  orderReferenceId: deal.reference,
  statusCode: deal.status,
  tenorCode: deal.tenor,
  riskLevelCode,
  sourceAccountId: deal.from.id,
  disposalAccountId: deal.payOutTo.id,
});

/**
 * Pages count from 1. Status and currencies are free text, so an unknown value finds nothing
 * instead of failing.
 */
const querySent = v.object({
  relationshipKey: v.array(v.object({ relationshipId: v.string() })),
  categoryCode: v.picklist(['ACTIVE', 'HISTORY']),
  page: v.pipe(v.number(), v.integer(), v.minValue(1)),
  showMaturingSoonDealOnlyFlag: v.boolean(),
  statusCode: v.optional(v.string()),
  baseCurrencyCode: v.optional(v.string()),
  alternateCurrencyCode: v.optional(v.string()),
  sortByDirection: v.optional(v.picklist(['ASCENDING', 'DESCENDING'])),
});

const [pageSize, daysThatAreSoon] = [5, 7];
const isAsWanted = (is: string, wanted?: string) => wanted === undefined || wanted === is;

function holdings({ customer: { books }, body }: ServiceCall) {
  const query = v.parse(querySent, body);
  const relationships = query.relationshipKey.map((one) => books.relationship(one.relationshipId));
  // HISTORY means whatever is not ACTIVE, as the two comparisons must agree. With the flag for
  // deals maturing soon, one that is due exactly seven days from today is still included.
  const found = dealsOf(books).filter(
    (deal) =>
      relationships.includes(deal.from.relationship) &&
      (deal.status === 'ACTIVE') === (query.categoryCode === 'ACTIVE') &&
      (!query.showMaturingSoonDealOnlyFlag || deal.maturesOn <= addDays(today(), daysThatAreSoon)) &&
      isAsWanted(deal.status, query.statusCode) &&
      isAsWanted(deal.base, query.baseCurrencyCode) &&
      isAsWanted(deal.alternate, query.alternateCurrencyCode),
  );
  // The fallback only gives the lookup a key. Without a direction the deals stay in the order of
  // the books.
  const sign = { ASCENDING: 1, DESCENDING: -1 }[query.sortByDirection ?? 'ASCENDING'];
  const sorted = query.sortByDirection
    ? found.toSorted((one, other) => sign * one.maturesOn.localeCompare(other.maturesOn))
    : found;
  // Page 2 ends at 10 and shows the deals at 5 to 9. With eleven deals there is more to come, with
  // ten there is not, and a page past the end is empty.
  const end = query.page * pageSize;
  return {
    premiumDeposits: sorted.slice(end - pageSize, end).map(holdingOf),
    hasMore: end < sorted.length,
  };
}

/**
 * Returns a function, so a document is made when it is asked for and not when this module loads.
 */
const paper =
  (title: string, ...lines: readonly string[]) =>
  () =>
    pdfOf(title, lines);
const markets = ['HK', 'SG'] as const;

/** Customers place money for some weeks, and get it back in one of two currencies. */
export const dualCurrency: Answers = {
  rules: { featureRules: { isEBQInfoCenterEnabled: true } },
  ways: [
    { group: 'Wealth', label: 'Bellquay deposits', key: 'LUMORA_BELLQUAY', shows: 'Bellquay', markets },
    {
      group: 'Wealth',
      label: 'Set up a Bellquay',
      key: 'LUMORA_BELLQUAYSETUP',
      markets,
      shows: 'Set up a Bellquay',
    },
    {
      group: 'Wealth',
      label: 'Questions about Bellquay',
      key: 'LUMORA_BELLQUAYINFO',
      markets,
      shows: 'Information centre',
    },
  ],
  documents: {
    '/public/bellquay/about': publicPage(
      'What is Bellquay?',
      'A deposit for one week to three months. It earns more than others, and we pay it back in one of two currencies.',
    ),
    '/public/bellquay/markets': publicPage(
      'Currencies this week',
      'The US dollar has hardly moved against its neighbours. Traders wait for the next decision on interest.',
    ),
    '/public/bellquay/promotions': publicPage('Promotions', 'There is no promotion at present.'),
    '/public/bellquay/risks': publicPage(
      'What can happen to my money?',
      'You may get it back in a currency that has lost in worth. It can then be worth less than what you have placed.',
    ),
    '/public/bellquay/account': publicPage(
      'An account for Bellquay',
      'Any savings account in one of seven currencies will do. You can open one in the app or in a branch.',
    ),
    '/public/bellquay/key-facts.pdf': paper(
      'Key facts of Bellquay',
      'You place money in one currency, and choose another one and a strike price.',
      'When the deposit is due, we pay it back with its interest in the currency that has become the weaker.',
      'Deposits can not be ended early. They are not covered by the protection of savings.',
    ),
    '/public/bellquay/terms.pdf': paper(
      'Terms of Bellquay',
      'The exchange rate that counts is the one at 14:00 on the last day but one.',
      'What is paid into an account of another currency is exchanged at the rate of that day.',
    ),
  },
  services: {
    'premiumDeposits/eligibility': enter,
    'premiumDeposits/rates': rates,
    'premiumDeposits/customRate': ({ body }) => rateView(termsIn(body)),
    'premiumDeposits/preprocess': preprocess,
    'premiumDeposits/confirm': protect('authentication/premiumDeposit', confirm),
    'premiumDeposits/getHoldingPremiumDeposits': holdings,
  },
};
