/*
 * Turns the source accounts into options of a choice row, each with a label and a note on what is
 * available. An option carries its account along, so a choice is emitted as the account itself.
 * The parent holds the chosen source and passes it back in.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { isCard, type SourceAccount } from '../sources';
import { loadTexts, type Texts } from '../texts';

/** The account that pays, and the others that could. */
@Component({
  selector: 'source-row',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @let options = rows(texts);
      <choice-row
        [label]="texts.Lbl_From"
        [options]="options"
        [chosen]="options[source ? sources.indexOf(source) : -1]"
        [errorText]="error"
        (chosenChange)="sourceChange.emit($event.account)"
      />
    }
  `,
})
export class SourceRow {
  private readonly utils = inject(AppUtils);
  readonly texts$ = loadTexts('PayBill_300');
  /**
   * The options keep this order and length, so an index into one list fits the other.
   */
  @Input({ required: true }) sources!: readonly SourceAccount[];
  /**
   * Found by identity with indexOf: it must be the very object from sources. For an equal copy, or
   * for undefined, the index is -1 and no option is chosen.
   */
  @Input({ required: true }) source?: SourceAccount;
  @Input() error = '';
  @Output() readonly sourceChange = new EventEmitter<SourceAccount>();

  /**
   * Builds new option objects on every call, which is why the template calls it once and takes the
   * chosen option from that same result.
   */
  rows(texts: Texts['PayBill_300']) {
    return this.sources.map((account) => {
      const {
        productName = '',
        displaySourceAccountNumber,
        sourceAccountCurrencyCode,
        availableBalance,
      } = account;
      // A card's balance is worded as credit, any other account's as money on deposit.
      const available = isCard(account) ? texts.Lbl_AvailableCredit : texts.Lbl_OnDeposit;
      const amount = this.utils.formatWithSign(sourceAccountCurrencyCode, availableBalance);
      return {
        account,
        label: `${productName} ${displaySourceAccountNumber}`,
        note: `${available} ${amount}`,
      };
    });
  }
}
