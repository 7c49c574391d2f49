/*
 * Lists the accounts that the customer's cards with a wallet draw on, with their balances. The
 * cards come from the wallet service and are cut down to one flat list of accounts before the
 * template sees them. Loading holds the outcome: the template shows the rows once there is a
 * value, and a waiting or failure state until then.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { map } from 'rxjs';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { flagOf } from '../../shared/flags';
import { loadTexts } from '../texts';
import { NwalletApiService, hasWallet, linkedTo } from '../wallets';

/** How much the customer's cards can spend in each currency. */
@Component({
  selector: 'wallet-balances',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          @if (accounts.value; as list) {
            <div class="card" [attr.aria-label]="texts.Lbl_CurrencyManager">
              @for (account of list; track account.accountId) {
                <div list-row>
                  <span aria-hidden="true">{{ flagOf(account.currencyCode) }}</span>
                  {{ account.currencyCode }}
                  <small>{{ account.accountName }} {{ account.displayAccountNumber }}</small>
                  <strong end>{{ money(account.currencyCode, account.accountBalance) }}</strong>
                </div>
              } @empty {
                <p class="empty-list">{{ texts.Txt_None }}</p>
              }
            </div>
          } @else {
            <loading-state [of]="accounts" [failure]="texts.Err_Load" />
          }
        </main>
      </zorv-page>
    }
  `,
})
export class WalletBalancesComponent {
  private readonly wallets = inject(NwalletApiService);
  protected readonly money = inject(AppUtils).formatCurrencyHelper;
  protected readonly flagOf = flagOf;
  protected readonly texts$ = loadTexts('balances100');
  protected readonly accounts = new Loading(() =>
    this.wallets.cards().pipe(
      // Several cards may draw on one account.
      map((cards) => {
        // Where no card has a wallet the result is an empty list. That is still truthy, so
        // Txt_None shows and not the loading state.
        const withWallet = cards.filter(hasWallet);
        // Such a card would otherwise add too few accounts, and the list would look complete. The
        // throw fails the whole load, even if the other cards are fully known.
        if (withWallet.some((card) => !card.areAccountsTold)) throw new Error('Nobody knows all accounts');
        const all = withWallet.flatMap(linkedTo);
        // Keyed by accountId, a repeated account keeps its first place but takes the last value:
        // A, B from one card and A, C from another give A, B, C, with A as the second card has it.
        return [...new Map(all.map((account) => [account.accountId, account])).values()];
      }),
    ),
  );
}
