import { Component, Input } from '@angular/core';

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
export class FieldError {
  /** Shown with a text only. */
  @Input() title = '';
  @Input() text = '';
}
