import { textsOf } from '#core/controls/page-texts';
import content from './texts/hysa.en.json';

export type Texts = typeof content;

/** The texts of one screen or part, for a component that is being made. */
export const loadTexts = textsOf('hysa', content);
