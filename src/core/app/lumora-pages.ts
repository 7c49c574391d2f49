import { Location } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import { NavigationEnd, NavigationStart, Router } from '@angular/router';
import { Subject } from 'rxjs';
import { legacyRecord } from '#base/legacy-record';
import { memberAt } from '#base/member-at';
import { session } from '#base/session';
import type { LinkStep } from '#core/domains/domain';
import { AnimationService } from '#core/routing/animation-service';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { DeeplinkService } from '#core/routing/deeplink-service';
import { Lasts } from '#core/session/lasts';
import type { CustomerProfile } from '#core/stores/customer-profile';
import { LinkTargets } from './link-targets';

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
  | {
      /** Something is paid in instalments now. */
      readonly refreshKey: 'EPPSuccessDataRefresh';
      readonly payload: { readonly clearDataReq: boolean };
    }
  | {
      /** A part of this card's statement is. */
      readonly refreshKey: 'EPPSuccessDataRefreshStatement';
      readonly payload: { readonly cardId: string | undefined };
    };

/** Pages to open one after another, from the base page to the target. Each entry gets the parameters. */
export interface Chain {
  readonly pages: readonly LinkStep[];
  readonly params?: LinkParameters;
  /** They come after the page that shows, and not in place of all before them. */
  readonly leadsOn?: boolean;
}

/** The container has no screen there: the phone or the legacy pages show. */
const blank = ['/', '/none'];

/** Where the customer came from. */
interface Origin {
  readonly address: string;
  /** He has been at others since. */
  hasStrayed?: boolean;
  /** A page had led him there, too. */
  readonly isLumoraFlow: boolean;
  /** He was in digital wealth, and so are the pages. */
  readonly isKrqFlow: boolean;
  /** The page that had led to the screen, and that page's own origin. */
  readonly before: { readonly latest?: string; readonly origin?: Origin };
}

const route = '/lumora';
export const dashboard = 'dashboardpage';

const queryFor = (layoutId?: string) => (layoutId ? { layoutId, dynamicLayout: 'all' } : {});

/** The way to the pages of the design system, and back to the one that the customer came from. */
@Injectable({ providedIn: 'root' })
export class LumoraPages {
  private readonly links = inject(LinkTargets);
  private readonly animation = inject(AnimationService);
  private readonly common = inject(CommonService);
  private readonly utils = inject(AppUtils);
  private readonly deeplink = inject(DeeplinkService);
  private readonly router = inject(Router);
  private readonly location = inject(Location);
  /** Until the route has taken it: parameters never stand in the address. */
  @Lasts('session') private chain?: Chain = undefined;
  @Lasts('session') private origin?: Origin = undefined;
  /** Address of the page that showed last. */
  @Lasts('session') private latest?: string = undefined;
  /** The page that shows, also while another one is opened. */
  @Lasts('session') private shown?: string = undefined;
  /** Opens the link that waits. */
  @Lasts('session') private openCached?: () => void = undefined;

  /** The store of the pages listens. */
  readonly refreshes = new Subject<DataRefresh>();

  constructor() {
    this.router.events.subscribe((event) => {
      if (event instanceof NavigationEnd && event.url.startsWith(route)) this.arrive(event.url);
      const isReturn = event instanceof NavigationStart && event.navigationTrigger === 'popstate';
      if (isReturn && event.url === this.origin?.address) this.restoreFlow(this.origin);
    });
  }

  /** Only pages that a domain names by a link can be opened; for any other key the route says that there is none. */
  navigateWithDeeplink(key: string, params: LinkParameters = {}): void {
    this.follow(key, { params });
  }

  /** Finds a link's pages ahead and opens none, until `executeCacheDeepLinkScreenPages`. Any other link takes its place. */
  cacheDeepLink(key: string, params?: LinkParameters): void {
    this.openCached = () => this.navigateWithDeeplink(key, params);
    // What fails now is asked for again when it opens.
    this.links.find(key).catch(() => {});
  }

  executeCacheDeepLinkScreenPages(): void {
    this.openCached?.();
  }

  /** From one of these pages into another feature: the way back from there leads to the page again. */
  leadOn(key: string, params: LinkParameters = {}): void {
    this.follow(key, { params, leadsOn: true });
  }

  /** Leads on to a single page that needs no link of its own, such as one of the same family from another feature. */
  leadTo(page: string, params: LinkParameters = {}): void {
    this.open({ pages: [page], params, leadsOn: true });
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
    if (this.origin) this.origin.hasStrayed = true;
    this.animation.routingService('backward', '', this.latest);
  }

  show(layoutId: string): void {
    this.open({ pages: [layoutId] });
  }

  takeChain(): Chain | undefined {
    const { chain } = this;
    this.chain = undefined;
    return chain;
  }

  /** All pages share one entry of the history: its back button can't lead from a result to the review. */
  nameInAddress(layoutId: string): void {
    const address = this.router.createUrlTree([route], { queryParams: queryFor(layoutId) }).toString();
    // Where the entry of another page has followed a link, the customer has gone nowhere yet.
    if (address !== this.latest && layoutId !== this.shown) this.links.drop();
    this.latest = address;
    this.shown = layoutId;
    const state = {
      ...(this.location.getState() as object | null),
      isForVisitors: session.state !== 'customer',
    };
    this.location.replaceState(address, '', state);
  }

  /** The app itself has opened a page in this session, or is about to, or did so before the visitor's reload. */
  get hasLedHere(): boolean {
    const isReload = memberAt(this.location.getState(), 'isForVisitors') === true;
    return this.chain !== undefined || this.latest !== undefined || isReload;
  }

  /** Not from the phone's own screens. */
  get cameFromScreen(): boolean {
    return this.origin !== undefined && !blank.includes(this.origin.address);
  }

  /** To where the customer came from. Where a page had led him there, the way back from there leads to that page. */
  leave(): void {
    const target = this.origin?.hasStrayed ? this.origin.address : '';
    if (this.origin) this.restoreFlow(this.origin);
    if (this.origin?.before.latest) ({ latest: this.latest, origin: this.origin } = this.origin.before);
    this.animation.routingService('backward', '', target, { replaceUrl: true });
  }

  /** The page that was to open has led to a screen instead. The customer has never been there. */
  giveWay(): void {
    ({ latest: this.latest, origin: this.origin } = this.origin?.before ?? {});
  }

  /** The pages may have led to screens. Where they began, the way back is again what it was. */
  private restoreFlow({ isLumoraFlow, isKrqFlow }: Origin): void {
    Object.assign(this.common, { isLumoraFlow, isKrqFlow });
  }

  /** A page may have led to digital wealth, and the customer back from there. */
  private arrive(address: string): void {
    this.latest = address;
    this.common.isKrqFlow = this.origin?.isKrqFlow === true;
  }

  private follow(key: string, way: Omit<Chain, 'pages'>): void {
    this.openCached = undefined;
    this.deeplink.select({ key, params: { params: way.params } });
    this.links.find(key).then(
      (target) => this.open({ pages: target?.pages ?? [''], ...way }),
      (error: object) => this.utils.notifyError(error, () => this.follow(key, way)),
    );
  }

  private open(chain: Chain): void {
    const address = this.router.url;
    const replaceUrl = address.startsWith(route);
    if (!replaceUrl) {
      const { latest, origin } = this;
      const { isLumoraFlow, isKrqFlow } = this.common;
      this.origin = {
        address,
        isLumoraFlow,
        isKrqFlow,
        before: blank.includes(address) ? {} : { latest, origin },
      };
    }
    this.chain = chain;
    const queryParams = queryFor(chain.pages.findLast((step) => typeof step === 'string'));
    this.animation.routingService('forward', '', route, {
      queryParams,
      replaceUrl,
      onSameUrlNavigation: 'reload',
    });
  }
}
