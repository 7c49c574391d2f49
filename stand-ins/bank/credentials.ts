import type { Customer } from './books/customers';
import { Refusal } from './refusal';
import { remember } from './sessions';

/** By visit: who has given a password that has run out. He may choose a new one, and is not signed on. */
export const renewal = remember((): { customer?: Customer } => ({}));

/** Refuses what the legacy pages' rules for passwords don't allow. */
export function checkNewPassword(password: string): void {
  if (!/^(?=.*\d)(?=.*[A-Za-z]).{8,50}$/.test(password))
    throw new Refusal('WEAK_PASSWORD', 'Use at least 8 characters, with a letter and a digit.');
}
