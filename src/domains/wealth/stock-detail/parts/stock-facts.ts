/*
 * Turns a share into label and value lines, group after group. factsOf supplies the lines for
 * display, and each value is worded once more for screen readers, behind its title.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import type { StockQuote } from '../../shared/stock-records';
import { formatMarketValueAria } from '../../shared/stock-speech';
import { factsOf } from '../facts';
import { loadTexts } from '../texts';

/** The key figures of a share, as lines of a card. */
@Component({
  selector: 'stock-facts',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @for (group of groups; track group) {
        @for (fact of factsOf(group, stock, texts, utils); track fact.title) {
          <zorv-label-value
            [labelValue]="fact.title"
            [contentValue]="fact.value"
            [a11yUIUXAria]="fact.title + ' ' + formatMarketValueAria(fact.value, texts)"
          />
        }
      }
    }
  `,
})
export class StockFacts {
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('stockFacts');
  protected readonly factsOf = factsOf;
  protected readonly formatMarketValueAria = formatMarketValueAria;
  /**
   * The order here is the order on the card. The lines of a group are tracked by title, so titles
   * should differ within a group.
   */
  protected readonly groups = ['offers', 'basic', 'company'] as const;
  /**
   * Read directly by the template, so a new share object renews the lines without a hook or a
   * request.
   */
  @Input({ required: true }) stock!: StockQuote;
}
