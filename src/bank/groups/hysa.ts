import { amount, loose, number, text, word } from '../fields';
import type { ServiceRows } from '../rows';

const criteriaCode = word('PAYROL', 'CRDSPN', 'AUMBAL', 'FXINVT', 'BASEIN', 'INSURE', 'MORTGE');
const outcome = word('UNLOCKED', 'LOCKED');

/** For nothing but having the account. */
const bonus = { tacticalOfferName: text, tacticalInterestRate: amount };

/** Savings that earn more the more a customer does with the bank. All rates are in percent a year. */
export const hysa = {
  /** What the account earns this month, and what would have it earn more. */
  'hysa/tracker': {
    reply: {
      accountId: text,
      /** With all that is unlocked. */
      currentMonthInterestRate: amount,
      /** What the account can earn at most. */
      targetInterestRate: amount,
      bonustInterestRateDetails: { currentMonth: bonus, nextMonth: bonus },
      /** For those who are new to the account. */
      welcomeBonusInterestRate: amount,
      /** Until the month ends. */
      daysLeft: number,
      activities: [
        {
          criteriaCode,
          /** As the analytics call it. */
          labelId: text,
          interestRateLimit: amount,
          /** "inactive": this customer can't do it. */
          standing: word('qualified', 'notQualified', 'inactive'),
          progressBar: { unit: text, achieved: amount, target: amount },
          /** Card payments that count once they are posted. */
          authorizedAmount: amount,
          /** What he has at the bank. */
          progressDetails: { unit: text, achievedAmount: amount },
          /** From that day on the better rate counts. */
          subCondition: [{ outcome, applicableDate: text }],
          /** Insurance that he has. */
          completedItems: [{ title: text, tag: text, desc: text }],
        },
      ],
    },
    refuses: ['NO_ACCOUNT'],
  },

  /** What it has earned, month by month. */
  'hysa/interestHistory': {
    reply: {
      /** 0: there is none. */
      numberOfMonths: number,
      /** The earliest first. */
      monthlyTracker: [
        {
          /** Such as "JAN 2026". */
          month: text,
          /** False: its interest has not been paid yet. */
          historyFlag: loose,
          currencyCode: text,
          /** What the booster has paid. */
          boosterInterestAmount: amount,
          boosterInterestRate: amount,
          /** For whoever has put something aside. */
          save: { interestRate: amount, qualifiedIndicator: loose },
          criteria: [{ criteriaCode, interestRateLimit: amount, outcome }],
        },
      ],
    },
    refuses: ['NO_ACCOUNT'],
  },
} as const satisfies ServiceRows;
