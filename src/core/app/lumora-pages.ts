import { inject, Injectable } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { Subject } from 'rxjs';
import { legacyRecord } from '#base/legacy-record';
import { DomainRegistry } from '#core/domains/registry';
import { AnimationService } from '#core/routing/animation-service';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { DeeplinkService } from '#core/routing/deeplink-service';
import { Lasts } from '#core/session/lasts';
import type { CustomerProfile } from '#core/stores/customer-profile';

export type LinkParameters = Readonly<Record<string, unknown>>;

/** What design-system pages show is no longer true. */
export type DataRefresh =
  | {
      readonly refreshKey: 'CUSTOMERPROFILEREFRESH';
      readonly payload: { readonly response: CustomerProfile };
    }
  | {
      readonly refreshKey: 'FORCEDCUSTOMERPROFILEREFRESH' | 'ClearLoanEligibility';
      readonly payload: Readonly<Record<string, never>>;
    }
  | { readonly refreshKey: 'EPPSuccessDataRefresh'; readonly payload: { readonly clearDataReq: boolean } }
  | { readonly refreshKey: 'EPPSuccessDataRefreshStatement'; readonly payload: { readonly cardId: string } };

const route = '/lumora';
const dashboard = 'dashboardpage';

/** The way to the pages of the design system, and back to the one that the customer came from. */
@Injectable({ providedIn: 'root' })
export class LumoraPages {
  private readonly registry = inject(DomainRegistry);
  private readonly animation = inject(AnimationService);
  private readonly common = inject(CommonService);
  private readonly utils = inject(AppUtils);
  private readonly deeplink = inject(DeeplinkService);
  /** Address of the page that showed last. */
  @Lasts('session') private latest?: string = undefined;

  /** The store of the pages listens. */
  readonly refreshes = new Subject<DataRefresh>();

  constructor() {
    inject(Router).events.subscribe((event) => {
      if (event instanceof NavigationEnd && event.url.startsWith(route)) this.latest = event.url;
    });
  }

  /** Only pages that a domain names by a link can be opened. The page finds the parameters with the link. */
  navigateWithDeeplink(key: string, params: LinkParameters = {}): void {
    this.deeplink.select({ key, params: { params } });
    this.registry.link(key).then(
      (target) => this.show(target?.pages?.at(-1)),
      (error: object) => this.utils.notifyError(error),
    );
  }

  preloginLumora(key: string, params?: LinkParameters): void {
    this.common.keyboardAction(false);
    this.common.isLumoraFlow = true;
    this.common.isKrqFlow = false;
    this.common.isLumoraBinary = true;
    const record = legacyRecord();
    if (record) record.isLumoraBinary = true;
    this.navigateWithDeeplink(key, params);
  }

  showDashboard(): void {
    this.show(dashboard);
  }

  goBack(): void {
    if (!this.latest) return this.showDashboard();
    this.animation.routingService('backward', '', this.latest);
  }

  /** Shows a page by its id; without one, the word that there is no such page. */
  show(layoutId?: string): void {
    const queryParams = layoutId ? { layoutId, dynamicLayout: 'all' } : {};
    this.animation.routingService('forward', '', route, { queryParams });
  }
}
