import { type Day, today } from '#base/days';
import type { BondSide } from '../shared/bond-limits';
import type {
  BondChangeConsents,
  BondConsents,
  ReviewedBondChange,
  ReviewedBondOrder,
} from '../shared/bond-records';
import { type VcNotice, vcValidationCheck } from '../shared/vc-validation';

/** Says no more than its title and its text, by the bank's codes. */
const plain = {
  /** There would be too little behind his loan. */
  collateral: ['8080'],
  /** Nobody deals with it any more today. */
  late: ['1181', '1510', '1513'],
  /** It is dealt with on the next business day. */
  nextDay: ['1182', '1514'],
  /** He hasn't said who may see what he owns. */
  visibility: ['4136'],
} as const;

export type PlainWarning = keyof typeof plain;

/** What the customer hears before he can review his order: one after the other. */
export type OrderWarning = PlainWarning | 'concentration' | 'disclaimer' | 'care';

export const isPlain = (warning: OrderWarning | undefined): warning is PlainWarning =>
  warning !== undefined && Object.hasOwn(plain, warning);

const plainWarningOf = (code: string): PlainWarning | undefined =>
  (Object.keys(plain) as PlainWarning[]).find((one) => (plain[one] as readonly string[]).includes(code));

/** By these codes the bank also refuses an order, and takes it from whoever wants it all the same. */
const passable = {
  BUY: ['late'],
  SELL: ['collateral', 'late', 'nextDay'],
  change: ['collateral', 'late', 'nextDay', 'visibility'],
} as const satisfies Readonly<Record<string, readonly PlainWarning[]>>;

export function warningBehind(code: string, kind: keyof typeof passable): PlainWarning | undefined {
  const warning = plainWarningOf(code);
  return passable[kind].find((one) => one === warning);
}

const afterHours: readonly string[] = [...plain.late, ...plain.nextDay];

/** The dealers have gone home by then, and see to it later: an order for one day is for the next business day. */
export const isAfterHours = ({ warnings }: Pick<ReviewedBondOrder, 'warnings'>): boolean =>
  warnings.some((code) => afterHours.includes(code));

/** One for today only, placed too late for today. */
export const isForNextDay = (goodTillDate: Day, reviewed: ReviewedBondOrder | undefined): boolean =>
  goodTillDate <= today() && reviewed !== undefined && isAfterHours(reviewed);

/** The bond is riskier than his profile allows. */
const tooRisky = '4064';
export const isTooRisky = ({ warnings }: Pick<ReviewedBondOrder, 'warnings'>): boolean =>
  warnings.includes(tooRisky);

export const careFor = (order: Pick<ReviewedBondOrder, 'vcStatus'>, side: BondSide): VcNotice | undefined =>
  vcValidationCheck('ebonds', side, order.vcStatus);

/** Whoever passes a limit says that he knows what he does. */
export function warningsFor(
  order: Pick<ReviewedBondOrder, 'concentration' | 'warnings' | 'vcStatus'>,
  side: BondSide,
): readonly OrderWarning[] {
  const told = order.warnings.map(plainWarningOf);
  const due: Readonly<Record<OrderWarning, boolean>> = {
    collateral: told.includes('collateral'),
    concentration: order.concentration.length > 0 || isTooRisky(order),
    disclaimer: order.concentration.some(({ result }) => result === 'F'),
    late: told.includes('late'),
    nextDay: told.includes('nextDay'),
    visibility: told.includes('visibility'),
    care: careFor(order, side) !== undefined,
  };
  return (Object.keys(due) as OrderWarning[]).filter((one) => due[one]);
}

/** What the bank wants to hear again with the confirmation. */
export const acknowledged = (
  { warnings }: Pick<ReviewedBondOrder, 'warnings'>,
  side: BondSide,
): Pick<BondConsents, 'insufficientCollateralWarningDetail'> =>
  side === 'SELL' && warnings.includes('8080') ? { insufficientCollateralWarningDetail: 'ACK' } : {};

/** What the bank wants to hear again when the customer confirms a change. */
export const acknowledgedChange = (reviewed: ReviewedBondChange, side: BondSide): BondChangeConsents => ({
  ...acknowledged(reviewed, side),
  ...(side === 'BUY' && reviewed.warnings.includes('4136') && { zjqvWarningDetail: 'ACK' }),
  ...(careFor(reviewed, side) && { specialCustomerTypeAgreementFlag: true }),
});
