import { textsIn, toScreen, way } from '#lumora/builders';
import { placedOrder } from './texts/mutualfund.en.json';

const text = textsIn('mutualfund', { placedOrder })('placedOrder');

/** For whoever gets no answer to an order on pages: it stands there, if it was placed. */
export const toFundOrders = toScreen('MUTUALFUNDORDERS');

/**
 * Below the result of an order that was placed.
 *
 * @param accounts whose orders he finds there, by `ordersBeside`.
 */
export const followOrder = (accounts: Parameters<typeof toScreen>[1]) =>
  way(text.Btn_Orders, toScreen('MUTUALFUNDORDERS', accounts), { icon: 'c-history' });
