import { textsOf } from '../toolkit/texts';
import english from './texts.json';

/** The runtime's own texts, and the words that every family needs. */
export const commonTexts = textsOf('runtime', english);
