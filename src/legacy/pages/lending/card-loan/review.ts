/*
 * Turns a reviewed loan into the labelled rows that both the last look and the result show. Being
 * built from the same review, the two can't differ.
 */
import { fillIn } from '#base/text';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { money, percent, type Review } from './flow';
import { texts } from './texts';

/**
 * The first due date and the premium come from the bank's reply alone. Without insurance there are
 * nine rows; an insurance text that isn't empty makes it eleven.
 */
export const factsOf = (loan: Review) => [
  { label: texts.amount, value: money(loan.amount) },
  { label: texts.card, value: loan.cardName },
  { label: texts.payout, value: loan.payout },
  { label: texts.duration, value: fillIn(texts.months, { months: loan.months }) },
  { label: texts.instalment, value: money(loan.instalment) },
  { label: texts.firstDue, value: dayLabel(loan.firstDueOn) },
  { label: texts.rate, value: fillIn(texts.aYear, { rate: percent(loan.rate) }) },
  { label: texts.total, value: money(loan.total) },
  { label: texts.purpose, value: loan.purpose },
  ...(loan.insurance
    ? [
        { label: texts.insurance, value: loan.insurance },
        { label: texts.paidOnce, value: money(loan.premium) },
      ]
    : []),
];
