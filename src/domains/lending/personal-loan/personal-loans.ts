/** Personal loans: a new one, or more on the one that the customer has. */
import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Decimal } from '#base/money';
import { type Heard, lookUp } from '#base/words';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { LoanPurpose, LoanRange, Repayment, RepaymentPlan, ReviewedLoan } from '../shared/loans';
import type { Disbursement } from '../shared/pay-outs';

/** The bank's names for them. */
export type LoanGroup = 'personalLoan' | 'loanTopUp';

export interface Choice {
  readonly key: string;
  readonly title: string;
}

export interface Choices {
  readonly jobTitles: readonly Choice[];
  readonly territories: readonly Choice[];
  readonly businessCategories: readonly Choice[];
  readonly businesses: readonly (Choice & { readonly category: string })[];
  readonly maritalStatuses: readonly Choice[];
}

export interface LoanOffer extends LoanRange {
  /** What he owes on his loan already. */
  readonly outstandingAmount: Decimal;
  readonly loanPurposes: readonly LoanPurpose[];
  readonly choices: Choices;
}

/** The bank pays out at once, or once it has seen what the customer earns, or once an officer agrees, too. */
type CreditDecision = 'APPROVED' | 'NEEDS_PROOF_OF_INCOME' | 'NEEDS_OFFICER_APPROVAL';

export interface Application {
  readonly applicationId: string;
  readonly controlFlowId: string;
  /** Of one that was sent before, and waits for documents. */
  readonly creditDecision?: Heard<CreditDecision>;
}

export interface Decision {
  readonly creditDecision?: Heard<CreditDecision>;
  /** Of a loan that is paid out. */
  readonly loanReferenceId?: string;
}

export interface Terms {
  readonly loanAmount: Decimal;
  /** In months. */
  readonly tenor: string;
}

export interface LoanWish extends Terms {
  readonly loanPurpose: string;
  readonly disbursement: Disbursement;
}

export interface ReviewedPersonalLoan extends ReviewedLoan {
  /** What he owes already: the plan of a top-up pays that back, too. */
  readonly outstandingAmount: Decimal;
}

/** What the bank has to know before it says what a loan costs. */
export interface ApplicationUpdate extends Pick<Application, 'applicationId' | 'controlFlowId'> {
  readonly applicant: object;
}

export interface Proof {
  readonly documentName: string;
  readonly documentBase64String: string;
}

@Injectable({ providedIn: 'root' })
export class PersonalLoans extends ApiBase {
  private readonly steps = inject(Steps);

  getOffer(group: LoanGroup): Observable<ServiceReply<LoanOffer> | null> {
    return this.requestWithoutRow(group, 'offer');
  }

  applicationAdd(group: LoanGroup): Observable<ServiceReply<Application> | null> {
    return this.requestWithoutRow(group, 'applicationAdd');
  }

  applicationCancel(group: LoanGroup, of: Application): Observable<ServiceReply | null> {
    return this.requestWithoutRow(group, 'applicationCancel', null, within(of));
  }

  applicationUpdate(group: LoanGroup, update: ApplicationUpdate): Observable<ServiceReply | null> {
    return this.requestWithoutRow(group, 'applicationUpdate', update, within(update));
  }

  /** The smallest instalment first. */
  installmentSimulator(
    group: LoanGroup,
    of: Application,
    loanAmount: Decimal,
  ): Observable<ServiceReply<readonly RepaymentPlan[]> | null> {
    return this.requestWithoutRow(group, 'installmentSimulator', { loanAmount }, within(of));
  }

  repaymentSchedules(
    group: LoanGroup,
    of: Application,
    terms: Terms,
  ): Observable<ServiceReply<{ readonly repaymentSchedule: readonly Repayment[] }> | null> {
    return this.requestWithoutRow(group, 'repaymentSchedules', terms, within(of));
  }

  review(
    group: LoanGroup,
    of: Application,
    wish: LoanWish,
  ): Observable<ServiceReply<ReviewedPersonalLoan> | null> {
    return this.requestWithoutRow(group, 'review', asSent(wish), within(of));
  }

  booking(group: LoanGroup, of: Application, { controlFlowId }: ReviewedLoan): Plan<Decision> {
    return this.steps
      .given({ controlFlowId })
      .stepUp('PersonalLoanBooking')
      .request((loan) => this.requestWithoutRow<Decision>(group, 'booking', loan, within(of)), {
        whereToLook: 'applications',
      });
  }

  /** The last page of it, so that the bank can decide. Where an officer has to, there is no loan yet. */
  proofOfIncome(
    group: LoanGroup,
    of: Application,
    { documentName, documentBase64String }: Proof,
  ): Plan<Decision> {
    return this.steps
      .given({ pageType: 'L', documentName, documentBase64String })
      .request((proof) => this.requestWithoutRow<Decision>(group, 'proofOfIncome', proof, within(of)), {
        whereToLook: 'applications',
      });
  }
}

/** The bank's names here for where it pays out. The others are those of all loans. */
const types = { OWN_ACCOUNT: 'PT0', PAYEE_ACCOUNT: 'PT2', BANK_ACCOUNT: 'ADHOC' };

const asSent = ({ disbursement: { disbursalType, ...place }, ...wish }: LoanWish) => ({
  ...wish,
  disbursement: { type: lookUp(types, disbursalType, disbursalType), ...place },
});

/** The bank wants more before it pays out. */
export const isWaiting = ({ creditDecision = 'APPROVED', loanReferenceId }: Decision): boolean =>
  creditDecision !== 'APPROVED' && !loanReferenceId;

const within = ({ applicationId }: Pick<Application, 'applicationId'>) => ({ uriParam: [applicationId] });
