import { textsOf } from '#core/controls/page-texts';
import content from './texts/cardactions.en.json';

export type Texts = (typeof content)['sheets'];

/** The texts of one page, for a component that is being made. */
export const loadTexts = textsOf('cardactions', content);
