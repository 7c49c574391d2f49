import { AsyncPipe } from '@angular/common';
import { type AfterViewInit, Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { EMPTY, merge, startWith, timer } from 'rxjs';
import { AppService } from '#core/app/app-service';
import { BridgeService } from '#core/bridge/bridge-service';
import { comesBack } from '#core/session/comes-back';
import { controls } from '#core/controls/controls';
import { actionVars, AnalyticsEngine } from '#core/analytics/analytics-engine';
import { AnimationService } from '#core/routing/animation-service';
import { CommonService } from '#core/market/common-service';
import { DeeplinkService } from '#core/routing/deeplink-service';
import { LoggerService } from '#core/analytics/loggers';
import { SessionExtService } from '#core/session/session-ext-service';
import { PushNotificationService } from '#core/push/push-notification-service';
import { StepUp } from '#core/step-up/step-up';
import { screenSubmission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { alertSettings } from '#domains/servicing/notifications/public';
import { ProgressSheet } from '../parts/progress-sheet';
import { SetUpRoad } from '../set-up-road';
import { loadTexts } from '../texts';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** The terms of push notifications are not a document. */
    disablePDFTnc?: boolean;
    /** The market tells of the text messages in one sheet, whatever else holds. */
    isTWR47?: boolean;
  }
}

const page = { pageName: 'MobileApp|R47|Settings|App Settings|Enable Notification' };
/** Milliseconds for which the customer sees that it has worked. */
const joy = 1500;

/** The step in which the phone comes to get push notifications. It is also opened from the settings. */
@Component({
  selector: 'pn-settings-050',
  imports: [AsyncPipe, controls, ProgressSheet],
  template: `
    @if (texts$ | async; as texts) {
      @let view = view$ | async;
      <zorv-page>
        <main class="page-body page-message">
          <line-icon class="picture" name="push" />
          <h1>{{ texts.Hdr_PNIntro }}</h1>
          <p>{{ texts.Txt_PNIntroDesc1 }}</p>
          <p>{{ texts.Txt_PNIntroDesc2 }}</p>
          <button type="button" class="link" (click)="open_pnSettings800()">
            {{ texts.Lbl_PNReplacesSMS }}
          </button>
          <p class="terms">
            <button type="button" class="link" (click)="showpnSettings850()">
              @if (!disablePDFTnc) {
                <line-icon name="document" />
              }
              {{ isFromSettings ? view?.Lbl_PNViewIntroTNC : texts.Lbl_PNIntroTNC }}</button
            >&nbsp;{{ isFromSettings ? view?.Txt_PNViewIntroDesc4 : texts.Txt_PNIntroDesc4 }}
          </p>
          <notice-box kind="bad" [text]="enrolment.outcome?.kind === 'refused' ? texts.Err_PNIntro : ''" />
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Btn_PNIntro_Enable"
            [spinnerBtn]="road.isBusy || (enrolment.isBusy && !isFromSettings)"
            (onTapEmitter)="goToOTP()"
          />
          <button type="button" class="button button-quiet" (click)="goToDigipass()">
            {{ texts.Btn_PNIntro_Skip }}
          </button>
        </div>

        <progress-sheet [status]="pnEnable500a" [text]="texts.Txt_PNEnabling" />
        <zorv-bottomsheet [status]="pnEnable500b" [displayHeader]="false" [clickOutsideToClose]="false">
          <zorv-tickmark />
          <h2 class="done" role="status">{{ texts.Txt_PNEnabled }}</h2>
        </zorv-bottomsheet>
        <zorv-bottomsheet
          [status]="pnSettings800"
          [closeButtonAria]="texts.Lbl_Close"
          (resetContent)="pnSettings800 = false"
        >
          <h2>{{ texts.Lbl_PNReplacesSMS }}</h2>
          <p>{{ texts.Txt_PNReplacesSMS }}</p>
        </zorv-bottomsheet>
        <zorv-bottomsheet
          [status]="pnSettings820"
          [closeButtonAria]="texts.Lbl_Close"
          (resetContent)="pnSettings820 = false"
        >
          @if (bankingAlerts$ | async; as alerts) {
            <h2>{{ alerts.Txt_PNSettingsBankingAlerts_Label }}</h2>
            <ul>
              @for (alert of alerts.Txt_PNSettingsBankingAlerts; track alert) {
                <li list-row>{{ alert }}</li>
              }
            </ul>
          }
        </zorv-bottomsheet>
        <question-sheet
          [status]="NotificationsBS"
          [title]="texts.Hdr_PNNotAllowed"
          [text]="texts.Txt_PNNotAllowed"
          [yesText]="texts.Btn_PhoneSettings"
          [noText]="texts.Btn_PNIntro_Skip"
          (yes)="openPhoneSettings()"
          (no)="NotificationsBS = false"
        />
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
    .terms,
    .link {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: center;
    }

    .link {
      gap: var(--space-1);
      text-decoration: underline;
    }

    .done {
      text-align: center;
    }
  `,
})
export class PNSettings050 implements AfterViewInit {
  private readonly push = inject(PushNotificationService);
  private readonly stepUp = inject(StepUp);
  readonly road = inject(SetUpRoad);
  private readonly app = inject(AppService);
  private readonly store = inject(AppStore);
  private readonly common = inject(CommonService);
  private readonly phone = inject(BridgeService);
  private readonly deeplink = inject(DeeplinkService);
  private readonly sessionExt = inject(SessionExtService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly animation = inject(AnimationService);
  private readonly logger = inject(LoggerService).prettyLogger('PNSettings050');
  private readonly destroyRef = inject(DestroyRef);
  private readonly PN_flow = inject(ActivatedRoute).snapshot.queryParamMap.get('screenName') ?? '';
  readonly isFromSettings = this.PN_flow === 'settings_PN';
  private readonly rules = this.store.getGlobalConfig().functionsEligible;
  readonly disablePDFTnc = this.rules.disablePDFTnc === true;
  readonly texts$ = loadTexts('PNSettings_050');
  /** What the market words otherwise in the settings. */
  readonly view$ = loadTexts('PNView050');
  readonly bankingAlerts$ = loadTexts('PNSettings_820');

  readonly enrolment = screenSubmission();
  /** Asks the customer to allow notifications. */
  NotificationsBS = false;
  /** Push messages come in place of text messages: why, ... */
  pnSettings800 = false;
  /** ... and which. */
  pnSettings820 = false;
  /** The terms. */
  pnSettings850 = false;
  /** It has worked. */
  pnEnable500b = false;

  /** The settings cover the page while they wait, but not the challenge that comes first. */
  get pnEnable500a(): boolean {
    return this.enrolment.isBusy && this.isFromSettings && !this.stepUp.isWithCustomer;
  }

  ngAfterViewInit(): void {
    this.sessionExt.extendSession();
    this.analytics.openPage(page);
    comesBack()
      .pipe(startWith(undefined), takeUntilDestroyed(this.destroyRef))
      .subscribe(() => this.register());
    if (this.deeplink.getSelectedRule()) this.showForDeeplink();
  }

  goToOTP(): void {
    if (!this.push.reachesPhone) {
      this.NotificationsBS = true;
      return;
    }
    const isSettingsFlow = this.isFromSettings || this.PN_flow === 'newuser_pn';
    this.enrolment
      .send(this.push.setupOTP(isSettingsFlow ? 'settingsFlow' : 'onBoardFlow'))
      .subscribe(({ kind }) => {
        if (kind === 'done') this.celebrate();
        if (kind === 'unknown') this.goToDigipass();
      });
  }

  /** Goes on to the soft token if that is still open, else to the summary. Who has come from elsewhere goes back. */
  goToDigipass(): void {
    if (this.isFromSettings) this.animation.routingService('backward', '', '');
    else this.road.goOn('push', this.PN_flow);
  }

  /** Shows what becomes of the text messages, as the market tells it; once more closes it. */
  open_pnSettings800(): void {
    if (this.rules.isTWR47) this.pnSettings820 = false;
    else if (!this.disablePDFTnc) return this.open_pnSettings820();
    else this.tag('Enable Notification:Replacing SMS Alert Clicked');
    this.pnSettings800 = !this.pnSettings800;
  }

  open_pnSettings820(): void {
    this.pnSettings820 = !this.pnSettings820;
    this.tag('Enable Notification:Replacing SMS Alert Clicked');
  }

  showpnSettings850(): void {
    this.pnSettings850 = true;
    this.tag('Enable Notification:Terms & Conditions Clicked');
  }

  openPhoneSettings(): void {
    this.NotificationsBS = false;
    this.phone.openAppSettings();
  }

  /** From elsewhere the customer has come for the messages: he goes on to choose them. */
  private celebrate(): void {
    this.pnEnable500b = true;
    timer(joy)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => {
        this.pnEnable500b = false;
        if (this.isFromSettings)
          this.animation.routingService('forward', '', alertSettings, { replaceUrl: true });
        else this.goToDigipass();
      });
  }

  private tag(page_inter: string): void {
    const { pageName: pagename } = page;
    this.analytics.triggerSiteCatalyst(
      'ACTION',
      { linkTrackVars: actionVars, pagename, page_inter },
      page_inter,
    );
  }

  /** The customer may have been to the phone's settings. Without a push token there is nowhere to send messages to. */
  private register(): void {
    const isKnown = Boolean(this.store.getCustStore('PN.DeviceToken'));
    merge(this.common.initPNInbox(), isKnown ? EMPTY : this.common.registerPushNotification()).subscribe({
      error: (error: unknown) => this.logger.error('register()', error),
    });
  }

  private showForDeeplink(): void {
    this.deeplink.clearSelection();
    this.app.showWebView(0).subscribe(() => this.app.setDefaultStatusBarColor());
  }
}
