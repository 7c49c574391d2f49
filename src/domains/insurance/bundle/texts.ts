/*
 * Gives the bundle its texts, from the bundlefnaContent part of its content.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/bundlefna.en.json';

export const text = textsIn('bundlefna', content)('bundlefnaContent');
