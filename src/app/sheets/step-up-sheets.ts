import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { combineLatest, delay, filter, shareReplay, startWith } from 'rxjs';
import { CommonService } from '#core/market/common-service';
import type { Challenge, ChallengeOf } from '#core/step-up/challenge';
import { NotificationService } from '#core/step-up/notification-service';
import { lumoraNotificationCodes, notifications } from '#core/step-up/notifications';
import { StepUp } from '#core/step-up/step-up';
import { Confirmation } from './confirmation';
import { OneTimeCode } from './one-time-code';
import { SigningSetUpSheet } from './signing-set-up-sheet';
import { SoftToken } from './soft-token';
import { loadPurposes, loadStepUpTexts } from './step-up-texts';

const { mfaStarted, mfaClosed, mfaPassed, mfaFailed } = notifications;
/** With these a challenge opens, changes or ends. */
const turns: readonly number[] = [mfaStarted.code, mfaClosed.code, mfaPassed.code, mfaFailed.code];

/** Draws the pending challenge, or the set-up that a signature needs, over the screen that waits for it. */
@Component({
  selector: 'app-step-up-sheets',
  imports: [AsyncPipe, Confirmation, OneTimeCode, SigningSetUpSheet, SoftToken],
  template: `
    <app-signing-set-up-sheet />
    @if (texts$ | async; as texts) {
      @if (challenges.OTP; as challenge) {
        <app-one-time-code [challenge]="challenge" [texts]="texts.words" [purposes]="texts.purposes" />
      }
      @if (challenges.DIGIPASS; as challenge) {
        <app-soft-token [challenge]="challenge" [texts]="texts.words" />
      }
      @if (challenges.HRT; as challenge) {
        <app-confirmation [challenge]="challenge" [texts]="texts.words" />
      }
    }
  `,
})
export class StepUpSheets {
  private readonly stepUp = inject(StepUp);
  private readonly common = inject(CommonService);
  private readonly bus = inject(NotificationService);

  /** The last one of each type: its sheet may still be on its way out. */
  readonly challenges: { readonly [Type in Challenge['type']]?: ChallengeOf<Type> } = {};
  readonly texts$ = combineLatest({ words: loadStepUpTexts(), purposes: loadPurposes() }).pipe(
    shareReplay(1),
  );

  constructor() {
    this.bus.notificationObservable
      .pipe(
        filter(({ code }) => turns.includes(code)),
        // The challenge that has had these sheets loaded is pending already.
        startWith(undefined),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.follow());
  }

  private follow(): void {
    const { challenge } = this.stepUp;
    this.common.mfaBottomSheetOpen = challenge?.type === 'OTP';
    if (!challenge) return this.setAccessibilityHiddenForMFA(false);
    Object.assign(this.challenges, { [challenge.type]: challenge });
    // No sheet rises before its texts are there. Then it takes the focus: what has it can't be hidden.
    this.texts$.pipe(delay(0)).subscribe(() => {
      if (this.stepUp.challenge) this.setAccessibilityHiddenForMFA(true);
    });
  }

  /** Hides the screen behind an open sheet from screen readers, and tells design-system pages to do the same. */
  private setAccessibilityHiddenForMFA(isHidden: boolean): void {
    this.bus.notify({
      code: lumoraNotificationCodes.LUMORA_ACCESSIBILITY_ARIA_HIDDEN,
      message: '',
      category: 'LUMORA',
      extras: isHidden,
    });
    document
      .querySelector('router-outlet')
      ?.nextElementSibling?.setAttribute('aria-hidden', String(isHidden));
  }
}
