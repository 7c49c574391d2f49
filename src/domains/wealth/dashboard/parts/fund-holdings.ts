/*
 * Lists the customer's funds and savings plans from a single answer, and offers what can be done
 * with each fund. A tap on a fund, on the card or in the full list, opens a sheet with its facts
 * and buttons. Each button reports the click first and then leaves through RoomWays. Buying alone
 * has more in between: a check of the customer's segment, and then the proof of who he is.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { showDay } from '#base/days';
import { type Decimal, showAmount } from '#base/money';
import { fillIn, joined } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { SheetOn } from '#core/controls/sheet-on';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { StepUp } from '#core/step-up/step-up';
import { AppStore } from '#core/stores/app-store';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import { CurrencyShares, sharesIn } from './currency-shares';
import type { HeldFund, Holdings } from '../records';
import { rooms, RoomWays } from '../rooms';
import { clicks } from '../tags';
import { loadTexts, type Texts } from '../texts';
import { DashboardVisit, tabs } from '../visit';
import { WealthDashboardService } from '../wealth-dashboard-service';
import { TitledPart } from './titled-part';

/**
 * This adds types only and sets no values. A rule can therefore still be missing at run time, for
 * which the code below has to allow.
 */
declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The segments whose customers can buy funds on promotion only, such as "KRQ". */
    productNotOfferedForSegment: readonly string[];
    /** What he holds of a fund leads to its page, on which he buys more for the same people. */
    enableWDLumoraMutualFundKRQ: boolean;
  }
}

/**
 * Taken from the texts themselves, so that factsOf no longer compiles if a label that it uses goes
 * away.
 */
type Words = Texts['WealthDashboard_200'];

/** The funds that the customer holds, those that he buys month by month, and what he can do with each. */
@Component({
  selector: 'fund-holdings',
  imports: [AsyncPipe, controls, CurrencyShares, TabList, TitledPart],
  template: `
    @if (texts$ | async; as texts) {
      <titled-part [title]="texts.Hdr_Holdings">
        @if (holdings.value; as all) {
          <lumora-uiux-tab-list class="equal" [attr.aria-label]="texts.Hdr_Holdings">
            <button type="button" role="tab" [attr.aria-selected]="!isMonthly" (click)="isMonthly = false">
              {{ texts.Txt_WDashBoard_OneTime }}
            </button>
            <button type="button" role="tab" [attr.aria-selected]="isMonthly" (click)="isMonthly = true">
              {{ texts.Txt_WDashBoard_Monthly }}
            </button>
          </lumora-uiux-tab-list>
          @if (!(isMonthly ? all.monthlyDetails : all.holdingsDetails)) {
            <notice-box kind="bad" [text]="isMonthly ? texts.Err_Plans : texts.Err_Holdings" />
          } @else if (isMonthly) {
            <div class="card">
              @for (plan of all.monthlyDetails; track plan.reference) {
                <button type="button" list-row (click)="ways.open(plans)">
                  {{ plan.fundName }}
                  <small>{{ fillIn(texts.Txt_Next, { date: showDay(plan.nextDebitDate) }) }}</small>
                  <span end>
                    {{ utils.formatCurrencyHelper(plan.productCurrencyCode, plan.regularSavingsPlanAmount) }}
                  </span>
                </button>
              } @empty {
                <p>{{ texts.Txt_NoPlans }}</p>
              }
            </div>
          } @else {
            <div class="card">
              @for (fund of all.holdingsDetails?.slice(0, mostListed); track keyOf(fund)) {
                <button type="button" list-row (click)="fundSheet.open(fund)">
                  {{ fund.fundName }}
                  <small>{{ fund.accountNumber }}</small>
                  <span end>
                    {{ utils.formatCurrencyHelper(fund.productCurrencyCode, fund.marketValue) }}
                    @if (fund.productCurrencyCode !== all.currencyCode) {
                      <small>{{
                        utils.formatCurrencyHelper(all.currencyCode, fund.localCurrencyMarketValue)
                      }}</small>
                    }
                  </span>
                </button>
              } @empty {
                <p>{{ texts.Txt_NoFunds }}</p>
              }
            </div>
            @if ((all.holdingsDetails?.length ?? 0) > mostListed) {
              <button type="button" class="link" (click)="isListOpen = true">
                {{ texts.Link_ViewMore }}
              </button>
            }
            @let currencies = currenciesOf(all);
            @if (currencies.length > 1) {
              <section class="card">
                <h3>{{ texts.Hdr_Currencies }}</h3>
                <currency-shares [shares]="currencies" [percent]="texts.Txt_Percent" />
              </section>
            }
          }
          <zorv-bottomsheet [status]="isListOpen" (resetContent)="isListOpen = false">
            <zorv-listsearchselector
              [headerTxt]="texts.Hdr_Holdings"
              [labels]="{ search: texts.Lbl_Search, noMatch: texts.Txt_NoMatch }"
              [selectedSelectionActivated]="false"
              [listContent]="rowsOf(all)"
              (listEmitter)="fundSheet.open($event.fund)"
            />
          </zorv-bottomsheet>
        } @else {
          <loading-state [of]="holdings" [failure]="texts.Err_Holdings" />
        }
        <zorv-bottomsheet [status]="fundSheet.isOpen" (resetContent)="fundSheet.close()">
          @if (fundSheet.about; as fund) {
            <h2>{{ fund.fundName }}</h2>
            <div class="card">
              @for (fact of factsOf(fund, texts); track fact.label) {
                <zorv-label-value [labelValue]="fact.label" [contentValue]="fact.value" />
              }
            </div>
            <zorv-button [text]="texts.Btn_Buy" (onTapEmitter)="redirectToBuy(fund)" />
            <div class="card">
              <button type="button" list-row icon="info" (click)="showDetails(fund)">
                {{ texts.Btn_Details }}
              </button>
              <button type="button" list-row icon="wallet" (click)="sell(fund)">{{ texts.Btn_Sell }}</button>
              @if (fund.isMoneyMarket === false) {
                <button type="button" list-row icon="transfer" (click)="redirectToSwitch(fund)">
                  {{ texts.Txt_ManageFund_Switch }}
                </button>
              }
            </div>
          }
        </zorv-bottomsheet>
        <question-sheet
          [status]="retailErrorUnableToBuyFlag"
          [title]="texts.Hdr_UnableToBuy"
          [text]="texts.Txt_UnableToBuy"
          [noText]="texts.Btn_UnableToBuy"
          (no)="retailErrorUnableToBuyFlag = false"
        />
      </titled-part>
    }
  `,
  styles: `
    .card > p {
      padding-block: var(--space-4);
    }

    span {
      font-variant-numeric: tabular-nums;
      text-align: end;
    }

    span small {
      display: block;
    }
  `,
})
export class FundHoldings {
  private readonly service = inject(WealthDashboardService);
  private readonly visit = inject(DashboardVisit);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly common = inject(CommonService);
  private readonly store = inject(AppStore);
  private readonly stepUp = inject(StepUp);
  protected readonly utils = inject(AppUtils);
  protected readonly ways = inject(RoomWays);
  protected readonly texts$ = loadTexts('WealthDashboard_200');
  protected readonly plans = rooms.funds.savingsPlans;
  /**
   * Limits the card, not the full list in the sheet. With a limit of 5, seven funds give five rows
   * and the link to the rest, while exactly five give no link.
   */
  protected readonly mostListed = this.visit.mostListed('MF_MMF_HOLDING_MAX_LIMIT');
  protected readonly fillIn = fillIn;
  protected readonly showDay = showDay;
  /**
   * Switching needs no request, because the answer carries both lists. Either can be missing by
   * itself: then its tab shows an error and the other still works. An empty list isn't an error
   * and just says that there is nothing.
   */
  protected isMonthly = false;
  /**
   * Opening a fund from the full list doesn't change this, so the customer can come back to the
   * list from the fund.
   */
  protected isListOpen = false;
  /**
   * Holds the fund that the sheet is about. The sheet's facts and buttons are drawn only while
   * there is one.
   */
  protected readonly fundSheet = new SheetOn<HeldFund>();
  protected retailErrorUnableToBuyFlag = false;
  protected readonly holdings = new Loading(() =>
    this.service.holdings(this.visit.relationshipId, tabs[this.visit.tab].assetType),
  );

  /**
   * The same fund can be held in more than one account, so its code alone wouldn't tell the rows
   * apart.
   */
  protected keyOf({ accountNumber, fundCode }: HeldFund): string {
    return accountNumber + fundCode;
  }

  /**
   * The sheet with the full list is part of the template even when the funds are missing from the
   * answer, hence the empty list as default. The value in the common currency is added only for a
   * fund in another currency, as on the card. Each row carries its whole fund, because the
   * template opens the sheet with what the chosen row brings back.
   */
  protected rowsOf({ holdingsDetails = [], currencyCode }: Holdings) {
    const money = this.utils.formatCurrencyHelper;
    return holdingsDetails.map((fund) => ({
      label: fund.fundName,
      note: joined(
        ' · ',
        money(fund.productCurrencyCode, fund.marketValue),
        fund.productCurrencyCode !== currencyCode && money(currencyCode, fund.localCurrencyMarketValue),
      ),
      fund,
    }));
  }

  /**
   * Counts all funds, also those beyond the limit of the card. A fund without a currency or
   * without one of its two values is left out of both the amounts and the total, so the
   * percentages refer to the remaining funds. The template shows the result only from two
   * currencies on, as a single one would just say 100 percent.
   */
  protected currenciesOf({ holdingsDetails = [] }: Holdings) {
    return sharesIn(
      holdingsDetails.flatMap(({ productCurrencyCode: currency, marketValue, localCurrencyMarketValue }) =>
        currency && marketValue && localCurrencyMarketValue
          ? { currency, amount: marketValue, commonAmount: localCurrencyMarketValue }
          : [],
      ),
    );
  }

  /**
   * Amounts are in the fund's own currency. Facts whose text comes out empty are dropped, so the
   * sheet has no labels without a value. The template tracks the rows by label, so no two labels
   * may be the same.
   */
  protected factsOf(fund: HeldFund, texts: Words) {
    const money = (amount?: Decimal) => this.utils.formatCurrencyHelper(fund.productCurrencyCode, amount);
    return [
      { label: texts.Lbl_Worth, value: money(fund.marketValue) },
      { label: texts.Lbl_Gain, value: money(fund.unrealizedGainLossAmount) },
      { label: texts.Lbl_Units, value: showAmount(fund.units, this.utils.format) },
      { label: texts.Lbl_Risk, value: fillIn(texts.Txt_Risk, { rating: fund.riskRating || undefined }) },
      { label: texts.Lbl_Account, value: fund.accountNumber },
    ].filter(({ value }) => value);
  }

  /** He proves who he is before, and can hear of it by e-mail. */
  protected redirectToBuy(fund: HeldFund): void {
    const { fundCode, isinCode, riskRating, accountId, isPromotional, isMoneyMarket } = fund;
    // Told before the check, so that attempts that end with the refusal are reported, too.
    this.tell('Buy');
    // A fund that doesn't say whether it is on promotion counts as not being so. If the rule lists
    // "KRQ", a customer of that segment gets the message for such a fund and never reaches the
    // proof.
    if (this.productNotOfferedForSegment && !isPromotional) {
      // The fund's sheet makes way for the message, which is a sheet of its own.
      this.fundSheet.close();
      this.retailErrorUnableToBuyFlag = true;
      return;
    }
    // What is in this function waits for the proof. Until then no access is told and no other
    // screen opens.
    this.stepUp.afterProof('wdBuyMutualFunds', () => {
      this.service.tellAccess();
      // The fund travels as one JSON text, from which a field that is undefined drops out. The
      // account is added only if there is one, so that the parameter is absent and not empty.
      this.ways.lead('mutual-fund/mac-200', {
        selectedFund: JSON.stringify({ fundCode, isinCode, riskRating }),
        ...(accountId && { accountId }),
        // It has rules of its own for what the bank can take.
        ...(isMoneyMarket && { entryPoint: 'coffrel' }),
      });
    });
  }

  protected showDetails({ fundCode, isinCode, accountId, isMoneyMarket }: HeldFund): void {
    this.tell('View Details');
    // The rule decides between two detail pages. Both get the fund and its account, but under the
    // rule the ISIN goes along as well, together with the mark that the customer comes from his
    // holdings.
    if (this.common.getFeatureRuleByKey('enableWDLumoraMutualFundKRQ')) {
      const params = { fundCode, isinCode, accountId, HOLDINGS_ENTRANCE: 'DETAIL' };
      return this.ways.open({ link: 'LUMORA_FUNDDETAIL', params });
    }
    this.ways.lead('mutual-fund/mf-trade-350-krq', {
      fundCode,
      ...(accountId && { accountId }),
      ...(isMoneyMarket && { entryType: 'coffrel' }),
    });
  }

  /** He can hold the same fund alone and with others. */
  protected sell({ fundCode, accountId, isMoneyMarket }: HeldFund): void {
    this.tell('Sell');
    // A fund that doesn't say whether it is a money market fund is sold as an ordinary one. The
    // template is stricter about switching and offers that only where the answer is a clear no.
    const room = isMoneyMarket ? rooms.moneyMarket.sellMoneyMarket : rooms.funds.sellFund;
    // The account says which of the holdings is meant. Spreading makes a new object, so the shared
    // entry in rooms stays as it is, and the params given here replace any that it has.
    this.ways.open({ ...room, params: { fundCode, accountId } });
  }

  protected redirectToSwitch({ fundCode, accountId }: HeldFund): void {
    this.tell('Switch');
    this.ways.open({ ...rooms.funds.switchFund, params: { fundCode, accountId } });
  }

  /** These customers can buy funds on promotion only. */
  private get productNotOfferedForSegment(): boolean {
    const segment = this.common.getCustomerSegment(this.store.getCustomerProfile()?.customerSegment);
    // Without the rule the list is empty, and no segment is held back.
    return (this.common.getFeatureRuleByKey('productNotOfferedForSegment') || []).includes(segment);
  }

  /**
   * The action is a fixed name and not the label of the button, so the reports stay the same when
   * the texts change.
   */
  private tell(action: string): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.manageFund(this.common.countryCode, action));
  }
}
