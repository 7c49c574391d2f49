/** The points of cards: what earns them, what they are worth, and what they have paid. */
import Big from 'big.js';
import { type Day, today } from '#base/days';
import type { Market } from '../markets';
import { remember } from '../sessions';
import { exchange } from './prices';
import type { Account } from './records';

/** How many of them pay 1. */
export const pointsRate = ({ priceLevel }: Market): Big => new Big(10).div(priceLevel);

/** What somebody earns who spends so much. */
export const pointsFor = (spent: Big, currency: string, market: Market): Big =>
  exchange(spent, currency, market.currency).div(market.priceLevel).div(100).round();

interface Redemption {
  readonly day: Day;
  readonly description: string;
  readonly points: number;
}

export const redemptions = remember((_card: Account): Redemption[] => []);

/** Whoever asks for them has seen that the card has so many. */
export function takePoints(card: Account, points: number, description: string): void {
  card.points -= points;
  redemptions(card).push({ day: today(), description, points });
}
