/*
 * Checks that a missing routing detail reaches the phone as an object of 'null' texts, while a
 * given detail goes through unchanged.
 */
import { expect, it } from 'vitest';
import { recordPhone } from '../testing/phone';
import { members } from './events';

it('tells the phone in texts that a routing event has no detail', () => {
  const asked = recordPhone();
  const detail = { latestOfferStatus: 'NEW', navigateEvent: 'offers' };
  members.dataRoutingEventDetailsLumora('start', null, () => {});
  // The same event with a detail shows that the replacement happens just for null or undefined.
  members.dataRoutingEventDetailsLumora('start', detail, () => {});
  expect(asked.map(({ args }) => args)).toEqual([
    ['start', { latestOfferStatus: 'null', navigateEvent: 'null' }],
    ['start', detail],
  ]);
});
