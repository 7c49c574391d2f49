/** What debit cards can pay and withdraw. Whoever lists or changes these limits does it here. */
import Big from 'big.js';
import type { Market } from '../markets';
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import { plainDecimal } from './amounts';
import type { DebitCard } from './records';

/** At the first market's prices. */
const highest = {
  daily: 100_000,
  dailyNotPresent: 100_000,
  monthly: 1_000_000,
  monthlyNotPresent: 1_000_000,
  withdrawal: 40_000,
};
/** Of the highest, for whoever has changed nothing. */
const usualShare = 0.5;
const usual = ['daily', 'dailyNotPresent', 'withdrawal'] as const;

type DebitLimit = keyof typeof highest;
type DebitLimits = Partial<Record<DebitLimit, string>>;

const chosen = remember((_: DebitCard): { limits?: DebitLimits } => ({}));

const figures = (card: DebitCard, names: readonly DebitLimit[], share: number) =>
  Object.fromEntries(
    names
      .filter((name) => !card.isAtmCard || name === 'withdrawal')
      .map((name) => [name, new Big(highest[name]).times(share).toFixed()]),
  ) as DebitLimits;

export const highestLimits = (card: DebitCard, { priceLevel }: Market): DebitLimits =>
  figures(card, Object.keys(highest) as DebitLimit[], priceLevel);

export const debitLimits = (card: DebitCard, { priceLevel }: Market): DebitLimits =>
  chosen(card).limits ?? figures(card, usual, priceLevel * usualShare);

/** Each limit that the card has, and both of the monthly ones or none. */
export function changeDebitLimits(card: DebitCard, market: Market, given: DebitLimits): void {
  const most = highestLimits(card, market);
  const refuse = (words: string) => new Refusal('BAD_LIMIT', words);
  if ((given.monthly === undefined) !== (given.monthlyNotPresent === undefined))
    throw refuse('A monthly limit is missing.');
  if (usual.some((name) => most[name] && !given[name])) throw refuse('A daily limit is missing.');
  for (const [name, limit] of Object.entries(given))
    if (plainDecimal(limit, 0).gt(most[name as DebitLimit] ?? 0))
      throw refuse('The bank offers no such limit.');
  for (const whole of ['daily', 'monthly'] as const)
    if (new Big(given[`${whole}NotPresent`] ?? 0).gt(given[whole] ?? 0))
      throw refuse('This is more than the card can pay in all.');
  chosen(card).limits = given;
}

/** Of both daily limits for payments, the one for those without the card is a part of the other. */
export function changeDebitLimit(
  card: DebitCard,
  market: Market,
  name: 'daily' | 'withdrawal',
  limit: Big,
): void {
  const before = debitLimits(card, market);
  const isPartAbove = name === 'daily' && limit.lt(before.dailyNotPresent ?? 0);
  changeDebitLimits(card, market, {
    ...before,
    [name]: limit.toFixed(),
    ...(isPartAbove && { dailyNotPresent: limit.toFixed() }),
  });
}
