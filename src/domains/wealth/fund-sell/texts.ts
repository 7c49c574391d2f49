import { textsOf } from '#core/controls/page-texts';
import { textsIn } from '#lumora/builders';
import content from './texts/fund-sell.en.json';

export type Texts = typeof content;

/** The texts of one screen, for a component that is being made. */
export const loadTexts = textsOf('fund-sell', content);

/** Of the design-system pages. */
export const text = textsIn('fund-sell', content)('heldFunds');
