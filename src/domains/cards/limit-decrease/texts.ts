/*
 * Picks the limitDecrease texts that the pages and the provider share.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/managecreditlimit.en.json';

export const text = textsIn('managecreditlimit', content)('limitDecrease');
