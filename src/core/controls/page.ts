import { Component, DestroyRef, inject, Input } from '@angular/core';
import { Keyboard } from './keyboard';
import { SpinnerService } from './spinner-service';
import { controlWords } from './words';

/** The frame of a screen, as high as the phone at least. Inside stand the page parts of the look. */
@Component({
  selector: 'zorv-page',
  host: { '[style.background]': 'backgroundColor' },
  template: `
    <ng-content />
    @if (spinner.isSpinning) {
      <div class="busy" role="status" [attr.aria-label]="words().Lbl_Busy"><span class="spinner"></span></div>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      min-height: calc(100dvh - var(--bar, 0px));
      padding-bottom: var(--keyboard, 0px);
      background: var(--ground);
    }

    .busy {
      position: fixed;
      z-index: 2;
      inset: 0;
      display: grid;
      place-items: center;
      background: var(--veil);
      color: var(--paper);
    }
  `,
})
export class Page {
  protected readonly spinner = inject(SpinnerService);
  protected readonly words = controlWords();

  @Input() backgroundColor = '';

  constructor() {
    inject(Keyboard);
    inject(DestroyRef).onDestroy(() => this.spinner.stop());
  }
}
