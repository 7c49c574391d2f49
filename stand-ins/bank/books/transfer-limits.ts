/** How much may leave a customer's accounts in a day, by the kind of transfer. Payments ignore the limits. */
import type { Call } from '../answer';
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import { plainDecimal } from './amounts';

/** At the first market's prices. */
const usual = {
  DOMXFERONL: 500_000,
  FASTTRANDL: 200_000,
  SMEDAYCAS: 50_000,
  WZDK_DLY: 500_000,
  OVERSEADL: 250_000,
  RBPLIMIT: 100_000,
  TAXPAY: 300_000,
  ADHOC: 20_000,
  WITHDRAWAL: 10_000,
};

const changed = remember(() => new Map<string, string>());

export const limitsOf = ({ customer, market: { priceLevel } }: Call) =>
  Object.entries(usual).map(([limitType, amount]) => ({
    limitType,
    current: changed(customer).get(limitType) ?? String(amount * priceLevel),
    minLimit: String(1000 * priceLevel),
    maxLimit: String(4 * amount * priceLevel),
  }));

/** Each can be changed once a day. That of fast transfers is a part of what may leave for other banks. */
export function changeLimit(call: Call, type: unknown, sent: unknown): void {
  const limits = limitsOf(call);
  const find = (wanted: unknown) => limits.find(({ limitType }) => limitType === wanted);
  const limit = find(type);
  const amount = plainDecimal(sent, 0);
  if (!limit || amount.lt(limit.minLimit) || amount.gt(limit.maxLimit))
    throw new Refusal('BAD_LIMIT', 'The bank offers no such limit.');
  if (type === 'FASTTRANDL' && amount.gt(find('DOMXFERONL')?.current ?? 0))
    throw new Refusal('sublimitCheckFailed', 'This is more than all your transfers may come to.');
  if (changed(call.customer).has(limit.limitType))
    throw new Refusal('limitUnderCoolOffPeriod', 'It has just been changed.');
  changed(call.customer).set(limit.limitType, amount.toFixed());
}
