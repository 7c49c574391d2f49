import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { accountLabel } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import type { PricedOrder } from '../../shared/fund-draft';
import type { SettlementAccount } from '../../shared/fund-records';
import { loadTexts } from '../texts';

/** Who pays for each half of an order that the bank doesn't price, as the account that is to pay has too little. */
@Component({
  selector: 'payer-choice',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <div class="card">
        @for (half of halves; track half.payer) {
          <choice-row
            [label]="texts[half.label]"
            [options]="half.rows"
            [chosen]="half.chosen"
            (chosenChange)="half.chosen = $event; order[half.payer] = $event.account"
          />
        }
      </div>
    }
  `,
})
export class PayerChoice {
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('payerChoice');
  protected order!: PricedOrder;
  protected halves: ReturnType<typeof this.halvesOf> = [];

  @Input({ required: true }) set of(order: PricedOrder) {
    this.order = order;
    this.halves = this.halvesOf(order);
  }

  private halvesOf(order: PricedOrder) {
    const halves = [
      { payer: 'settlementAccount', label: 'Lbl_Once', accounts: order.settlementAccounts },
      { payer: 'rspSettlementAccount', label: 'Lbl_Monthly', accounts: order.rspSettlementAccounts },
    ] as const;
    return halves.flatMap(({ payer, label, accounts }) => {
      const rows = accounts.map((account) => this.rowOf(account));
      const chosen = rows.find(({ account }) => account.accountId === order[payer]?.accountId);
      return chosen ? { payer, label, rows, chosen } : [];
    });
  }

  private readonly rowOf = (account: SettlementAccount) => ({
    label: accountLabel(account),
    note: this.utils.formatCurrencyHelper(account.currencyCode, account.availableBalance),
    account,
  });
}
