/** What a reply of the bank's flows says of itself. */
import { fieldsIn, type FormReply, isRefused } from '#base/flow';

/** What it tells, without what is new in every reply. */
export function contentOf(reply: FormReply): Readonly<Record<string, unknown>> {
  const { serverRandomNo, serverRandomExpiryTime, ...content }: Record<string, unknown> = fieldsIn(reply);
  return content;
}

/**
 * By these nothing is done yet, also where the bank calls it a success: first the customer is asked something, or told why
 * not. What comes of each stands with the payments.
 */
const stops = [
  ...['similarPayment', 'duplicateTransaction', 'exceededLimits'],
  ...['cutOffDate', 'pastCutOff', 'newRate'],
  ...['NavigateToErrorPage', 'NavigateToErrorPopUp'],
];

/** The bank has refused it, or first has to ask or tell the customer something. */
export const isStopped = (reply: FormReply): boolean =>
  isRefused(reply) || stops.includes(reply.transID ?? '');
