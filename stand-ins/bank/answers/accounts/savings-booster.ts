/*
 * Works out what the booster gives on a customer's savings. The tracker shows this month's rate,
 * the rate within reach and how each criterion stands, and the history shows past months followed
 * by the current one. Both first find the boosted account, or refuse, and then read the standings.
 * Nothing is stored between calls, so the answers follow the books.
 */
import type Big from 'big.js';
import type { Answer } from '#bank/calls';
import { addMonths, type Day, daysBetween, monthOf, showDay, today } from '#base/days';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText } from '#stand-ins/bank/books/amounts';
import { assetsIn } from '#stand-ins/bank/books/concentration';
import { policiesOf } from '#stand-ins/bank/books/policies';
import type { Account } from '#stand-ins/bank/books/records';
import {
  boostedAccount,
  boostedRate,
  type CriteriaCode,
  hasSeasonRate,
  isNewSaver,
  metIn,
  pastMonths,
  rateBy,
  rateOf,
  saveRate,
  seasonRate,
  type Standing,
  standingsOf,
  welcomeRate,
} from '#stand-ins/bank/books/savings-booster';
import { Refusal } from '#stand-ins/bank/refusal';

/** As the analytics call them. */
const labels: Readonly<Record<CriteriaCode, string>> = {
  PAYROL: 'payroll_credit',
  CRDSPN: 'card_spend',
  AUMBAL: 'total_balance',
  FXINVT: 'fx_investment',
  BASEIN: 'base_interest',
  INSURE: 'insurance',
  MORTGE: 'mortgage',
};

const season = { tacticalOfferName: 'Saving Season', tacticalInterestRate: seasonRate };

function accountIn(call: ServiceCall): Account {
  const account = boostedAccount(call.customer, call.market);
  if (!account) throw new Refusal('NO_ACCOUNT', 'You have no account that the booster works for.');
  return account;
}

/**
 * Counted from the month and not from today's date, so it is the same on every day of a month.
 * Locked criteria name it as the date they apply from, and the tracker counts its days left up to
 * it.
 */
const nextMonth = () => addMonths(monthOf(today()), 1);

function activity(call: ServiceCall, account: Account, standing: Standing) {
  const { customer, market } = call;
  const { currency: unit } = market;
  const { code, isMet, isOut, achieved, target, pending } = standing;
  const decimal = (amount: Big) => decimalText(amount, unit);
  // The optional parts are spread in, and spreading false or undefined adds no key. The progress
  // bar needs both amounts, but a Big of zero is an object and so counts as present: nothing
  // achieved still gives a bar. Pending money is compared with zero instead, so a pending zero is
  // left out. In the standing, isOut wins over isMet.
  return {
    criteriaCode: code,
    labelId: labels[code],
    interestRateLimit: rateBy(code, account),
    standing: isOut ? ('inactive' as const) : isMet ? ('qualified' as const) : ('notQualified' as const),
    subCondition: [
      isMet ? { outcome: 'UNLOCKED' as const } : { outcome: 'LOCKED' as const, applicableDate: nextMonth() },
    ],
    ...(achieved &&
      target && { progressBar: { unit, achieved: decimal(achieved), target: decimal(target) } }),
    ...(pending?.gt(0) && { authorizedAmount: decimal(pending) }),
    ...(code === 'AUMBAL' && {
      progressDetails: { unit, achievedAmount: decimal(assetsIn(customer.books, unit)) },
    }),
    ...(code === 'INSURE' && {
      completedItems: policiesOf(customer).map(({ productName, insurer, id }) => ({
        title: productName,
        tag: insurer,
        desc: id,
      })),
    }),
  };
}

function tracker(call: ServiceCall): Answer<'hysa/tracker'> {
  const { customer, market } = call;
  const account = accountIn(call);
  const standings = standingsOf(customer, market);
  const isNew = isNewSaver(customer, account);
  // Takes in criteria that are not met yet, since this is for the best rate that the customer
  // could reach.
  const possible = standings.filter(({ isOut }) => !isOut).map(({ code }) => code);
  // The season's rate is in the target even when it only starts next month. If rateOf gave 3, the
  // season 0.5 and the welcome 1, a new saver would see 4.5 and others 3.5.
  return {
    accountId: account.id,
    currentMonthInterestRate: boostedRate(customer, market, account).toFixed(),
    targetInterestRate: rateOf(possible, account)
      .plus(seasonRate)
      .plus(isNew ? welcomeRate : 0)
      .toFixed(),
    bonustInterestRateDetails: hasSeasonRate(customer) ? { currentMonth: season } : { nextMonth: season },
    ...(isNew && { welcomeBonusInterestRate: welcomeRate }),
    daysLeft: daysBetween(today(), nextMonth()),
    activities: standings.map((standing) => activity(call, account, standing)),
  };
}

const nameOf = (month: Day): string => showDay(month, 'MMM YYYY').toUpperCase();

function history(call: ServiceCall): Answer<'hysa/interestHistory'> {
  const { customer, market } = call;
  const account = accountIn(call);
  const standings = standingsOf(customer, market);
  // The rows come from today's standings for past months too. Only the outcome depends on the
  // month, by the codes that were reached in it.
  const criteria = (reached: readonly CriteriaCode[]) =>
    standings
      .filter(({ code, isOut }) => !isOut && code !== 'BASEIN')
      .map(({ code: criteriaCode }) => ({
        criteriaCode,
        interestRateLimit: rateBy(criteriaCode, account),
        outcome: reached.includes(criteriaCode) ? ('UNLOCKED' as const) : ('LOCKED' as const),
      }));
  const month = (reached: readonly CriteriaCode[]) => ({
    currencyCode: account.currency,
    boosterInterestRate: rateOf(reached, account).toFixed(),
    criteria: criteria(reached),
  });
  // The month is renamed to first because month is the function above.
  const before = pastMonths(customer, market, account).map(({ month: first, reached, hasSaved, earned }) => ({
    ...month(reached),
    month: nameOf(first),
    historyFlag: true,
    boosterInterestAmount: decimalText(earned, account.currency),
    save: { interestRate: saveRate, qualifiedIndicator: hasSaved },
  }));
  // BASEIN is taken out before the rate is worked out, so the base interest adds nothing to the
  // booster's rate. No interest is shown while the month still runs.
  const current = {
    ...month(metIn(standings).filter((code) => code !== 'BASEIN')),
    month: nameOf(monthOf(today())),
    historyFlag: false,
    boosterInterestAmount: '0',
    save: { interestRate: saveRate, qualifiedIndicator: false },
  };
  // Without a past month the current one is left out as well, so the count is 0 or at least 2, but
  // never 1.
  const monthlyTracker = before.length > 0 ? [...before, current] : [];
  return { numberOfMonths: monthlyTracker.length, monthlyTracker };
}

/** A better rate on savings for those who do more with the bank. */
export const savingsBooster: Answers = {
  ways: [
    {
      group: 'Accounts',
      label: 'Savings booster',
      key: 'SURGELLE',
      shows: 'Surgelle',
      markets: ['SG'],
    },
    {
      group: 'Accounts',
      label: 'Interest on my savings',
      key: 'LUMORA_SURGELLE_HISTORY',
      shows: 'Interest history',
      markets: ['SG'],
    },
  ],
  services: {
    'hysa/tracker': tracker,
    'hysa/interestHistory': history,
  },
};
