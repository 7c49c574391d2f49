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

/** What else the bank lends beside the usual loan. */
export const loanTypes = ['FLEXI', 'FLEXIBLE_CLOSURE'] as const;
export type LoanType = (typeof loanTypes)[number];

export interface LoanAccount extends LoanRange {
  readonly accountId: string;
  readonly accountName: string;
  /** Masked. */
  readonly displayAccountNumber: string;
  readonly loanTypes: readonly LoanType[];
}

export interface LoanWish {
  readonly accountId: string;
  readonly loanAmount: Decimal;
  readonly tenor: string;
  /** Nothing: the usual one. */
  readonly selectedLoanType?: LoanType;
  readonly loanPurpose?: string;
  readonly disbursement: Disbursement;
}

export interface OfferedPlan extends RepaymentPlan {
  /** What the bank earns on it: the interest, or a fee. */
  readonly offerIndicator?: 'RATEBASED' | 'FEEBASED';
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
    return this.requestWithoutRow(group, 'creditCheck', { monthlyIncome }, { uriParam: [accountId] });
  }

  /** The smallest instalment first. */
  getPaymentPlan(
    group: LoanGroup,
    { accountId, ...wish }: Pick<LoanWish, 'accountId' | 'loanAmount' | 'selectedLoanType'>,
  ): Observable<ServiceReply<readonly OfferedPlan[]> | null> {
    return this.requestWithoutRow(group, 'loanRepaymentPlans', asSent(wish), { uriParam: [accountId] });
  }

  getRepaymentSchedule(
    group: LoanGroup,
    { accountId, ...terms }: Pick<LoanWish, 'accountId' | 'loanAmount' | 'tenor' | 'selectedLoanType'>,
  ): Observable<ServiceReply<{ readonly repaymentSchedule: readonly Repayment[] }> | null> {
    return this.requestWithoutRow(group, 'repaymentSchedule', asSent(terms), { uriParam: [accountId] });
  }

  reviewLoan(
    group: LoanGroup,
    { accountId, ...wish }: LoanWish,
  ): Observable<ServiceReply<ReviewedCardLoan> | null> {
    return this.requestWithoutRow(group, 'loanReview', asSent(wish), { uriParam: [accountId] });
  }

  bookLoan(group: LoanGroup, { controlFlowId }: ReviewedCardLoan): Plan<BookedLoan> {
    return this.steps
      .given({ controlFlowId })
      .stepUp('TandrillBooking')
      .request((loan) => this.requestWithoutRow<BookedLoan>(group, 'bookLoan', loan), {
        whereToLook: 'accounts',
      });
  }
}

const asSent = <Wish extends Pick<LoanWish, 'selectedLoanType'>>(wish: Wish) => ({
  ...wish,
  ...(wish.selectedLoanType && { isCNNewCIP: wish.selectedLoanType === 'FLEXIBLE_CLOSURE' }),
});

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
    loanTypes: loanTypes.filter((type) => told.loanTypes?.includes(type)),
  };
}
