import { textsIn } from '#lumora/builders';
import content from './texts/nwallet-efx.en.json';

const textsOf = textsIn('nwallet-efx', content);

/** What all pages on currencies say. */
export const currencyText = textsOf('fxCommon');
export const pairText = textsOf('fxPair');
export const tradeText = textsOf('fxTrade');
export const alertText = textsOf('lvq-pg-ForexAddPriceAlert-100');
export const openingText = textsOf('nomaraEfxAccountOpening');
export const waitingText = textsOf('fxOrdersAlerts');
export const enquiryText = textsOf('FXrates_Page100');
