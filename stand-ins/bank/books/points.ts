/** What the points of cards have paid. What they earn is told by the purchases. */
import { type Day, today } from '#base/days';
import { remember } from '../sessions';
import type { Account } from './records';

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
