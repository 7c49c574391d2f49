import { customer } from './customer';
import { Refusal } from './refusal';
import { remember } from './sessions';

/** The demo customer's password, which each browser can change for itself. */
export const credentials = remember((): { password: string } => ({ password: customer.password }));

/** Refuses what the legacy pages' rules for passwords don't allow. */
export function checkNewPassword(password: string): void {
  if (!/^(?=.*\d)(?=.*[A-Za-z]).{8,50}$/.test(password))
    throw new Refusal('WEAK_PASSWORD', 'Use at least 8 characters, with a letter and a digit.');
}
