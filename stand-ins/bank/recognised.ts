/** What visitors say of a card and its holder. */
import type { FormCall, Visitor } from './answer';
import { Refusal } from './refusal';
import { remember } from './sessions';

const allowedFailures = 3;
const failures = remember(() => ({ count: 0 }));

/** Refuses who has named nothing that the bank knows, without a word on what was wrong; after the third time, until he signs on, all. */
export function recognised<Known>({ session }: FormCall<Visitor>, known: Known | undefined): Known {
  const failed = failures(session.visit);
  if (failed.count >= allowedFailures)
    throw new Refusal('1883', 'You have tried too often. Please call customer service.');
  if (known === undefined) {
    failed.count++;
    throw new Refusal('CARD_NOT_RECOGNISED', "These details don't match our records. Please check them.");
  }
  failed.count = 0;
  return known;
}
