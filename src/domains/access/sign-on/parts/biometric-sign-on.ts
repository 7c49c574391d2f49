import { Component, DestroyRef, EventEmitter, inject, Input, type OnInit, Output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { Observable } from 'rxjs';
import { biometricsChanged } from '#core/biometrics/face-id-event';
import { BridgeService } from '#core/bridge/bridge-service';
import { controls } from '#core/controls/controls';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { CommonService } from '#core/market/common-service';
import { LoggerService } from '#core/analytics/loggers';
import type { SignOnReply } from '#core/sign-on/sign-on-reply';
import { AppStore } from '#core/stores/app-store';
import { BiometricEntry } from '../biometric-entry';
import { PostLogin } from '../post-login';
import type { Content } from '../texts';
import { signOnTags } from './tags';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The bank no longer serves this version of the app. */
    forceUpgrade: boolean;
  }
}

declare module '#core/stores/values' {
  interface CustomerValues {
    /** What the phone says of the permission to read its state. */
    phoneGranted: boolean | string;
  }
}

/** Signing on with a face or a finger, where the phone knows the customer by it. */
@Component({
  selector: 'biometric-sign-on',
  imports: [controls],
  template: `
    <notice-box kind="bad" [text]="error" />
    @if (isOffered && !isForAnother) {
      <button type="button" class="button button-quiet" [disabled]="disabled" (click)="signOn()">
        <line-icon [name]="kind" />
        {{ kind === 'faceId' ? texts.Lbl_FaceID : texts.Lbl_TouchID }}
      </button>
    }

    <question-sheet
      [status]="hasFailedTooOften"
      [title]="texts.Hdr_TooManyTries"
      [text]="texts.Txt_TooManyTries"
      [yesText]="texts.Lbl_Enter_Password"
      [noText]="texts.Lbl_Cancel"
      (yes)="androidFPPopupClose(); passwordFocus.emit()"
      (no)="androidFPPopupClose()"
    />
    <question-sheet
      [status]="isPermissionMissing"
      [title]="texts.Txt_BruteForceHeader"
      [text]="texts.Txt_BruteForceDesc1 + ' ' + texts.Txt_BruteForceDesc2"
      [yesText]="texts.Txt_BruteForceGoToSettings"
      [noText]="texts.Lbl_Cancel"
      (yes)="openSettings()"
      (no)="isPermissionMissing = false"
    />
    <question-sheet
      [status]="hasChanged"
      [title]="texts.Hdr_StateChange"
      [text]="texts.Txt_StateChange"
      [yesText]="isStateChangeEnableHide ? '' : texts.Btn_StateChangeEnable"
      [noText]="texts.Lbl_Enter_Password"
      (yes)="enrolAgain()"
      (no)="stateChangeAction()"
    >
      <line-icon class="picture" [name]="kind" />
    </question-sheet>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-3);
    }

    .button {
      width: 100%;
    }
  `,
})
export class BiometricSignOn implements OnInit {
  private readonly bridge = inject(BridgeService);
  private readonly store = inject(AppStore);
  private readonly common = inject(CommonService);
  private readonly entry = inject(BiometricEntry);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly logger = inject(LoggerService).prettyLogger('BiometricSignOn');
  private readonly destroyRef = inject(DestroyRef);
  private readonly postLogin = inject(PostLogin);
  readonly kind = this.entry.kind;

  @Input({ required: true }) texts!: Content['biometrics'];
  /** The remembered user: nobody else can sign on this way. */
  @Input() userId = '';
  /** Somebody else has typed his user id. */
  @Input() isForAnother = false;
  @Input() disabled = false;
  /** The phone knows the customer: the token to sign on with. */
  @Output() readonly recognised = new EventEmitter<string>();
  @Output() readonly passwordFocus = new EventEmitter<void>();
  @Output() readonly passwordBlur = new EventEmitter<void>();

  /** Once false it stays so while the page shows. */
  isOffered = false;
  error = '';
  hasFailedTooOften = false;
  isPermissionMissing = false;
  hasChanged = false;
  /** The phone knows no face or finger any more. */
  isStateChangeEnableHide = false;

  ngOnInit(): void {
    if (!this.entry.isThick || !this.userId) return;
    this.ask(
      this.entry.isEnrolled(this.userId),
      (isEnrolled) => {
        this.isOffered = isEnrolled;
        if (isEnrolled) this.getPhonePermissionFlagNative();
      },
      (outcome) => outcome === biometricsChanged && this.tellOfChange(),
    );
  }

  signOn(): void {
    if (this.kind === 'faceId') this.faceIdLogin();
    else this.showTouchIdDialog();
  }

  faceIdLogin(): void {
    this.recognise((outcome) => {
      if (outcome === biometricsChanged) this.tellOfChange();
      else this.error = this.texts.Err_FaceID;
    });
  }

  showTouchIdDialog(): void {
    this.recognise((outcome) => this.tidLoginErrorHandler(String(outcome)));
  }

  /** What the phone says when it has not recognised the finger. */
  tidLoginErrorHandler(outcome: string): void {
    this.analytics.triggerSiteCatalyst('ACTION', signOnTags.fail, 'fail');
    if (outcome === biometricsChanged) this.tellOfChange();
    else if (outcome === 'cancelTapped') this.passwordBlur.emit();
    else if (outcome === 'enterPassword') this.passwordFocus.emit();
    else if (outcome === 'maxInvalidAttempt') this.hasFailedTooOften = true;
    else this.error = this.texts.Err_TouchID;
  }

  androidFPPopupClose(): void {
    this.hasFailedTooOften = false;
  }

  /** Whether the bank refused the phone's token itself. The customer then needs his password. */
  touchIDErrorCheck(reply: SignOnReply): boolean {
    const refusal = this.entry.refusalOf(reply);
    if (!refusal) return false;
    this.isOffered = false;
    this.error = this.texts[refusal];
    return true;
  }

  /** The customer goes on with the password. */
  stateChangeAction(): void {
    this.hasChanged = false;
    this.isOffered = false;
    this.passwordFocus.emit();
  }

  /** The customer signs on with the password, and is then led to the settings. */
  enrolAgain(): void {
    this.postLogin.next = 'auth/TouchIDSettings';
    this.stateChangeAction();
  }

  openSettings(): void {
    this.isPermissionMissing = false;
    this.bridge.openAppSettings();
  }

  private tellOfChange(): void {
    const tell = () => (this.hasChanged = true);
    this.ask(
      this.bridge.isDeviceSupportedForTouchID(),
      (isSupported) => {
        this.isStateChangeEnableHide = !isSupported;
        tell();
      },
      tell,
    );
  }

  private getPhonePermissionFlagNative(): void {
    this.ask(this.bridge.r47GetPhonePermissionFlag(), (isGranted) => {
      this.store.addCustStore('phoneGranted', isGranted);
      if (String(isGranted) === 'false') this.showBruteForcePopUpR47();
    });
  }

  private showBruteForcePopUpR47(): void {
    this.androidFPPopupClose();
    this.isOffered = false;
    // Who has to replace the app first need not be asked for more.
    this.isPermissionMissing = this.common.getFeatureRuleByKey('forceUpgrade') !== true;
  }

  private recognise(refuse: (outcome: unknown) => void): void {
    this.error = '';
    this.ask(this.entry.recognise(this.texts.Txt_Prompt), (token) => this.recognised.emit(token), refuse);
  }

  private ask<Answer>(
    answer: Observable<Answer>,
    next?: (answer: Answer) => void,
    fail?: (outcome: unknown) => void,
  ): void {
    answer.pipe(takeUntilDestroyed(this.destroyRef)).subscribe({
      next,
      error: (outcome: unknown) => {
        this.logger.info('ask()', outcome);
        fail?.(outcome);
      },
    });
  }
}
