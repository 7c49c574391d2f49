/** What the menu says before the pages are there. */
import { textsOf } from '#legacy/toolkit/texts';
import english from './entry-texts.json';

export const entryTexts = textsOf('password', english);
