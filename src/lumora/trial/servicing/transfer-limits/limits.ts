/** The kinds of daily limits, and what may be chosen for each. */
import Big from 'big.js';
import type { Decimal } from '#base/money';

/** The keys of their texts, in the order of the page. A section holds until the next. */
export const limitTypes = {
  DOMXFERONL: {
    title: 'Lbl_other_locbank',
    about: 'Lbl_locbanks_Desc1',
    section: 'Lbl_localregistered_payees',
  },
  FASTTRANDL: { title: 'Lbl_fasttransfer', about: 'Lbl_Fasttransfers_Desc1' },
  SMEDAYCAS: { title: 'Lbl_paynowtransfer', about: 'Lbl_PayNowtransfers_Desc1' },
  WZDK_DLY: {
    title: 'Lbl_zorv_osbank',
    about: 'Lbl_Zorvbank_Desc1',
    section: 'Lbl_overseasregistered_payees',
  },
  OVERSEADL: { title: 'Lbl_other_osbank', about: 'Lbl_OtherbankOS_Desc1' },
  RBPLIMIT: { title: 'Lbl_rbpLimit', about: 'Lbl_RbpLimit_Desc1', section: 'Lbl_localregistered_billers' },
  TAXPAY: { title: 'Lbl_taxPay', about: 'Lbl_TaxPay_Desc1', section: 'Lbl_localtax_payments' },
  ADHOC: { title: 'Lbl_adhoc', about: 'Lbl_Adhoc_Desc1', section: 'Lbl_adhoc_payees' },
  WITHDRAWAL: { title: 'Lbl_withdrawal', about: 'Lbl_withdrawal_Desc1', section: 'Lbl_cardless_withdrawals' },
} as const;

export type TransferLimitType = keyof typeof limitTypes;

export interface Limit {
  readonly limitType: TransferLimitType;
  readonly current: Decimal;
  readonly minLimit: Decimal;
  readonly maxLimit: Decimal;
}

/** A limit may not fall below the one that lies within it. */
const within = {
  DOMXFERONL: ['FASTTRANDL', 'Lbl_SubsetOLTL_Error1'],
  FASTTRANDL: ['SMEDAYCAS', 'Lbl_SubseTfast_Error2'],
} as const;

/** What speaks against this amount: the key of a sub-limit's text, or the bound that it has passed. */
export function faultOf(amount: Decimal, { limitType, minLimit, maxLimit }: Limit, all: readonly Limit[]) {
  const wanted = new Big(amount);
  const [inner, key] = limitType in within ? within[limitType as keyof typeof within] : [];
  if (all.some((other) => other.limitType === inner && wanted.lt(other.current))) return key;
  if (wanted.lt(minLimit)) return 'minimum';
  return wanted.gt(maxLimit) ? 'maximum' : undefined;
}

/** Who holds an account in one of these ways changes no limits in the app. */
export const blockedRelationships = 'DIR EJO ESO GUA ITF JAN JOT POA REP SCC TRU AUT'.split(' ');
