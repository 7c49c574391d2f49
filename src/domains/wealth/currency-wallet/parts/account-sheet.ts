/*
 * Shows a bottom sheet with a row for each account and hands the tapped one to the parent. One
 * input both opens the sheet and fills it: a list opens it, undefined shuts it. Taps and
 * dismissals only go out as events, so the parent has to change the input before the sheet closes.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { fillInName } from '#base/text';
import type { WalletAccount } from '../../shared/wallet-api';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { loadTexts } from '../texts';

/** From which of several accounts in one currency the card is to pay. It is open while there is a choice. */
@Component({
  selector: 'nwallet-enrollment-200',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-bottomsheet [status]="isOpen" (resetContent)="backButtonClicked.emit()">
        <h2>{{ fillInName(texts.Hdr_Account, { currency: accounts[0]?.currencyCode }) }}</h2>
        <p>{{ texts.Txt_Account }}</p>
        <div class="card">
          @for (account of accounts; track account.accountId) {
            <button type="button" list-row (click)="closeAccountSelection.emit(account)">
              {{ account.accountName }}
              <small>{{ account.displayAccountNumber }}</small>
              <strong end>{{ money(account.currencyCode, account.accountBalance) }}</strong>
            </button>
          }
        </div>
      </zorv-bottomsheet>
    }
  `,
})
export class WalletAccountSelectionComponent {
  protected readonly texts$ = loadTexts('sheets');
  /**
   * The template calls it as a member of this component, so the helper can't count on AppUtils
   * being its `this`.
   */
  protected readonly money = inject(AppUtils).formatCurrencyHelper;
  protected readonly fillInName = fillInName;
  protected isOpen = false;
  /** They stay while the sheet sinks. */
  protected accounts: readonly WalletAccount[] = [];

  /**
   * Only undefined closes. An empty list would open a sheet without rows, and with no currency to
   * fill into the heading.
   */
  @Input() set multipleFCYAccountList(accounts: readonly WalletAccount[] | undefined) {
    this.isOpen = accounts !== undefined;
    this.accounts = accounts ?? this.accounts;
  }

  @Output() readonly closeAccountSelection = new EventEmitter<WalletAccount>();
  /**
   * Comes from the sheet's resetContent. The enrolment page answers by setting its list to
   * undefined.
   */
  @Output() readonly backButtonClicked = new EventEmitter<void>();
}
