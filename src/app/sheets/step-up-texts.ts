/** They come with the first challenge. */
import type { Observable } from 'rxjs';
import { textsOf } from '#core/controls/page-texts';
import mfa from '../texts/mfa.en.json';

export type StepUpTexts = (typeof mfa)['stepUp'];
/** What the customer proves himself for, by the operation. One that several groups have stands there with its group. */
export type Purposes = Readonly<Record<string, string>>;

const loadStepUp = textsOf('mfa', mfa);

export const loadStepUpTexts = () => loadStepUp('stepUp');
export const loadPurposes = (): Observable<Purposes> => loadStepUp('purposes');
