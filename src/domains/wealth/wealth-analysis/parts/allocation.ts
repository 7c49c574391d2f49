/*
 * Shows how the customer's investments are divided, one break-down at a time, as a ring with tabs
 * above it. The chosen type is all that the request depends on: a tab sets it and loads again. The
 * template then follows what the loading holds, which is a ring, a text for an empty list, or the
 * loading state with its retry.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import { AssetRing } from '../../shared/asset-ring';
import type { BreakDownType } from '../records';
import { loadTexts } from '../texts';
import { WealthAnalysisApi } from '../wealth-analysis-api';

/** Where all that the customer has invested is: by kind, currency or region. */
@Component({
  selector: 'investment-allocation',
  imports: [AssetRing, AsyncPipe, controls, TabList],
  template: `
    @if (!hasNone && (texts$ | async); as texts) {
      <section class="card">
        <h2>{{ texts.Txt_TotalInvAssets_AssetAllocation }}</h2>
        <lumora-uiux-tab-list class="equal" [attr.aria-label]="texts.Txt_TotalInvAssets_AssetAllocation">
          @for (one of types; track one) {
            <button type="button" role="tab" [attr.aria-selected]="one === type" (click)="choose(one)">
              {{ texts.Types[one] }}
            </button>
          }
        </lumora-uiux-tab-list>
        @if (portfolio.value; as all) {
          @if (all.protfoiloList.length) {
            <asset-ring [assetClassList]="all.protfoiloList" [percent]="texts.Txt_Percent" />
            @if (all.processDate) {
              <small>{{ fillIn(texts.Txt_AsOf, { date: showDay(all.processDate) }) }}</small>
            }
          } @else {
            <p>{{ texts.Txt_NoShares }}</p>
          }
        } @else {
          <loading-state [of]="portfolio" [failure]="texts.Txt_API_ErrMsg" [retry]="texts.Txt_API_ErrBtn" />
        }
        <button type="button" class="link" (click)="isExplained = true">
          {{ texts.Txt_TotalInvAssets_Help }}
        </button>
      </section>
      <zorv-bottomsheet [status]="isExplained" (resetContent)="isExplained = false">
        <h2>{{ texts.Txt_TotalInvAssets_Help }}</h2>
        <p>{{ texts.Txt_Help }}</p>
      </zorv-bottomsheet>
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    section {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-4);
    }

    section > h2 {
      font-size: var(--text-m);
    }

    .link {
      justify-self: start;
    }
  `,
})
export class InvestmentAllocation {
  private readonly api = inject(WealthAnalysisApi);
  protected readonly texts$ = loadTexts('wealthanalysis_300');
  protected readonly fillIn = fillIn;
  protected readonly showDay = showDay;
  /**
   * This is the order of the tabs. Each value is also the key of its label in texts.Types, so a
   * new one needs a text as well.
   */
  protected readonly types: readonly BreakDownType[] = ['ASSET_CLASS', 'CURRENCY', 'REGION'];
  protected type: BreakDownType = 'ASSET_CLASS';
  protected isExplained = false;
  /**
   * The type is read when the function runs, not when it is made, so this one loading serves all
   * the tabs. The fields that it reads, `api` and `type`, are declared above it and have their
   * values however early it is called.
   */
  protected readonly portfolio = new Loading(() => this.api.getCustomersPortfolio(this.type));

  /** He has sold all that he had. Of currencies and regions the bank may know nothing, also where he has some. */
  protected get hasNone(): boolean {
    // Before there is an answer, `value` is undefined and the comparison gives false, so the card
    // stays to show the loading state. An empty list by CURRENCY or REGION also gives false: the
    // card then says Txt_NoShares and keeps its tabs, so that he can go back to ASSET_CLASS.
    return this.type === 'ASSET_CLASS' && this.portfolio.value?.protfoiloList.length === 0;
  }

  /**
   * The type must be set before again(), because the request reads it. The other way round, a tap
   * on REGION could still ask for the type chosen before.
   */
  protected choose(type: BreakDownType): void {
    this.type = type;
    this.portfolio.again();
  }
}
