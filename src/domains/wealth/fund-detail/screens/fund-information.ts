/*
 * Presents a fund for reading, with its head, its unit price and six chapters that fold open, and
 * offers no way to buy. Two sets of texts are merged into one before anything is shown:
 * combineLatest waits for both, and where they share a key the words from 'fundInformation' win
 * because they are spread last. The merged set is also handed to the head and the chapters, so
 * that they speak with the same words as the page around them.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { combineLatest, map } from 'rxjs';
import { showDay } from '#base/days';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { unitPriceOf } from '../../shared/fund-lines';
import { type Section, titles } from '../facts';
import { openedFund } from '../opened-fund';
import { FundFacts } from '../parts/fund-facts';
import { FundHead } from '../parts/fund-head';
import { loadTexts } from '../texts';

/** What there is to know of a fund that the bank has selected, chapter by chapter. */
@Component({
  selector: 'fund-information',
  imports: [AsyncPipe, controls, FundFacts, FundHead],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Information" />
        <main class="page-body">
          @if (fund.value; as fund) {
            <section class="card">
              <fund-head [fund]="fund" [words]="texts" />
              <zorv-label-value
                [labelValue]="texts.Txt_MACFundDetail_NavDesc + ' ' + showDay(fund.netAssetValueDate)"
                [contentValue]="unitPriceOf(fund, utils)"
              />
            </section>
            @for (section of sections; track section) {
              <details class="card" [open]="$first">
                <summary list-row>
                  {{ section === 'regions' ? texts.Txt_RegExp_Title : texts[titles[section]] }}
                </summary>
                <fund-facts [fund]="fund" [section]="section" [words]="texts" />
              </details>
            }
          } @else {
            <loading-state [of]="fund" [failure]="texts.Err_LoadFund" />
          }
        </main>
      </zorv-page>
    }
  `,
  styles: `
    section.card {
      padding-top: var(--space-4);
    }

    zorv-label-value {
      margin-top: var(--space-3);
    }

    summary {
      font-weight: 600;
    }

    fund-facts {
      display: block;
      padding-block: var(--space-2) var(--space-4);
    }
  `,
})
export class FundInformationComponent {
  /**
   * The template passes this to unitPriceOf along with the fund.
   */
  protected readonly utils = inject(AppUtils);
  /** Part of what it says has words of its own here. */
  protected readonly texts$ = combineLatest([
    loadTexts('portfolio_trade_350'),
    loadTexts('fundInformation'),
  ]).pipe(map(([usual, own]) => ({ ...usual, ...own })));
  protected readonly titles = titles;
  /**
   * A template reaches just the members of its class, so imported functions such as this one need
   * a field here.
   */
  protected readonly unitPriceOf = unitPriceOf;
  protected readonly showDay = showDay;
  protected readonly fund = openedFund();
  /**
   * The chapters appear in this order and the first of them starts unfolded. The template gives
   * 'regions' a title of its own, while the others take theirs from titles.
   */
  protected readonly sections: readonly Section[] = [
    'returns',
    'keyFacts',
    'risk',
    'assets',
    'regions',
    'fees',
  ];
}
