/*
 * Shows a row that tells whether the offer is used for an order, and a sheet in which the customer
 * decides. The order itself isn't changed here: applyPromo sends the wish to the page, and the row
 * follows promoStatusFlag on the order that the page passes in. Only the open state of the sheet
 * is kept here.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import type { PricedOrder } from '../../shared/fund-draft';
import { canUseOffer, isOffered, offerFor } from '../../shared/fund-purchase';
import { loadTexts } from '../texts';

/** Whether the customer uses his offer for this order. It shows once an amount can have it. */
@Component({
  selector: 'offer-choice',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (canUseOffer(order)) {
        <div class="card">
          <button type="button" list-row icon="offer" (click)="isOpen = true">
            {{ isForPlan ? texts.Txt_MFTradeRecap_RSPPromo : texts.Txt_MFTradeRecap_Promo }}
            @if (order.promoStatusFlag) {
              <small>{{
                isForPlan ? texts.Txt_MFTradeRecap_RSPPromoText : texts.Txt_MFTradeRecap_PromoText
              }}</small>
            } @else {
              <small>{{ texts.Txt_PromoLater }}</small>
            }
          </button>
          <zorv-bottomsheet [status]="isOpen" (resetContent)="isOpen = false">
            <h2>{{ texts.Txt_MFTradeRecap_Promo }}</h2>
            <p>{{ texts.Txt_PromoOnce }}</p>
            <zorv-button [text]="texts.Link_MFPromoCode_ApplyNow" (onTapEmitter)="applyPromo(true)" />
            <zorv-button quiet [text]="texts.Link_MFPromoCode_UseLater" (onTapEmitter)="applyPromo(false)" />
          </zorv-bottomsheet>
        </div>
      }
    }
  `,
  styles: ':host { display: contents; }',
})
export class OfferChoice {
  protected readonly texts$ = loadTexts('offerChoice');
  protected readonly canUseOffer = canUseOffer;
  protected isOpen = false;

  @Input({ required: true }) order!: PricedOrder;
  /** He wants it now, and not later. */
  @Output() readonly applied = new EventEmitter<boolean>();

  /** Only the savings plan can have it. */
  protected get isForPlan(): boolean {
    // Only the single amount is tested. The getter is read inside the canUseOffer block, so if the
    // single amount doesn't qualify, the offer is taken to be the plan's. Where both halves
    // qualify, the texts for the single order win.
    const { fund, once } = this.order;
    return !isOffered(fund && offerFor(fund, 'once'), once.amount);
  }

  /**
   * Both buttons end here, with true for now and false for later. Closing the sheet by its own
   * means emits nothing, so the earlier choice stands.
   */
  protected applyPromo(isWanted: boolean): void {
    this.isOpen = false;
    this.applied.emit(isWanted);
  }
}
