import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { filter, finalize, map, switchMap } from 'rxjs';
import { WayBack } from '#core/app/way-back';
import { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { Scanner } from '../../shared/scanner';
import { RefusalNotice } from '../parts/refusal-notice';
import { beginWith, steps } from '../road';
import { notEnrolled, ScanPayService } from '../scan-pay-service';
import { loadTexts } from '../texts';

/** Lies behind the phone's scanner, and opens it. */
@Component({
  selector: 'scan-code',
  imports: [AsyncPipe, controls, RefusalNotice],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Scan" (back)="wayBack.leave()" />
        <main class="page-body page-message">
          <line-icon class="picture" name="scan" />
          <p>{{ texts.Txt_Scan }}</p>
          <refusal-notice [failure]="failure" />
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Scan" [spinnerBtn]="isScanning" (onTapEmitter)="scan()" />
          <button type="button" class="link" (click)="openSettings()">{{ texts.Btn_Settings }}</button>
        </div>
      </zorv-page>
    }
  `,
})
export class Scan {
  private readonly animation = inject(AnimationService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly service = inject(ScanPayService);
  private readonly scanner = inject(Scanner);
  readonly wayBack = inject(WayBack);

  readonly texts$ = loadTexts('ScanAndPay100');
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
        switchMap((content) =>
          this.service.readCode(content).pipe(map((scannedQRCode) => ({ content, scannedQRCode }))),
        ),
        finalize(() => (this.isScanning = false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        next: ({ content, scannedQRCode }) => {
          beginWith(content, scannedQRCode);
          this.animation.routingService('forward', '', steps.pay);
        },
        error: (failure: unknown) => this.explain(failure),
      });
  }

  openSettings(): void {
    this.animation.routingService('forward', '', `${steps.enable}?from=settings`);
  }

  private explain(failure: unknown): void {
    if (failure instanceof CallFailure && failure.customCode === notEnrolled) this.pairAnew();
    else this.failure = failure;
  }

  /** The bank has forgotten this phone. */
  private pairAnew(): void {
    this.service
      .forgetPhone()
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() =>
        this.animation.routingService('forward', '', `${steps.enable}?from=refusal`, { replaceUrl: true }),
      );
  }
}
