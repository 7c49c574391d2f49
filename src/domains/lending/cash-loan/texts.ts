/*
 * Binds the English content under one name and cuts it into sections, one export for each section
 * key.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

const page = textsIn('postlogin', content);

export const text = page('cashLoan');
export const titleText = page('tandrill');
export const staticOfferText = page('tandrill-110');
export const purposeText = page('uvro-bookinga-450');
export const keyFactsText = page('uvro-bookinga-keyfactstTC-605');
