/** What a reply of the bank's flows says of itself. */
import { fieldsIn, type FormReply } from '#base/flow';

export { isBroken, isRefused } from '#base/flow';

/** What it tells, without what is new in every reply. */
export function contentOf(reply: FormReply): Readonly<Record<string, unknown>> {
  const { serverRandomNo, serverRandomExpiryTime, ...content }: Record<string, unknown> = fieldsIn(reply);
  return content;
}
