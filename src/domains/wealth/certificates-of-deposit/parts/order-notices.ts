import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Output } from '@angular/core';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AppStore } from '#core/stores/app-store';
import { VcStatusSheet } from '../../shared/vc-status-sheet';
import { type VcNotice, vcValidationCheck } from '../../shared/vc-validation';
import { showDate } from '../facts';
import type { ReviewedCertificateOrder } from '../records';
import { certificateRoad } from '../road';
import { loadTexts } from '../texts';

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
        (yes)="declareTopUp()"
        (no)="stop()"
      />
      <zorv-bottomsheet [status]="notice === 'concentration'" (resetContent)="stop()">
        <h2>{{ texts.Hdr_Concentration }}</h2>
        <p>{{ texts.Txt_Concentration }}</p>
        @for (item of order.concentrationCheckResult; track item.category) {
          <div list-row icon="warning">
            {{ texts.Categories[item.category] }}
            <small>{{ texts.Lbl_Threshold }}: {{ item.thresholdAdjustmentAmount }}%</small>
            <small [class.over]="item.categoryResult === 'F'"
              >{{ texts.Lbl_ActualThreshold }}: {{ item.concentration }}%</small
            >
          </div>
        }
        @if (order.liquidNetWorthInfo; as least) {
          <zorv-label-value
            [labelValue]="texts.Lbl_MinLNW"
            [contentValue]="utils.formatCurrencyHelper(least.currencyCode, least.liquidNetWorth)"
          />
        }
        <zorv-button [text]="texts.Btn_Proceed" (onTapEmitter)="next()" />
        <zorv-button quiet [text]="texts.Btn_Back" (onTapEmitter)="stop()" />
      </zorv-bottomsheet>
    }
    <retail-vc-validation
      [showVcStatusDrawer]="notice === 'care' ? care : undefined"
      (closeVcValidationPopUp)="stop()"
      (proceedNextEmitter)="next()"
    />
  `,
  styles: `
    .over {
      color: var(--bad);
    }
  `,
})
export class OrderNotices {
  private readonly isCareAsked =
    inject(AppStore).getGlobalConfig().functionsEligible.ecd?.isVCRestulSupported === true;
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('notices');
  /** Stays while the last sheet sinks. */
  protected order?: ReviewedCertificateOrder;
  protected care?: VcNotice;
  protected notice?: Notice;
  private queue: readonly Notice[] = [];

  /** He has heard them all, or there was none. */
  @Output() readonly passed = new EventEmitter<void>();

  begin(order: ReviewedCertificateOrder): void {
    this.order = order;
    this.care = this.isCareAsked ? vcValidationCheck('others', 'BUY', order.vcStatus) : undefined;
    const due: Readonly<Record<Notice, boolean>> = {
      topUp: order.topUpAmount !== undefined,
      concentration: order.concentrationCheckResult.length > 0,
      care: this.care !== undefined,
    };
    this.queue = (Object.keys(due) as Notice[]).filter((one) => due[one]);
    this.next();
  }

  protected next(): void {
    [this.notice, ...this.queue] = this.queue;
    if (!this.notice) this.passed.emit();
  }

  /** Back to his order. */
  protected stop(): void {
    this.notice = undefined;
    this.queue = [];
  }

  protected declareTopUp(): void {
    certificateRoad.state.order.topUpDeclared = true;
    this.next();
  }

  protected lack(order: ReviewedCertificateOrder, text: string): string {
    return fillIn(text, {
      amount: this.utils.formatCurrencyHelper(order.settlmentAmountCurrencyCode, order.topUpAmount),
      account: order.settlementAccount.displayAccountName,
      date: showDate(order.valueDate),
    });
  }
}
