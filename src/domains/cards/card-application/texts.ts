/*
 * Binds the English contents of two JSON files to the names under which the rest of the domain
 * reads its wording. The parts are picked once, as the module loads, and the names given here have
 * to match the keys in those files.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';
import products from './texts/qjvorlavine.en.json';

export const text = textsIn('postlogin', content)('cardApplication');

const page = textsIn('qjvorlavine', products);

export const catalogueText = page('QjvOrlavine', 'CreditCardDrawerNthCard');
export const groupsText = page('QjvOrlavine', 'productCatalogue');
export const applicantText = page('QjvOrlavine', 'XsellCardsKeslIPA');
export const cardsText = page('QjvOrlavine', 'OrlavineCardDrawer');
export const creditLineText = page('QjvOrlavine', 'OrlavineDrawer');
export const termsText = page('QjvOrlavine', 'Hkqjvtc');
export const loanTermsText = page('QjvOrlavine', 'Hkqjvtcpil');
export const nthCardText = page('QjvOrlavine', 'Nthcardsubmission');
export const loansText = page('QjvOrlavine', 'Pil_Product_Selection');
export const trackingText = page('QjvOrlavine', 'trackingId');
/**
 * Taken from the same file as those above, but from another page of it.
 */
export const uploadText = page('XsellKESL', 'DocUpload');
