/*
 * Draws one button for each share and emits the share whose button is tapped, leaving it to the
 * host what a choice means. The end of a row shows the volume, the last price with its change, or
 * nothing, depending on showsVolume and on what the share carries. The component keeps no state of
 * its own that changes: rows follow the inputs, and the texts must have arrived before any row
 * appears.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { showAmount } from '#base/money';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { showReturn } from '../../shared/percent';
import type { NamedStock, RankedStock } from '../../shared/stock-records';
import { spelt } from '../../shared/stock-speech';
import { loadTexts } from '../texts';

/** Lines of a card: shares with their prices, as far as they are known. A tap chooses one. */
@Component({
  selector: 'stock-rows',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @for (stock of stocks; track stock.stockCode) {
        <button type="button" list-row (click)="choose.emit(stock)">
          {{ stock.stockName }}
          <small>
            <span aria-hidden="true">{{ stock.stockCode }}</span>
            <span class="visually-hidden">{{ spelt(stock.stockCode) }}</span>
            · {{ texts.Exchanges[stock.stockExchangeCode] }}
          </small>
          @if (showsVolume && stock.transactionVolume) {
            <span end>{{ stock.transactionVolume }}</span>
          } @else if (stock.lastTradedPrice) {
            <span end>
              {{ stock.currencyCode }} {{ showAmount(stock.lastTradedPrice, utils.format) }}
              <small [class.gain]="isGain(stock)" [class.loss]="isLoss(stock)">
                {{ showReturn(stock.percentageChange, utils.format) }}
              </small>
            </span>
          }
        </button>
      }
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
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('stockRows');
  /**
   * A template reaches only members of its class, so the imported functions are repeated here as
   * fields.
   */
  protected readonly showAmount = showAmount;
  protected readonly showReturn = showReturn;
  protected readonly spelt = spelt;

  /**
   * Rows are tracked by stockCode, so a code should stand only once in a list. The code is shown
   * to the eye and its spelt form is given to screen readers instead.
   */
  @Input({ required: true }) stocks!: readonly Stock[];
  /** How many have been traded, and not what they cost. */
  @Input() showsVolume = false;
  /**
   * Emits the very object from the input, so the host gets back its own Stock type with all its
   * fields.
   */
  @Output() readonly choose = new EventEmitter<Stock>();

  /**
   * A missing percentage becomes NaN, which is neither above nor below zero, so such a row gets no
   * colour. "1.5" is a gain, "-0.2" a loss, and "0.00" neither.
   */
  protected isGain({ percentageChange }: Stock): boolean {
    return Number(percentageChange) > 0;
  }

  protected isLoss({ percentageChange }: Stock): boolean {
    return Number(percentageChange) < 0;
  }
}
