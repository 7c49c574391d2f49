import { screenTextsOf } from '#core/controls/page-texts';
import content from './texts/ebonds.en.json';

export type BondOrderTexts = (typeof content)['ebonds'];

/** The texts of what all orders for bonds ask for. */
export const loadBondOrderTexts = screenTextsOf('ebonds', 'ebonds', content.ebonds);
