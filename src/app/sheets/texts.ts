import { catchError, type Observable, of } from 'rxjs';
import type { ContentService } from '#core/texts/content-service';
import mfa from '../texts/mfa.en.json';
import shell from '../texts/shell.en.json';

export type StepUpTexts = (typeof mfa)['stepUp'];
export type PopupTexts = (typeof shell)['popups'];

/** A payment must not fail for want of texts, nor an error stay untold: the English ones are built in. */
const load = <Page>(content: ContentService, module: string, page: string, english: Page): Observable<Page> =>
  content.loadAndGetContents<Page>(module, page).pipe(catchError(() => of(english)));

export const loadStepUpTexts = (content: ContentService): Observable<StepUpTexts> =>
  load(content, 'mfa', 'stepUp', mfa.stepUp);
export const loadPopupTexts = (content: ContentService): Observable<PopupTexts> =>
  load(content, 'shell', 'popups', shell.popups);
