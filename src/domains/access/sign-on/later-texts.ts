/** The words of the screens that come after the sign-on, or in its place. */
import { textsOf } from '#core/controls/page-texts';
import content from './texts/signon.later.en.json';

export type Content = typeof content;

export const loadTexts = textsOf('signon', content);
