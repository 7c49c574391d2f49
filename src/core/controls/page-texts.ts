import { inject } from '@angular/core';
import { catchError, EMPTY, type Observable } from 'rxjs';
import { CallFailure } from '#core/calls/failure';
import { AppUtils } from '#core/platform/app-utils';
import { ContentService } from '#core/platform/content-service';

/**
 * Loads the texts of a module page by page, for components that are being made:
 *
 *     const loadTexts = textsOf<typeof content>('help');
 *     readonly texts$ = loadTexts('HelpPage');
 *
 * Where they can't be had, the error popup says so.
 */
export const textsOf =
  <Content>(module: string) =>
  <Page extends keyof Content & string>(page: Page): Observable<Content[Page]> => {
    const utils = inject(AppUtils);
    return inject(ContentService)
      .loadAndGetContents<Content[Page]>(module, page)
      .pipe(
        catchError((error: unknown) => {
          utils.notifyError(error instanceof CallFailure ? error : {});
          return EMPTY;
        }),
      );
  };
