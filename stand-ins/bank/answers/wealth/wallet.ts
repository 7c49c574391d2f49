/*
 * Lets a debit card pay from accounts in several currencies. Each card has a set of further
 * accounts, its wallet, and a top-up switch. Enrolling and adding a currency fill the set,
 * disenrolling empties it, and the eligibility services only read both. The handlers change these
 * two in place and describe the card afterwards, so a reply to enrolling or disenrolling shows the
 * state after the change. The card's own account is never needed in the set, as it is put in front
 * separately.
 */
import * as v from 'valibot';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { checkEligible } from '#stand-ins/bank/books/account-products';
import { decimalText } from '#stand-ins/bank/books/amounts';
import { oneOf } from '#stand-ins/bank/books/books';
import { rates } from '#stand-ins/bank/books/prices';
import type { Account, DebitCard } from '#stand-ins/bank/books/records';
import { drawOn, foreignAccounts, topUpOf, walletOf } from '#stand-ins/bank/books/wallets';
import { publicPage } from '#stand-ins/bank/http';
import { masked } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';

/**
 * Accounts are compared by identity, so `account` must be the very object that the card or its
 * wallet holds. The card's own account counts as enrolled even while the wallet is empty.
 */
const describe = ({ customer: { books } }: ServiceCall, card: DebitCard, account: Account) => ({
  accountId: account.id,
  currencyCode: account.currency,
  enrollmentStatusFlag: account === card.account || walletOf(card).has(account),
  primaryAccountFlag: account === card.account,
  displayAccountNumber: masked(account),
  accountBalance: decimalText(books.balance(account), account.currency),
});

/** What the card draws on, its own account first. */
const enrolled = (call: ServiceCall, card: DebitCard) => ({
  enrollmentStatusFlag: walletOf(card).size > 0,
  accountDetails: [card.account, ...walletOf(card)].map((account) => describe(call, card, account)),
});

/**
 * A card is `ENROLLED` once its wallet holds at least one further account; its own account doesn't
 * count here, though `describe` flags it as enrolled. A card for cash machines lists no currencies
 * and only its own account.
 */
const eligibility = (call: ServiceCall) =>
  call.customer.books.debitCards.map((card) => ({
    cardId: card.id,
    displayCardNumber: masked(card),
    currencyCode: card.account.currency,
    accountBalance: decimalText(call.customer.books.balance(card.account), card.account.currency),
    accountName: card.account.name,
    displayAccountNumber: masked(card.account),
    cardEnrollmentStatus: walletOf(card).size > 0 ? ('ENROLLED' as const) : ('NOT_ENROLLED' as const),
    autoTopUpIndicator: topUpOf(card).isOn ? 'ENROLLED' : 'NOT_ENROLLED',
    // One that pays in no shop has no use for other currencies.
    currencyDetails: card.isAtmCard ? [] : Object.keys(rates).map((currencyCode) => ({ currencyCode })),
    accountDetails: [card.account, ...(card.isAtmCard ? [] : foreignAccounts(call.customer.books, card))].map(
      (account) => describe(call, card, account),
    ),
  }));

const cardIn = ({ customer: { books }, uri: [cardId] }: ServiceCall) => books.debitCard(cardId);

/**
 * A missing or malformed `account` becomes an empty list, which `enrol` takes as no choice and so
 * as all possible accounts. A missing `autoTopUpFlag` is false, but one that isn't a boolean fails
 * the parse.
 */
const chosen = v.object({
  account: v.fallback(v.array(v.object({ accountId: v.string() })), []),
  autoTopUpFlag: v.optional(v.boolean(), false),
});

/** Without a choice the card draws on all that it can. A blocked account stays out, and the reply says so. */
function enrol(call: ServiceCall) {
  const card = cardIn(call);
  const possible = foreignAccounts(call.customer.books, card);
  const { account, autoTopUpFlag } = v.parse(chosen, call.body);
  // Named accounts are looked up among the possible ones only, not among all that the customer
  // has.
  const wanted = account.length > 0 ? account.map(({ accountId }) => oneOf(possible, accountId)) : possible;
  // Only a request without a choice can end here, since a choice gives at least one entry.
  if (wanted.length === 0) throw new Refusal('NO_FOREIGN_ACCOUNT', 'You have no account for this wallet.');
  const blocked = wanted.filter(({ silence }) => silence);
  // Refuses only if nothing is left to enrol. Of three wanted accounts with one blocked, two go
  // into the wallet and the third is added at the end of the reply. Both refusals come before
  // `drawOn`, so they leave the wallet as it was.
  if (blocked.length === wanted.length) throw new Refusal('ACCOUNT_BLOCKED', 'This account is blocked.');
  for (const one of wanted) if (!blocked.includes(one)) drawOn(card, one);
  // Enrolling can turn top-up on but not off: with the flag missing or false, a switch that is on
  // stays on.
  topUpOf(card).isOn ||= autoTopUpFlag;
  const { accountDetails, ...status } = enrolled(call, card);
  return {
    ...status,
    accountDetails: [...accountDetails, ...blocked.map((one) => describe(call, card, one))],
  };
}

/** The flags say what stays. */
function disenrol(call: ServiceCall) {
  const card = cardIn(call);
  if (walletOf(card).size === 0) throw new Refusal('NOT_ENROLLED', 'This card has no such wallet.');
  // Anything but the text "true" empties the wallet, a missing flag included.
  const isKept = call.query.get('enrollmentStatusFlag') === 'true';
  if (!isKept) walletOf(card).clear();
  // Top-up survives only if it was on, the wallet is kept and its own flag is "true". This can
  // turn it off but never on, and an emptied wallet always loses it.
  topUpOf(card).isOn &&= isKept && call.query.get('autoTopUpFlag') === 'true';
  return enrolled(call, card);
}

/** A currency in which the customer has no account gets one. */
function addCurrency(call: ServiceCall) {
  const { books } = call.customer;
  const card = cardIn(call);
  const held = [card.account, ...walletOf(card)];
  oneOf(held, call.body['accountId']);
  const currency = String(call.body['currencyCode']);
  // `held` includes the card's own account, so the currency of that account is refused as well.
  if (held.some((one) => one.currency === currency))
    throw new Refusal('ADDED_ALREADY', 'Your card has this currency already.');
  // `Object.hasOwn` keeps inherited names such as "toString" from passing as a currency.
  if (!Object.hasOwn(rates, currency))
    throw new Refusal('BAD_CURRENCY', 'This currency cannot be added to your wallet.');
  // An account that the customer has already is used before a new one is opened. A blocked one
  // doesn't count, so a new account can be opened beside it. Eligibility is checked just for an
  // opening, and before it.
  const known = foreignAccounts(books, card).find((one) => one.currency === currency && !one.silence);
  if (!known) checkEligible(call.customer);
  const account = known ?? books.openAccount({ kind: 'savings', name: `${currency} Account`, currency });
  drawOn(card, account);
  return { accountDetails: { newAccountOpenedFlag: !known, accountId: account.id } };
}

/** Where every card can have a wallet, and has it turned on and off on pages. */
const newer = {
  featureRules: { enable_isQXP3_0: true },
  lumora: { nomara: { gwMultipleDebitCardSupported: true } },
};

/** Debit cards that draw on accounts in several currencies. */
export const wallet: Answers = {
  ways: [
    {
      group: 'Cards',
      label: 'Currency wallet',
      key: 'NWALLET',
      shows: 'Pay in other currencies',
      markets: ['RU'],
    },
    {
      group: 'Cards',
      label: 'Currency wallet',
      key: 'LUMORA_QXP_LANDING_PAGE',
      shows: 'Nomara',
      markets: ['HK', 'SG'],
    },
    {
      group: 'Cards',
      label: 'Currencies of a card',
      key: 'LUMORA_QXP_LANDING_PAGE',
      shows: 'Nomara',
      markets: ['RU'],
    },
    {
      group: 'Cards',
      label: 'Add a currency to a card',
      key: 'QXPEFXADDCURRENCY',
      shows: 'Nomara',
      markets: ['HK', 'SG'],
    },
  ],
  rules: {
    lumora: { nomara: { gwEnabled: true } },
    functionsEligible: { nomara: { enable: true }, nomaraLumoraRule: { autoTopupReminder: 3 } },
  },
  markets: {
    HK: newer,
    SG: newer,
    UK: { functionsEligible: { isGWSeeBenefitsLinkEnabled: true } },
  },
  documents: {
    '/public/nomara-terms': publicPage(
      'Nomara',
      'Your debit card pays in a foreign currency from your account in that currency. Where you have none, it pays from its own account, at the rate of the day. You can turn this off at any time.',
    ),
    '/public/nomara-top-up-terms': publicPage(
      'Auto top-up',
      "Where an account in a foreign currency doesn't hold enough for a payment, the card's own account pays what is missing, at the rate of the day.",
    ),
    '/public/nomara-video': publicPage(
      'Nomara in a minute',
      'One card, many currencies: pay abroad and online from your own accounts in foreign currencies.',
    ),
  },
  services: {
    'nwallet/multiCurrencyAccountEligibility': (call) => eligibility(call)[0] ?? {},
    'nwallet/multiCurrencyAccountEligibilityV2': (call) => ({
      multiCurrencyAccountEligibility: eligibility(call),
    }),
    'nwallet/multiCurrencyAccountEnrollment': enrol,
    'nwallet/multiCurrencyAccountEnrollmentV2': enrol,
    'nwallet/multiCurrencyAccountDeEnrollment': disenrol,
    'nwallet/multiCurrencyAccountDeEnrollmentV2': disenrol,
    'nwallet/multiCurrencyAccountEnrollmentWithCurrency': addCurrency,
    'nwallet/multiCurrencyAccountEnrollmentWithCurrencyV2': addCurrency,
  },
};
