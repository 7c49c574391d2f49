/** What this phone remembers of each customer who has been asked whether offers may use his location. */
import type { Day } from '#base/days';
import { readStoredRecord, store } from '#legacy/runtime/log/stored';

interface UserDetails {
  readonly optinFlag: 'Y' | 'N';
  readonly sysDateForOptin: Day;
  /** When he was last told that the offers near him are switched off. */
  readonly sysDateForLocation: Day;
}

const key = 'offerUserDetail';

export function userDetails(user: string): Partial<UserDetails> | undefined {
  const entries = readStoredRecord(key).get(user);
  return Array.isArray(entries) ? (entries[0] as Partial<UserDetails>) : undefined;
}

/** What isn't given stays. */
export const _setUserDetails = (user: string, given: Partial<UserDetails>): void =>
  store(key, readStoredRecord(key).set(user, [{ ...userDetails(user), ...given }]));
