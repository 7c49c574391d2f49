import type { Observable } from 'rxjs';
import { textsOf } from '#core/controls/page-texts';
import mfa from '../texts/mfa.en.json';
import shell from '../texts/shell.en.json';

export type StepUpTexts = (typeof mfa)['stepUp'];
/** What the customer proves himself for, by the operation. */
export type Purposes = Readonly<Record<string, string>>;
export type PopupTexts = (typeof shell)['popups'];

const loadStepUp = textsOf('mfa', mfa);
const loadShell = textsOf('shell', shell);

export const loadStepUpTexts = () => loadStepUp('stepUp');
export const loadPurposes = (): Observable<Purposes> => loadStepUp('purposes');
export const loadPopupTexts = () => loadShell('popups');
