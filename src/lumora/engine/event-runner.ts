import { DestroyRef, inject, Injectable } from '@angular/core';
import {
  catchError,
  defaultIfEmpty,
  defer,
  EMPTY,
  filter,
  finalize,
  from,
  ignoreElements,
  isObservable,
  map,
  type Observable,
  of,
  Subject,
  switchMap,
  take,
  takeUntil,
  tap,
} from 'rxjs';
import { trusted } from '#base/addresses';
import { isPlainObject } from '#base/same';
import { Scope } from '#base/scope';
import { session } from '#base/session';
import { lookUp } from '#base/words';
import type { LinkParameters } from '#core/app/lumora-pages';
import { BridgeService } from '#core/bridge/bridge-service';
import type {
  EventOf,
  MetaEvent,
  Outcomes,
  ProviderFunction,
  ScreenEvent,
  Splash,
  SplashOption,
} from '#core/domains/meta-event';
import { during } from '#core/session/during';
import { NotificationService } from '#core/step-up/notification-service';
import { notifications } from '#core/step-up/notifications';
import { MetadataService } from '../metadata/metadata-service';
import type { PreparedPage } from '../metadata/prepare';
import type { ForwardedResult, PageEntry, Upload } from '../providers/calls';
import { FdmApiService } from '../providers/fdm-api-service';
import { holdVisit } from '../providers/visit';
import { type Cause, mapArguments } from './cause';
import { Failures } from './failures';
import { LinkOuts } from './link-outs';
import { pickFiles } from './pick-files';
import { Stage } from './stage';
import { Tags } from './tags';

/** An event and all that follow from it. */
interface Chain extends Cause {
  /** From now on it goes on although its page goes: for a chain that itself takes the page away. */
  readonly outlivePage: () => void;
  /** How many pages it has come to by their entries alone. */
  readonly passed?: number;
}

/** An entry leads on to another page, and that one perhaps to a third. Pages that lead to one another would never end. */
const mostPassed = 8;

/** What opens an address, and where that stands among what it takes. Pages that the bank serves could name any. */
const addressPlaces = {
  openLinkInBrowser: 0,
  openNativeWebview: 0,
  openChildBrowser: 0,
  openPDF: 0,
  playR47Video: 0,
  openSignOnLink: 1,
  openEstatementWithDownload: 1,
  showEcdPdf: 1,
  docUploadSubmitSessionAPI: 2,
} satisfies Partial<Record<keyof BridgeService, number>>;

/** Where a chain has come to rest: in a "stay" or "enter" event, by this outcome. */
interface Rest {
  readonly type: 'stay' | 'enter';
  readonly key?: string;
}

type Handler<Type extends MetaEvent['type']> = (
  event: EventOf<Type>,
  chain: Chain,
) => Observable<Rest> | void;

/**
 * Runs the events of one page or sheet, its widgets' and its own. Each provides a runner and a `Stage`; a page inside
 * a page shares them. What still runs when the page goes is dropped, so that no late answer leads anywhere.
 */
@Injectable()
export class EventRunner {
  private readonly stage = inject(Stage);
  private readonly providers = inject(FdmApiService);
  private readonly metadata = inject(MetadataService);
  private readonly linkOuts = inject(LinkOuts);
  private readonly bridge = inject(BridgeService);
  private readonly bus = inject(NotificationService);
  private readonly tags = inject(Tags);
  private readonly failures = inject(Failures);
  private readonly page = new Scope();
  private readonly picks = new Subject<void>();
  private leading?: Scope;

  private readonly handlers: { readonly [Type in MetaEvent['type']]: Handler<Type> } = {
    stay: ({ type }, { forwardedResult }) => {
      this.stage.stay();
      return of({ type, key: forwardedResult?.key });
    },
    enter: ({ type }, { forwardedResult }) => of({ type, key: forwardedResult?.key }),
    back: () => this.stage.back(),
    leave: () => this.stage.leaveRoad(),
    modal: (event, chain) => this.handleModalEvent(event['screen-event'], chain),
    answer: (_, { forwardedResult }) => this.stage.answer(forwardedResult?.params ?? {}),
    includeLayout: (event, chain) => this.includeLayout(event, chain),
    open: (event, chain) => this.open(event, chain),
    replaceDrawerLayout: (event, chain) => this.open(event, chain),
    dynamic: (event, chain) => this.call(event, chain),
    fileUpload: (event, chain) => this.upload(event, chain),
    linkoutR47: (event, chain) => away(this.linkOuts.toContainer(event, chain, this.stage.isEmpty)),
    linkoutKT: (event, chain) => away(this.linkOuts.toLegacy(event, chain)),
    linkoutNative: (event, chain) => away(this.linkOuts.toNative(event, chain)),
    linkoutKeslBAU: (event, chain) => away(this.linkOuts.toDesktopSite(event, chain)),
    deepDrop: (event, chain) => this.drop(event, chain),
    deeplink: (event, chain) => this.openDeeplink(event, chain),
    native: (event, chain) => this.tellPhone(event, chain),
  };

  constructor() {
    inject(DestroyRef).onDestroy(() => this.page.end());
    holdVisit(this.page);
  }

  /** An event that may lead on has not reached its outcome yet. No other such event is taken until it has. */
  get isBusy(): boolean {
    return this.leading?.hasEnded === false;
  }

  run(event: MetaEvent, cause: Cause): void {
    this.triggerHandler(event, cause).subscribe();
  }

  /** `run` for those who want to know where the event came to rest. Never fails: the customer has been told. */
  triggerHandler(event: MetaEvent, cause: Cause): Observable<Rest> {
    return defer(() => {
      const leads = leadsOn(event);
      if (leads && this.isBusy) return EMPTY;
      return this.inChain(cause, (chain, scope) => {
        if (leads) this.leading = scope;
        return this.follow(event, chain);
      });
    }).pipe(
      catchError((error: unknown) => {
        this.failures.tell(`CE:Event:${event.type}`, error);
        return EMPTY;
      }),
    );
  }

  /**
   * The page of this id, once its entry has let the customer in. Ends without it when the entry has led elsewhere;
   * fails when the page can't be had, or its entry has no answer to a failure.
   */
  admit(pageId: string, params?: LinkParameters): Observable<PreparedPage> {
    return this.inChain({ event: {} }, (chain) => this.enter(pageId, params, chain));
  }

  private inChain<Value>(
    cause: Cause,
    work: (chain: Chain, scope: Scope) => Observable<Value>,
  ): Observable<Value> {
    return defer(() => {
      const scope = session.scope.child();
      holdVisit(scope);
      const outlivePage = this.page.onEnd(() => scope.end());
      scope.onEnd(outlivePage);
      return defer(() => work({ ...cause, outlivePage }, scope)).pipe(
        during(scope),
        finalize(() => scope.end()),
      );
    });
  }

  private follow(event: MetaEvent, chain: Chain): Observable<Rest> {
    this.tags.triggerSiteCatalyst('ACTION', event.sitecatalystOption, chain);
    if (event.expandBottomsheetOnEvent) this.stage.expandAll();
    for (const { type } of event['additional-events'] ?? []) {
      chain.outlivePage();
      if (type === 'CLOSEDRAWER') this.stage.closeDrawer(1);
      else this.stage.closeAllDrawer();
    }
    const handle = this.handlers[event.type] as Handler<MetaEvent['type']>;
    return handle(event, chain) ?? EMPTY;
  }

  private call(event: EventOf<'dynamic'>, chain: Chain): Observable<Rest> {
    const mapped = mapArguments(event['service-arguments-mapper'], chain);
    const given = [...mapped, chain.event, ...(event.isKvEnabled ? [chain.kvPayload ?? {}] : [])];
    const method = event['service-name-method'];
    const answer = this.underSplash(event.splashOption, chain, this.firstAnswer(method, given));
    return this.route(method, answer, event['dynamic-config'], chain);
  }

  private upload(event: EventOf<'fileUpload'>, chain: Chain): Observable<Rest> {
    const serviceArgs = mapArguments(event.argMap, chain);
    // Older phones don't say that their picker was closed without a file: the page would be busy for ever.
    const { leading } = this;
    this.leading = undefined;
    this.picks.next();
    const answer = pickFiles(event.accept).pipe(
      takeUntil(this.picks),
      tap(() => (this.leading = leading)),
      map((picked): Upload => ({ ...picked, serviceArgs, parentEvent: chain.event })),
      switchMap((upload) => this.firstAnswer(event.methodName, [upload])),
      filter((result) => result !== null),
    );
    return this.route(event.methodName, answer, event['dynamic-config'], chain);
  }

  /**
   * Without an answer, as after a step-up that was left, the customer stays where he is. With a key that the page does
   * not know, the chain ends.
   */
  private route(
    method: string,
    answer: Observable<unknown>,
    outcomes: Outcomes,
    chain: Chain,
  ): Observable<Rest> {
    return answer.pipe(
      map(outcomeOf),
      catchError((error: unknown) => {
        if (!Object.hasOwn(outcomes, 'error')) throw error;
        this.failures.log(`CE:Event:${method}`, error);
        return of({ key: 'error' });
      }),
      defaultIfEmpty(undefined),
      switchMap((forwardedResult) => {
        if (!forwardedResult) {
          this.stage.stay();
          return EMPTY;
        }
        const next = Object.hasOwn(outcomes, forwardedResult.key) && outcomes[forwardedResult.key];
        return next ? this.follow(next, { ...chain, forwardedResult }) : EMPTY;
      }),
    );
  }

  private underSplash(
    option: SplashOption | undefined,
    chain: Chain,
    work: Observable<unknown>,
  ): Observable<unknown> {
    if (!option) return work;
    const splash = option.type === 'static' ? of(option) : this.firstAnswer(option.methodName, [chain.event]);
    return splash.pipe(
      defaultIfEmpty({}),
      switchMap((answer) => {
        const { type = 'static', ...fields } = (answer ?? {}) as Splash & { readonly type?: string };
        return type === 'static' ? work.pipe(finalize(this.stage.showSplash(fields))) : work;
      }),
    );
  }

  private open(event: EventOf<'open' | 'replaceDrawerLayout'>, chain: Chain): Observable<never> {
    const entered = this.enter(event['target-page'], chain.forwardedResult?.params, chain);
    return away(
      entered.pipe(
        tap((page) => {
          chain.outlivePage();
          this.stage.show(page, event, chain);
        }),
      ),
    );
  }

  private handleModalEvent(event: ScreenEvent, chain: Chain): Observable<never> | void {
    if (event.type !== 'ModalScreenOpen') return this.stage.closeScreens(event);
    const entered = this.enter(event['target-page'], chain.forwardedResult?.params, chain);
    return away(entered.pipe(tap((page) => this.stage.showScreen(page, chain))));
  }

  private includeLayout(event: EventOf<'includeLayout'>, { include }: Chain): void {
    const { 'target-page': pageId, source, destination } = event;
    if (!include) throw new Error(`Only a widget's event can include "${pageId}"`);
    include(pageId);
    if (source && destination)
      this.bus.notify({ ...notifications.layoutChanged, extras: { source, destination } });
  }

  private enter(
    id: string,
    params: LinkParameters = {},
    { outlivePage, passed = 0 }: Chain,
  ): Observable<PreparedPage> {
    if (passed === mostPassed) throw new Error(`Entries lead in a circle: "${id}"`);
    const event: PageEntry = { params, pageId: id };
    return this.metadata.getDocument(id).pipe(
      switchMap((document) =>
        this.follow(document.entry ?? { type: 'enter' }, {
          event,
          outlivePage,
          passed: passed + 1,
        }).pipe(
          filter(({ type }) => type === 'enter'),
          switchMap(() => this.metadata.prepare(id, document)),
        ),
      ),
    );
  }

  private drop(event: EventOf<'deepDrop'>, chain: Chain): Observable<never> {
    const found = this.linkOuts.parametersOf(event, chain);
    return away(found.pipe(tap((params) => this.stage.handlingDeeplinkAndDrop(event.options.link, params))));
  }

  private openDeeplink({ methodName, argMap }: EventOf<'deeplink'>, chain: Chain): Observable<never> {
    return this.firstAnswer(methodName, [...mapArguments(argMap, chain), chain.event]).pipe(
      switchMap((link) =>
        typeof link === 'string' ? away(this.bridge.openNotificationDeeplink(link)) : EMPTY,
      ),
    );
  }

  /** Nobody waits for the phone's answer. */
  private tellPhone({ methodname, arguments: specs }: EventOf<'native'>, chain: Chain): void {
    const operation: unknown = Object.hasOwn(this.bridge, methodname) && Reflect.get(this.bridge, methodname);
    if (typeof operation !== 'function') throw new Error(`The phone has no operation "${methodname}"`);
    const given = mapArguments(specs, chain, '');
    const place = lookUp(addressPlaces, methodname, -1);
    if (place in given) {
      const address = trusted(String(given[place]));
      if (!address) throw new Error(`"${methodname}" may not open ${String(given[place])}`);
      given[place] = address;
    }
    const answer: unknown = operation.apply(this.bridge, given);
    if (isObservable(answer) || answer instanceof Promise)
      from(answer)
        .pipe(take(1))
        .subscribe({ error: (error: unknown) => this.failures.log(`Plugin:${methodname}`, error) });
  }

  private firstAnswer(method: ProviderFunction, given: readonly unknown[]): Observable<unknown> {
    return this.providers.getData(method, given).pipe(take(1));
  }
}

/** Work after which the chain rests nowhere: it has led the customer away. */
const away = (work: Observable<unknown>): Observable<never> => work.pipe(ignoreElements());

/** What only tells a provider of something, as each keystroke does, has to get through while the page is busy. */
function leadsOn(event: MetaEvent): boolean {
  if (event['additional-events']?.length) return true;
  if (event.type === 'dynamic') return Object.values(event['dynamic-config']).some(leadsOn);
  return event.type !== 'stay';
}

function outcomeOf(result: unknown): ForwardedResult {
  if (typeof result === 'string' || typeof result === 'boolean') return { key: String(result) };
  if (!isPlainObject(result) || typeof result['key'] !== 'string') return { key: '' };
  return { key: result['key'], params: result['args'] as LinkParameters | undefined };
}
