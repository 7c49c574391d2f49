/*
 * Draws a row for each alert it is given and keeps no state of its own. A tick or a tap on an
 * amount goes up as an event; the screen passes it to its settings, and the changed alerts come
 * back down through the input. The box therefore shows what the settings hold, not what was last
 * tapped here.
 */
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import type { Alert } from '#core/push/push-notification-service';

/** The alerts of one group. In a disabled fieldset they can only be read. */
@Component({
  selector: 'alert-rows',
  imports: [controls],
  template: `
    <ul>
      @for (alert of alerts; track alert.id) {
        <li>
          <zorv-checkbox
            [checkBoxInputs]="{ checked: alert.isSubscribed, labelText: alert.name }"
            (checkboxResult)="alertMenuClicked.emit({ id: alert.id, isSubscribed: $event.checked })"
          />
          <small>{{ alert.description }}</small>
          @if (alert.isAmountApplicable) {
            <button
              type="button"
              class="link"
              [attr.aria-label]="alert.name + ': ' + amountLabel + ' ' + amountOf(alert)"
              (click)="amountMenuClicked.emit(alert)"
            >
              {{ amountLabel }} | {{ amountOf(alert) }}
            </button>
          }
          @if (alert.id === offers) {
            <line-icon name="offer" />
          }
        </li>
      }
    </ul>
  `,
  styles: `
    li {
      position: relative;
      display: grid;
      justify-items: start;
      padding-block: var(--space-2);
    }

    li:first-child {
      padding-top: 0;
    }

    li:last-child {
      padding-bottom: 0;
    }

    li:not(:first-child) {
      border-top: var(--hairline) solid var(--line);
    }

    small,
    .link {
      margin-left: calc(1.5rem + var(--space-3));
    }

    .link {
      text-align: start;
      font-variant-numeric: tabular-nums;
    }

    .link:disabled {
      color: var(--ink-soft);
      cursor: default;
    }

    line-icon {
      position: var(--over);
      top: var(--space-4);
      right: 0;
      justify-self: end;
      color: var(--action);
    }
  `,
})
export class AlertRows {
  private readonly utils = inject(AppUtils);
  /**
   * The row whose alert has this id gets the offer icon.
   */
  readonly offers = 'copsOffer01';

  /**
   * A change brings new objects, since withAlert and withGroup copy rather than alter. Rows are
   * tracked by id, so they stay in place when their alert is replaced; the ids within a group must
   * be unique for that.
   */
  @Input({ required: true }) alerts!: readonly Alert[];
  /** Stands before the amount from which an alert comes. */
  @Input({ required: true }) amountLabel!: string;
  /** The customer wants an alert, or no longer. */
  @Output() readonly alertMenuClicked = new EventEmitter<Pick<Alert, 'id' | 'isSubscribed'>>();
  /** He wants another amount. */
  @Output() readonly amountMenuClicked = new EventEmitter<Alert>();

  /**
   * Serves both the visible text and the label for screen readers, so the two name the same
   * amount.
   */
  amountOf({ defaultAmount }: Alert): string {
    // Formatted for display only: the alert keeps its plain amount, which changesBetween has to
    // read as a number.
    return this.utils.formatCurrencyHelper(this.utils.getLocalCurrency(), defaultAmount);
  }
}
