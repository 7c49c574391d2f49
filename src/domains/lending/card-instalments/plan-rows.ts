/** The figures of a plan as one table, for every screen that shows them. */
import type { BankAmount } from '#base/money';
import type { FeeForm, PlanCosts } from './plans';
import type { InstalmentRules } from './rules';
import type { Content } from './texts';

export type PlanScreen = 'list' | 'review' | 'result';
type Label = keyof Content['PlanRows'];

interface PlanRow {
  readonly field: keyof PlanCosts;
  /** By screen: one that is not named does without the row. */
  readonly labels: Readonly<Partial<Record<PlanScreen, Label>>>;
  /** Stands behind a rate. What has none is an amount. */
  readonly unit?: Label;
  /** Explains the figure. */
  readonly note?: Label;
  readonly rule?: (rules: InstalmentRules) => boolean;
}

const onAll = (label: Label) => ({ list: label, review: label, result: label });

/** The same two rates go by other names where plans take an agreement. */
const withAgreement = ({ takesAgreement }: InstalmentRules) => takesAgreement;
const withoutAgreement = ({ takesAgreement }: InstalmentRules) => !takesAgreement;

const rows: readonly PlanRow[] = [
  {
    field: 'initialFee',
    labels: { review: 'Lbl_EPPBkFirstPayment', result: 'Lbl_EPPBkSuccess_FirstPayment' },
  },
  {
    field: 'oneTimeProcessingFeeAmount',
    labels: {
      list: 'Lbl_EPPBkOneTimeFee',
      review: 'Lbl_EPPBkOneTimeFee',
      result: 'Lbl_EPPBkSuccess_UpfrontServiceFee',
    },
  },
  {
    field: 'effectiveInterestRate',
    labels: onAll('Lbl_EPPBkNominalIntRate'),
    unit: 'Lbl_EPPBkNominalIntRatePercent',
    rule: withAgreement,
  },
  {
    field: 'annualPercentageRate',
    labels: onAll('Lbl_EPPBkEffectiveIntRate'),
    unit: 'Lbl_EPPBkEIRPercent',
    rule: withAgreement,
  },
  {
    field: 'effectiveInterestRate',
    labels: onAll('Lbl_EPPBkMontlyFlatRate'),
    unit: 'Lbl_EPPBkMonthlyFlatRatePercent',
    rule: withoutAgreement,
  },
  {
    field: 'annualPercentageRate',
    labels: onAll('Lbl_EPPBkAPR'),
    unit: 'Lbl_EPPBkAPRPercent',
    rule: withoutAgreement,
  },
  {
    field: 'monthlyServicingFeeAmount',
    labels: { review: 'Lbl_EPPBkMonthlyFee', result: 'Lbl_EPPBkSuccess_MonthlyFee' },
    note: 'Txt_EPPBk_MonthlyFee_Desc',
  },
  {
    field: 'totalInterestAmount',
    labels: {
      list: 'Lbl_EPPBkTotalIntAmt',
      review: 'Lbl_EPPBkTotalIntAmt',
      result: 'Txt_EPPBkSuccess_TotalInterestAmount',
    },
  },
  {
    field: 'totalLoanCost',
    labels: { review: 'Lbl_EPPTotalRepaymentAmt', result: 'Txt_EPPBkSuccess_TotalRepaymentAmt' },
  },
];

/** How a plan's one-time fee is told. A fixed one can stand beside the form that the plan names. */
export function feeForms(
  named: FeeForm,
  screen: PlanScreen,
  { eppOneTimeProcessingFeeByIndicate, alwaysShowsFixedFee }: Partial<InstalmentRules>,
): readonly FeeForm[] {
  if (screen === 'list' && !eppOneTimeProcessingFeeByIndicate) return ['PERCENTAGE'];
  return alwaysShowsFixedFee && named !== 'FIXED_AMOUNT' ? [named, 'FIXED_AMOUNT'] : [named];
}

export interface Writer {
  amount(amount: BankAmount): string;
  rate(rate: string): string;
}

export interface Figure {
  readonly label: string;
  readonly value: string;
  readonly note?: string;
}

/** Figures that the plan lacks are left out: the bank hasn't said them, or not yet. */
export function figuresOf(
  plan: PlanCosts,
  screen: PlanScreen,
  rules: InstalmentRules,
  texts: Content['PlanRows'],
  write: Writer,
): readonly Figure[] {
  const feeAs: Readonly<Record<FeeForm, () => string>> = {
    PERCENTAGE: () =>
      write.rate(plan.oneTimeProcessingFeePercentage ?? '0') + texts.Lbl_EPPBkOneTimeFeePercent,
    FIXED_AMOUNT: () => write.amount(plan.oneTimeProcessingFeeAmount),
    NOT_APPLICABLE: () => texts.Lbl_EPPBkOneTimeFeeNone,
  };
  const feeOf = () => {
    const forms = feeForms(plan.oneTimeProcessingFeeIndicator, screen, rules);
    const isAmountOwed = screen !== 'list' && forms[0] === 'PERCENTAGE';
    return [...new Set<FeeForm>(isAmountOwed ? ['FIXED_AMOUNT', ...forms] : forms)]
      .map((form) => feeAs[form]())
      .join(' · ');
  };
  return rows.flatMap(({ field, labels, unit, note, rule = () => true }) => {
    const [label, value] = [labels[screen], plan[field]];
    if (!label || value === undefined || !rule(rules)) return [];
    const written =
      field === 'oneTimeProcessingFeeAmount'
        ? feeOf()
        : unit
          ? write.rate(value) + texts[unit]
          : write.amount(value);
    return [{ label: texts[label], value: written, note: note && texts[note] }];
  });
}
