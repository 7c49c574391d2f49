import { AsyncPipe, NgComponentOutlet } from '@angular/common';
import { Component, inject, type Type } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationStart, Router } from '@angular/router';
import { filter, merge, switchMap } from 'rxjs';
import { AppUtils } from '#core/market/app-utils';
import { MfaService } from '#core/step-up/mfa-service';
import { NotificationService } from '#core/step-up/notification-service';
import { is, notifications } from '#core/step-up/notifications';
import { SigningSetUp } from '#core/step-up/signing-set-up';
import { ErrorPopup } from './error-popup';
import { SessionPrompt } from './session-prompt';

/** All that the app itself may show a customer over its screens. */
@Component({
  selector: 'app-sheets',
  imports: [AsyncPipe, ErrorPopup, NgComponentOutlet, SessionPrompt],
  template: `
    <ng-container [ngComponentOutlet]="proofSheets$ | async" />
    <app-error-popup />
    <app-session-prompt />
  `,
})
export class Sheets {
  private readonly mfa = inject(MfaService);
  private readonly signingSetUp = inject(SigningSetUp);
  private readonly utils = inject(AppUtils);

  /** No first screen asks for a proof: its sheets are loaded when the first one is wanted. */
  readonly proofSheets$ = merge(
    inject(NotificationService).notificationObservable.pipe(is(notifications.mfaStarted)),
    this.signingSetUp.begun,
  ).pipe(switchMap(() => this.loadProofSheets()));

  constructor() {
    inject(Router)
      .events.pipe(
        filter((event) => event instanceof NavigationStart),
        takeUntilDestroyed(),
      )
      // They belong to the screen that waits for them.
      .subscribe(() => this.leaveProofs());
  }

  private async loadProofSheets(): Promise<Type<unknown> | null> {
    try {
      return (await import('./step-up-sheets')).StepUpSheets;
    } catch (error) {
      this.leaveProofs();
      this.utils.notifyError(error as object);
      return null;
    }
  }

  private leaveProofs(): void {
    this.mfa.clearMfaState();
    this.signingSetUp.end('left');
  }
}
