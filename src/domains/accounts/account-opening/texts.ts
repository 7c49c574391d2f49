/*
 * Gives the account opening screens their wording, by section. One reader, bound to the bundle's
 * name and its English content, makes each export, either from a part within
 * `BundleAccountOpening` or from a page named alone.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/bundleAccountOpening.en.json';

const page = textsIn('bundleAccountOpening', content);

export const startText = page('BundleAccountOpening', 'Start');
export const questionsText = page('BundleAccountOpening', 'Questions');
export const termsText = page('BundleAccountOpening', 'TermsandConditions');
export const addressText = page('BundleAccountOpening', 'TradeLinkResiAddress');
export const confirmedAddressText = page('BundleAccountOpening', 'IamSmartResiAddress');
export const resultText = page('BundleAccountOpening', 'Result');
export const helpText = page('BundleAccountOpening', 'ChatContent');
/**
 * Named alone, like the pages of questions below, and not as a part of `BundleAccountOpening`.
 */
export const userNameText = page('UserNameReg');
export const countriesText = page('Countries');

/** The pages of questions. */
export const askedText = {
  Product: page('Product'),
  PersonalDetails: page('PersonalDetails'),
  StockDetails: page('StockDetails'),
  WorkInformation: page('WorkInformation'),
  Regulatory: page('Regulatory'),
  CrsDetails: page('CrsDetails'),
  InvestmentDetails: page('InvestmentDetails'),
};
