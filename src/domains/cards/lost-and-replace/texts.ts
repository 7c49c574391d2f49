import { textsOf } from '#core/controls/page-texts';
import content from './texts/postlogin.en.json';

export type Content = typeof content;

/** The texts of one page, for a component that is being made. */
export const loadTexts = textsOf('postlogin', content);

/** What is said of one card, and of several. */
export interface Numbered {
  readonly one: string;
  readonly several: string;
}

export const forCount = ({ one, several }: Numbered, count: number): string => (count === 1 ? one : several);
