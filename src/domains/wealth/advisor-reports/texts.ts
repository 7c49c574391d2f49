/*
 * Splits one content file into the groups of texts that the report pages and their provider use.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/fhw-report.en.json';

const textOf = textsIn('fhw-report', content);

export const listText = textOf('WealthFHWReport_100');
export const noticeText = textOf('WealthFHWReport_170');
export const newText = textOf('WealthFHWReport_200');
export const datesText = textOf('WealthFHWReport_220');
export const errorText = textOf('WealthFHWReport_300');
