import { foremost } from '#base/told';
import type { CallFailure } from '#core/calls/failure';
import type { FundInvestor, FundRelationship } from '../shared/fund-records';
import type { SuitabilityResult } from './records';

/** No portfolio is more careful. */
const lowestRating = 2;

/** Whoever has no risk profile yet may still get one. */
export const isSuitable = ({ riskRating }: Pick<FundRelationship, 'riskRating'>): boolean =>
  riskRating === undefined || Number(riskRating) >= lowestRating;

/** With which account they would invest, in the words of the page. */
export function accountIn(
  { accounts, canOrder, isUnchecked }: Pick<FundInvestor, 'accounts' | 'canOrder' | 'isUnchecked'>,
  texts: Readonly<
    Record<'Txt_CustomerRel_MFRSPAccount' | 'Txt_NoAccount' | 'Txt_NoOrders' | 'Txt_Unchecked', string>
  >,
): string {
  if (isUnchecked) return texts.Txt_Unchecked;
  if (!canOrder.once) return texts.Txt_NoOrders;
  const account = foremost([...accounts.monthly, ...accounts.once]);
  return account
    ? `${texts.Txt_CustomerRel_MFRSPAccount} ${account.displayAccountNumber}`
    : texts.Txt_NoAccount;
}

/** What stands against a portfolio, as far as the app can tell. The bank may find more. */
export function obstacleOf(
  relationship: Pick<FundInvestor, 'canOrder' | 'hasProfile' | 'riskRating' | 'knowsFunds'>,
): SuitabilityResult | undefined {
  if (!relationship.canOrder.once) return 'NO_ORDERS';
  if (!relationship.hasProfile) return 'NO_RISK_PROFILE';
  if (!isSuitable(relationship)) return 'P2PCheckFailed';
  return relationship.knowsFunds ? undefined : 'K&ECheckFailed';
}

const results: readonly string[] = [
  'NO_RISK_PROFILE',
  'K&ECheckFailed',
  'P2PCheckFailed',
  'TenorCheckFailed',
] satisfies SuitabilityResult[];

/**
 * Nothing where something else has gone wrong. Outside digital wealth, a check that the app doesn't know is told as that of
 * the time.
 */
export function resultIn({ customCode }: CallFailure, isKrq: boolean): SuitabilityResult | undefined {
  if (results.includes(customCode)) return customCode as SuitabilityResult;
  return !isKrq && customCode.endsWith('CheckFailed') ? 'TenorCheckFailed' : undefined;
}
