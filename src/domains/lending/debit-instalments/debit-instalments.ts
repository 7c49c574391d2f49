/** Instalments for what was bought with a debit card. */
import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { BookedLoan, ReviewedCardLoan } from '../shared/card-loans';
import type { RepaymentPlan } from '../shared/loans';

export interface DebitPurchase {
  readonly transactionId: string;
  readonly transactionDescription: string;
  readonly transactionDate: Day;
  readonly transactionAmount: Decimal;
  readonly currencyCode: string;
  /** From which it was paid. */
  readonly accountName: string;
  readonly displayAccountNumber: string;
}

/** The money goes back to where it has come from. */
export type ReviewedPlan = Omit<ReviewedCardLoan, 'payOutName' | 'loanAmount'>;

@Injectable({ providedIn: 'root' })
export class DebitInstalments extends ApiBase {
  private readonly steps = inject(Steps);

  /** The latest first. */
  getPurchases(): Observable<ServiceReply<{ readonly transactions: readonly DebitPurchase[] }> | null> {
    return this.requestWithoutRow('debitEpp', 'eligibleTransactions');
  }

  /** The smallest instalment first. */
  getRepaymentPlans(transactionId: string): Observable<ServiceReply<readonly RepaymentPlan[]> | null> {
    return this.requestWithoutRow('debitEpp', 'repaymentPlans', {}, { uriParam: [transactionId] });
  }

  review(transactionId: string, tenor: string): Observable<ServiceReply<ReviewedPlan> | null> {
    return this.requestWithoutRow('debitEpp', 'loanReview', { tenor }, { uriParam: [transactionId] });
  }

  booking({ controlFlowId }: ReviewedPlan): Plan<BookedLoan> {
    return this.steps
      .given({ controlFlowId })
      .stepUp('DebitEppBooking')
      .request((plan) => this.requestWithoutRow<BookedLoan>('debitEpp', 'bookLoan', plan), {
        whereToLook: 'accounts',
      });
  }
}
