import { map } from 'rxjs';
import { Injectable } from '@angular/core';
import type { EntryOf, Reply } from '#bank/calls';
import { currencyOf } from '#base/account-balances';
import type { Day } from '#base/days';
import { type Decimal, readDecimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import { listed } from '#core/calls/reply';
import type { Account } from '#core/stores/customer-profile';

/** What has come into an account, or gone out. */
interface Transaction {
  readonly description: string;
  /** Below zero when money has left the account. */
  readonly amount?: Decimal;
  readonly currencyCode?: string;
  readonly day?: Day;
  readonly isPending: boolean;
}

/** What doesn't say its currency is in that of the account. */
const transactionIn = (
  told: EntryOf<Reply<'deposits/latestTransactions'>>,
  currencyCode?: string,
): Transaction => ({
  description: told.tranDesc ?? '',
  amount: readDecimal(told.tranAmt),
  currencyCode: told.tranCurrency ?? currencyCode,
  day: told.trnPostDate,
  isPending: told.isPending === true,
});

@Injectable({ providedIn: 'root' })
export class LatestTransactions extends ApiBase {
  of(account: Account) {
    const currencyCode = currencyOf(account);
    return this.call('deposits/latestTransactions', { body: { accountId: account.cloakedAccountNo } }).pipe(
      map((reply) => listed((told) => transactionIn(told, currencyCode), reply)),
    );
  }
}
