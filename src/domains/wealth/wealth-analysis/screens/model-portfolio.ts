import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { loadingByAddress } from '#core/controls/loading';
import { rooms, RoomWays } from '../../dashboard/public';
import { AssetRing } from '../../shared/asset-ring';
import { wayToRiskProfile } from '../../shared/way-to-risk-profile';
import { modelsIn } from '../analysis';
import { ManagerContact } from '../parts/manager-contact';
import { ModelPerformance } from '../parts/model-performance';
import { views } from '../tags';
import { loadTexts } from '../texts';
import { AnalysisVisit } from '../visit';
import { WealthAnalysisApi } from '../wealth-analysis-api';

/** The mix of funds that suits the customer, or the investors with the rating that the address names. */
@Component({
  selector: 'nti-model-portfolio',
  imports: [AssetRing, AsyncPipe, controls, ManagerContact, ModelPerformance],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          @if (models.value; as all) {
            @let both = modelsIn(all);
            @if (!all.rating) {
              <notice-box [text]="texts.Txt_NoProfile" />
              <zorv-button [text]="texts.Btn_Profile" (onTapEmitter)="openProfile()" />
            } @else if (both.model) {
              <section class="card">
                <h2>{{ both.model.name }}</h2>
                <small>{{ fillIn(texts.Txt_For, { rating: all.rating }) }}</small>
                <asset-ring [assetClassList]="both.model.protfoiloList" [percent]="texts.Txt_Percent" />
              </section>
              <model-performance [model]="both.model" [cash]="both.cash" />
              <zorv-button [text]="texts.Btn_Invest" (onTapEmitter)="invest()" />
            } @else {
              <div class="page-message">
                <line-icon class="picture" name="shield" />
                <h2>{{ texts.Hdr_TooCareful }}</h2>
                <p>{{ texts.Txt_TooCareful }}</p>
              </div>
              <zorv-button
                [text]="texts.Btn_MoneyMarket"
                (onTapEmitter)="ways.open(rooms.moneyMarket.buyMoneyMarket)"
              />
            }
            <manager-contact [isOnModel]="true" />
          } @else {
            <loading-state [of]="models" [failure]="texts.Err_Load" />
          }
        </main>
      </zorv-page>
    }
  `,
  styles: `
    section {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-3);
    }

    section > h2 {
      font-size: var(--text-m);
    }
  `,
})
export class NtiModelPortfolio {
  private readonly api = inject(WealthAnalysisApi);
  private readonly visit = inject(AnalysisVisit);
  protected readonly ways = inject(RoomWays);
  protected readonly texts$ = loadTexts('modelPortfolio');
  protected readonly openProfile = wayToRiskProfile('RiskProfiling');
  protected readonly rooms = rooms;
  protected readonly fillIn = fillIn;
  protected readonly modelsIn = modelsIn;
  protected readonly models = loadingByAddress((address) =>
    this.api.getModelPortfolio(address.get('riskRating') ?? undefined),
  );

  constructor() {
    inject(AnalyticsEngine).openPage(views.model);
  }

  /** For the people whose investments he has compared with it. */
  protected invest(): void {
    const { relationshipId } = this.visit;
    this.ways.open({ link: rooms.funds.buyPortfolio.link, params: { relationshipId } });
  }
}
