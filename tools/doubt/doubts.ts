/** What a bank could also say, in place of what the stand-in says: one thing at a time. */
import { flag, Marked } from '#bank/fields';
import { isPlainObject } from '#base/same';
import { rowOf } from '#stand-ins/bank/rows';

type Path = readonly string[];

/**
 * In place of a word of the bank's: most words are its own, and may have been joined by others. It could be a currency's
 * code, too.
 */
export const newWord = 'QXZ';

export interface Doubt {
  readonly service: string;
  /** In the report, behind the service's name. */
  readonly told: string;
  /**
   * "none": the bank itself says that there is none, or 0. "same": it says the same in another way. "no", "open" and
   * "bare" are for the whole answer: it refuses, nobody hears it, or it says yes and nothing else.
   */
  readonly kind: 'missing' | 'word' | 'other' | 'none' | 'same' | 'no' | 'open' | 'bare';
  /** The texts that stood there: of a list, those of all entries. */
  readonly before: readonly string[];
  /** From the data of its reply to those that it gives now. */
  readonly change: (data: unknown) => unknown;
}

/** Each with what it does to a value, or nothing where it doesn't fit. */
const changes: readonly {
  readonly told: string;
  readonly kind: Doubt['kind'];
  readonly fits: (value: unknown) => boolean;
  readonly change: (value: unknown) => unknown;
}[] = [
  { told: 'is missing', kind: 'missing', fits: () => true, change: () => undefined },
  { told: 'is empty', kind: 'none', fits: isList, change: () => [] },
  {
    told: 'has empty entries',
    kind: 'missing',
    fits: (value) => isList(value) && value.some(isPlainObject),
    change: (value) => (value as unknown[]).map(() => ({})),
  },
  { told: 'is a new word', kind: 'word', fits: isWord, change: () => newWord },
  { told: 'is turned round', kind: 'other', fits: isFlag, change: (value) => !isYes(value) },
  ...[
    { yes: 'Y', no: 'N' },
    { yes: 'true', no: 'false' },
    { yes: 'YES', no: 'NO' },
  ].map(({ yes, no }) => ({
    told: `is written "${yes}" or "${no}"`,
    kind: 'same' as const,
    fits: isFlag,
    change: (value: unknown) => (isYes(value) ? yes : no),
  })),
  { told: 'is 0', kind: 'none', fits: isFigure, change: () => '0' },
  { told: 'is below 0', kind: 'other', fits: isFigure, change: () => '-5' },
  {
    told: 'is a number',
    kind: 'same',
    fits: isPlainNumber,
    change: (value) => (isPlainNumber(value) ? Number(value) : value),
  },
];

const figure = /^-?[\d,]*\.?\d+$/;

function isList(value: unknown): value is readonly unknown[] {
  return Array.isArray(value) && value.length > 0;
}

function isFlag(value: unknown): boolean {
  return typeof value === 'boolean' || value === 'true' || value === 'false';
}

function isFigure(value: unknown): boolean {
  return typeof value === 'number' || (typeof value === 'string' && figure.test(value));
}

function isPlainNumber(value: unknown): boolean {
  return typeof value === 'string' && String(Number(value)) === value;
}

/** No id, no key and no day: others have the same, and no new one would mean anything. */
function isWord(value: unknown): boolean {
  return typeof value === 'string' && /^\D+$/.test(value) && !isFlag(value);
}

const isYes = (value: unknown) => String(value) === 'true';

/** All that the bank could have said otherwise in the data of this service. */
export function doubtsOf(service: string, data: unknown): readonly Doubt[] {
  const inData = pathsIn(data).flatMap((path) => {
    const values = valuesAt(data, path);
    const isPromised = fieldAt(rowOf(service)?.reply, path) === flag;
    const before = values.filter((value) => typeof value === 'string' && value !== '') as readonly string[];
    return changes
      .filter(({ fits }) => values.some(fits))
      .map(({ told, kind, change }): Doubt => ({
        service,
        told: `${path.join('.') || 'all'} ${told}`,
        // By its row such a flag is true or false, and nothing else. Whether the bank keeps to that is worth a look.
        kind: kind === 'same' && isPromised ? 'other' : kind,
        before,
        change: (given) => changedAt(given, path, change),
      }));
  });
  const ofAll = { service, before: [], change: (given: unknown) => given };
  return [
    ...inData,
    { ...ofAll, told: 'says no', kind: 'no' },
    { ...ofAll, told: 'is not heard', kind: 'open' },
    { ...ofAll, told: 'says yes, and nothing else', kind: 'bare', change: () => undefined },
  ];
}

/** What the service's row has there. */
function fieldAt(shape: unknown, [name, ...deeper]: Path): unknown {
  const own = shape instanceof Marked ? (shape.shape as unknown) : shape;
  if (name === undefined) return own;
  if (name === '*') return Array.isArray(own) ? fieldAt(own[0], deeper) : undefined;
  return isPlainObject(own) ? fieldAt(own[name], deeper) : undefined;
}

/** Every place once, however many entries a list has: "*" stands for each of them. The data as a whole only if a list. */
function pathsIn(value: unknown): readonly Path[] {
  const found = new Map<string, Path>();
  const look = (one: unknown, path: Path): void => {
    if (path.length > 0 || Array.isArray(one)) found.set(path.join('.'), path);
    if (Array.isArray(one)) for (const entry of one) look(entry, [...path, '*']);
    else if (isPlainObject(one))
      for (const [name, member] of Object.entries(one)) look(member, [...path, name]);
  };
  look(value, []);
  return [...found.values()].filter((path) => path.at(-1) !== '*');
}

function valuesAt(value: unknown, [name, ...deeper]: Path): readonly unknown[] {
  if (name === undefined) return value === undefined ? [] : [value];
  if (name === '*') return Array.isArray(value) ? value.flatMap((entry) => valuesAt(entry, deeper)) : [];
  return isPlainObject(value) ? valuesAt(value[name], deeper) : [];
}

function changedAt(value: unknown, [name, ...deeper]: Path, change: (value: unknown) => unknown): unknown {
  if (name === undefined) return change(value);
  if (name === '*' && Array.isArray(value)) return value.map((entry) => changedAt(entry, deeper, change));
  if (!isPlainObject(value) || !(name in value)) return value;
  return { ...value, [name]: changedAt(value[name], deeper, change) };
}
