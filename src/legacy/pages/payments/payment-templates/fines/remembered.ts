/** The numbers of driving licences and vehicles that this phone has looked for, so that nobody types them twice. */
import { local } from '#base/storage';
import { readStored, store } from '#legacy/runtime/log/stored';
import { customerProfile, userId } from '#legacy/runtime/profile/profile';

const keys = { licence: 'storedDrivLicences', vehicle: 'storedCarRegistration' } as const;
export type Remembered = keyof typeof keys;

/** Whose they are. */
const ownerKey = 'storedFinesOwner';

/** Who is signed on, if anybody is. Empty where the bank doesn't say who that is. */
function customerNow(): string | undefined {
  const profile = customerProfile();
  return profile && (profile.customerID || userId());
}
const most = 5;

const isNamed = (entry: unknown): entry is { readonly value: string } =>
  typeof entry === 'object' && entry !== null && 'value' in entry && typeof entry.value === 'string';

/** The latest first. A damaged record counts as none. */
export function rememberedNumbers(kind: Remembered): readonly string[] {
  const stored = readStored(keys[kind]);
  const values = typeof stored === 'object' && stored && 'values' in stored ? stored.values : [];
  return Array.isArray(values) ? values.filter(isNamed).map(({ value }) => value) : [];
}

export function rememberNumber(kind: Remembered, number: string): void {
  const owner = customerNow();
  if (!number || !owner) return;
  const numbers = [...new Set([number, ...rememberedNumbers(kind)])].slice(0, most);
  store(keys[kind], { values: numbers.map((value) => ({ key: value, value })) });
  local.setItem(ownerKey, owner);
}

/** They are nobody else's business. */
export function forgetForeignNumbers(): void {
  const customer = customerNow();
  const owner = local.getItem(ownerKey);
  if (customer === undefined || owner === null || (customer && owner === customer)) return;
  for (const key of [...Object.values(keys), ownerKey]) local.removeItem(key);
}
