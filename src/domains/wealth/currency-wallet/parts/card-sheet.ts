/*
 * Shows a bottom sheet of cards, with the accounts behind them, and hands the tapped card to the
 * parent. Opening and content are separate inputs, and nothing in here changes isOpen, so the
 * parent must shut the sheet on either event. The balance in a row is that of the card's primary
 * account, or of the one that ownAccount finds where no primary is told.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import type { WalletCard } from '../../shared/wallet-api';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { loadTexts } from '../texts';
import { drawnOnBy, ownAccount } from '../wallets';

/** Which of several debit cards it is about. */
@Component({
  selector: 'card-sheet',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-bottomsheet [status]="isOpen" (resetContent)="closed.emit()">
        <h2>{{ texts.Hdr_nWallet_multiDC }}</h2>
        <div class="card">
          @for (card of cards; track card.cardId) {
            <button type="button" list-row icon="card" (click)="chosen.emit(card)">
              {{ texts.Lbl_Card }} {{ card.displayCardNumber }}
              @if (card.primary ?? ownAccount(card); as own) {
                <small>
                  {{ texts.lbl_nWalletMultiDC_primaryAccount }}: {{ own.accountName }}
                  {{ own.displayAccountNumber }}
                </small>
                <small>
                  {{ texts.lbl_nWalletMultiDC_avblBal }}: {{ money(own.currencyCode, own.accountBalance) }}
                </small>
              }
              @for (account of drawnOnBy(card); track account.accountId) {
                <small>
                  {{ account.currencyCode }} {{ account.accountName }} {{ texts.Lbl_nWalletMultiDC_account }}
                  {{ account.displayAccountNumber }}
                </small>
              }
            </button>
          }
        </div>
      </zorv-bottomsheet>
    }
  `,
})
export class CardSheet {
  protected readonly texts$ = loadTexts('sheets');
  protected readonly money = inject(AppUtils).formatCurrencyHelper;
  /**
   * A template reaches only members of its component, so the imported functions are made fields.
   */
  protected readonly drawnOnBy = drawnOnBy;
  protected readonly ownAccount = ownAccount;

  @Input() isOpen = false;
  /**
   * May be empty while the sheet is shut: the enrolment page passes its free cards at all times.
   */
  @Input({ required: true }) cards!: readonly WalletCard[];
  @Output() readonly chosen = new EventEmitter<WalletCard>();
  /**
   * The parent must set isOpen to false on this. If it stayed true, a later true would be no
   * change, and the binding would not set the input again.
   */
  @Output() readonly closed = new EventEmitter<void>();
}
