/** What the customer has ordered of bonds and shares, and how he looks at it and changes it. */
import { wordAmong } from '#base/words';
import { type CallFailure, isLapsed } from '#core/calls/failure';

/** Nothing for a word that the app doesn't know: nobody is told then that he has bought, or sold. */
export const sideIn = (word: string | undefined) => wordAmong(['BUY', 'SELL'], word);

/** Where only the review of a change is too old, the order itself still waits. */
export const saysOrderEnded = (why: CallFailure): boolean =>
  why.customCode === 'NO_OPEN_ORDER' && !isLapsed(why);

/** What he looks at, and what he is about to change of it. */
interface Visit {
  readonly order?: object;
  readonly change?: { readonly submission: { readonly isSpent: boolean } };
}

/** Once he has changed it, the order is no longer as he has seen it. */
export const showsOrder = ({ order, change }: Visit): boolean =>
  order !== undefined && !change?.submission.isSpent;

/** Back at a change that is done, there is nothing left to change. */
export const isChanging = ({ change }: Visit): boolean => change !== undefined && !change.submission.isSpent;
