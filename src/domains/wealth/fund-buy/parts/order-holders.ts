import { AsyncPipe } from '@angular/common';
import { Component, Input } from '@angular/core';
import type { FundAccount } from '../../shared/fund-records';
import { loadTexts } from '../texts';

/** Which accounts will hold what is ordered: a line for each, or a single one where it is the same for both halves. */
@Component({
  selector: 'order-holders',
  imports: [AsyncPipe],
  template: `
    @if (texts$ | async; as texts) {
      @if (once; as account) {
        <small>{{ texts.Txt_MFTrade_MFAccount }} {{ account.displayAccountNumber }}</small>
      }
      @if (monthly && monthly.accountId !== once?.accountId) {
        <small>{{ texts.Txt_CustomerRel_MFRSPAccount }} {{ monthly.displayAccountNumber }}</small>
      }
    }
  `,
  styles: ':host { display: contents; }',
})
export class OrderHolders {
  protected readonly texts$ = loadTexts('orderHolders');

  @Input({ required: true }) once?: FundAccount;
  @Input({ required: true }) monthly?: FundAccount;
}
