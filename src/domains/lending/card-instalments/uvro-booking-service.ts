import { inject, Injectable } from '@angular/core';
import type { Decimal } from '#base/money';
import { LoansApi } from '#business/api/loans-api';
import { CardLoans } from '../shared/card-loans';

/** Loans on a card. */
@Injectable({ providedIn: 'root' })
export class UvroBookingService {
  private readonly loans = inject(LoansApi);
  private readonly cardLoans = inject(CardLoans);

  /** Nothing where the bank offers none, or can't say. */
  getLoanEligibility() {
    return this.loans.getEligibility();
  }

  /** The smallest instalment first. */
  loanRepaymentPlans(accountId: string, loanAmount: Decimal) {
    return this.cardLoans.getPaymentPlan('uvro', { accountId, loanAmount });
  }
}
