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
      <button type="button" list-row [disabled]="sources.length < 2" (click)="isChoosing = true">
        <small>{{ texts.Lbl_From }}</small>
        {{ source?.productName }} {{ source?.displaySourceAccountNumber }}
        <small>{{ source && balance(source, texts) }}</small>
        <div class="field-error">{{ error }}</div>
      </button>
      <zorv-bottomsheet [status]="isChoosing" (resetContent)="isChoosing = false">
        <h2>{{ texts.Lbl_From }}</h2>
        <div>
          @for (account of sources; track account.sourceAccountId) {
            <button
              type="button"
              list-row
              [attr.aria-current]="account === source || null"
              (click)="isChoosing = false; sourceChange.emit(account)"
            >
              {{ account.productName }} {{ account.displaySourceAccountNumber }}
              <small>{{ balance(account, texts) }}</small>
            </button>
          }
        </div>
      </zorv-bottomsheet>
    }
  `,
})
export class SourceRow {
  private readonly utils = inject(AppUtils);
  readonly texts$ = loadTexts('PayBill_Sources');
  isChoosing = false;
  @Input({ required: true }) sources!: readonly SourceAccount[];
  @Input({ required: true }) source?: SourceAccount;
  @Input() error = '';
  @Output() readonly sourceChange = new EventEmitter<SourceAccount>();

  balance(account: SourceAccount, texts: Texts['PayBill_Sources']): string {
    const label = isCard(account) ? texts.Lbl_AvailableCredit : texts.Lbl_OnDeposit;
    const amount = this.utils.formatCurrencyHelper(
      account.sourceAccountCurrencyCode,
      account.availableBalance,
    );
    return `${label} ${amount}`;
  }
}
