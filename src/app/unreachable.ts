import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute, Router } from '@angular/router';
import { controls } from '#core/controls/controls';
import { loadPopupTexts } from './sheets/texts';

/** Stands in for a screen that can't be had yet, or while the bank can't say whether it still knows the customer. */
@Component({
  selector: 'app-unreachable',
  imports: [AsyncPipe, controls],
  host: { '(window:online)': 'tryAgain()' },
  template: `
    @if (texts$ | async; as texts) {
      <main>
        <h1>{{ texts.Hdr_Unreachable }}</h1>
        <p>{{ texts.Txt_Unreachable }}</p>
        <zorv-button [text]="texts.Btn_TryAgain" [spinnerBtn]="isTrying" (onTapEmitter)="tryAgain()" />
      </main>
    }
  `,
  styles: `
    main {
      display: grid;
      align-content: center;
      gap: var(--space-4);
      min-height: 100dvh;
      padding: var(--space-5);
      text-align: center;
    }

    p {
      color: var(--ink-soft);
      text-wrap: balance;
    }
  `,
})
export class Unreachable {
  private readonly router = inject(Router);
  private readonly route = inject(ActivatedRoute);
  readonly texts$ = loadPopupTexts();
  isTrying = false;

  tryAgain(): void {
    this.isTrying = true;
    const stop = () => (this.isTrying = false);
    // The customer has been told of a screen that still can't be had.
    this.router
      .navigateByUrl(this.route.snapshot.queryParamMap.get('wanted') ?? '/', { replaceUrl: true })
      .then(stop, stop);
  }
}
