/** The figures of a plan as one table for each screen that shows them, in the words of its own page. */
import type { BankAmount } from '#base/money';
import { joined } from '#base/text';
import type { FeeForm, PlanCosts } from '#business/cards/records';
import type { InstalmentRules } from './rules';
import type { Content } from './texts';

/** "result" follows the booking of a statement, "multiple" that of purchases; "booked" is what stands at a purchase. */
interface PlanLabels {
  readonly list: Content['Plans']['transDetails'];
  readonly review: Content['Review']['transDetails'];
  readonly result: Content['EPPBooking_500'];
  readonly multiple: Content['eppbookinga_500'];
  readonly booked: Content['postEppSubscription'];
}
export type PlanScreen = keyof PlanLabels;

type Cost = Exclude<
  keyof PlanCosts,
  'tenor' | 'oneTimeProcessingFeeIndicator' | 'oneTimeProcessingFeePercentage'
>;

interface PlanRow<Label> {
  readonly of: Cost;
  readonly label: Label;
  /** Markets that have a text of this name call it so. */
  readonly alias?: Label;
  /** Stands behind a rate. What has none is an amount. */
  readonly units?: readonly Label[];
  /** Explains the figure. */
  readonly note?: Label;
  /** The fee is told in one of several forms: where the amount is known, the share can stand between two words. */
  readonly fee?: {
    readonly percent: Label;
    readonly none: Label;
    readonly between?: readonly [Label, Label];
  };
  readonly rule?: (rules: InstalmentRules, plan: PlanCosts) => boolean;
}

/** Two of the rates go by other names where plans take an agreement. */
const withAgreement = ({ takesAgreement }: InstalmentRules) => takesAgreement;
const withoutAgreement = ({ takesAgreement }: InstalmentRules) => !takesAgreement;
/** There a fixed fee is a commission. */
const isCommission = ({ takesAgreement }: InstalmentRules, plan: PlanCosts) =>
  takesAgreement && plan.oneTimeProcessingFeeIndicator === 'FIXED_AMOUNT';
const isFee = (rules: InstalmentRules, plan: PlanCosts) => !isCommission(rules, plan);

const rates = [
  {
    of: 'effectiveInterestRate',
    label: 'Lbl_EPPBkNominalIntRate',
    units: ['Lbl_EPPBkNominalIntRatePercent'],
    rule: withAgreement,
  },
  {
    of: 'annualPercentageRate',
    label: 'Lbl_EPPBkEffectiveIntRate',
    units: ['Lbl_EPPBkEIRPercent'],
    rule: withAgreement,
  },
  {
    of: 'effectiveInterestRate',
    label: 'Lbl_EPPBkMontlyFlatRate',
    units: ['Lbl_EPPBkMonthlyFlatRatePercent'],
    rule: withoutAgreement,
  },
  {
    of: 'annualPercentageRate',
    label: 'Lbl_EPPBkAPR',
    units: ['Lbl_EPPBkAPRPercent'],
    rule: withoutAgreement,
  },
] as const;

const fee = { percent: 'Lbl_EPPBkOneTimeFeePercent', none: 'Lbl_EPPBkOneTimeFeeNone' } as const;

/** Of the last step before a booking, and of the first after it. */
const reviewed = [
  ...rates,
  {
    of: 'monthlyServicingFeeAmount',
    label: 'Lbl_EPPBkMonthlyFee',
    alias: 'Lbl_EPPMonthlyMainFee',
    note: 'Txt_EPPBk_MonthlyFee_Desc',
  },
  { of: 'totalInterestAmount', label: 'Lbl_EPPBkTotalIntAmt' },
] as const;
const total = { of: 'totalRepaymentAmount', label: 'Lbl_EPPTotalRepyamentAmt' } as const;
const oneTimeFee = {
  of: 'oneTimeProcessingFeeAmount',
  label: 'Lbl_EPPBkOneTimeFee',
  alias: 'Lbl_EPPBkOneTimeFeePercentLabel',
  fee,
} as const;
const commission = {
  of: 'oneTimeProcessingFeeAmount',
  label: 'Lbl_EPPBkCommission',
  note: 'Txt_EPPBk_Commission_Desc',
  rule: isCommission,
} as const;

const tables: { readonly [Screen in PlanScreen]: readonly PlanRow<keyof PlanLabels[Screen]>[] } = {
  list: [oneTimeFee, ...rates, { of: 'totalInterestAmount', label: 'Lbl_EPPBkTotalIntAmt' }],
  review: [
    { of: 'initialFee', label: 'Lbl_EPPBkFirstPayment', alias: 'Lbl_EPPBkInitialFee' },
    { ...oneTimeFee, rule: isFee },
    commission,
    ...reviewed,
    { ...total, alias: 'Lbl_EPPTotalRepaymentAmt' },
  ],
  result: [
    { of: 'initialFee', label: 'Lbl_EPPBkFirstPayment' },
    {
      ...oneTimeFee,
      fee: { ...fee, between: ['Lbl_EPPBkOneTimeFeePercentLeft', 'Lbl_EPPBkOneTimeFeePercentRight'] },
      rule: isFee,
    },
    commission,
    ...reviewed,
    total,
  ],
  multiple: [
    { of: 'initialFee', label: 'Lbl_EPPBkSuccess_FirstPayment', alias: 'Lbl_EPPBkSuccess_InitialFee' },
    {
      of: 'oneTimeProcessingFeeAmount',
      label: 'Lbl_EPPBkSuccess_UpfrontServiceFee',
      alias: 'Lbl_EPPBkSuccess_ServiceFeePercentLabel',
      fee: {
        percent: 'Lbl_EPPBkSuccess_UpfrontServiceFeePercent',
        none: 'Lbl_EPPBkOneTimeFeeNone',
        between: ['Lbl_EPPBkSuccess_ServiceFeePercentLeft', 'Lbl_EPPBkSuccess_ServiceFeePercentRight'],
      },
      rule: isFee,
    },
    {
      of: 'oneTimeProcessingFeeAmount',
      label: 'Lbl_EPPBkSuccess_Commission',
      note: 'Txt_EPPBkSuccess_Commission_Desc',
      rule: isCommission,
    },
    {
      of: 'effectiveInterestRate',
      label: 'Lbl_EPPBkNominalIntRate',
      units: ['Lbl_EPPBkNominalIntRatePercent'],
      rule: withAgreement,
    },
    {
      of: 'effectiveInterestRate',
      label: 'Lbl_EPPBkSuccess_COPS_InterestRate',
      units: ['Lbl_EPPBkSuccess_COPS_InterestRatePercent', 'Txt_EPPBkSuccess_COPS_InterestRatePA'],
      rule: withoutAgreement,
    },
    {
      of: 'annualPercentageRate',
      label: 'Lbl_EPPBkSuccess_HOST_InterestRate',
      units: ['Lbl_EPPBkSuccess_HOST_InterestRatePercent', 'Txt_EPPBkSuccess_HOST_InterestRatePA'],
    },
    {
      of: 'monthlyServicingFeeAmount',
      label: 'Lbl_EPPBkSuccess_MonthlyFee',
      alias: 'Txt_EPPBkSuccess_MonthlyMainFee',
      note: 'Txt_EPPBkSuccess_MonthlyFee_Desc',
    },
    { of: 'totalInterestAmount', label: 'Txt_EPPBkSuccess_TotalInterestAmount' },
    { of: 'totalRepaymentAmount', label: 'Txt_EPPBkSuccess_TotalRepaymentAmt' },
  ],
  booked: [
    { of: 'initialFee', label: 'Lbl_EPPBkFirstPayment', alias: 'Lbl_EPPBKInitFee' },
    { of: 'oneTimeProcessingFeeAmount', label: 'Lbl_TxnDetailsEppOneTimeFeePercentLabel', fee },
    {
      of: 'effectiveInterestRate',
      label: 'Lbl_EPPBkNominalIntRate',
      units: ['Lbl_EPPBkNominalIntRatePercent'],
      rule: withAgreement,
    },
    {
      of: 'annualPercentageRate',
      label: 'Lbl_EPPBkEffectiveInterestRate',
      units: ['Lbl_EPPBkEIRPercent'],
      rule: withAgreement,
    },
    {
      of: 'effectiveInterestRate',
      label: 'Lbl_TxnDetailsEppMontlyFlatRate',
      units: ['Lbl_EPPBkMonthlyFlatRatePercent'],
      rule: withoutAgreement,
    },
    {
      of: 'annualPercentageRate',
      label: 'Lbl_TxnDetailsEppAPR',
      units: ['Lbl_EPPBkAPRPercent'],
      rule: withoutAgreement,
    },
    { of: 'monthlyServicingFeeAmount', label: 'Lbl_EPPMonthlyMainFee' },
    { of: 'totalInterestAmount', label: 'Lbl_EPPBkTotalIntAmt' },
    total,
  ],
};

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
  /** With as many decimals as an amount, or with its own. */
  rate(rate: string, isAsAmount?: boolean): string;
}

interface Figure {
  readonly label: string;
  readonly value: string;
  readonly note?: string;
}

/**
 * Figures that the plan lacks are left out: the bank hasn't said them, or not yet. Only of a fee that it names, the
 * customer hears in any case.
 */
export function figuresOf<Screen extends PlanScreen>(
  plan: PlanCosts,
  screen: Screen,
  rules: InstalmentRules,
  labels: PlanLabels[Screen],
  write: Writer,
): readonly Figure[] {
  const table = tables[screen] as readonly PlanRow<string>[];
  const texts = labels as Readonly<Record<string, string>>;
  const say = (key: string) => texts[key] ?? '';
  const {
    oneTimeProcessingFeeIndicator: named,
    oneTimeProcessingFeePercentage: percentage,
    oneTimeProcessingFeeAmount: owed,
  } = plan;

  const feeIn = ({ percent, none, between }: NonNullable<PlanRow<string>['fee']>, form: FeeForm): string => {
    if (form === 'NOT_APPLICABLE') return say(none);
    // Where the share isn't known, the amount says it, or a dash.
    if (form === 'FIXED_AMOUNT' || percentage === undefined) return write.amount(owed);
    const share = write.rate(percentage) + say(percent);
    if (screen === 'list' || owed === undefined) return share;
    const [left, right] = between ?? [];
    return left && right
      ? `${write.amount(owed)}${say(left)}${share}${say(right)}`
      : `${write.amount(owed)} · ${share}`;
  };

  return table.flatMap(({ of, label, alias = '', units, note, fee: words, rule = () => true }) => {
    if (!rule(rules, plan)) return [];
    const value = plan[of];
    const told = { label: say(alias) || say(label), note: note && say(note) };
    if (words) {
      if (!named) return [];
      const forms = feeForms(named, screen, rules).map((form) => feeIn(words, form));
      return [{ ...told, value: [...new Set(forms)].join(' · ') }];
    }
    if (value === undefined) return [];
    if (!units) return [{ ...told, value: write.amount(value) }];
    const rate = write.rate(value, rules.writesAPRAsAmount && of === 'annualPercentageRate');
    return [{ ...told, value: rate + joined(' ', ...units.map(say)) }];
  });
}
