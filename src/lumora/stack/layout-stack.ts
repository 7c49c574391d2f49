import {
  computed,
  createEnvironmentInjector,
  EnvironmentInjector,
  inject,
  Injectable,
  signal,
} from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { filter, Observable, tap } from 'rxjs';
import type { Scope } from '#base/scope';
import { screenOwner } from '#base/screen-owner';
import { perSession, session } from '#base/session';
import { type LinkParameters, LumoraPages } from '#core/app/lumora-pages';
import type { OpenEvent, ScreenClosing, Splash } from '#core/domains/meta-event';
import type { ContentWidget } from '#core/domains/page';
import { CommonService } from '#core/market/common-service';
import { Lasts } from '#core/session/lasts';
import { screenOwners } from '#core/session/shared-news';
import type { Cause } from '../engine/cause';
import { EventRunner } from '../engine/event-runner';
import { Stage } from '../engine/stage';
import { type PreparedPage, preparePage } from '../metadata/prepare';
import { holdVisit, visit } from '../providers/visit';
import { Layer, type Showing } from './layer';
import { Splashes } from './splashes';

const DEFAULT_ZINDEX = 2000;
const ZINDEX_INCREMENT = 20;
/** So many sheets are in sight. */
const activeBS = 2;

/** What a page tells whoever has put it in the customer's way. */
export interface Answer {
  readonly data: LinkParameters;
}

interface Question {
  readonly scope: Scope;
  isShown?: boolean;
  answer?: Answer;
}

/**
 * The base page and all that lies over it. Each layer's scope is a child of the one below, and the lowest the
 * session's: what a layer has opened goes with it.
 */
@Injectable({ providedIn: 'root' })
export class LayoutStack implements Stage {
  private readonly common = inject(CommonService);
  private readonly pages = inject(LumoraPages);
  private readonly splashes = inject(Splashes);
  private readonly root = inject(EnvironmentInjector);
  private readonly questions = perSession(() => new Set<Question>());
  /** Each takes itself out when it ends. */
  @Lasts('page') private readonly all = signal<readonly Layer[]>([]);

  /** For a provider that knows better than the page: the next full page comes as a modal screen, over what shows. */
  @Lasts('session') screenModalTranserState?: 'MODALvsBLOCK' = undefined;

  /** Bottom first. */
  readonly layers = this.all.asReadonly();
  /** The sheets and modal screens. */
  readonly overlays = computed(() => this.all().filter(({ kind }) => kind !== 'page'));
  readonly top = computed(() => this.all().at(-1));

  constructor() {
    // Those over a container screen have no base page to go with.
    inject(Router)
      .events.pipe(filter((event) => event instanceof NavigationEnd))
      .subscribe(() => this.closeOverlays());
    screenOwners().subscribe((owner) => {
      if (owner === 'legacy') this.closeOverlays();
    });
  }

  get isEmpty(): boolean {
    const top = this.top();
    return top !== undefined && !top.current();
  }

  /** False in the desktop site's layout: there one dialog shows the sheets, one after another. */
  get isBottomSheet(): boolean {
    return !this.common.isDesktop;
  }

  zIndexOf(layer: Layer): number {
    return layer.kind === 'page' ? 0 : DEFAULT_ZINDEX + ZINDEX_INCREMENT * this.overlays().indexOf(layer);
  }

  isDetached(layer: Layer): boolean {
    return layer.kind === 'sheet' && this.all().slice(0, -activeBS).includes(layer);
  }

  add(layer: Layer): Layer {
    holdVisit(layer.scope);
    if (layer.kind === 'page') layer.scope.onEnd(() => (this.screenModalTranserState = undefined));
    this.all.update((layers) => [...layers, layer]);
    layer.scope.onEnd(() => this.all.update((layers) => layers.filter((other) => other !== layer)));
    return layer;
  }

  /** For events that come from no page. */
  runnerFor(scope: Scope): EventRunner {
    const injector = createEnvironmentInjector([EventRunner, { provide: Stage, useValue: this }], this.root);
    const runner = injector.get(EventRunner);
    scope.onEnd(() => injector.destroy());
    return runner;
  }

  show(page: PreparedPage, event?: Partial<OpenEvent>, cause?: Pick<Cause, 'forwardedResult'>): void {
    const showing = showingOf(page, event, cause);
    const question = [...this.questions()].findLast(({ isShown }) => !isShown);
    const isSheet = page.viewmode === 'drawer';
    const isReplacement = event?.type === 'replaceDrawerLayout';
    if (question) {
      question.isShown = true;
      this.open(isSheet ? 'sheet' : 'screen', showing, question.scope);
    } else if (isSheet) this.showSheet(showing, isReplacement);
    else this.showPage(showing, isReplacement);
  }

  showScreen(page: PreparedPage, cause: Cause): void {
    this.open('screen', showingOf(page, undefined, cause));
  }

  /** A link's only sheet or screen has closed, or its first page has not let him in: he goes back to where he came from. */
  stay(): void {
    if (this.isEmpty && screenOwner.showsContainer) this.top()?.back();
  }

  back(): void {
    const top = this.top();
    top?.back();
    if (top?.kind !== 'page') this.stay();
  }

  leaveRoad(): void {
    this.closeAllDrawer();
    const top = this.top();
    // Behind the base page another road may wait, which it knows.
    if (top?.kind !== 'page') visit.end();
    top?.leaveRoad();
  }

  closeDrawer(count: number): void {
    for (let left = count; left > 0 && this.top()?.kind === 'sheet'; left--) this.top()?.close();
  }

  /** Those under a modal screen stay: the screen lives on them. */
  closeAllDrawer(): void {
    while (this.top()?.kind === 'sheet') this.top()?.leave();
  }

  closeOverlays(): void {
    for (const layer of this.overlays()) layer.leave();
  }

  closeScreens({ type, length = 1 }: ScreenClosing): void {
    const screens = this.all().filter(({ kind }) => kind === 'screen');
    for (const screen of type === 'ModalScreenCloseAll' ? screens : screens.slice(-length)) screen.leave();
    this.stay();
  }

  expandAll(): void {
    for (const layer of this.overlays()) layer.isExpanded.set(true);
  }

  /** With `skipsOpening`, the link's pages wait for `executeCacheDeepLinkScreenPages`. */
  handlingDeeplinkAndDrop(key: string, params?: LinkParameters, skipsOpening = false): void {
    if (!skipsOpening) return this.pages.navigateWithDeeplink(key, params);
    this.closeAllDrawer();
    this.pages.cacheDeepLink(key, params);
  }

  executeCacheDeepLinkScreenPages(): void {
    this.pages.executeCacheDeepLinkScreenPages();
  }

  showSplash(splash: Splash): () => void {
    return this.splashes.show(splash);
  }

  /** Puts a page in the customer's way. Gives its answer, or nothing when he leaves it; fails as its loading does. */
  ask(pageId: string, params: LinkParameters): Observable<Answer | undefined> {
    return new Observable((asker) => {
      const [questions, customer] = [this.questions(), session.scope];
      const question: Question = { scope: this.scopeOnTop() };
      const { scope } = question;
      questions.add(question);
      scope.onEnd(() => {
        questions.delete(question);
        if (customer.hasEnded) return;
        asker.next(question.answer);
        asker.complete();
      });
      this.runnerFor(scope)
        .admit(pageId, params)
        .pipe(tap((page) => this.show(page)))
        .subscribe({
          error: (error: unknown) => asker.error(error),
          complete: () => question.isShown || scope.end(),
        });
      return () => scope.end();
    });
  }

  answer(data: LinkParameters): void {
    const question = [...this.questions()].at(-1);
    // The page has been opened for its own sake.
    if (!question) return this.back();
    question.answer = { data };
    question.scope.end();
  }

  private showSheet(showing: Showing, isReplacement: boolean): void {
    const top = this.top();
    if (top?.kind !== 'sheet' || (this.isBottomSheet && !isReplacement)) return this.open('sheet', showing);
    const replaced = top.history().slice(-1);
    // A result must not lead back to its review: a sheet keeps what it has replaced only for a header that says so.
    const isForGood = this.isBottomSheet && !showing.header.showBackArrow;
    top.show({ ...showing, isReplacement });
    if (isForGood) top.forget(replaced);
  }

  /** Over a container screen there is no base page: it opens as a modal screen. */
  private showPage(showing: Showing, isReplacement: boolean): void {
    const below = this.all().findLast(({ kind }) => kind !== 'sheet');
    const replaced = isReplacement ? (below?.history().slice(-1) ?? []) : [];
    const staysBelow = this.screenModalTranserState && this.top()?.current();
    this.screenModalTranserState = undefined;
    if (staysBelow) return this.open('screen', showing);
    this.closeAllDrawer();
    if (below) below.show(showing);
    else this.open('screen', showing);
    below?.forget(replaced);
  }

  private open(kind: Layer['kind'], showing: Showing, scope = this.scopeOnTop()): void {
    this.add(new Layer(kind, scope)).show(showing);
  }

  private scopeOnTop(): Scope {
    return (this.top()?.scope ?? session.scope).child();
  }
}

const showingOf = (
  page: PreparedPage,
  event?: Partial<OpenEvent>,
  cause?: Pick<Cause, 'forwardedResult'>,
): Showing => {
  const own = page.pageOptions?.header;
  // A title that the event names is not overruled by the page's method.
  const title = event?.header?.headerText ? { 'header-text-method': undefined } : {};
  const { headerWidget, ...header } = { ...own, ...title, ...event?.header };
  const params = cause?.forwardedResult?.params;
  return { page: headerWidget ? withBelowHeader(page, headerWidget as ContentWidget) : page, header, params };
};

const withBelowHeader = (page: PreparedPage, widget: ContentWidget): PreparedPage => ({
  ...page,
  pinned: [...preparePage(page.id, { widgets: [], pinned: [widget] }).pinned, ...page.pinned],
});
