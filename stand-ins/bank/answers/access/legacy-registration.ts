import type { Answers, FormCall, FormStep, Visitor } from '#stand-ins/bank/answer';
import { cardOf, type Customer, holderOf } from '#stand-ins/bank/books/customers';
import { cardPrint } from '#stand-ins/bank/books/card-print';
import { askForCode } from '#stand-ins/bank/code-by-message';
import { checkNewPassword, newcomer } from '#stand-ins/bank/credentials';
import { recognised } from '#stand-ins/bank/recognised';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';
import { stepsBy } from '#stand-ins/bank/steps';

/** What a registration has come to. */
const progress = remember(
  (): { customer?: Customer; cardNumber?: string; hasPartnerCard?: boolean; password?: string } => ({}),
);

/** Of the card of `demo` that a partner brings out with the bank. */
const partnerCardNumber = '4000000000005566';
/** Of the card that somebody else has had made out to `demo`. */
const addOnCardNumber = '4000000000000101';

const card = { fieldId: 'CARDNO', label: 'Card number' };
const birth = { fieldId: 'DOB', label: 'Date of birth' };

const offer = {
  transID: 'registration',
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
        { fieldId: 'ZIPCODE', label: 'Postcode' },
        { fieldId: 'SSNNO', label: 'Tax number' },
      ],
    },
    {
      fieldGroupKey: 'CREDITCARDA',
      fieldList: [card, birth, { fieldId: 'SECURITYWORD', label: 'Security word' }],
    },
  ],
};

const questions = {
  transID: 'securityQuestions',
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

const partnerCards = {
  transID: 'multiCardActivation',
  OtherCardList: [
    { cardUuid: 'partner-1', cardName: 'Partner Card ••••7301', emailId: 'k••@example.com' },
    { cardUuid: 'partner-2', cardName: 'Partner Card ••••7302', emailId: '' },
  ],
};

/** By what the customer did; the flow begins without a deed. */
const steps: Readonly<Record<string, FormStep<Visitor>>> = {
  '': (call) => (call.fields['status'] === 'crdaInAppUser' ? takeUpNewcomer(call) : offer),
  displaySecHint: () => ({ transID: 'securityHint', secHintMessage: 'Where ships are safe' }),
  accDetailsValidate: recognise,
  credentials: takePassword,
  questions: ({ flow }) => (progress(flow).hasPartnerCard ? partnerCards : { transID: 'terms' }),
  partnerCards: () => ({ transID: 'grantOnlineAccess' }),
  grantAccess: () => ({ transID: 'terms' }),
  enroll({ flow, fields }) {
    const { customer, cardNumber, password } = progress(flow);
    if (!customer || !password) throw new Refusal('NO_PASSWORD', 'Please choose a password first.');
    customer.password = password;
    customer.isRegistered = true;
    const card = cardOf(customer, cardNumber);
    if (fields['activateCard'] === 'true' && card?.status === 'inactive') card.status = 'active';
    return { transID: 'registered' };
  },
};

/** His card has shown who he is. */
function takeUpNewcomer({ flow, session }: FormCall<Visitor>): object {
  const { customer } = newcomer(session.visit);
  if (!customer) throw new Refusal('NO_CARD', 'Please activate your card first.');
  progress(flow).customer = customer;
  return { transID: 'registration', activeUserId: customer.userId };
}

function recognise(call: FormCall<Visitor>): object {
  const { flow, fields } = call;
  const named = fields['CARDNO'] === addOnCardNumber ? addOnHolder(call) : ownHolder(call);
  const customer = recognised(call, fields['DOB'] === named?.bornOn ? named : undefined);
  return askForCode({ ...call, customer }, () => {
    const { CARDNO: cardNumber } = fields;
    Object.assign(progress(flow), {
      customer,
      cardNumber,
      hasPartnerCard: cardNumber === partnerCardNumber,
    });
    return { transID: 'credentials', activeUserId: customer.userId };
  });
}

function ownHolder({ customers, fields, secret }: FormCall<Visitor>): Visitor {
  const holder = holderOf(customers, fields['CARDNO']);
  if (!holder || secret('CVV') !== cardPrint.cvv) return undefined;
  return fields['ZIPCODE'] === holder.contact.postcode || fields['SSNNO'] === holder.taxNumber
    ? holder
    : undefined;
}

const addOnHolder = ({ customers, secret }: FormCall<Visitor>): Visitor =>
  customers.find(({ userId, securityWord }) => userId === 'demo' && secret('SECURITYWORD') === securityWord);

function takePassword({ flow, secret }: FormCall<Visitor>): object {
  if (!progress(flow).customer) throw new Refusal('NO_CARD', 'Please tell us about your card first.');
  const password = secret('regNewPassword');
  checkNewPassword(password);
  progress(flow).password = password;
  return questions;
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
    pages: {
      regform: {
        action: 'QVJ/reg/regform.action',
        formName: 'registrationForm',
        transitions: [{ name: 'registration', view: 'kettro-regform' }],
        step: stepsBy(steps),
      },
    },
  },
};
