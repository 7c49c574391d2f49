/** Personal loans: a new one, or more on the one that the customer has. */
import { map } from 'rxjs';
import { inject, Injectable } from '@angular/core';
import type { BodyOf, Reply } from '#bank/calls';
import { type Decimal, readDecimal } from '#base/money';
import { listedOrNone, numberIn } from '#base/told';
import { lookUp } from '#base/words';
import { ApiBase } from '#business/api/api-base';
import { needed } from '#core/calls/reply';
import { AppUtils } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { LoanRange, RepaymentPlan, ReviewedLoan } from '../shared/loans';
import type { Disbursement } from '../shared/pay-outs';
import { plansIn, rangeIn, referenceIn, repaymentsIn, reviewIn } from '../shared/readers';

/** The bank's names for them. */
export type LoanGroup = 'uplxsell' | 'upltopup';

export interface Choice {
  readonly key: string;
  readonly title: string;
}

export interface Choices {
  readonly jobTitles: readonly Choice[];
  readonly territories: readonly Choice[];
  readonly businessCategories: readonly Choice[];
  /** Without a category it is one of all. */
  readonly businesses: readonly (Choice & { readonly category?: string })[];
  readonly maritalStatuses: readonly Choice[];
}

export interface LoanOffer extends LoanRange {
  /** In months. */
  readonly minimumTenor?: number;
  readonly maximumTenor?: number;
  /** The lowest, in percent. */
  readonly annualRate?: Decimal;
  /** What he owes on his loan already. */
  readonly outstandingAmount?: Decimal;
  readonly choices: Choices;
}

/** By the bank's words for them. */
const outcomes = {
  APPROVED: 'paidOut',
  NEEDS_PROOF_OF_INCOME: 'needsProof',
  NEEDS_OFFICER_APPROVAL: 'withOfficer',
  DECLINED: 'declined',
} as const;

/** What has become of an application. "received" says no more than that the bank has it. */
type Outcome = (typeof outcomes)[keyof typeof outcomes] | 'hasProof' | 'received';

export interface Decision {
  readonly outcome: Outcome;
  /** Of a loan that is paid out. */
  readonly loanReferenceId?: string;
}

export interface Application {
  readonly applicationId: string;
  /** Not every bank has one for it. */
  readonly controlFlowId?: string;
  /** Of one that was sent before. */
  readonly decision?: Decision;
}

export interface Terms {
  readonly loanAmount: Decimal;
  /** In months. */
  readonly tenor: string;
}

interface LoanWish extends Terms {
  /** Where the market has purposes to choose from. */
  readonly loanPurpose?: string;
  readonly disbursement: Disbursement;
}

export interface ReviewedPersonalLoan extends ReviewedLoan {
  /** What he owes already: the plan of a top-up pays that back, too. */
  readonly outstandingAmount?: Decimal;
}

/** What the bank has to know before it says what a loan costs. */
export type ApplicationUpdate = BodyOf<'uplxsell/applicationUpdate'>;

interface Proof {
  readonly documentName: string;
  readonly documentBase64String: string;
}

@Injectable({ providedIn: 'root' })
export class PersonalLoans extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly appUtils = inject(AppUtils);

  getOffer(group: LoanGroup) {
    return this.call(`${group}/offer`).pipe(map((told) => offerIn(told, this.appUtils.getLocalCurrency())));
  }

  /** Of which the bank has said nothing. */
  unnamedOffer(): LoanOffer {
    return offerIn({}, this.appUtils.getLocalCurrency());
  }

  applicationAdd(group: LoanGroup) {
    return this.call(`${group}/applicationAdd`).pipe(
      map(({ applicationId, controlFlowId, creditDecision }): Application => {
        const decision = decisionIn({ creditDecision });
        return {
          applicationId: needed(applicationId),
          controlFlowId,
          // Nothing is paid out before it was sent, and of a new one the bank may say that it has to decide yet.
          decision: ['paidOut', 'received'].includes(decision.outcome) ? undefined : decision,
        };
      }),
    );
  }

  applicationCancel(group: LoanGroup, of: Application) {
    return this.call(`${group}/applicationCancel`, within(of));
  }

  applicationUpdate(group: LoanGroup, body: ApplicationUpdate) {
    return this.call(`${group}/applicationUpdate`, { ...within(body), body });
  }

  /** The smallest instalment first. */
  installmentSimulator(group: LoanGroup, of: Application, loanAmount: Decimal) {
    return this.call(`${group}/installmentSimulator`, { ...within(of), body: { loanAmount } }).pipe(
      map((plans): readonly RepaymentPlan[] => plansIn(plans)),
    );
  }

  repaymentSchedules(group: LoanGroup, of: Application, terms: Terms) {
    return this.call(`${group}/repaymentSchedules`, { ...within(of), body: terms }).pipe(
      map(({ repaymentSchedule }) => repaymentsIn(repaymentSchedule)),
    );
  }

  review(group: LoanGroup, of: Application, wish: LoanWish, plan: RepaymentPlan) {
    const { loanAmount } = wish;
    return this.call(`${group}/review`, { ...within(of), body: asSent(wish) }).pipe(
      map(({ outstandingAmount, ...told }): ReviewedPersonalLoan => ({
        ...reviewIn(told, { ...plan, loanAmount }),
        outstandingAmount: readDecimal(outstandingAmount),
      })),
    );
  }

  booking(group: LoanGroup, of: Application, { controlFlowId }: ReviewedLoan): Plan<Decision> {
    return this.steps
      .given({ controlFlowId })
      .stepUp('PersonalLoanBooking')
      .request(
        (body) =>
          this.call(`${group}/booking`, { ...within(of), body }).pipe(map((told) => decisionIn(told))),
        { whereToLook: 'applications' },
      );
  }

  /** The last page of it, so that the bank can decide. It may do so later. */
  proofOfIncome(of: Application, { documentName, documentBase64String }: Proof): Plan<Decision> {
    return this.steps.given({ pageType: 'L' as const, documentName, documentBase64String }).request(
      (body) =>
        this.call('uplxsell/proofOfIncome', { ...within(of), body }).pipe(
          map((told) => {
            const decision = decisionIn(told, 'hasProof');
            // It has just got it, and will ask again if that won't do.
            return ['needsProof', 'received'].includes(decision.outcome) ? { outcome: 'hasProof' } : decision;
          }),
        ),
      { whereToLook: 'applications' },
    );
  }
}

function offerIn(
  { choices = {}, outstandingAmount, ...told }: Reply<'uplxsell/offer'>,
  localCurrency: string,
): LoanOffer {
  return {
    ...rangeIn(told, localCurrency),
    minimumTenor: numberIn(told.minimumTenor),
    maximumTenor: numberIn(told.maximumTenor),
    annualRate: readDecimal(told.annualRate),
    outstandingAmount: readDecimal(outstandingAmount),
    choices: {
      jobTitles: choicesIn(choices.jobTitles),
      territories: choicesIn(choices.territories),
      businessCategories: choicesIn(choices.businessCategories),
      businesses: listedOrNone('key', choices.businesses).map(({ key, title = key, category }) => ({
        key,
        title,
        category,
      })),
      maritalStatuses: choicesIn(choices.maritalStatuses),
    },
  };
}

type Told = NonNullable<Reply<'uplxsell/offer'>['choices']>['jobTitles'];

const choicesIn = (choices: Told): readonly Choice[] =>
  listedOrNone('key', choices).map(({ key, title = key }) => ({ key, title }));

/** The bank's names here for where it pays out. The others are those of all loans. */
const types = { OWN_ACCOUNT: 'PT0', PAYEE_ACCOUNT: 'PT2', BANK_ACCOUNT: 'ADHOC' } as const;

const typeOf = (type: Disbursement['disbursalType']) =>
  type in types ? types[type as keyof typeof types] : (type as Exclude<typeof type, keyof typeof types>);

const asSent = ({ disbursement: { disbursalType, ...place }, ...wish }: LoanWish) => ({
  ...wish,
  disbursement: { type: typeOf(disbursalType), ...place },
});

/** The bank's decision holds. Where it names none, a loan with a reference is paid out. */
export const decisionIn = (
  { creditDecision, loanReferenceId: reference }: Reply<'uplxsell/booking'>,
  undecided: Outcome = 'received',
): Decision => {
  const loanReferenceId = referenceIn(reference);
  const unnamed = loanReferenceId ? 'paidOut' : undecided;
  const outcome = creditDecision ? lookUp(outcomes, creditDecision, 'received') : unnamed;
  return outcome === 'paidOut' ? { outcome, loanReferenceId } : { outcome };
};

const within = ({ applicationId }: Pick<Application, 'applicationId'>) => ({ uri: [applicationId] }) as const;
