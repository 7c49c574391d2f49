import { inject } from '@angular/core';
import type { ResolveFn } from '@angular/router';
import { ContentService } from './content-service';
import type { Document } from '#core/market/documents';

/**
 * Has the texts there before the screen: `resolve: { contentSrvc: routeContent('business', 'business') }`.
 * Without a page, all pages of the module by name.
 */
export const routeContent =
  (module: string, page?: string): ResolveFn<Document> =>
  () => {
    const content = inject(ContentService);
    return page ? content.loadAndGetContents<Document>(module, page) : content.getPages(module);
  };
