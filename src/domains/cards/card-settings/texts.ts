import { textsOf } from '#core/controls/page-texts';
import content from './texts/cardsettings.en.json';

export type Content = typeof content;

/** The texts of one page, for a component that is being made. */
export const loadTexts = textsOf('cardsettings', content);
