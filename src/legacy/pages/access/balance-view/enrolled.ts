/** What the phone's pages remember of the balance view. */
import { type CustomerProfile, userId } from '#legacy/runtime/profile/profile';
import { local } from '#legacy/runtime/log/storage';
import { isSameUser } from '../shared/user-id';

declare module '#legacy/runtime/profile/profile' {
  interface CustomerProfile {
    readonly tindrelEligible?: string;
    readonly tindrelEnrolled?: string;
  }
}

const userKey = 'tindrelUserId';

/** Whose balances this phone shows before the sign-on; empty when it shows none. */
export const enrolledUser = (): string => local.storage.getItem(userKey) ?? '';

/** Whether they are those of the customer who is signed on. */
export const isEnrolled = (): boolean => enrolledUser() !== '' && isSameUser(enrolledUser(), userId());

export function setEnrolledUser(user: string): void {
  if (user) local.storage.setItem(userKey, user);
  else local.storage.removeItem(userKey);
}

/** Keeps what the bank says with the accounts: whether the customer may see balances, and does. */
export function validateAccSumResponseForTDK(reply: CustomerProfile): void {
  local.storage.removeItem('tindrelEnrolled');
  for (const key of ['tindrelEligible', 'tindrelEnrolled'] as const) {
    if (reply[key] !== undefined) local.storage.setItem(key, String(reply[key] === 'Y'));
  }
}
