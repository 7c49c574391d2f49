/*
 * Fetches the terms as plain text, keeps them in the app store by locale, and shows them in a
 * card. `scanTerms()` builds the `Loading`, which its caller hands to `ScanTerms`; that shows the
 * loading state until there is a value.
 */
import { BankService } from '#core/calls/bank-service';
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { type Observable, of, tap } from 'rxjs';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import { loadTexts } from './texts';

declare module '#core/stores/values' {
  interface ApplicationValues {
    /** The terms by locale. */
    [terms: `ScanAndPay800${string}`]: string;
  }
}

/** The terms of paying by QR code, for a screen that is being made. */
export function scanTerms(): Loading<string> {
  // Injected here and not in the callback below, which may run when there is no injection context
  // any more.
  const [bank, store] = [inject(BankService), inject(AppStore)];
  // The locale is read once, so this `Loading` stays with it. `as const` keeps the template type,
  // which the key pattern declared above needs.
  const key = `ScanAndPay800${inject(CommonService).getCurrentLocale()}` as const;
  const headers = { Accept: 'text/plain', 'Content-Type': 'text/plain' } as const;
  // The terms are stored as the reply passes through; a failed call stores nothing, so the next
  // run asks again.
  const load = (): Observable<string> =>
    bank
      .readText('scanPay/ScanAndPayEnableTnc', { headers })
      .pipe(tap((terms) => store.setValue(key, terms)));
  return new Loading(() => {
    // Looked up on each run, so terms stored since this was created save a call. An empty text
    // counts as not known.
    const known = store.getValue(key);
    return known ? of(known) : load();
  });
}

/** Shows them. */
@Component({
  selector: 'scan-terms',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <section class="card">
        <h2>{{ texts.Hdr_Terms }}</h2>
        @if (terms.value) {
          <div class="terms" [markup]="terms.value | safeMarkup: 'content'"></div>
        } @else {
          <loading-state [of]="terms" [failure]="texts.Err_Terms" />
        }
      </section>
    }
  `,
  styles: `
    section,
    .terms {
      display: grid;
      gap: var(--space-3);
    }
  `,
})
export class ScanTerms {
  protected readonly texts$ = loadTexts('ScanTerms');
  @Input({ required: true }) terms!: Loading<string>;
}
