/*
 * Takes the customer through the notices due between an order and its review, one sheet at a time.
 * `begin` works out from the bank's answer which notices are due and queues them, and `next` opens
 * the first one left, or emits `passed` once the queue is empty. In the template, going on from a
 * sheet calls `next`, while turning back calls `stop`, which empties the queue without emitting.
 * The parent therefore goes on to the review only when it hears `passed`.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Output } from '@angular/core';
import { type Decimal, showPercent } from '#base/money';
import { accountLabel, fillIn } from '#base/text';
import { lookUp } from '#base/words';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AppStore } from '#core/stores/app-store';
import { VcStatusSheet } from '../../shared/vc-status-sheet';
import { type VcNotice, vcValidationCheck } from '../../shared/vc-validation';
import { inCurrency, showDate } from '../facts';
import type { ReviewedCertificateOrder } from '../records';
import { certificateRoad } from '../road';
import { loadTexts } from '../texts';

/** By the bank's codes. */
const categories = {
  '1': { threshold: 'Txt_SingleProdConc_Threshold', actual: 'Txt_SingleProdConc_ActualThreshold' },
  '2': { threshold: 'Txt_ProdCatConc_Threshold', actual: 'Txt_ProdCatConc_ActualThreshold' },
  '3': { threshold: 'Txt_IssuerCatConc_Threshold', actual: 'Txt_IssuerCatConc_ActualThreshold' },
} as const;

/**
 * The sheets don't open in the order of this union, but in that of the keys of `due` in `begin`.
 */
type Notice = 'topUp' | 'concentration' | 'care';

/** What the customer hears between his order and its review: `begin` with what the bank has made of the order. */
@Component({
  selector: 'order-notices',
  imports: [AsyncPipe, controls, VcStatusSheet],
  template: `
    @let texts = texts$ | async;
    @if (order && texts) {
      <question-sheet
        [status]="notice === 'topUp'"
        [title]="texts.Hdr_TopUp"
        [text]="lack(order, texts.Txt_TopUp)"
        [yesText]="texts.Btn_TopUp"
        [noText]="texts.Btn_Back"
        (yes)="next()"
        (no)="stop()"
      />
      <zorv-bottomsheet [status]="notice === 'concentration'" (resetContent)="stop()">
        <h2>{{ texts.Hdr_Concentration }}</h2>
        <p>{{ texts.Txt_Concentration }}</p>
        @for (item of order.concentrationItems; track item.categoryCode) {
          <div list-row icon="warning">
            @if (lookUp(categories, item.categoryCode, undefined); as category) {
              {{ texts[category.threshold] }}: {{ percent(item.thresholdAdjustmentAmount) }}
              <small>{{ texts[category.actual] }}: {{ percent(item.concentration) }}</small>
            } @else {
              {{ percent(item.concentration) }}
            }
          </div>
        }
        @if (order.liquidNetWorthInfo; as least) {
          <zorv-label-value
            [labelValue]="texts.Txt_ConcChk_MinLNW"
            [contentValue]="inCurrency(least.currencyCode, least.liquidNetWorth, utils)"
          />
        }
        <zorv-button quiet [text]="texts.Btn_Proceed" (onTapEmitter)="next()" />
        <zorv-button [text]="texts.Btn_Back" (onTapEmitter)="stop()" />
      </zorv-bottomsheet>
    }
    <retail-vc-validation
      [showVcStatusDrawer]="notice === 'care' ? care : undefined"
      (closeVcValidationPopUp)="stop()"
      (proceedNextEmitter)="next()"
    />
  `,
})
export class OrderNotices {
  /**
   * Read once, when the component is made. Anything but exactly `true`, a missing `ecd` included,
   * means that `begin` never makes a care notice.
   */
  private readonly isCareAsked =
    inject(AppStore).getGlobalConfig().functionsEligible.ecd?.isVCRestulSupported === true;
  protected readonly utils = inject(AppUtils);
  protected readonly categories = categories;
  protected readonly inCurrency = inCurrency;
  protected readonly lookUp = lookUp;
  protected readonly percent = (share?: Decimal) => showPercent(share, this.utils.format);
  protected readonly texts$ = loadTexts();
  /** Stays while the last sheet sinks. */
  protected order?: ReviewedCertificateOrder;
  /**
   * Worked out in `begin`, but handed to the drawer only while `notice` is "care", so that the
   * sheets before it come first.
   */
  protected care?: VcNotice;
  /**
   * Names the one sheet that is open. Undefined: none is.
   */
  protected notice?: Notice;
  private queue: readonly Notice[] = [];

  /** He has heard them all, or there was none. */
  @Output() readonly passed = new EventEmitter<void>();

  /**
   * Each call starts over and replaces whatever was queued before. When nothing is due, `passed`
   * is emitted before this returns, so the parent has to be listening already.
   */
  begin(order: ReviewedCertificateOrder): void {
    this.order = order;
    this.care = this.isCareAsked ? vcValidationCheck('others', 'BUY', order.vcStatus) : undefined;
    // The order of these keys is the order of the sheets, as an object keeps its textual keys in
    // the order they were written. A missing `topUpAmount` becomes NaN, which isn't above 0, so no
    // sheet asks for it.
    const due: Readonly<Record<Notice, boolean>> = {
      topUp: Number(order.topUpAmount) > 0,
      concentration: order.concentrationItems.length > 0,
      care: this.care !== undefined,
    };
    // With a lack of 500, no concentration items and a care notice, this leaves "topUp" and
    // "care".
    this.queue = (Object.keys(due) as Notice[]).filter((one) => due[one]);
    this.next();
  }

  protected next(): void {
    // Takes the first notice and keeps the rest. From "topUp" and "care", the first call opens
    // "topUp", the second "care"; the third finds nothing, so `notice` becomes undefined, which
    // closes the last sheet, and `passed` is emitted.
    [this.notice, ...this.queue] = this.queue;
    if (!this.notice) this.passed.emit();
  }

  /** Back to his order. */
  protected stop(): void {
    this.notice = undefined;
    this.queue = [];
  }

  /**
   * The account comes from the order on the road, as the one in the bank's answer has only a
   * number to display, and no currency.
   */
  protected lack(order: ReviewedCertificateOrder, text: string): string {
    // He pays it in where it is taken from, in that account's currency.
    const { settlementAccount } = certificateRoad.state.order;
    return fillIn(text, {
      amount: inCurrency(settlementAccount?.currencyCode, order.topUpAmount, this.utils),
      account: accountLabel(settlementAccount),
      date: showDate(order.valueDate),
    });
  }
}
