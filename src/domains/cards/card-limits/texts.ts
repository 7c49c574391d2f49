import { textsIn } from '#lumora/builders';
import notPresent from './texts/cardnotpresent.en.json';
import faq from './texts/debitcardlimit.en.json';
import daily from './texts/debitlimit_settings.en.json';

const dailyIn = textsIn('debitlimit_settings', daily);
const debitIn = textsIn('debitcardlimit', faq);

export const limitsText = dailyIn('DebitLimitSettings_100');
export const editText = dailyIn('DebitLimitSettings_200');
export const reviewText = dailyIn('DebitLimitSettings_300');
export const updatedText = dailyIn('DebitLimitSettings_700');
export const failedText = dailyIn('DebitLimitSettings_900');
export const controlText = debitIn('Debitcardlimit_Page100');
export const successText = debitIn('Debitcardlimit_Page200');
export const faqText = debitIn('Debitcardlimit_Page400');

const notPresentIn = textsIn('cardnotpresent', notPresent);

export const notPresentText = notPresentIn('cardNotPresent');
export const notPresentFaqText = notPresentIn('cardNotPresentFaq');
export const termsText = notPresentIn('cardNotPresentTerms');

export const functionsText = notPresentIn('debitCardFunctions');
export const functionsFaqText = notPresentIn('debitCardFunctionsFaq');
export const functionsTermsText = notPresentIn('debitCardFunctionsTerms');
export const functionsUnavailableText = debitIn('Debitcardlimit_Page300');
