/** What every confirmation does, tried on a payment with a step-up and a signature. */
import { beforeEach, expect, it } from 'vitest';
import {
  bank,
  giveCodeByMessage,
  look,
  openScreen,
  page,
  press,
  read,
  requests,
  sent,
  start,
} from '../support/journey';

beforeEach(async () => {
  await start({ signedOn: true, signingRule: 'Y' });
  await openScreen('trial-payment');
});

const ends = (kind: string) => page.getByRole('status').filter({ hasText: kind }).waitFor();

async function confirm(answer: 'Sign' | 'Refuse'): Promise<void> {
  await press('Pay');
  await giveCodeByMessage();
  await read('Transaction amount: 12.50');
  await look('signing');
  await press(answer);
}

it('pays nothing without the signature, and once with it', async () => {
  await confirm('Refuse');
  await ends('refused');
  expect(sent('/trial/pay')).toBe(0);
  await confirm('Sign');
  await ends('done');
  await press('Pay');
  await ends('done');
  expect(sent('/trial/pay')).toBe(1);
});

// After a cut line the browser repeats the request by itself, and the bank refuses what it has booked.
it.each([
  ['lost', 1],
  ['cut', 2],
] as const)('says where to look when the answer is %s, and sends nothing again', async (trouble, times) => {
  bank.trouble('trial/pay', trouble);
  await confirm('Sign');
  await read("We don't know whether this went through");
  await look(`an answer that is ${trouble}`);
  await press('OK');
  await press('Pay');
  await read('Look at your accounts first');
  expect([sent('/trial/pay'), bank.timesHeard('trial/pay')]).toEqual([1, times]);
  expect(requests.join()).toContain('refreshProfile');
});
