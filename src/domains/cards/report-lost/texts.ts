/*
 * Splits the report's texts into those for its normal and its failing pages.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/twreport.en.json';

const report = textsIn('twreport', content);

export const text = report('Loststolen_Page100');
export const unavailableText = report('Loststolen_page300');
