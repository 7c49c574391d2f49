import type { CanActivateFn } from '@angular/router';
import type { Decimal } from '#base/money';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import { broughtBy, pointsFor } from '../shared/exchange';
import type { RewardCard } from '../shared/reward-cards';
import { faultIn, type Partner } from './partners';
import type { Receipt } from './points-transfer-service';

/** What the customer does at each address. */
export const steps = {
  begin: 'points-transfer/points-transfer-050',
  choosePartner: 'points-transfer/points-transfer-100',
  enterDetails: 'points-transfer/points-transfer-300',
  review: 'points-transfer/points-transfer-600',
  result: 'points-transfer/points-transfer-700',
} as const;

interface Transfer {
  card?: RewardCard;
  partner?: Partner;
  membershipFee?: Decimal;
  /** What the customer would like the partner to credit, in its own points or miles. */
  amount?: Decimal;
  membershipCardNumber: string;
  saveToFavoriteInfo: boolean;
  readonly transfer: Submission<Receipt>;
}

/** Points on their way to a partner, from the introduction to the result. */
export const transferRoad = new Road(
  (scope): Transfer => ({
    membershipCardNumber: '',
    saveToFavoriteInfo: false,
    transfer: new Submission(scope),
  }),
  steps.begin,
);

/** All that a transfer takes, once the customer has said it, and nothing is wrong with it. */
export function orderIn({ card, partner, amount, membershipFee, ...membership }: Transfer) {
  const { membershipCardNumber, saveToFavoriteInfo } = membership;
  if (!card || !partner || !amount) return undefined;
  if (faultIn(membershipCardNumber, partner)) return undefined;
  const points = pointsFor(amount, partner.programConversionRate);
  const credited = broughtBy(points, partner.programConversionRate);
  return { card, partner, credited, points, membershipFee, membershipCardNumber, saveToFavoriteInfo };
}

/** Who comes back from a transfer that was made begins another. */
export const beginAnew: CanActivateFn = () => {
  if (transferRoad.state.transfer.isSpent) transferRoad.end();
  return true;
};
