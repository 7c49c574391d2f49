import { Component, Input } from '@angular/core';
import { LineIcon } from './line-icon';
import { controlWords } from './words';

/** The way back: listen to its `click`. */
@Component({
  selector: 'back-button',
  imports: [LineIcon],
  template: `
    <button
      type="button"
      class="icon-button"
      [attr.aria-label]="label || words().Lbl_Back"
      (click)="dropEcho($event)"
    >
      <line-icon name="back" />
    </button>
  `,
})
export class BackButton {
  protected readonly words = controlWords();
  /** Of a page that has its own. */
  @Input() label = '';

  /** A double tap leads one page back, not two: the second tap meets the same button on the page before. */
  dropEcho(tap: MouseEvent): void {
    if (tap.detail > 1) tap.stopPropagation();
  }
}
