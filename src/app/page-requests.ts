import { inject, Injectable, Injector, NgZone } from '@angular/core';
import { Router } from '@angular/router';
import { memberAt, textAt } from '#base/member-at';
import { isPlainObject } from '#base/same';
import { screenOwner } from '#base/screen-owner';
import { session } from '#base/session';
import { AppService } from '#core/app/app-service';
import { LinkTargets } from '#core/app/link-targets';
import { LumoraPages } from '#core/app/lumora-pages';
import { WayBack } from '#core/app/way-back';
import { AnimationService } from '#core/routing/animation-service';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { DeeplinkService } from '#core/routing/deeplink-service';
import { home } from '#core/routing/home';
import { nextEnd } from '#core/routing/next-end';
import { LoggerService } from '#core/analytics/loggers';
import { type Notification, NotificationService } from '#core/step-up/notification-service';
import { lumoraNotificationCodes as codes } from '#core/step-up/notifications';
import type { SheetRequest } from '#lumora/shell/shell';
import { LogOff } from './log-off';

/** Milliseconds from the way to a page until nothing more is fetched for it, on most lines. */
const calm = 3000;

/** What every design-system page needs, and no other screen. */
const launchAssets = [() => import('#lumora/shell/lumora-page')];

/** Carries out what design-system pages ask of the app around them. */
@Injectable({ providedIn: 'root' })
export class PageRequests {
  private readonly app = inject(AppService);
  private readonly pages = inject(LumoraPages);
  private readonly wayBack = inject(WayBack);
  private readonly router = inject(Router);
  private readonly targets = inject(LinkTargets);
  private readonly animation = inject(AnimationService);
  private readonly common = inject(CommonService);
  private readonly utils = inject(AppUtils);
  private readonly deeplink = inject(DeeplinkService);
  private readonly injector = inject(Injector);
  private readonly zone = inject(NgZone);
  private readonly logOff = inject(LogOff);
  private readonly bus = inject(NotificationService);
  private readonly logger = inject(LoggerService).prettyLogger('PageRequests');

  private readonly answers: Readonly<Record<number, (extras: unknown) => void>> = {
    [codes.BACKTONATIVE]: (extras) => void this.goBack(extras),
    [codes.LINKOUT_R47]: (extras) => void this.openScreen(extras).catch((error: object) => this.stay(error)),
    [codes.OPEN_BOTTOMSHEET]: (extras) => this.openSheet(extras as SheetRequest),
    [codes.SHOW_WEB_VIEW]: () => this.app.showWebView().subscribe(),
    [codes.NAVIGATE_DASHBOARD]: () => this.animation.routingService('forward', '', home),
    [codes.LOGOFF]: () => this.logOff.logoffUser(),
  };

  listen(): void {
    this.bus.notificationObservable.subscribe((record) => this.handleLumoraNotifications(record));
    session.onEverySignOn(() =>
      this.zone.runOutsideAngular(() =>
        this.launchAfter(this.common.getLumoraProperty('preloadPages', false) ? 0 : calm),
      ),
    );
  }

  /**
   * The wait begins anew with each tap, and with each generation that the customer goes to: what he wants has the line
   * and the processor to itself.
   */
  private launchAfter(milliseconds: number): void {
    const wait = session.scope.child();
    const launch = () => {
      wait.end();
      // A page that the customer opens meanwhile waits for the same answers, and has to be drawn with them.
      this.zone.run(() => void this.fetchAhead());
    };
    let stop = wait.after(milliseconds, launch);
    const beginAnew = () => {
      stop();
      stop = wait.after(milliseconds, launch);
    };
    wait.onEnd(screenOwner.onChange(beginAnew));
    document.addEventListener('pointerdown', beginAnew, { signal: wait.signal, capture: true });
  }

  private async fetchAhead(): Promise<void> {
    if (!navigator.onLine) return;
    // What fails now is asked for again by the first tap.
    const shell = await this.shell().catch(() => undefined);
    shell?.lumoraAppLaunch(launchAssets);
  }

  /** Once it is there, it hears by itself what is asked of the sheets that are open. */
  private async shell() {
    const { Shell } = await session.scope.during(import('#lumora/shell/shell'));
    return this.injector.get(Shell);
  }

  private handleLumoraNotifications({ code, extras }: Notification): void {
    this.answers[code]?.(extras);
  }

  private openSheet(request: SheetRequest): void {
    void this.shell().then(
      (shell) => shell.openBottomSheet(request),
      (error: object) => this.utils.notifyError(error, () => this.openSheet(request)),
    );
  }

  private async goBack(extras: unknown): Promise<void> {
    // The container's last screen would show through.
    if (memberAt(extras, 'doNoneRedirect') !== true) await this.router.navigateByUrl('/none');
    this.wayBack.backNative();
  }

  private async openScreen(extras: unknown): Promise<void> {
    const link = textAt(extras, 'link');
    const given = memberAt(extras, 'params');
    const params = isPlainObject(given) ? given : {};
    const takesPlace = memberAt(extras, 'takesPlace') === true;
    // The phone has covered the hand-over with a picture, which has to go whether or not the screen opens.
    const uncover = () => void this.app.screenLoaded();
    const target = (await this.targets.find(link, uncover))?.address;
    if (!target) {
      this.logger.error('openScreen()', `No screen has the link key "${link}"`);
      return this.stay({});
    }
    // The way back of that screen leads to where the customer was.
    if (takesPlace) this.pages.giveWay();
    else this.common.isLumoraFlow = this.common.currentScreenType === 'LUMORA';
    this.deeplink.select({ key: link, params: { params } });
    nextEnd(this.router).subscribe(uncover);
    this.animation.routingService('forward', '', target, { queryParams: params, replaceUrl: takesPlace });
  }

  /** No screen opens: the picture would hide the error. */
  private stay(error: object): void {
    this.app.screenLoaded();
    this.utils.notifyError(error);
  }
}
