/*
 * Draws one button per share, keyed by market and code together, so the same code on two markets
 * makes two rows. The end of a row holds the traded volume if showsVolume is set and the share has
 * one, otherwise the last price with its change, or nothing when showLastPrice gives nothing. Code
 * and price stand twice, once hidden from screen readers and once worded for them. A press hands
 * the share to the parent through choose; nothing is remembered here.
 */
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { showAmount, showShort } from '#base/money';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { A11YUtils } from '#core/texts/a11y-utils';
import { showReturn } from './percent';
import { showLastPrice } from './stock-lines';
import type { NamedStock, RankedStock } from './stock-records';
import { spelt } from './stock-speech';

/** Lines of a card: shares with their prices, as far as they are known. A tap chooses one. */
@Component({
  selector: 'stock-rows',
  imports: [controls],
  template: `
    @for (stock of stocks; track stock.stockMarket + stock.stockCode) {
      <button type="button" list-row (click)="choose.emit(stock)">
        {{ stock.stockName }}
        <small>
          <span aria-hidden="true">{{ stock.stockCode }}</span>
          <span class="visually-hidden">{{ spelt(stock.stockCode) }}</span>
          · {{ stock.stockExchangeCode }}
        </small>
        @if (showsVolume && stock.transactionVolume) {
          <span end>{{ showShort(stock.transactionVolume, utils.format) }}</span>
        } @else if (showLastPrice(stock, utils); as price) {
          <span end>
            <span aria-hidden="true">{{ price }}</span>
            <span class="visually-hidden">
              {{ speech.formatCurrencyToWordsHelper(price) }}
              {{ stock.absoluteChange ? showAmount(stock.absoluteChange, utils.format) : '' }}
            </span>
            <small
              [class.gain]="Number(stock.percentageChange) > 0"
              [class.loss]="Number(stock.percentageChange) < 0"
            >
              {{ showReturn(stock.percentageChange, utils.format) }}
            </small>
          </span>
        }
      </button>
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    :host(:not(:first-child)) > button:first-child {
      border-top: var(--hairline) solid var(--line);
    }

    [end] {
      display: grid;
      justify-items: end;
      font-variant-numeric: tabular-nums;
    }

    .gain {
      color: var(--good);
    }

    .loss {
      color: var(--bad);
    }
  `,
})
export class StockRows<Stock extends NamedStock & Partial<RankedStock> = NamedStock & Partial<RankedStock>> {
  protected readonly speech = inject(A11YUtils);
  protected readonly utils = inject(AppUtils);
  /**
   * A template reaches only members of its class, so this global and the imported functions below
   * are held as fields. Number makes the change comparable for the colours: "-1.2" is below 0 and
   * gets loss, while a missing one becomes NaN, fails both comparisons and stays uncoloured.
   */
  protected readonly Number = Number;
  protected readonly showAmount = showAmount;
  protected readonly showLastPrice = showLastPrice;
  protected readonly showReturn = showReturn;
  protected readonly showShort = showShort;
  protected readonly spelt = spelt;

  @Input({ required: true }) stocks!: readonly Stock[];
  /** How many have been traded, and not what they cost. */
  @Input() showsVolume = false;
  /**
   * Gives back the very object from stocks, in the caller's own type, so fields beyond NamedStock
   * survive.
   */
  @Output() readonly choose = new EventEmitter<Stock>();
}
