/** How much customers may pay to others in a day, by the kind of payment. */
import Big from 'big.js';
import type { Call } from '../answer';
import type { Market } from '../markets';
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import { plainDecimal } from './amounts';

/** What holds until the customer sets a limit of his own, at the first market's prices. */
const usual = {
  DOMXFERONL: 100_000,
  FASTTRANDL: 50_000,
  SMEDAYCAS: 20_000,
  WZDK_DLY: 500_000,
  OVERSEADL: 150_000,
  RBPLIMIT: 150_000,
  TAXPAY: 300_000,
  ADHOC: 150_000,
  WITHDRAWAL: 10_000,
};

export type LimitType = keyof typeof usual;

/** The market's own schemes, whose limits lie within another. */
const partOf: Readonly<Partial<Record<string, LimitType>>> = {
  FASTTRANDL: 'DOMXFERONL',
  SMEDAYCAS: 'FASTTRANDL',
};

export const leastLimit = ({ priceLevel }: Market): number => 1000 * priceLevel;

const own = remember(() => new Map<string, Big>());

export const limitsOf = ({ customer, market }: Call) =>
  Object.entries(usual)
    .filter(([limitType]) => market.name === 'SG' || !(limitType in partOf))
    .map(([limitType, amount]) => ({
      limitType,
      own: own(customer).get(limitType),
      usual: new Big(amount).times(market.priceLevel),
      most: new Big(4 * amount).times(market.priceLevel),
    }));

/** Today's, in the market's own money. */
export const limitFor = ({ customer, market }: Call, type: LimitType): Big =>
  own(customer).get(type) ?? new Big(usual[type]).times(market.priceLevel);

/** Each can be changed once a day. */
export function changeLimit(call: Call, type: unknown, sent: unknown): void {
  const limits = limitsOf(call);
  const limit = limits.find(({ limitType }) => limitType === type);
  const amount = plainDecimal(sent, 0);
  if (!limit || amount.lt(leastLimit(call.market)) || amount.gt(limit.most))
    throw new Refusal('BAD_LIMIT', 'The bank offers no such limit.');
  const { limitType } = limit;
  const isBroken = limits.some((other) => {
    const current = other.own ?? other.usual;
    if (partOf[limitType] === other.limitType) return amount.gt(current);
    return partOf[other.limitType] === limitType && amount.lt(current);
  });
  if (isBroken) throw new Refusal('sublimitCheckFailed', 'A part can not be more than the whole.');
  if (limit.own) throw new Refusal('limitUnderCoolOffPeriod', 'It has just been changed.');
  own(call.customer).set(limitType, amount);
}
