import { Component, EventEmitter, Input, Output } from '@angular/core';
import { fieldId } from '#core/controls/field-id';
import { LumoraUiuxBase } from '../core/uiux-base';
import { textStyle } from '../core/variations';

/** A field that shows only its title until it is tapped; then the title makes room. */
@Component({
  selector: 'lumora-uiux-floating-label',
  template: `
    <div class="field-box" [class.focued]="showErrorMsg">
      <input
        #entry
        placeholder=" "
        [id]="id"
        [value]="value ?? ''"
        [disabled]="state === 'disabled'"
        [attr.aria-invalid]="showErrorMsg || null"
        [attr.aria-describedby]="showErrorMsg ? id + '-error' : null"
        (focus)="isShowLabel = false"
        (input)="valueChange.emit((value = entry.value))"
      />
      @let rests = isShowLabel && !value;
      <label
        [for]="id"
        [class]="rests ? 'lumora-label-01' : 'lumora-label-02'"
        [style]="rests ? null : textStyle(labelVariation)"
        >{{ titleInfo }}</label
      >
    </div>
    @if (showErrorMsg) {
      <p class="field-error" role="alert" [id]="id + '-error'">{{ errorMsg }}</p>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-1);
    }
  `,
})
export class FloatingLabel extends LumoraUiuxBase {
  /** The title. */
  @Input() titleInfo?: string;
  /** Its look once it has made room. */
  @Input() labelVariation?: string;
  /** What the field holds. */
  @Input() value?: string;
  /** What is wrong, and whether to say so. */
  @Input() errorMsg?: string;
  @Input() showErrorMsg?: boolean;
  @Output() readonly valueChange = new EventEmitter<string>();

  protected isShowLabel = true;
  protected readonly id = fieldId();
  protected readonly textStyle = textStyle;
}
