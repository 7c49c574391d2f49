/*
 * Shows the finished withdrawal, with a sentence about the money and the machine and a card with
 * account and reference. The receipt and the amount are taken from the cash road once, when the
 * screen is built, so the withdrawal must have been answered by then. Without a reply the page
 * stays blank. The button leaves for the place where the payment began.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { joined } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { paymentOrigin } from '../../shared/origin';
import { nameOf } from '../../shared/paying-accounts';
import { cashRoad, type Receipt } from '../road';
import { loadTexts, type Texts } from '../texts';

/** The machine pays out. */
@Component({
  selector: 'cash-paid-out',
  imports: [AsyncPipe, controls],
  template: `
    @if (receipt && (texts$ | async); as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message [title]="texts.Hdr_Confirm" [text]="successInfo(texts)" />
          <div class="card">
            <zorv-label-value [labelValue]="texts.Lbl_From" [contentValue]="receipt.sourceAccountName" />
            <zorv-label-value
              [labelValue]="texts.Lbl_Reference"
              [contentValue]="receipt.transactionReferenceId"
            />
          </div>
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="wayBack.leave(origin)" />
        </div>
      </zorv-page>
    }
  `,
})
export class JetcoCWConfirm700Component {
  private readonly utils = inject(AppUtils);
  readonly wayBack = inject(WayBack);
  readonly origin = paymentOrigin();
  readonly texts$ = loadTexts('JetcoCW_Confirm_700');
  /**
   * Put together once, so it doesn't follow later changes of the road's state.
   */
  readonly receipt = this.paidOut();
  /** The notes are the market's, whatever money the account holds. */
  private readonly amount = this.utils.formatCurrencyHelper(
    this.utils.getLocalCurrency(),
    cashRoad.state.sent?.amount,
  );

  /** Some markets begin with the machine, all others with the money. */
  successInfo(texts: Texts['JetcoCW_Confirm_700']): string {
    if (!this.receipt) return '';
    const { atmName, acquirerTerminalId } = this.receipt;
    // This text alone decides the order of the sentence: where it is empty or missing, the money
    // comes first.
    const machineFirst = texts.Lbl_JetcoCW_Confirm_700_WithdrawalCompleteMessage1;
    // In the second form the words before the name and the number depend on them. With a machine
    // name but no terminal number, the sentence ends after the name, and no label is left standing
    // alone.
    return machineFirst
      ? joined(
          ' ',
          machineFirst,
          atmName,
          texts.Lbl_JetcoCW_Confirm_700_WithdrawalCompleteMessage2,
          acquirerTerminalId,
          texts.Lbl_JetcoCW_Confirm_700_WithdrawalCompleteMessage3,
          this.amount,
        )
      : joined(
          ' ',
          texts.Lbl_JetcoCW_Confirm_700_WithdrawalCompleteMessage,
          this.amount,
          atmName && `${texts.Lbl_JetcoCW_Confirm_700_from} ${atmName}`,
          acquirerTerminalId && `${texts.Lbl_JetcoCW_Confirm_700_ATM} ${acquirerTerminalId}`,
        );
  }

  /** What the bank doesn't repeat is as the customer has confirmed it. */
  private paidOut(): Receipt | undefined {
    // The empty default matters: taking the account out of a missing confirmation would throw.
    const { withdrawal, sent: { account } = {}, scanned } = cashRoad.state;
    // Later entries win, so the bank's reply stands last. If the scan says "Central" and the reply
    // names no machine, "Central" stays; if the reply says "Harbour", that is shown. Without a
    // reply the whole result is undefined.
    return (
      withdrawal.reply && {
        ...scanned?.qrSnPResponse,
        sourceAccountName: account && nameOf(account),
        ...withdrawal.reply,
      }
    );
  }
}
