import { settings } from '#base/settings';
import { callTiming } from '../log/log';
import { CallFailure, noAnswer, noReply } from './failure';

export interface RequestOptions extends RequestInit {
  /** Milliseconds. */
  readonly timeLimit?: number;
}

/** One measured request. Fails with a `CallFailure` when no answer comes in time, or none that `read` can use. */
export async function request<Answer>(
  address: string,
  { timeLimit = settings.services.callTimeout, ...init }: RequestOptions,
  read: (response: Response) => Promise<Answer>,
): Promise<Answer> {
  const end = callTiming.startCall(address);
  try {
    return await read(await fetch(address, { ...init, signal: AbortSignal.timeout(timeLimit) }));
  } catch (error) {
    if (error instanceof CallFailure) throw error;
    throw noAnswer(
      error instanceof DOMException && error.name === 'TimeoutError' ? 'timeout' : 'error',
      error,
    );
  } finally {
    end();
  }
}

/** The text of a document. */
export const getText = (address: string): Promise<string> =>
  request(address, {}, async (response) => {
    if (!response.ok) throw noReply(response);
    return response.text();
  });
