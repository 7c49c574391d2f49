/*
 * Shows the customer's deposits: the total, a bar graph of the balances over time and a ring of
 * the currencies. One request brings all of it, and choosing a product merely changes which
 * balances the bars are made from. History, choice and ring each appear only if the answer has
 * enough for them: at least one balance, more than one product, more than one currency.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { showDay } from '#base/days';
import { lookUp } from '#base/words';
import { ChoiceChips } from '#core/controls/choice-chips';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { BarGraph } from '#lumora/primitives/charts/bar-graph';
import { AssetRing } from '../../shared/asset-ring';
import type { Deposits, HistoricalBalances } from '../records';
import { loadTexts, type Texts } from '../texts';
import { WealthAnalysisApi } from '../wealth-analysis-api';

/**
 * Shares one list with the product types of the API, so none of those may be 'ALL' itself.
 */
const everything = 'ALL';

/** The customer's money that isn't invested: how much there was month by month, and in which currencies it is. */
@Component({
  selector: 'deposit-history',
  imports: [AssetRing, AsyncPipe, BarGraph, ChoiceChips, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (deposits.value; as all) {
        <section class="card">
          <h2>{{ texts.Lbl_Total }}</h2>
          <p class="total">{{ utils.formatCurrencyHelper(all.currencyCode, all.totalAmount) }}</p>
          <small>{{ texts.Txt_Total }}</small>
        </section>
        @if (all.historicalBalances.length) {
          <section class="card">
            <h2>{{ texts.Hdr_History }}</h2>
            @if (all.depositProducts.length > 1) {
              <choice-chips
                [label]="texts.Lbl_Products"
                [values]="productsIn(all)"
                [chosen]="[product]"
                [show]="nameIn(texts)"
                (choose)="product = $event"
              />
            }
            @for (one of [product]; track one) {
              <lumora-uiux-v2-bar-graph
                [barGraphInput]="barsOf(all)"
                [preSelectTabIndex]="barsOf(all).length - 1"
                [barGraphAria]="{ ariaLabel: texts.Hdr_History }"
              />
            }
          </section>
        }
        @if (all.currencyList.length > 1) {
          <section class="card">
            <h2>{{ texts.Hdr_Currencies }}</h2>
            <asset-ring [assetClassList]="all.currencyList" [percent]="texts.Txt_Percent" />
          </section>
        }
      } @else {
        <loading-state [of]="deposits" [failure]="texts.Txt_API_ErrMsg" [retry]="texts.Txt_API_ErrBtn" />
      }
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    section {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-2);
    }

    h2 {
      font-size: var(--text-m);
    }

    .total {
      font-size: min(var(--text-xl), 7vw);
      font-variant-numeric: tabular-nums;
      font-weight: 600;
    }
  `,
})
export class DepositHistory {
  private readonly api = inject(WealthAnalysisApi);
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('wealthanalysis_400');
  protected readonly deposits = new Loading(() => this.api.getDeposits());
  /** One kind of accounts, or all of them together. */
  protected product = everything;
  /** Kept: the graph forgets the chosen bar whenever it gets new ones. */
  private readonly bars = new Map<string, ReturnType<typeof this.makeBars>>();

  /**
   * All together come first, then the types in the order of the API. With a single product the
   * template leaves the chips out, and the choice stays at 'ALL'.
   */
  protected productsIn({ depositProducts }: Deposits): readonly string[] {
    return [everything, ...depositProducts.map(({ productType }) => productType)];
  }

  /**
   * Returns a function because the chips need a name for each of their values. The product is
   * passed twice, as the key and as the word to show where Products has none for it.
   */
  protected nameIn({ Products }: Texts['wealthanalysis_400']): (product: string) => string {
    return (product) => lookUp(Products, product, product);
  }

  /**
   * The template calls this twice in one pass, for the bars and for the index of the last one, and
   * gets the same array both times. Bars are kept by product alone, without regard to `all`, so
   * the map counts on one answer for the life of the component.
   */
  protected barsOf(all: Deposits) {
    const known = this.bars.get(this.product);
    if (known) return known;
    // For 'ALL' nothing is found, and the balances of all accounts are used instead. A product
    // that is found but has an empty history keeps its empty list, as `??` replaces only what is
    // missing.
    const own = all.depositProducts.find(({ productType }) => productType === this.product);
    const bars = this.makeBars(all.currencyCode, own?.historicalBalances ?? all.historicalBalances);
    this.bars.set(this.product, bars);
    return bars;
  }

  /**
   * A bar can't go below zero, but its text tells the truth: an amount of -120 gives the value 0,
   * while displayValue is formatted from -120. The number is used for the height only; the text is
   * made from the amount as it came. Under the bar stands just the month, and the tooltip has the
   * day.
   */
  private makeBars(currencyCode: string, balances: HistoricalBalances) {
    return balances.map(({ date, amount }) => ({
      label: showDay(date, 'MMM'),
      value: Math.max(0, Number(amount)),
      displayValue: this.utils.formatCurrencyHelper(currencyCode, amount),
      tooltipText: showDay(date),
    }));
  }
}
