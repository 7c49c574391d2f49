import { Component, EventEmitter, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';

/** Says how something works, until the customer closes it. */
@Component({
  selector: 'closable-tip',
  imports: [controls],
  template: `
    <div class="notice">
      <p>{{ text }}</p>
      <button type="button" class="icon-button" [attr.aria-label]="closeText" (click)="disableToolTip.emit()">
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
  @Input({ required: true }) text!: string;
  @Input({ required: true }) closeText!: string;
  @Output() readonly disableToolTip = new EventEmitter<void>();
}
