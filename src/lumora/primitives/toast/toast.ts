import { Component, EventEmitter, Input, Output } from '@angular/core';
import { LumoraUiuxBase } from '../core/uiux-base';
import { toneOf } from '../core/variations';
import { Icon } from '../icon/icon';

/** A short message at an edge of the screen. Whoever shows it takes it away. */
@Component({
  selector: 'lumora-uiux-v2-toast',
  imports: [Icon],
  host: {
    '[hidden]': '!showToast || state !== "show"',
    '[attr.role]': 'aria?.role ?? "alert"',
    '[attr.data-edge]': 'toastPos',
    '[style.background]': 'ground',
  },
  template: `
    <p>{{ content }}</p>
    @if (toastBdyIcon || toastLbl) {
      <button
        type="button"
        class="link"
        [attr.aria-label]="toastLbl ? null : content"
        (click)="action.emit()"
      >
        @if (toastBdyIcon) {
          <lumora-uiux-v2-image-loader-component variation="small" [src]="toastBdyIcon" />
        }
        {{ toastLbl }}
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: var(--space-3);
      padding-inline: var(--space-4);
      border-radius: var(--radius-m);
      background: var(--ink);
      color: var(--on-action);
      box-shadow: var(--shadow-card);
      animation: arrive var(--calm) var(--ease);
    }

    :host([data-edge]) {
      position: fixed;
      z-index: 10;
      inset-inline: var(--space-4);
      max-width: calc(var(--column) - 2 * var(--space-4));
      margin-inline: auto;
    }

    :host([data-edge='top']) {
      top: max(var(--space-4), env(safe-area-inset-top));
    }

    :host([data-edge='bottom']) {
      bottom: calc(var(--keyboard, 0px) + max(var(--space-4), env(safe-area-inset-bottom)));
    }

    p {
      flex: 1;
      padding-block: var(--space-3);
    }

    .link {
      display: flex;
      align-items: center;
      justify-content: end;
      gap: var(--space-1);
      min-width: var(--touch);
      outline-color: currentcolor;
      color: inherit;
      font-weight: 600;
    }

    @keyframes arrive {
      from {
        opacity: 0;
        scale: 0.95;
      }
    }
  `,
})
export class Toast extends LumoraUiuxBase {
  /** What it says. */
  @Input() content?: string;
  /** It shows while this is true and its state is "show". */
  @Input() showToast?: boolean = true;
  /** Without an edge it stands in the flow. */
  @Input() toastPos?: 'top' | 'bottom';
  /** The sign of its action. */
  @Input() toastBdyIcon?: string;
  /** The words of its action. */
  @Input() toastLbl?: string;
  /** Another role than "alert" keeps it from being spoken. */
  @Input('toastAria') override aria?: LumoraUiuxBase['aria'];
  @Output() readonly action = new EventEmitter<void>();

  override state: LumoraUiuxBase['state'] = 'show';

  protected get ground(): string | undefined {
    return toneOf(this.look)?.ink;
  }
}
