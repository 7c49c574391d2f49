import { Road } from '#core/session/road';
import type { DebitCard } from './debit-rewards';

/** What the customer does at each address. */
export const steps = {
  cards: 'debit-rewards',
  addBonus: 'debit-rewards/add-bonus',
  history: 'debit-rewards/points-history',
} as const;

/** One look at the rewards. All of it is about the card that he has selected. */
export const debitRewardsRoad = new Road((): { card?: DebitCard } => ({}), steps.cards);
