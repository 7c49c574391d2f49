import { screenTextsOf } from '#core/controls/page-texts';
import content from './texts/ebonds.en.json';

export type AccountTexts = (typeof content)['ebonds'];

/** The texts of one page of the road to an account for bonds, for a component that is being made. */
export const loadAccountTexts = screenTextsOf('ebonds', 'ebonds', content.ebonds);
