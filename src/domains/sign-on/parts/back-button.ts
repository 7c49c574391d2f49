/*
 * Draws a round button with an arrow to the left. It needs no output, because a click on the inner
 * button bubbles up to the host element.
 */
import { Component, Input } from '@angular/core';

/** The way back: listen to its `click`. */
@Component({
  selector: 'back-button',
  template: `
    <button type="button" [attr.aria-label]="label">
      <svg viewBox="0 0 24 24" aria-hidden="true"><path d="m15 5-7 7 7 7" /></svg>
    </button>
  `,
  styles: `
    button {
      display: grid;
      place-items: center;
      width: var(--touch);
      height: var(--touch);
      padding: 0;
      border: 0;
      border-radius: 50%;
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
export class BackButton {
  /**
   * The only name a screen reader gets, since the drawing is hidden from it.
   */
  @Input({ required: true }) label!: string;
}
