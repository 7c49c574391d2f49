import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { accountLabel, joined } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import type { Decimal } from '#base/money';
import { NoCardNotice } from '#domains/cards/locked-card/public';
import { availableText, canPay, exceeds, type ScannedCode, zero } from '../code';
import { PayButton } from '../parts/pay-button';
import { scanRoad, steps } from '../road';
import { loadTexts, type Texts } from '../texts';

/** Who is paid, how much, from where, and why. */
@Component({
  selector: 'pay-code',
  imports: [AsyncPipe, controls, NoCardNotice, PayButton],
  template: `
    @if (code && (texts$ | async); as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Pay" (back)="onClickBack()" />
        <main class="page-body">
          <div class="card">
            <zorv-label-value
              [labelValue]="texts.Lbl_ScanAndPayBillReviewTo"
              [contentValue]="joined(', ', code.merchantName, code.merchantCode)"
            />
            @if (code.billerAccNo) {
              <zorv-label-value
                [labelValue]="texts.Lbl_ScanAndPayBillBillAccPolNumber"
                [contentValue]="code.billerAccNo"
              />
            }
            @if (code.refrence2Field) {
              <zorv-label-value [labelValue]="texts.Lbl_Reference2" [contentValue]="code.refrence2Field" />
            }
            @if (code.amount) {
              <zorv-label-value [labelValue]="texts.Lbl_Amount" [contentValue]="money(code.amount)" />
            }
            @if (code.tip && code.tipReadOnly) {
              <zorv-label-value [labelValue]="texts.Lbl_TipIncluded" [contentValue]="money(code.tip)" />
            }
          </div>
          @if (!code.amount) {
            <zorv-textbox
              valueType="amount"
              [labelText]="texts.Lbl_Amount"
              [currencySymbol]="code.currencyCode"
              [value]="amount"
              (onChangeEmitter)="setAmount($event)"
            />
          }
          @if (code.tip && !code.tipReadOnly) {
            <zorv-textbox
              valueType="amount"
              [labelText]="texts.Lbl_Tip"
              [currencySymbol]="code.currencyCode"
              [value]="tip"
              (onChangeEmitter)="setTip($event)"
              (focusInEmitter)="tipFocusIn()"
              (focusOutEmitter)="tipFocusOut()"
            />
          }
          <div class="card">
            @if (sources.length) {
              @let options = sourceRows(texts);
              <choice-row
                [label]="texts.Lbl_From"
                [options]="options"
                [chosen]="options[state.selectedCard]"
                [prompt]="texts.Txt_Choose"
                (chosenChange)="updateSelectedCard($event.index)"
              />
            }
            @if (purposeRows.length) {
              <choice-row
                [label]="texts.Lbl_ScanAndPayBillFieldPurposeOfTransfer"
                [options]="purposeRows"
                [chosen]="selectedPurpose"
                [prompt]="texts.Txt_Choose"
                (chosenChange)="selectedVal($event.label)"
              />
            }
          </div>
          @if (sources.length) {
            <notice-box kind="bad" [text]="exceeds(code, state) ? texts.Err_Exceeds : ''" />
          } @else if (code.isPropmaPaySetup) {
            <notice-box kind="bad" [text]="texts.Txt_NoSource" />
          } @else {
            <no-card-notice [text]="texts.Txt_NoSource" />
          }
        </main>
        <div class="page-actions">
          @if (code.fields.length) {
            <zorv-button
              [text]="texts.Btn_ScanAndPayBillReviewProceed"
              [disabled]="!canPay(code, state)"
              (onTapEmitter)="onClickProceed()"
            />
          } @else {
            <pay-button />
          }
        </div>
      </zorv-page>
    }
  `,
})
export class PayCode {
  private readonly animation = inject(AnimationService);
  private readonly utils = inject(AppUtils);

  readonly texts$ = loadTexts('ScanAndPay300');
  readonly joined = joined;
  readonly canPay = canPay;
  readonly exceeds = exceeds;
  readonly state = scanRoad.state;
  readonly purposeRows = this.code?.purposes.map((label) => ({ label })) ?? [];
  /** Back from the next screen, he finds what he has typed. */
  amount: string = this.state.amount ? this.utils.amountFormatter(this.state.amount) : '';
  tip: string = this.utils.formatAmount(this.state.tip);

  get code(): ScannedCode | undefined {
    return this.state.scannedQRCode;
  }

  get sources() {
    return this.code?.sources ?? [];
  }

  get selectedPurpose() {
    return this.purposeRows.find(({ label }) => label === this.state.selctedPurposeValue);
  }

  readonly money = (amount?: Decimal): string =>
    this.utils.formatCurrencyHelper(this.code?.currencyCode, amount);

  sourceRows({ Lbl_ScanAndPayBillReviewAvailableCredit: available }: Texts['ScanAndPay300']) {
    return this.sources.map((source, index) => ({
      index,
      label: accountLabel(source),
      note: `${available} ${availableText(source, this.money)}`,
    }));
  }

  setAmount(typed: string): void {
    this.amount = typed;
    this.state.amount = this.utils.readTyped(typed);
  }

  /** Without a figure there is no tip. */
  setTip(typed: string): void {
    this.tip = typed;
    this.state.tip = this.utils.readTyped(typed) ?? zero;
  }

  /** Whoever gives a tip doesn't have to remove the zero first. */
  tipFocusIn(): void {
    if (Number(this.state.tip) === 0) this.tip = '';
  }

  tipFocusOut(): void {
    this.tip = this.utils.formatAmount(this.state.tip);
  }

  updateSelectedCard(index: number): void {
    this.state.selectedCard = index;
  }

  selectedVal(purpose: string): void {
    this.state.selctedPurposeValue = purpose;
  }

  onClickProceed(): void {
    // Takes this step's place, so that the way back from the result leads to the scanner.
    this.animation.routingService('forward', '', steps.checkFields, { replaceUrl: true });
  }

  onClickBack(): void {
    this.animation.routingService('backward', '', '');
  }
}
