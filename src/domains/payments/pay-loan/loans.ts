/** The loans that can be paid off in parts, from where, and what the bank is asked and told. */
import { inject, Injectable } from '@angular/core';
import Big from 'big.js';
import { map, type Observable } from 'rxjs';
import { type Day, today } from '#base/days';
import type { Decimal } from '#base/money';
import { AppController } from '#core/calls/app-controller';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { Timed } from '../shared/live-quote';

interface Party {
  readonly accountId: string;
  readonly accountName: string;
  readonly displayAccountNumber: string;
}

export interface Loan extends Party {
  readonly destinationAccountCurrencyCode: string;
  readonly outstandingBalance: Decimal;
}

export interface SourceAccount extends Party {
  readonly sourceAccountCurrencyCode: string;
  readonly availableBalance: Decimal;
}

export interface LoanAccounts {
  /** Those that can be paid at all, and the accounts that may pay each. */
  readonly destinationSourceAcctCombinations: readonly (Loan & {
    readonly sourceAccountIds: readonly string[];
  })[];
  readonly sourceAccounts: readonly SourceAccount[];
}

/** Whose currency an amount is in: the account's that pays, or the loan's. */
export type Side = 'SOURCE_ACCOUNT_CURRENCY' | 'DESTINATION_ACCOUNT_CURRENCY';

interface Accounts {
  readonly sourceAccountId: string;
  readonly destinationAccountId: string;
}

export interface Wish extends Accounts {
  readonly amount: Decimal;
  readonly indicator: Side;
}

export interface Quote extends Timed {
  readonly quoteId: string;
  /** What one unit of the account's currency buys of the loan's. */
  readonly rate: Decimal;
  readonly sourceAmount: Decimal;
  readonly destinationAmount: Decimal;
}

/** How a payment repeats: without a number until the customer stops it. */
export interface Recurrence {
  readonly frequency: 'weekly' | 'monthly';
  readonly noOfPayments?: number;
}

export interface Order extends Accounts {
  /** In the loan's currency. */
  readonly amount: Decimal;
  /** Where money is exchanged. */
  readonly quoteId?: string;
  /** Of a payment that is made later. */
  readonly date?: Day;
  readonly recurrence?: Recurrence;
}

export interface Receipt {
  readonly transactionReferenceId: string;
}

/** What leaves the account, and what the loan gets: with a rate where money is exchanged. */
export type Amounts = Pick<Quote, 'sourceAmount' | 'destinationAmount'> & Partial<Quote>;

/** What speaks against a payment, if anything does. Later ones need no money yet. */
export function faultOf(
  { sourceAmount, destinationAmount }: Amounts,
  { availableBalance }: SourceAccount,
  { outstandingBalance }: Loan,
  date?: Day,
): 'funds' | 'debt' | undefined {
  if (new Big(destinationAmount).gt(outstandingBalance)) return 'debt';
  return !isLater(date) && new Big(sourceAmount).gt(availableBalance) ? 'funds' : undefined;
}

/** Midnight may have passed since it was chosen. */
export const isLater = (date?: Day): date is Day => date !== undefined && date > today();

/** The accounts that may pay this loan. */
export const sourcesFor = (
  { accountId }: Loan,
  { destinationSourceAcctCombinations, sourceAccounts }: LoanAccounts,
): readonly SourceAccount[] => {
  const loan = destinationSourceAcctCombinations.find((one) => one.accountId === accountId);
  return sourceAccounts.filter((source) => loan?.sourceAccountIds.includes(source.accountId));
};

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
  payment(order: Order): Plan<Receipt> {
    return this.steps
      .given(order)
      .ask((values) => this.getLoanPreprocess(values))
      .stepUp('payLoan')
      .request(
        ({ controlFlowId }) =>
          this.bank.post<ServiceReply<Receipt>>('payments', 'loanPayment', { controlFlowId }),
        { whereToLook: 'accounts', expects: ({ transactionReferenceId }) => transactionReferenceId },
      );
  }

  private getLoanPreprocess({ date, recurrence, ...order }: Order) {
    return this.bank.post<ServiceReply<{ readonly controlFlowId: string }>>(
      'payments',
      'loanPaymentPreprocess',
      {
        ...order,
        paymentScheduleType: isLater(date) ? 'FUTURE_DATE' : 'IMMEDIATE',
        ...(isLater(date) && { scheduleDate: date }),
        ...(recurrence && { recurrence }),
      },
    );
  }
}
