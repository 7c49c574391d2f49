import type { FormReply } from '#core/calls/reply';

/** Steps of a form flow at which nothing has been done. */
export const denied: readonly string[] = ['NavigateToErrorPage', 'NavigateToErrorPopUp'];

/** The flow may call it a success that it has come to the page of an error. */
export const outspoken = (reply: FormReply | null): FormReply | null =>
  reply?.status === 'success' && denied.includes(reply.transID ?? '')
    ? { ...reply, status: 'error', errorCode: 'DENIED' }
    : reply;
