/*
 * Ends a fund's page with what the customer can do about it: buy it, compare it, or first put
 * right what keeps him from buying. Everything hangs on the risk ratings, which are loaded when
 * the component is made. Until they arrive the purchase button is there but disabled, and if they
 * fail to load a loading state takes its place. Once they are in, the obstacle found in them
 * decides both the notice and whether the button works. Where the customer came from is read from
 * the route and handed on to the purchase.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { canCompare, compareOpened } from '#domains/wealth/fund-search/public';
import { ChosenInvestor } from '../../shared/chosen-investor';
import { FundInvestorsApi } from '../../shared/fund-investors-api';
import type { FundRecord } from '../../shared/fund-records';
import { wayToRiskProfile } from '../../shared/way-to-risk-profile';
import { obstacleTexts, obstacleTo } from '../suitability';
import { fundTags } from '../tags';
import { loadTexts } from '../texts';

/** Leads to the purchase of a fund, or says why it doesn't suit the customer, and where he can put that right. */
@Component({
  selector: 'select-fund',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <div class="page-actions">
        @if (obstacle; as obstacle) {
          <div class="notice notice-warn" role="status">
            <p>{{ texts[obstacleTexts[obstacle].text] }}</p>
            <button type="button" class="link" (click)="completeIRP()">
              {{ texts[obstacleTexts[obstacle].link] }}
            </button>
          </div>
        }
        @if (ratings.hasFailed) {
          <loading-state [of]="ratings" [failure]="texts.Err_LoadProfile" />
        } @else {
          <zorv-button
            [text]="texts.Btn_FundDetail_SelectFund"
            [disabled]="!ratings.value || !!obstacle"
            (onTapEmitter)="buyThisFund()"
          />
        }
        @if (isKrq && canCompare(fund.fundCode)) {
          <zorv-button quiet [text]="texts.Link_FundDetail_Compare" (onTapEmitter)="compareThisFund()" />
        }
      </div>
    }
  `,
  styles: ':host { display: contents; }',
})
export class SelectFund {
  private readonly investors = inject(FundInvestorsApi);
  private readonly animation = inject(AnimationService);
  private readonly wayBack = inject(WayBack);
  /**
   * Must be called while the component is being made, since fundTags uses inject for its services
   * and the route.
   */
  private readonly tags = fundTags();
  /**
   * A snapshot, taken once. It has to stand above entryType, accountId and isKrq, because field
   * initialisers run from top to bottom and those three read it.
   */
  private readonly route = inject(ActivatedRoute).snapshot;
  private readonly entryType = this.route.queryParamMap.get('entryType');
  private readonly investor = inject(ChosenInvestor);
  /** In which account they hold it already. */
  private readonly accountId = this.route.queryParamMap.get('accountId');
  protected readonly isKrq = this.route.data['isKrq'] === true;
  protected readonly obstacleTexts = obstacleTexts;
  protected readonly canCompare = canCompare;
  private readonly openRiskProfile = wayToRiskProfile();
  protected readonly texts$ = loadTexts('portfolio_trade_350');
  @Input({ required: true }) fund!: FundRecord;

  /** Asked for with each visit: he may have renewed his profile in between. */
  protected readonly ratings = new Loading(() => this.investors.getRiskRatings());

  /**
   * Without ratings there is no obstacle either, so the template checks ratings.value separately
   * before it enables the button. With ratings '3' and '5', a fund rated '6' gives 'tooRisky' and
   * one rated '5' gives undefined. An answer without a single rating gives 'noProfile'.
   */
  protected get obstacle() {
    return this.ratings.value && obstacleTo(this.fund, [...this.ratings.value.values()]);
  }

  protected completeIRP(): void {
    this.openRiskProfile(this.investor.relationshipId, undefined, { requestFrom: 'FUND_DETAIL' });
  }

  /** Back to the search, where he picks the others. */
  protected compareThisFund(): void {
    this.tags.compare();
    compareOpened();
    this.wayBack.leave();
  }

  protected buyThisFund(): void {
    // Three fields of the record travel on, as JSON in one query parameter. An entryType other
    // than 'coffrel', a missing one included, becomes 'FundSearch', and accountId is left out
    // altogether when there is none.
    const { fundCode, isinCode, riskRating } = this.fund;
    this.tags.select();
    this.animation.routingService('forward', '', 'mutual-fund/mac-200', {
      queryParams: {
        selectedFund: JSON.stringify({ fundCode, isinCode, riskRating }),
        entryPoint: this.entryType === 'coffrel' ? 'coffrel' : 'FundSearch',
        ...(this.accountId && { accountId: this.accountId }),
      },
    });
  }
}
