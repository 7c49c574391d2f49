import { CallFailure } from '#core/calls/failure';

/** What a service says that answers without the usual envelope, unless it refuses. */
export function bare<Reply extends object>(reply: Reply | null): Reply {
  if (!reply || 'rs' in reply) throw new CallFailure(200, JSON.stringify(reply));
  return reply;
}
