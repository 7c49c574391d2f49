/*
 * Draws two tables from one quote, one for each queue, with the price, the quantity and, in
 * brackets, the number of parties. It fetches nothing itself: the button only asks the parent,
 * which hands in the new quote and says through isBusy when the button should spin.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { type BankAmount, showAmount, withCurrency } from '#base/money';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import type { StockQuote } from '../../shared/stock-records';
import { loadTexts } from '../texts';

/** Who waits to buy a share and to sell it, at which prices. It stands on a sheet. */
@Component({
  selector: 'price-queue',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <h2>{{ texts.Hdr_Queue }}</h2>
      @for (queue of queues; track queue) {
        <table>
          <caption>
            {{
              texts[queue]
            }}
          </caption>
          <tr>
            <th scope="col">{{ texts.Lbl_Price }}</th>
            <th scope="col">{{ texts.Lbl_Quantity }}</th>
          </tr>
          @for (entry of selectedStockDetail[queue]; track entry.price) {
            <tr>
              <td>{{ withCurrency(selectedStockDetail.currencyCode, show(entry.price)) }}</td>
              <td>
                {{ show(entry.quantity) }}
                {{ texts.Txt_Left_Brackets + show(entry.numberOfParties) + texts.Txt_Right_Brackets }}
              </td>
            </tr>
          }
        </table>
      }
      <small>{{ texts.Txt_Parties }}</small>
      <zorv-button quiet [text]="texts.Btn_Refresh" [spinnerBtn]="isBusy" (onTapEmitter)="refresh.emit()" />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-4);
    }

    table {
      border-collapse: collapse;
    }

    caption {
      font-weight: 600;
      text-align: start;
    }

    :is(th, td) {
      padding-block: var(--space-2);
      border-bottom: var(--hairline) solid var(--line);
      font-variant-numeric: tabular-nums;
      text-align: start;
    }

    :is(th, td):last-child {
      text-align: end;
    }

    :is(th, small) {
      color: var(--ink-soft);
      font-weight: normal;
    }
  `,
})
export class PriceQueue {
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('PriceQueue');
  protected readonly withCurrency = withCurrency;
  /**
   * Each name is a key of both the quote and the texts, which gives a table its rows and its
   * caption. Their order is the order on the sheet.
   */
  protected readonly queues = ['bidQueue', 'askQueue'] as const;

  /**
   * The rows are tracked by price, so within one queue a price should occur only once. After a
   * refresh, a price that is still there keeps its row and only the figures in it change.
   */
  @Input({ required: true }) selectedStockDetail!: StockQuote;
  /** A fresh quote is on its way. */
  @Input() isBusy = false;
  /**
   * Carries no value, as the parent knows which share is shown.
   */
  @Output() readonly refresh = new EventEmitter<void>();

  /**
   * Prices, quantities and numbers of parties all go through here, so they share one number
   * format. The currency is added in the template, for prices only.
   */
  protected show(amount: BankAmount): string {
    return showAmount(amount, this.utils.format);
  }
}
