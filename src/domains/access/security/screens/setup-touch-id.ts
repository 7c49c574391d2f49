/*
 * Offers to turn on the phone's biometrics as one step of the set-up. A look at SignOnWays decides
 * whether the main button turns them on or opens the phone's settings, and the look is repeated
 * when the customer comes back while nothing was enrolled. Turning on and skipping both end in
 * goOn(), which leaves the choice of the next step to SetUpRoad.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { filter } from 'rxjs';
import { BridgeService } from '#core/bridge/bridge-service';
import { comesBack } from '#core/session/comes-back';
import { controls } from '#core/controls/controls';
import { LoggerService } from '#core/analytics/loggers';
import { SetUpRoad } from '../set-up-road';
import { SignOnWays } from '../sign-on-ways';
import { loadTexts } from '../texts';

/** The step in which the phone learns to sign the customer on. */
@Component({
  selector: 'setup-touch-id',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body page-message">
          <line-icon class="picture" [name]="biometrics" />
          <h1>{{ texts[header] }}</h1>
          @if (isPhoneReady) {
            <p>{{ texts.Txt_SFP_SetupTID }}</p>
            <p>{{ texts.Txt_SFP_SetupTID_Others }}</p>
          } @else {
            <p>{{ texts.Txt_SFP_SetupTID_NotEnrolled }}</p>
          }
          <notice-box kind="bad" [text]="hasFailed ? texts.Err_SFP_SetupTID : ''" />
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Lbl_SFP_SetupTID_Confirm"
            [spinnerBtn]="enableSpinner || road.isBusy"
            (onTapEmitter)="isPhoneReady ? goToTouchID() : goToNotEnrollTouchID()"
          />
          <button type="button" class="button button-quiet" (click)="goOn()">
            {{ texts.Lbl_SFP_SetupTID_Skip }}
          </button>
        </div>
      </zorv-page>
    }
  `,
})
export class SetupTouchID {
  private readonly ways = inject(SignOnWays);
  readonly road = inject(SetUpRoad);
  private readonly phone = inject(BridgeService);
  private readonly logger = inject(LoggerService);
  private readonly destroyRef = inject(DestroyRef);
  /**
   * Read once, when the screen is made, and handed on unchanged so that later steps still know the
   * flow.
   */
  private readonly flow = inject(ActivatedRoute).snapshot.queryParamMap.get('screenName') ?? '';
  readonly texts$ = loadTexts('SetupTouchID');
  readonly biometrics = this.ways.biometrics;
  /**
   * A face gives Hdr_SFP_SetupTID_faceId. The const assertion keeps the exact key instead of a
   * plain string, so the template can look it up in the texts.
   */
  readonly header = `Hdr_SFP_SetupTID_${this.biometrics}` as const;

  /** It knows a finger or a face that could sign on. */
  isPhoneReady = true;
  enableSpinner = false;
  hasFailed = false;

  /**
   * takeUntilDestroyed() finds its DestroyRef by itself only in an injection context such as this
   * constructor; the methods below have to pass theirs.
   */
  constructor() {
    this.look();
    comesBack()
      .pipe(
        filter(() => !this.isPhoneReady),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.look());
  }

  goToTouchID(): void {
    this.enableSpinner = true;
    this.hasFailed = false;
    this.ways
      .turn('biometrics', true)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe((isDone) => {
        this.enableSpinner = false;
        // An outcome in doubt does not count as failed: the customer moves on instead of being
        // asked to repeat something that may have been done.
        this.hasFailed = !isDone && !this.ways.isInDoubt;
        if (!this.hasFailed) this.goOn();
      });
  }

  /** The phone has to learn the finger first. */
  goToNotEnrollTouchID(): void {
    this.phone.openAppSettings();
  }

  goOn(): void {
    this.road.goOn('biometrics', this.flow);
  }

  private look(): void {
    this.ways
      .look()
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        // A value of false is ready too: the phone knows a finger, it is just not turned on yet.
        // After an error the field keeps what it had, which is true at first.
        next: ({ biometrics }) => (this.isPhoneReady = biometrics !== undefined),
        // Whether the bank can take it now, the customer learns soon enough.
        error: (error: unknown) => this.logger.error('look()', error),
      });
  }
}
