/*
 * Turns the English JSON content into the texts that this domain's pages and provider read.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/sourceofwealth.en.json';

export const text = textsIn('sourceofwealth', content)('sourceOfWealth');
