import { Injectable } from '@angular/core';
import type { EntryOf, Reply } from '#bank/calls';
import type { Day } from '#base/days';
import { type Decimal, readDecimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import { neededEntries, readBy } from '#core/calls/reply';

/** What has come into an account, or gone out. */
export interface Transaction {
  readonly description: string;
  /** Below zero when money has left the account. */
  readonly amount?: Decimal;
  /** Without one, it is the market's. */
  readonly currencyCode?: string;
  readonly day?: Day;
  readonly isPending: boolean;
}

const transactionIn = (told: EntryOf<Reply<'deposits/latestTransactions'>>): Transaction => ({
  description: told.tranDesc ?? '',
  amount: readDecimal(told.tranAmt),
  currencyCode: told.tranCurrency,
  day: told.trnPostDate,
  isPending: told.isPending === true,
});

@Injectable({ providedIn: 'root' })
export class LatestTransactions extends ApiBase {
  of(accountId: string) {
    return this.call('deposits/latestTransactions', { body: { accountId } }).pipe(
      readBy((reply) => neededEntries(reply).map(transactionIn)),
    );
  }
}
