import { Location } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import { AnimationService } from '#core/routing/animation-service';
import { CommonService } from '#core/market/common-service';
import { Lasts } from '#core/session/lasts';
import { HandOver } from './hand-over';
import { LumoraPages } from './lumora-pages';

/** Of a screen's entry in the history, which keeps it through reloads and further steps. */
const aside = { isAside: true };

/** Leads from a feature's first screen back to where the customer has come from. */
@Injectable({ providedIn: 'root' })
export class WayBack {
  private readonly common = inject(CommonService);
  private readonly pages = inject(LumoraPages);
  private readonly handOver = inject(HandOver);
  private readonly animation = inject(AnimationService);
  private readonly location = inject(Location);
  @Lasts('session') private onReturn?: () => void = undefined;

  /**
   * From the middle of a road to another feature's first screen: the way back from there leads to the middle again.
   * The road has ended by then, so `handOver` leaves what its guards are to find.
   */
  leadOn(route: string, handOver: () => void): void {
    this.onReturn = handOver;
    this.animation.routingService('forward', '', route, { state: aside });
  }

  /** To a design-system page or the phone's own screens; within the container to this route, by default the last. */
  leave(route = ''): void {
    const state = this.location.getState() as Partial<typeof aside> | null;
    if (state?.isAside) {
      this.onReturn?.();
      this.animation.routingService('backward', '', '');
    } else if (this.common.isLumoraFlow || this.common.isKrqFlow) this.pages.goBack();
    else if (this.common.appSource.endsWith('_NATIVE') && !this.common.isCoreDashboardFlow)
      this.handOver.backNative();
    else this.animation.routingService('backward', '', route);
  }
}
