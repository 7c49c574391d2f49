/** Borrowing on a card or a credit line: to have the money, or to bring a debt over from another bank. */
import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import { type Decimal, readDecimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import { needed, numberIn, readBy, type ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { type CustomerProfile, knownBy } from '#core/stores/customer-profile';
import type { LoanPurpose, LoanRange, Repayment, RepaymentPlan, ReviewedLoan } from './loans';
import type { Disbursement } from './pay-outs';

export interface LoanAccount extends LoanRange {
  readonly accountId: string;
  readonly accountName: string;
  /** Masked. */
  readonly displayAccountNumber: string;
}

export interface LoanWish {
  readonly accountId: string;
  readonly loanAmount: Decimal;
  readonly tenor: string;
  readonly loanPurpose?: string;
  readonly disbursement: Disbursement;
}

export interface ReviewedCardLoan extends ReviewedLoan {
  /** A PDF, as Base64. */
  readonly userAgreement: string;
}

export interface BookedLoan {
  readonly bookLoanReferenceId?: string;
}

/** The bank's name for such loans. */
export type LoanGroup = 'uvro' | 'balanceTransfer';

@Injectable({ providedIn: 'root' })
export class CardLoans extends ApiBase {
  private readonly steps = inject(Steps);

  /** Always anew: every purchase leaves less to borrow. */
  getLoanEligibility(group: LoanGroup) {
    const profile = this.appStore.getCustomerProfile();
    return this.call(`${group}/loanEligibility`, { query: { lopSupportedAccountGroup: 'ALL' } }).pipe(
      readBy(({ loanEligibilityDetails, loanPurposes = [], uvroFinancialInfo = false }) => ({
        accounts: needed(loanEligibilityDetails).flatMap((told) => loanAccountIn(told, profile)),
        loanPurposes: loanPurposes.map(({ value = '', label = value }): LoanPurpose => ({ value, label })),
        /** The bank has to know what the customer earns. */
        needsIncome: uvroFinancialInfo,
      })),
    );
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
  ): Observable<ServiceReply<ReviewedCardLoan> | null> {
    return this.request(group, 'loanReview', wish, { uriParam: [accountId] });
  }

  bookLoan(group: LoanGroup, { controlFlowId }: ReviewedCardLoan): Plan<BookedLoan> {
    return this.steps
      .given({ controlFlowId })
      .stepUp('TandrillBooking')
      .request((loan) => this.request<BookedLoan>(group, 'bookLoan', loan), {
        whereToLook: 'accounts',
      });
  }
}

type Told = EntryOf<Reply<`${LoanGroup}/loanEligibility`>['loanEligibilityDetails']>;

/** Nothing of which the bank doesn't say how much it lends. */
function loanAccountIn(
  { accountId, currencyCode, ...told }: Told,
  profile: CustomerProfile | undefined,
): LoanAccount | readonly [] {
  const maximumAmount = readDecimal(told.maximumAmount);
  if (!accountId || !maximumAmount) return [];
  const { accountName, accountNumber, currency } = knownBy(profile, accountId);
  return {
    accountId,
    accountName,
    displayAccountNumber: accountNumber,
    currencyCode: currencyCode ?? currency,
    minimumAmount: readDecimal(told.minimumAmount) ?? ('0' as Decimal),
    maximumAmount,
    minimumTenor: numberIn(told.minimumTenor) ?? 0,
    maximumTenor: numberIn(told.maximumTenor) ?? 0,
    annualRate: readDecimal(told.annualRate),
  };
}
