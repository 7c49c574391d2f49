import { textsIn } from '#lumora/builders';
import type content from './texts/accountreactivation.en.json';
import type status from './texts/postlogin.en.json';

const reactivation = textsIn<typeof content>('accountreactivation');

export const choiceText = reactivation('AcctReactv_Page100');
export const nothingText = reactivation('AcctReactv_Page200');
export const resultText = reactivation('AcctReactv_Page300');
export const errorText = textsIn<typeof status>('postlogin')('accountReactivationInactiveStatus');
