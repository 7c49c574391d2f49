import type { EventOf, FormName, Only, StepFields, StepReply } from '#bank/calls';
import { type FormReply, isRefused, isUsedElsewhere } from '#base/flow';
import { session } from '#base/session';
import { antiForgeryHeader, antiForgeryToken, isTurnedAway, replyIn } from '#base/wire';
import { KT } from '../../record/record';
import { noReply } from './failure';
import { request, type RequestOptions } from './request';

/** What a form sends. Null and nothing are left out. */
export type Fields = URLSearchParams | Readonly<Record<string, string | number | boolean | null | undefined>>;

export interface PostOptions extends Pick<RequestOptions, 'timeLimit' | 'scope' | 'onLeave'> {
  /** Goes into the address. */
  readonly query?: Fields;
}

export interface Answer<Reply = FormReply> {
  readonly reply: Reply;
  readonly headers: Headers;
  readonly httpStatus: number;
}

/**
 * Posts a form to an address below the context root, such as "QVJ/signon/signoff.action".
 * What the bank refuses in words of its own is a reply too, whatever its status. All else fails with a `CallFailure`.
 */
export function postForm<Reply extends object = FormReply>(
  path: string,
  fields: Fields,
  { query = {}, ...options }: PostOptions = {},
): Promise<Answer<Reply>> {
  const search = parameters(query).toString();
  return request(
    `/${KT.getContextRoot()}/${path}${search && `?${search}`}`,
    {
      method: 'POST',
      headers: { [antiForgeryHeader]: antiForgeryToken() },
      body: parameters(fields),
      ...options,
    },
    async (response) => {
      const reply = recordIn(await response.text());
      const { ok, status, headers } = response;
      if (!reply || !(ok || (isTurnedAway(status) && isRefused(reply)))) throw noReply(response);
      // Who has signed on elsewhere, or has somebody else there, learns it, whatever he wanted here.
      if (isUsedElsewhere(reply) && session.state === 'customer') KT.util.multiLoginError(reply as FormReply);
      return { reply: reply as Reply, headers, httpStatus: status };
    },
  );
}

/**
 * Calls what is no step of a flow, by its row in `src/bank`: `bankCall('session/keepAlive', { screenName })`. The forms
 * of flows are a `FormFlow`'s.
 */
export const bankCall = <Name extends FormName, Given>(
  name: Name,
  fields: StepFields<Name, EventOf<Name> & ''> & Only<StepFields<Name, EventOf<Name> & ''>, Given>,
  options?: PostOptions,
): Promise<Answer<FormReply & StepReply<Name, EventOf<Name> & ''>>> =>
  postForm(`REST/kettro/${name}.jws`, fields as Fields, options);

export function parameters(fields: Fields): URLSearchParams {
  if (fields instanceof URLSearchParams) return fields;
  const set = Object.entries(fields).filter(([, value]) => value != null);
  return new URLSearchParams(set.map(([name, value]) => [name, String(value)]));
}

function recordIn(text: string): object | undefined {
  try {
    const reply = replyIn(text);
    return typeof reply === 'object' && reply ? reply : undefined;
  } catch {
    return undefined;
  }
}
