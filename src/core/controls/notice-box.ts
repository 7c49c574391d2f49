import { Component, Input } from '@angular/core';
import { safeMarkup } from '#base/markup';

/** What the customer should know before going on, or what has gone wrong. Without a text there is no box. */
@Component({
  selector: 'notice-box',
  template: `
    @if (text || title) {
      <div class="notice notice-{{ kind }}" [attr.role]="kind === 'bad' ? 'alert' : 'status'">
        @if (title) {
          <h2 [innerHTML]="clean(title)"></h2>
        }
        <p [innerHTML]="clean(text)"></p>
      </div>
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    h2 {
      font-size: var(--text-m);
    }
  `,
})
export class NoticeBox {
  @Input() kind: 'plain' | 'warn' | 'bad' = 'plain';
  /** Both may hold markup. */
  @Input() title = '';
  @Input() text = '';
  readonly clean = safeMarkup;
}
