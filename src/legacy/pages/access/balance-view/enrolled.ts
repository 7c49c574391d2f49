/** What the phone's pages remember of the balance view. */
import { local } from '#base/storage';
import { isSameUser } from '#base/user-id';
import { type CustomerProfile, userId } from '#legacy/runtime/profile/profile';

declare module '#legacy/runtime/profile/profile' {
  interface CustomerProfile {
    readonly tindrelEligible?: string;
    readonly tindrelEnrolled?: string;
  }
}

const userKey = 'tindrelUserId';

/** Whose balances this phone shows before the sign-on; empty when it shows none. */
export const enrolledUser = (): string => local.getItem(userKey) ?? '';

/** Whether they are those of the customer who is signed on. */
export const isEnrolled = (): boolean => enrolledUser() !== '' && isSameUser(enrolledUser(), userId());

export function setEnrolledUser(user: string): void {
  if (user) local.setItem(userKey, user);
  else local.removeItem(userKey);
}

/** Keeps what the bank says with the accounts: whether the customer may see balances, and does. */
export function validateAccSumResponseForTDK(reply: CustomerProfile): void {
  local.removeItem('tindrelEnrolled');
  for (const key of ['tindrelEligible', 'tindrelEnrolled'] as const) {
    if (reply[key] !== undefined) local.setItem(key, String(reply[key] === 'Y'));
  }
}
