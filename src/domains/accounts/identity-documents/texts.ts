/*
 * Turns the English JSON content into the text that the picture provider reads.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/iamsmartupl.en.json';

export const text = textsIn('iamsmartupl', content)('IamSmartUpl');
