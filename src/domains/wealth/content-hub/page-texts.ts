/*
 * Picks the `contentHub` texts, from which the page builders take their labels.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/contentcommercialization.en.json';

export const text = textsIn('contentcommercialization', content)('contentHub');
