import { screenTextsOf } from '#core/controls/page-texts';
import content from './texts/money-market.en.json';

export type Texts = typeof content;

/** The texts of one screen, for a component that is being made. */
export const loadTexts = screenTextsOf('mutual-fund-search-krq', 'mutual-fund-search-krq', content);
