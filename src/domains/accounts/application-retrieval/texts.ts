/*
 * Makes the texts of the application retrieval available under their keys.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/applicationretrieval.en.json';

export const text = textsIn('applicationretrieval', content)('ApplicationRetrieval');
