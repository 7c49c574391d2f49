import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { showPercent } from '#base/money';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import {
  FundDocuments,
  FundFacts,
  FundHead,
  FundNavChartComponent,
} from '#domains/wealth/fund-detail/public';
import type { PricedFund } from '../../shared/fund-records';
import { MutualFundApiService } from '../../shared/mutual-fund-api';
import { withFundInstead } from '../portfolio';
import { portfolioRoad } from '../road';
import { portfolioTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** A fund of the portfolio, or one that could take the place of another. */
@Component({
  selector: 'portfolio-fund-detail',
  imports: [AsyncPipe, controls, FundDocuments, FundFacts, FundHead, FundNavChartComponent],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          @if (fund.value; as fund) {
            <notice-box [text]="shareIn(texts)" />
            <section class="card">
              <fund-head [fund]="fund" />
              <mf-350-line-chart [mutualFundDetails]="[fund]" />
            </section>
            @for (section of sections; track section) {
              <card-section [title]="texts.Sections[section]">
                <fund-facts [fund]="fund" [section]="section" />
              </card-section>
            }
            <card-section [title]="texts.Txt_FundDocument_Title">
              <fund-documents [fund]="fund" />
            </card-section>
          } @else {
            <loading-state [of]="fund" [failure]="texts.Err_Load" />
          }
        </main>
        @if (fund.value; as fund) {
          <div class="page-actions">
            @if (own) {
              <zorv-button quiet [text]="texts.Btn_ChangeOther" (onTapEmitter)="changeFund()" />
            } @else if (state.replaced) {
              <zorv-button [text]="texts.Btn_ChangeThis" (onTapEmitter)="takeFund(fund)" />
            }
          </div>
        }
      </zorv-page>
    }
  `,
  styles: `
    section {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-4);
    }
  `,
})
export class PortfolioFundDetail {
  private readonly animation = inject(AnimationService);
  private readonly api = inject(MutualFundApiService);
  private readonly utils = inject(AppUtils);
  private readonly tags = portfolioTags();
  protected readonly state = portfolioRoad.state;
  private readonly fundCode = inject(ActivatedRoute).snapshot.queryParamMap.get('fundCode') ?? '';
  protected readonly texts$ = loadTexts('mfpContent350');
  protected readonly sections = ['returns', 'risk', 'keyFacts', 'holdings'] as const;
  protected readonly own = this.state.funds.find((one) => one.fundCode === this.fundCode);
  protected readonly fund = new Loading(() => this.api.getFundToBuy(this.fundCode));

  protected shareIn(texts: Texts['mfpContent350']): string {
    const { own, state, utils } = this;
    const part = own ?? state.replaced;
    if (!part) return '';
    const percent = showPercent(part.productAllocationPercentage, utils.format);
    return fillIn(own ? texts.Txt_Share : texts.Txt_InPlaceOf, { percent, fund: part.fundName });
  }

  /** The portfolio's page offers the others. */
  protected changeFund(): void {
    this.tags.exchange();
    this.state.replaced = this.own;
    this.animation.routingService('backward', '', '');
  }

  protected takeFund(fund: PricedFund): void {
    const { replaced, funds } = this.state;
    if (!replaced) return;
    this.tags.takeFund();
    Object.assign(this.state, { funds: withFundInstead(funds, replaced, fund), replaced: undefined });
    this.animation.routingService('backward', '', '');
  }
}
