/** What a reply of the bank's flows says of itself. */
import type { FlowReply } from '#base/flow';

export { isBroken, isRefused } from '#base/flow';

/** What it tells, without what is new in every reply. */
export function contentOf(reply: FlowReply): Readonly<Record<string, unknown>> {
  const { status, errorCode, errorMsg, transID, fek, fekName, eiName, ...fields } = reply;
  const { serverRandomNo, serverRandomExpiryTime, ...content } = fields;
  return content;
}
