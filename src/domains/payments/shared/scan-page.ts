/*
 * Runs the phone's scanner for a screen, and shows the page that lies behind it. `CodeScan` keeps
 * the state of the run, which `ScanPage` reads for its spinner and its notice; the page's button
 * calls `begin()` again. What the scanner reads goes on to `follow`, and an error from either
 * lands in `failure`. A `CodeScan` has to be created in an injection context, since its fields and
 * its constructor inject.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject, Input } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { filter, finalize, type Observable, switchMap } from 'rxjs';
import { WayBack } from '#core/app/way-back';
import { CallFailure, reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { paymentOrigin } from './origin';
import { Scanner } from './scanner';
import { loadTexts, type Texts } from './texts';

/** The phone's scanner, which opens with the screen that has this in a field. */
export class CodeScan {
  private readonly destroyRef = inject(DestroyRef);
  private readonly scanner = inject(Scanner);
  isScanning = false;
  failure: unknown;

  /** @param follow asks what a code stands for, and leads on. */
  constructor(private readonly follow: (content: string) => Observable<unknown>) {
    // Who comes back decides for himself.
    if (inject(Router).currentNavigation()?.trigger === 'imperative') this.begin();
  }

  /**
   * Each run starts by clearing the last failure, so the notice of an earlier try disappears while
   * the scanner is open.
   */
  begin(): void {
    this.isScanning = true;
    this.failure = undefined;
    // A closed scanner gives an empty string, which `filter` holds back: `follow` isn't asked, and
    // no failure shows. `takeUntilDestroyed` stands last so that it also ends a `follow` still
    // under way, and `finalize` resets the flag on completion, error and destruction alike.
    this.scanner
      .showScannerNative()
      .pipe(
        filter(Boolean),
        switchMap(this.follow),
        finalize(() => (this.isScanning = false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({ error: (failure: unknown) => (this.failure = failure) });
  }
}

/** Lies behind the scanner, and opens it again. Further ways on stand below its button. */
@Component({
  selector: 'scan-page',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Scan" (back)="wayBack.leave(origin)" />
        <main class="page-body page-message">
          <line-icon class="picture" name="scan" />
          <p>{{ texts.Txt_Scan }}</p>
          <notice-box kind="bad" [text]="of.failure ? reason(of.failure, texts) : ''" />
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Scan" [spinnerBtn]="of.isScanning" (onTapEmitter)="of.begin()" />
          <ng-content />
        </div>
      </zorv-page>
    }
  `,
})
export class ScanPage {
  protected readonly wayBack = inject(WayBack);
  protected readonly origin = paymentOrigin();
  protected readonly texts$ = loadTexts('ScanPage');
  @Input({ required: true }) of!: CodeScan;

  /**
   * An error that is no `CallFailure` is put down to the scanner. A failed call gets the text that
   * `reasonIn` finds for it, or the general one where it finds none.
   */
  protected reason(failure: unknown, texts: Texts['ScanPage']): string {
    if (!(failure instanceof CallFailure)) return texts.Err_NoScanner;
    return reasonIn(failure, texts) ?? texts.Err_Other;
  }
}
