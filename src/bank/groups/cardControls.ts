import { amount, flag, id, loose, maybe, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** From the first to the last of these days a card doesn't work abroad. Without a last one, that has no end. */
const days = { startDate: text, endDate: maybe(text) };

/** The most that a debit card pays: of that "NotPresent" is what it pays while nobody sees it. */
const amounts = {
  daily: maybe(amount),
  dailyNotPresent: maybe(amount),
  monthly: maybe(amount),
  monthlyNotPresent: maybe(amount),
  withdrawal: maybe(amount),
};

/** What customers settle of one card. */
export const cardControls = {
  /** A debit card pays nothing until it is unlocked. */
  'cards/lockDebitCard': { body: { cardId: text } },
  /** The card pays again. */
  'cards/unlockDebitCard': { body: { cardId: text } },

  /** Whether a card has yet to be introduced to the customer. It is new again once it has taken another's place. */
  'cards/firstSight': { body: { cardId: text }, reply: { value: loose } },
  /** He has seen it. */
  'cards/seen': { body: { cardId: text } },

  /** From when to when a card is locked abroad, now or later. */
  'cards/overseasLock': { body: { cardId: text }, reply: { locked: days } },
  /** Locks a card abroad, for some days or until the customer allows it again. */
  'cards/lockOverseas': { body: { cardId: text, ...days } },
  /** Ends a card's lock abroad. */
  'cards/allowOverseas': { body: { cardId: text } },

  /** The shops that have the card on file. */
  'cards/merchantTokens': {
    body: { cardId: text },
    reply: {
      tokens: [
        {
          merchantId: id,
          merchantName: text,
          /** It may charge the card. */
          isOn: loose,
        },
      ],
    },
  },
  /** Whether a shop that has the card on file may charge it. */
  'cards/turnMerchantToken': { body: { cardId: text, merchantId: text, isOn: flag } },

  /** What a debit card can pay in a day, and what cash machines give for it. */
  'debitCards/dailyLimits': {
    body: { cardId: text },
    reply: [{ kind: word('spending', 'withdrawal'), current: amount, maxLimit: amount }],
  },
  /** Changes one of a debit card's two limits. */
  'debitCards/updateDailyLimit': { body: { cardId: text, kind: text, amount } },

  /** The most that the customer's debit cards pay, and whether without contact: of all that are in use. */
  'cardnotpresent/Overseas_Settings': {
    reply: [
      {
        cardId: id,
        amounts,
        isContactless: loose,
        /** The most that can be chosen. Without it, the card has no such limit. */
        highest: amounts,
      },
    ],
  },
  /** Changes what a debit card pays at most, and whether without contact. What isn't named stays as it is. */
  'cardnotpresent/updateFunctions': {
    body: {
      cardId: text,
      amounts,
      /** Limits that the card is to have no more. */
      removed: [text],
      isContactless: maybe(flag),
    },
  },

  /** The most that the customer's credit cards pay in a day unseen: of all that are in use. */
  'cardnotpresent/cardnotpresent': {
    reply: [
      {
        cardId: id,
        currency: text,
        creditLimit: amount,
        /** The most of a day. Missing: the credit limit alone counts. */
        dailyLimit: amount,
      },
    ],
  },
  /** Sets what a credit card pays in a day unseen, or lifts this limit. */
  'cardnotpresent/update': {
    body: { cardId: text, isOn: flag, dailyLimit: maybe(amount) },
  },

  /** Cards whose limit can be lowered for good. */
  'managecreditlimit/lowerableCards': {
    reply: [
      {
        cardId: id,
        currencyCode: text,
        creditLimit: amount,
        /** It covers what the customer owes. */
        leastLimit: amount,
      },
    ],
  },
  /** Lowers a card's credit limit for good. */
  'managecreditlimit/decrease': {
    body: { cardId: text, creditLimit: amount },
    /** What the bank has made of it. */
    reply: { creditLimit: amount },
  },
} as const satisfies ServiceRows;
