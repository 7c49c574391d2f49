import { Location } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import {
  type NavigationBehaviorOptions,
  NavigationEnd,
  NavigationSkipped,
  type Params,
  Router,
  type UrlTree,
} from '@angular/router';
import { BehaviorSubject, filter, take } from 'rxjs';
import { Lasts } from '#core/session/lasts';
import { awaitsOutcome } from '#core/session/road';
import { home } from './home';
import { nextEnd } from './next-end';
import { leaveInSight } from './old-screen';
import { outside, type Side, slide } from './slide';

type Direction = 'forward' | 'backward' | 'upward' | 'downward';

/** The side from which the next screen comes in. */
const entrances: Readonly<Record<Direction, Side>> = {
  forward: 'right',
  backward: 'left',
  upward: 'below',
  downward: 'above',
};

interface Visit {
  readonly key: string;
  readonly index: number;
  readonly url: string | null;
}

/** A screen that the customer leaves backwards. */
interface Leaving {
  readonly url: string;
  until: number;
}

/** Milliseconds until a way back that leads nowhere counts as over. */
const longestWayBack = 225;

declare global {
  interface Window {
    /** Older web views don't say what lies behind. */
    readonly navigation?: {
      readonly canGoBack: boolean;
      readonly currentEntry: Visit | null;
      entries(): readonly Visit[];
      traverseTo(key: string): unknown;
    };
  }
}

interface RoutingExtras extends NavigationBehaviorOptions {
  readonly queryParams?: Params;
}

/** What the history keeps of a screen behind which only the road lies that has led there. */
export const behindRoad = { isBehindRoad: true } as const;

/** Moves from screen to screen, the next one sliding in by the direction. */
@Injectable({ providedIn: 'root' })
export class AnimationService {
  private readonly router = inject(Router);
  private readonly location = inject(Location);
  @Lasts('page') private readonly direction = new BehaviorSubject<Direction>('forward');

  @Lasts('page') private leaving?: Leaving = undefined;

  constructor() {
    this.location.subscribe(() => {
      const { leaving } = this;
      if (!leaving) return;
      // The old screen still takes taps while the router opens the one before.
      leaving.until = Infinity;
      nextEnd(this.router).subscribe(() => {
        if (this.leaving === leaving) this.leaving = undefined;
      });
      // Behind the app's first address there may be none of its own.
      if (this.location.path().length > 1) this.goOnFrom(leaving.url);
    });
  }

  animationDirection(): Direction {
    return this.direction.value;
  }

  /**
   * Targets name their route in full, whether they begin with "../", "./", "/" or nothing: the current route
   * does not matter to them. An empty target goes back. A query in the target is kept. Of `queryParams`, what has
   * no value is left out; records reach the next screen as they are, but not one that is loaded anew.
   */
  routingService(direction: Direction, _current: string, target: string, extras: RoutingExtras = {}): void {
    this.direction.next(direction);
    if (!target) return this.goBack();

    const { queryParams, ...options } = extras;
    const route = this.routeTo(target, queryParams);
    // Or else the phone's back button would lead from there to the screen that the customer has left.
    const replaceUrl = direction === 'backward';
    const clear = leaveInSight();
    this.router
      .navigateByUrl(route, { replaceUrl, ...options })
      .then((arrived) => {
        const app = document.querySelector('app');
        return arrived && app ? slide(app, outside[entrances[direction]], 'none').finished : undefined;
      })
      // The router has told the customer of a screen that can't be had.
      .then(clear, clear);
  }

  /**
   * Out of a road, to a screen from before it: the way back from there is as it was, and not through the road. A target
   * without a query is that screen, whatever it was opened with.
   */
  returnTo(target: string, extras: Pick<RoutingExtras, 'queryParams'> = {}): void {
    const path = this.location.prepareExternalUrl(
      this.router.serializeUrl(this.routeTo(target, extras.queryParams)),
    );
    const { href } = new URL(path, document.baseURI);
    const { navigation } = window;
    const here = navigation?.currentEntry?.index ?? 0;
    const isTarget = (url: string | null) => url === href || url?.startsWith(`${href}?`) === true;
    const visit = navigation?.entries().findLast(({ index, url }) => index < here && isTarget(url));
    if (!visit) return this.routingService('backward', '', target, { ...extras, state: behindRoad });
    this.direction.next('backward');
    navigation?.traverseTo(visit.key);
  }

  private routeTo(target: string, queryParams?: Params): UrlTree {
    const route = this.router.parseUrl(target.replace(/^(\.{0,2}\/)+/, '/'));
    const query = Object.entries({ ...route.queryParams, ...queryParams });
    route.queryParams = Object.fromEntries(
      query.filter(([, value]) => value !== undefined && value !== null),
    );
    return route;
  }

  /** A second tap before the page has gone doesn't lead back once more. */
  private goBack(): void {
    const { url } = this.router;
    const now = performance.now();
    if (awaitsOutcome() || (this.leaving?.url === url && now < this.leaving.until)) return;
    // Whoever has come by an address of his own finds another site behind it.
    if (window.navigation?.canGoBack === false) return this.routingService('backward', '', home);
    this.leaving = { url, until: now + longestWayBack };
    this.location.back();
  }

  /** Steps that a reload has emptied lead to their road's start. Who stands there already wants to go on, out of the road. */
  private goOnFrom(left: string): void {
    const arrivals = this.router.events.pipe(
      filter((event) => event instanceof NavigationEnd || event instanceof NavigationSkipped),
      take(1),
    );
    arrivals.subscribe(() => this.router.url === left && this.goBack());
  }
}
