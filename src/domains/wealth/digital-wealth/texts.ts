import { textsOf } from '#core/controls/page-texts';
import content from './texts/krqintro.en.json';
import selector from './texts/postlogin.en.json';

/** The texts of one page, for a component that is being made. */
export const loadTexts = textsOf('krqintro', content);
export const loadSelectorTexts = textsOf('postlogin', selector);
