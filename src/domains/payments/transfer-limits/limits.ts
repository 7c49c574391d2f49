/** The kinds of daily limits, what the bank and the market say of each, and what may be chosen. */
import Big from 'big.js';
import { type BankAmount, type Decimal, readDecimal } from '#base/money';
import type { TransferLimits } from './limits-api';
import { listedIfTold } from '#base/told';
import { needed } from '#core/calls/reply';

/** The keys of their texts, in the order of the page. */
export const limitTypes = {
  DOMXFERONL: {
    title: 'Lbl_other_locbank',
    heading: 'Lbl_SubHdr_locbanks',
    about: 'Lbl_locbanks_Desc1',
    section: 'Lbl_localregistered_payees',
  },
  FASTTRANDL: {
    title: 'Lbl_fasttransfer',
    heading: 'Lbl_SubHdr_Fasttransfers',
    about: 'Lbl_Fasttransfers_Desc1',
    section: 'Lbl_localregistered_payees',
  },
  SMEDAYCAS: {
    title: 'Lbl_paynowtransfer',
    heading: 'Lbl_SubHdr_PayNowtransfers',
    about: 'Lbl_PayNowtransfers_Desc1',
    section: 'Lbl_localregistered_payees',
  },
  WZDK_DLY: {
    title: 'Lbl_zorv_osbank',
    heading: 'Lbl_SubHdr_ZorvbankOS',
    about: 'Lbl_Zorvbank_Desc1',
    section: 'Lbl_overseasregistered_payees',
  },
  OVERSEADL: {
    title: 'Lbl_other_osbank',
    heading: 'Lbl_SubHdr_OtherbankOS',
    about: 'Lbl_OtherbankOS_Desc1',
    section: 'Lbl_overseasregistered_payees',
  },
  RBPLIMIT: {
    title: 'Lbl_rbpLimit',
    heading: 'Lbl_SubHdr_rbpLimit',
    about: 'Lbl_RbpLimit_Desc1',
    section: 'Lbl_localregistered_billers',
  },
  TAXPAY: {
    title: 'Lbl_taxPay',
    heading: 'Lbl_SubHdr_taxPay',
    about: 'Lbl_TaxPay_Desc1',
    section: 'Lbl_localtax_payments',
  },
  ADHOC: {
    title: 'Lbl_adhoc',
    heading: 'Lbl_SubHdr_adhoc',
    about: 'Lbl_Adhoc_Desc1',
    section: 'Lbl_adhoc_payees',
  },
  WITHDRAWAL: {
    title: 'Lbl_withdrawal',
    heading: 'Lbl_SubHdr_withdrawal',
    about: 'Lbl_withdrawal_Desc1',
    section: 'Lbl_cardless_withdrawals',
  },
} as const;

type TransferLimitType = keyof typeof limitTypes;

export interface Limit {
  readonly limitType: TransferLimitType;
  readonly current?: Decimal;
  /** The customer has set it. Until then the bank's holds. Nobody knows where the bank tells of none that he has set. */
  readonly isOwn?: boolean;
  readonly minLimit: Decimal;
  /** Missing: the bank sets no bound. */
  readonly maxLimit?: Decimal;
}

/** The least that the market lets a limit be: of one kind, or of all others. */
type LeastAmounts = { readonly defaultMiniAmount?: BankAmount } & {
  readonly [Type in TransferLimitType]?: readonly { readonly minimumAmount: BankAmount }[];
};

declare module '#core/stores/global-config' {
  interface LumoraRules {
    readonly transactionLimit?: LeastAmounts;
  }
}

/** Those that the app knows. */
export const limitsIn = (
  { bankLimitCheck, customerLimitCheck }: TransferLimits,
  rules: LeastAmounts = {},
): readonly Limit[] => {
  const all = listedIfTold('customerCurrentLimitType', customerLimitCheck);
  const ofBank = listedIfTold('limitType', bankLimitCheck);
  // Without the bank's bounds, he can still change what he has set.
  if (!all?.length) needed(ofBank);
  return (Object.keys(limitTypes) as TransferLimitType[]).flatMap((limitType) => {
    const bank = ofBank?.find((one) => one.limitType === limitType);
    const own = all?.find((one) => one.customerCurrentLimitType === limitType);
    if (!bank && !own) return [];
    const least = readDecimal(rules[limitType]?.[0]?.minimumAmount ?? rules.defaultMiniAmount);
    return [
      {
        limitType,
        current: readDecimal(all && !own ? bank?.defaultAmount : own?.customerCurrentLimitAmount),
        isOwn: all && own !== undefined,
        minLimit: higher(readDecimal(bank?.minimumAmount), least),
        maxLimit: readDecimal(bank?.maximumAmount),
      },
    ];
  });
};

const higher = (one = '0' as Decimal, other = one): Decimal => (new Big(other).gt(one) ? other : one);

/** A part may not be more than its whole. */
const parts = [
  { part: 'FASTTRANDL', whole: 'DOMXFERONL', tooLittle: 'Lbl_SubsetOLTL_Error1' },
  { part: 'SMEDAYCAS', whole: 'FASTTRANDL', tooLittle: 'Lbl_SubseTfast_Error2' },
] as const;

/** What speaks against this amount: the key of a text, or the bound that it has passed. */
export function faultOf(amount: Decimal, { limitType, minLimit, maxLimit }: Limit, all: readonly Limit[]) {
  const wanted = new Big(amount);
  const inner = parts.find(({ whole }) => whole === limitType);
  if (
    inner &&
    all.some(({ limitType: type, current }) => type === inner.part && current && wanted.lt(current))
  )
    return inner.tooLittle;
  if (wanted.lt(minLimit)) return 'minimum';
  if (maxLimit && wanted.gt(maxLimit)) return 'maximum';
  const whole = parts.find(({ part }) => part === limitType)?.whole;
  return all.some(({ limitType: type, current }) => type === whole && current && wanted.gt(current))
    ? 'Err_sublimitCheckFailed'
    : undefined;
}

const paidAtHome: readonly TransferLimitType[] = ['DOMXFERONL', 'RBPLIMIT', 'TAXPAY'];

/** The customer has no limit of his own for what he usually pays. */
export const areAllOfBank = (limits: readonly Limit[]): boolean =>
  !limits.some(({ limitType, isOwn }) => isOwn !== false && paidAtHome.includes(limitType));

/** Who holds an account in one of these ways changes no limits in the app. */
export const blockedRelationships = 'DIR EJO ESO GUA ITF JAN JOT POA REP SCC TRU AUT'.split(' ');
