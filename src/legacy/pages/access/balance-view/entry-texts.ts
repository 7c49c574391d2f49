/** What the menu and the sign-on page say of the balance view, and what the way out of a session does. */
import { textsOf } from '#legacy/toolkit/texts';
import english from './entry-texts.json';

export const entryTexts = textsOf('balance-view', english);
