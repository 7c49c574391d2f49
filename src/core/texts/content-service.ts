import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable } from 'rxjs';
import { CallFailure } from '#core/calls/failure';
import { ServiceConfigService } from '#core/calls/service-config';
import { CommonService } from '#core/market/common-service';
import { type Document, Documents } from '#core/market/documents';
import { LoggerService } from '#core/analytics/loggers';
import { Lasts } from '#core/session/lasts';
import { memberAt } from '#base/member-at';

/** The texts of one page by content key. A page that also holds lists and records has a type of its own. */
export type Texts = Readonly<Record<string, string>>;

/** The language of those whose own is missing. */
const lastResort = 'en';

/**
 * Texts by module and page, in the customer's language. A module is fetched once; its pages answer at once
 * from then on.
 */
@Injectable({ providedIn: 'root' })
export class ContentService {
  private readonly documents = inject(Documents);
  private readonly serviceConfig = inject(ServiceConfigService);
  private readonly common = inject(CommonService);
  private readonly logger = inject(LoggerService).prettyLogger('ContentService');
  /** By "locale/module": what the server has said it lacks is not asked for by every screen again. */
  @Lasts('page') private readonly missing = new Set<string>();

  /** Fails when the module can't be had or has no such page. */
  loadAndGetContents<Page = Texts>(module: string, page: string): Observable<Page>;
  /** One entry of the page by its key or dotted path; nothing when the page lacks it. */
  loadAndGetContents<Entry = string>(
    module: string,
    page: string,
    key: string,
  ): Observable<Entry | undefined>;
  loadAndGetContents(module: string, page: string, key?: string): Observable<unknown> {
    return this.getPages(module).pipe(
      map((pages) => {
        if (!Object.hasOwn(pages, page)) throw new Error(`The content "${module}" has no page "${page}"`);
        return key ? memberAt(pages[page], key) : pages[page];
      }),
    );
  }

  /** The page by a name that comes from data. */
  getContent<Page = Texts>(module: string, page: string): Observable<Page> {
    return this.loadAndGetContents<Page>(module, page);
  }

  /** The page, or one section of it, if the module is there already. */
  getContentFromStore<Page = Texts>(module: string, page: string, section?: string): Page | undefined {
    const pages = this.peek(module, this.common.getCurrentLocale()) ?? this.peek(module, lastResort);
    const content = pages && Object.hasOwn(pages, page) ? pages[page] : undefined;
    return (section ? memberAt(content, section) : content) as Page | undefined;
  }

  /** All pages of a module, by name. */
  getPages(module: string): Observable<Document> {
    const locale = this.common.getCurrentLocale();
    const name = `${locale}/${module}`;
    if (locale === lastResort || this.missing.has(name)) return this.fetch(module, lastResort);
    return this.fetch(module, locale).pipe(
      catchError((error: unknown) => {
        if (!(error instanceof CallFailure && error.status === 404)) throw error;
        this.missing.add(name);
        return this.fetch(module, lastResort);
      }),
    );
  }

  /** Fetches a module ahead of its use. */
  loadModules({ moduleName }: { readonly moduleName: string }): void {
    this.getPages(moduleName).subscribe({
      error: (error: unknown) => this.logger.error('loadModules()', moduleName, error),
    });
  }

  private fetch(module: string, locale: string): Observable<Document> {
    return this.documents.load(this.server, locale, `${module}.json`);
  }

  private peek(module: string, locale: string): Document | undefined {
    return this.documents.peek(this.server, locale, `${module}.json`);
  }

  private get server(): string {
    return this.serviceConfig.config.contentServiceConfig.staticContentURI;
  }
}
