import { defer, type Observable } from 'rxjs';
import { callTimeFor } from '#base/call-time';
import { settings } from '#base/settings';
import { antiForgeryHeader, antiForgeryToken, documentIn, replyIn } from '#base/wire';
import { CallFailure } from './failure';

/** Null and nothing are left out. */
export type Fields = Readonly<Record<string, string | number | boolean | null | undefined>>;

export type HeaderSet = Readonly<Record<string, string>>;

export interface Call<Answer> {
  readonly method: 'GET' | 'POST';
  /** What stands before the path, without a closing "/". */
  readonly server: string;
  /** Each entry is one segment, whatever it holds: "." and ".." are refused. */
  readonly path: readonly (string | number)[];
  readonly query?: Fields;
  readonly headers?: HeaderSet;
  /** Parameters go as a form, anything else as JSON. */
  readonly body?: object;
  readonly read: (response: Response) => Promise<Answer>;
}

/** Where services and form flows answer, below the server's address. */
export const servicePath = settings.services.api;
export const formPath = `/${settings.contextRoot}/REST/kettro`;

/**
 * One request for each subscriber, sent when it subscribes. The stream delivers the answer and completes, or
 * fails with a `CallFailure`: no success by status, an unreadable answer, or none within the time limit. Who
 * unsubscribes only stops waiting: what has been sent takes effect all the same.
 */
export const send = <Answer>(call: Call<Answer>): Observable<Answer> => defer(() => exchange(call));

async function exchange<Answer>(call: Call<Answer>): Promise<Answer> {
  try {
    const body = isForm(call.body) ? call.body : JSON.stringify(call.body);
    const response = await fetch(addressOf(call), {
      method: call.method,
      credentials: 'include',
      headers: headersOf(call),
      body,
      signal: AbortSignal.timeout(callTimeFor(body)),
    });
    if (!response.ok) throw new CallFailure(response.status, await response.text());
    return await call.read(response);
  } catch (error) {
    throw error instanceof CallFailure ? error : new CallFailure(null, '', error);
  }
}

const isForm = (body: unknown) => body instanceof URLSearchParams;

function headersOf({ method, body, headers = {} }: Call<unknown>): Headers {
  const all = new Headers(body && !isForm(body) ? { 'Content-Type': 'application/json' } : {});
  for (const [name, value] of Object.entries(headers)) all.set(name, value);
  if (method === 'POST') all.set(antiForgeryHeader, antiForgeryToken());
  return all;
}

function addressOf({ server, path, query = {} }: Call<unknown>): string {
  const search = parameters(query).toString();
  return [server, ...path.map(segment)].join('/') + (search && `?${search}`);
}

function segment(value: string | number): string {
  if (value === '.' || value === '..') throw new Error(`"${value}" leads out of the call's path`);
  return encodeURIComponent(value);
}

export function parameters(fields: Fields): URLSearchParams {
  const set = Object.entries(fields).filter(([, value]) => value != null);
  return new URLSearchParams(set.map(([name, value]) => [name, String(value)]));
}

/** Reads a document in JSON; an empty one is null. */
export const json = <Body>(response: Response): Promise<Body | null> => readBy(documentIn, response);

/** Reads what one of the bank's services answers; an empty answer is null. */
export const reply = <Body>(response: Response): Promise<Body | null> => readBy(replyIn, response);

async function readBy<Body>(read: (text: string) => unknown, response: Response): Promise<Body | null> {
  const text = await response.text();
  if (!text) return null;
  try {
    return (read(text) as Body | undefined) ?? null;
  } catch (error) {
    throw new CallFailure(response.status, text, error);
  }
}

export const text = (response: Response): Promise<string> => response.text();
