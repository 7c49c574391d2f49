import { inject, Injectable } from '@angular/core';
import { catchError, combineLatest, EMPTY, map, type Observable, startWith, switchMap } from 'rxjs';
import { type Decimal, isPositive } from '#base/money';
import { AppStore } from '#core/stores/app-store';
import { isSameAccount } from '#core/stores/customer-profile';
import { EppBookingService } from './epp-booking-service';
import { instalmentRules } from './rules';
import { UvroBookingService } from './uvro-booking-service';

export interface LoanOnCard {
  readonly currencyCode: string;
  readonly most: Decimal;
  /** A month, for all of it. */
  readonly instalment: Decimal;
}

/** What else the bank offers on a card once a plan is booked there. An offer that can't be told is none. */
@Injectable({ providedIn: 'root' })
export class FurtherOffers {
  private readonly bookings = inject(EppBookingService);
  private readonly loans = inject(UvroBookingService);
  private readonly store = inject(AppStore);
  private readonly rules = instalmentRules();

  /** Each as soon as the bank has answered. */
  on(cardId: string) {
    return combineLatest({
      /** A month, for all that is left of the latest statement. */
      fromStatement: orNone(this.rules.convertsStatements, () => this.bookings.getStatementInsight(cardId)),
      loan: orNone(this.rules.offersLoans, () => this.loan(cardId)),
    });
  }

  private loan(cardId: string): Observable<LoanOnCard | undefined> {
    return this.loans.getLoanEligibility().pipe(
      switchMap((profile) => {
        const offer = profile?.loanEligibilityDetails.find(({ accountId }) =>
          isSameAccount(this.store.getCustomerProfile(), accountId, cardId),
        );
        const { accountId, currencyCode, maximumAmount: most } = offer ?? {};
        if (!accountId || !currencyCode || !isPositive(most)) return EMPTY;
        return this.loans.loanRepaymentPlans(accountId, most).pipe(
          map(([first]) => {
            const instalment = first?.installmentAmount;
            return instalment && { currencyCode, most, instalment };
          }),
        );
      }),
    );
  }
}

const orNone = <Offer>(isWanted: boolean, offer: () => Observable<Offer | undefined>) =>
  (isWanted ? offer() : EMPTY).pipe(
    catchError(() => EMPTY),
    startWith(undefined),
  );
