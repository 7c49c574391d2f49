import { inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ContentService } from '#core/platform/content-service';
import type content from './texts/help.en.json';

export type Content = typeof content;

/** The texts of one page, for a component that is being made. */
export const loadTexts = <Page extends keyof Content>(page: Page): Observable<Content[Page]> =>
  inject(ContentService).loadAndGetContents<Content[Page]>('help', page);
