/** What a reply of the bank's flows says of itself. */
import type { FlowReply } from '#base/flow';

/** Whatever is not refused need not be done: a step-up, and the end of one that was left, say "0000" as well. */
export const isRefused = ({ status, errorCode }: FlowReply): boolean =>
  status !== 'success' || errorCode !== '0000';

/** What it tells, without what is new in every reply. */
export function contentOf(reply: FlowReply): Readonly<Record<string, unknown>> {
  const { status, errorCode, errorMsg, transID, fek, fekName, eiName, ...fields } = reply;
  const { serverRandomNo, serverRandomExpiryTime, ...content } = fields;
  return content;
}
