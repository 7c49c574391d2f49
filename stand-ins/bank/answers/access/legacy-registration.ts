import type { Answers, FormCall, FormStep } from '#stand-ins/bank/answer';
import { cardHolder } from '#stand-ins/bank/card-holder';
import { askForCode, withCodes } from '#stand-ins/bank/code-by-message';
import { checkNewPassword, credentials } from '#stand-ins/bank/credentials';
import { customer } from '#stand-ins/bank/customer';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/** What a registration has come to. */
const progress = remember((): { isRecognised: boolean; hasPartnerCard: boolean; password: string } => ({
  isRecognised: false,
  hasPartnerCard: false,
  password: '',
}));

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
    { cardUuid: 'partner-1', cardName: 'Partner Card •••• 7301', emailId: 'k••@example.com' },
    { cardUuid: 'partner-2', cardName: 'Partner Card •••• 7302', emailId: '' },
  ],
};

/** By what the customer did; the flow begins without a deed. */
const steps: Readonly<Record<string, FormStep>> = {
  '': () => offer,
  displaySecHint: () => ({ secHintMessage: 'Where ships are safe' }),
  accDetailsValidate: recognise,
  credentials: takePassword,
  questions: ({ flow }) => (progress(flow).hasPartnerCard ? partnerCards : {}),
  partnerCards: () => ({ transID: 'grantOnlineAccess' }),
  grantAccess: () => ({}),
  enroll({ session, flow }) {
    const { password } = progress(flow);
    if (!password) throw new Refusal('NO_PASSWORD', 'Please choose a password first.');
    credentials(session).password = password;
    return {};
  },
};

const proceed = withCodes((call) => {
  const step = Object.hasOwn(steps, call.event) ? steps[call.event] : undefined;
  if (!step) throw new Refusal('NO_SUCH_STEP', 'We cannot do this here. Please start again.');
  return step(call);
});

function recognise(call: FormCall): object {
  const { flow, fields, secret } = call;
  const isOwn =
    [cardHolder.cardNumber, cardHolder.partnerCardNumber].includes(fields['CARDNO'] ?? '') &&
    secret('CVV') === cardHolder.cvv &&
    (fields['ZIPCODE'] === cardHolder.postcode || fields['SSNNO'] === cardHolder.taxNumber);
  const isAddOn =
    fields['CARDNO'] === cardHolder.addOnCardNumber && secret('SECURITYWORD') === cardHolder.securityWord;
  if ((!isOwn && !isAddOn) || fields['DOB'] !== cardHolder.bornOn)
    throw new Refusal('CARD_NOT_RECOGNISED', "These details don't match our records. Please check them.");
  const hasPartnerCard = fields['CARDNO'] === cardHolder.partnerCardNumber;
  return askForCode(call, () => {
    Object.assign(progress(flow), { isRecognised: true, hasPartnerCard });
    return { activeUserId: customer.userId };
  });
}

function takePassword({ flow, secret }: FormCall): object {
  if (!progress(flow).isRecognised) throw new Refusal('NO_CARD', 'Please tell us about your card first.');
  const password = secret('regNewPassword');
  checkNewPassword(password);
  progress(flow).password = password;
  return questions;
}

/** The legacy pages' registration of customers who have no user id yet. */
export const legacyRegistration: Answers = {
  visitors: {
    pages: {
      regform: {
        action: 'QVJ/reg/regform.action',
        formName: 'registrationForm',
        transitions: [{ name: 'registration', view: 'kettro-regform' }],
        step: proceed,
      },
    },
  },
};
