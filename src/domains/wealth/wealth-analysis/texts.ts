import { textsOf } from '#core/controls/page-texts';
import visibility from './texts/postlogin.en.json';
import content from './texts/wealthanalysis.en.json';

export type Texts = typeof content;

/** The texts of one page, for a component that is being made. */
export const loadTexts = textsOf('wealthanalysis', content);

/** The tags that a customer needs to see what is not for everybody. */
export const loadVisibility = textsOf('postlogin', visibility);
