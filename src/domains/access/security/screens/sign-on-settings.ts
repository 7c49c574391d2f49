/*
 * Shows the switches for biometrics and password and carries out what the customer changes.
 * fingerprintScreen() asks SignOnWays for the current state and picks one of three views from the
 * answer. A switch then runs through turn(), which shows the new position at once and corrects it
 * when the outcome arrives. After a successful look or a settled change, interlock() works out
 * again which switch must stay put, so that the customer keeps a way to sign on.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter } from 'rxjs';
import { AppService } from '#core/app/app-service';
import { FaceIdService } from '#core/biometrics/face-id-service';
import { IdentityPlatform } from '#core/biometrics/identity-platform';
import { BridgeService } from '#core/bridge/bridge-service';
import { comesBack } from '#core/session/comes-back';
import { controls } from '#core/controls/controls';
import type { SwitchChange } from '#core/controls/switch';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { AnimationService } from '#core/routing/animation-service';
import { CommonService } from '#core/market/common-service';
import { LoggerService } from '#core/analytics/loggers';
import { SessionService } from '#core/session/session-service';
import { AppStore } from '#core/stores/app-store';
import { interlock } from '../interlock';
import { ProgressSheet } from '../parts/progress-sheet';
import { SignOnWays, type Way } from '../sign-on-ways';
import { loadTexts } from '../texts';

/**
 * Merges this screen's rule into the shared interface, so that getFeatureRuleByKey() accepts the
 * key with its type.
 */
declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Screens that were opened from profile and search lead back there. */
    isProfileandSearchEnabled: boolean;
  }
}

/**
 * Adds the key to the store's typed values; addCustStore() below relies on it.
 */
declare module '#core/stores/values' {
  interface CustomerValues {
    /** The customer has switched signing on by password. */
    isPasswordToggleChange: boolean;
  }
}

/**
 * One text key for each kind of biometrics. A new kind in Biometrics needs an entry here, or the
 * lookup for the label no longer compiles.
 */
const labels = {
  faceId: 'Lbl_FaceIDEnable',
  touchId: 'Lbl_TouchIDEnable',
  fingerprint: 'Lbl_FPEnable',
} as const;

const touchIdPage = { pageName: 'MobileApp|R47|Settings|App Settings|Touch ID Sensor' };

/** Turns signing on with the phone's biometrics on and off and, where the market lets the customer choose, the password. */
@Component({
  selector: 'sign-on-settings',
  imports: [AsyncPipe, controls, ProgressSheet],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_SignOnWays" (back)="close()" />
        <main class="page-body">
          @if (view === 'toggles') {
            <div class="card">
              <zorv-switch
                [toggleSwitchLabel]="texts[label]"
                [toggleState]="isOn.biometrics"
                [disableSwitch]="isLocked.biometrics"
                [spinnerBtn]="busy === 'biometrics'"
                (toggleOutPut)="onToggleChange($event)"
              />
              @if (isOn.biometrics && offersEnhanced) {
                <button type="button" list-row (click)="enhance()">{{ texts.Lbl_EnhancedTID }}</button>
              }
              @if (hasPasswordChoice) {
                <zorv-switch
                  [toggleSwitchLabel]="texts.Lbl_Password"
                  [toggleState]="isOn.password"
                  [disableSwitch]="isLocked.password"
                  [spinnerBtn]="busy === 'password'"
                  (toggleOutPut)="onPasswordToggleChange($event)"
                />
                <button type="button" list-row [disabled]="!isOn.password" (click)="managePassword()">
                  {{ texts.Lbl_ManagePassword }}
                </button>
              }
            </div>
            <notice-box kind="bad" [text]="hasFailed ? texts.Err_NotChanged : ''" />
            @if (face.faceIdstate) {
              <notice-box kind="warn" [text]="texts.Txt_FaceIDState" />
            } @else if (isLocked.biometrics || isLocked.password) {
              <zorv-text-desc>{{ texts.Txt_LastWay }}</zorv-text-desc>
            }
          } @else if (view === 'notEnrolled') {
            <p>{{ texts.Txt_NotEnrolled }}</p>
            <zorv-button [text]="texts.Btn_PhoneSettings" (onTapEmitter)="openPhoneSettings()" />
          } @else if (view === 'error') {
            <notice-box kind="bad" [text]="texts.Err_NoState" />
            <zorv-button quiet [text]="texts.Btn_TryAgain" (onTapEmitter)="fingerprintScreen()" />
          }
        </main>
        <progress-sheet
          [status]="busy !== undefined"
          [text]="isTurningOn ? texts.Txt_TurningOn : texts.Txt_TurningOff"
        />
      </zorv-page>
    }
  `,
  styles: `
    .card {
      padding-block: 0;
    }

    zorv-switch {
      padding-block: var(--space-2);
    }

    zorv-switch:not(:first-child) {
      border-top: var(--hairline) solid var(--line);
    }

    [list-row]:disabled {
      color: var(--ink-soft);
    }
  `,
})
export class SignOnSettings {
  private readonly ways = inject(SignOnWays);
  private readonly platform = inject(IdentityPlatform);
  private readonly phone = inject(BridgeService);
  private readonly app = inject(AppService);
  private readonly store = inject(AppStore);
  private readonly common = inject(CommonService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly animation = inject(AnimationService);
  private readonly logger = inject(LoggerService);
  private readonly destroyRef = inject(DestroyRef);
  readonly face = inject(FaceIdService);
  private readonly session = inject(SessionService);
  readonly texts$ = loadTexts('TouchIDSettings200');
  readonly label = labels[this.ways.biometrics];

  /** Nothing until phone and bank have said how things are. */
  view?: 'toggles' | 'notEnrolled' | 'error';
  /**
   * Stays false until a look has succeeded, and while it is false the locks are not worked out.
   */
  hasPasswordChoice = false;
  /**
   * What the switches show. During a change this runs ahead of what phone and bank have confirmed.
   */
  isOn = { biometrics: false, password: true };
  /**
   * A locked switch can't be moved. Both start free, and handleToggleChange() replaces the whole
   * object.
   */
  isLocked = { biometrics: false, password: false };
  /** What is being changed. */
  busy?: Way;
  /**
   * Picks the text of the progress sheet, which shows only while busy is set.
   */
  isTurningOn = false;
  hasFailed = false;

  constructor() {
    this.fingerprintScreen();
    // Only a phone without an enrolled finger is looked at again on return. The error view waits
    // for its button, and open switches are left alone so that a change under way is not
    // disturbed.
    comesBack()
      .pipe(
        filter(() => this.view === 'notEnrolled'),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.fingerprintScreen());
  }

  /**
   * A getter, because the session's flag can change while the customer is on the page for the
   * enhanced sign-on. Both names for the finger, touchId and fingerprint, share one rule; the face
   * has its own.
   */
  get offersEnhanced(): boolean {
    const { enhancedFaceIDAllowed, enhancedTouchIDAllowed } = this.common;
    const isAllowed = this.ways.biometrics === 'faceId' ? enhancedFaceIDAllowed : enhancedTouchIDAllowed;
    return isAllowed && !this.session.isEnrolledForEnhanced;
  }

  /** Shows what this phone, this market and this customer have to choose from. */
  fingerprintScreen(): void {
    // Empties the page first, so that old switches can't be used while the new state is on its
    // way.
    this.view = undefined;
    this.ways
      .look()
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: ({ biometrics, password }) => {
          this.hasPasswordChoice = this.store.getCustStore('isPasswordEnabled') === true;
          // Undefined means that the phone has nothing to sign on with, whereas false is a switch
          // that is off. For example, { biometrics: false, password: true } shows the switches and
          // { password: true } alone shows the way to the phone's settings.
          this.view = biometrics === undefined ? 'notEnrolled' : 'toggles';
          this.isOn = { biometrics: biometrics === true, password };
          // Has to follow the lines above, since it reads both hasPasswordChoice and isOn.
          this.handleToggleChange();
        },
        error: (error: unknown) => {
          this.logger.error('fingerprintScreen()', error);
          this.view = 'error';
        },
      });
  }

  onToggleChange({ switchState }: SwitchChange): void {
    if (this.ways.biometrics !== 'faceId') {
      // Sent before the change starts, so it records what the customer asked for even if the phone
      // then refuses.
      this.analytics.openPage(touchIdPage, {
        application_setting: switchState ? 'Touch ID Enabled' : 'Touch ID Disabled',
      });
    }
    this.turn('biometrics', switchState);
  }

  onPasswordToggleChange({ switchState }: SwitchChange): void {
    // Set before the outcome is known: it tells that the switch was used, not that the password
    // changed.
    this.store.addCustStore('isPasswordToggleChange', true);
    this.turn('password', switchState);
  }

  enhance(): void {
    this.animation.routingService('forward', 'auth/TouchIDSettings', 'auth/EnhancedTouchID');
  }

  managePassword(): void {
    this.platform.managePassword();
  }

  openPhoneSettings(): void {
    this.phone.openAppSettings();
  }

  /** Goes back to where the customer came from. */
  close(): void {
    if (
      this.common.getFeatureRuleByKey('isProfileandSearchEnabled') &&
      this.store.getCustStore('isNavFromPNS')
    ) {
      // Cleared before leaving, so that the next visit does not lead to the profile by mistake.
      // The other two ways out leave the flag as it is.
      this.store.addCustStore('isNavFromPNS', false);
      this.app.backToLumora();
    } else if (this.common.hasPhoneScreens) {
      this.app.backNative();
    } else {
      // Replacing the address keeps this page out of the history, so going back from the menu does
      // not open it again.
      this.animation.routingService('forward', 'auth/TouchIDSettings', 'postlogin/menu/settings100', {
        replaceUrl: true,
      });
    }
  }

  /**
   * Moves the switch first and asks afterwards. Locks stay as they were until the outcome, because
   * a change that fails must not free or lock the other switch.
   */
  private turn(way: Way, on: boolean): void {
    this.busy = way;
    this.isTurningOn = on;
    this.hasFailed = false;
    this.isOn[way] = on;
    this.ways
      .turn(way, on)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe((isDone) => {
        this.busy = undefined;
        // In doubt, neither the new nor the old position can be relied on, so everything is read
        // again. busy is cleared before this return, or the progress sheet would stay up.
        if (this.ways.isInDoubt) return this.fingerprintScreen();
        this.hasFailed = !isDone;
        // Puts back only the switch that was moved; the other way was not touched.
        if (!isDone) this.isOn[way] = !on;
        this.handleToggleChange();
      });
  }

  private handleToggleChange(): void {
    // Without a choice the password reads as on. With biometrics off, interlock() would then lock
    // it as the last way, and the page would explain a lock on a switch that it does not show.
    if (this.hasPasswordChoice) this.isLocked = interlock(this.isOn, this.face.faceIdstate, this.isLocked);
  }
}
