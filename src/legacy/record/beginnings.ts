/**
 * What pages write into `KT` and into page globals is the customer's. Each session finds the values as they were
 * added, and none that was only assigned; what has to outlast a session is offered by a function or a getter.
 */
const beginnings = new Map<object, PropertyDescriptorMap>();

const isPlain = (value: unknown): value is object =>
  Array.isArray(value) || (value instanceof Object && Object.getPrototypeOf(value) === Object.prototype);

const isValue = (member: PropertyDescriptor) => 'value' in member && typeof member.value !== 'function';

function valuesOf(holder: object, names = Object.keys(holder)): [string, PropertyDescriptor][] {
  const members = names.map((name) => [name, Object.getOwnPropertyDescriptor(holder, name) ?? {}] as const);
  return members.flatMap(([name, member]) => (isValue(member) ? [[name, member]] : []));
}

export const hasBeginning = (holder: object): boolean => beginnings.has(holder);

/** Notes how these members of the holder begin, down to the last record and list in them. */
export function noteBeginning(holder: object, names?: string[]): void {
  const values = valuesOf(holder, Array.isArray(holder) ? Object.getOwnPropertyNames(holder) : names);
  beginnings.set(holder, { ...beginnings.get(holder), ...Object.fromEntries(values) });
  for (const [, { value }] of values) if (isPlain(value) && !hasBeginning(value)) noteBeginning(value);
}

/** Works in place: modules hold on to the records that they have added. */
export function restoreBeginnings(): void {
  for (const [holder, beginning] of beginnings) {
    // The page has members of the phone's and the container's, too.
    const assigned =
      holder === window ? [] : valuesOf(holder).filter(([name]) => !Object.hasOwn(beginning, name));
    for (const [name] of assigned) Reflect.deleteProperty(holder, name);
    Object.defineProperties(holder, beginning);
  }
}
