/** Borrowing on a card or a credit line: to have the money, or to bring a debt over from another bank. */
import { map } from 'rxjs';
import { inject, Injectable } from '@angular/core';
import type { EntryOf, Reply } from '#bank/calls';
import type { Decimal } from '#base/money';
import { type Having, isSet } from '#base/told';
import type { Heard } from '#base/words';
import { ApiBase } from '#business/api/api-base';
import { listed } from '#core/calls/reply';
import { AppUtils } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { type CustomerProfile, knownBy } from '#core/stores/customer-profile';
import { isOffered, type LoanRange, type RepaymentPlan, type ReviewedLoan } from './loans';
import type { Disbursement } from './pay-outs';
import { bookedIn, plansIn, purposesIn, rangeIn, repaymentsIn, reviewIn } from './readers';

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

interface LoanWish {
  readonly accountId: string;
  readonly loanAmount: Decimal;
  readonly tenor: string;
  /** Of the plan that he has chosen: several can run as long. */
  readonly offerIndicator?: OfferedPlan['offerIndicator'];
  /** Nothing: the usual one. */
  readonly selectedLoanType?: LoanType;
  readonly loanPurpose?: string;
  readonly disbursement: Disbursement;
}

export interface OfferedPlan extends RepaymentPlan {
  /** What the bank earns on it: the interest, or a fee. */
  readonly offerIndicator?: Heard<'RATEBASED' | 'FEEBASED'>;
}

export interface ReviewedCardLoan extends ReviewedLoan {
  /** A PDF, as Base64. */
  readonly userAgreement?: string;
}

export interface BookedLoan {
  readonly bookLoanReferenceId?: string;
}

/** The bank's name for such loans. */
export type LoanGroup = 'uvro' | 'balanceTransfer';

@Injectable({ providedIn: 'root' })
export class CardLoans extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly appUtils = inject(AppUtils);

  /** Always anew: every purchase leaves less to borrow. */
  getLoanEligibility(group: LoanGroup) {
    const profile = this.appStore.getCustomerProfile();
    const localCurrency = this.appUtils.getLocalCurrency();
    return this.call(`${group}/loanEligibility`, { query: { lopSupportedAccountGroup: 'ALL' } }).pipe(
      map(({ loanEligibilityDetails, loanPurposes, uvroFinancialInfo }) => ({
        accounts: listed('accountId', loanEligibilityDetails)
          .map((told) => loanAccountIn(told, profile, localCurrency))
          .filter(isOffered),
        loanPurposes: purposesIn(loanPurposes),
        /** The bank has to know what the customer earns. It may leave that to the market's rule. */
        needsIncome: isSet(uvroFinancialInfo),
      })),
    );
  }

  /** Refused where the customer earns too little for any loan. */
  checkCredit(group: LoanGroup, accountId: string, monthlyIncome: Decimal) {
    return this.call(`${group}/creditCheck`, { uri: [accountId], body: { monthlyIncome } });
  }

  /** The smallest instalment first. */
  getPaymentPlan(
    group: LoanGroup,
    { accountId, ...wish }: Pick<LoanWish, 'accountId' | 'loanAmount' | 'selectedLoanType'>,
  ) {
    return this.call(`${group}/loanRepaymentPlans`, { uri: [accountId], body: asSent(wish) }).pipe(
      map((plans): readonly OfferedPlan[] => plansIn(plans)),
    );
  }

  getRepaymentSchedule(
    group: LoanGroup,
    { accountId, ...terms }: Omit<LoanWish, 'loanPurpose' | 'disbursement'>,
  ) {
    return this.call(`${group}/repaymentSchedule`, { uri: [accountId], body: asSent(terms) }).pipe(
      map(({ repaymentSchedule }) => repaymentsIn(repaymentSchedule)),
    );
  }

  reviewLoan(
    group: LoanGroup,
    { accountId, ...wish }: Omit<LoanWish, 'tenor' | 'offerIndicator'>,
    plan: OfferedPlan,
  ) {
    const { loanAmount } = wish;
    const { tenor, offerIndicator } = plan;
    const body = asSent({ ...wish, tenor, offerIndicator });
    return this.call(`${group}/loanReview`, { uri: [accountId], body }).pipe(
      map(({ userAgreement, ...told }): ReviewedCardLoan => ({
        ...reviewIn(told, { ...plan, loanAmount }),
        userAgreement,
      })),
    );
  }

  bookLoan(group: LoanGroup, { controlFlowId }: ReviewedCardLoan): Plan<BookedLoan> {
    return this.steps
      .given({ controlFlowId })
      .stepUp('TandrillBooking')
      .request((body) => this.call(`${group}/bookLoan`, { body }).pipe(map(bookedIn)), {
        whereToLook: 'accounts',
      });
  }
}

const asSent = <Wish extends Pick<LoanWish, 'selectedLoanType'>>(wish: Wish) => ({
  ...wish,
  ...(wish.selectedLoanType && { isCNNewCIP: wish.selectedLoanType === 'FLEXIBLE_CLOSURE' }),
});

type Told = Having<'accountId', EntryOf<Reply<`${LoanGroup}/loanEligibility`>['loanEligibilityDetails']>>;

function loanAccountIn(
  { accountId, ...told }: Told,
  profile: CustomerProfile | undefined,
  localCurrency: string,
): LoanAccount {
  const { accountName, accountNumber, currency } = knownBy(profile, accountId);
  return {
    ...rangeIn(told, currency || localCurrency),
    accountId,
    accountName,
    displayAccountNumber: accountNumber,
    loanTypes: loanTypes.filter((type) => told.loanTypes?.includes(type)),
  };
}
