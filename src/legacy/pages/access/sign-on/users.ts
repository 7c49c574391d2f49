/** The customers whom the phone knows. The container keeps the same records. */
import { local } from '#base/storage';
import { isSameUser } from '#base/user-id';
import { KT } from '#legacy/record/record';
import { maskInput } from '#legacy/runtime/fields/masks';
import { readStored, readStoredRecord, store } from '#legacy/runtime/log/stored';

/** The id in use, whether it was remembered at the last sign-on, and the choice when the list last showed. */
type Status = 'activeUserID' | 'isLastSelected' | 'lastSelectedValue';

const statusKey = 'UIDstatusArray';

export function getSelectedUIDstatus(field: Status): string {
  const value = readStoredRecord(statusKey).get(field);
  return typeof value === 'string' ? value : '';
}

export const setSelectedUIDstatus = (field: Status, value?: string | null): void =>
  store(statusKey, readStoredRecord(statusKey).set(field, value ?? ''));

const idsKey = 'userIdListArray';

export function rememberedIds(): string[] {
  const ids = readStored(idsKey);
  return Array.isArray(ids) ? ids.filter((id) => typeof id === 'string') : [];
}

export const storeRememberedIds = (ids: readonly string[]): void => store(idsKey, ids);

const namesKey = 'loggedUsers';

/** How to greet those whom this phone remembers or knows by the finger, by user id. */
export const loggedUsers = (): ReadonlyMap<string, string> =>
  new Map([...readStoredRecord(namesKey)].map(([userId, name]) => [userId, String(name)]));

const entryOf = (userId: string) => [...loggedUsers()].find(([id]) => isSameUser(id, userId));

/** Nothing for those whom it knows nothing of. */
export const nameOf = (userId: string): string | undefined => entryOf(userId)?.[1];

export const keepName = (userId: string, name: string): void =>
  store(namesKey, new Map([...othersThan(userId), [userId, name]]));

const othersThan = (userId: string) => [...loggedUsers()].filter(([id]) => !isSameUser(id, userId));

/**
 * Of a customer who has not asked to be remembered, the phone keeps only that somebody has signed on. An entry keeps its
 * letter case, by which the phone knows the finger.
 */
export function noteSignOn(userId: string, name: string): void {
  const known = entryOf(userId)?.[0] ?? rememberedIds().find((id) => isSameUser(id, userId));
  if (known === undefined) store(namesKey, new Map(loggedUsers()));
  else keepName(known, name);
}

/** A user id as pages show it. Where nothing can be hidden, it shows as it is. */
export function maskUserId(userId: string): string {
  const rules = KT.getSignonRules().uidMaskingRules;
  if (rules.uidIsMasking !== 'true') return userId;
  const masked = maskInput(
    userId,
    rules.uidMaskingCharacter,
    rules.uidMaxCharacterLength1,
    rules.uidMinCharacterLength2,
    rules.uidFirst1,
    rules.uidFirst2,
    rules.uidLast1,
    rules.uidLast2,
  );
  return masked || userId;
}

/** Removes a user id from the list of earlier versions, whose first place never held one. Answers whether it was there. */
export function removeFromOldList(userId: string): boolean {
  const ids = readStored('museridlist');
  const known: readonly unknown[] = Array.isArray(ids) ? ids : [];
  const kept = known.filter((id, place) => place === 0 || id !== userId);
  if (local.getItem('mselectedUserId') === userId) local.removeItem('mselectedUserId');
  if (kept.length === known.length) return false;
  store('museridlist', kept);
  return true;
}

/** Takes a user id out of all these records, in whichever letter case it was typed. */
export function forgetUser(userId: string): void {
  const isOther = (id: string) => !isSameUser(id, userId);
  storeRememberedIds(rememberedIds().filter(isOther));
  store(namesKey, new Map(othersThan(userId)));
  for (const field of ['activeUserID', 'lastSelectedValue'] as const)
    if (!isOther(getSelectedUIDstatus(field))) setSelectedUIDstatus(field);
  removeFromOldList(userId);
}

export const rememberUserIdList = {
  getSelectedUIDstatus,
  setSelectedUIDstatus,
  maskUserId,
  rememberedIds,
  loggedUsers,
  keepName,
  /** Another tab may have changed the ids: the page that shows them is drawn anew. */
  loadRememberUserData: (): void => KT.util.refreshRender(),
};
