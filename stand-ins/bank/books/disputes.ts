/** What customers have told the bank of purchases that are not as they should be. */
import { today } from '#base/days';
import { Refusal } from '../refusal';
import type { Books } from './books';
import type { Dispute, Posting } from './records';

const about = ({ disputes }: Books, purchase: Posting) => disputes.find((one) => one.purchase === purchase);

export const isDisputed = (books: Books, purchase: Posting): boolean => about(books, purchase) !== undefined;

/** Until the bank has looked into it, neither instalments nor points pay it. */
export const isInDispute = (books: Books, purchase: Posting): boolean =>
  ['open', 'waits'].includes(about(books, purchase)?.status ?? '');

/** A purchase is disputed once. */
export function openDispute(
  books: Books,
  purchase: Posting,
  told: Partial<Pick<Dispute, 'answers' | 'openedOn' | 'status'>>,
): Dispute {
  if (isDisputed(books, purchase))
    throw new Refusal('ALREADY_DISPUTED', 'You have disputed this purchase already.');
  const reference = `DSP${purchase.reference}`;
  const dispute: Dispute = { reference, purchase, answers: [], openedOn: today(), status: 'open', ...told };
  books.disputes.unshift(dispute);
  return dispute;
}
