/*
 * Binds two English content files to textsIn and exports four groups of texts, which the pages and
 * the provider share.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/accountreactivation.en.json';
import status from './texts/postlogin.en.json';

const reactivation = textsIn('accountreactivation', content);

export const choiceText = reactivation('AcctReactv_Page100');
export const nothingText = reactivation('AcctReactv_Page200');
export const resultText = reactivation('AcctReactv_Page300');
export const errorText = textsIn('postlogin', status)('accountReactivationInactiveStatus');
