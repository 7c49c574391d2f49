/*
 * Opens the loan's English texts under 'postlogin' and takes one set from them for each page key.
 * Providers and pages import these sets, so a key is spelled here alone, and top-up pages also
 * draw on `personalLoan`, which belongs to no single page.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

const page = textsIn('postlogin', content);

export const text = page('personalLoan');
export const purposeText = page('lvq-pg-uplxsell-160');
export const purposesText = page('lvq-pg-uplxsell-165');
export const applicantText = page('lvq-pg-uplxsell-170');
export const amountText = page('lvq-pg-uplxsell-200');
export const plansText = page('lvq-pg-uplxsell-210');
export const questionsText = page('lvq-pg-uplxsell-220');
export const payOutText = page('lvq-pg-uplxsell-300');
export const otherBankText = page('lvq-pg-uplxsell-310');
export const bankNameText = page('lvq-pg-uplxsell-320');
export const scheduleText = page('lvq-pg-uplxsell-410');
export const reviewText = page('lvq-pg-uplxsell-600');
export const incomeText = page('lvq-pg-uplxsell-610');
export const topUpPurposeText = page('lvq-pg-upltopup-160');
export const keyFactsText = page('uvro-bookinga-keyfactstTC-605');
