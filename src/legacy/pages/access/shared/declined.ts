/** Offers of soft tokens that a customer has declined. The phone keeps no word of who it was. */
import { KT } from '#legacy/record/record';

const day = 86_400_000;

/** Whether an offer may come up again that was declined at that time, or never. */
export const hasRested = (declinedAt: string | null): boolean =>
  !(Date.now() - Number(declinedAt) <= Number(KT.getNumOfDaysToDispZvpInterScrnAgain()) * day);
