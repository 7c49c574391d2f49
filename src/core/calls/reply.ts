import type { DocumentName, EventOf, FormName, Reply, ServiceName, StepReply } from '#bank/calls';
import { needsNoWord, verdictOf } from '#bank/success';
import { type FormReply, isBroken, isRefused } from '#base/flow';
import { listedIfTold, type Lister } from '#base/told';
import { CallFailure, errorAt, refusal } from './failure';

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
    const verdict = isSilent ? 'open' : verdictOf(name, data);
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
 * The list that a page is about, of entries that somebody can use. One that hasn't come isn't empty, and neither is one of
 * which nobody can use any entry: the page can't show it.
 */
export const listed = ((name: never, list: never) => needed(listedIfTold(name, list))) as Lister;
