/*
 * Checks what the bank is told when the customer changes his alerts: withAlert and withGroup make
 * the wanted groups from those received, and changesBetween writes the difference as text. Only
 * the end result counts, not the steps to it.
 */
import { expect, it } from 'vitest';
import type { Alert, AlertGroup } from '#core/push/push-notification-service';
import { changesBetween, withAlert, withGroup } from './alerts';

const alert = (id: string, isSubscribed: boolean, defaultAmount?: string): Alert => ({
  id,
  name: id,
  description: '',
  isSubscribed,
  isAmountApplicable: defaultAmount !== undefined,
  defaultAmount,
});
/** One id is the tail of another. */
const received: readonly AlertGroup[] = [
  { alertGroup: 'BK', alertInfo: [alert('12', true, '500.00'), alert('2', true, '500.00')] },
  { alertGroup: 'CC', alertInfo: [alert('7', true), alert('8', false)] },
];
const none = { addedAlerts: '', removedbkgroupAlerts: '', removedccgroupAlerts: '' };

// An amount changed twice is told once, with the last value: "2|800||". Going back to 500 is no
// change from "500.00", so amounts are compared as numbers. Alert 2 must not be mistaken for 12,
// whose id ends in it. Turning the cards off names only 7, as 8 was off already, and turning them
// on again brings back just what was received.
it.each([
  ['nothing', received, none],
  [
    'an amount twice',
    withAlert(withAlert(received, '2', { defaultAmount: '600' }), '2', { defaultAmount: '800' }),
    { ...none, addedAlerts: '2|800||' },
  ],
  ['an amount back', withAlert(received, '2', { defaultAmount: '500' }), none],
  ['a tick', withAlert(received, '8', { isSubscribed: true }), { ...none, addedAlerts: '8|||' }],
  [
    'the accounts off',
    withGroup(received, received, 'BK', false),
    { ...none, removedbkgroupAlerts: '12||2||' },
  ],
  ['the cards off', withGroup(received, received, 'CC', false), { ...none, removedccgroupAlerts: '7||' }],
  ['the cards off and on', withGroup(withGroup(received, received, 'CC', false), received, 'CC', true), none],
])('tells the bank of what has changed: %s', (_, wanted, changes) => {
  expect(changesBetween(received, wanted)).toEqual(changes);
});
