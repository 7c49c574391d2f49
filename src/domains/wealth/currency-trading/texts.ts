import { textsIn } from '#lumora/builders';
import content from './texts/nwallet-efx.en.json';
import appContent from './texts/postlogin.en.json';

const textsOf = textsIn('nwallet-efx', content);

/** What all pages on currencies say. */
export const currencyText = textsOf('fxCommon');
/** Why the bank hasn't done something, by its codes. */
export const refusalText = textsOf('errorMessages');
export const pairText = textsOf('fxPair');
export const tradeText = textsOf('fxTrade');
export const alertText = textsOf('lvq-pg-ForexAddPriceAlert-100');
export const openingText = textsOf('nomaraEfxAccountOpening');
export const waitingText = textsOf('fxOrdersAlerts');
export const buySellText = textsOf('lvq-pg-ForexBuySell-100');
export const futureText = textsOf('lvq-pg-ForexFutureOrder-100');

// What the market has with the texts of the app.
const inApp = textsIn('postlogin', appContent);
export const enquiryText = inApp('FX_Rates', 'FXrates_Page100');
export const tipText = inApp('nomaraDashboard');
export const savedOfferText = inApp('lvq-qjvdashboard-100');
export const chipText = inApp('nomaraEfxDetails', 'nomaraEFxADAPage');
export const ordersText = inApp('nomaraEfxDetails', 'nomaraViewOrderPage');
export const alertsText = inApp('nomaraEfxDetails', 'nomaraAlerts');
export const neitherText = inApp('nomaraEfxDetails', 'nomaraeForexAccountOpening');
