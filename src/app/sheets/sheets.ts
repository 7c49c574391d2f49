import { AsyncPipe, NgComponentOutlet } from '@angular/common';
import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationStart, Router } from '@angular/router';
import { filter, switchMap } from 'rxjs';
import { AppUtils } from '#core/market/app-utils';
import { MfaService } from '#core/step-up/mfa-service';
import { SigningSetUp } from '#core/step-up/signing-set-up';
import { ErrorPopup } from './error-popup';
import { SessionPrompt } from './session-prompt';
import { StepUpSheets } from './step-up-sheets';

/** All that the app itself may show a customer over its screens. */
@Component({
  selector: 'app-sheets',
  imports: [AsyncPipe, ErrorPopup, NgComponentOutlet, SessionPrompt, StepUpSheets],
  template: `
    <ng-container [ngComponentOutlet]="setUpSheet$ | async" />
    <app-step-up-sheets />
    <app-error-popup />
    <app-session-prompt />
  `,
})
export class Sheets {
  private readonly signingSetUp = inject(SigningSetUp);
  private readonly utils = inject(AppUtils);

  /** Few customers ever see it. */
  readonly setUpSheet$ = this.signingSetUp.begun.pipe(
    switchMap(() =>
      import('./signing-set-up-sheet').then(
        (sheet) => sheet.SigningSetUpSheet,
        (error: object) => {
          this.signingSetUp.end('left');
          this.utils.notifyError(error);
          return null;
        },
      ),
    ),
  );

  constructor() {
    const mfa = inject(MfaService);
    inject(Router)
      .events.pipe(
        filter((event) => event instanceof NavigationStart),
        takeUntilDestroyed(),
      )
      .subscribe(() => {
        // They belong to the screen that waits for them.
        mfa.clearMfaState();
        this.signingSetUp.end('left');
      });
  }
}
