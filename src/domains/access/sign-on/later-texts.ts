/** The words of the screens that come after the sign-on, or in its place. */
import { textsOf } from '#core/controls/page-texts';
import words from './texts/signon.later.en.json';

interface Change {
  readonly title: string;
  readonly text: string;
}

export const content = {
  ...words,
  /** Only the market knows what its terms say now. */
  terms: { ...words.terms, Txt_Changes: [] as readonly Change[] },
};

export type Content = typeof content;

export const loadTexts = textsOf('signon', content);
