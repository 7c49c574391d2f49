import { callTimeFor } from '#base/call-time';
import type { Scope } from '#base/scope';
import { session } from '#base/session';
import { callTiming } from '../log/log';
import { CallFailure, noAnswer, noReply } from './failure';

export interface RequestOptions extends RequestInit {
  /** Milliseconds, if not the usual ones for a call of its size. */
  readonly timeLimit?: number;
  /** With its end the request is dropped, and nobody hears of it any more. The session's, unless told otherwise. */
  readonly scope?: Scope;
  /** Runs when the request leaves the phone: from then on the bank may have acted on it. */
  readonly onLeave?: () => void;
}

/** One measured request. Fails with a `CallFailure` when no answer comes in time, or none that `read` can use. */
export function request<Answer>(
  address: string,
  { timeLimit, scope = session.scope, onLeave, ...init }: RequestOptions,
  read: (response: Response) => Promise<Answer>,
): Promise<Answer> {
  const flight = scope.child();
  flight.after(timeLimit ?? callTimeFor(init.body), () => flight.end());
  if (navigator.onLine) onLeave?.();
  return scope.during(
    exchange(address, { ...init, signal: flight.signal }, read).finally(() => flight.end()),
  );
}

async function exchange<Answer>(
  address: string,
  init: RequestInit,
  read: (response: Response) => Promise<Answer>,
): Promise<Answer> {
  const end = callTiming.startCall(address);
  try {
    const response = await fetch(address, init);
    const isOver = response.status === 401 && session.state === 'customer' && !init.signal?.aborted;
    if (isOver) session.end({ reason: 'endedByBank', by: 'legacy' });
    return await read(response);
  } catch (error) {
    if (error instanceof CallFailure) throw error;
    throw noAnswer(init.signal?.aborted ? 'timeout' : 'error', error);
  } finally {
    end();
  }
}

/** The text of a document. */
export const getText = (address: string, options: RequestOptions = {}): Promise<string> =>
  request(address, options, async (response) => {
    if (!response.ok) throw noReply(response);
    return response.text();
  });
