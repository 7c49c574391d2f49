import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { catchError, map, type Observable, throwError } from 'rxjs';
import type { CallFailure } from '#core/calls/failure';
import { AnimationService } from '#core/routing/animation-service';
import { CodeScan, ScanPage } from '../../shared/scan-page';
import { beginWith, steps } from '../road';
import { notEnrolled, ScanPayService } from '../scan-pay-service';
import { loadTexts } from '../texts';

/** Whom the customer pays, or which bill. */
@Component({
  selector: 'scan-code',
  imports: [AsyncPipe, ScanPage],
  template: `
    <scan-page [of]="scan">
      <button type="button" class="link" (click)="openSettings()">
        {{ (texts$ | async)?.Btn_Settings }}
      </button>
    </scan-page>
  `,
})
export class Scan {
  private readonly animation = inject(AnimationService);
  private readonly service = inject(ScanPayService);
  protected readonly texts$ = loadTexts('ScanAndPay100');
  protected readonly scan = new CodeScan((content) => this.follow(content));

  protected openSettings(): void {
    this.animation.routingService('forward', '', `${steps.enable}?from=settings`);
  }

  private follow(content: string): Observable<void> {
    return this.service.readCode(content).pipe(
      map((scannedQRCode) => {
        beginWith(content, scannedQRCode);
        this.animation.routingService('forward', '', steps.pay);
      }),
      catchError((why: CallFailure) =>
        why.customCode === notEnrolled ? this.pairAnew() : throwError(() => why),
      ),
    );
  }

  /** The bank has forgotten this phone. */
  private pairAnew(): Observable<void> {
    const route = `${steps.enable}?from=refusal`;
    return this.service
      .forgetPhone()
      .pipe(map(() => this.animation.routingService('forward', '', route, { replaceUrl: true })));
  }
}
