import { inject, Injectable } from '@angular/core';
import { AnimationService } from '#core/routing/animation-service';
import { CommonService } from '#core/market/common-service';
import { HandOver } from './hand-over';
import { LumoraPages } from './lumora-pages';

/** Leads from a feature's first screen back to where the customer has come from. */
@Injectable({ providedIn: 'root' })
export class WayBack {
  private readonly common = inject(CommonService);
  private readonly pages = inject(LumoraPages);
  private readonly handOver = inject(HandOver);
  private readonly animation = inject(AnimationService);

  /** To a design-system page or the phone's own screens; within the container to this route, by default the last. */
  leave(route = ''): void {
    if (this.common.isLumoraFlow || this.common.isKrqFlow) this.pages.goBack();
    else if (this.common.appSource.endsWith('_NATIVE') && !this.common.isCoreDashboardFlow)
      this.handOver.backNative();
    else this.animation.routingService('backward', '', route);
  }
}
