/** The loans that can be paid off in parts, from where, and what the bank is asked and told. */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Decimal } from '#base/money';
import { AppController } from '#core/calls/app-controller';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { isLater, type PaymentOrder, type Quote, type Receipt, type Wish } from '../shared/payment';

interface Party {
  readonly accountId: string;
  readonly accountName: string;
  readonly displayAccountNumber: string;
}

export interface LoanAccounts {
  /** Those that can be paid at all, and the accounts that may pay each. */
  readonly destinationSourceAcctCombinations: readonly (Party & {
    readonly destinationAccountCurrencyCode: string;
    readonly outstandingBalance: Decimal;
    readonly sourceAccountIds: readonly string[];
  })[];
  readonly sourceAccounts: readonly (Party & {
    readonly sourceAccountCurrencyCode: string;
    readonly availableBalance: Decimal;
  })[];
}

@Injectable({ providedIn: 'root' })
export class LoanPayments {
  private readonly bank = inject(AppController);
  private readonly steps = inject(Steps);

  getLoanAccounts(): Observable<ServiceReply<LoanAccounts> | null> {
    return this.bank.post<ServiceReply<LoanAccounts>>('payments', 'getLoanPaymentAccounts');
  }

  fxratePayLoandetails(wish: Wish): Observable<Quote> {
    return this.bank.post<ServiceReply<Quote>>('payments', 'loanPaymentRate', wish).pipe(map(rsData));
  }

  /** The bank holds the rate from its review on, so that the customer has all the time that his step-up takes. */
  payment(order: PaymentOrder): Plan<Receipt> {
    return this.steps
      .given(requestFor(order))
      .ask((request) =>
        this.bank.post<ServiceReply<{ readonly controlFlowId: string }>>(
          'payments',
          'loanPaymentPreprocess',
          request,
        ),
      )
      .stepUp('payLoan')
      .request(
        ({ controlFlowId }) =>
          this.bank.post<ServiceReply<Receipt>>('payments', 'loanPayment', { controlFlowId }),
        { whereToLook: 'accounts' },
      );
  }
}

const requestFor = ({ destination, source, amounts, date, recurrence }: PaymentOrder) => ({
  sourceAccountId: source.accountId,
  destinationAccountId: destination.accountId,
  amount: amounts.destinationAmount,
  quoteId: amounts.quoteId,
  paymentScheduleType: isLater(date) ? 'FUTURE_DATE' : 'IMMEDIATE',
  ...(isLater(date) && { scheduleDate: date }),
  ...(recurrence && { recurrence }),
});
