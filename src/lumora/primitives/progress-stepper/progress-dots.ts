import { Component, Input } from '@angular/core';
import { controlWords } from '#core/controls/words';
import type { Aria } from '../core/aria';
import { LumoraUiuxBase } from '../core/uiux-base';

/** A dot for each step, filled for those that are done. */
@Component({
  selector: 'lumora-uiux-progress-dots',
  template: `
    @let done = progressDotsList?.length ?? 0;
    <div
      class="lvq-attr-bw-select-pro-dots"
      role="progressbar"
      [class]="'lumora-progress-dots-' + (progressWidth ?? 100)"
      [style.width.%]="progressWidth"
      [attr.aria-label]="aria?.ariaLabel || words().Lbl_Progress"
      [attr.aria-valuenow]="done"
      [attr.aria-valuemax]="done + (defaultDotsList?.length ?? 0)"
    >
      @for (_ of progressDotsList; track $index) {
        <span class="done"></span>
      }
      @for (_ of defaultDotsList; track $index) {
        <span></span>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
    }

    div {
      display: flex;
      justify-content: space-evenly;
      gap: var(--space-2);
      min-width: fit-content;
      margin-inline: auto;
    }

    span {
      width: 0.625rem;
      height: 0.625rem;
      border: 1.5px solid var(--ink-soft);
      border-radius: 50%;
    }

    .done {
      border-color: var(--action);
      background: var(--action);
    }
  `,
})
export class ProgressDots extends LumoraUiuxBase {
  /** An entry for each step that is done. */
  @Input() progressDotsList?: readonly unknown[];
  /** An entry for each that remains. */
  @Input() defaultDotsList?: readonly unknown[];
  /** The width that the dots spread over, in percent. */
  @Input() progressWidth?: number | string;
  /** Names it. */
  @Input('progressDotsAria') override aria?: Aria;

  protected readonly words = controlWords();
}
