/*
 * Shows a text with a close button and leaves the closing to the parent. The component holds no
 * hidden state: a tap only emits disableToolTip, and the tip stays until the parent stops
 * rendering it.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { loadTexts } from '../texts';

/** Says how something works, until the customer closes it. */
@Component({
  selector: 'closable-tip',
  imports: [AsyncPipe, controls],
  template: `
    <div class="notice">
      <p>{{ text }}</p>
      <button
        type="button"
        class="icon-button"
        [attr.aria-label]="(texts$ | async)?.Tooltip_HYSA_Close"
        (click)="disableToolTip.emit()"
      >
        <line-icon name="close" />
      </button>
    </div>
  `,
  styles: `
    .notice {
      display: flex;
      align-items: center;
    }

    p {
      flex: 1;
    }
  `,
})
export class ClosableTip {
  /**
   * Needed only for the button's label, so the tip itself appears without waiting for these texts.
   */
  protected readonly texts$ = loadTexts('hysaTracker');

  @Input({ required: true }) text!: string;
  @Output() readonly disableToolTip = new EventEmitter<void>();
}
