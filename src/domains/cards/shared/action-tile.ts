import { Component, Input } from '@angular/core';
import { type IconName, LineIcon } from '#core/controls/line-icon';

/** One of a few things to do with a card that stand side by side: a sign, and below it a word or two. */
@Component({
  selector: 'button[action-tile]',
  imports: [LineIcon],
  template: `
    <line-icon class="round" [name]="icon" />
    <ng-content />
  `,
  styles: `
    :host {
      display: grid;
      flex: 0 1 min(6rem, 45%);
      justify-items: center;
      align-content: start;
      gap: var(--space-1);
      min-width: 0;
      padding: var(--space-1) 0;
      border: 0;
      background: none;
      font-size: var(--text-s);
      cursor: pointer;
    }

    line-icon {
      font-size: 1.125rem;
      transition: scale var(--quick) var(--ease);
    }

    :host(:active) > line-icon {
      scale: 0.92;
    }
  `,
})
export class ActionTile {
  @Input({ required: true }) icon!: IconName;
}
