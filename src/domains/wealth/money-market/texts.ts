import { screenTextsOf } from '#core/controls/page-texts';
import texts from './texts/mutual-fund-search-krq.en.json';

const content = texts['mutual-fund-search-krq'];

export type Texts = typeof content;

/** The texts of one screen, for a component that is being made. */
export const loadTexts = screenTextsOf('mutual-fund-search-krq', 'mutual-fund-search-krq', content);
