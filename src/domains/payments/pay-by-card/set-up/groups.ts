/** Kinds of people and companies that can be paid by card, as the market has them. */
import type { Heard } from '#base/words';
import { type BusinessContent, type GroupText, type PurposeText, purposeWith } from '../business-content';
import type { AxsMerchant, Frequency } from '../records';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    tollwayMerchantGroups: readonly MerchantGroup[];
  }
}

export interface MerchantGroup {
  /** The business content may have a better one for it. */
  readonly name: string;
  /** "AXS" and "AXSV2": merchants of the network, by the layout of their details. Any other word: all others. */
  readonly type: Heard<'BAU' | 'AXS' | 'AXSV2'>;
  /** Of merchants of the network, if not all of them. "MCST": condominiums. */
  readonly merchantCategory?: string;
  /** Companies that send bills with a number. */
  readonly ifEpsco?: boolean;
  /** Payments are offered to repeat. */
  readonly mode?: Extract<Frequency, 'MONTHLY'>;
  /** Codes of what can be paid for, if not for all that has a name. Merchants of the network stand for themselves. */
  readonly purposes?: readonly string[];
}

/** How the customer says whom he pays. */
type Face = 'account' | 'merchant' | 'biller';

export const faceOf = ({ type, ifEpsco }: MerchantGroup): Face =>
  ifEpsco ? 'biller' : type === 'AXS' || type === 'AXSV2' ? 'merchant' : 'account';

/** Where both can be paid, companies that send bills stand apart from all others, each on a page of its own. */
export const purposeTabs = {
  payees: 'lvq-pg-tollway-purpose-payees',
  bills: 'lvq-pg-tollway-purpose-bills',
} as const;
export type PurposeTab = keyof typeof purposeTabs;

export const tabOf = (group: MerchantGroup): PurposeTab => (faceOf(group) === 'biller' ? 'bills' : 'payees');

export const condominiums = 'MCST';

export const groupTextOf = ({ name }: MerchantGroup, content: BusinessContent): GroupText =>
  content.Tollway_MerchantGroups[name] ?? { name };

/** What can be paid for. Merchants stand for themselves. */
export function purposesOf(
  { purposes, ifEpsco }: MerchantGroup,
  content: BusinessContent,
): readonly PurposeText[] {
  const { Tollway_EPSCOMerchantsMapping: kinds, Tollway_PurposeOfPayment: all } = content;
  const codes = purposes ?? (ifEpsco ? Object.keys(kinds) : all.map(({ value }) => value));
  return codes.map((value) => purposeWith(value, content)).filter((purpose) => purpose !== undefined);
}

/** One of which the bank doesn't say what it is can be paid from any group. */
export const merchantsOf = (
  { merchantCategory }: MerchantGroup,
  merchants: readonly AxsMerchant[],
): readonly PurposeText[] =>
  merchants
    .filter((merchant) => !merchantCategory || [merchantCategory, ''].includes(merchant.merchantCategory))
    .map(({ merchantId, merchantName }) => ({ value: merchantId, name: merchantName }));

/** A purpose for which the bank has a longer list. */
export const miscellaneous = 'MISC';
