/*
 * Registers customers step by step and gathers what they enter under the flow. The customer is
 * settled first, either by card details and a code or as a newcomer whose card was activated in
 * the same visit. Password, security word and partners' addresses follow, and nothing of these
 * touches the customer's record until `enroll` writes them in one go. Steps that come too early
 * are refused where they need the customer or the password.
 */
import { maskContactEmail } from '#base/text';
import type { Answers, FormCall, Visitor } from '#stand-ins/bank/answer';
import {
  cardOf,
  type Customer,
  holderOf,
  userIdOf,
  usualHint,
  writeTo,
} from '#stand-ins/bank/books/customers';
import { cardPrint } from '#stand-ins/bank/books/card-print';
import { askForCode } from '#stand-ins/bank/code-by-message';
import { checkNewPassword, newcomer } from '#stand-ins/bank/credentials';
import { hasPostcodes, type Market } from '#stand-ins/bank/markets';
import { isSameWord, recognised } from '#stand-ins/bank/recognised';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/** What a registration has come to. */
interface Progress {
  /**
   * Set by `recognise` within the code's callback, or by `takeUpNewcomer`. The password step
   * refuses to go on without it.
   */
  customer?: Customer;
  /**
   * Noted only by `recognise`. A newcomer has none here, so he isn't led to the partners' cards.
   */
  cardNumber?: string;
  password?: string;
  /** Gets the user id in full. */
  email?: string;
  /** By which the bank knows him from now on. */
  word?: Pick<Customer, 'securityWord' | 'securityHint'>;
  /** Of those who may then register, too. */
  partnerEmails?: readonly string[];
}

const progress = remember((): Progress => ({}));

/** Of the card of `demo` that a partner brings out with the bank. */
const partnerCardNumber = '4000000000005566';
/** Of the card that somebody else has had made out to `demo`. */
const addOnCardNumber = '4000000000000101';

const card = { fieldId: 'CARDNO', label: 'Card number' };
const birth = { fieldId: 'DOB', label: 'Date of birth' };

const address = [
  { fieldId: 'ZIPCODE', label: 'Postcode' },
  { fieldId: 'SSNNO', label: 'Tax number' },
];

/**
 * Each group's key repeats the value of a card kind, which ties the two lists together. Postcode
 * and tax number are asked for only in markets with postcodes, the same condition by which
 * `ownHolder` checks them.
 */
const offerIn = (market: Market) => ({
  cardKinds: [
    { value: 'CREDITCARDP', label: 'My own card' },
    { value: 'CREDITCARDA', label: "A card on somebody else's account" },
  ],
  fieldGroups: [
    {
      fieldGroupKey: 'CREDITCARDP',
      fieldList: [
        card,
        { fieldId: 'CVV', label: 'Security code' },
        birth,
        ...(hasPostcodes(market) ? address : []),
      ],
    },
    {
      fieldGroupKey: 'CREDITCARDA',
      fieldList: [
        card,
        { fieldId: 'EXPDATE', label: 'Valid until' },
        birth,
        { fieldId: 'SECURITYWORD', label: 'Security word' },
      ],
    },
  ],
});

/**
 * `takeWord` looks the chosen hint up in `hintList` by its id and stores the hint's text, so an id
 * that isn't listed there is refused.
 */
const questions = {
  securityQuestions: [
    [
      { questionId: 'q-1', questionText: 'What was the name of your first school?' },
      { questionId: 'q-2', questionText: 'In which town did your parents meet?' },
    ],
    [
      { questionId: 'q-3', questionText: 'What was your first pet called?' },
      { questionId: 'q-4', questionText: 'Which street did you grow up in?' },
    ],
  ],
  hintList: [
    { questionId: 'h-1', questionText: 'A place by the sea' },
    { questionId: 'h-2', questionText: 'A name from a book' },
  ],
};

/**
 * An empty address is one that the bank doesn't know and that the customer may enter.
 */
const partners = [
  { cardUuid: 'partner-1', email: 'kim@example.com' },
  { cardUuid: 'partner-2', email: '' },
];
/**
 * The full address is taken out before the rest is spread, so that only its masked form leaves the
 * bank.
 */
const partnerCards = {
  transID: 'multiCardActivation' as const,
  OtherCardList: partners.map(({ email, ...card }) => ({
    ...card,
    emailId: maskContactEmail(email),
  })),
};

function takeAddresses({ flow, fields }: FormCall<Visitor>) {
  // An address on record wins over what was entered. For partner-2 the field "mail-partner-2" is
  // read; if it isn't there, the entry stays empty and `enroll` passes over it.
  progress(flow).partnerEmails = partners.map(
    ({ cardUuid, email }) => email || (fields[`mail-${cardUuid}`] ?? ''),
  );
  return { transID: 'grantOnlineAccess' } as const;
}

/**
 * Writes what the flow has gathered into the customer's own record. Security word, e-mail address
 * and partners are optional; customer and password aren't.
 */
function enroll({ flow, fields }: FormCall<Visitor>) {
  const { customer, cardNumber, password, email, word, partnerEmails = [] } = progress(flow);
  if (!customer || !password) throw new Refusal('NO_PASSWORD', 'Please choose a password first.');
  // Spreading an absent `word` adds nothing, so a customer who has skipped that step keeps the
  // word and hint he had.
  Object.assign(customer, { ...word, password, isRegistered: true });
  const card = cardOf(customer, cardNumber);
  // Only a card that is still inactive changes; with any other status it stays as it is, even if
  // the customer asks for it.
  if (fields['activateCard'] === 'true' && card?.status === 'inactive') card.status = 'active';
  // Without an entry the address on record stays, and no message with the user id goes out.
  if (email) {
    customer.contact.email = email;
    writeTo(customer, email, 'USER_ID', { userId: userIdOf(customer) });
  }
  for (const one of partnerEmails) if (one) writeTo(customer, one, 'ONLINE_ACCESS');
  return {};
}

/** His card has shown who he is. */
function takeUpNewcomer({ flow, session }: FormCall<Visitor>) {
  // Found by the visit, not by the flow, because the card was activated before this flow began. No
  // code is asked for here.
  const { customer } = newcomer(session.visit);
  if (!customer) throw new Refusal('NO_CARD', 'Please activate your card first.');
  progress(flow).customer = customer;
  return { activeUserId: userIdOf(customer) };
}

function recognise(call: FormCall<Visitor>): object {
  const { flow, fields } = call;
  // The card number alone decides which proof is asked for: the security word for the add-on card,
  // the security code and address for the others.
  const named = fields['CARDNO'] === addOnCardNumber ? knownByWord(call) : ownHolder(call);
  // A wrong birthday, card or proof all become undefined, so `recognised` is told only that nobody
  // fits.
  const customer = recognised(call, fields['DOB'] === named?.bornOn ? named : undefined);
  return askForCode({ ...call, customer }, () => {
    // Done in the callback, so that the flow doesn't know the customer while the code is still
    // open.
    Object.assign(progress(flow), { customer, cardNumber: fields['CARDNO'] });
    return { activeUserId: userIdOf(customer) };
  });
}

function ownHolder({ customers, market, fields, secret }: FormCall<Visitor>): Visitor {
  const holder = holderOf(customers, fields['CARDNO']);
  if (!holder || secret('CVV') !== cardPrint.cvv) return undefined;
  // Where the market has postcodes, either the postcode or the tax number is enough; elsewhere
  // this step lets everyone through.
  const isAtHome =
    !hasPostcodes(market) ||
    isSameWord(fields['ZIPCODE'], holder.contact.postcode) ||
    fields['SSNNO'] === holder.taxNumber;
  return isAtHome ? holder : undefined;
}

const addOnHolder = (customers: readonly Customer[]): Visitor =>
  customers.find(({ userId }) => userId === 'demo');

function knownByWord({ customers, fields, secret }: FormCall<Visitor>): Visitor {
  const holder = addOnHolder(customers);
  // Turns month and year into the form of the printed date: "09/27" and "0927" both become
  // "2027-09". An absent field stays undefined and doesn't match.
  const isPrinted = cardPrint.expiry === fields['EXPDATE']?.replace(/(..)\/?(..)/, '20$2-$1');
  return isPrinted && isSameWord(secret('SECURITYWORD'), holder?.securityWord) ? holder : undefined;
}

function takePassword({ flow, fields, secret }: FormCall<Visitor>) {
  if (!progress(flow).customer) throw new Refusal('NO_CARD', 'Please tell us about your card first.');
  const password = secret('regNewPassword');
  // Checked now, while the customer can still choose another: `enroll` stores it without a further
  // check.
  checkNewPassword(password);
  Object.assign(progress(flow), { password, email: fields['email'] });
  return questions;
}

function takeWord({ flow, fields }: FormCall<Visitor>) {
  const { selectHintQuestion_1: hintId, hintAnswer_1: securityWord } = fields;
  const hint = questions.hintList.find(({ questionId }) => questionId === hintId);
  if (!hint || !securityWord) throw new Refusal('NO_WORD', 'Please choose a security word and its hint.');
  progress(flow).word = { securityWord, securityHint: hint.questionText };
  // The word is kept before the flow branches, so the way through the partners' cards loses
  // nothing. Everyone else gets an empty reply.
  return progress(flow).cardNumber === partnerCardNumber ? partnerCards : {};
}

/** The legacy pages' registration of customers who have no user id yet. */
export const legacyRegistration: Answers = {
  ways: [
    {
      group: 'Getting started',
      label: 'Register',
      key: 'REGISTERLINK',
      isLegacy: true,
      shows: 'Register',
      visitor: 'only',
    },
  ],
  visitors: {
    forms: {
      'regform/ktro_reg_start': { '': ({ market }) => offerIn(market) },
      'regform/ktro_reg_accDetailsValidate': { '': takeUpNewcomer, accDetailsValidate: recognise },
      'regform/ktro_common_noForm': {
        // Answers before anyone is recognised, since the hint is meant to help with the security
        // word that `recognise` will ask for.
        displaySecHint: ({ customers }) => ({
          secHintMessage: addOnHolder(customers)?.securityHint ?? usualHint,
        }),
      },
      'regform/ktro_reg_credentials': { credentials: takePassword },
      'regform/ktro_reg_questions': { questions: takeWord },
      'regform/ktro_reg_partnerCards': { partnerCards: takeAddresses },
      'regform/ktro_reg_grantAccess': { grantAccess: () => ({}) },
      'regform/ktro_reg_enroll': { enroll },
    },
    pages: { regform: { action: 'QVJ/reg/regform.action', formName: 'registrationForm' } },
  },
};
