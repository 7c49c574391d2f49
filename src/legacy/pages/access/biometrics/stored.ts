/** What this phone remembers of its users' fingers, across sign-ons. */
import { local } from '#base/storage';
import { isSameUser } from '#base/user-id';
import { bridge } from '#bridge/bridge';
import { KT } from '#legacy/record/record';
import { commonLogger } from '#legacy/runtime/log/log';
import { readStored, readStoredRecord, store } from '#legacy/runtime/log/stored';
import { customerProfile } from '#legacy/runtime/profile/profile';
import { touchID } from './touch-id';

/** "true" once signing on with a finger was turned off here. The container reads and writes it, too. */
const isOffKey = 'tidTokenDisabledFlag';
const triesKey = 'tidMaxAuthAttempt';
/** In the container, somebody has agreed that the token in this phone stands in for codes. */
const agreedKey = 'enhancedBiometricsEnrolled';
const removedKey = 'removedUserIdListArray';

export const activeUser = (): string => KT.rememberUserIdList.getSelectedUIDstatus('activeUserID');

/** Notes whether the active user has run out of tries. */
export function setMaxTryFlag(flag: boolean): void {
  const tries = readStoredRecord(triesKey);
  const user = activeUser();
  if (user) tries.set(user, flag);
  store(triesKey, tries);
}

export const hasTriedTooOften = (): boolean => readStoredRecord(triesKey).get(activeUser()) === true;

export const isTurnedOff = (): boolean => local.getItem(isOffKey) === 'true';

export function removedUsers(): readonly unknown[] {
  const users = readStored(removedKey);
  return Array.isArray(users) ? users : [];
}

/** Gives the phone its one token, and answers whether it could be called. Whoever had one before is not let in by it. */
export function keepToken(token: string): boolean {
  const before = touchID.existingTouchIDEnabledUser;
  touchID.existingTouchIDEnabledUser = '';
  return attempt('Error in storing touch id token in native ', () => {
    if (before) bridge.storeTouchIDUser?.(before, false);
    bridge.storeTouchIDItem?.(token);
    local.removeItem(agreedKey);
  });
}

/** From now on the phone's token lets this user in. */
export function enableTouchIDNative(user: string): void {
  attempt('Error in updating user id status in Native ', () => bridge.storeTouchIDUser?.(user, true));
  touchID.existingTouchIDEnabledUser = user;
  // The next sign-on asks the phone only about those whom it knows.
  KT.rememberUserIdList.keepName(user, customerProfile()?.welcomeMessage?.userName ?? '');
  touchID.touchIDRemovedManually = false;
  local.setItem(isOffKey, 'false');
  local.removeItem(triesKey);
}

export function disableTouchIDNative(user: string, isRemovedByUser: boolean): void {
  touchID.touchIDRemovedManually = isRemovedByUser;
  store(removedKey, [...removedUsers(), user]);
  local.setItem(isOffKey, 'true');
  attempt('Error in deleting touch id token from native ', () => bridge.deleteTouchIDItem?.());
  attempt('Error in updating user id status in Native ', () => bridge.storeTouchIDUser?.(user, false));
  touchID.existingTouchIDEnabledUser = '';
}

/** Nothing of this user stays: neither his finger, nor a note of it. */
export function forgetFinger(user: string): void {
  const { existingTouchIDEnabledUser: owner } = touchID;
  if (isSameUser(owner, user)) disableTouchIDNative(owner, false);
  const isOther = (id: unknown) => !isSameUser(String(id), user);
  store(removedKey, removedUsers().filter(isOther));
  store(triesKey, new Map([...readStoredRecord(triesKey)].filter(([id]) => isOther(id))));
}

/** A phone that can't be called is noted, and what comes next still happens. Answers whether the call went out. */
export function attempt(complaint: string, call: () => void): boolean {
  try {
    call();
    return true;
  } catch (error) {
    commonLogger(`${complaint}${String(error)}`);
    return false;
  }
}
