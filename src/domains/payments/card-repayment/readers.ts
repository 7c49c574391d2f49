/** Makes the records of the pages from what the bank says. Names and numbers are those that the customer's profile has. */
import type { EntryOf, Reply } from '#bank/calls';
import { currencyOf } from '#base/account-balances';
import { readDecimal } from '#base/money';
import { hasSameEnd, masked } from '#base/text';
import { type Having, listedIfTold, numberIn, onlyOne } from '#base/told';
import { accountsInUse } from '#business/accounts-in-use';
import { listed, needed } from '#core/calls/reply';
import {
  type Account,
  accountBy,
  accountsIn,
  categories,
  type CustomerProfile,
  knownBy,
} from '#core/stores/customer-profile';
import type { Enrolment, EnrolmentDetail, Enrolments, Registration } from './repayments';

type Listed = Reply<'eddaServices/enrollList'>;

/** The cards with a direct debit come first. */
export function enrolmentsIn(
  { enrollList, debitAccounts }: Listed,
  profile: CustomerProfile | undefined,
): Enrolments {
  const cards = accountsIn(profile, categories.cards);
  // The bank's account id is tried first, then the end of the card number. If that doesn't settle
  // on one card, `card` is undefined and the entry is later built from the bank's own words.
  const enrolled = listed('registrationReferenceId', enrollList).map((told) => ({
    told,
    card:
      accountBy(profile, told.creditorDetails?.accountId) ??
      onlyOne(cards.filter(({ accountNumber }) => hasSameEnd(accountNumber, told.displayCardNumber))),
  }));
  const currencies = cards.flatMap((card) => currencyOf(card) ?? []);
  // Accounts named by the bank win. Only null or undefined leads to the fallback, the accounts in
  // use in the cards' currencies; an empty result would stand as it is.
  const debitIds =
    listedIfTold('accountId', debitAccounts)?.map(({ accountId }) => accountId) ??
    (accountsInUse(profile, ...currencies) ?? []).map(({ cloakedAccountNo }) => cloakedAccountNo);
  // Blocked cards are left out only here, so one that already has a direct debit still appears.
  // Cards are compared by identity, which needs `enrolled` to hold the same objects as `cards`, or
  // a card would be listed twice.
  const others = cards.filter((one) => !one.blockAccountStatus && !enrolled.some(({ card }) => card === one));
  return {
    enrollList: [
      ...enrolled.map(({ told, card }) => enrolmentIn(told, card)),
      ...others.map((card) => cardIn(card)),
    ],
    debitAccounts: debitIds.map((accountId) => {
      const { accountName, accountNumber, currency } = knownBy(profile, accountId);
      return { accId: accountId, accountName, displayAccountNumber: accountNumber, currencyCode: currency };
    }),
  };
}

function enrolmentIn(
  told: Having<'registrationReferenceId', EntryOf<Listed['enrollList']>>,
  card: Account | undefined,
): Enrolment {
  const { productName = '', displayCardNumber = '', creditorDetails } = told;
  const creditorId = creditorDetails?.accountId ?? '';
  // The order of the spreads matters: `cardIn` sets `creditorId` to the card's own id, and the
  // last line overwrites it with what the bank told, which is empty if it named none. A card that
  // the profile lacks gets no credit limit and an empty currency.
  return {
    ...(card
      ? cardIn(card)
      : {
          accountId: creditorId,
          productName: plain(productName),
          displayCardNumber: masked(displayCardNumber),
          currencyCode: '',
        }),
    ...registrationIn(told),
    creditorId,
  };
}

/** Some names have markup, and rows show them as text. */
const plain = (name: string): string =>
  /[<&]/.test(name) ? new DOMParser().parseFromString(name, 'text/html').body.textContent : name;

/**
 * For a card without a direct debit both ids are the same, and there is no registration reference,
 * which is how the provider tells the two kinds apart.
 */
const cardIn = ({
  cloakedAccountNo,
  accountName = '',
  accountNumber = '',
  currency = '',
  CreditLineAmount,
}: Account): Enrolment => ({
  accountId: cloakedAccountNo,
  creditorId: cloakedAccountNo,
  productName: plain(accountName),
  displayCardNumber: accountNumber,
  currencyCode: currency,
  creditLimit: readDecimal(CreditLineAmount),
});

/**
 * Undefined must stay undefined: `String(undefined)` would give the text 'undefined', and the
 * provider would no longer fall back to the status from the list.
 */
export const registrationIn = ({
  registrationReferenceId,
  registrationStatus,
}: Reply<'eddaServices/directDebitSetup'>): Registration => ({
  registrationReferenceId,
  registrationStatus: registrationStatus === undefined ? undefined : String(registrationStatus),
});

/** Without its reference, the bank has told of none. */
export function detailIn({
  paymentPlan,
  debitAccountId,
  maximumAmount,
  otherBank,
  ...registration
}: Reply<'eddaServices/retrieveDirectDebitFulfillmentArrangementDetail'>): EnrolmentDetail {
  // The percentage becomes text again because the draft holds it as typed. An absent one stays
  // undefined rather than turning into a word.
  const percentage = numberIn(paymentPlan?.paymentPercentage);
  return {
    ...registrationIn(registration),
    registrationReferenceId: needed(registration.registrationReferenceId),
    paymentPlan: {
      amountPaymentOption: paymentPlan?.amountPaymentOption,
      paymentPercentage: percentage === undefined ? undefined : String(percentage),
    },
    debitAccountId,
    maximumAmount: readDecimal(maximumAmount),
    otherBank: otherBank && { bankIdentifierCode: '', bankName: '', accountNumber: '', ...otherBank },
  };
}
