import { Component, inject, Input, type OnChanges, type SimpleChanges } from '@angular/core';
import { Asking } from './asking';

/** What is wrong with a field. The field names this element's id in `aria-describedby`. */
@Component({
  selector: 'field-error',
  template: `
    @if (text) {
      <p class="field-error" role="alert">
        @if (title) {
          <strong>{{ title }}</strong>
        }
        {{ text }}
      </p>
    }
  `,
  styles: `
    p {
      padding: var(--space-1) var(--space-4) 0;
    }
  `,
})
export class FieldError implements OnChanges {
  private readonly asking = inject(Asking);

  /** Shown with a text only. */
  @Input() title = '';
  @Input() text = '';

  ngOnChanges({ text }: SimpleChanges): void {
    if (text && this.text) this.asking.refuse();
  }
}
