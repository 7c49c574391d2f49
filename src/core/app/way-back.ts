import { Location } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { filter, take } from 'rxjs';
import { session } from '#base/session';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AnimationService, type behindRoad } from '#core/routing/animation-service';
import { home } from '#core/routing/home';
import { during } from '#core/session/during';
import { Lasts } from '#core/session/lasts';
import { HandOver } from './hand-over';
import { LumoraPages } from './lumora-pages';

/** What the history keeps of a screen, through reloads and further steps. */
interface HistoryState extends Partial<typeof behindRoad> {
  readonly navigationId?: number;
  /** It has been opened from the middle of another road. */
  readonly isAside?: true;
}

const aside = { isAside: true } satisfies HistoryState;

/** Leads from a feature's first screen back to where the customer has come from. */
@Injectable({ providedIn: 'root' })
export class WayBack {
  private readonly common = inject(CommonService);
  private readonly pages = inject(LumoraPages);
  private readonly handOver = inject(HandOver);
  private readonly animation = inject(AnimationService);
  private readonly location = inject(Location);
  private readonly utils = inject(AppUtils);
  /** The screen from whose middle the customer has gone, and what its guards are to find. */
  @Lasts('session') private departure?: { readonly id?: number; readonly handOver: () => void } = undefined;

  /** The home of digital wealth, as long as the customer's roads there begin at it: they end there, too. */
  @Lasts('session') wealthHome?: string = undefined;

  constructor() {
    inject(Router).events.subscribe((event) => {
      if (!(event instanceof NavigationStart) || !event.restoredState) return;
      if (event.restoredState.navigationId !== this.departure?.id) return;
      this.departure.handOver();
      this.departure = undefined;
    });
  }

  /**
   * From the middle of a road to another feature's first screen or page: the way back from there leads to the middle
   * again. The road has ended by then, so `handOver` leaves what its guards are to find, if they want anything.
   */
  leadOn(route: string, handOver = () => {}): void {
    this.departure = { id: this.state?.navigationId, handOver };
    this.animation.routingService('forward', '', route, { state: aside });
  }

  /** Puts another screen of the road in this one's place. The way back from there is the same. */
  replace(route: string): void {
    const state = this.state?.isAside && aside;
    this.animation.routingService('forward', '', route, { replaceUrl: true, state });
  }

  /**
   * To a design-system page or the phone's own screens; within the container to this route, by default the last. Nobody
   * comes back into a road that he has finished.
   */
  leave(route = this.state?.isBehindRoad ? home : ''): void {
    if (this.state?.isAside) this.animation.routingService('backward', '', '');
    else if (route === home && this.common.isKrqFlow && this.wealthHome)
      this.animation.returnTo(this.wealthHome);
    else if (this.common.isLumoraFlow) this.pages.goBack();
    else if (this.common.hasPhoneScreens && !this.common.isCoreDashboardFlow) this.backNative();
    else this.animation.routingService('backward', '', route);
  }

  /** The phone's screens would cover an error that the customer hasn't read yet. */
  backNative(): void {
    this.utils.hasReadErrors
      .pipe(filter(Boolean), take(1), during(session.scope))
      .subscribe(() => this.handOver.backNative());
  }

  private get state(): HistoryState | null {
    return this.location.getState() as HistoryState | null;
  }
}
