/*
 * Tells the customer how his sale went, with a summary that he can open. Nearly everything comes
 * from the road's state as the review left it: the holding, the price that the bank named, and the
 * reply to the order. Without a holding and a price the page stays empty. What it fetches itself
 * is the balance of the credited account, because the one in the state was read before the sale.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import Big from 'big.js';
import { map } from 'rxjs';
import { showDay } from '#base/days';
import { fillIn, joined } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { home } from '#core/routing/home';
import { A11YUtils } from '#core/texts/a11y-utils';
import { FundInvestorsApi } from '../../shared/fund-investors-api';
import { FundOrderPlace } from '../../shared/fund-order-place';
import { fundSaleRoad } from '../road';
import { tellSummary } from '../tags';
import { loadTexts } from '../texts';
import { priceOf, showUnits } from '../units';

/**
 * Counts from the holding as it was before the sale: 120.5 units held less 20.5 sold leaves 100.
 * Big keeps the decimals exact, where plain numbers would make 0.3 less 0.1 into
 * 0.19999999999999998. The result is an object and so counts as true even at zero, which means
 * that the summary still has its row when everything is sold. If the units held or sold are
 * missing, there is no result and the row is left out.
 */
const unitsLeft = ({ fundDetail, unitsToRedeem }: typeof fundSaleRoad.state): Big | undefined =>
  fundDetail?.unitHeld && unitsToRedeem && new Big(fundDetail.unitHeld).minus(unitsToRedeem);

/** What has been sold, and what is left of it. */
@Component({
  selector: 'fund-sell-success',
  imports: [AsyncPipe, controls, FundOrderPlace],
  template: `
    @let fund = sale.fundDetail;
    @let priced = sale.preConfirmation;
    @if (fund && priced && (texts$ | async); as texts) {
      @let waits = priced.orderApplicableInNextCycleFlag;
      <zorv-page>
        <main class="page-body">
          <result-message
            [title]="waits ? texts.Hdr_Waits : texts.Hdr_Sold"
            [text]="
              waits
                ? fillIn(texts.Txt_Waits, {
                    units: showUnits(sale.unitsToRedeem, utils.format),
                    fund: fund.fundName,
                  })
                : joined(
                    ' ',
                    texts.Txt_mfSellConfirm_Title1,
                    showUnits(sale.unitsToRedeem, utils.format),
                    texts.Txt_mfSellConfirm_Title2,
                    fund.fundName
                  )
            "
          />
          <notice-box
            kind="warn"
            [text]="priced.marginErosionAlertFlag ? texts.Txt_MFSellConfirm_MEPositive : ''"
          />
          <fund-order-place [once]="fund" />
          <button type="button" class="link" [attr.aria-expanded]="isSummaryShown" (click)="showSummary()">
            {{ isSummaryShown ? texts.Link_HideSummary : texts.Link_ShowSummary }}
          </button>
          @if (isSummaryShown) {
            <div class="card">
              <zorv-label-value
                [labelValue]="texts.Lbl_Reference"
                [contentValue]="sale.order.reply?.orderReferenceId"
              />
              <zorv-label-value
                [labelValue]="texts.Lbl_OrderDate"
                [contentValue]="showDay(priced.orderDate)"
              />
              <zorv-label-value
                [labelValue]="texts.Lbl_Credit"
                [contentValue]="money(priced.totalCreditAmount)"
              />
              @if (unitsLeft) {
                <zorv-label-value
                  [labelValue]="texts.Txt_MFSellConfirm_AvailableUnits"
                  [contentValue]="showUnits(unitsLeft, utils.format)"
                />
              }
              <zorv-label-value
                [labelValue]="texts.Lbl_Price"
                [contentValue]="priceOf(fund, texts.Txt_MFSellConfirm_AsOf, utils.format)"
              />
            </div>
            @if (sale.settlementAccount; as account) {
              <div class="card">
                <div list-row>
                  <small>{{ texts.Lbl_CreditTo }}</small>
                  {{ account.accountName }} {{ account.displayAccountNumber }}
                </div>
                @if (balance.value; as balance) {
                  <zorv-label-value
                    [labelValue]="texts.Txt_SettlementAcct_AvailablAmt"
                    [contentValue]="money(balance)"
                    [a11yUIUXAria]="
                      texts.Txt_SettlementAcct_AvailablAmt +
                      ' ' +
                      a11YUtils.formatCurrencyToWordsHelper(money(balance))
                    "
                  />
                }
              </div>
            }
          }
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="wayBack.leave(home)" />
        </div>
      </zorv-page>
    }
  `,
})
export class FundSellSuccessComponent {
  private readonly analytics = inject(AnalyticsEngine);
  private readonly common = inject(CommonService);
  private readonly investors = inject(FundInvestorsApi);
  protected readonly a11YUtils = inject(A11YUtils);
  protected readonly utils = inject(AppUtils);
  protected readonly wayBack = inject(WayBack);
  /**
   * The template waits for these texts, so nothing of the page shows before they are there.
   */
  protected readonly texts$ = loadTexts('result');
  protected readonly home = home;
  /**
   * A template reaches just the members of its component, so the imported functions it calls are
   * repeated here as fields.
   */
  protected readonly fillIn = fillIn;
  protected readonly joined = joined;
  protected readonly priceOf = priceOf;
  protected readonly showDay = showDay;
  protected readonly showUnits = showUnits;
  /**
   * Has to stand above unitsLeft, whose initializer reads it: fields are set in the order in which
   * they are written.
   */
  protected readonly sale = fundSaleRoad.state;
  /**
   * On the right is the function at the top, not this field. It is worked out once, when the page
   * is made, and a later change to the sale doesn't move it.
   */
  protected readonly unitsLeft = unitsLeft(this.sale);
  /** With what the sale has brought, if it is there already. */
  protected readonly balance = new Loading(() =>
    this.investors
      .getSettlementAccoutsList(this.sale.fundDetail?.mfAccountId ?? '', this.sale.fundDetail?.currencyCode)
      .pipe(
        map((accounts) => {
          // Compared by accountId and not as an object, since the accounts fetched here are other
          // objects than the one chosen for the sale.
          const isCredited = ({ accountId }: { readonly accountId: string }) =>
            accountId === this.sale.settlementAccount?.accountId;
          // Stays undefined if the credited account is not in the answer, and the template then
          // leaves out the row for the balance.
          return accounts.find(isCredited)?.availableBalance;
        }),
      ),
  );
  protected isSummaryShown = false;

  /**
   * Amounts are shown in the currency of the account that gets the money, not in that of the fund:
   * a fund in USD that is paid into a EUR account shows its credit in EUR. The type of the amount
   * is borrowed from the second parameter of formatCurrencyHelper, so it follows when that
   * changes.
   */
  protected money(amount: Parameters<AppUtils['formatCurrencyHelper']>[1]): string {
    return this.utils.formatCurrencyHelper(this.sale.settlementAccount?.currencyCode, amount);
  }

  protected showSummary(): void {
    this.isSummaryShown = !this.isSummaryShown;
    // The flag has been turned by now, so this tells of opening and not of closing. Opened, closed
    // and opened again, the summary is told twice.
    if (this.isSummaryShown && this.common.isKrqFlow) tellSummary(this.analytics, this.common.countryCode);
  }
}
