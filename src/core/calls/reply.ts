import { CallFailure } from './failure';

/** What the JSON services answer. A refusal is a reply like any other, unless the server marks it by its status. */
export interface ServiceReply<Data = unknown> {
  readonly rs?: (Granted<Data> | Refused) & { readonly rsHeader?: { readonly currentTime?: string } };
}

interface Granted<Data> {
  readonly success: true;
  readonly rsData: Data;
}

interface Refused {
  readonly success?: false;
  readonly rsData?: null;
  readonly errorData?: { readonly code: string; readonly details?: unknown };
}

/** What form flows answer, next to the fields of the page. */
export interface FormReply {
  /** "success" when the step has succeeded. */
  readonly status: string;
  readonly errorCode?: string;
  readonly errorMsg?: string;
  /** Key of the flow's next call, and the field that carries it. */
  readonly fek?: string;
  readonly fekName?: string;
  readonly transID?: string;
}

/** The data of a granted request. Throws a refusal, or an empty reply, as the failure that it is. */
export function rsData<Data>(reply: ServiceReply<Data> | null): Data {
  if (reply?.rs?.success) return reply.rs.rsData;
  throw new CallFailure(200, JSON.stringify(reply));
}

/** The same for the step of a form flow. */
export function granted<Reply extends FormReply>(reply: Reply | null): Reply {
  if (reply?.status === 'success') return reply;
  throw new CallFailure(200, JSON.stringify(reply));
}

/** What either of them brings, once the bank has said yes. */
export const answerIn = <Data, Reply extends FormReply>(
  reply: ServiceReply<Data> | Reply | null,
): Data | Reply => (reply && 'status' in reply ? granted(reply) : rsData(reply));
