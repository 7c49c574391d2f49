/*
 * Offers a customer who has signed on to enrol biometrics through the bridge, or to skip that.
 * Continuing starts the spinner and the bridge call; success sets a flag in the session and goes
 * to the dashboard, while an error shows a notice and leaves the page open for another try.
 * Skipping takes the same way to the dashboard without the flag.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject, NgZone } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { r47 } from '#core/bridge/operation';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/platform/animation-service';
import { LoggerService } from '#core/platform/loggers';
import { SessionService } from '#core/platform/session-service';
import { FeatureIcon } from '../parts/feature-icon';
import { SignOnWays } from '../sign-on-ways';
import { loadTexts } from '../texts';

const enrol = r47('r47EnrollForEnhancedTouchID');

/** After a sign-on with biometrics: from now on they may stand in for a step-up. */
@Component({
  selector: 'enhanced-touch-id',
  imports: [AsyncPipe, controls, FeatureIcon],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          <feature-icon class="picture" [icon]="biometrics" />
          <h1>{{ texts[header] }}</h1>
          <p>{{ texts.Txt_EnhancedTID }}</p>
          @if (hasFailed) {
            <p class="notice notice-bad" role="alert">{{ texts.Err_EnhancedTID }}</p>
          }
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
  styles: `
    main {
      padding-top: var(--space-7);
      text-align: center;
    }
  `,
})
export class EnhancedTouchID {
  private readonly session = inject(SessionService);
  private readonly animation = inject(AnimationService);
  private readonly logger = inject(LoggerService);
  private readonly destroyRef = inject(DestroyRef);
  /**
   * The enrol on the right is the constant of the module; given the zone, it yields the function
   * that the button calls. This happens in a field because inject works while the component is
   * created, not in a click handler.
   */
  private readonly enrol = enrol(inject(NgZone));
  readonly texts$ = loadTexts('EnhancedTouchID');
  readonly biometrics = inject(SignOnWays).biometrics;
  /**
   * Has to stand below biometrics, as fields are set in order. For faceId it is
   * Hdr_EnhancedTID_faceId; as const keeps the literal type, so the template can use it as a key
   * of the texts.
   */
  readonly header = `Hdr_EnhancedTID_${this.biometrics}` as const;
  enableSpinner = false;
  hasFailed = false;

  continueTIDPostLogin(): void {
    this.enableSpinner = true;
    // The subscription ends with the page, so a late answer can't navigate again after the
    // customer has skipped.
    this.enrol()
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: () => {
          this.session.enhancedBiometric = true;
          this.leave();
        },
        error: (error: unknown) => {
          this.logger.error('continueTIDPostLogin()', error);
          // Reset on failure only, which frees the button for another try; after success the page
          // is left anyway.
          this.enableSpinner = false;
          this.hasFailed = true;
        },
      });
  }

  leave(): void {
    this.animation.routingService('forward', 'auth/EnhancedTouchID', 'postlogin/dashboard/dashboard_101');
  }
}
