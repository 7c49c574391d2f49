/*
 * Binds the texts to their domain once, then picks three groups by key.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/card-statements.en.json';

const texts = textsIn('card-statements', content);
export const listText = texts('stmt100');
export const detailText = texts('stmt200');
export const remainingText = texts('dashboard105');
