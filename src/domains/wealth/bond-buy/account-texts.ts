import { textsOf } from '#core/controls/page-texts';
import content from './texts/ebonds.en.json';

export type AccountTexts = typeof content;

/** The texts of one page of the road to an account for bonds, for a component that is being made. */
export const loadAccountTexts = textsOf('ebonds', content);
