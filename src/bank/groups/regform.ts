import { id, maybe, text, word } from '../fields';
import { askedField } from '../records/asked-field';
import type { FormRows } from '../rows';

/** The registration's form goes along whole with each step, as far as the customer has filled it in. */
const entered = {
  fromForgotUser: word('Y'),
  preloginFlowStart: word('Y'),
  /** "true": the card is activated in the same go. */
  activateCard: text,
  /** The kind of card. */
  'iar-regSelList': maybe(text),

  /** By which he shows that the card is his: what the bank has asked for. Codes and PINs are encrypted. */
  CARDNO: maybe(text),
  CVV: maybe(text),
  CVV2: maybe(text),
  PIN: maybe(text),
  DOB: maybe(text),
  EXPDATE: maybe(text),
  ZIPCODE: maybe(text),
  SSNNO: maybe(text),
  SECURITYWORD: maybe(text),
  STC: maybe(text),

  /** How he wants to sign on. Passwords are encrypted. */
  email: maybe(text),
  confirmEmail: maybe(text),
  regNewPassword: maybe(text),
  regConfirmPassword: maybe(text),

  /** The questions that he has chosen, by their ids, and his answers: counted from 1. */
  'selectQuestion_*': maybe(text),
  'answer_*': maybe(text),
  selectHintQuestion_1: maybe(text),
  hintAnswer_1: maybe(text),

  /** Addresses of those who have a partner's card, too, by its `cardUuid`. */
  'mail-*': maybe(text),
};

const questions = [{ questionId: id, questionText: text }];

const chosenNext = {
  /** For each question that he has to choose, those among which he can. */
  securityQuestions: [questions],
  /** What can remind him of his security word. */
  hintList: questions,
};

/** The other cards of a partner's relationship: the addresses that are missing, or whether their holders may register, too. */
const partnerCards = {
  transID: word('multiCardActivation', 'grantOnlineAccess'),
  OtherCardList: [{ cardUuid: id, emailId: text }],
};

/** A card's holder gets a user id, in the legacy pages. Nothing counts before the last step. */
export const regform = {
  /** The kinds of cards, and what is asked of the holder of each. */
  'regform/ktro_reg_start': {
    '': {
      fields: { fromForgotUser: word('Y'), preloginFlowStart: word('Y') },
      reply: {
        cardKinds: [{ value: id, label: text }],
        /** What is asked of the holder of such a card. */
        fieldGroups: [{ fieldGroupKey: id, fieldList: [askedField] }],
      },
    },
  },
  'regform/ktro_reg_accDetailsValidate': {
    /** He has activated a card just now, by which the bank knows him. */
    '': { fields: { status: word('crdaInAppUser') }, reply: { activeUserId: text, ...chosenNext } },
    /** Checks what he has entered of his card, and tells him his user id. */
    accDetailsValidate: { fields: entered, reply: { activeUserId: text, ...chosenNext } },
  },
  /** Reminds him of his security word. */
  'regform/ktro_common_noForm': { displaySecHint: { reply: { secHintMessage: text } } },
  /** Takes his e-mail address and his password, and asks for the questions. */
  'regform/ktro_reg_credentials': { credentials: { fields: entered, reply: chosenNext } },
  /** Takes the questions that he has chosen, and his answers. */
  'regform/ktro_reg_questions': { questions: { fields: entered, reply: partnerCards } },
  /** Takes the addresses of those who have a partner's card, too. */
  'regform/ktro_reg_partnerCards': { partnerCards: { fields: entered, reply: partnerCards } },
  /** Lets the holders of a partner's cards register, too. */
  'regform/ktro_reg_grantAccess': { grantAccess: { fields: entered, reply: partnerCards } },
  /** The last step: he can sign on from now on. */
  'regform/ktro_reg_enroll': { enroll: { fields: entered } },
} as const satisfies FormRows;
