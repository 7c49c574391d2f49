import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Decimal } from '#base/money';
import { LoansApi } from '#business/api/loans-api';
import { AppController } from '#core/calls/app-controller';
import { rsData, type ServiceReply } from '#core/calls/reply';

/** Loans on a card. */
@Injectable({ providedIn: 'root' })
export class UvroBookingService {
  private readonly loans = inject(LoansApi);
  private readonly controller = inject(AppController);

  /** Nothing where the bank offers none, or can't say. */
  getLoanEligibility() {
    return this.loans.getEligibility();
  }

  /** For all that can be borrowed on the card, the smallest instalment first. */
  loanRepaymentPlans(cardId: string): Observable<readonly { readonly installmentAmount: Decimal }[]> {
    return this.controller
      .post<ServiceReply<readonly { installmentAmount: Decimal }[]>>(
        'uvro',
        'loanRepaymentPlans',
        {},
        { uriParam: [cardId] },
      )
      .pipe(map(rsData));
  }
}
