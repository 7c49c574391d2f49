/*
 * Lets a customer link accounts at other banks by giving, renewing and revoking consents. Creating
 * or renewing starts an errand and sends him to a page of the other bank; his answer there is
 * stored on the errand, and only an agreement changes his consents. Back in the app, consentResult
 * reports on his newest errand. The pages of the other bank know him only by the request id in
 * their address, so the errand has to carry the customer and the bank.
 */
import { randomUUID } from 'node:crypto';
import { addDays, daysBetween, type Day, today } from '#base/days';
import type { Answer } from '#bank/calls';
import type { Answers, Call, ServiceCall } from '#stand-ins/bank/answer';
import { type Customer, isNewcomer } from '#stand-ins/bank/books/customers';
import { fromFirstDay } from '#stand-ins/bank/books/first-day';
import { heldAt, linkableBanks } from '#stand-ins/bank/books/third-parties';
import { link, partnerPage } from '#stand-ins/bank/partner-page';
import { pdfOf } from '#stand-ins/bank/pdf';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/**
 * The app's own entry, with the fields that the code here relies on made certain.
 */
type IadsConsent = Required<Pick<Told, 'consentId' | 'bankCode' | 'consentDate' | 'expiryDate'>> & Told;
type Told = Answer<'iadsConsentDashboard/consentList'>[number];

type BankCode = keyof typeof linkableBanks;

const flow = 'HK_IADS_CN_FLOW_CONSENTS';
/** Days for which a customer agrees at a time. */
const term = 90;

/**
 * The id comes from bank and day, so another consent for the same bank on the same day takes the
 * first one's place in the map.
 */
const consent = (bankCode: BankCode, consentDate: Day): IadsConsent => ({
  consentId: `IC-${bankCode}-${consentDate}`,
  bankCode,
  consentDate,
  expiryDate: addDays(consentDate, term),
});

/**
 * The expiry day itself still counts.
 */
const isActive = ({ expiryDate, revokedDate }: IadsConsent) => !revokedDate && expiryDate >= today();

/** What the bank may read by this consent. */
function accountsBy(call: Call, { bankCode }: IadsConsent): IadsConsent['accounts'] {
  // A bank that reports no products gives an empty list.
  const { products = [], currencyCode } = heldAt(call, bankCode as BankCode);
  return products.map(({ productName, displayAccountNumber, balance }) => ({
    productName,
    displayAccountNumber,
    currencyCode,
    balance,
  }));
}

/** What the customer has agreed to at other banks, by the consent's id. */
const consentsOf = remember((customer: Customer) => {
  // With a term of 90 days, the consent from day -72 runs to day 18 and the one from day -130
  // ended on day -40. So the two cover both lists, one in force and one in the archive.
  const earlier = isNewcomer(customer)
    ? []
    : [consent('northgate', fromFirstDay(-72)), consent('harbour-savings', fromFirstDay(-130))];
  return new Map(earlier.map((one) => [one.consentId, one]));
});

/** A customer on his way to another bank. */
interface Errand {
  readonly customer: Customer;
  readonly bankCode: BankCode;
  /** The consent that he renews. */
  readonly renewed?: IadsConsent;
  /** What he has said there. */
  answer?: IadsConsent | 'refused';
}

/** By the id that the other bank is told. */
const errands = new Map<string, Errand>();
/**
 * Wrapped in an object so that a newer errand can take the place of the last one.
 */
const latestOf = remember((_: Customer): { errand?: Errand } => ({}));

function begin({ customer, body }: ServiceCall, renewed?: IadsConsent) {
  const { bankCode } = body;
  if (
    typeof bankCode !== 'string' ||
    !Object.hasOwn(linkableBanks, bankCode) ||
    body['flowIdentifier'] !== flow
  )
    throw new Refusal('UNKNOWN_BANK', 'We have no connection to this bank.');
  const errand: Errand = { customer, bankCode: bankCode as BankCode, renewed };
  const id = randomUUID();
  // Kept twice: by id for the pages of the other bank, which get nothing but the request id, and
  // by customer for resultOf, which reports on the newest one.
  errands.set(id, errand);
  latestOf(customer).errand = errand;
  return { redirectUrl: `/partner-bank/consent?request=${id}` };
}

/** The consent that the address names, if it is in force and with the bank that the request names. */
function named({ customer, uri: [id = ''], body }: ServiceCall): IadsConsent {
  const known = consentsOf(customer).get(id);
  // The bank in the body must match, as begin takes the bank of a renewal from there and not from
  // the consent.
  if (!known || !isActive(known) || known.bankCode !== body['bankCode'])
    throw new Refusal('NO_CONSENT', 'This consent has ended already.');
  return known;
}

function agree({ customer, bankCode, renewed }: Errand): IadsConsent {
  // A renewal keeps the old id, so it replaces the entry instead of adding one. The term starts
  // anew today: with 18 days left he has 90 afterwards, not 108.
  const agreed = { ...consent(bankCode, today()), ...(renewed && { consentId: renewed.consentId }) };
  consentsOf(customer).set(agreed.consentId, agreed);
  return agreed;
}

function resultOf({ customer }: Call): Answer<'iadsConsentDashboard/consentResult'> {
  const { errand } = latestOf(customer);
  if (!errand) return {};
  const { bankCode, renewed, answer } = errand;
  const told = { bankCode, isRenewed: renewed !== undefined };
  if (!answer) return { ...told, consentStatus: 'PENDING' };
  if (answer === 'refused') return { ...told, consentStatus: 'REFUSED' };
  const { expiryDate } = answer;
  // On the day of agreeing consentDays is 90, and it shrinks from then on.
  return { ...told, consentStatus: 'ACTIVE', expiryDate, consentDays: daysBetween(today(), expiryDate) };
}

/** A page of the other bank. Whoever has answered there can't do so again. */
function atOtherBank(request: Request, show: (errand: Errand, id: string) => readonly [string, ...string[]]) {
  const id = new URL(request.url).searchParams.get('request') ?? '';
  const errand = errands.get(id);
  // An unknown id and an answered one get the same page, and show isn't called. As the callbacks
  // for yes and no set the answer, an errand takes one answer at most.
  if (!errand || errand.answer) return partnerPage('Consents', 'This request has been answered already.');
  return partnerPage(linkableBanks[errand.bankCode], ...show(errand, id));
}

const backToApp = link('/?link=LUMORA_IADS_RETURN', 'Back to Quenlo');

/** Customers see here what they have at other banks, and let others see what they have here. */
export const dataSharing: Answers = {
  markets: {
    HK: {
      featureRules: {
        isPS_IADS_Signon_check: true,
        ...Object.fromEntries(Object.keys(linkableBanks).map((bankId) => [`IADS_Enable_${bankId}`, true])),
      },
    },
  },
  ways: [
    { group: 'Services', label: 'Data sharing', key: 'LUMORA_IADS', shows: 'Data sharing', markets: ['HK'] },
  ],
  services: {
    'iadsConsentDashboard/consentList': (call) => {
      const { customer, query } = call;
      if (query.get('modality') !== flow) throw new Refusal('UNKNOWN_FLOW', 'There are no such consents.');
      const consents = [...consentsOf(customer).values()];
      // A status other than 'archived', or none, gets the consents in force. Accounts are looked
      // up for these alone, since an ended consent no longer lets the bank read them.
      return query.get('status') === 'archived'
        ? consents.filter((one) => !isActive(one))
        : consents.filter(isActive).map((one) => ({ ...one, accounts: accountsBy(call, one) }));
    },
    'iadsConsentDashboard/consentRevoke': (call) => {
      const ended = { ...named(call), revokedDate: today() };
      // The entry stays under its id with the revokedDate, which moves it to the archive.
      consentsOf(call.customer).set(ended.consentId, ended);
      return { revokedDate: ended.revokedDate };
    },
    'iadsConsentDashboard/consentRenewCreate': (call) => begin(call, named(call)),
    'iadsConsentDashboard/consentCreate': (call) => {
      // Ended consents don't count, so a bank can be linked again later; one still in force goes
      // through consentRenewCreate.
      const linked = [...consentsOf(call.customer).values()].filter(isActive);
      if (linked.some(({ bankCode }) => bankCode === call.body['bankCode']))
        throw new Refusal('LINKED_ALREADY', 'This bank is linked already.');
      return begin(call);
    },
    'iadsConsentDashboard/consentResult': resultOf,
  },
  documents: {
    '/partner-bank/consent': (request) =>
      atOtherBank(request, (_, id) => [
        `May Quenlo see your accounts here for ${term} days?`,
        link(`/partner-bank/agreed?request=${id}`, 'I agree'),
        link(`/partner-bank/refused?request=${id}`, "I don't agree"),
      ]),
    '/partner-bank/agreed': (request) =>
      atOtherBank(request, (errand) => {
        // agree stores the consent and returns it, and resultOf reads the expiry from this answer.
        errand.answer = agree(errand);
        return ['Thank you. Quenlo can see your accounts now.', backToApp];
      }),
    '/partner-bank/refused': (request) =>
      atOtherBank(request, (errand) => {
        // Leaves the consents alone, so a refused renewal doesn't end the consent that was to be
        // renewed.
        errand.answer = 'refused';
        return ['Quenlo will not see your accounts.', backToApp];
      }),
    '/public/data-sharing-terms.pdf': () =>
      pdfOf('Terms for shared data', [
        'We ask the other bank for your data on your behalf, and only for as long as you have agreed.',
        'We show them to you alone, and delete them once you stop sharing.',
      ]),
    '/public/data-rights.pdf': () =>
      pdfOf('Your rights over your data', [
        'You can stop sharing at any time, without giving a reason.',
        'You can ask each company what it knows of you, and have it deleted.',
      ]),
  },
};
