import { Component, ElementRef, inject, Input } from '@angular/core';
import { type IconName, LineIcon } from './line-icon';

/**
 * A line of a card. A button leads on to something, a summary opens what follows it, and anything else only tells.
 * What has the attribute `end` stands at the right.
 */
@Component({
  selector: '[list-row]',
  imports: [LineIcon],
  // It keeps the focus, so it is not really disabled.
  host: { '[attr.aria-busy]': 'spinnerBtn || null', '[attr.aria-disabled]': 'spinnerBtn || null' },
  template: `
    @if (icon) {
      <line-icon class="round" [name]="icon" />
    }
    <div><ng-content /></div>
    <span class="end" [class.leading]="leadsOn">
      <ng-content select="[end]" />
      @if (spinnerBtn) {
        <span class="spinner"></span>
      } @else if (leadsOn) {
        <line-icon class="arrow" name="onward" />
      }
    </span>
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: var(--space-3);
      width: 100%;
      min-height: 3.5rem;
      padding: var(--space-3) 0;
      border: 0;
      background: none;
      text-align: start;
    }

    :host(:is(button:enabled, summary)) {
      cursor: pointer;
    }

    :host(:not(:first-child)) {
      border-top: var(--hairline) solid var(--line);
    }

    /* With large letters, what stands at the right gives way before words are broken. */
    div {
      flex: 1 1 min-content;
      min-width: 0;
    }

    .end {
      display: contents;
    }

    /* The arrow keeps to what stands before it, also on a line of their own. */
    .leading {
      display: flex;
      flex-wrap: var(--row);
      align-items: center;
      justify-content: end;
      gap: var(--space-3);
      margin-inline-start: auto;
    }

    .arrow {
      color: var(--ink-soft);
      font-size: var(--text-s);
      transition: rotate var(--quick) var(--ease);
    }

    :host(:disabled) {
      color: inherit;
    }

    :host(:disabled) .arrow {
      visibility: hidden;
    }

    :host(summary) .arrow {
      rotate: 90deg;
    }

    :host-context([open] > summary) .arrow {
      rotate: -90deg;
    }
  `,
})
export class ListRow {
  readonly leadsOn = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.matches('button, summary');

  @Input() icon?: IconName;
  /** What the row has begun is still under way: the screen takes no further tap. */
  @Input() spinnerBtn = false;
}
