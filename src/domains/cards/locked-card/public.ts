import { onlyIf, open, provider } from '#lumora/builders';

export { NoCardNotice } from './no-card-notice';

/** The entry of a page that tells the customer that he has no card for something: who has locked his reads that instead. */
export const unlessLocked = onlyIf(provider('LockedCard').hasNone, open('lvq-pg-lockedcard'));
