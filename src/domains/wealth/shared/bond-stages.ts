/** How far an order for a bond is, by the bank's word for it. */
import { lookUp } from '#base/words';

export interface Standing {
  readonly orderStatus?: string;
}

/** "waits": nothing is bought or sold yet. */
const stages = {
  NEW: 'waits',
  PROCESSING: 'waits',
  PENDINGEXECUTION: 'waits',
  PENDINGMODIFICATION: 'waits',
  EXECUTED: 'done',
  CANCELLED: 'over',
  EXPIRED: 'over',
  REJECTED: 'over',
} as const;

/** Some of the bank's words come in two, as "Pending Execution". */
export const statusWord = ({ orderStatus = '' }: Standing): string =>
  orderStatus.replace(/[\s_]/g, '').toUpperCase();

/** Nothing where the bank has no word for it, or one that the app doesn't know. */
export const stageOf = (order: Standing) => lookUp(stages, statusWord(order), undefined);

/** One that the bank calls by another word may wait, too: whether it can still be changed is for the bank to say. */
export const mayWait = (order: Standing): boolean => (stageOf(order) ?? 'waits') === 'waits';

/** By the bank's word. Of others that are under way, it may have carried them out already. */
export const isWaiting = (order: Standing): boolean =>
  ['NEW', 'PENDINGMODIFICATION'].includes(statusWord(order));

/** A change of it has to be made first. */
export const isBeingChanged = (order: Standing): boolean => statusWord(order) === 'PENDINGMODIFICATION';
