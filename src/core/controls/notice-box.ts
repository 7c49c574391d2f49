import { Component, Input } from '@angular/core';
import type { TextOrMarkup } from '#base/markup';
import { ShowMarkup } from './markup';

/**
 * What the customer should know before going on, or what has gone wrong. Without a text there is no box. What is put into
 * it stands below the text, such as a button that does something about it.
 */
@Component({
  selector: 'notice-box',
  imports: [ShowMarkup],
  template: `
    @if (text || title) {
      <div class="notice notice-{{ kind }}" [attr.role]="kind === 'bad' ? 'alert' : 'status'">
        @if (title) {
          <h2 [markup]="title"></h2>
        }
        <p [markup]="text"></p>
        <ng-content />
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
  @Input() title: TextOrMarkup = '';
  @Input() text: TextOrMarkup = '';
}
