/** How much customers may pay to others in a day, by the kind of payment. */
import Big from 'big.js';
import { type Day, today } from '#base/days';
import type { Call } from '../answer';
import { type Country, countryOf, type Market } from '../markets';
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import { plainDecimal } from './amounts';

/** What holds until the customer sets a limit of his own, at the first market's prices. */
const usual = {
  DOMXFERONL: 100_000,
  FASTTRANDL: 50_000,
  SMEDAYCAS: 20_000,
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

/** Elsewhere there are no such payments, or they only count towards the whole. */
const onlyIn: Readonly<Partial<Record<string, Country>>> = {
  FASTTRANDL: 'SG',
  SMEDAYCAS: 'SG',
  TAXPAY: 'RU',
  WITHDRAWAL: 'HK',
};

/** Whether such payments use up this limit: it is theirs, or theirs lies within it. */
export function countsTowards(type: LimitType, limit: string): boolean {
  const whole = partOf[type];
  return type === limit || (whole !== undefined && countsTowards(whole, limit));
}

export const leastLimit = ({ priceLevel }: Market): number => 1000 * priceLevel;

const own = remember(() => new Map<string, { readonly amount: Big; readonly since: Day }>());

/** In the market's own money. */
export const limitsOf = ({ customer, market }: Call) =>
  Object.entries(usual)
    .filter(([limitType]) => (onlyIn[limitType] ?? countryOf(market)) === countryOf(market))
    .map(([limitType, figure]) => {
      const amount = new Big(figure).times(market.priceLevel);
      const chosen = own(customer).get(limitType);
      return {
        limitType,
        own: chosen?.amount,
        isNew: chosen?.since === today(),
        usual: amount,
        current: chosen?.amount ?? amount,
        most: amount.times(4),
      };
    });

/** Each can be changed once a day. */
export function changeLimit(call: Call, type: unknown, sent: unknown): void {
  const limits = limitsOf(call);
  const limit = limits.find(({ limitType }) => limitType === type);
  const amount = plainDecimal(sent, 0);
  if (!limit || amount.lt(leastLimit(call.market)) || amount.gt(limit.most))
    throw new Refusal('BAD_LIMIT', 'We do not offer this limit. Please choose another one.');
  const { limitType } = limit;
  const isBroken = limits.some((other) => {
    if (partOf[limitType] === other.limitType) return amount.gt(other.current);
    return partOf[other.limitType] === limitType && amount.lt(other.current);
  });
  if (isBroken) throw new Refusal('sublimitCheckFailed', 'A part can not be more than the whole.');
  if (limit.isNew) throw new Refusal('limitUnderCoolOffPeriod', 'It has just been changed.');
  own(call.customer).set(limitType, { amount, since: today() });
}
