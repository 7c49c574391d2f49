import { textsIn } from '#lumora/builders';
import content from './texts/ebellquay.en.json';
import appContent from './texts/postlogin.en.json';

const textsOf = textsIn('ebellquay', content);

/** With the names of currencies, times and risks, which all pages show. */
export const centreText = textsOf('eBellquay-100');
export const statusText = textsOf('eBellquay-110');
export const formText = textsOf('eBellquay-200');
export const setUpText = textsOf('eBQ_600');
export const concentrationText = textsOf('eBQ_Concentration');
export const reviewText = textsOf('eBellquay-300');
export const relationshipText = textsOf('eBellquay-400');
export const holdingsText = textsOf('eBellquay-500');
export const historyText = textsOf('eBellquay-600');
export const infoText = textsOf('eBellquay-700');

// What the market has with the texts of the app.
const inApp = textsIn('postlogin', appContent);
export const menuText = inApp('eQB_100');
export const appText = inApp('eBQ_200');
export const instructionText = inApp('eBQ_300');
export const summaryText = inApp('eBQ_400');
export const appInfoText = inApp('eBQ_700');
export const holdingText = inApp('eBQ_500');
export const preconfirmText = inApp('Bellquay');
