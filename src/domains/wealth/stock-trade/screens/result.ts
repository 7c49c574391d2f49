/*
 * Shows what became of an order after the bank has answered: filled, failed, or still under way,
 * with its total, account, reference number, facts and fees. The order comes from
 * purchaseRoad.state, into which the review screen writes the confirmed order before it leads
 * here. The template stays empty until the texts, the bank's reply and the reviewed order are all
 * there. From here the customer goes to his orders, home, to another trade, back to the provider,
 * or on to the phone's investment selector.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { showDay } from '#base/days';
import { accountLabel, fillIn, spellDigitsForScreenReader } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { BridgeService } from '#core/bridge/bridge-service';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { home } from '#core/routing/home';
import { AppStore } from '#core/stores/app-store';
import { endChallenge } from '../../shared/first-investment';
import { ProviderPage } from '../../shared/provider-page';
import { feeFacts } from '../../shared/stock-facts';
import { confirmNames, costsOf, orderFacts, totalFact } from '../facts';
import { hasFailed, waitsForPrice } from '../order';
import { MarginNote } from '../parts/margin-note';
import { StockPurchases } from '../purchases';
import { purchaseRoad, searchRoad, steps } from '../road';
import { tradeTags } from '../tags';
import { loadTexts } from '../texts';

/** The bank has taken the order: it is carried out, waits for its price, or is on its way. */
@Component({
  selector: 'stock-order-result',
  imports: [AsyncPipe, controls, MarginNote],
  template: `
    @let texts = texts$ | async;
    @let names = names$ | async;
    @let accounts = accounts$ | async;
    @let placed = order.placing.reply;
    @let reviewed = order.reviewed;
    @if (texts && names && accounts && placed && reviewed) {
      <zorv-page>
        <main class="page-body">
          @if (placed.securitiesBrokerageOrderStatus === 'FILLED') {
            <result-message
              [title]="texts.Hdr_Filled[order.side]"
              [text]="reviewed.insufficientCollateralFlag ? '' : texts.Txt_Filled[order.side]"
            />
          } @else if (hasFailed(placed)) {
            <result-message [hasFailed]="true" [title]="names.Hdr_Failed" [text]="names.Txt_Failed" />
          } @else {
            <result-message
              [title]="texts.Hdr_Waits"
              [text]="
                waitsForPrice(order.orderType, placed)
                  ? fillIn(texts.Txt_Waits, { date: showDay(order.orderValidityDate) })
                  : texts.Txt_Taken
              "
            />
          }
          <div class="card">
            <div list-row>
              {{ order.form?.quote?.stockName }}
              <small>{{ order.form?.quote?.stockCode }}</small>
            </div>
            @if (!hasFailed(placed)) {
              @let label = texts.Txt_TradeConfirm_Text6;
              @let total = totalFact(order, names, utils, label);
              <zorv-label-value
                [labelValue]="total?.title ?? label"
                [contentValue]="total?.value ?? texts.Txt_PrevailingMarketPrice"
              />
            }
            <zorv-label-value
              [labelValue]="accounts.Lbl_Account"
              [contentValue]="accountLabel(order.account)"
            />
            <zorv-label-value
              [labelValue]="texts.Lbl_Reference"
              [contentValue]="placed.orderReferenceNumber"
              [a11yUIUXAria]="texts.Lbl_Reference + ' ' + spell(placed.orderReferenceNumber ?? '')"
            />
          </div>
          <details class="card">
            <summary list-row>{{ texts.Btn_Summary }}</summary>
            @for (fact of orderFacts(order, names, confirmNames(texts), utils); track fact.title) {
              <zorv-label-value [labelValue]="fact.title" [contentValue]="fact.value" />
            }
            @if (!hasFailed(placed)) {
              @for (
                fact of feeFacts(costsOf(order)?.fees ?? [], names, utils.formatCurrencyHelper);
                track $index
              ) {
                <zorv-label-value [labelValue]="fact.title" [contentValue]="fact.value" />
              }
            }
          </details>
          @if (reviewed.insufficientCollateralFlag) {
            <margin-note />
          }
          <div class="card">
            <button type="button" list-row icon="document" (click)="purchases.showOrders(order)">
              {{ texts.Btn_Orders }}
            </button>
          </div>
        </main>
        <div class="page-actions">
          @if (isChallenge) {
            <zorv-button [text]="texts.Btn_Challenge" (onTapEmitter)="navigateToFR()" />
          }
          @if (provider.isKnown) {
            <zorv-button
              quiet
              [text]="texts.Btn_BackToAAStock"
              (onTapEmitter)="provider.goBackToAAStock(texts.Link_BackToAAStock_URL)"
            />
          }
          <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="wayBack.leave(home)" />
          <zorv-button quiet [text]="texts.Btn_Another" (onTapEmitter)="tradeAnother()" />
        </div>
      </zorv-page>
    }
  `,
})
export class StockOrderResult {
  private readonly phone = inject(BridgeService);
  private readonly store = inject(AppStore);
  private readonly animation = inject(AnimationService);
  protected readonly purchases = inject(StockPurchases);
  /**
   * Its button stands there only while isKnown holds, and the link it goes back to comes with the
   * texts.
   */
  protected readonly provider = inject(ProviderPage);
  protected readonly utils = inject(AppUtils);
  protected readonly wayBack = inject(WayBack);
  /**
   * The async pipe gives null until a set of texts has arrived, so the page waits for all three
   * sets.
   */
  protected readonly texts$ = loadTexts('TradeNow700');
  protected readonly names$ = loadTexts('facts');
  protected readonly accounts$ = loadTexts('accounts');
  /**
   * A template reaches only the members of its component, so the imported functions it calls are
   * set on the class, here and below.
   */
  protected readonly accountLabel = accountLabel;
  protected readonly confirmNames = confirmNames;
  /**
   * May give nothing: the template then takes an empty list and shows no fees. For a failed order
   * the fees are left out altogether.
   */
  protected readonly costsOf = costsOf;
  /**
   * The template tracks these by index and not by title, so two fees with the same title don't
   * clash.
   */
  protected readonly feeFacts = feeFacts;
  protected readonly fillIn = fillIn;
  /**
   * Asked after the check for FILLED. Where it holds, the card also leaves out the total, and the
   * summary the fees.
   */
  protected readonly hasFailed = hasFailed;
  protected readonly home = home;
  protected readonly orderFacts = orderFacts;
  protected readonly showDay = showDay;
  /**
   * Used for the spoken label alone; the reference number on the screen stays as the bank sent it.
   */
  protected readonly spell = spellDigitsForScreenReader;
  /**
   * May give nothing, for want of a total: the row then shows the plain label with the text for
   * the prevailing market price.
   */
  protected readonly totalFact = totalFact;
  /**
   * Chooses the text for an order that is neither filled nor failed: Txt_Waits with the order's
   * validity date, or else Txt_Taken.
   */
  protected readonly waitsForPrice = waitsForPrice;
  /**
   * Shared with the review screen and not a copy, so what is shown here is the state of the road
   * itself.
   */
  protected readonly order = purchaseRoad.state;
  /**
   * Read once when the screen is built. The button follows this field and not the store, so
   * navigateToFR has to set it to false itself.
   */
  protected isChallenge = this.store.getCustStore('investmentSelectorICFlow') === 'IC';

  constructor() {
    // tradeTags injects its services, so it must be called while the screen is being constructed
    // and not from a later event.
    tradeTags().open('trade-now-700');
  }

  protected tradeAnother(): void {
    // The state of the search outlives this screen. Without this line the words of the last search
    // would still be there when the search opens again.
    searchRoad.state.typed = '';
    this.animation.routingService('backward', '', steps.find);
  }

  /** The phone's investment selector goes on with him. A second order doesn't lead there again. */
  protected navigateToFR(): void {
    // Both values are read before endChallenge gets the store, so that the call to the phone has
    // them whatever is cleared there.
    const contextId = this.store.getCustStore('investmentSelectorICContextId');
    const relayState = this.store.getCustStore('actionChallengeRelayStateForDashboard');
    endChallenge(this.store);
    // Takes the button away, so that coming back from the phone to this screen doesn't offer the
    // same step twice.
    this.isChallenge = false;
    this.phone.callTQLMF({ flow: 'IC', contextId, relayState });
  }
}
