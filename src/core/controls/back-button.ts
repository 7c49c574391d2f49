import { Component, Input } from '@angular/core';
import { LineIcon } from './line-icon';
import { SingleTaps } from './single-taps';

/** The way back: listen to its `click`. */
@Component({
  selector: 'back-button',
  imports: [LineIcon, SingleTaps],
  template: `
    <button type="button" class="icon-button" single-taps [attr.aria-label]="label">
      <line-icon name="back" />
    </button>
  `,
})
export class BackButton {
  @Input({ required: true }) label!: string;
}
