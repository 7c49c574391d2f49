/** The loans that can be paid off in parts, from where, and what the bank is asked and told. */
import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { map, type Observable, tap } from 'rxjs';
import type { BodyOf } from '#bank/calls';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import {
  isLater,
  type PaymentOrder,
  type Quote,
  quoteIn,
  type Receipt,
  reviewIn,
  whereToLookFor,
  type Wish,
} from '../shared/payment';
import { type LoanAccounts, loansIn } from './readers';

@Injectable({ providedIn: 'root' })
export class LoanPayments {
  private readonly bank = inject(BankService);
  private readonly steps = inject(Steps);
  private readonly store = inject(AppStore);

  getLoanAccounts(): Observable<LoanAccounts> {
    const profile = this.store.getCustomerProfile();
    return this.bank.call('payments/getLoanAccounts').pipe(map((reply) => loansIn(reply, profile)));
  }

  fxratePayLoandetails(wish: Wish): Observable<Quote> {
    return this.bank.call('payments/fxratePayLoandetails', { body: wish }).pipe(map(quoteIn));
  }

  /** The bank holds the rate from its review on, so that the customer has all the time that his step-up takes. */
  payment(order: PaymentOrder): Plan<Receipt> {
    return this.steps
      .given(requestFor(order))
      .ask((body) => this.bank.call('payments/getLoanPreprocess', { body }).pipe(map(reviewIn)))
      .stepUp('payLoan')
      .request(
        ({ controlFlowId }) =>
          this.bank
            .call('payments/loanPayment', { body: { controlFlowId } })
            // Who owes less is offered another loan.
            .pipe(tap(() => this.store.addCustStore('nboRefreshRequired', true))),
        { whereToLook: whereToLookFor(order.date) },
      );
  }
}

const requestFor = ({
  destination,
  source,
  amounts,
  date,
  recurrence,
}: PaymentOrder): BodyOf<'payments/getLoanPreprocess'> => ({
  sourceAccountId: source.accountId,
  destinationAccountId: destination.accountId,
  transactionAmount: amounts.destinationAmount,
  quoteId: amounts.quoteId,
  paymentScheduleType: isLater(date) ? 'FUTURE_DATE' : 'IMMEDIATE',
  futureDatedTransaction: isLater(date) ? { scheduleDate: date } : undefined,
  standingInstruction: recurrence,
});
