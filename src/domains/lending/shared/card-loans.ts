/** Borrowing on a card or a credit line: to have the money, or to bring a debt over from another bank. */
import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { Disbursement } from './pay-outs';

export interface LoanAccount {
  readonly accountId: string;
  readonly accountName: string;
  /** Masked. */
  readonly displayAccountNumber: string;
  /** "ORLAVINE" is the credit line. */
  readonly lopSupportedAccountGroup: 'CARDS' | 'ORLAVINE';
  readonly currencyCode: string;
  readonly minimumAmount: Decimal;
  readonly maximumAmount: Decimal;
  /** In months. */
  readonly minimumTenor: number;
  readonly maximumTenor: number;
  /** The lowest, in percent. */
  readonly annualRate: Decimal;
}

export interface LoanPurpose {
  readonly value: string;
  readonly label: string;
}

export interface RepaymentPlan {
  /** In months. */
  readonly tenor: string;
  /** In percent. */
  readonly annualRate: Decimal;
  readonly installmentAmount: Decimal;
  readonly totalInterestAmount: Decimal;
}

export interface Repayment {
  readonly installmentDate: Day;
  readonly installmentAmount: Decimal;
  readonly installmentInterestAmount: Decimal;
  /** Still owed after it. */
  readonly outstandingAmount: Decimal;
}

export interface LoanWish {
  readonly accountId: string;
  readonly loanAmount: Decimal;
  readonly tenor: string;
  readonly loanPurpose?: string;
  readonly disbursement: Disbursement;
}

/** The loan in the bank's words. */
export interface ReviewedLoan extends RepaymentPlan {
  readonly controlFlowId: string;
  /** A PDF, as Base64. */
  readonly userAgreement: string;
  readonly payOutName: string;
  readonly loanAmount: Decimal;
  readonly totalRepaymentAmount: Decimal;
  readonly firstInstallmentDate: Day;
}

export interface BookedLoan {
  readonly bookLoanReferenceId: string;
}

/** The bank's name for such loans. */
export type LoanGroup = 'uvro' | 'balanceTransfer';

@Injectable({ providedIn: 'root' })
export class CardLoans extends ApiBase {
  private readonly steps = inject(Steps);

  /** Always anew: every purchase leaves less to borrow. */
  getLoanEligibility(group: LoanGroup): Observable<ServiceReply<{
    readonly loanEligibilityDetails: readonly [LoanAccount, ...LoanAccount[]];
    readonly loanPurposes: readonly LoanPurpose[];
    /** The bank has to know what the customer earns. */
    readonly uvroFinancialInfo: boolean;
  }> | null> {
    return this.request(group, 'loanEligibility', null, { queryParam: { lopSupportedAccountGroup: 'ALL' } });
  }

  /** Refused where the customer earns too little for any loan. */
  checkCredit(group: LoanGroup, accountId: string, monthlyIncome: Decimal): Observable<ServiceReply | null> {
    return this.request(group, 'creditCheck', { monthlyIncome }, { uriParam: [accountId] });
  }

  /** The smallest instalment first. */
  getPaymentPlan(
    group: LoanGroup,
    { accountId, loanAmount }: Pick<LoanWish, 'accountId' | 'loanAmount'>,
  ): Observable<ServiceReply<readonly RepaymentPlan[]> | null> {
    return this.request(group, 'loanRepaymentPlans', { loanAmount }, { uriParam: [accountId] });
  }

  getRepaymentSchedule(
    group: LoanGroup,
    { accountId, ...terms }: Pick<LoanWish, 'accountId' | 'loanAmount' | 'tenor'>,
  ): Observable<ServiceReply<{ readonly repaymentSchedule: readonly Repayment[] }> | null> {
    return this.request(group, 'repaymentSchedule', terms, { uriParam: [accountId] });
  }

  reviewLoan(
    group: LoanGroup,
    { accountId, ...wish }: LoanWish,
  ): Observable<ServiceReply<ReviewedLoan> | null> {
    return this.request(group, 'loanReview', wish, { uriParam: [accountId] });
  }

  bookLoan(group: LoanGroup, { controlFlowId }: ReviewedLoan): Plan<BookedLoan> {
    return this.steps
      .given({ controlFlowId })
      .stepUp('TandrillBooking')
      .request((loan) => this.request<BookedLoan>(group, 'bookLoan', loan), {
        whereToLook: 'accounts',
        expects: ({ bookLoanReferenceId }) => bookLoanReferenceId,
      });
  }
}
