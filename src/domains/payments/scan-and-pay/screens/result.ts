import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import type { Decimal } from '#base/money';
import { fillInName } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { paymentOrigin } from '../../shared/origin';
import { totalOf } from '../code';
import { scanRoad } from '../road';
import { loadTexts } from '../texts';

/** What has been paid to a shop, or sent to a person. */
@Component({
  selector: 'code-paid',
  imports: [AsyncPipe, controls],
  template: `
    @if (code && sent && (texts$ | async); as texts) {
      <zorv-page>
        <main class="page-body">
          @let paid = { name: code.merchantName, amount: money(totalOf(sent)) };
          <result-message
            [title]="fillInName(code.isPropmaPaySetup ? texts.Hdr_Sent : texts.Hdr_Paid, paid)"
            [text]="code.isPropmaPaySetup ? texts.Txt_Sent : ''"
          />
          <div class="card">
            @if (!code.isPropmaPaySetup) {
              <zorv-label-value [labelValue]="texts.Lbl_To" [contentValue]="code.merchantName" />
              @if (code.billerAccNo) {
                <zorv-label-value [labelValue]="texts.Lbl_BillAccount" [contentValue]="code.billerAccNo" />
              }
              @if (+sent.tip) {
                <zorv-label-value
                  [labelValue]="code.tipReadOnly ? texts.Lbl_TipIncluded : texts.Lbl_Tip"
                  [contentValue]="money(sent.tip)"
                />
              }
            }
            <zorv-label-value
              [labelValue]="texts.Lbl_From"
              [contentValue]="sent.source.accountName + ' ' + sent.source.accountNumber"
            />
            <zorv-label-value
              [labelValue]="texts.Lbl_ScanAndPayBillReviewAvailableCredit"
              [contentValue]="receipt?.available && money(receipt?.available)"
            />
            <zorv-label-value
              [labelValue]="texts.Lbl_Reference"
              [contentValue]="receipt?.transactionReferenceId"
            />
          </div>
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_ScanAndPayBillConfDone" (onTapEmitter)="wayBack.leave(origin)" />
        </div>
      </zorv-page>
    }
  `,
})
export class CodePaid {
  private readonly utils = inject(AppUtils);
  readonly wayBack = inject(WayBack);

  readonly texts$ = loadTexts('ScanAndPay700');
  readonly fillInName = fillInName;
  readonly totalOf = totalOf;
  readonly code = scanRoad.state.scannedQRCode;
  readonly sent = scanRoad.state.sent;
  readonly receipt = scanRoad.state.payment.reply;
  readonly origin = paymentOrigin();

  money(amount?: Decimal): string {
    return this.utils.formatCurrencyHelper(this.code?.currencyCode, amount);
  }
}
