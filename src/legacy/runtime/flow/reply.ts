/** What a reply of the bank's flows says of itself. */
import { fieldsIn, type FlowReply } from '#base/flow';

export { isBroken, isRefused } from '#base/flow';

/** What it tells, without what is new in every reply. */
export function contentOf(reply: FlowReply): Readonly<Record<string, unknown>> {
  const { serverRandomNo, serverRandomExpiryTime, ...content } = fieldsIn(reply);
  return content;
}
