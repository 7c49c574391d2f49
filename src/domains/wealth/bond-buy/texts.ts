import { screenTextsOf } from '#core/controls/page-texts';
import content from './texts/ebonds.en.json';

export type Texts = (typeof content)['ebonds'];

/** The texts of one page, for a component that is being made. */
export const loadTexts = screenTextsOf('ebonds', 'ebonds', content.ebonds);
