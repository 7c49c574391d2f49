/*
 * Binds the English texts of the online PIN to their section.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/pinreset.en.json';

export const text = textsIn('pinreset', content)('ThreeDsPin_Reset');
