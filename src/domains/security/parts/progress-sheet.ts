/*
 * Shows a bottom sheet with a spinner and a text while status is true. It has no header, doesn't
 * close on a click outside and emits nothing, so the parent has to set status back to false.
 */
import { Component, Input } from '@angular/core';
import { controls } from '#core/controls/controls';

/** Covers the screen while something goes on that the customer can't stop. */
@Component({
  selector: 'progress-sheet',
  imports: [controls],
  template: `
    <zorv-bottomsheet [status]="status" [displayHeader]="false" [clickOutsideToClose]="false">
      <h2>
        <span class="spinner"></span>
        {{ text }}
      </h2>
    </zorv-bottomsheet>
  `,
  styles: `
    h2 {
      display: flex;
      align-items: center;
      justify-content: center;
      gap: var(--space-3);
      padding-block: var(--space-5);
    }
  `,
})
export class ProgressSheet {
  @Input() status = false;
  @Input({ required: true }) text!: string;
}
