import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { screenSubmission } from '#core/step-up/submission';
import type { FundAccount } from '../../shared/fund-records';
import { BondAccounts } from '../bond-accounts';
import { orderTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** The form W-8BEN, with which a customer declares that he pays no taxes in the United States. */
@Component({
  selector: 'tax-form-sheet',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-bottomsheet [status]="status" (resetContent)="closed.emit()">
        <h2>{{ texts.Hdr_Form }}</h2>
        <p>{{ texts.Txt_Why }}</p>
        <p>{{ texts.Txt_Declaration }}</p>
        <notice-box kind="bad" [text]="error" />
        <zorv-button [text]="texts.Btn_Sign" [spinnerBtn]="form.isBusy" (onTapEmitter)="sign(texts)" />
        <zorv-button
          quiet
          [text]="texts.Btn_Later"
          [disabled]="form.isBusy"
          (onTapEmitter)="tags.tap('signLater'); later.emit()"
        />
      </zorv-bottomsheet>
    }
  `,
})
export class TaxFormSheet {
  private readonly accounts = inject(BondAccounts);
  protected readonly tags = orderTags();
  protected readonly texts$ = loadTexts('eBondsTaxForm');
  protected readonly form = screenSubmission<readonly FundAccount[]>();
  protected error = '';

  @Input() status = false;
  /** With the accounts that have waited for it. */
  @Output() readonly signed = new EventEmitter<readonly FundAccount[]>();
  /** He wants to go on without it. */
  @Output() readonly later = new EventEmitter<void>();
  @Output() readonly closed = new EventEmitter<void>();

  protected sign(texts: Texts['eBondsTaxForm']): void {
    this.tags.tap('sign');
    this.error = '';
    this.form.send(this.accounts.signTaxForm(texts.Txt_WhereToLook)).subscribe((outcome) => {
      if (outcome.kind === 'done') this.signed.emit(outcome.reply);
      // No account shows whether it has arrived. Signed twice, it counts once.
      if (outcome.kind === 'unknown') this.form.renew();
      if (outcome.kind === 'refused') this.error = reasonIn(outcome.why, texts) ?? texts.Err_Sign;
    });
  }
}
