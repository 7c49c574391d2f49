import { inject, Injectable } from '@angular/core';
import {
  catchError,
  defaultIfEmpty,
  defer,
  forkJoin,
  map,
  type Observable,
  of,
  switchMap,
  take,
  timeout,
} from 'rxjs';
import * as v from 'valibot';
import { memberAt } from '#base/member-at';
import { session } from '#base/session';
import { settings } from '#base/settings';
import { LoggerService } from '#core/analytics/loggers';
import type { Lazy } from '#core/domains/domain';
import type { PageDocument } from '#core/domains/page';
import { DomainRegistry } from '#core/domains/registry';
import { CommonService } from '#core/market/common-service';
import { during } from '#core/session/during';
import { AppStore } from '#core/stores/app-store';
import { ContentService } from '#core/texts/content-service';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';
import { FdmApiService } from '../providers/fdm-api-service';
import { withoutLegacyWays } from './legacy-ways';
import { marketWords, withWords } from './placeholders';
import { type PreparedPage, preparePage } from './prepare';
import { ServedPages } from './served/served-pages';
import { WidgetTypes } from './widget-types';

const contentModules = /(?:\{\{|\|(?=[^{}]*\}\}))([\w-]+)\//g;
const libRefs = /"lib-ref":"([^"]+)"/g;
const providerNames = /"(?:service-name-method|methodName|header-text-method|canActivate|pageRule)":"(\w+):/g;
const namesIn = (json: string, kind: RegExp) => [
  ...new Set(Array.from(json.matchAll(kind), ([, name = '']) => name)),
];

const ids = v.fallback(v.array(v.string()), []);

/** Where the market names none: the dashboard, on which roads end. Some phones have one of their own. */
const SL_NONLAZY_PRELOAD_PAGES = ['dashboardpage'];

/** Turns a page's id into the page, with all that it needs to be drawn. */
@Injectable({ providedIn: 'root' })
export class MetadataService {
  private readonly registry = inject(DomainRegistry);
  private readonly served = inject(ServedPages);
  private readonly widgets = inject(WidgetTypes);
  private readonly providers = inject(FdmApiService);
  private readonly content = inject(ContentService);
  private readonly ktHelper = inject(KtHelperService);
  private readonly common = inject(CommonService);
  private readonly store = inject(AppStore);
  private readonly logger = inject(LoggerService).prettyLogger('MS');

  /**
   * The document with its words, a copy for each caller. Its widgets are loaded by then, and its providers, unless a
   * function is looked for in several. Fails when there is no such page, or when any of this can't be had in time.
   */
  getDocument(id: string): Observable<PageDocument> {
    return forkJoin([defer(() => this.registry.page(id)), this.served.page(id)]).pipe(
      switchMap(([own, served]) => {
        // The app of premium clients shows what its own domains have, and nothing else.
        const isShown = served && (own || !this.common.isForPremiumClients);
        const document = isShown ? inPlaceOf(own, served) : own;
        if (!document) throw new Error(`There is no page "${id}"`);
        const json = JSON.stringify(document);
        const modules = namesIn(json, contentModules).map(
          // The app's own have words for every page. What only the bank's page names may not be there.
          (module) => [module, this.content.getPages(module).pipe(catchError(() => of({})))] as const,
        );
        return forkJoin([
          forkJoin({ market: of(marketWords(this.common)), ...Object.fromEntries(modules) }),
          ...namesIn(json, libRefs).map((libRef) => this.widgets.load(libRef)),
          ...namesIn(json, providerNames).map((provider) => this.providers.load(provider)),
        ]).pipe(
          map(([{ market, ...texts }]) => ({ ...texts, ...market })),
          map((words) => withWords(json, (name) => this.word(words, name)) as PageDocument),
        );
      }),
      timeout(settings.services.callTimeout),
      during(session.scope),
    );
  }

  /** The page as its rule has it for this customer. Its entry is not run: see `EventRunner.admit`. */
  getPreparedMeta(id: string): Observable<PreparedPage> {
    return this.getDocument(id).pipe(switchMap((document) => this.prepare(id, document)));
  }

  prepare(id: string, document: PageDocument): Observable<PreparedPage> {
    const answer = document.pageRule ? this.providers.getData(document.pageRule) : of(undefined);
    return answer.pipe(
      take(1),
      defaultIfEmpty(undefined),
      map((rule) => preparePage(id, document, rule ?? {})),
      map((page) => (this.ktHelper.hasLegacyPages ? page : withoutLegacyWays(page))),
    );
  }

  /**
   * After the sign-on: fetches the words of most pages and what else they need, and, unless the bank serves pages, those
   * that customers are likely to open first.
   */
  lumoraAppLaunch(launchAssets: readonly Lazy<unknown>[] = []): void {
    if (!this.common.isForPremiumClients) {
      this.content.loadModules({ moduleName: 'postlogin' });
      for (const load of launchAssets) load().catch(() => this.logger.info('loadLaunchAssets()'));
    }
    const usual = this.common.isCoreDashboardEnabled ? [] : SL_NONLAZY_PRELOAD_PAGES;
    const pages = v.parse(ids, this.common.getLumoraProperty('preloadPages', usual));
    this.served.areThere.subscribe((areThere) => {
      for (const id of areThere ? [] : pages)
        this.getDocument(id).subscribe({ error: () => this.logger.info('lumoraAppLaunch()', id) });
    });
  }

  private word(words: object, name: string): string {
    const [usual = [], ...rules] = name.split('|').map((one) => one.split('/'));
    const named = rules.map((rule) => {
      const key = memberAt(this.store.getGlobalConfig().getLumoraRules(), rule.at(-1) ?? '');
      return [...(rule.length > 1 ? rule : usual).slice(0, -1), key];
    });
    for (const path of [...named, usual]) {
      const word = path.reduce<unknown>(
        (record, key) => typeof key === 'string' && memberAt(record, key),
        words,
      );
      if (typeof word === 'string') return word;
    }
    this.logger.error('getDocument()', `There is no text "${usual.join('/')}"`);
    return '';
  }
}

/**
 * How a page is entered, and what of it is secret, is not for a document to say. Its title and its way back are the
 * app's unless the document has its own.
 */
function inPlaceOf(own: Partial<PageDocument> = {}, served: PageDocument): PageDocument {
  const { entry, pageRule, ruledIds, secured, standsIn, pageOptions, pageEvents } = own;
  const { headerText, 'header-text-method': method } = pageOptions?.header ?? {};
  const { header } = served.pageOptions ?? {};
  const isNamed = header?.headerText ?? header?.['header-text-method'];
  const named = isNamed ? header : { ...header, headerText, 'header-text-method': method };
  return {
    ...served,
    entry,
    pageRule,
    ruledIds,
    secured,
    standsIn,
    pageOptions: { ...served.pageOptions, header: named },
    pageEvents: { __backActionHandler: pageEvents?.__backActionHandler, ...served.pageEvents },
  };
}
