/** What customers type again before the bank does what they want. */
import type { FormCall } from './answer';
import { countGuesses } from './guesses';
import { Refusal } from './refusal';

const guess = countGuesses();

/** What the families of pages call the password. */
const passwordFields = ['PASSWORD', 'otd-password', 'epp_password', 'retypePwd'];

const refusals = {
  password: new Refusal('WRONG_PASSWORD', 'This is not your password. Please try again.'),
  pin: new Refusal('WRONG_PIN', 'This is not your PIN. Please try again.'),
};

/** Refuses a wrong password, or what is the PIN of none of his debit cards; after the third, until he signs on again, all. */
export function checkRetyped(call: FormCall, ...asked: readonly (keyof typeof refusals)[]): void {
  if (asked.length === 0) return;
  const { customer, session, fields, secret } = call;
  const password = passwordFields.find((name) => fields[name] !== undefined) ?? 'retype-password';
  const isRight = {
    password: () => secret(password) === customer.password,
    pin: () => customer.books.debitCards.some(({ pin }) => pin === secret('pin')),
  };
  const wrong = asked.find((what) => !isRight[what]());
  guess(session.visit, !wrong, { wrong: refusals[wrong ?? 'password'] });
}
