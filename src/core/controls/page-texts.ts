import { inject } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Document } from '#core/market/documents';
import { ContentService } from '#core/texts/content-service';
import { addDefaults } from '#core/texts/defaults';

/**
 * Loads the texts of a module page by page, for components that are being made:
 *
 *     const loadTexts = textsOf('help', content);
 *     readonly texts$ = loadTexts('HelpSupportMenu100');
 *
 * They are the market's where it has any, and the feature's own for all else.
 */
export function textsOf<Content extends Document>(module: string, content: Content) {
  addDefaults(module, content);
  return <Page extends keyof Content & string>(page: Page): Observable<Content[Page]> =>
    inject(ContentService).loadAndGetContents<Content[Page]>(module, page);
}

/** Loads a screen's texts where the bank has those of all screens in one page of the module. */
export function screenTextsOf<Content extends Document>(module: string, page: string, content: Content) {
  const load = textsOf(module, { [page]: content });
  return <Screen extends keyof Content & string>(screen: Screen): Observable<Content[Screen]> =>
    load(page).pipe(map((texts) => texts[screen]));
}
