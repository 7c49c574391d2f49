/*
 * Lets the customer turn on push notifications, as a step of the set-up or from the settings. The
 * query parameter screenName tells which, and thereby the kind of flow, the sign of waiting and
 * the way out. Enabling needs a device token and a permission that isn't refused, else a sheet
 * asks the customer to allow notifications. Otherwise PushNotificationService runs the set-up, and
 * its reply leads on or brings an error notice. On opening, the page also requests a missing token
 * and shows the web view for a selected deep link.
 */
import { AsyncPipe } from '@angular/common';
import { type AfterViewInit, Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { finalize } from 'rxjs';
import { AppService } from '#core/app/app-service';
import { BridgeService } from '#core/bridge/bridge-service';
import { controls } from '#core/controls/controls';
import { AnalyticsEngine } from '#core/platform/analytics-engine';
import { AnimationService } from '#core/platform/animation-service';
import { CommonService } from '#core/platform/common-service';
import { DeeplinkService } from '#core/platform/deeplink-service';
import { LoggerService } from '#core/platform/loggers';
import { SessionExtService } from '#core/platform/session-ext-service';
import { StaticScreenService } from '#core/platform/static-screen-service';
import { PushNotificationService, type PushReply } from '#core/push/push-notification-service';
import { StepUp } from '#core/step-up/step-up';
import { AppStore } from '#core/stores/app-store';
import { FeatureIcon } from '../parts/feature-icon';
import { ProgressSheet } from '../parts/progress-sheet';
import { SetUpRoad } from '../set-up-road';
import { loadTexts } from '../texts';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** The terms of push notifications are not a document. */
    disablePDFTnc?: boolean;
  }
}

const page = { pageName: 'MobileApp|R47|Settings|App Settings|Enable Notification' };

/** The step in which the phone comes to get push notifications. It is also opened from the settings. */
@Component({
  selector: 'pn-settings-050',
  imports: [AsyncPipe, controls, FeatureIcon, ProgressSheet],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          <feature-icon class="picture" icon="push" />
          <h1>{{ texts.Hdr_PNIntro }}</h1>
          <p>{{ texts.Txt_PNIntroDesc1 }}</p>
          <p>{{ texts.Txt_PNIntroDesc2 }}</p>
          <p class="terms">
            <button type="button" (click)="showpnSettings850()">
              @if (!disablePDFTnc) {
                <svg viewBox="0 0 24 24" aria-hidden="true">
                  <path
                    d="M14 3H7a1 1 0 0 0-1 1v16a1 1 0 0 0 1 1h10a1 1 0 0 0 1-1V7zM14 3v4h4M9 12h6M9 16h6"
                  />
                </svg>
              }
              {{ texts.Lbl_PNIntroTNC }}</button
            >&nbsp;{{ texts.Txt_PNIntroDesc4 }}
          </p>
          @if (hasFailed) {
            <p class="notice notice-bad" role="alert">{{ texts.Err_PNIntro }}</p>
          }
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Btn_PNIntro_Enable"
            [spinnerBtn]="isBusy && !isFromSettings"
            (onTapEmitter)="goToOTP()"
          />
          <button type="button" class="button button-quiet" (click)="goToDigipass()">
            {{ texts.Btn_PNIntro_Skip }}
          </button>
        </div>

        <progress-sheet [status]="pnEnable500a" [text]="texts.Txt_PNEnabling" />
        <zorv-bottomsheet
          [status]="NotificationsBS"
          [closeButtonAria]="texts.Lbl_Close"
          (resetContent)="NotificationsBS = false"
        >
          <h2>{{ texts.Hdr_PNNotAllowed }}</h2>
          <p>{{ texts.Txt_PNNotAllowed }}</p>
          <zorv-button [text]="texts.Btn_PhoneSettings" (onTapEmitter)="openPhoneSettings()" />
        </zorv-bottomsheet>
        <zorv-bottomsheet
          [status]="pnSettings850"
          [closeButtonAria]="texts.Lbl_Close"
          (resetContent)="pnSettings850 = false"
        >
          <h2>{{ texts.Hdr_PNTerms }}</h2>
          @for (term of texts.Txt_PNTerms; track term) {
            <p>{{ term }}</p>
          }
        </zorv-bottomsheet>
      </zorv-page>
    }
  `,
  styles: `
    main {
      padding-top: var(--space-7);
      text-align: center;
    }

    .terms,
    .terms button {
      display: flex;
      align-items: center;
      justify-content: center;
    }

    .terms button {
      gap: var(--space-1);
      min-height: var(--touch);
      padding: 0;
      border: 0;
      background: none;
      color: var(--action);
      text-decoration: underline;
      cursor: pointer;
    }

    .terms svg {
      width: 1.25em;
      fill: none;
      stroke: currentcolor;
      stroke-width: 1.75;
      stroke-linecap: round;
      stroke-linejoin: round;
    }
  `,
})
export class PNSettings050 implements AfterViewInit {
  private readonly push = inject(PushNotificationService);
  private readonly stepUp = inject(StepUp);
  private readonly road = inject(SetUpRoad);
  private readonly app = inject(AppService);
  private readonly store = inject(AppStore);
  private readonly common = inject(CommonService);
  private readonly phone = inject(BridgeService);
  private readonly deeplink = inject(DeeplinkService);
  private readonly sessionExt = inject(SessionExtService);
  private readonly staticScreen = inject(StaticScreenService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly animation = inject(AnimationService);
  private readonly logger = inject(LoggerService).prettyLogger('PNSettings050');
  private readonly destroyRef = inject(DestroyRef);
  /**
   * Read once from the snapshot. Without the parameter, neither of the names compared in this
   * class matches, so the page behaves as a step of onboarding.
   */
  private readonly PN_flow = inject(ActivatedRoute).snapshot.queryParamMap.get('screenName') ?? '';
  /**
   * Must stay below PN_flow, since fields are set in order.
   */
  readonly isFromSettings = this.PN_flow === 'settings_PN';
  /**
   * The flag is optional, and a missing one counts as false, which keeps the icon in front of the
   * link to the terms.
   */
  readonly disablePDFTnc = this.store.getGlobalConfig().functionsEligible.disablePDFTnc === true;
  readonly texts$ = loadTexts('PNSettings_050');

  /**
   * True while the set-up runs. Outside the settings it turns the spinner of the button, within
   * them it brings up the progress sheet.
   */
  isBusy = false;
  hasFailed = false;
  /** Asks the customer to allow notifications. */
  NotificationsBS = false;
  /** The terms. */
  pnSettings850 = false;

  /** The settings cover the page while they wait, but not the challenge that comes first. */
  get pnEnable500a(): boolean {
    // Evaluated anew whenever the view is checked. From the settings, with isBusy true, the sheet
    // stays away as long as there is a challenge and comes once that is gone; outside the settings
    // it never shows.
    return this.isBusy && this.isFromSettings && !this.stepUp.challenge;
  }

  ngAfterViewInit(): void {
    this.sessionExt.extendSession();
    this.analytics.setDefaultValue(page);
    this.analytics.triggerSiteCatalyst('PAGELOAD');
    // Put off to a later task, so it runs after the current pass over the view has ended.
    setTimeout(() => this.staticScreen.screenshotBringToBack());
    // Nothing waits for this: the page can be used meanwhile, and goToOTP looks for the token
    // again.
    if (!this.store.getCustStore('PN.DeviceToken')) this.register();
    if (this.deeplink.getSelectedRule()) this.showForDeeplink();
  }

  goToOTP(): void {
    // Takes away the notice of an earlier try.
    this.hasFailed = false;
    // The status is compared with the text 'false', so one that was never stored doesn't stop the
    // customer here, but a missing token does.
    if (
      this.store.getCustStore('PN.settingStatus') === 'false' ||
      !this.store.getCustStore('PN.DeviceToken')
    ) {
      // Returns before isBusy is set, so no set-up starts and the button doesn't spin behind the
      // sheet.
      this.NotificationsBS = true;
      return;
    }
    this.isBusy = true;
    // A newuser_pn gets the settings flow of the service, too, although isFromSettings is false
    // for it: it still waits with the button's spinner and leaves by the set-up road.
    const isSettingsFlow = this.isFromSettings || this.PN_flow === 'newuser_pn';
    // finalize runs on completion, on an error and when the page is destroyed, so isBusy is reset
    // whichever way the call ends.
    this.push
      .setupOTP(isSettingsFlow ? 'settingsFlow' : 'onBoardFlow')
      .pipe(
        finalize(() => (this.isBusy = false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        next: (reply) => this.analyzeOTPResponse(reply),
        error: (error: unknown) => this.errorOTP(error),
      });
  }

  /** Goes on to the soft token if that is still open, else to the summary. */
  goToDigipass(): void {
    // Both the skip button and a successful set-up end here. From the settings it is a step back
    // to their menu; otherwise the road gets the finished step and the flow, and picks the next
    // page.
    if (this.isFromSettings) this.animation.routingService('backward', '', 'postlogin/menu/settings100');
    else this.road.goOn('push', this.PN_flow);
  }

  showpnSettings850(): void {
    this.pnSettings850 = true;
  }

  openPhoneSettings(): void {
    // Closed first, so that the customer finds the page and not the sheet on coming back from the
    // phone's settings.
    this.NotificationsBS = false;
    this.phone.openAppSettings();
  }

  private analyzeOTPResponse(reply: PushReply | null): void {
    // Any result but PN_ENABLED counts as a failure, so a call that went through can still end
    // with the notice.
    if (this.push.analyzeResponse(reply) === 'PN_ENABLED') this.goToDigipass();
    else this.errorOTP(reply);
  }

  /**
   * Takes a thrown error as well as a reply that didn't enable anything. The cause goes to the
   * log, while the customer sees a fixed text.
   */
  private errorOTP(cause: unknown): void {
    this.logger.error('errorOTP()', cause);
    this.hasFailed = true;
  }

  /** Without a token of the phone's push service there is nowhere to send messages to. */
  private register(): void {
    // The answer isn't used here, as the token is looked up in the store. A failure is only logged
    // and sets no notice; if there is still no token when the customer taps the button, the sheet
    // of goToOTP appears.
    this.common.registerPushNotification().subscribe({
      error: (error: unknown) => this.logger.error('register()', error),
    });
  }

  private showForDeeplink(): void {
    // Cleared before the web view opens, so the next opening of this page doesn't find the same
    // selection.
    this.deeplink.clearSelection();
    // The status bar gets its default colour back once showWebView answers.
    this.app.showWebView(0).subscribe(() => this.app.setDefaultStatusBarColor());
  }
}
