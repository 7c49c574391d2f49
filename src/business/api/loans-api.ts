import { inject, Injectable } from '@angular/core';
import { map, type Observable, of } from 'rxjs';
import type { Reply } from '#bank/calls';
import { readDecimal } from '#base/money';
import { listedOrNone } from '#base/told';
import { ifRefused } from '#business/api/answers';
import { LumoraPages } from '#core/app/lumora-pages';
import { accountBy, type CustomerProfile, type UvroProfile } from '#core/stores/customer-profile';
import { ApiBase } from './api-base';

/** What a booking makes untrue. Whoever keeps such an answer does so by `LoansApi.kept`, or under this key of the `AdvStore`. */
const borrowingData = ['repaymentSchedules', 'txnJournal', 'loanEligibility'] as const;
export type BorrowingData = (typeof borrowingData)[number];

/** What the customer owes, and could borrow. */
@Injectable({ providedIn: 'root' })
export class LoansApi extends ApiBase {
  constructor() {
    super();
    // Something was booked, perhaps in screens of another generation.
    inject(LumoraPages).refreshes.subscribe(({ refreshKey }) => {
      if (refreshKey === 'ClearLoanEligibility') this.clear('loanEligibility');
      else this.refreshLoansApi();
    });
  }

  /** One request serves all who ask about this card or purchase, until a booking. When it fails they get null. */
  kept<Answer>(
    data: BorrowingData,
    of: string,
    request: () => Observable<Answer>,
  ): Observable<Answer | null> {
    return this.advStore.cachedObservable(`${data}:${of}`, request);
  }

  /** The loans that he can take up on his cards. Null when the bank offers none, which is kept, or can't say. */
  getEligibility(): Observable<UvroProfile | null> {
    return this.advStore.cachedObservable('loanEligibility', () =>
      this.call('uvro/loanEligibility', { query: { lopSupportedAccountGroup: 'ALL' } }).pipe(
        map((told) => profileIn(told, this.appStore.getCustomerProfile())),
        ifRefused(of(null)),
      ),
    );
  }

  /** After a booking. */
  refreshLoansApi(): void {
    borrowingData.forEach((one) => this.clear(one));
  }

  /** Whoever wants to know asks the bank again. */
  clear(data: BorrowingData, of?: string): void {
    this.advStore.dropObservable(of ? `${data}:${of}` : data);
  }
}

/** Where the bank names no currency, it is the account's. */
const profileIn = (
  { loanEligibilityDetails }: Reply<'uvro/loanEligibility'>,
  profile: CustomerProfile | undefined,
): UvroProfile => ({
  loanEligibilityDetails: listedOrNone('accountId', loanEligibilityDetails).map((loan) => ({
    ...loan,
    currencyCode: loan.currencyCode ?? accountBy(profile, loan.accountId)?.currency,
    maximumAmount: readDecimal(loan.maximumAmount),
  })),
});
