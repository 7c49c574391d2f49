/*
 * Reports how an order ended, from what the earlier steps left in portfolioRoad.state. It places
 * no order: findHalves joins each ordered half with its fee, and the halves taken, the accounts
 * and the overall result are derived from that list once, when the component is created. The
 * constructor then passes the outcome on to the store, the order service and the tags. After that
 * only the summary can open and close, and the buttons lead home, to the contact aside or to the
 * wealth platform.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { showDay } from '#base/days';
import type { Decimal } from '#base/money';
import { fillIn } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { BridgeService } from '#core/bridge/bridge-service';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { home } from '#core/routing/home';
import { AppStore } from '#core/stores/app-store';
import { A11YUtils } from '#core/texts/a11y-utils';
import { planInWords } from '../../shared/fund-lines';
import { eachOnce } from '../../shared/fund-accounts';
import { feeOf, lackFor } from '../../shared/fund-costs';
import { lastPaymentOf, orderedHalves, type OrderResult, resultOf } from '../../shared/fund-purchase';
import type { FundAccount, FundFee } from '../../shared/fund-records';
import type { Half } from '../../shared/investment-methods';
import { FundOrderPlace } from '../../shared/fund-order-place';
import { portfolioOrderTags } from '../order-tags';
import { FundInOrder } from '../parts/fund-in-order';
import { PortfolioOrders } from '../portfolio-orders';
import type { PortfolioFund } from '../records';
import { asides, portfolioRoad } from '../road';
import { loadTexts, type Texts } from '../texts';

type PageTexts = Texts['eMFPortfolioTrade_700'];

/**
 * satisfies demands a title for each possible result and checks that each key exists in the texts.
 * The keys are spelled as the texts spell them, so they can't be changed here alone.
 */
const titles = {
  Successful: 'Txt_MFTradeSuccess_Title1',
  'Partially Successful': 'Txt_MFTradePartlyfailed_Title1',
  Unsuccessful: 'Txt_MFTradeFailed_Tilte1',
} as const satisfies Readonly<Record<OrderResult, keyof PageTexts>>;

/**
 * satisfies checks here only that both halves have an entry. The keys inside are plain literals,
 * and a wrong one comes to light where it is used to look up a text. Each half needs all four
 * names, since the template picks them by half.
 */
const namesOfHalves = {
  once: {
    title: 'Lbl_OneTime',
    taken: 'Txt_OneTimeTaken',
    reference: 'Txt_MFTradeSuccess_TxnID',
    promotion: 'Txt_MFTradeConfirm_OneTime_Promotion',
  },
  monthly: {
    title: 'Txt_MFTradeSuccess_Tilte3',
    taken: 'Txt_MFTradeSuccess_Text2',
    reference: 'Lbl_Plan',
    promotion: 'Txt_MFTradeConfirm_RSP_Promotion',
  },
} as const satisfies Readonly<Record<Half, object>>;

/** The platform shows something to read to who comes with it. From the design-system pages nobody does. */
const noContent = {
  flow: 'TQ',
  customerAssociatedTags: '',
  contentTitle: '',
  contentCategory: '',
  contentPublishedDate: '',
  contentId: '',
  favouriteFlag: false,
};

/** What has become of the order: of each half, and of each fund. */
@Component({
  selector: 'portfolio-order-result',
  imports: [AsyncPipe, controls, FundInOrder, FundOrderPlace],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message
            [hasFailed]="result !== 'Successful'"
            [title]="texts[titles[result]]"
            [text]="result === 'Successful' ? texts.Txt_Placed : ''"
          />
          <div class="card">
            @for (one of halves; track one.half) {
              @let spoken = one.half === 'monthly' && one.isTaken ? spokenPlan(one.amount, texts) : '';
              <div list-row [icon]="one.isTaken ? 'tick' : 'warning'">
                {{ texts[namesOfHalves[one.half].title] }}
                <small>{{
                  one.isTaken ? texts[namesOfHalves[one.half].taken] : whyNot(one.half, texts)
                }}</small>
                @if (one.isTaken && one.half === 'once' && order.reviewed?.orderApplicableInNextCycleFlag) {
                  <small>{{ texts.Txt_Waits }}</small>
                }
                @if (state.isKrq && one.isTaken && one.fee?.discountedFeeAmount) {
                  <small>{{
                    (isMultiCurPromoEnabled && (promotion$ | async)?.Hdr_MFBuy_PTF_Promotion_Buy_Tag) ||
                      texts.Txt_OneTimeMFConf_PromoApplied
                  }}</small>
                }
                <strong end [attr.aria-hidden]="!!spoken || null">{{ money(one.amount) }}</strong>
                @if (spoken) {
                  <span end class="visually-hidden">{{ spoken }}</span>
                }
              </div>
            }
          </div>
          @if (references.length) {
            <div class="card">
              @for (one of references; track one.reference) {
                @let name = texts[namesOfHalves[one.half].reference];
                <zorv-label-value
                  [labelValue]="name"
                  [contentValue]="one.reference"
                  [a11yUIUXAria]="name + ' ' + spell(one.reference)"
                />
              }
            </div>
          }
          @if (taken.length) {
            <fund-order-place [once]="holderOf('once')" [monthly]="holderOf('monthly')" />
          }
          <h2>{{ texts.Hdr_Funds }}</h2>
          @for (fund of funds; track fund.fundCode) {
            <div class="card">
              <div list-row>
                {{ fund.fundName }}
                @if (isSummaryShown && taken.length) {
                  <fund-in-order
                    [fundCode]="fund.fundCode"
                    [earnings]="
                      state.isKrq
                        ? texts.Txt_PortfolioConf_DivDistribution
                        : texts.Txt_MFTradeConfirm_DivDistribution
                    "
                  />
                }
              </div>
              @if (isSummaryShown) {
                <zorv-label-value
                  [labelValue]="texts.Txt_PortfolioConf_TransactionType"
                  [contentValue]="isAdvised(fund) ? texts.Txt_TransactionType_Advised : texts.Txt_OwnChoice"
                />
              }
            </div>
          }
          <button type="button" class="link" [attr.aria-expanded]="isSummaryShown" (click)="showSummary()">
            {{ isSummaryShown ? texts.Link_HideSummary : texts.Link_ShowSummary }}
          </button>
          @if (isSummaryShown && order.reviewed; as reviewed) {
            <div class="card">
              <zorv-label-value
                [labelValue]="texts.Lbl_OrderDate"
                [contentValue]="showDay(reviewed.orderDate)"
              />
              @for (one of taken; track one.half) {
                @if (one.fee; as fee) {
                  <zorv-label-value
                    [labelValue]="texts.Lbl_Fees[one.half]"
                    [contentValue]="feeIn(fee, texts)"
                  />
                }
                @if (one.fee?.discountedFeeAmount) {
                  <zorv-label-value
                    [labelValue]="
                      state.isKrq ? texts.Txt_OneTimeMFConf_Promo : texts.Txt_MFTradeConfirm_Promotion
                    "
                    [contentValue]="
                      state.isKrq
                        ? texts.Txt_OneTimeMFConf_PromoText
                        : texts[namesOfHalves[one.half].promotion]
                    "
                  />
                }
                @if (one.payer; as payer) {
                  <zorv-label-value
                    [labelValue]="texts.Lbl_Payers[one.half]"
                    [contentValue]="payer.accountName + ' ' + payer.displayAccountNumber"
                  />
                }
                @if (one.half === 'monthly' && order.monthlyStartDate; as first) {
                  <zorv-label-value [labelValue]="texts.Lbl_FirstDay" [contentValue]="showDay(first)" />
                  <zorv-label-value
                    [labelValue]="texts.Lbl_LastDay"
                    [contentValue]="lastPayment ? showDay(lastPayment) : texts.Txt_RSPMFConf_UntilCancelled"
                  />
                }
              }
              @for (account of holders; track account.accountId) {
                <zorv-label-value
                  [labelValue]="texts.Txt_OneTimeMFConf_Desc + ' ' + texts.Txt_PortfolioConf_SettleTo"
                  [contentValue]="account.accountName + ' ' + account.displayAccountNumber"
                />
              }
            </div>
          }
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="goDone()" />
          @if (result !== 'Successful') {
            <button type="button" class="link" (click)="wayBack.leadOn(asides.contact)">
              {{ texts.Btn_ContactUs }}
            </button>
          }
          @if (state.isKrq && (goals$ | async); as goals) {
            <button type="button" class="link" (click)="gotoKindaraNativeDashboard(goals)">
              {{ texts.Txt_Kindara_Title }}<small>{{ texts.Txt_Kindara_Description }}</small>
            </button>
          }
        </div>
      </zorv-page>
    }
  `,
  styles: `
    h2 {
      font-size: var(--text-m);
    }

    .link small {
      display: block;
      color: var(--ink-soft);
    }
  `,
})
export class PortfolioOrderResult {
  private readonly a11y = inject(A11YUtils);
  private readonly phone = inject(BridgeService);
  private readonly utils = inject(AppUtils);
  protected readonly wayBack = inject(WayBack);
  protected readonly asides = asides;
  private readonly tags = portfolioOrderTags();
  protected readonly texts$ = loadTexts('eMFPortfolioTrade_700');
  protected readonly goals$ = loadTexts('relayState_Var');
  protected readonly promotion$ = loadTexts('emfKrqPortfolioPromoObj');
  /** Such a market has a word of its own for an offer that was used. */
  protected readonly isMultiCurPromoEnabled = inject(CommonService).getFeatureRuleByKey(
    'isMultiCurPromoPortfolioEnabled',
  );
  protected readonly showDay = showDay;
  protected readonly state = portfolioRoad.state;
  /**
   * The fields from here on build on one another: order needs state, halves needs order, and
   * taken, holders and result need halves. Initialisers run in this sequence, so moving one up
   * would make it read undefined.
   */
  protected readonly order = this.state.order;
  protected readonly funds = this.state.funds;
  /**
   * When this is empty, the summary shows the text for a plan that runs until it is cancelled, in
   * place of a last day.
   */
  protected readonly lastPayment = lastPaymentOf(this.order);
  protected readonly halves = this.findHalves();
  /** What was not ordered costs nothing. */
  protected readonly taken = this.halves.filter(({ isTaken }) => isTaken);
  /**
   * A half without an account adds an empty list and so drops out. One account behind both halves
   * comes out of flatMap twice, and since the template tracks the rows by accountId, eachOnce has
   * to stand in between.
   */
  protected readonly holders = eachOnce(this.taken.flatMap(({ account }) => account ?? []));
  /**
   * Without a reply the list is empty, and the template leaves out the whole card of references.
   */
  protected readonly references = this.order.purchase.reply?.references ?? [];
  protected readonly namesOfHalves = namesOfHalves;
  protected readonly titles = titles;
  /**
   * Only the isTaken flags decide the overall result. Amounts, fees and the reason for a refusal
   * play no part.
   */
  protected readonly result = resultOf(this.halves.map(({ isTaken }) => isTaken));
  protected isSummaryShown = false;

  constructor() {
    // One half taken is enough to count as bought. If the single payment went through and the
    // monthly plan did not, taken.length is 1, so this line applies and so does the next one,
    // because the result is not 'Successful'. Calling inject inside a condition works here because
    // a constructor runs in an injection context.
    if (this.state.isFromPages && this.taken.length > 0)
      inject(AppStore).addCustStore('hasBoughtPortfolio', true);
    if (this.result !== 'Successful') inject(PortfolioOrders).countAnew();
    this.tags.openResult(this.result);
  }

  /** Only what is bought at once needs its money now. */
  protected whyNot(half: Half, { Txt_Short, Txt_NotTaken }: PageTexts): string {
    // For the monthly half the test gives false, the empty object steps in, account is undefined
    // and the general text is shown. The single payment gets the text with the account name only
    // if lackFor finds an account that falls short.
    const { account } = (half === 'once' && lackFor('once', this.order)) || {};
    return account ? fillIn(Txt_Short, { account: account.accountName }) : Txt_NotTaken;
  }

  protected holderOf(wanted: Half): FundAccount | undefined {
    // Searches only the halves that were taken, so fund-order-place gets undefined for one that
    // was refused or not ordered.
    return this.taken.find(({ half }) => half === wanted)?.account;
  }

  protected money(amount: Decimal): string {
    // Both halves and their fees are shown in the currency of the one fund held by the order.
    return this.utils.formatCurrencyHelper(this.order.fund?.fundCurrencyCode, amount);
  }

  protected spokenPlan(amount: Decimal, { Txt_MFTradeConfirm_OnEvery: onEvery }: PageTexts): string {
    // The amount is formatted first, because the helper turns the formatted string into words. The
    // template asks for this only for a monthly half that was taken, and then hides the visible
    // amount from screen readers, so it is not read twice.
    const inWords = this.a11y.formatCurrencyToWordsHelper(this.money(amount));
    return planInWords(inWords, onEvery, this.order.monthlyStartDate);
  }

  protected isAdvised({ fundCode }: PortfolioFund): boolean {
    // Compares the funds of the order with the listing of the chosen portfolio by code alone. A
    // fund whose share was changed still counts as advised, while one that was swapped in does
    // not. Without a chosen portfolio each fund is the customer's own choice.
    return this.state.chosen?.productListing.some((one) => one.fundCode === fundCode) ?? false;
  }

  /** Digit by digit, as it would be read to somebody. */
  protected spell(reference: string): string {
    // A reference such as 'AB12' becomes 'A B 1 2', so a screen reader does not take it for a word
    // or a number. The visible text keeps its form.
    return reference.split('').join(' ');
  }

  protected feeIn({ feeAmount, discountedFeeAmount }: FundFee, { Txt_Discounted }: PageTexts): string {
    // With a discount both amounts appear in one text, the reduced fee and the full one. Otherwise
    // the plain fee stands alone. The template uses the same test on discountedFeeAmount for its
    // promotion rows, so the two agree.
    return discountedFeeAmount
      ? fillIn(Txt_Discounted, { fee: this.money(discountedFeeAmount), full: this.money(feeAmount) })
      : this.money(feeAmount);
  }

  protected showSummary(): void {
    // The flag also adds the transaction type and the earnings to each fund card above, not just
    // the card below the button.
    this.isSummaryShown = !this.isSummaryShown;
  }

  protected goDone(): void {
    // Sent before leaving and after any result, a failed order included. The flags are the strings
    // 'true', not booleans.
    this.phone.setAccountRefresh({ refreshCustInfo: 'true', refreshBalanceInfo: 'true' });
    this.wayBack.leave(home);
  }

  /** The outside wealth platform keeps the customer's goals. */
  protected gotoKindaraNativeDashboard({
    relayState_Kindara_nativeDashboard: relayState,
  }: Texts['relayState_Var']): void {
    this.tags.saveGoal(this.result);
    // From the pages the blank content fields go along and the flow stays 'TQ'. Otherwise just the
    // flow 'IC' and relayState are sent. The spread makes a new object, so the shared noContent is
    // left as it was.
    this.phone.callTQLMF(this.state.isFromPages ? { ...noContent, relayState } : { flow: 'IC', relayState });
  }

  /**
   * Runs while the fields are being set, so it may use only what stands above halves. Until an
   * order has been reviewed there is no fee to find, and fee takes the empty value of reviewed,
   * which the template tests before showing a row. The return type is inferred, so whatever
   * orderedHalves gives to a half is kept.
   */
  private findHalves() {
    const { reviewed, purchase } = this.order;
    return orderedHalves(this.order, purchase.reply).map((one) => ({
      ...one,
      fee: reviewed && feeOf(reviewed, one.half),
    }));
  }
}
