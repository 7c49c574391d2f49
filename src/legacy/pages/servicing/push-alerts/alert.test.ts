/*
 * Checks the rules of an alert without drawing any page: which steps its flags call for, how its
 * settings read in one line, and what survives when the bank's reply is read in. Most cases spread
 * a few overrides over one plain alert type, so a result can be traced to the flags or values its
 * row names.
 */
import { beforeEach, expect, it } from 'vitest';
import { readDecimal } from '#base/money';
import { loadRecord } from '#legacy/testing/record';
import {
  type Alert,
  alertIn,
  type AlertStep,
  type AlertType,
  fieldsOf,
  newAlert,
  stepBeside,
  summaryOf,
  watchesNothing,
} from './alert';

beforeEach(() => loadRecord({ currentBusinessId: 'RU' }));

/**
 * Every flag is off here, so an alert made from it has no facts to sum up and only two steps, the
 * first and the confirmation, until a row overrides something.
 */
const type: AlertType = {
  type: 'CCBalanceExceeds',
  alertType: 'High card balance',
  help: '',
  isAccountApplicable: false,
  freqDaysApplicable: false,
  notifyDaysApplicable: false,
  isAmountApplicable: false,
  currency: 'RUB',
  frequencies: [{ value: 'W', label: 'Every week' }],
  noOfDays: ['3', '7'],
};

it.each<[string, Partial<AlertType>, string]>([
  ['nothing', {}, ''],
  ['accounts', { isAccountApplicable: true }, 'psnccaccounts'],
  [
    'everything',
    {
      isAccountApplicable: true,
      freqDaysApplicable: true,
      notifyDaysApplicable: true,
      isAmountApplicable: true,
    },
    'psnccaccounts frequencyScreen noOfDaysScreen amountInputScreen',
  ],
  ['cheques', { type: 'CheckCleard', isAccountApplicable: true }, 'psnccaccounts psncheckcleared'],
])('leads an alert that asks for %s forward and back by the same steps', (_, flags, between) => {
  const alert = newAlert({ ...type, ...flags });
  // Trimming matters for the row with no steps between: " psnconfirmation" would otherwise split
  // into an empty name first, and the way would hold a bare "kettro-".
  const way = ['alertTypesDisplay', ...`${between} psnconfirmation`.trim().split(' ')].map((name) =>
    name === 'alertTypesDisplay' ? name : `kettro-${name}`,
  );
  const walk = (from: string | undefined, direction: 'forward' | 'reverse') => {
    const steps = [];
    // Past either end stepBeside gives undefined, which ends the walk.
    for (let step = from as AlertStep | undefined; step; step = stepBeside(step, alert, direction))
      steps.push(step);
    return steps;
  };
  expect(walk(way[0], 'forward')).toEqual(way);
  // Reversing changes the array in place, so this has to stay the last use of it.
  expect(walk(way.at(-1), 'reverse')).toEqual(way.reverse());
});

it.each<[Partial<Alert>, string]>([
  [{ isAmountApplicable: true, thresholdAmt: readDecimal('1234.5') }, 'RUB 1 234,50'],
  [{ notifyDaysApplicable: true, frequency: '7' }, '7 Days Before'],
  [{ type: 'CheckCleard', allChqInd: 'Y' }, 'Every cheque'],
  [{ type: 'CheckCleard', chqNum: '001184', day15Ind: 'Y' }, 'Cheque 001184, during the next 15 days'],
])('says what the customer has decided: %o', (decided, words) => {
  // Any kind of white space counts as a plain space, since a formatted amount may hold
  // non-breaking ones.
  expect(summaryOf({ ...newAlert(type), ...decided }).replace(/\s/g, ' ')).toBe(words);
});

it('asks nothing that the bank offers no choice of, and keeps what the alert has', () => {
  const told = {
    type: 'CCBalanceExceeds',
    alertId: '1',
    freqDaysApplicable: true,
    notifyDaysApplicable: true,
  };
  // Neither frequencies nor noOfDays is told, so both flags turn false although the bank sets
  // them; the "W" is still sent back.
  const alert = alertIn({ ...told, frequency: 'W' });
  expect([alert.freqDaysApplicable, alert.notifyDaysApplicable]).toEqual([false, false]);
  expect(fieldsOf(alert).frequency).toBe('W');
});

it.each([
  [{ isAccountApplicable: true, alertAccountInfo: null }, true],
  [{ isAccountApplicable: true, alertAccountInfo: [{ alertAccUUID: '1', label: 'Daily' }] }, false],
  [{ isAccountApplicable: false, alertAccountInfo: null }, false],
])('sees whether an alert would watch nothing: %o', (told, isSo) => {
  expect(watchesNothing({ ...newAlert(type), ...told })).toBe(isSo);
});
