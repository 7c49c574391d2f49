/*
 * Binds the wording in the JSON file to the externalDomestic name, then gives each screen or part
 * its own section of it.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/externalDomestic.en.json';

const textsOf = textsIn('externalDomestic', content);

export const text = textsOf('UK_FAST_100');
export const amountText = textsOf('UK_FAST_200');
export const sourcesText = textsOf('UK_FAST_210');
export const spokenText = textsOf('Accessibility_Content');
export const payeeText = textsOf('UK_FAST_Adhoc_300');
export const bankText = textsOf('UK_FAST_Adhoc_SortCodeORBank_360');
