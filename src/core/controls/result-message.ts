import { Component, Input } from '@angular/core';
import type { TextOrMarkup } from '#base/markup';
import { LineIcon } from './line-icon';
import { ShowMarkup } from './markup';
import { TickMark } from './tick-mark';

/** What has come of something that the customer has sent: the head of a last page. More words may follow. */
@Component({
  selector: 'result-message',
  imports: [LineIcon, ShowMarkup, TickMark],
  host: { class: 'page-message', '[attr.role]': "hasFailed ? 'alert' : 'status'" },
  template: `
    @if (hasFailed) {
      <line-icon class="picture" name="warning" [attr.role]="iconRole" [attr.aria-label]="iconLabel" />
    } @else if (isPending) {
      <line-icon class="picture pending" name="clock" [attr.role]="iconRole" [attr.aria-label]="iconLabel" />
    } @else {
      <zorv-tickmark [attr.role]="iconRole" [attr.aria-label]="iconLabel" />
    }
    <h1 [markup]="title"></h1>
    @if (text) {
      <p [markup]="text"></p>
    }
    <ng-content />
  `,
  styles: `
    line-icon.picture {
      background: var(--bad-soft);
      color: var(--bad);
    }

    line-icon.pending {
      background: var(--info-soft);
      color: var(--info);
    }
  `,
})
export class ResultMessage {
  @Input({ required: true }) title!: TextOrMarkup;
  @Input() text?: TextOrMarkup;
  @Input() hasFailed = false;
  /** The bank has it, and has not said yes yet. */
  @Input() isPending = false;
  /** What a screen reader says of the sign, where the title doesn't say it all. */
  @Input() iconLabel?: string;

  protected get iconRole(): 'img' | undefined {
    return this.iconLabel ? 'img' : undefined;
  }
}
