import type { DocumentName, ListReply, Reply, ServiceName } from '#bank/calls';
import { map, type OperatorFunction } from 'rxjs';
import { isWhole, verdictOf } from '#bank/success';
import { type FormReply, isBroken, isRefused } from '#base/flow';
import { type Having, havingAny, onlyOne, readAny } from '#base/told';
import { CallFailure, errorAt } from './failure';
import { denied } from './outspoken';

export type { FormReply };
export { having, havingAny, havingOrNone, type Having, isSet, numberIn } from '#base/told';

/** What the JSON services answer. A refusal is a reply like any other, unless the server marks it by its status. */
export interface ServiceReply<Data = unknown> {
  readonly rs?: (Granted<Data> | Refused) & { readonly rsHeader?: { readonly currentTime?: string } };
}

/** What a service answers by its row. */
export type ReplyOf<Name extends ServiceName> =
  (Name extends DocumentName ? Reply<Name> : ServiceReply<Reply<Name>>) | null;

interface Granted<Data> {
  readonly success: true;
  readonly rsData: Data;
  /** Why not all has been done, if the data say so. */
  readonly errorData?: { readonly code: string };
}

interface Refused {
  readonly success?: false;
  readonly rsData?: null;
  readonly errorData?: { readonly code: string; readonly details?: unknown };
}

/** What the service has said: nothing, or a no, where its yes lacks what makes it one or names an error. */
export const heard =
  <Name extends ServiceName>(name: Name) =>
  (answer: ReplyOf<Name>): ReplyOf<Name> | null => {
    const { rs } = (answer ?? {}) as ServiceReply<Reply<Name> | null>;
    if (!rs) return answer;
    const errorResponse = errorAt(rs, 'rsData.errorResponse');
    const told = { ...rs, errorData: errorResponse ?? errorAt(rs, 'errorData') };
    if (!rs.success) return { rs: told } as ReplyOf<Name>;
    const verdict = errorResponse ? 'no' : verdictOf(name, rs.rsData);
    if (verdict === 'unknown') return null;
    const meant = verdict === 'yes' ? { rsData: rs.rsData ?? {} } : { success: false };
    return { rs: { ...told, ...meant } } as ReplyOf<Name>;
  };

/** Whether the bank has refused, or not done all of it, in any of its forms. */
export function isNo(name: string, answer: unknown): boolean {
  const { rs, errorResponse, ...reply } = (answer ?? {}) as ServiceReply<Reply<ServiceName>> &
    FormReply & { readonly errorResponse?: unknown };
  if (rs) return !rs.success || !isWhole(name as ServiceName, rs.rsData);
  return errorResponse !== undefined || isRefused(reply) || denied.includes(reply.transID ?? '');
}

/** The data of a granted request. Throws a refusal, or an empty reply, as the failure that it is. */
export function rsData<Data>(reply: ServiceReply<Data> | null): Data {
  if (reply?.rs?.success) return reply.rs.rsData;
  throw new CallFailure(200, JSON.stringify(reply));
}

/** The same for the step of a form flow. */
export function granted<Reply extends FormReply>(reply: Reply | null): Reply {
  if (reply && !isBroken(reply) && !isRefused(reply)) return reply;
  throw new CallFailure(200, JSON.stringify(reply));
}

/** What either of them brings, once the bank has said yes. In a yes without data all fields are missing. */
export function answerIn<Data, Reply extends FormReply>(
  reply: ServiceReply<Data> | Reply | null,
): Data | Reply {
  if (reply && 'status' in reply) return granted(reply);
  const data = rsData(reply);
  return reply?.rs && 'rsData' in reply.rs ? data : ({} as Data);
}

/**
 * Makes the app's own record of what the bank brings with its yes. The reader stands beside the feature's calls: it
 * alone knows both names of a thing, and says what a missing one means.
 *
 *     this.call('nwallet/viewOrders').pipe(readBy(({ orders }) => listed('orderReferenceId', orders).map(orderIn)))
 */
export const readBy = <Data, Own>(
  read: (data: Data) => Own,
): OperatorFunction<ServiceReply<Data> | null, ServiceReply<Own> | null> =>
  map((reply) => {
    if (!reply?.rs?.success) return reply as ServiceReply<never> | null;
    return { rs: { ...reply.rs, rsData: read(reply.rs.rsData ?? ({} as Data)) } };
  });

/**
 * For what a page can't do without: a yes that doesn't bring it is a failure, told like any other. Of a change only for
 * what the next step needs, as it leaves the outcome unknown.
 */
export function needed<Value>(value: Value): NonNullable<Value> {
  if (value === undefined || value === null) throw new CallFailure(200, '');
  return value;
}

/**
 * The list that a page is about. One that hasn't come isn't empty, and neither is one of which all entries lack what makes
 * them one: the page can't show it.
 */
export const listed = <Name extends keyof Entry, Entry>(
  name: Name,
  entries: ArrayLike<Entry> | undefined,
): readonly Having<Name, Entry>[] => needed(havingAny(name, entries));

/** The same where it takes more than an id to make an entry one: `read` leaves out what nobody can use. */
export const listedBy = <Entry, Own>(
  read: (entry: Entry, place: number) => Own | readonly Own[],
  entries: ArrayLike<Entry> | undefined,
): readonly Own[] => needed(readAny(read, entries));

/**
 * The list whose entries have this field: not all services call it the same. An empty one can only be it where no other
 * empty list has come.
 */
export function listWith<Entry>(name: keyof Entry & string, reply: object): readonly Entry[] | undefined {
  const lists = Object.values(reply).filter((one): one is readonly Entry[] => Array.isArray(one));
  const isMeant = (entry: Entry) => Object.hasOwn(Object(entry) as object, name);
  return lists.find((list) => list.some(isMeant)) ?? onlyOne(lists.filter((list) => list.length === 0));
}

/** A reply that is a list. Nothing if none has come. */
export const listIn = <List extends ArrayLike<unknown>>(reply: ListReply<List>): List | undefined =>
  Array.isArray(reply) ? (reply as unknown as List) : undefined;

/** The same where none means an empty one. */
export const entriesIn = <List extends ArrayLike<unknown>>(reply: ListReply<List>): List =>
  listIn(reply) ?? ([] as unknown as List);

/** The same where the customer would hear that there is nothing: without a list nobody knows, and the request has failed. */
export const neededEntriesIn = <List extends ArrayLike<unknown>>(reply: ListReply<List>): List =>
  needed(listIn(reply));
