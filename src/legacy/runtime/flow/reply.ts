/** What a reply of the bank's flows says of itself. */
import type { FlowReply } from '#base/flow';

type Word = Partial<Pick<FlowReply, 'status' | 'errorCode'>>;

/** A no needs no code. Whatever is not refused need not be done yet: a step-up says "0000" as well. */
export const isRefused = ({ status, errorCode }: Word): boolean =>
  (status || 'success') !== 'success' || (errorCode || '0000') !== '0000';

/** Neither the bank's yes nor its no. */
export const isBroken = ({ status, errorCode }: Word): boolean => !status && !errorCode;

/** What it tells, without what is new in every reply. */
export function contentOf(reply: FlowReply): Readonly<Record<string, unknown>> {
  const { status, errorCode, errorMsg, transID, fek, fekName, eiName, ...fields } = reply;
  const { serverRandomNo, serverRandomExpiryTime, ...content } = fields;
  return content;
}
