import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationStart, Router } from '@angular/router';
import { filter } from 'rxjs';
import { MfaService } from '#core/step-up/mfa-service';
import { SigningSetUp } from '#core/step-up/signing-set-up';
import { ErrorPopup } from './error-popup';
import { SessionPrompt } from './session-prompt';
import { SigningSetUpSheet } from './signing-set-up-sheet';
import { StepUpSheets } from './step-up-sheets';

/** All that the app itself may show a customer over its screens. */
@Component({
  selector: 'app-sheets',
  imports: [ErrorPopup, SessionPrompt, SigningSetUpSheet, StepUpSheets],
  template: `
    <app-signing-set-up-sheet />
    <app-step-up-sheets />
    <app-error-popup />
    <app-session-prompt />
  `,
})
export class Sheets {
  constructor() {
    const mfa = inject(MfaService);
    const signingSetUp = inject(SigningSetUp);
    inject(Router)
      .events.pipe(
        filter((event) => event instanceof NavigationStart),
        takeUntilDestroyed(),
      )
      .subscribe(() => {
        // They belong to the screen that waits for them.
        mfa.clearMfaState();
        signingSetUp.end('left');
      });
  }
}
