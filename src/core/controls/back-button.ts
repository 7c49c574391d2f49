import { Component, Input } from '@angular/core';
import { LineIcon } from './line-icon';

/** The way back: listen to its `click`. */
@Component({
  selector: 'back-button',
  imports: [LineIcon],
  template: `
    <button type="button" class="icon-button" [attr.aria-label]="label"><line-icon name="back" /></button>
  `,
})
export class BackButton {
  @Input({ required: true }) label!: string;
}
