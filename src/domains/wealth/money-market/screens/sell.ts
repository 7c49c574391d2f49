import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { EMPTY, finalize, map, tap } from 'rxjs';
import type { Decimal } from '#base/money';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { CallFailure, reasonIn } from '#core/calls/failure';
import { rsData } from '#core/calls/reply';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { during } from '#core/session/during';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import {
  changeSale,
  chooseHolding,
  fundSaleRoad,
  offerAccounts,
  proposeHolding,
  saleSteps,
} from '../../fund-sell/public';
import type { SettlementAccount } from '../../shared/fund-records';
import { type FundHolding, FundSellOrderService } from '../../shared/fund-sales';
import { MutualFundApiService } from '../../shared/mutual-fund-api';
import { availableAmount, faultIn, isPaidAtOnce, leastAmount, unitsFor } from '../sale';
import { tellPage } from '../tags';
import { loadTexts, type Texts } from '../texts';

interface Row<Thing> {
  readonly label: string;
  readonly note: string;
  readonly thing: Thing;
}

/** How much money the customer takes out of a money-market fund, and into which account. */
@Component({
  selector: 'sell-money-market',
  imports: [AsyncPipe, controls, TabList],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Sell" (back)="wayBack.leave()" />
        <main class="page-body" [attr.inert]="isAsking ? '' : null">
          @if (holdings.value; as all) {
            @if (sale.fundDetail; as fund) {
              <div class="card">
                <choice-row
                  [label]="texts.Lbl_Fund"
                  [options]="all"
                  [chosen]="chosenIn(all, fund)"
                  (chosenChange)="choose($event.thing)"
                />
              </div>
              <lumora-uiux-tab-list class="equal" [attr.aria-label]="texts.Hdr_Sell">
                @for (one of [true, false]; track one) {
                  <button
                    type="button"
                    role="tab"
                    [attr.aria-selected]="one === !sale.sellsAll"
                    (click)="change({ sellsAll: !one })"
                  >
                    {{ one ? texts.Btn_Partial : texts.Btn_All }}
                  </button>
                }
              </lumora-uiux-tab-list>
              @if (!sale.sellsAll) {
                <zorv-textbox
                  valueType="amount"
                  [labelText]="texts.Txt_Placeholder_Input"
                  [currencySymbol]="fund.currencyCode"
                  [value]="sale.typedAmount"
                  [errorText]="faultOf(fund, texts)"
                  (onChangeEmitter)="change({ typedAmount: $event })"
                />
              }
              @if (amount; as amount) {
                <p>{{ timing(amount, fund, texts) }}</p>
              }
              @if (accounts.value; as accounts) {
                @if (sale.settlementAccount; as account) {
                  <div class="card">
                    <choice-row
                      [label]="texts.Lbl_CreditTo"
                      [options]="accounts"
                      [chosen]="accountIn(accounts, account)"
                      (chosenChange)="change({ settlementAccount: $event.thing })"
                    />
                  </div>
                } @else {
                  <notice-box kind="warn" [text]="texts.Err_NoAccount" />
                }
              } @else {
                <loading-state [of]="accounts" [failure]="texts.Err_Load" />
              }
              <p>
                <small>{{ disclaimer(fund, texts) }}</small>
              </p>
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
              [disabled]="!amount || !sale.settlementAccount"
              [spinnerBtn]="isAsking"
              (onTapEmitter)="goNext(fund, texts)"
            />
          </div>
        }
      </zorv-page>
    }
  `,
})
export class SellMoneyMarket {
  private readonly animation = inject(AnimationService);
  private readonly funds = inject(MutualFundApiService);
  private readonly sales = inject(FundSellOrderService);
  private readonly utils = inject(AppUtils);
  /** A link can name what is to be sold. */
  private readonly fundCode = inject(ActivatedRoute).snapshot.queryParamMap.get('fundCode');
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('sell');
  protected readonly sale = fundSaleRoad.state;
  protected readonly change = changeSale;
  protected isAsking = false;
  protected error = '';
  /** Those that can get the money. */
  protected readonly accounts = new Loading(() =>
    this.sale.fundDetail
      ? this.funds.getSettlementAccoutsList(this.sale.fundDetail.currencyCode).pipe(
          map((reply) => rsData(reply).settlementAccount),
          tap(offerAccounts),
          map((all) => all.map((account) => this.rowFor(account))),
        )
      : EMPTY,
  );
  protected readonly holdings = new Loading(() =>
    this.sales.getHoldings().pipe(
      map((reply) =>
        rsData(reply)
          .holdings.filter(({ fundAssetTypeCode }) => fundAssetTypeCode === 'MONEY_MARKET')
          .map((holding) => ({
            label: holding.fundName,
            note: this.money(availableAmount(holding), holding),
            thing: holding,
          })),
      ),
      tap((all) => {
        const holdings = all.map(({ thing }) => thing);
        proposeHolding(
          holdings,
          holdings.find(({ fundCode }) => fundCode === this.fundCode),
        );
        this.accounts.again();
      }),
    ),
  );

  constructor() {
    tellPage(inject(AnalyticsEngine), 'coffrel-sell-200');
  }

  /** What he sells. Nothing while it is none that can be sold. */
  protected get amount(): Decimal | undefined {
    const { fundDetail } = this.sale;
    if (!fundDetail) return undefined;
    if (this.sale.sellsAll) return availableAmount(fundDetail);
    const amount = this.utils.readTyped(this.sale.typedAmount);
    return amount && !faultIn(amount, fundDetail) ? amount : undefined;
  }

  protected chosenIn(rows: readonly Row<FundHolding>[], fund: FundHolding) {
    return rows.find(({ thing }) => thing === fund);
  }

  protected accountIn(rows: readonly Row<SettlementAccount>[], account: SettlementAccount) {
    return rows.find(({ thing }) => thing === account);
  }

  protected choose(holding: FundHolding): void {
    chooseHolding(holding);
    this.accounts.again();
  }

  protected faultOf(fund: FundHolding, texts: Texts['sell']): string {
    const amount = this.utils.readTyped(this.sale.typedAmount);
    const fault = amount && faultIn(amount, fund);
    if (!fault) return '';
    return fault === 'tooMuch'
      ? fillIn(texts.Err_TooMuch, { amount: this.money(availableAmount(fund), fund) })
      : fillIn(texts.Err_TooLittle, { amount: this.money(leastAmount(fund), fund) });
  }

  protected timing(amount: Decimal, fund: FundHolding, texts: Texts['sell']): string {
    return isPaidAtOnce(amount, fund) ? texts.Txt_AmtSettlement_SameDay : texts.Txt_AmtSettlement_NextDay;
  }

  protected disclaimer(fund: FundHolding, texts: Texts['sell']): string {
    const { redemptionThresholdAmount: most, customerCutOffTime: time } = fund;
    return most
      ? fillIn(texts.Txt_MMFSellInput_Disclaimer, { amount: this.money(most, fund), time })
      : texts.Txt_MMFSellInput_Disclaimer2;
  }

  protected goNext(fund: FundHolding, texts: Texts['sell']): void {
    const { amount, sale } = this;
    const { settlementAccount } = sale;
    if (!amount || !settlementAccount || this.isAsking) return;
    const unitsToRedeem = sale.sellsAll ? fund.unitHeld : unitsFor(amount, fund);
    this.error = '';
    this.isAsking = true;
    this.sales
      .preconfirm(fund, settlementAccount, unitsToRedeem)
      .pipe(
        map(rsData),
        finalize(() => (this.isAsking = false)),
        during(fundSaleRoad.scope),
      )
      .subscribe({
        next: (preConfirmation) => {
          const typedUnits = this.utils.amountFormatter(unitsToRedeem);
          changeSale({ typedUnits, unitsToRedeem, preConfirmation });
          this.animation.routingService('forward', '', saleSteps.review);
        },
        error: (why: unknown) =>
          (this.error = (why instanceof CallFailure && reasonIn(why, texts)) || texts.Err_Preconfirm),
      });
  }

  private rowFor(account: SettlementAccount): Row<SettlementAccount> {
    return {
      label: `${account.accountName} ${account.displayAccountNumber}`,
      note: this.utils.formatCurrencyHelper(account.currencyCode, account.availableBalance),
      thing: account,
    };
  }

  private money(amount: Decimal, { currencyCode }: FundHolding): string {
    return this.utils.formatCurrencyHelper(currencyCode, amount);
  }
}
