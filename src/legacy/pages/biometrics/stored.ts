/** What this phone remembers of its users' fingers, across sign-ons. */
import { bridge } from '#bridge/bridge';
import { KT } from '../../record/record';
import { commonLogger } from '../../runtime/log/log';
import { local } from '../../runtime/log/storage';
import { touchID } from './touch-id';

/** "true" once signing on with a finger was turned off here. The container reads and writes it, too. */
const isOffKey = 'tidTokenDisabledFlag';
const triesKey = 'tidMaxAuthAttempt';
const removedKey = 'removedUserIdListArray';

const activeUser = () => KT.rememberUserIdList?.getSelectedUIDstatus('activeUserID') ?? '';

function read(key: string): unknown {
  try {
    return JSON.parse(local.storage.getItem(key) ?? 'null');
  } catch (error) {
    commonLogger(`${key} can't be read: ${String(error)}`);
    return null;
  }
}

function tries(): object {
  const value = read(triesKey);
  return typeof value === 'object' && value ? value : {};
}

/** Notes whether the active user has run out of tries. */
export function setMaxTryFlag(flag: boolean): void {
  const user = activeUser();
  const own = user ? [[user, flag] as const] : [];
  // User ids are keys, and some are names that every object has.
  const all = Object.fromEntries([...Object.entries(tries()), ...own]);
  local.storage.setItem(triesKey, JSON.stringify(all));
}

export function hasTriedTooOften(): boolean {
  const entry = Object.entries(tries()).find(([user]) => user === activeUser());
  return entry?.[1] === true;
}

export const isTurnedOff = (): boolean => local.storage.getItem(isOffKey) === 'true';

export function removedUsers(): readonly unknown[] {
  const users = read(removedKey);
  return Array.isArray(users) ? users : [];
}

/** Gives the phone its one token, and answers whether it could be called. Whoever had one before is not let in by it. */
export function keepToken(token: string): boolean {
  const before = touchID.existingTouchIDEnabledUser;
  touchID.existingTouchIDEnabledUser = '';
  return attempt('Error in storing touch id token in native ', () => {
    if (before) bridge.storeTouchIDUser?.(before, false);
    bridge.storeTouchIDItem?.(token);
  });
}

/** From now on the phone's token lets this user in. */
export function enableTouchIDNative(user: string, isFromSettings: boolean): void {
  attempt('Error in updating user id status in Native ', () => bridge.storeTouchIDUser?.(user, true));
  touchID.existingTouchIDEnabledUser = user;
  touchID.touchIDRemovedManually = false;
  touchID.enabledFromSettings = isFromSettings;
  local.storage.setItem(isOffKey, 'false');
  local.storage.removeItem(triesKey);
}

export function disableTouchIDNative(user: string, isRemovedByUser: boolean): void {
  touchID.touchIDRemovedManually = isRemovedByUser;
  local.storage.setItem(removedKey, JSON.stringify([...removedUsers(), user]));
  local.storage.setItem(isOffKey, 'true');
  attempt('Error in deleting touch id token from native ', () => bridge.deleteTouchIDItem?.());
  attempt('Error in updating user id status in Native ', () => bridge.storeTouchIDUser?.(user, false));
  touchID.existingTouchIDEnabledUser = '';
  touchID.enabledFromSettings = false;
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
