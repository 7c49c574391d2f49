/*
 * Hands the scanner a function that turns the content of a code into the next screen. The service
 * answers with the address to go to, and a refusal either leads to the enabling screen or goes
 * back to the scanner.
 */
import { Component, inject } from '@angular/core';
import { catchError, map, type Observable, of, throwError } from 'rxjs';
import type { CallFailure } from '#core/calls/failure';
import { AnimationService } from '#core/routing/animation-service';
import { CodeScan, ScanPage } from '../../shared/scan-page';
import { QrpayApiService } from '../qrpay-api-service';
import { steps } from '../road';

/** Whom the customer pays, or from which machine he gets cash. */
@Component({
  selector: 'scan-qr-code',
  imports: [ScanPage],
  template: '<scan-page [of]="scan" />',
})
export class ScanCode {
  private readonly animation = inject(AnimationService);
  private readonly service = inject(QrpayApiService);
  protected readonly scan = new CodeScan((content) => this.follow(content));

  private follow(content: string): Observable<void> {
    return this.service.resolveCode(content).pipe(
      map((step) => this.animation.routingService('forward', '', step)),
      catchError((why: CallFailure) => {
        // Only NOT_ENABLED is settled here, by a move that replaces the scanner's address. Other
        // failures are thrown again, so that they reach CodeScan.
        if (why.customCode !== 'NOT_ENABLED') return throwError(() => why);
        return of(this.animation.routingService('forward', '', steps.enable, { replaceUrl: true }));
      }),
    );
  }
}
