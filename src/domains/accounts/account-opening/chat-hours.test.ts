/*
 * Pins chatStateAt to Hong Kong time: 01:00Z is 09:00 there and already online, while 10:00Z is
 * 18:00 and already offline.
 */
import { expect, it } from 'vitest';
import { chatStateAt } from './chat-hours';

const hours = { isChatBoxAvailable: { Regulatory: true }, 'online-hours': '09:00-18:00' };

it.each([
  ['2027-01-04T01:00Z', 'online'],
  ['2027-01-04T00:59Z', 'offline'],
  ['2027-01-04T10:00Z', 'offline'],
  // Friday evening in Europe.
  ['2027-01-08T17:00Z', 'none'],
])('knows at %s what time it is in Hong Kong', (now, state) => {
  expect(chatStateAt(new Date(now), 'Regulatory', hours)).toBe(state);
});
