import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { filter, finalize, switchMap } from 'rxjs';
import { WayBack } from '#core/app/way-back';
import { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { paymentOrigin } from '../../shared/origin';
import { Scanner } from '../../shared/scanner';
import { QrPayService } from '../qr-pay-service';
import { steps } from '../road';
import { loadTexts, type Texts } from '../texts';

/** Lies behind the phone's scanner, and opens it. */
@Component({
  selector: 'scan-qr-code',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Scan" (back)="wayBack.leave(origin)" />
        <main class="page-body page-message">
          <line-icon class="picture" name="scan" />
          <p>{{ texts.Txt_Scan }}</p>
          <notice-box kind="bad" [text]="failure ? reason(failure, texts) : ''" />
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Scan" [spinnerBtn]="isScanning" (onTapEmitter)="scan()" />
        </div>
      </zorv-page>
    }
  `,
})
export class ScanCode {
  private readonly animation = inject(AnimationService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly service = inject(QrPayService);
  private readonly scanner = inject(Scanner);
  readonly wayBack = inject(WayBack);
  readonly origin = paymentOrigin();

  readonly texts$ = loadTexts('SnP_ScanQR_100');
  isScanning = false;
  failure: unknown;

  constructor() {
    // Who comes back decides for himself.
    if (inject(Router).currentNavigation()?.trigger === 'imperative') this.scan();
  }

  scan(): void {
    this.isScanning = true;
    this.failure = undefined;
    this.scanner
      .showScannerNative()
      .pipe(
        filter(Boolean),
        switchMap((content) => this.service.resolveCode(content)),
        finalize(() => (this.isScanning = false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        next: (step) => this.animation.routingService('forward', '', step),
        error: (failure: unknown) => this.explain(failure),
      });
  }

  reason(failure: unknown, texts: Texts['SnP_ScanQR_100']): string {
    if (!(failure instanceof CallFailure)) return texts.Err_NoScanner;
    const known: Readonly<Record<string, string>> = texts.Txt_Refusals;
    return known[failure.customCode] ?? (failure.status === null ? texts.Err_Offline : texts.Err_Other);
  }

  private explain(failure: unknown): void {
    if (failure instanceof CallFailure && failure.customCode === 'NOT_ENABLED')
      this.animation.routingService('forward', '', steps.enable, { replaceUrl: true });
    else this.failure = failure;
  }
}
