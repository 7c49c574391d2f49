import { fundTextsOf, type ScreenTexts } from '../shared/fund-texts';
import content from './texts/mutualfund.en.json';

export type Texts = ScreenTexts<typeof content.MutualFund>;

/** The texts of one screen, for a component that is being made. */
export const loadTexts = fundTextsOf(content.MutualFund);
