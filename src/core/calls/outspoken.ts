import type { FormReply } from './reply';

/** Steps of a form flow at which nothing has been done. */
export const denied: readonly string[] = ['NavigateToErrorPage', 'NavigateToErrorPopUp'];

/** The flow may call it a success that it has come to the page of an error. */
export const outspoken = <Reply extends FormReply>(reply: Reply | null): Reply | null =>
  reply?.status === 'success' && denied.includes(reply.transID ?? '')
    ? { ...reply, status: 'error', errorCode: 'DENIED' }
    : reply;
