/*
 * Asks for the reference under which the chosen company knows the customer. The field works on a
 * copy, and only Next writes it to the shared entries, together with the company's name, before
 * the review opens. Next stays disabled until isReference accepts the text.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { isReference } from '../instructions';
import { CheckedField } from '../parts/checked-field';
import { eddaRoad, steps } from '../road';
import { loadTexts } from '../texts';

/** By what the chosen company knows the customer. */
@Component({
  selector: 'edda-merchant-reference',
  imports: [AsyncPipe, controls, CheckedField],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="merchant?.merchantName ?? ''" />
        <main class="page-body">
          <checked-field
            [label]="texts.Lbl_eDDA_BankSetup_200_Reference"
            [hint]="texts.Txt_eDDA_BankSetup_200_Reference"
            [checksCharacters]="true"
            [(text)]="refrenceNo"
          />
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Btn_eDDA_BankSetup_200_Next"
            [disabled]="!isReference(refrenceNo, rules)"
            (onTapEmitter)="goNext()"
          />
        </div>
      </zorv-page>
    }
  `,
})
export class MerchantReference {
  private readonly animation = inject(AnimationService);

  protected readonly texts$ = loadTexts('edda_banksetup_200');
  protected readonly isReference = isReference;
  /**
   * Whether the characters are checked depends on a feature rule, read once here and handed to
   * isReference at each check.
   */
  protected readonly rules = {
    checksInput: inject(CommonService).getFeatureRuleByKey('enableEDDAInputValidation'),
  };
  protected readonly merchant = eddaRoad.state.merchant;
  /**
   * Starts from an earlier entry, so he finds it on his return. Choosing another company has reset
   * the entries by then.
   */
  protected refrenceNo = eddaRoad.state.entries.refNumber;

  protected goNext(): void {
    const { entries } = eddaRoad.state;
    // Spaces around it are dropped: " A123 " is kept as "A123".
    entries.refNumber = this.refrenceNo.trim();
    // The review and outcome screens show the payee from this entry, not from state.merchant.
    entries.payeeMarchantName = this.merchant?.merchantName ?? '';
    this.animation.routingService('forward', '', steps.review);
  }
}
