import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { finalize, map, type Observable, switchMap, tap } from 'rxjs';
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { CallFailure, reasonIn } from '#core/calls/failure';
import { rsData } from '#core/calls/reply';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { during } from '#core/session/during';
import { type FundHolding, FundSellOrderService } from '../../shared/fund-sales';
import { MutualFundApiService } from '../../shared/mutual-fund-api';
import {
  changeSale,
  chooseHolding,
  fundSaleRoad,
  isSame,
  offerAccounts,
  proposeHolding,
  steps,
} from '../road';
import { tellKrqUnits, tellNext, tellPage } from '../tags';
import { loadTexts, type Texts } from '../texts';
import { faultIn, showUnits, unitDecimals, unitsIn } from '../units';

interface Row {
  readonly label: string;
  readonly note: string;
  readonly holding: FundHolding;
}

/** What the customer sells, and how much of it. */
@Component({
  selector: 'fund-sell-input',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Units" (back)="wayBack.leave()" />
        <main class="page-body" [attr.inert]="isAsking ? '' : null">
          @if (holdings.value; as all) {
            @if (sale.fundDetail; as fund) {
              <div class="card">
                <choice-row
                  [label]="texts.Lbl_Fund"
                  [options]="all"
                  [chosen]="chosenIn(all)"
                  (chosenChange)="choose($event.holding)"
                />
                <zorv-label-value
                  [labelValue]="texts.Lbl_Held"
                  [contentValue]="showUnits(fund.unitHeld, utils.format)"
                />
                <zorv-label-value
                  [labelValue]="fillIn(texts.Txt_MFSellInput_AsOf, { date: showDay(fund.netAssetValueDate) })"
                  [contentValue]="fund.currencyCode + ' ' + showUnits(fund.latestPrice, utils.format)"
                />
              </div>
              <zorv-textbox
                valueType="amount"
                [digitLength]="unitDecimals"
                [labelText]="texts.Lbl_Units"
                [value]="sale.typedUnits"
                [errorText]="faultOf(fund, texts)"
                (onChangeEmitter)="enter($event, fund)"
              />
            } @else {
              <p class="empty-list">{{ texts.Txt_None }}</p>
            }
          } @else {
            <loading-state [of]="holdings" [failure]="texts.Err_Load" />
          }
        </main>
        @if (sale.fundDetail; as fund) {
          <div class="page-actions">
            <notice-box kind="bad" [text]="error" />
            <zorv-button
              [text]="texts.Btn_Next"
              [disabled]="!sale.unitsToRedeem"
              [spinnerBtn]="isAsking"
              (onTapEmitter)="goNext(fund, texts)"
            />
          </div>
        }
      </zorv-page>
    }
  `,
})
export class FundSellInputComponent {
  private readonly analytics = inject(AnalyticsEngine);
  private readonly animation = inject(AnimationService);
  private readonly apiService = inject(FundSellOrderService);
  private readonly common = inject(CommonService);
  private readonly funds = inject(MutualFundApiService);
  /** A link can name what is to be sold. */
  private readonly fundCode = inject(ActivatedRoute).snapshot.queryParamMap.get('fundCode');
  protected readonly wayBack = inject(WayBack);
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('units');
  protected readonly unitDecimals = unitDecimals;
  protected readonly showUnits = showUnits;
  protected readonly showDay = showDay;
  protected readonly fillIn = fillIn;
  protected readonly sale = fundSaleRoad.state;
  protected readonly holdings = new Loading(() => this.findHoldings());
  protected isAsking = false;
  protected error = '';

  protected chosenIn(rows: readonly Row[]): Row | undefined {
    return rows.find(({ holding }) => isSame(holding, this.sale.fundDetail));
  }

  protected choose(holding: FundHolding): void {
    chooseHolding(holding);
    this.error = '';
  }

  protected enter(typedUnits: string, fund: FundHolding): void {
    changeSale({ typedUnits, unitsToRedeem: unitsIn(this.utils.readTyped(typedUnits), fund) });
  }

  protected faultOf(fund: FundHolding, texts: Texts['units']): string {
    const units = this.utils.readTyped(this.sale.typedUnits);
    const fault = units && faultIn(units, fund);
    if (!fault) return '';
    return fault === 'tooMany'
      ? texts.Err_TooMany
      : fillIn(texts.Err_MFSellInput_MinFundCheck, {
          units: this.utils.amountFormatter(fund.minimumUnitsForRedemption),
        });
  }

  /** The bank proposes the account that gets the money. */
  protected goNext(fund: FundHolding, texts: Texts['units']): void {
    const { sale } = this;
    const { unitsToRedeem } = sale;
    if (!unitsToRedeem || this.isAsking) return;
    if (this.common.isKrqFlow) tellNext(this.analytics);
    this.error = '';
    this.isAsking = true;
    this.funds
      .getSettlementAccoutsList(fund.currencyCode)
      .pipe(
        switchMap((reply) => {
          offerAccounts(rsData(reply).settlementAccount);
          const { settlementAccount } = sale;
          if (!settlementAccount) return [texts.Err_NoAccount];
          return this.apiService.preconfirm(fund, settlementAccount, unitsToRedeem).pipe(map(rsData));
        }),
        finalize(() => (this.isAsking = false)),
        during(fundSaleRoad.scope),
      )
      .subscribe({
        next: (answer) => {
          if (typeof answer === 'string') return void (this.error = answer);
          sale.preConfirmation = answer;
          this.animation.routingService('forward', '', steps.review);
        },
        error: (why: unknown) =>
          (this.error = (why instanceof CallFailure && reasonIn(why, texts)) || texts.Err_Preconfirm),
      });
  }

  private findHoldings(): Observable<readonly Row[]> {
    return this.apiService.getHoldings().pipe(
      map((reply) => rsData(reply).holdings),
      tap((all) => this.propose(all)),
      map((all) =>
        all.map((holding) => ({
          label: holding.fundName,
          note: holding.displayAccountNumber,
          holding,
        })),
      ),
    );
  }

  private propose(all: readonly FundHolding[]): void {
    proposeHolding(
      all,
      all.find(({ fundCode }) => fundCode === this.fundCode),
    );
    if (this.common.isKrqFlow) tellKrqUnits(this.analytics, this.sale.fundDetail?.fundName ?? '');
    else tellPage(this.analytics, 'mf-sell-200');
  }
}
