import { inject, Injectable, NgZone } from '@angular/core';
import { Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { nextPage } from '#base/next-page';
import { setGlobals } from '#base/page-globals';
import { screenOwner } from '#base/screen-owner';
import { session } from '#base/session';
import { BridgeService } from '#core/bridge/bridge-service';
import { PHONE } from '#core/device/phone';
import { DomainRegistry } from '#core/domains/registry';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { DeeplinkService } from '#core/routing/deeplink-service';
import { home } from '#core/routing/home';
import { nextEnd } from '#core/routing/next-end';
import { Lasts } from '#core/session/lasts';
import { LoginService } from '#core/sign-on/login-service';
import { AppStore } from '#core/stores/app-store';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';
import { HandOver } from './hand-over';
import { type LinkParameters, LumoraPages } from './lumora-pages';
import { WayBack } from './way-back';

interface Link {
  readonly key: string;
  readonly params?: LinkParameters;
}

/** The phone may write an id as a number. All that looks for one knows it as a text. */
const withTexts = (params: LinkParameters): LinkParameters =>
  Object.fromEntries(
    Object.entries({ ...params }).map(([name, value]) => [
      name,
      typeof value === 'number' ? String(value) : value,
    ]),
  );

/** The phone's one way into the web view: it names a key, and whichever generation has that key takes the screen. */
@Injectable({ providedIn: 'root' })
export class Deeplinks {
  private readonly zone = inject(NgZone);
  private readonly router = inject(Router);
  private readonly registry = inject(DomainRegistry);
  private readonly bridge = inject(BridgeService);
  private readonly phone = inject(PHONE);
  private readonly common = inject(CommonService);
  private readonly store = inject(AppStore);
  private readonly login = inject(LoginService);
  private readonly selection = inject(DeeplinkService);
  private readonly handOver = inject(HandOver);
  private readonly pages = inject(LumoraPages);
  private readonly ktHelper = inject(KtHelperService);
  private readonly utils = inject(AppUtils);
  private readonly wayBack = inject(WayBack);
  /** Came before the sign-on, and needs it. */
  @Lasts('session') private waiting?: Link = undefined;
  /** How many the phone or a page has sent. */
  @Lasts('page') private sent = 0;
  /** How many have been followed. */
  @Lasts('page') private followed = 0;

  /** The phone keeps the link that the app was opened with until it hears that the container can take it. */
  initDeeplink(): void {
    setGlobals({
      openDeeplink: (key, params = {}, isPrelogin = false) =>
        this.zone.run(() => this.open({ key, params: withTexts(params) }, isPrelogin)),
    });
    if (this.phone) this.bridge.containerLoaded();
  }

  get isWaiting(): boolean {
    return this.waiting !== undefined;
  }

  /** Whoever leaves the sign-on no longer wants to go there, and the next to sign on may be somebody else. */
  forgetWaiting(): void {
    this.waiting = undefined;
  }

  /** The customer has signed on. */
  async followWaiting(): Promise<void> {
    const link = this.waiting;
    this.waiting = undefined;
    if (link) await this.follow(link);
  }

  async open(link: Link, isPrelogin = false): Promise<void> {
    const place = ++this.sent;
    // Whoever is about to come in is led on to it from there.
    if (!isPrelogin && this.login.isSigningOn && screenOwner.showsContainer) {
      this.waiting = link;
      return;
    }
    nextPage.leadElsewhere();
    const hasLeftSignOn = this.login.leaveAttempt();
    const wasSignedOn = session.state === 'customer';
    const isSignedOn = await this.resume();
    // The bank may have answered for a later one first.
    if (place < this.sent) return;
    const mayPass = isSignedOn || isPrelogin;
    this.waiting = mayPass ? undefined : link;
    // Or else he wouldn't know why he has to sign on again.
    if (wasSignedOn && !mayPass) this.store.addVistStore('sessionExpired', true);
    if (mayPass) await this.follow(link);
    // What he has typed there already stays, unless that page still waits for the bank.
    else if (this.router.url === '/main' && !hasLeftSignOn) this.handOver.showContainer();
    else await this.show('/main');
  }

  /** For links that nobody else waits for. */
  async openOrGiveUp(link: Link): Promise<void> {
    await this.open(link).catch((error: unknown) => this.giveUp(error));
  }

  /** The customer hears why a link has led nowhere, and goes on at home. */
  async giveUp(error: unknown): Promise<void> {
    this.handOver.showContainer();
    this.utils.notifyError(error as object);
    if (this.common.isCoreDashboardEnabled) this.wayBack.backNative();
    else await this.router.navigateByUrl(home, { replaceUrl: true }).catch(() => false);
  }

  /** While its own screens showed, the phone may have signed the customer on or off: only the bank knows. */
  private async resume(): Promise<boolean> {
    if (session.state === 'signingOn') this.login.clearSession('abandoned');
    if (session.state === 'signOffUnheard') return false;
    const isSignedOn = await firstValueFrom(this.login.resume());
    if (isSignedOn || session.state !== 'customer') return isSignedOn;
    this.login.clearPostLogoff();
    // The next customer may be there already.
    return this.resume();
  }

  private async follow({ key, params = {} }: Link): Promise<void> {
    const place = ++this.followed;
    const isOvertaken = () => place < this.followed;
    const target = await this.registry.link(key).catch((error: unknown) => {
      if (!isOvertaken()) throw error;
      return undefined;
    });
    // The phone has sent another one meanwhile, whose screen may have loaded faster.
    if (isOvertaken()) return;
    if (!target && !this.ktHelper.hasLegacyPages) throw new Error(`No screen has the link key "${key}"`);
    // The empty address stands for the phone's dashboard: a screen that goes back finds it there.
    if (this.common.isCoreDashboardEnabled) await this.router.navigateByUrl('/none', { replaceUrl: true });
    this.common.isCoreDashboardFlow = false;
    this.common.isKrqFlow = false;
    this.common.isLumoraFlow = false;
    // An earlier payment was begun there, or an earlier feature in the settings, not what the link leads to.
    this.store.addCustStore('paymentOriginUrl');
    this.store.addCustStore('isNavFromPNS');
    this.selection.select({ key, params: { params } });

    if (!target) return this.ktHelper.navigateToKT(key, params);
    if (target.address) return this.show(target.address, params);
    this.handOver.showContainer();
    const end = firstValueFrom(nextEnd(this.router));
    this.pages.navigateWithDeeplink(key, params);
    // Until then the phone hides the screen behind.
    await end;
  }

  private async show(address: string, queryParams: LinkParameters = {}): Promise<void> {
    this.handOver.showContainer();
    // The router would keep the same screen, with what an earlier link has brought.
    const replaceUrl = this.router.url.split('?')[0] === address;
    if (replaceUrl) await this.router.navigateByUrl('/none', { skipLocationChange: true });
    // The router has told the customer of a screen that can't be had: the phone needn't, too.
    await this.router.navigate([address], { queryParams, replaceUrl }).catch(() => false);
  }
}
