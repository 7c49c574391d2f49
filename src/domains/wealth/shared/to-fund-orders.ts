import { toScreen } from '#lumora/builders';

/** For whoever gets no answer to an order on pages: it stands there, if it was placed. */
export const toFundOrders = toScreen('MUTUALFUNDORDERS');
