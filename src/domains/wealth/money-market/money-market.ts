/*
 * Answers three questions for calculators and fund lists: which money-market funds there are, what
 * the customer has at hand in a currency, and which investor relationships exist. Funds and
 * relationships come from the APIs, while the balance is added up from the customer profile in the
 * store. The class keeps no results of its own.
 */
import { inject, Injectable } from '@angular/core';
import Big from 'big.js';
import { map, type Observable, of } from 'rxjs';
import { mainBalance } from '#base/account-balances';
import { isTimeDeposit } from '#base/account-states';
import type { Decimal } from '#base/money';
import { allPages } from '#core/calls/pages';
import { needed } from '#core/calls/reply';
import { AppStore } from '#core/stores/app-store';
import { accountsIn, categories } from '#core/stores/customer-profile';
import { FundInvestorsApi } from '../shared/fund-investors-api';
import type { FundRelationship, FundRow } from '../shared/fund-records';
import { FundsApi } from '../shared/funds-api';

/** The highest return first, or the money there soonest. */
export const sortOrders = ['YIELD_RANGE', 'SUB_SETTLE_DAYS'] as const;
export type SortOrder = (typeof sortOrders)[number];

/** What calculators and lists of money-market funds ask the bank. */
@Injectable({ providedIn: 'root' })
export class MoneyMarket {
  private readonly fundsApi = inject(FundsApi);
  private readonly investors = inject(FundInvestorsApi);
  private readonly store = inject(AppStore);

  funds(sortBy: SortOrder): Observable<readonly FundRow[]> {
    const ask = (nextStartIndex?: string) =>
      this.fundsApi.search({ assetTypes: ['MONEY_MARKET'], sortBy, nextStartIndex });
    return allPages(ask).pipe(map((pages) => pages.flatMap(({ funds }) => funds)));
  }

  /** What lies in the customer's accounts of this currency, and isn't tied up. Where none of them tells, nobody knows. */
  balance(currency: string): Observable<Decimal> {
    // The profile is read when the method is called, not at subscription, so a later change of the
    // profile needs a new call.
    const accounts = accountsIn(this.store.getCustomerProfile(), categories.deposits).filter(
      (account) => account.currency === currency && !isTimeDeposit(account),
    );
    return of(accounts.flatMap((account) => mainBalance(account).amount ?? [])).pipe(
      map((told) => {
        // No account in this currency gives a true 0. Accounts without any amount are another
        // matter: the sum would be 0 as well, so the missing first amount goes through the check.
        // Inside map, an exception becomes an error of the stream.
        if (accounts.length > 0) needed(told[0]);
        return told.reduce((sum, balance) => sum.plus(balance), new Big(0)).toFixed() as Decimal;
      }),
    );
  }

  relationships(): Observable<readonly FundRelationship[]> {
    return this.investors.getRatedRelationships();
  }
}
