import { textsOf } from '#core/controls/page-texts';
import content from './texts/nwallet.en.json';

export type Texts = typeof content;

/** The texts of one screen, for a component that is being made. */
export const loadTexts = textsOf('nwallet', content);
