import { amount, loose, word } from '../fields';

/** What a plan costs, whether it is offered or booked. Rates are in percent a year. */
export const planCosts = {
  /** Months. */
  tenor: loose,
  /** In which form its one-time fee is told. */
  oneTimeProcessingFeeIndicator: word('PERCENTAGE', 'FIXED_AMOUNT', 'NOT_APPLICABLE'),
  oneTimeProcessingFeePercentage: amount,
  oneTimeProcessingFeeAmount: amount,
  effectiveInterestRate: amount,
  /** The yearly rate with all costs in it. */
  annualPercentageRate: amount,
  /** Of some plans it comes under the second name only. */
  totalInterestAmount: amount,
  totalInterestAmountRepay: amount,
  totalRepaymentAmount: amount,
  monthlyServicingFeeAmount: amount,
  /** Paid with the first instalment. */
  initialFee: amount,
};
