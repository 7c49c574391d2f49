/** What customers type again before the bank does what they want. */
import type { FormCall } from './answer';
import { Refusal } from './refusal';
import { remember } from './sessions';

const allowedFailures = 3;
const failures = remember(() => ({ count: 0 }));

/** Refuses a wrong password, or what is the PIN of none of his debit cards; after the third, until he signs on again, all. */
export function checkRetyped(call: FormCall, ...asked: readonly ('password' | 'pin')[]): void {
  const { customer, session, fields, secret } = call;
  // The e-payment calls it so.
  const password = fields['PASSWORD'] === undefined ? 'retype-password' : 'PASSWORD';
  const isRight = {
    password: () => secret(password) === customer.password,
    pin: () => customer.books.debitCards.some(({ pin }) => pin === secret('pin')),
  };
  const failed = failures(session.visit);
  const wrong = asked.find((what) => !isRight[what]());
  if (!wrong && failed.count < allowedFailures) return void (failed.count = 0);
  if (++failed.count >= allowedFailures)
    throw new Refusal('1883', 'You have tried too often. Please call customer service.');
  throw new Refusal(
    wrong === 'pin' ? 'WRONG_PIN' : 'WRONG_PASSWORD',
    `This is not your ${wrong === 'pin' ? 'PIN' : 'password'}. Please try again.`,
  );
}
