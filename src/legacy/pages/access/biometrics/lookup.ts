/** Finds out whose finger the phone knows. It answers about one user at a time, and never about nobody. */
import { bridge } from '#bridge/bridge';
import { KT } from '#legacy/record/record';
import { createWaiter, type Waiter } from '#legacy/runtime/crypto/waiter';
import { attempt, isTurnedOff } from './stored';
import { touchID } from './touch-id';

/** Milliseconds that the phone may take for all users together. */
const patience = 2_000;

let lookup: Promise<void> | undefined;

/** Settles once `existingTouchIDEnabledUser` is up to date. Whoever asks meanwhile gets the same answer. */
export const getExistingTouchIDEnabledUser = (): Promise<void> =>
  (lookup ??= findUser().then((user) => {
    touchID.existingTouchIDEnabledUser = user;
    lookup = undefined;
  }));

async function findUser(): Promise<string> {
  const end = new Promise<undefined>((resolve) => setTimeout(resolve, patience));
  for (const user of isTurnedOff() ? [] : knownUsers()) {
    const isEnabled = await Promise.race([ask(user), end]);
    if (isEnabled) return user;
    if (isEnabled === undefined) break;
  }
  return '';
}

/** Everybody who has signed on from this phone, the active one first. */
function knownUsers(): string[] {
  const { getSelectedUIDstatus, loggedUsers } = KT.rememberUserIdList;
  const all = [getSelectedUIDstatus?.('activeUserID') ?? '', ...(loggedUsers?.().keys() ?? [])];
  return [...new Set(all)].filter(Boolean);
}

let status: Waiter<boolean | undefined> | undefined;

/** Nothing comes of a phone that can't be called. */
function ask(user: string): Promise<boolean | undefined> {
  status = createWaiter();
  touchID.retrieveTouchIDUserCallbackScenarioID = 'findExistingEnabledUser';
  if (!attempt('native error ', () => bridge.retrieveTouchIDUser?.(user))) status.resolve(undefined);
  return status.promise;
}

/** What the phone says of the user whom it was asked about last. */
export const takeStatus = (isEnabled: boolean): void => status?.resolve(isEnabled);
