import { inject, Injectable } from '@angular/core';
import { catchError, defer, map, type Observable, of, tap, throwError, timeout } from 'rxjs';
import { CallFailure } from '#core/calls/failure';
import { ServiceConfigService } from '#core/calls/service-config';
import { CommonService } from '#core/market/common-service';
import { type Document, Documents } from '#core/market/documents';
import { LoggerService } from '#core/analytics/loggers';
import { memberAt } from '#base/member-at';
import { perSession } from '#base/session';
import { defaultsIn, reworded, withMarket } from './defaults';

/** The texts of one page by content key. A page that also holds lists and records has a type of its own. */
export type Texts = Readonly<Record<string, string>>;

/** The language of those whose own is missing. */
const lastResort = 'en';

/** Milliseconds that a page waits for the market's words before it shows its own. */
const patience = 10_000;

/**
 * Texts by module and page, in the customer's language: the market's content, laid over the words that features bring
 * along. A module is fetched once; its pages answer at once from then on.
 */
@Injectable({ providedIn: 'root' })
export class ContentService {
  private readonly documents = inject(Documents);
  private readonly serviceConfig = inject(ServiceConfigService);
  private readonly common = inject(CommonService);
  private readonly logger = inject(LoggerService).prettyLogger('ContentService');
  /** By "locale/module": what the server has said it lacks is not asked for by every screen again. */
  private readonly missing = perSession(() => new Map<string, CallFailure>());

  /** Fails when there is no such page, neither the market's nor the app's own. */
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

  /** The page, or one section of it, as far as it is there already. */
  getContentFromStore<Page = Texts>(module: string, page: string, section?: string): Page | undefined {
    const market = this.peek(module, this.common.getCurrentLocale()) ?? this.peek(module, lastResort);
    // Controls ask for theirs whenever they are drawn, so no other page is put together for that.
    const only = (all: Document = {}): Document => (Object.hasOwn(all, page) ? { [page]: all[page] } : {});
    const pages = withMarket(only(defaultsIn(module)), only(reworded(module, market ?? {}, this.common)));
    const content = Object.hasOwn(pages, page) ? pages[page] : undefined;
    return (section ? memberAt(content, section) : content) as Page | undefined;
  }

  /** All pages of a module, by name. Where the market's can't be had, they have the words that the app brings along. */
  getPages(module: string): Observable<Document> {
    return defer(() => this.fetchInLanguage(module)).pipe(
      timeout({ first: patience }),
      catchError((error: unknown) => {
        if (!defaultsIn(module)) throw error;
        return of({});
      }),
      map((market) => this.laidOver(module, market)),
    );
  }

  private laidOver(module: string, market: Document = {}): Document {
    return withMarket(defaultsIn(module) ?? {}, reworded(module, market, this.common));
  }

  /** Fetches a module ahead of its use. */
  loadModules({ moduleName }: { readonly moduleName: string }): void {
    this.getPages(moduleName).subscribe({
      error: (error: unknown) => this.logger.error('loadModules()', moduleName, error),
    });
  }

  private fetchInLanguage(module: string): Observable<Document> {
    const locale = this.common.getCurrentLocale();
    return this.fetch(module, locale).pipe(
      catchError((error: unknown) => {
        if (locale === lastResort || !isMissing(error)) throw error;
        return this.fetch(module, lastResort);
      }),
    );
  }

  private fetch(module: string, locale: string): Observable<Document> {
    const missing = this.missing();
    const name = `${locale}/${module}`;
    const known = missing.get(name);
    if (known) return throwError(() => known);
    return this.documents
      .load(this.server, locale, `${module}.json`)
      .pipe(tap({ error: (error: unknown) => isMissing(error) && missing.set(name, error) }));
  }

  private peek(module: string, locale: string): Document | undefined {
    return this.documents.peek(this.server, locale, `${module}.json`);
  }

  private get server(): string {
    return this.serviceConfig.config.contentServiceConfig.staticContentURI;
  }
}

const isMissing = (error: unknown): error is CallFailure =>
  error instanceof CallFailure && error.status === 404;
