import { textsOf } from '#core/controls/page-texts';
import content from './texts/postlogin.en.json';

/** The texts of one page, for a component that is being made. */
export const loadTexts = textsOf('postlogin', content);
