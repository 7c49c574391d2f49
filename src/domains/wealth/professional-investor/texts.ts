/*
 * Hands the `irpkne` content to `textsIn` and exports what it gives for `PI`.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/irpkne.en.json';

export const text = textsIn('irpkne', content)('PI');
