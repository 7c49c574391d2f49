/** Holds the bank to the rows of its services: it hears and says what these name, and nothing else. */
import { amount, Field, id, looseId, Marked, number } from '#bank/fields';
import type { FormRows, ServiceRow, StepRow } from '#bank/rows';
import { forms, services } from '#bank/services';
import { encryptedFormField } from '#base/wire';
import type { FormStep } from './answer';
import { tooManyTries } from './guesses';
import { Refusal, usualNo } from './refusal';
import { remember } from './sessions';
import { outOfOrder } from './steps';

/** Nothing for what only the stand-in of the phone asks, and for what the bank doesn't have. */
export const rowOf = (name: string): ServiceRow | undefined =>
  (services as Readonly<Record<string, ServiceRow>>)[name];

interface Request {
  readonly method: string;
  readonly uri: readonly string[];
  readonly query: URLSearchParams;
  readonly body: object;
}

/** Refuses a request with a field that the row doesn't have, or by another method. */
export function checkRequest(row: ServiceRow, { method, uri, query, body }: Request): void {
  refuse([
    ...(method === (row.method ?? 'POST') ? [] : [method]),
    ...uri.slice(row.uri?.length ?? 0),
    ...strangers(row.query ?? {}, Object.fromEntries(query)),
    ...strangers(row.body ?? {}, body),
  ]);
}

function refuse(unnamed: readonly string[]): void {
  if (unnamed.length > 0)
    throw new Refusal('UNKNOWN_FIELD', `The bank doesn't know ${unnamed.join(', ')}.`, { status: 400 });
}

/** Leaves out of a reply what the row doesn't have. */
export const cutData = (row: ServiceRow | undefined, data: unknown): unknown =>
  row ? only(row.reply ?? row.document ?? {}, plain(data)) : data;

/** A code that the row doesn't have is none that the app could know. The usual no has one that says nothing. */
export const cutCode = (row: ServiceRow | StepRow | undefined, code: string): string | undefined =>
  !row || code === usualNo || row.refuses?.includes(code) ? code : undefined;

export const keyField = '_flowExecutionKey';
export const eventField = '_eventId';

/** What every step of a flow sends, whatever its row says. */
const ofEveryStep = ['screenName', eventField, keyField, encryptedFormField];

/** Some steps send the key's name and its value apart. */
export const keyIn = ({ [keyField]: key, fekName, fekValue }: Readonly<Record<string, string>>) =>
  key ?? (fekName === keyField ? fekValue : undefined);

/** The customer did something in a flow that hasn't begun. It doesn't begin by that, either. */
export const noFlow = outOfOrder();

/** The row of the step that a flow has taken last. It may go on only once the customer has given a code. */
const taken = remember((_flow: object): { row?: StepRow } => ({}));

/** A screen's steps by what the customer did, each held to its row. As a rule a flow begins without a deed: "". */
export const stepsOf = (name: string, steps: Readonly<Record<string, FormStep>>): FormStep => {
  const rows = (forms as FormRows)[name as keyof FormRows] ?? {};
  return (call) => {
    const step = Object.hasOwn(steps, call.event) ? steps[call.event] : undefined;
    if (!step) throw outOfOrder();
    const row = (taken(call.flow).row = rows[call.event] ?? {});
    if (call.event && !row.begins && !keyIn(call.fields)) throw noFlow;
    const fields = Object.entries(call.fields).filter(([field]) => !ofEveryStep.includes(field));
    refuse(strangers(row.fields ?? {}, Object.fromEntries(fields)));
    return step(call);
  };
};

/** Leaves out of a step's reply what its row doesn't have. */
export function cutFields(flow: object, fields: object): object {
  const { row } = taken(flow);
  return row ? (only(row.reply ?? {}, plain(fields)) as object) : fields;
}

/** Leaves out of a step's refusal what its row doesn't have. Who has tried too often may hear it at any step. */
export const cutRefusal = (flow: object, { code, details }: Refusal): object => ({
  errorCode: code === tooManyTries ? code : cutCode(taken(flow).row, code),
  ...cutFields(flow, details),
});

const isRecord = (value: unknown): value is Readonly<Record<string, unknown>> =>
  typeof value === 'object' && value !== null;

/** Amounts and dates write themselves. */
const plain = (data: unknown): unknown => JSON.parse(JSON.stringify(data ?? null));

/** Some of the bank's services write amounts so, and numbers as texts: here all do, and nobody can read them carelessly. */
const grouped = (money: unknown) =>
  String(money).replace(/^-?\d+/, (whole) => whole.replace(/\B(?=(\d{3})+$)/g, ','));

/** What a shape says of one name; nothing where it doesn't have it. */
function fieldOf(shape: object, name: string): unknown {
  const entries = Object.entries(shape);
  const [, found] =
    entries.find(([own]) => own === name) ??
    entries.find(([own]) => own.endsWith('*') && name.startsWith(own.slice(0, -1))) ??
    [];
  return found;
}

/** Nor does every service write an id as a text. */
const isFigure = (name: unknown) => typeof name === 'string' && /^[1-9]\d{0,14}$/.test(name);

function only(shape: unknown, data: unknown): unknown {
  if (shape === id && isFigure(data)) return Number(data);
  if (shape instanceof Marked) return only(shape.shape, data);
  if (shape === amount && data !== null) return grouped(data);
  if (shape === number && typeof data === 'number') return String(data);
  if (shape instanceof Field || !isRecord(shape) || !isRecord(data)) return data;
  if (Array.isArray(data)) {
    const entry: unknown = Array.isArray(shape) ? shape[0] : shape;
    const entries = data.map((one) => only(entry, one));
    return [...entries, ...nameless(entry, entries[0])];
  }
  return Object.fromEntries(
    Object.entries(data).flatMap(([name, value]) => {
      const field = fieldOf(shape, name);
      return field === undefined ? [] : [[name, only(field, value)]];
    }),
  );
}

const isId = (field: unknown): boolean => field === id || field === looseId;

/** Now and then the bank forgets what an entry goes by. Here each list has such an entry, and nobody can show it. */
function nameless(shape: unknown, entry: unknown): readonly unknown[] {
  if (!isRecord(shape) || !isRecord(entry) || !Object.values(shape).some(isId)) return [];
  return [Object.fromEntries(Object.entries(entry).filter(([name]) => !isId(shape[name])))];
}

function strangers(shape: unknown, data: unknown, place = ''): string[] {
  if (shape instanceof Marked) return strangers(shape.shape, data, place);
  if (shape instanceof Field || !isRecord(shape) || !isRecord(data)) return [];
  if (Array.isArray(data))
    return data.flatMap((entry) => strangers(Array.isArray(shape) ? shape[0] : shape, entry, `${place}[]`));
  return Object.entries(data).flatMap(([name, value]) => {
    const [field, full] = [fieldOf(shape, name), place ? `${place}.${name}` : name];
    return field === undefined ? [full] : strangers(field, value, full);
  });
}
