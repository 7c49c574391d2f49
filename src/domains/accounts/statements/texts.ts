import { textsOf } from '#core/controls/page-texts';
import content from './texts/postlogin.en.json';

export type Texts = typeof content;

/** The texts of one page, for a component that is being made. */
export const loadTexts = textsOf('postlogin', content);
