/*
 * Offers the accounts that can pay for each half, with their available balances. Setting `of`
 * builds the rows, and a tap marks the row in `halves` and then hands the new payer to
 * `changeOrder`; no output is emitted, so a parent learns of it through the order alone.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { accountLabel } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { changeOrder, type PricedOrder } from '../../shared/fund-draft';
import type { SettlementAccount } from '../../shared/fund-records';
import { type Half, halvesOf } from '../../shared/investment-methods';
import { loadTexts } from '../texts';

/** Who pays for each half of an order that the bank doesn't price, as the account that is to pay has too little. */
@Component({
  selector: 'payer-choice',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <div class="card">
        @for (one of halves; track one.half) {
          <choice-row
            [label]="one.half === 'once' ? texts.Lbl_Once : texts.Lbl_Monthly"
            [options]="one.rows"
            [chosen]="one.chosen"
            (chosenChange)="one.chosen = $event; choose(one.half, $event.account)"
          />
        }
      </div>
    }
  `,
})
export class PayerChoice {
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('payerChoice');
  /**
   * Kept from the setter, since `choose` needs the same order that the rows were built from.
   */
  private order!: PricedOrder;
  protected halves: ReturnType<typeof this.rowsFor> = [];

  @Input({ required: true }) set of(order: PricedOrder) {
    this.order = order;
    this.halves = this.rowsFor(order);
  }

  private rowsFor(order: PricedOrder) {
    // An empty array vanishes in `flatMap`, so a half without a payer, or whose payer is not among
    // its `payers`, gets no row.
    return halvesOf('both').flatMap((half) => {
      const { payers, payer } = order[half];
      const rows = payers.map((account) => this.rowOf(account));
      // Compared by id, as the payer may be another object than its entry in `payers`. The result
      // is itself one of `rows`.
      const chosen = rows.find(({ account }) => account.accountId === payer?.accountId);
      return chosen ? { half, rows, chosen } : [];
    });
  }

  protected choose(half: Half, payer: SettlementAccount): void {
    changeOrder(this.order, { [half]: { payer } });
  }

  private readonly rowOf = (account: SettlementAccount) => ({
    label: accountLabel(account),
    note: this.utils.formatCurrencyHelper(account.currencyCode, account.availableBalance),
    account,
  });
}
