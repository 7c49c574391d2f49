import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { isPositive } from '#base/money';
import { accountLabel } from '#base/text';
import { controls } from '#core/controls/controls';
import type { FundDraft } from '../../shared/fund-draft';
import type { FundAccount, FundInvestor } from '../../shared/fund-records';
import { loadTexts } from '../texts';

interface Option {
  readonly label: string;
  readonly account: FundAccount;
}

const optionFor = (account: FundAccount): Option => ({ label: accountLabel(account), account });

type Accounts = Pick<FundDraft, 'account' | 'planAccount'>;

/** Where the funds of an order are held. The customer chooses among his accounts, for each half by itself. */
@Component({
  selector: 'order-accounts',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (isShown || arePlansShown) {
        <div class="card">
          @if (isShown) {
            <choice-row
              [label]="texts.Txt_CustomerRel_MFAccount"
              [title]="texts.Txt_SelectMFAccount_Title"
              [options]="accounts"
              [chosen]="optionOf(accounts, order.account)"
              (chosenChange)="changed.emit({ account: $event.account })"
            />
          }
          @if (arePlansShown) {
            <choice-row
              [label]="texts.Txt_CustomerRel_MFRSPAccount"
              [title]="texts.Txt_SelectRSPAccount_Title"
              [options]="planAccounts"
              [chosen]="optionOf(planAccounts, order.planAccount)"
              (chosenChange)="changed.emit({ planAccount: $event.account })"
            />
          }
        </div>
      }
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class OrderAccounts {
  protected readonly texts$ = loadTexts('orderHolders');
  protected accounts: readonly Option[] = [];
  protected planAccounts: readonly Option[] = [];
  /** Savings plans have other accounts than single orders, and there is something to choose. */
  private arePlansApart = false;

  @Input({ required: true }) order!: Accounts &
    Pick<FundDraft, 'transactionAmount' | 'regularSavingsPlanAmount'>;
  /** He has said how much: only what his order goes into shows, also where there is nothing to choose. */
  @Input() isReviewed = false;
  @Output() readonly changed = new EventEmitter<Accounts>();

  @Input({ required: true }) set relationship({ accounts: { once, monthly } }: FundInvestor) {
    const ids = new Set(once.map(({ accountId }) => accountId));
    this.accounts = once.map(optionFor);
    this.planAccounts = monthly.map(optionFor);
    this.arePlansApart = monthly.length > 1 || monthly.some(({ accountId }) => !ids.has(accountId));
  }

  protected get isShown(): boolean {
    const { accounts, order } = this;
    return this.isReviewed ? accounts.length > 0 && isPositive(order.transactionAmount) : accounts.length > 1;
  }

  protected get arePlansShown(): boolean {
    const { arePlansApart, planAccounts, order } = this;
    if (!this.isReviewed) return arePlansApart;
    const isPlanned = planAccounts.length > 0 && isPositive(order.regularSavingsPlanAmount);
    return isPlanned && (arePlansApart || !this.isShown);
  }

  protected optionOf(options: readonly Option[], chosen?: FundAccount): Option | undefined {
    return options.find(({ account }) => account.accountId === chosen?.accountId);
  }
}
