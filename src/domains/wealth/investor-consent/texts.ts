import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';
import stocks from './texts/stockservice.en.json';

export const text = textsIn('postlogin', content)('investorConsent');
/** For who decides in the middle of his order. */
export const orderText = textsIn('stockservice', stocks)('TradeNow');
