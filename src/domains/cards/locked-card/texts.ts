/*
 * Picks the lockedCard texts that the page and the provider share.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

export const text = textsIn('postlogin', content)('lockedCard');
