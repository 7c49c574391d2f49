import { amount, id, loose, number, oneOrMore, text } from '../fields';
import type { ServiceRows } from '../rows';

const bonusProgram = {
  bonusProgramCode: text,
  bonusProgramDescription: id,
  /** The last day on which it holds. */
  bonusProgramEndDate: text,
};

/** What has come back for purchases, the latest first. */
const moneyBack = {
  currencyCode: text,
  entries: [{ transactionReferenceId: text, transactionDate: text, merchantName: text, amount }],
};

/** What debit cards earn: points in bonus programmes, and money that comes back. */
export const debitRewards = {
  /** The customer's debit cards that pay in shops, with their points. */
  'debitRewards/cardListing': {
    reply: {
      cards: [
        {
          cardId: text,
          /** Whose card it is, and what is printed on it: its picture is named so. */
          organization: text,
          logo: text,
          displayCardNumber: id,
          displayBonusProgramEligibleFlag: loose,
          balancePoints: number,
        },
      ],
    },
  },

  /** The programmes in which a card collects points, has done so, or could. */
  'debitRewards/bonusPrograms': {
    body: { cardId: text },
    reply: {
      currentMonthTotalPointBalance: number,
      lastMonthTotalPointBalance: number,
      activeBonusPrograms: [bonusProgram],
      inactiveBonusPrograms: [bonusProgram],
      /** Those that the card can join, and how many of them. For some cards it is the bare list, of which each can be joined. */
      newBonusProgram: oneOrMore({
        ...bonusProgram,
        bonusPrograms: [bonusProgram],
        maxAllowedCategories: number,
      }),
    },
  },

  /** The card joins these programmes. */
  'debitRewards/addBonusPrograms': {
    body: { cardId: text, bonusProgramCodes: [text] },
    refuses: ['enrollmentFailed'],
  },

  /** How a card's points have come and gone, the latest first. */
  'debitRewards/pointsHistory': {
    body: { cardId: text },
    reply: {
      earnings: [
        {
          transactionReferenceId: text,
          transactionDate: text,
          transactionDescription: text,
          /** How many times the usual points. */
          bonusMultiplier: number,
          earnedPoints: number,
        },
      ],
      redemptions: [
        {
          transactionReferenceId: text,
          transactionDate: text,
          itemCode: text,
          itemName: text,
          redeemedPoints: number,
        },
      ],
    },
  },

  /** What shops give back at once: on this card, else on the first. With an empty list, the customer has none that pays in shops. */
  'debitRewards/instantCashback': {
    body: { cardId: text },
    reply: {
      cardId: text,
      cards: [{ cardId: id, displayCardNumber: text }],
      /** Shops that give it. */
      offers: [{ merchantName: id, percent: number, site: text }],
      ...moneyBack,
    },
  },

  /** What the card itself gives back. */
  'debitRewards/rebateAccount': {
    /** 1: he is in the programme, 2: it is not for him. */
    reply: { accountStatusId: number, ...moneyBack },
  },
} as const satisfies ServiceRows;
