/*
 * Shows a customer's time deposits, rates and special offers, and opens new deposits in two steps.
 * The simulation checks funds, rate and offer and stores the booking; the confirmation, which runs
 * under protection, adds the instructions for maturity and opens the deposit from what was stored.
 * The same instructions can be changed later on an open deposit. Payer and currency are found by
 * two shared helpers that refuse what does not fit, so rates, conversion and simulation agree on
 * both.
 */
import Big from 'big.js';
import * as v from 'valibot';
import { addDays, today } from '#base/days';
import type { Answer } from '#bank/calls';
import type { Answers, Call, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText, sum } from '#stand-ins/bank/books/amounts';
import { notYours, oneOf } from '#stand-ins/bank/books/books';
import { payingAccounts } from '#stand-ins/bank/books/cash-accounts';
import { keepsRate, newMoneyOf, offersFor } from '#stand-ins/bank/books/deposit-offers';
import { endOf, ratesFor, tenorOf, tenors, type Tier, tiersIn } from '#stand-ins/bank/books/deposit-rates';
import {
  type Deposit,
  depositsOf,
  depositWith,
  interestAtMaturity,
  interestOnNew,
  isPending,
  openDeposit,
} from '#stand-ins/bank/books/deposits';
import { vcStatusOf } from '#stand-ins/bank/books/investor-status';
import { exchange, rateBetween } from '#stand-ins/bank/books/prices';
import type { Account, Term } from '#stand-ins/bank/books/records';
import { publicPage } from '#stand-ins/bank/http';
import { orders } from '#stand-ins/bank/orders';
import { accountView } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

const foreign = ['USD', 'EUR', 'GBP'];
/**
 * The market's own currency comes first. The set keeps it from showing twice where it is also one
 * of the foreign ones: USD would give USD, EUR, GBP.
 */
const currenciesIn = ({ market }: Call) => [...new Set([market.currency, ...foreign])];

/**
 * Without an argument, toFixed keeps all digits and never writes an exponent. The simulation
 * compares rates as text, so it has to write them in the same way.
 */
const rateRows = (rates: Tier['rates']) =>
  rates.map(({ tenor, rate }) => ({ tenor, interestRate: rate.toFixed() }));

/**
 * The balance goes out twice: in the account's currency and exchanged into the market's.
 */
const debitAccount = (call: Call, account: Account) => {
  const balance = call.customer.books.available(account);
  const { currency } = call.market;
  return {
    accountId: account.id,
    relationshipId: account.relationship.id,
    accountCurrencyCode: account.currency,
    currentBalanceAmount: decimalText(balance, account.currency),
    localCurrencyCurrentBalanceAmount: decimalText(exchange(balance, account.currency, currency), currency),
    activeFlag: account.status === 'active',
  };
};

/** What it earns after its renewal, as things stand. */
function renewalRates({ books }: Call['customer'], deposit: Deposit) {
  const { currency, term } = deposit;
  // Undefined where the rate is not kept. Then no row matches below, and all of them show current
  // rates.
  const locked = keepsRate(term.offerId) ? tenorOf(term) : undefined;
  // A balance that fits no tier gets the rates of the first one, and an empty list if the currency
  // has none. Where the rate is kept, just the row with the deposit's own tenor shows the agreed
  // rate.
  return rateRows(ratesFor(books.balance(deposit), currency) ?? tiersIn(currency, false)[0]?.rates ?? []).map(
    (one) => (one.tenor === locked ? { ...one, interestRate: term.rate } : one),
  );
}

/**
 * A deposit either pays out or renews, so the record names an account or a tenor, not both.
 * Without an instruction it shows its present tenor for the renewal. A lock rate of 0 means that
 * the agreed rate is not kept.
 */
function depositRecord(call: Call, deposit: Deposit) {
  const { books } = call.customer;
  const { currency, relationship, term } = deposit;
  const { payOutTo, renewedFor, offerId } = term;
  const { accountId: depositId, ...names } = accountView(deposit);
  return {
    depositId,
    ...names,
    relationshipId: relationship.id,
    currencyCode: currency,
    principalAmount: decimalText(books.balance(deposit), currency),
    interestRate: term.rate,
    interestAmount: decimalText(interestAtMaturity(books, deposit), currency),
    valueDate: term.openedOn,
    maturityDate: term.maturesOn,
    pendingDepositFlag: isPending(deposit),
    ...(payOutTo ? { payOutAccountId: payOutTo.id } : { rolloverTenor: renewedFor ?? tenorOf(term) }),
    remarks: offerId ? `COPS:${offerId}` : 'SYSRO',
    rolloverLockRate: keepsRate(offerId) ? term.rate : '0',
    rolloverRates: renewalRates(call.customer, deposit),
  };
}

function overview(call: ServiceCall) {
  const { books } = call.customer;
  const accounts = books.accounts('current', 'savings').filter(({ silence }) => !silence);
  // Relationships without such accounts stay in the answer with an empty list.
  return {
    relationshipDetails: books.relationships.map((relationship) => ({
      relationshipId: relationship.id,
      relationshipTitle: relationship.title,
      accountDetails: accounts
        .filter((account) => account.relationship === relationship)
        .map((account) => debitAccount(call, account)),
    })),
    depositDetails: depositsOf(books).map((deposit) => depositRecord(call, deposit)),
    currencyCodes: currenciesIn(call),
  };
}

/** Refuses with "A" where the account can't pay any more. */
function payerIn(call: ServiceCall): Account {
  // An id that is unknown and an account that can't pay look the same here, as the search covers
  // paying accounts only.
  const payer = payingAccounts(call).find(({ id }) => id === call.body['accountId']);
  if (!payer) throw new Refusal('A', 'This account cannot pay for a time deposit at present.');
  return payer;
}

function currencyIn(call: ServiceCall): string {
  const currency = currenciesIn(call).find((one) => one === call.body['currencyCode']);
  if (!currency) throw new Refusal('NA', 'There are no rates for time deposits in this currency.');
  return currency;
}

function rates(call: ServiceCall): Answer<'timeDeposit/interestRates'> {
  // Called just for its refusal: the rates themselves don't depend on who pays.
  payerIn(call);
  const currency = currencyIn(call);
  // Each tier comes once for existing and once for new money. The top tier has no maximum, which
  // goes out as 0.
  return {
    rateDetails: (['EXISTING_FUND', 'NEW_FUND'] as const).flatMap((fundType) =>
      tiersIn(currency, fundType === 'NEW_FUND').map(({ minimum, maximum, rates: inTier }) => ({
        currency,
        fundType,
        minimumTierAmount: decimalText(minimum, currency),
        maximumTierAmount: maximum ? decimalText(maximum, currency) : '0',
        tenorRates: rateRows(inTier),
      })),
    ),
  };
}

function convert(call: ServiceCall) {
  const [payer, currency] = [payerIn(call), currencyIn(call)];
  const converted = amountOf(call.body['transactionAmount'], payer.currency).times(
    rateBetween(payer.currency, currency),
  );
  // Up to ten decimals are kept here, not the currency's usual number.
  return {
    fxRateDetails: [
      { customerBuyCurrencyCode: currency, convertedTransactionAmount: converted.round(10).toFixed() },
    ],
  };
}

function balances(call: ServiceCall) {
  const { books } = call.customer;
  const { relationshipId, currencyCode: currency } = call.body;
  // Without a relationship in the call, accounts of all relationships count, but still just those
  // in the one currency, so their balances can be added up.
  const accounts = payingAccounts(call).filter(
    ({ relationship, ...one }) =>
      (relationshipId === undefined || relationship.id === relationshipId) && one.currency === currency,
  );
  const [first] = accounts;
  if (!first) throw notYours();
  // New money belongs to a relationship, not to an account. The set counts each relationship once;
  // otherwise 500 of new money behind two accounts would show as 1000.
  return {
    totalBalanceAmount: decimalText(sum(accounts.map((one) => books.balance(one))), first.currency),
    newFundAmount: decimalText(
      sum(
        [...new Set(accounts.map((one) => one.relationship))].map((one) =>
          newMoneyOf(books, one, first.currency),
        ),
      ),
      first.currency,
    ),
  };
}

/**
 * Translates the kinds of money that an offer takes into the names used in calls. Listing, parsing
 * and checking of offers all go through it.
 */
const fundTypes = { new: 'NEW_FUND', existing: 'EXISTING_FUND' } as const;

/**
 * An amount left of zero is still sent, since a Big object counts as true. The key is absent only
 * where the offer has no such limit.
 */
const offers = ({ customer, market }: ServiceCall): Answer<'timeDeposit/offers'> => ({
  offerDetails: offersFor(customer, market).map((offer) => ({
    offerId: offer.id,
    offerName: offer.name,
    promotionDetails: {
      unlockedOfferFlag: offer.isUnlocked,
      activity: offer.activity,
      endDate: offer.endsOn,
      residualCount: offer.usesLeft,
      ...(offer.amountLeft && { residualAmount: decimalText(offer.amountLeft, offer.currency) }),
    },
    rateDetails: { preferentialRate: offer.rate.toFixed(), tenorCode: offer.tenor },
    offerList: offer.takes.map((kind) => ({ limitOfFundType: fundTypes[kind], currency: offer.currency })),
  })),
});

/**
 * The amount is in the currency of the paying account, while the currency beside it is that of the
 * deposit. The two can differ.
 */
interface Booking {
  readonly from: Account;
  readonly amount: Big;
  readonly currency: string;
  readonly term: Term;
}

const reviewed = orders<Booking>();

/**
 * The interest rate is the one that the customer has seen. It may be absent, and then a changed
 * rate is not noticed.
 */
const wish = v.object({
  transactionAmount: v.string(),
  tenor: v.picklist(tenors),
  fundType: v.picklist(Object.values(fundTypes)),
  interestRate: v.optional(v.string()),
  offerId: v.optional(v.string()),
});

function simulate(call: ServiceCall) {
  const { customer, market, body } = call;
  const { books } = customer;
  const { transactionAmount, tenor, fundType, interestRate, offerId } = v.parse(wish, body);
  const [from, currency] = [payerIn(call), currencyIn(call)];
  const amount = amountOf(transactionAmount, from.currency);
  books.checkFunds(from, amount);
  const isNewMoney = fundType === 'NEW_FUND';
  // New money is compared in the payer's currency, before anything is exchanged.
  if (isNewMoney && amount.gt(newMoneyOf(books, from.relationship, from.currency)))
    throw new Refusal('NOT_NEW', 'Not all of this money is new to us.');

  // Tiers and offer limits are in the deposit's currency, so the exchange has to come before both.
  const deposited = exchange(amount, from.currency, currency);
  // As the older pages tell it.
  const includesMaximum = market.name === 'AU';
  const inTier = ratesFor(deposited, currency, isNewMoney, includesMaximum);
  const usual = inTier?.find((one) => one.tenor === tenor)?.rate;
  // Reached both when no tier fits the amount and when the tier has no rate for this tenor.
  if (!usual) throw new Refusal('TOO_LITTLE', 'This is too little for a time deposit.');
  const offer = offersFor(customer, market).find((one) => one.id === offerId);
  // The offer has to match in currency, tenor and kind of money. With 10000 left, a deposit of
  // 10000 still fits and 10001 does not; an offer without a limit passes, as undefined is negated
  // to true.
  const isOffered =
    offer?.isUnlocked === true &&
    offer.currency === currency &&
    offer.tenor === tenor &&
    offer.takes.some((kind) => fundTypes[kind] === fundType) &&
    !offer.amountLeft?.lt(deposited);
  // Past this point an offer that was asked for is known to hold, so its rate can be used below
  // without another check.
  if (offerId && !isOffered)
    throw new Refusal(
      'OFFER_OVER',
      'The special offer no longer holds for this deposit. Please take it out of your plan.',
    );
  const rate = (offer?.rate ?? usual).toFixed();
  // Compared as text, so the page has to send back the rate just as it got it: 3.50 would not
  // equal 3.5.
  if (interestRate && rate !== interestRate)
    throw new Refusal('RATE_CHANGED', 'The interest rate has changed. Please look at your plan again.');

  // Money that is exchanged arrives on the next day.
  const openedOn = from.currency === currency ? today() : addDays(today(), 1);
  // The end is counted from the opening day, so an exchange moves both by a day. The offer and the
  // mark for new money are left out, not set to false, where they don't apply.
  const term: Term = {
    openedOn,
    maturesOn: endOf(openedOn, tenor),
    rate,
    interestPaid: 'atMaturity',
    ...(offer && { offerId: offer.id }),
    ...(isNewMoney && { isNewMoney }),
  };
  // The booking is stored as it was worked out, and the id that comes back belongs to it. The rest
  // is only for show.
  return {
    controlFlowId: reviewed.review(call, { from, amount, currency, term }),
    debitAmount: decimalText(amount, from.currency),
    debitCurrencyCode: from.currency,
    depositAmount: decimalText(deposited, currency),
    currencyCode: currency,
    tenor,
    interestRate: rate,
    interestAmount: decimalText(interestOnNew(deposited, term, currency), currency),
    valueDate: openedOn,
    maturityDate: term.maturesOn,
    ...(offer && { offerName: offer.name }),
  };
}

/**
 * Tried in this order, so a call that gives both an account and a tenor is read as a payout.
 */
const instructions = v.union([
  v.object({ payOutAccountId: v.string() }),
  v.object({ rolloverTenor: v.picklist(tenors) }),
]);

/**
 * Both callers spread the result over an existing term. The keys set to undefined are needed
 * there: left out, they would let an earlier payout or renewal live on beside the new choice.
 */
function instructionsIn(call: ServiceCall): Pick<Term, 'payOutTo' | 'renewedFor' | 'interestTo'> {
  const given = v.parse(instructions, call.body);
  return 'payOutAccountId' in given
    ? {
        payOutTo: oneOf(payingAccounts(call), given.payOutAccountId),
        renewedFor: undefined,
        interestTo: undefined,
      }
    : // Where its interest goes is settled on other pages, and stays so.
      { payOutTo: undefined, renewedFor: given.rolloverTenor };
}

const book = (call: ServiceCall) =>
  reviewed.confirm(call, ({ from, amount, currency, term }) => {
    // Amount, rate and dates come from the stored booking; only what happens at maturity is read
    // from this call.
    const { books } = call.customer;
    const agreed = { ...term, ...instructionsIn(call) };
    return { transactionReferenceId: openDeposit(books, from, amount, agreed, currency) };
  });

function updateInstructions(call: ServiceCall) {
  const deposit = depositWith(call.customer.books, call.body['depositId']);
  // The instructions are worked out before the new term is put in place, so a call that fails to
  // parse leaves the old term whole.
  deposit.term = { ...deposit.term, ...instructionsIn(call) };
  return {};
}

/** Nobody has asked him for too long whether he needs special care, or he doesn't agree with what was found. */
const evaluate = ({ customer }: ServiceCall): Answer<'timeDeposit/evaluateCustomerEligibility'> => ({
  result: ['P', 'E', 'D'].includes(vcStatusOf(customer)) ? 'SOFT_WARNING_THREE' : 'NO_BLOCK',
});

/**
 * HK spreads these and then turns one off again, so its own value has to come after the spread. SG
 * takes them unchanged.
 */
const newer = {
  enable_special_offer_link: true,
  enable_specialoffer_available_timedeposit: true,
  enable_ktref_timedeposit_offer: true,
  enable_existing_new_fund: true,
  enable_ktref_timedeposit_manageDisable: true,
  isTimeDepositRelationSelectorEnabled: true,
  eTD_MTD_VIEW_INTEREST_RATE: true,
  enable_timedeposit_setup_enhancement: true,
  enable_timedeposit_debitfrom_enhancement: true,
  enable_timedeposit_intro_enhancement: true,
};

/**
 * Has the same keys as the set above, so that AU gets a plain false for each. A switch added there
 * belongs here too.
 */
const older = {
  enable_special_offer_link: false,
  enable_specialoffer_available_timedeposit: false,
  enable_ktref_timedeposit_offer: false,
  enable_existing_new_fund: false,
  enable_ktref_timedeposit_manageDisable: false,
  isTimeDepositRelationSelectorEnabled: false,
  eTD_MTD_VIEW_INTEREST_RATE: false,
  enable_timedeposit_setup_enhancement: false,
  enable_timedeposit_debitfrom_enhancement: false,
  enable_timedeposit_intro_enhancement: false,
};

/** Time deposits on design-system pages. */
export const depositBookings: Answers = {
  markets: {
    HK: {
      featureRules: {
        ...newer,
        enable_timedeposit_debitfrom_enhancement: false,
        enable_Evaluate_CustomerEligibility: true,
      },
    },
    SG: { featureRules: newer },
    AU: { featureRules: older },
  },
  ways: [
    {
      group: 'Accounts',
      label: 'Open a time deposit',
      key: 'LUMORA_KTREFRESH_TIME_DEPOSIT_BOOKING',
      shows: 'Time Deposits',
      markets: ['HK', 'SG'],
    },
    {
      group: 'Accounts',
      label: 'Plan a time deposit',
      key: 'LUMORA_KTREFRESH_TIME_DEPOSIT_BOOKING',
      shows: 'Plan your deposit',
      markets: ['AU'],
    },
    {
      group: 'Accounts',
      label: 'My time deposits',
      key: 'LUMORA_KTREFRESH_TIME_DEPOSIT_MANAGE',
      shows: 'Time Deposits',
      markets: ['HK', 'SG', 'AU'],
    },
  ],
  documents: {
    '/public/time-deposit-guide': publicPage(
      'Guide to time deposits',
      'You choose how much you put away, and for how long. The rate that you agree on stays the same until the end.',
    ),
  },
  services: {
    'timeDeposit/overview': overview,
    'timeDeposit/interestRates': rates,
    'timeDeposit/fxRates': convert,
    'timeDeposit/balances': balances,
    'timeDeposit/offers': offers,
    'timeDeposit/evaluateCustomerEligibility': evaluate,
    'timeDeposit/simulate': simulate,
    'timeDeposit/book': protect('authentication/timeDeposit', book),
    'timeDeposit/updateInstructions': updateInstructions,
  },
};
