import { inject, Injectable } from '@angular/core';
import { LumoraPages } from '#core/app/lumora-pages';
import { WayBack } from '#core/app/way-back';
import { CommonService } from '#core/market/common-service';
import { travelCoverRoad } from './road';

/** Leads out of the road. Whom a link has brought from the phone goes back to his accounts. */
@Injectable({ providedIn: 'root' })
export class TravelCoverExit {
  private readonly common = inject(CommonService);
  private readonly pages = inject(LumoraPages);
  private readonly wayBack = inject(WayBack);

  /** @param route where he goes within the container, by default to the screen before. */
  leave(route?: string): void {
    const { state } = travelCoverRoad;
    const { isDeepLink } = state;
    state.isDeepLink = false;
    if (!isDeepLink) this.wayBack.leave(route);
    else if (this.common.isLumoraBinary) this.pages.showDashboard();
    else this.wayBack.backNative();
  }
}
