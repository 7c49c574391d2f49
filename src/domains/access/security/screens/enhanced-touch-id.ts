import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject, NgZone } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { r47 } from '#core/bridge/operation';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { LoggerService } from '#core/analytics/loggers';
import { SessionService } from '#core/session/session-service';
import { SignOnWays } from '../sign-on-ways';
import { loadTexts } from '../texts';

const enrol = r47('r47EnrollForEnhancedTouchID');

/** Lets the biometrics that sign the customer on stand in for a step-up, too. */
@Component({
  selector: 'enhanced-touch-id',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body page-message">
          <line-icon class="picture" [name]="biometrics" />
          <h1>{{ texts[header] }}</h1>
          <p>{{ texts.Txt_EnhancedTID }}</p>
          <notice-box kind="bad" [text]="hasFailed ? texts.Err_EnhancedTID : ''" />
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.continue"
            [spinnerBtn]="enableSpinner"
            (onTapEmitter)="continueTIDPostLogin()"
          />
          <button type="button" class="button button-quiet" (click)="leave()">{{ texts.skip }}</button>
        </div>
      </zorv-page>
    }
  `,
})
export class EnhancedTouchID {
  private readonly session = inject(SessionService);
  private readonly animation = inject(AnimationService);
  private readonly logger = inject(LoggerService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly enrol = enrol(inject(NgZone));
  readonly texts$ = loadTexts('EnhancedTouchID');
  readonly biometrics = inject(SignOnWays).biometrics;
  readonly header = `Hdr_EnhancedTID_${this.biometrics}` as const;
  enableSpinner = false;
  hasFailed = false;

  continueTIDPostLogin(): void {
    this.enableSpinner = true;
    this.hasFailed = false;
    this.enrol()
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: () => {
          this.session.isEnrolledForEnhanced = true;
          this.leave();
        },
        error: (error: unknown) => {
          this.logger.error('continueTIDPostLogin()', error);
          this.enableSpinner = false;
          this.hasFailed = true;
        },
      });
  }

  leave(): void {
    this.animation.routingService('backward', 'auth/EnhancedTouchID', 'auth/TouchIDSettings', {
      replaceUrl: true,
    });
  }
}
