import type { CanActivateFn } from '@angular/router';
import type { Decimal } from '#base/money';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import type { RewardCard } from '../shared/reward-cards';
import type { Receipt, Redemption } from './convert-to-cash-service';

/** What the customer does at each address. */
export const steps = {
  chooseAmount: 'convert-to-cash/convert-to-cash-600',
  result: 'convert-to-cash/convert-to-cash-700',
  failure: 'convert-to-cash/convert-to-cash-900',
} as const;

interface Conversion {
  card?: RewardCard;
  /** In the card's currency. */
  cashToRedeem?: Decimal;
  /** What was confirmed last. */
  sent?: Redemption;
  readonly redemption: Submission<Receipt>;
}

/** Points on their way to become cash, from the amount to the result. */
export const conversionRoad = new Road(
  (scope): Conversion => ({ redemption: new Submission(scope) }),
  steps.chooseAmount,
);

/** Who comes back from a conversion that was made begins another. */
export const beginAnew: CanActivateFn = () => {
  if (conversionRoad.state.redemption.isSpent) conversionRoad.end();
  return true;
};
