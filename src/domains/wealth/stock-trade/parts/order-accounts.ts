/*
 * Turns the accounts it is given into rows for two lists, and passes each choice on through an
 * output without keeping it. The parent has to hand the choice back as an input before it shows as
 * chosen. The second list hangs on the first: it offers only the settlement accounts of the
 * account that holds the shares. A notice below takes its text from the component's own state.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, type OnChanges, Output } from '@angular/core';
import { accountLabel } from '#base/text';
import { controls } from '#core/controls/controls';
import type { SelectorRow } from '#core/controls/list-search-selector';
import { AppUtils } from '#core/market/app-utils';
import type { BrokerageAccount, BrokerageSettlementAccount, StockSide } from '../../shared/stock-records';
import { whyNoPayer } from '../payers';
import { loadTexts } from '../texts';

/** Which account holds the shares, and which pays for them or gets the proceeds. */
@Component({
  selector: 'order-accounts',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <div class="card">
        <choice-row
          [label]="texts.Lbl_Account"
          [options]="holders"
          [chosen]="holder"
          (chosenChange)="accountChange.emit($event)"
        />
        <choice-row
          [label]="texts.Lbl_SettlementAccount[side]"
          [options]="payers"
          [chosen]="payer"
          (chosenChange)="settlementAccountChange.emit($event)"
        />
      </div>
      <notice-box kind="warn" [text]="whyNoPayer(this, texts)" />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-4);
    }
  `,
})
export class OrderAccounts implements OnChanges {
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('accounts');
  /**
   * The template can call only what the class holds. It passes the component itself, so the inputs
   * here must keep fitting what this function takes.
   */
  protected readonly whyNoPayer = whyNoPayer;
  protected holders: readonly (BrokerageAccount & SelectorRow)[] = [];
  protected payers: readonly (BrokerageSettlementAccount & SelectorRow)[] = [];
  protected holder?: BrokerageAccount & SelectorRow;
  protected payer?: BrokerageSettlementAccount & SelectorRow;

  @Input({ required: true }) side!: StockSide;
  @Input({ required: true }) accounts!: readonly BrokerageAccount[];
  /**
   * The binding is required, but its value may be undefined while no account is chosen.
   */
  @Input({ required: true }) account?: BrokerageAccount;
  @Input({ required: true }) settlementAccount?: BrokerageSettlementAccount;
  @Output() readonly accountChange = new EventEmitter<BrokerageAccount>();
  @Output() readonly settlementAccountChange = new EventEmitter<BrokerageSettlementAccount>();

  /**
   * Angular calls this before the first rendering and whenever an input gets another value. A list
   * that is changed in place goes unnoticed, and the rows stay as they were.
   */
  ngOnChanges(): void {
    const { account, settlementAccount } = this;
    this.holders = this.accounts.map((one) => ({
      ...one,
      label: accountLabel(one),
    }));
    // Without a chosen account, or with one that names no settlement accounts, this list is empty
    // and so nothing can be chosen in it.
    this.payers = (account?.settlementAccounts ?? []).map((one) => ({
      ...one,
      label: accountLabel(one),
      note: this.utils.formatCurrencyHelper(one.currencyCode, one.totalBuyingPower),
    }));
    // The rows are fresh copies, so the chosen one is found by its id; the input object itself is
    // never among them.
    this.holder = this.holders.find(({ accountId }) => accountId === account?.accountId);
    // A settlement account that belongs to another holder isn't found here, and the row then shows
    // no choice.
    this.payer = this.payers.find(
      ({ settlementAccountId }) => settlementAccountId === settlementAccount?.settlementAccountId,
    );
  }
}
