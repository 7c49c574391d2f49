import { textsOf } from '#core/controls/page-texts';
import content from './texts/debitrewards.en.json';

export type Texts = (typeof content)['DebitRewards'];

/** The texts of one page, for a component that is being made. */
export const loadTexts = textsOf('debitrewards', content);
