import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { nameOf, type PayingAccount, spokenNameOf } from './paying-accounts';
import { loadTexts } from './texts';

/** The line of a card that names the account, with the list from which to pick another. */
@Component({
  selector: 'choose-paying-account',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as usual) {
      @let texts = words ?? usual;
      @let options = rows(texts.Lbl_Available);
      <choice-row
        [label]="texts.Lbl_From"
        [options]="options"
        [chosen]="options[account ? accounts.indexOf(account) : -1]"
        [prompt]="usual.Txt_Choose"
        [closeButtonAria]="words?.Lbl_Cancel ?? ''"
        [isFixed]="isFixed"
        (chosenChange)="choose.emit($event.account)"
      />
    }
  `,
  styles: ':host { display: contents; }',
})
export class ChoosePayingAccount<Account extends PayingAccount = PayingAccount> {
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('PayingAccount');
  /** In place of the usual ones. */
  @Input() words?: Readonly<Record<'Lbl_From' | 'Lbl_Available' | 'Lbl_Cancel', string>>;
  @Input({ required: true }) accounts!: readonly Account[];
  /** Nothing, or one that can pay no longer, waits for another choice. */
  @Input({ required: true }) account?: Account;
  /** There is no choice for now. */
  @Input() isFixed = false;
  @Output() readonly choose = new EventEmitter<Account>();

  protected rows(available: string) {
    return this.accounts.map((account) => {
      const { sourceAccountCurrencyCode, availableBalance } = account;
      return {
        account,
        label: nameOf(account),
        spoken: spokenNameOf(account),
        note:
          availableBalance &&
          `${available} ${this.utils.formatCurrencyHelper(sourceAccountCurrencyCode, availableBalance)}`,
      };
    });
  }
}
