/*
 * Loads the fund accounts of the customer, then the settlement accounts of each, and shows both as
 * one value with the lists funds and cash. The second step needs the account ids from the first,
 * so the page has nothing to list until both are through. A value and a failure can show together:
 * the lists come first, with the loading state below them. The hint that there are no accounts is
 * held back after a failure, as an empty list then proves nothing.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { forkJoin, map, of, switchMap } from 'rxjs';
import { spokenAccountNumber } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { eachOnce, fundAccountsOf } from '../../shared/fund-accounts';
import { FundInvestorsApi } from '../../shared/fund-investors-api';
import { loadTexts } from '../texts';

/** The accounts that hold the customer's funds, and those that pay for more. */
@Component({
  selector: 'mf-account-info',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Account" (back)="wayBack.leave()" />
        <main class="page-body">
          @if (accounts.value; as accounts) {
            @if (accounts.funds.length) {
              <card-section [title]="texts.Txt_MFAccountInfo_MutualFund">
                @for (one of accounts.funds; track one.accountId) {
                  <zorv-label-value
                    [labelValue]="one.accountName"
                    [contentValue]="one.displayAccountNumber"
                    [a11yUIUXAria]="one.accountName + ' ' + spokenAccountNumber(one.displayAccountNumber)"
                  />
                }
              </card-section>
            } @else if (!this.accounts.hasFailed) {
              <p class="empty-list">{{ texts.Txt_NoAccount }}</p>
            }
            @if (accounts.cash.length) {
              <card-section [title]="texts.Hdr_Settlement">
                @for (one of accounts.cash; track one.accountId) {
                  <div list-row>
                    {{ one.accountName }}
                    <small>{{ one.displayAccountNumber }}</small>
                    <span end>
                      <small>{{ texts.Txt_SettlementAccount_AvailFunds }}</small>
                      {{ utils.formatCurrencyHelper(one.currencyCode, one.availableBalance) }}
                    </span>
                  </div>
                }
              </card-section>
            }
          }
          @if (!accounts.value || accounts.hasFailed) {
            <loading-state [of]="accounts" [failure]="texts.Err_Load" />
          }
        </main>
      </zorv-page>
    }
  `,
  styles: `
    span {
      font-variant-numeric: tabular-nums;
      text-align: end;
    }

    span small {
      display: block;
    }
  `,
})
export class MfAccountInfoComponent {
  private readonly investors = inject(FundInvestorsApi);
  protected readonly utils = inject(AppUtils);
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('MFAccountInfo');
  /**
   * Templates reach members of the class, not imports, so the helper is held as a field.
   */
  protected readonly spokenAccountNumber = spokenAccountNumber;
  protected readonly accounts = new Loading((dispensable) =>
    this.investors.getRelationships().pipe(
      map((reply) => fundAccountsOf(reply.relationships)),
      switchMap((funds) => {
        // forkJoin of an empty list completes without a value, so a customer with no fund accounts
        // needs this answer of his own.
        if (funds.length === 0) return of({ funds, cash: [] });
        // Asks for all lists at once and goes on when the last is there. An error in one would end
        // the whole forkJoin, which is why dispensable is applied to the single call, with an
        // empty list, and not to the joined result. Two fund accounts paid from x, one of them
        // also from y, give [[x], [x, y]], flattened to [x, x, y]; eachOnce gets that list because
        // the template tracks rows by accountId.
        return forkJoin(
          funds.map(({ accountId }) =>
            this.investors.getSettlementAccoutsList(accountId).pipe(dispensable([])),
          ),
        ).pipe(map((lists) => ({ funds, cash: eachOnce(lists.flat()) })));
      }),
    ),
  );
}
