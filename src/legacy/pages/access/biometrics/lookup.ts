/** Finds out whose finger the phone knows. It answers about one user at a time, and never about nobody. */
import { perSession } from '#base/session';
import { bridge } from '#bridge/bridge';
import { KT } from '#legacy/record/record';
import { createWaiter, type Waiter } from '#legacy/runtime/crypto/waiter';
import { attempt, isTurnedOff } from './stored';
import { touchID } from './touch-id';

/** Milliseconds that the phone may take for all users together. */
const patience = 2_000;

interface Search {
  lookup?: Promise<void>;
  /** What the phone will say of the user whom it was asked about last. */
  status?: Waiter<boolean | undefined>;
}

const search = perSession((): Search => ({}));

/** Settles once `existingTouchIDEnabledUser` is up to date. Whoever asks meanwhile gets the same answer. */
export function getExistingTouchIDEnabledUser(): Promise<void> {
  const own = search();
  return (own.lookup ??= findUser().then((user) => {
    touchID.existingTouchIDEnabledUser = user;
    own.lookup = undefined;
  }));
}

async function findUser(): Promise<string> {
  const end = new Promise<undefined>((resolve) => setTimeout(resolve, patience));
  for (const user of isTurnedOff() ? [] : knownUsers()) {
    const isEnabled = await Promise.race([ask(user), end]);
    if (isEnabled) return user;
    if (isEnabled === undefined) break;
  }
  return '';
}

/** The active one first. Whoever signs on in the container is remembered, but has no name here. */
function knownUsers(): string[] {
  const { getSelectedUIDstatus, loggedUsers, rememberedIds } = KT.rememberUserIdList;
  const all = [getSelectedUIDstatus('activeUserID'), ...loggedUsers().keys(), ...rememberedIds()];
  return [...new Set(all)].filter(Boolean);
}

/** Nothing comes of a phone that can't be called. */
function ask(user: string): Promise<boolean | undefined> {
  const status = (search().status = createWaiter<boolean | undefined>());
  touchID.retrieveTouchIDUserCallbackScenarioID = 'findExistingEnabledUser';
  if (!attempt('native error ', () => bridge.retrieveTouchIDUser?.(user))) status.resolve(undefined);
  return status.promise;
}

export const takeStatus = (isEnabled: boolean): void => search().status?.resolve(isEnabled);
