import { expect, it, vi } from 'vitest';
import { loadRecord } from '../../testing/record';
import { postForm } from './post';

const texts = {
  http500ErrorMsg: 'our fault',
  http405ErrorMsg: 'no way',
  getContactCustomerCareMessage: 'call us',
};

const post = (answer: Response | Error) => {
  loadRecord({ contextRoot: 'bank', ...texts });
  const fetch = vi.spyOn(globalThis, 'fetch');
  if (answer instanceof Error) fetch.mockRejectedValue(answer);
  else fetch.mockResolvedValue(answer);
  return postForm('flow/pay.action', { amount: 5, note: null });
};

it.each([
  ['a reply', Response.json({ transID: 'done' })],
  ['a refusal', Response.json({ errorCode: 'SIGN_ON_REQUIRED' }, { status: 401 })],
  ['a refusal without a code', Response.json({ status: 'error' }, { status: 400 })],
])('takes %s whatever its status', async (_, answer) => {
  // Read from a clone, because a body can be read once and `postForm` needs the original.
  const reply: unknown = await answer.clone().json();
  await expect(post(answer)).resolves.toMatchObject({ reply });
  const [address, init] = vi.mocked(fetch).mock.lastCall ?? [];
  // `note` is null and therefore left out of the body: { amount: 5, note: null } becomes
  // "amount=5".
  expect([address, init?.body]).toEqual(['/bank/flow/pay.action', new URLSearchParams('amount=5')]);
});

// Status 405 has a text of its own; other unusable answers share the one for 500, even a page with
// status 200.
it.each<[string, Response | Error, object]>([
  ['a page in place of a reply', new Response('<html>'), { status: 200, message: 'our fault' }],
  [
    'an error of the server',
    Response.json({ errorCode: 'FAULT' }, { status: 500 }),
    { status: 500, message: 'our fault' },
  ],
  ['a call that is not allowed', new Response('', { status: 405 }), { status: 405, message: 'no way' }],
  ['no answer', new TypeError('no network'), { status: 0, statusText: 'error', message: 'call us' }],
])('fails on %s', async (_, answer, failure) => {
  await expect(post(answer)).rejects.toMatchObject(failure);
});

it('fails on an answer that comes too late', async () => {
  // Settles only through the abort. After 1 ms the flight ends and aborts its signal, which turns
  // "error" into "timeout".
  vi.stubGlobal(
    'fetch',
    (_: string, { signal }: RequestInit) =>
      new Promise((_, fail) => signal?.addEventListener('abort', () => fail(new Error('aborted')))),
  );
  const failure = { status: 0, statusText: 'timeout', message: 'call us' };
  await expect(postForm('flow/pay.action', {}, { timeLimit: 1 })).rejects.toMatchObject(failure);
});
