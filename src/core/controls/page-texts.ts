import { inject } from '@angular/core';
import { EMPTY, type Observable, retry, timer } from 'rxjs';
import { CallFailure } from '#core/calls/failure';
import { AppUtils } from '#core/market/app-utils';
import { ContentService } from '#core/texts/content-service';

/** Milliseconds until a screen without texts asks for them again. */
const pause = 3000;

/**
 * Loads the texts of a module page by page, for components that are being made:
 *
 *     const loadTexts = textsOf('help', content);
 *     readonly texts$ = loadTexts('HelpPage');
 *
 * Where they can't be had, the error popup says so, and the screen fills as soon as the bank can be reached.
 */
export const textsOf =
  <Content extends object>(module: string, _content: Content) =>
  <Page extends keyof Content & string>(page: Page): Observable<Content[Page]> => {
    const utils = inject(AppUtils);
    return inject(ContentService)
      .loadAndGetContents<Content[Page]>(module, page)
      .pipe(
        retry({
          delay: (error: unknown, count) => {
            const isFailedCall = error instanceof CallFailure;
            if (count === 1) utils.notifyError(isFailedCall ? error : {});
            return isFailedCall ? timer(pause) : EMPTY;
          },
        }),
      );
  };
