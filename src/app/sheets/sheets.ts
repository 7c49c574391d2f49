import { AsyncPipe, NgComponentOutlet } from '@angular/common';
import { Component, inject, type Type } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationStart, Router } from '@angular/router';
import { filter, merge, switchMap } from 'rxjs';
import { AppUtils } from '#core/market/app-utils';
import { NotificationService } from '#core/step-up/notification-service';
import { is, notifications } from '#core/step-up/notifications';
import { Proofs } from '#core/step-up/proofs';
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
  private readonly proofs = inject(Proofs);
  private readonly utils = inject(AppUtils);

  /** No first screen asks for a proof: its sheets are loaded when the first one is wanted. */
  readonly proofSheets$ = merge(
    inject(NotificationService).notificationObservable.pipe(is(notifications.mfaStarted)),
    this.proofs.begun,
  ).pipe(switchMap(() => this.loadProofSheets()));

  constructor() {
    inject(Router)
      .events.pipe(
        filter((event) => event instanceof NavigationStart),
        takeUntilDestroyed(),
      )
      // They belong to the screen that waits for them.
      .subscribe(() => this.proofs.left.next());
  }

  private async loadProofSheets(): Promise<Type<unknown> | null> {
    try {
      return (await import('./step-up-sheets')).StepUpSheets;
    } catch (error) {
      this.proofs.left.next();
      this.utils.notifyError(error as object);
      return null;
    }
  }
}
