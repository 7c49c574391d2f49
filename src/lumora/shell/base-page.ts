import { DestroyRef, effect, inject, Injectable, signal } from '@angular/core';
import { concatMap, defaultIfEmpty, finalize, from, map, takeWhile } from 'rxjs';
import type { Scope } from '#base/scope';
import { perSession, session } from '#base/session';
import { type Chain, dashboard, type LinkParameters, LumoraPages } from '#core/app/lumora-pages';
import { BridgeService } from '#core/bridge/bridge-service';
import { DomainRegistry } from '#core/domains/registry';
import { CommonService } from '#core/market/common-service';
import { DeeplinkService } from '#core/routing/deeplink-service';
import { during } from '#core/session/during';
import { sessionEnds } from '#core/session/shared-news';
import { NotificationService } from '#core/step-up/notification-service';
import { lumoraNotificationCodes as codes } from '#core/step-up/notifications';
import { Failures } from '../engine/failures';
import { Layer } from '../stack/layer';
import { endRoadsExcept, visit, waitingRoads } from '../providers/visit';
import { LayoutStack } from '../stack/layout-stack';

interface Stop {
  readonly id: string;
  readonly params?: LinkParameters;
}

/** The pages that the customer had behind him when he left for another screen, from which he may come back. */
const left = perSession((): { trail: readonly Stop[] } => ({ trail: [] }));

/** The pages from which a link has led on into another road, until they show again, with the roads that wait there. */
const crossings = perSession(() => new Map<string, ReadonlySet<Scope>>());

const allThatWait = () => new Set([...crossings().values()].flatMap((roads) => [...roads]));

/** A visitor's parameters may open his application, and whoever comes back may be another. */
const withoutParams = (trail: readonly Stop[]): readonly Stop[] => trail.map(({ id }) => ({ id }));

/** The lowest layer, for as long as the route shows: the ways into it, and out. */
@Injectable()
export class BasePage {
  private readonly stack = inject(LayoutStack);
  private readonly pages = inject(LumoraPages);
  private readonly deeplink = inject(DeeplinkService);
  private readonly common = inject(CommonService);
  private readonly bus = inject(NotificationService);
  private readonly failures = inject(Failures);
  private readonly registry = inject(DomainRegistry);
  private readonly phone = inject(BridgeService);

  /** "idle" too where an entry has led elsewhere. */
  readonly state = signal<'opening' | 'idle' | 'failed'>('opening');
  retry = () => {};

  /** Pages of an earlier visit that lie before the layer's. Their roads are gone: each has to be entered anew. */
  private earlier: readonly Stop[] = [];
  private walk?: Scope;
  private isLeaving = false;
  private fillsScreen = false;

  private readonly own = signal(this.makeLayer());

  constructor() {
    sessionEnds().subscribe(() => this.own.set(this.makeLayer()));
    effect(() => {
      const id = this.layer.current()?.page.id;
      if (!id || this.state() !== 'idle') return;
      this.pages.nameInAddress(id);
      crossings().delete(id);
      this.takeEarlierPlace(id);
      this.fillScreen();
    });
    inject(DestroyRef).onDestroy(() => {
      left().trail = session.state === 'customer' ? this.trail : withoutParams(this.trail);
      this.layer.scope.end();
      // A sheet's frame goes a little later: by then the next page may hold the visit.
      visit.end();
    });
  }

  /** The way to a screen of another generation has made the web view smaller, and the customer may be back from there. */
  private fillScreen(): void {
    if (this.fillsScreen) return;
    this.fillsScreen = true;
    this.phone.setWebViewAsFullScreen(true);
  }

  get layer(): Layer {
    return this.own();
  }

  /** All that lies behind the customer. The page that shows is the last. */
  private get trail(): readonly Stop[] {
    return [...this.earlier, ...this.layer.history().map(({ page: { id }, params }) => ({ id, params }))];
  }

  /** The router has come to the route: along a link, or by an address. */
  arrive(id = ''): void {
    const chain = this.pages.takeChain();
    const { id: current, standsIn } = this.layer.current()?.page ?? {};
    if (!chain && id === current) return;
    // Whoever was kept out begins anew once he has put right what was in his way. What waits before that goes on.
    const isKeptOut = standsIn === true;
    if (chain?.leadsOn && current) crossings().set(current, isKeptOut ? allThatWait() : waitingRoads());
    const { trail } = left();
    const last = !chain && trail.at(-1)?.id === id ? trail.at(-1) : undefined;
    if (!chain?.leadsOn) this.earlier = last ? trail.slice(0, -1) : [];
    left().trail = [];
    this.open(chain?.leadsOn ? this.leadingOn(chain) : (chain ?? { pages: [id], params: last?.params }));
  }

  /**
   * A page that stands in for another would go with the next one. Who leads on from there, to put right what is in
   * his way, finds it again: it is entered anew, and lets him on.
   */
  private leadingOn(chain: Chain): Chain {
    if (!this.layer.current()?.page.standsIn) return chain;
    this.earlier = this.trail;
    return { ...chain, leadsOn: false };
  }

  private makeLayer(): Layer {
    this.earlier = [];
    this.isLeaving = false;
    this.stack.closeOverlays();
    return this.stack.add(
      new Layer(
        'page',
        session.scope.child(),
        () => this.leave(),
        () => this.goBefore(),
        () => this.leaveRoad(),
      ),
    );
  }

  /** One page after another. The first whose entry does not let the customer in ends the chain. */
  private open(chain: Chain, opened = () => {}): void {
    const { layer, stack } = this;
    this.walk?.end();
    const walk = (this.walk = layer.scope.child());
    const runner = stack.runnerFor(walk);
    const before = layer.history();
    const forwardedResult = { key: '', params: chain.params };
    this.retry = () => this.open(chain);
    this.state.set('opening');
    from(chain.pages)
      .pipe(
        concatMap((step) => {
          const isScreen = typeof step !== 'string';
          return runner.admit(isScreen ? step['target-page'] : step, chain.params).pipe(
            map((page) => ({ page, isScreen })),
            defaultIfEmpty(undefined),
          );
        }),
        takeWhile((admitted) => admitted !== undefined),
        during(walk),
        finalize(() => {
          const passed = layer.history().slice(0, -1);
          // A chain of sheets alone lies over the page that was there.
          if (chain.leadsOn) layer.forget(passed.filter((showing) => !before.includes(showing)));
          else if (layer.current() !== before.at(-1)) layer.forget(before);
          if (this.state() === 'opening') this.state.set('idle');
          walk.end();
          opened();
        }),
      )
      .subscribe({
        next: ({ page, isScreen }) => {
          if (isScreen) stack.showScreen(page, { event: {}, forwardedResult });
          else stack.show(page, undefined, { forwardedResult });
        },
        error: (error: unknown) => this.fail(error),
        complete: () => this.deeplink.clearSelection(),
      });
  }

  private fail(error: unknown): void {
    this.deeplink.clearSelection();
    if (this.layer.current()) return this.failures.tell('LE:Open', error);
    this.failures.log('LE:Open', error);
    this.state.set('failed');
  }

  /**
   * As within a layer: a page that has shown before is not walked back to twice. Behind the dashboard nothing is left,
   * so that back leads there from whatever is opened next, also if that has shown before.
   */
  private takeEarlierPlace(id: string): void {
    const beginsAnew = id === dashboard && this.trail.length > 1;
    const place = beginsAnew ? 0 : this.earlier.findIndex((stop) => stop.id === id);
    if (place < 0) return;
    this.earlier = this.earlier.slice(0, place);
    this.layer.forget(this.layer.history().slice(0, -1));
  }

  private goBefore(left = this.layer.current()): void {
    const stop = this.earlier.at(-1);
    if (!stop) return this.leave();
    this.earlier = this.earlier.slice(0, -1);
    this.open({ pages: [stop.id], params: stop.params }, () => {
      // The pages of a road that has ended all send him to the same start: he has just left that.
      const current = this.layer.current();
      if (current !== left && current?.page.id === left?.page.id) this.goBefore();
    });
  }

  /**
   * The pages of a road come from one domain, and no link has led on between them. The one before them is entered anew:
   * the road may have changed it. An order that has waited there goes on.
   */
  private leaveRoad(): void {
    const { layer, trail } = this;
    const owners = Promise.all(trail.map(({ id }) => this.registry.owner('pages', id)));
    void layer.scope.during(owners).then((domains) => {
      const before = trail.findLastIndex(
        ({ id }, index) => domains[index] !== domains.at(-1) || crossings().has(id),
      );
      endRoadsExcept(crossings().get(trail[before]?.id ?? '') ?? new Set());
      const stops = trail.slice(0, before + 1);
      // A half-made sign-on has taken its session along.
      this.earlier = layer.scope.hasEnded ? withoutParams(stops) : stops;
      const left = layer.current();
      // Nobody stays there: whom the page before no longer lets in goes back further.
      if (stops.length > 0) layer.forget(layer.history());
      this.goBefore(left);
    });
  }

  private leave(): void {
    // A page that closes and the entry that waited for it may both lead out: twice would be too far.
    if (this.isLeaving) return;
    this.isLeaving = true;
    this.layer.scope.after(0, () => (this.isLeaving = false));
    if (this.pages.cameFromScreen || !this.common.hasPhoneScreens) this.pages.leave();
    else {
      const extras = { doNoneRedirect: true };
      this.bus.notify({ ...codes.LUMORA, code: codes.BACKTONATIVE, message: null, extras });
    }
  }
}
