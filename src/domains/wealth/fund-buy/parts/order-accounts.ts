/*
 * Offers a choice of holding account for each half of an order and reports what is chosen. Setting
 * the relationship turns its accounts into options and works out, once, which halves leave
 * something to choose. The shown getter then picks the rows, by that choice before the review and
 * by the entered halves during it. The chosen account lives in the order that the page passes in,
 * so choose only emits a change, and the new choice shows once the order comes back with it.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { accountLabel } from '#base/text';
import { controls } from '#core/controls/controls';
import { enteredHalves, type Halves, type OrderChange } from '../../shared/fund-draft';
import type { FundAccount, FundInvestor } from '../../shared/fund-records';
import { type Half, halvesOf } from '../../shared/investment-methods';
import { loadTexts } from '../texts';

interface Option {
  readonly label: string;
  readonly account: FundAccount;
}

/**
 * Keeps the account beside its label, so that choose can emit it without another search.
 */
const optionFor = (account: FundAccount): Option => ({ label: accountLabel(account), account });

const namesOfHalves = {
  once: { label: 'Txt_CustomerRel_MFAccount', title: 'Txt_SelectMFAccount_Title' },
  monthly: { label: 'Txt_CustomerRel_MFRSPAccount', title: 'Txt_SelectRSPAccount_Title' },
} as const;

/** Where the funds of an order are held. The customer chooses among his accounts, for each half by itself. */
@Component({
  selector: 'order-accounts',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (shown.length) {
        <div class="card">
          @for (half of shown; track half) {
            <choice-row
              [label]="texts[namesOfHalves[half].label]"
              [title]="texts[namesOfHalves[half].title]"
              [options]="options[half]"
              [chosen]="chosenFor(half)"
              (chosenChange)="choose(half, $event)"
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
  protected readonly namesOfHalves = namesOfHalves;
  protected options: Readonly<Record<Half, readonly Option[]>> = { once: [], monthly: [] };
  /** For savings plans also where they have another account than single orders. */
  private hasChoice: Readonly<Record<Half, boolean>> = { once: false, monthly: false };

  @Input({ required: true }) order!: Halves;
  /** He has said how much: only what his order goes into shows, also where there is nothing to choose. */
  @Input() isReviewed = false;
  @Output() readonly changed = new EventEmitter<OrderChange>();

  /**
   * Replaces options and hasChoice together, since shown reads both.
   */
  @Input({ required: true }) set relationship({ accounts: { once, monthly } }: FundInvestor) {
    // With account A for single orders and B for plans, each half has one account, yet monthly
    // counts as a choice because B isn't in this set. With A for both, neither half does.
    const ids = new Set(once.map(({ accountId }) => accountId));
    this.options = { once: once.map(optionFor), monthly: monthly.map(optionFor) };
    this.hasChoice = {
      once: once.length > 1,
      monthly: monthly.length > 1 || monthly.some(({ accountId }) => !ids.has(accountId)),
    };
  }

  protected get shown(): readonly Half[] {
    const { hasChoice, options } = this;
    if (!this.isReviewed) return halvesOf('both').filter((half) => hasChoice[half]);
    // An entered half without accounts has no row, as there would be nothing to show in it.
    const halves = enteredHalves(this.order).filter((half) => options[half].length > 0);
    // If plans have no choice of their own, one row is enough. With account A for both halves and
    // both amounts entered, only the first half is shown, and A isn't listed twice.
    return hasChoice.monthly ? halves : halves.slice(0, 1);
  }

  /**
   * The change holds just the account of this half, under the key 'once' or 'monthly'.
   */
  protected choose(half: Half, { account }: Option): void {
    this.changed.emit({ [half]: { account } });
  }

  /**
   * Compares ids, because the order's account needn't be the same object as the one in the
   * options. Without an account in the order, no option is marked.
   */
  protected chosenFor(half: Half): Option | undefined {
    return this.options[half].find(
      ({ account }) => account.accountId === this.order[half].account?.accountId,
    );
  }
}
