import type { FormReply } from './reply';

/** Steps of a form flow at which nothing has been done. */
export const denied: readonly string[] = ['NavigateToErrorPage', 'NavigateToErrorPopUp'];

/**
 * The flow may call it a success that it has come to the page of an error. Without a reason and the next key that may be
 * its answer to a step that the browser has sent twice.
 */
export function outspoken<Reply extends FormReply>(reply: Reply | null): Reply | null {
  if (reply?.status !== 'success' || !denied.includes(reply.transID ?? '')) return reply;
  const mayBeDone = !reply.errorMsg && !reply.fek;
  return Object.assign({ ...reply, status: 'error', errorCode: 'DENIED' }, mayBeDone && { mayBeDone });
}
