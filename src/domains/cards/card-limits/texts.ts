/*
 * Picks the texts of each page out of two English JSON files. textsIn ties a file's content to its
 * name, and the function it gives then takes the section and, for the debit limit settings, the
 * page within it.
 */
import { textsIn } from '#lumora/builders';
import faq from './texts/debitcardlimit.en.json';
import content from './texts/postlogin.en.json';

const texts = textsIn('postlogin', content);
const debitIn = textsIn('debitcardlimit', faq);

export const limitsText = texts('Debitlimit_Settings', 'DebitLimitSettings_100');
export const editText = texts('Debitlimit_Settings', 'DebitLimitSettings_200');
export const reviewText = texts('Debitlimit_Settings', 'DebitLimitSettings_300');
export const updatedText = texts('Debitlimit_Settings', 'DebitLimitSettings_700');
export const failedText = texts('Debitlimit_Settings', 'DebitLimitSettings_900');
export const controlText = debitIn('Debitcardlimit_Page100');
export const successText = debitIn('Debitcardlimit_Page200');
export const faqText = debitIn('Debitcardlimit_Page400');

export const notPresentText = texts('cardNotPresent');
export const notPresentFaqText = texts('cardNotPresentFaq');
export const termsText = texts('cardNotPresentTerms');

export const functionsText = texts('debitCardFunctions');
export const functionsFaqText = texts('debitCardFunctionsFaq');
export const functionsTermsText = texts('debitCardFunctionsTerms');
/**
 * Comes from the debitcardlimit file, unlike the three above it, so a change to this text belongs
 * there.
 */
export const functionsUnavailableText = debitIn('Debitcardlimit_Page300');
