import { amount, flag, maybe, text, word } from '../fields';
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
  'cards/unlockDebitCard': { body: { cardId: text } },

  /** Whether a card has yet to be introduced to the customer. It is new again once it has taken another's place. */
  'cards/firstSight': { body: { cardId: text }, reply: { value: flag } },
  /** He has seen it. */
  'cards/seen': { body: { cardId: text } },

  /** The lock that holds, or will. */
  'cards/overseasLock': { body: { cardId: text }, reply: { locked: days } },
  'cards/lockOverseas': { body: { cardId: text, ...days }, refuses: ['NO_SUCH_DAYS'] },
  'cards/allowOverseas': { body: { cardId: text } },

  /** The shops that have the card on file. */
  'cards/merchantTokens': {
    body: { cardId: text },
    reply: {
      tokens: [
        {
          merchantId: text,
          merchantName: text,
          /** It may charge the card. */
          isOn: flag,
        },
      ],
    },
  },
  'cards/turnMerchantToken': { body: { cardId: text, merchantId: text, isOn: flag } },

  /** What a debit card can pay in a day, and what cash machines give for it. */
  'debitCards/dailyLimits': {
    body: { cardId: text },
    reply: [{ kind: word('spending', 'withdrawal'), current: amount, maxLimit: amount }],
  },
  'debitCards/updateDailyLimit': { body: { cardId: text, kind: text, amount } },

  /** Of all the customer's debit cards that are in use. */
  'cardnotpresent/Overseas_Settings': {
    reply: [
      {
        cardId: text,
        amounts,
        isContactless: flag,
        /** The most that can be chosen. Without it, the card has no such limit. */
        highest: amounts,
      },
    ],
  },
  'cardnotpresent/updateFunctions': { body: { cardId: text, amounts, isContactless: flag } },

  /** Of all the customer's credit cards that are in use. */
  'cardnotpresent/cardnotpresent': {
    reply: [
      {
        cardId: text,
        currency: text,
        creditLimit: amount,
        /** The most of a day. Missing: the credit limit alone counts. */
        dailyLimit: amount,
      },
    ],
  },
  'cardnotpresent/update': { body: { cardId: text, isOn: flag, dailyLimit: maybe(amount) } },

  /** Cards whose limit can be lowered for good. */
  'managecreditlimit/lowerableCards': {
    reply: [
      {
        cardId: text,
        currencyCode: text,
        creditLimit: amount,
        /** It covers what the customer owes. */
        leastLimit: amount,
      },
    ],
  },
  'managecreditlimit/decrease': {
    body: { cardId: text, creditLimit: amount },
    /** What the bank has made of it. */
    reply: { creditLimit: amount },
    refuses: ['NOT_LOWERABLE', 'OUT_OF_RANGE'],
  },
} as const satisfies ServiceRows;
