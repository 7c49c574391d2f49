import { textsOf } from '#core/controls/page-texts';
import content from './texts/krqintro.en.json';

/** The texts of one page, for a component that is being made. */
export const loadTexts = textsOf('krqintro', content);
