/*
 * Draws the top bar of a page, with a back button and a title. It doesn't navigate: a click only
 * emits back, and the page around it decides where to go.
 */
import { Component, EventEmitter, Input, Output } from '@angular/core';

/** The bar on top of a settings page. */
@Component({
  selector: 'back-header',
  template: `
    <header class="page-header">
      <button type="button" [attr.aria-label]="backLabel" (click)="back.emit()">
        <svg viewBox="0 0 24 24" aria-hidden="true"><path d="m15 5-7 7 7 7" /></svg>
      </button>
      <h1>{{ title }}</h1>
    </header>
  `,
  styles: `
    button {
      display: grid;
      place-items: center;
      width: var(--touch);
      height: var(--touch);
      padding: 0;
      border: 0;
      background: none;
      cursor: pointer;
    }

    svg {
      width: 1.5rem;
      fill: none;
      stroke: currentcolor;
      stroke-width: 2;
      stroke-linecap: round;
      stroke-linejoin: round;
    }
  `,
})
export class BackHeader {
  @Input({ required: true }) title!: string;
  /**
   * The button holds nothing but an icon that is hidden from screen readers, so this label is the
   * only name they can read out.
   */
  @Input({ required: true }) backLabel!: string;
  @Output() readonly back = new EventEmitter<void>();
}
