/*
 * Loads the popups' texts, typed by the keys of the English JSON.
 */
import { textsOf } from '#core/controls/page-texts';
import shell from '../texts/shell.en.json';

export type PopupTexts = (typeof shell)['popups'];

const loadShell = textsOf('shell', shell);

export const loadPopupTexts = () => loadShell('popups');
