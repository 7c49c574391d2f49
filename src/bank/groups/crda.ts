import { id, maybe, number, text, word } from '../fields';
import { askedField } from '../records/asked-field';
import type { FormRows } from '../rows';

const card = {
  accountId: id,
  accountName: text,
  /** Masked. */
  accountNumber: text,
  cardType: word('CREDIT', 'DEBIT'),
  /** "inactive": it waits to be activated. Missing, the profile says it. */
  status: text,
  /** The days on which it pays out cash abroad. */
  from: text,
  to: text,
};

/** Each reply says by its `transID` which step comes next, and brings what that shows. */
const next = {
  transID: text,
  /** What the holder is asked. */
  fieldList: [askedField],
  /** The one that he has chosen. */
  card,
  cardList: [card],
  /** Those of a partner, which can be activated together. */
  listofCostcoCards: [card],

  /** For visitors: the ids under which the holder can sign on. */
  userIdList: [text],

  /** The card that pays out cash abroad: how many days can follow on the first. */
  cardNo: text,
  maxDays: number,
  /** The event that drops them, under the name that `eiName` gives. */
  _eventId: text,
};

/** The card's id, or several with commas between. */
const cardNo = text;

/** Cards are activated, also for visitors, and pay out cash abroad: in the legacy pages. */
export const crda = {
  'crda/ktro_crda_landingPage': {
    /** Begins an activation: customers choose a card, and visitors say which it is. */
    '': { reply: next },
    /** Whether it is a new card. */
    cardCheck: { fields: { CARDNO: text }, reply: next },
    /** Reminds the holder of his security word. */
    crdasecurityhintLink: { fields: { CARDNO: text }, reply: { secHintMessage: text } },
    /** What the bank has asked for. The security code is encrypted. */
    cardDetails: {
      fields: {
        CARDNO: maybe(text),
        CVV: maybe(text),
        NAME: maybe(text),
        BILLINGZIP: maybe(text),
        ZIPCODE: maybe(text),
        SSNTXN: maybe(text),
        SECURITYWORD: maybe(text),
        EXPDATE: maybe(text),
      },
      reply: next,
    },
    /** The new PIN, twice and encrypted. */
    crdtpostpinValidate: { fields: { PIN: text, REENTERPIN: text }, reply: next },
    /** Which cards of a partner are activated together. */
    partnerCards: { fields: { cardNo }, reply: next },
    /** Activates what the holder has looked at. */
    confirmActivation: { reply: next },

    /** The cards that can pay out cash abroad. */
    cardList: { reply: next },
    /** When the card pays out cash abroad. */
    cardAbroad: { fields: { cardNo }, reply: next },
    /** The card pays out cash abroad on the days that he has looked at. */
    confirmSchedule: { reply: { card } },
  },
  /** Compares the date, as "0829", with the one on the card. */
  'crda/ktro_crda_crdaExpDateContinue': {
    crdtExpirydatevalidate: { fields: { EXPIRYDATE: text }, reply: next },
  },
  /** Activates the card of the list, or several. The bank may want to know more first. */
  'crda/ktro_crda_crdaExpDateActivation': {
    PostExpirydatedetails: { fields: { cardNo, status: word('A') }, reply: next },
  },
  /** The days that he wants, for him to look at once more. */
  'crda/ktro_crda_actOrdeactCard': {
    overseasRecap: {
      fields: {
        cardNo,
        status: word('A'),
        cardType: maybe(text),
        startDate: text,
        endDate: text,
      },
      reply: next,
    },
  },
  /** Drops the days: the card pays out no cash abroad. */
  'crda/ktro_crda_scheduleCancelAccess': {
    cancelSchedule: {
      fields: { cardNo, status: word('D'), cardType: maybe(text), cancelFlag: word('TRUE') },
      reply: { card },
    },
  },
} as const satisfies FormRows;
