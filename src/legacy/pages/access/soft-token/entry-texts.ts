/** What the menu, the sign-on page and an offer say before the pages are there. */
import { textsOf } from '#legacy/toolkit/texts';
import english from './entry-texts.json';

export const entryTexts = textsOf('soft-token', english);
