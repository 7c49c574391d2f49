/** What customers have told the bank of purchases that are not as they should be. */
import { addDays, type Day, today } from '#base/days';
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import type { Customer } from './customers';
import type { Posting } from './records';

export interface Dispute {
  readonly reference: string;
  /** What was paid. Its account is the card, on the side of that currency. */
  readonly purchase: Posting;
  readonly openedOn: Day;
  /** In the customer's words. */
  readonly answers: readonly { readonly question: string; readonly answer: string }[];
  /** The bank "waits" until the customer has sent what it needs. */
  status: 'open' | 'waits' | 'closed';
}

/** From earlier days, each of the first purchase there. */
const past = [
  { shop: 'Starlight Cinema', status: 'closed' },
  { shop: 'Summit Sports', status: 'waits' },
] as const;

const referenceFor = ({ reference }: Posting) => `DSP${reference}`;

/** The latest first. */
export const disputesOf = remember(({ books }: Customer): Dispute[] => {
  const postings = books.accounts('card').flatMap((card) => books.postings(card));
  return past
    .flatMap(({ shop, status }) => {
      const purchase = postings.findLast(({ counterpart }) => counterpart === shop);
      if (!purchase) return [];
      const openedOn = addDays(purchase.date, 5);
      return [{ reference: referenceFor(purchase), purchase, openedOn, answers: [], status }];
    })
    .sort((one, other) => other.openedOn.localeCompare(one.openedOn));
});

export const isDisputed = (customer: Customer, purchase: Posting): boolean =>
  disputesOf(customer).some((one) => one.purchase === purchase);

/** A purchase is disputed once. */
export function openDispute(customer: Customer, purchase: Posting, answers: Dispute['answers']): Dispute {
  if (isDisputed(customer, purchase))
    throw new Refusal('ALREADY_DISPUTED', 'You have disputed this purchase already.');
  const dispute: Dispute = {
    reference: referenceFor(purchase),
    purchase,
    openedOn: today(),
    answers,
    status: 'open',
  };
  disputesOf(customer).unshift(dispute);
  return dispute;
}
