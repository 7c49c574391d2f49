import { textsIn, toScreen, way } from '#lumora/builders';
import { placedOrder } from './texts/mutualfund.en.json';

const text = textsIn('mutualfund', { placedOrder })('placedOrder');

/** For whoever gets no answer to an order on pages: it stands there, if it was placed. */
export const toFundOrders = toScreen('MUTUALFUNDORDERS');

/** Below the result of an order that was placed. */
export const followOrder = way(text.Btn_Orders, toFundOrders, { icon: 'c-history' });
