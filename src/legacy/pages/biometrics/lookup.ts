/** Finds out whose finger the phone knows. It answers about one user at a time, and never about nobody. */
import { bridge } from '#bridge/bridge';
import { KT } from '../../record/record';
import { createWaiter, type Waiter } from '../../runtime/crypto/waiter';
import { attempt, isTurnedOff } from './stored';
import { touchID } from './touch-id';

/** Milliseconds that the phone may take for all users together. */
const patience = 2_000;

const page = globalThis as { touchIDTrueFlagCounter?: number };

let lookup: Waiter<void> | undefined;
let limit: ReturnType<typeof setTimeout>;
let users: readonly string[] = [];

/** Everybody who has signed on from this phone, the active one first. */
function knownUsers(): string[] {
  const { getSelectedUIDstatus, loggedUsers } = KT.rememberUserIdList ?? {};
  const all = [getSelectedUIDstatus?.('activeUserID') ?? '', ...(loggedUsers?.().keys() ?? [])];
  return [...new Set(all)].filter(Boolean);
}

/** Settles once `existingTouchIDEnabledUser` is up to date. Whoever asks meanwhile gets the same answer. */
export function getExistingTouchIDEnabledUser(): Promise<void> {
  if (lookup) return lookup.promise;
  const { promise } = (lookup = createWaiter());
  limit = setTimeout(end, patience);
  users = isTurnedOff() ? [] : knownUsers();
  touchID.touchIdUserFlagTrueArray = [];
  page.touchIDTrueFlagCounter = 0;
  getExistingTrueFlagUser();
  return promise;
}

/** Asks about the next user. After the last one it is known. */
export function getExistingTrueFlagUser(): void {
  if (!lookup) return;
  const user = users[page.touchIDTrueFlagCounter ?? 0];
  if (!user) return end();
  touchID.retrieveTouchIDUserCallbackScenarioID = 'findExistingEnabledUser';
  touchID.checkingUserStatus = user;
  if (!attempt('native error ', () => bridge.retrieveTouchIDUser?.(user))) end();
}

export function takeStatus(isEnabled: boolean): void {
  if (isEnabled) touchID.touchIdUserFlagTrueArray.push(touchID.checkingUserStatus);
  page.touchIDTrueFlagCounter = (page.touchIDTrueFlagCounter ?? 0) + 1;
  getExistingTrueFlagUser();
}

function end(): void {
  clearTimeout(limit);
  touchID.existingTouchIDEnabledUser = touchID.touchIdUserFlagTrueArray[0] ?? '';
  lookup?.resolve();
  lookup = undefined;
}
