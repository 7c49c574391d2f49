import type { Customer } from './books/customers';
import { Refusal } from './refusal';
import { remember, type Session } from './sessions';

/** By visit: who has given a password that has run out. He may choose a new one, and is not signed on. */
export const renewal = remember((): { customer?: Customer } => ({}));

/** By visit: who has activated his first card. He may choose how to sign on. */
export const newcomer = remember((): { customer?: Customer } => ({}));

/** Refuses what no page's rules for passwords allow. Letters of any alphabet will do. */
export function checkNewPassword(password: string): void {
  if (!/^(?=.*\d)(?=.*\p{L}).{8,50}$/u.test(password))
    throw new Refusal('WEAK_PASSWORD', 'Use at least 8 characters, with a letter and a digit.');
}

/** The old one won't do. */
export function changePassword(customer: Customer, password: string): void {
  checkNewPassword(password);
  if (password === customer.password)
    throw new Refusal('OLD_PASSWORD', 'This is your old password. Please choose another one.');
  customer.password = password;
}

/** Refuses a PIN that is none, that was not typed the same twice, or that is easy to guess. */
export function checkNewPin(pin: string, repeated: string): void {
  if (pin !== repeated) throw new Refusal('PINS_DIFFER', 'The two new PINs differ.');
  if (!/^\d{4,6}$/.test(pin)) throw new Refusal('BAD_PIN', 'A PIN has 4 to 6 digits.');
  if (/^(\d)\1+$/.test(pin) || '0123456789 9876543210'.includes(pin))
    throw new Refusal('WEAK_PIN', 'This PIN is easy to guess. Please choose another one.');
}

/** The phone that has got the token for the customer's finger. It may ask for another one. */
export const phoneWithFinger = remember((): { session?: Session } => ({}));

/** What each customer's phone may give for his finger or face, in place of the password. */
export const biometrics = remember((): { touchID?: string; faceID?: string } => ({}));
