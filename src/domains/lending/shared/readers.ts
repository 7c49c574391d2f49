/** Makes the records of loans from what the bank says of any of them. */
import { type List, listedOrNone } from '#base/told';
import type { EntryOf, Reply } from '#bank/calls';
import { type Decimal, readDecimal } from '#base/money';
import { listed, needed } from '#core/calls/reply';
import type { LoanPurpose, LoanRange, Repayment, RepaymentPlan, ReviewedLoan } from './loans';

type Offer = EntryOf<Reply<'uvro/loanEligibility'>['loanEligibilityDetails']>;
type Purposes = Reply<'uvro/loanEligibility'>['loanPurposes'];
type Review = Reply<'uvro/loanReview'>;

/** The bank may leave the currency to the account, or to the market. */
export const rangeIn = (told: Offer, currency: string): LoanRange => ({
  currencyCode: told.currencyCode ?? currency,
  minimumAmount: readDecimal(told.minimumAmount),
  maximumAmount: readDecimal(told.maximumAmount),
});

export const purposesIn = (purposes: Purposes): readonly LoanPurpose[] =>
  listedOrNone('value', purposes).map(({ value, label = value }) => ({ value, label }));

const priceIn = (told: EntryOf<Reply<'uplxsell/installmentSimulator'>>) => ({
  annualRate: readDecimal(told.annualRate),
  installmentAmount: readDecimal(told.installmentAmount),
  totalInterestAmount: readDecimal(told.totalInterestAmount),
});

/** Nobody can choose a plan without its months. */
export const plansIn = <Told extends EntryOf<Reply<'uplxsell/installmentSimulator'>>>(plans: List<Told>) =>
  listed('tenor', plans).map((plan) => ({ ...plan, ...priceIn(plan) }));

export const repaymentsIn = (schedule: Reply<'uvro/repaymentSchedule'>['repaymentSchedule']) =>
  listed('installmentDate', schedule).map((told): Repayment => ({
    installmentDate: told.installmentDate,
    installmentAmount: readDecimal(told.installmentAmount),
    installmentInterestAmount: readDecimal(told.installmentInterestAmount),
    outstandingAmount: readDecimal(told.outstandingAmount),
  }));

/** What the bank doesn't repeat is what the customer has asked for, at the price of the plan that he has chosen. */
export function reviewIn(
  told: Omit<Review, 'userAgreement'>,
  { loanAmount, ...plan }: RepaymentPlan & { readonly loanAmount?: Decimal },
): ReviewedLoan {
  const price = priceIn(told);
  return {
    annualRate: price.annualRate ?? plan.annualRate,
    installmentAmount: price.installmentAmount ?? plan.installmentAmount,
    totalInterestAmount: price.totalInterestAmount ?? plan.totalInterestAmount,
    controlFlowId: needed(told.controlFlowId),
    payOutName: told.payOutName,
    loanAmount: readDecimal(told.loanAmount) ?? loanAmount,
    tenor: told.tenor ?? plan.tenor,
    totalRepaymentAmount: readDecimal(told.totalRepaymentAmount),
    firstInstallmentDate: told.firstInstallmentDate,
  };
}

/** Some replies write "null" where there is no reference. */
export const referenceIn = (reference: string | undefined): string | undefined =>
  reference === 'null' ? undefined : reference;

export const bookedIn = ({ bookLoanReferenceId }: Reply<'uvro/bookLoan'>) => ({
  bookLoanReferenceId: referenceIn(bookLoanReferenceId),
});
