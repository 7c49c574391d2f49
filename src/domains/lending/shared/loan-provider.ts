/*
 * Turns a loan's figures into the texts, fields and rows that pages show, and typed text into an
 * amount that fits the loan's range. What `readAmount` returns is for the subclass to keep in its
 * road and to hand back to `amountView` when the field is drawn. Plans, schedules and reviews
 * become rows through `money` and `rate`, in the currency that the subclass gives as
 * `loanCurrency`.
 */
import Big from 'big.js';
import { showDay } from '#base/days';
import { type Decimal, decimalsOf } from '#base/money';
import { fillIn, fillInName } from '#base/text';
import type { CallFailure } from '#core/calls/failure';
import { fieldView, type Line, refused } from '#lumora/providers/views';
import type { LoanOffer } from '#lumora/widgets/choices/tandrill/tandrill';
import {
  canBorrow,
  type LoanPurpose,
  type LoanRange,
  type Repayment,
  type RepaymentPlan,
  type ReviewedLoan,
} from './loans';
import { PayOutProvider } from './pay-out-provider';
import { loanText } from './texts';

/**
 * Where `typed` is set without `amount`, the entry can't be borrowed. `hasTyped` decides whether
 * that may be shown yet.
 */
export interface TypedAmount {
  readonly typed?: string;
  /** He is done with the field: only then is too little a mistake. */
  readonly hasTyped?: boolean;
  /** What is typed, while so much can be borrowed. */
  readonly amount?: Decimal;
}

/** What pages say of any loan. Each kind has a road of its own. */
export abstract class LoanProvider extends PayOutProvider {
  protected readonly say = this.texts(loanText);

  protected amountView(range: LoanRange, { typed, hasTyped, amount }: TypedAmount) {
    const { currencyCode: currency, minimumAmount, maximumAmount } = range;
    const [least, most] = [this.money(minimumAmount), this.money(maximumAmount)];
    // The first wording that isn't empty wins, so the one with both ends has to come first.
    const hint =
      fillIn(this.say.Txt_Between, { least, most }) ||
      fillIn(this.say.Txt_Most, { most }) ||
      fillIn(this.say.Txt_Least, { least });
    // Without a maximum, `Number(undefined)` is NaN and the comparison false: nothing is too much.
    const isTooMuch = this.appUtils.parseNumber(typed) > Number(maximumAmount);
    // With a range of 500 to 5000, "6000" is wrong at once, as more digits can't mend it. "50" may
    // still become "500", so it is wrong only once `hasTyped` is set.
    const isWrong = isTooMuch || (!amount && Boolean(typed) && hasTyped);
    return fieldView({ value: typed, currency, hint, error: isWrong ? hint : undefined });
  }

  protected readAmount(typed: string, range: LoanRange): TypedAmount {
    const amount = this.appUtils.readTyped(typed);
    const fits = amount !== undefined && canBorrow(amount, range);
    // The text stays even if it doesn't fit, so that the field can show it. `amount` is named even
    // when undefined, to displace an earlier one.
    return { typed, hasTyped: false, amount: fits ? amount : undefined };
  }

  protected purposesOf(purposes: readonly LoanPurpose[], chosen: LoanPurpose | undefined) {
    // Compared by value, so a purpose from a list loaded anew still counts as chosen.
    return purposes.map((purpose) => ({
      title: purpose.label,
      isChosen: purpose.value === chosen?.value,
      payload: purpose,
    }));
  }

  /** The review, with the place that he has chosen for the money, unless the bank has better words for it. */
  protected paidTo<Review extends ReviewedLoan>(review: Review): Review {
    return { ...review, payOutName: review.payOutName ?? this.payOut.state.chosenName };
  }

  /**
   * Keeps the order of the plans, since `CardLoanProvider` uses the place in this list to find the
   * plan again. Equally cheap plans are all marked: of interests 120, 90 and 90, both 90s are
   * `lowest`. A single plan never is.
   */
  protected plansOf(plans: readonly RepaymentPlan[]): readonly LoanOffer[] {
    return plans.map((one, _, all) => ({
      title: fillInName(this.say.Txt_Months, { months: one.tenor }),
      text: fillIn(this.say.Txt_Plan, {
        instalment: this.money(one.installmentAmount),
        rate: this.rate(one),
        interest: this.money(one.totalInterestAmount),
      }),
      value: one.tenor,
      lowest:
        one.totalInterestAmount !== undefined &&
        all.length > 1 &&
        all.every((other) => interestOf(one).lte(interestOf(other))),
    }));
  }

  protected repaymentsOf(schedule: readonly Repayment[]): readonly Line[] {
    return schedule.map((one) => ({
      title: showDay(one.installmentDate),
      value: this.money(one.installmentAmount),
      note: fillIn(this.say.Txt_Instalment, {
        interest: this.money(one.installmentInterestAmount),
        left: this.money(one.outstandingAmount),
      }),
    }));
  }

  /** `own` is what only this kind of loan has to say. What nobody has told is left out. */
  protected linesOf(review: ReviewedLoan, own: readonly Line[]): readonly Line[] {
    // Filtered last, so that lines in `own` without a value go too.
    return [
      { title: this.say.Lbl_Amount, value: this.money(review.loanAmount) },
      { title: this.say.Lbl_PayOut, value: review.payOutName },
      ...own,
      { title: this.say.Lbl_Tenor, value: fillIn(this.say.Txt_Months, { months: review.tenor }) },
      { title: this.say.Lbl_Instalment, value: this.money(review.installmentAmount) },
      { title: this.say.Lbl_FirstDue, value: showDay(review.firstInstallmentDate) },
      { title: this.say.Lbl_Rate, value: fillIn(this.say.Txt_Rate, { rate: this.rate(review) }) },
      { title: this.say.Lbl_Total, value: this.money(review.totalRepaymentAmount) },
    ].filter(({ value }) => value);
  }

  /**
   * An explicit undefined also gets the default text, so overrides can pass `otherwise` on as it
   * came.
   */
  protected refuse(why: CallFailure, otherwise = this.say.Txt_Refused) {
    return refused(why, this.say, otherwise);
  }

  /**
   * The default is read at each call, so it follows the account in hand. Rows for other accounts
   * must pass their own currency.
   */
  protected money(amount: Decimal | undefined, currency = this.loanCurrency): string {
    return this.appUtils.formatCurrencyHelper(currency, amount);
  }

  protected rate({ annualRate }: Partial<Pick<RepaymentPlan, 'annualRate'>>): string | undefined {
    // Shows as many decimals as the rate came with, rather than rounding it as money.
    return annualRate && this.appUtils.formatAmount(annualRate, decimalsOf(annualRate));
  }
}

/** "12–60", or "24" where there is no choice. */
export function tenorRange(one?: number | string, other = one): string | undefined {
  // Compared as numbers, because as text "12" would come before "6".
  const ends = [one, other].map(Number).toSorted((less, more) => less - more);
  // The set merges equal ends: 60 and 12 give "12–60", 24 alone gives "24".
  return one === undefined ? undefined : [...new Set(ends)].join('–');
}

/** One whose interest nobody knows is not the cheapest. */
const interestOf = ({ totalInterestAmount }: RepaymentPlan) =>
  new Big(totalInterestAmount ?? Number.MAX_SAFE_INTEGER);
