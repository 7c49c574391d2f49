import { Location } from '@angular/common';
import { DestroyRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { catchError, map, type Observable, of, type Subscription, switchMap, tap, timer } from 'rxjs';
import { sendPageEvent } from '#base/page-events';
import { screenOwner } from '#base/screen-owner';
import { BridgeService } from '#core/bridge/bridge-service';
import { AnimationService } from '#core/routing/animation-service';
import { isFirstScreen } from '#core/routing/home';
import { CommonService } from '#core/market/common-service';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';
import { LoggerService } from '#core/analytics/loggers';
import { Lasts } from '#core/session/lasts';
import { screenOwners } from '#core/session/shared-news';
import { LoginService } from '#core/sign-on/login-service';
import { AppStore } from '#core/stores/app-store';
import { Profiles } from './profiles';

/** Who has the screen: the container takes it from the legacy pages, and gives it back to the phone. */
@Injectable({ providedIn: 'root' })
export class HandOver {
  private readonly store = inject(AppStore);
  private readonly common = inject(CommonService);
  private readonly bridge = inject(BridgeService);
  private readonly ktHelper = inject(KtHelperService);
  private readonly login = inject(LoginService);
  private readonly profiles = inject(Profiles);
  private readonly animation = inject(AnimationService);
  private readonly location = inject(Location);
  private readonly logger = inject(LoggerService).prettyLogger('HandOver');
  @Lasts('page') private backButton?: Subscription;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.releaseBack());
    screenOwners()
      .pipe(takeUntilDestroyed())
      .subscribe(() => {
        this.common.keepPageSize();
        // Whoever left for another generation may have let go of the button.
        if (screenOwner.showsContainer) this.subscribeBack();
      });
  }

  initCardOnlyToggle(): void {
    this.ktHelper.getE2E().subscribe({
      next: (keys) => {
        this.common.configureE2E(keys);
        this.showContainer();
        this.common.keyboardAction(false);
        this.subscribeBack();
        this.animation.routingService('forward', '', '/main');
      },
      error: (error: unknown) => this.logger.error('initCardOnlyToggle()', 'E2E Share Error.', error),
    });
  }

  /** Fails where the phone has screens of its own, and doesn't know the customer. */
  lumoraBackFromKT(): Observable<unknown> {
    return this.bridge.customerProfile.pipe(
      tap((profile) => this.profiles.postPaymentUpdateProfile(profile)),
      catchError((error: unknown) => {
        if (this.common.hasPhoneScreens) throw error;
        // The bank is asked how things stand, too.
        return of(undefined);
      }),
      tap(() => {
        this.bridge.resetWebview();
        this.showContainer();
      }),
    );
  }

  showContainer(): void {
    if (!screenOwner.showsContainer) screenOwner.giveTo('container');
    if (this.store.getValue('isWKbinary')) this.bridge.showWebView();
    else this.common.executeKTAndReturnVoid({ signature: 'KT.containerSwitch.switchToContainerView' });
  }

  showWebView(delay: number): Observable<void> {
    if (!this.store.getValue('isWKbinary')) return of(undefined);
    return timer(delay).pipe(switchMap(() => this.bridge.showWebView()));
  }

  screenLoaded(): Observable<void> {
    return this.bridge.showScreenshotWithLoader(false).pipe(
      map(() => undefined),
      // Where no phone covers the page, nothing has to go.
      catchError(() => of(undefined)),
    );
  }

  clearView(): void {
    const profile = this.store.getCustomerProfile();
    if (profile) this.bridge.setCustomerProfile(profile);
    this.common.keyboardAction(true);
    this.common.setAccessoryBar(false);
    sendPageEvent(document, 'container:backNative');
    screenOwner.giveTo('phone');
    // Another customer may have signed on by the time the phone leads here again.
    this.login.clearPostLogoff();
  }

  backNative(): void {
    if (this.common.hasPhoneScreens) {
      this.clearView();
      this.bridge.r47QJVBack();
    } else {
      // The phone has no screens of its own: the container's first one takes their place.
      this.animation.routingService('backward', '', '/main');
    }
  }

  subscribeBack(): void {
    if (this.backButton?.closed === false) return;
    this.backButton = this.bridge.onBackPressed().subscribe(() => {
      // The screen knows best where back is: behind a payment's result lies no review.
      const ownWay = document.querySelector<HTMLElement>('app back-button button');
      // It waits for what comes of an order that is on its way.
      if (ownWay?.closest('[inert]')) return;
      if (ownWay) ownWay.click();
      else if (!isFirstScreen(this.location.path())) this.location.back();
    });
  }

  openLegacyPage(key: string, extras?: Readonly<Record<string, unknown>>): void {
    if (this.bridge.nativeValues.platformId === 'ios') this.common.setAccessoryBar(true);
    this.ktHelper.navigateToKT(key, extras, true);
  }

  releaseBack(): void {
    this.backButton?.unsubscribe();
  }
}
