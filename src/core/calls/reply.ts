import type { DocumentName, EventOf, FormName, ListReply, Reply, ServiceName, StepReply } from '#bank/calls';
import { needsNoWord, verdictOf } from '#bank/success';
import { type FormReply, isBroken, isRefused } from '#base/flow';
import { type Having, havingAny, onlyOne, readAny } from '#base/told';
import { CallFailure, errorAt, refusal } from './failure';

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

/** What comes of a step of a form flow. */
export type Step<Name extends FormName, Event extends EventOf<Name>> = FormReply & StepReply<Name, Event>;

/**
 * The data of the service's yes, if only an empty record. What lacks all that makes it a yes is a no, or no answer at all.
 */
export const dataIn =
  <Name extends ServiceName>(name: Name) =>
  (answer: ReplyOf<Name>): Reply<Name> => {
    const { rs, ...document } = (answer ?? {}) as ServiceReply<Reply<Name> | null> & Partial<FormReply>;
    // Some services answer without the envelope.
    const data = rs ? rs.rsData : (answer as Reply<Name> | null);
    const hasRefused = rs ? !rs.success : isRefused(document);
    if (hasRefused || errorAt(data, 'errorResponse') !== undefined) throw refusal(answer);
    const isSilent = !rs && Object.keys(document).length === 0 && !needsNoWord(name);
    const verdict = isSilent ? 'unknown' : verdictOf(name, data);
    if (verdict === 'yes') return data ?? ({} as Reply<Name>);
    throw verdict === 'no' ? refusal(answer) : new CallFailure(200, '');
  };

/** Steps of a form flow at which nothing has been done, though the flow may call it a success to have come there. */
export const denied: readonly string[] = ['NavigateToErrorPage', 'NavigateToErrorPopUp'];

/** The reply to a step that the flow has taken. */
export function stepIn<Reply extends FormReply>(reply: Reply | null): Reply {
  if (!reply || isBroken(reply)) throw new CallFailure(200, '');
  if (isRefused(reply)) throw refusal(reply);
  if (denied.includes(reply.transID ?? '')) throw refusal({ ...reply, errorCode: 'DENIED' });
  return reply;
}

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
