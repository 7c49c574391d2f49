// @vitest-environment node
import { expect, it, vi } from 'vitest';
import type { ServiceCall } from './answer';
import { orders } from './orders';
import { notePassed, noteSigned, protect, requireSignature } from './proofs';
import { Refusal } from './refusal';

/**
 * Each call makes a new visit, and orders are kept by visit or flow. So calling it again plays
 * somebody else, while spreading an earlier call stays with the same visit.
 */
const visiting = () =>
  ({ session: { visit: {} }, signingRule: 'Y', body: {}, query: new URLSearchParams() }) as ServiceCall;
const refused = (code: string) => expect.objectContaining({ code });
const noFunds = () => {
  throw new Refusal('INSUFFICIENT_FUNDS', '');
};

it.each([
  ['a service', visiting],
  ['a form flow', () => ({ ...visiting(), flow: {} })],
])('books what %s has reviewed once, and for nobody else', (_, begin) => {
  const transfers = orders<string>();
  const call = begin();
  const body = { controlFlowId: transfers.review(call, 'rent') };
  const book = vi.fn();
  // The right `controlFlowId`, but from another visit or flow.
  expect(() => transfers.confirm({ ...begin(), body }, book)).toThrow(refused('NO_OPEN_ORDER'));
  // The booking throws before the order is removed, so the next line can still confirm it.
  expect(() => transfers.confirm({ ...call, body }, noFunds)).toThrow(refused('INSUFFICIENT_FUNDS'));
  transfers.confirm({ ...call, body }, book);
  expect(() => transfers.confirm({ ...call, body }, book)).toThrow(refused('NO_OPEN_ORDER'));
  expect(book.mock.calls).toEqual([['rent']]);
});

// The refusal comes first and must leave the step-up in place. Then both payments start before
// either is awaited, so that one step-up can't serve two at once.
it('lets a passed step-up outlast a refusal, but not a yes', async () => {
  const call = visiting();
  notePassed(call, 'pay');
  await expect(protect('pay', noFunds)(call)).rejects.toThrow(refused('INSUFFICIENT_FUNDS'));
  const pay = protect('pay', () => 'paid');
  expect(await Promise.allSettled([pay(call), pay(call)])).toMatchObject([
    { value: 'paid' },
    { reason: { code: 'STEP_UP_REQUIRED' } },
  ]);
});

it('takes a signature once, for the function and the amount that were signed', () => {
  const call = visiting();
  const pay = (functionCode: string, transactionAmount: string) => () =>
    requireSignature(call, functionCode, { transactionAmount });
  // Signed as the number 120.5 and asked for as the text '120.50': amounts have to match by value,
  // not by spelling.
  const sign = () => noteSigned(call, 'bill', { transactionAmount: 120.5 });
  sign();
  expect(pay('scan_pay', '120.50')).toThrow(refused('SIGNATURE_REQUIRED'));
  expect(pay('bill', '1205')).toThrow(refused('SIGNATURE_REQUIRED'));
  // Signs anew, so the next line doesn't depend on what the refused attempts did to the first
  // signature.
  sign();
  expect(pay('bill', '120.50')).not.toThrow();
  expect(pay('bill', '120.50')).toThrow(refused('SIGNATURE_REQUIRED'));
  expect(() => requireSignature({ ...call, signingRule: 'N' }, 'bill')).not.toThrow();
});
