/*
 * Binds the 'suppcard-100' texts that the page and its provider share.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/reportlost.en.json';

export const text = textsIn('reportlost', content)('suppcard-100');
