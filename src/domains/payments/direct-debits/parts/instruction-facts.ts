/*
 * Shows one direct debit as a card of labels and values, once both sets of texts are there. The
 * payee's bank, its account number and the frequency have a row only if there is something to
 * show, and the expiry date is left out for a cancelled one. The component changes nothing and
 * calls no bank service: what it shows comes from `of`, and the texts and helpers only put it into
 * words.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { lookUp } from '#base/words';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { dayText, type InstructionDetails, never } from '../instructions';
import { loadTexts } from '../texts';

/** Who collects what from where, and until when. */
@Component({
  selector: 'instruction-facts',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (words$ | async; as words) {
        <div class="card">
          <zorv-label-value
            [labelValue]="texts.Lbl_eDDA_ViewDetail_110_Payee"
            [contentValue]="of.beneficiaryName"
          />
          @if (of.beneficiaryBankName) {
            <zorv-label-value
              [labelValue]="texts.Lbl_eDDA_ViewDetail_110_Bank"
              [contentValue]="of.beneficiaryBankName"
            />
          }
          @if (of.externalBeneficiaryAccountNo) {
            <zorv-label-value
              [labelValue]="texts.Lbl_eDDA_ViewDetail_110_Account"
              [contentValue]="of.externalBeneficiaryAccountNo"
            />
          }
          <zorv-label-value
            [labelValue]="texts.Lbl_eDDA_ViewDetail_110_Reference"
            [contentValue]="of.ddaReferenceNo"
          />
          <zorv-label-value
            [labelValue]="texts.Lbl_eDDA_ViewDetail_110_From"
            [contentValue]="of.sourceOfFundAccountTitle + ' ' + of.accountNo"
          />
          <zorv-label-value [labelValue]="texts.Lbl_eDDA_ViewDetail_110_Amount" [contentValue]="amount" />
          @if (lookUp(words.Txt_Frequencies, of.standingInstructionFrequencyCode, ''); as frequency) {
            <zorv-label-value
              [labelValue]="texts.Lbl_eDDA_ViewDetail_110_Frequency"
              [contentValue]="frequency"
            />
          }
          <zorv-label-value
            [labelValue]="texts.Lbl_eDDA_ViewDetail_110_Since"
            [contentValue]="dayText(of.creationDate)"
          />
          @if (of.standingInstructionStatusCode !== 'C') {
            <zorv-label-value
              [labelValue]="texts.Lbl_eDDA_ViewDetail_110_Expirydate"
              [contentValue]="
                of.standingInstructionExpiryDate === never
                  ? texts.Txt_eDDA_ViewDetail_110_Never
                  : dayText(of.standingInstructionExpiryDate)
              "
            />
          }
        </div>
      }
    }
  `,
})
export class InstructionFacts {
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('edda_viewdetail_110');
  /**
   * Holds the words for the frequencies, apart from the labels of the card.
   */
  protected readonly words$ = loadTexts('edda_words');
  /**
   * A template sees only the members of its class, hence this field and the two after it. An
   * expiry date equal to '9999-12-31' is shown as a text instead of a date; any other goes through
   * `dayText`.
   */
  protected readonly never = never;
  protected readonly lookUp = lookUp;
  protected readonly dayText = dayText;
  /**
   * Has no value until the parent's binding is set, so it can't be read in a field initializer or
   * the constructor.
   */
  @Input({ required: true }) of!: InstructionDetails;

  /**
   * Worked out anew each time the template is checked, so it follows when the parent passes other
   * details. Either part may be undefined and is handed to the formatter as it is.
   */
  protected get amount(): string {
    const { standingInstructionAmountCurrencyCode, standingInstructionAmount } = this.of;
    return this.utils.formatCurrencyHelper(standingInstructionAmountCurrencyCode, standingInstructionAmount);
  }
}
