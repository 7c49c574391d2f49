import type { CanActivateFn } from '@angular/router';
import type { Decimal } from '#base/money';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import type { Cover } from './direct-asia-service';
import type { PaymentOption } from './payment';
import type { IssuedPolicy, Offer, Plan, PlansAndCover, SourceAccount } from './records';
import type { Traveller } from './travellers';
import { type Coverage, emptyTrip, type Trip } from './trip';

/** What the customer does at each address. */
export const steps = {
  trip: 'direct-asia/da-200',
  plan: 'direct-asia/da-210',
  travellers: 'direct-asia/da-220',
  source: 'direct-asia/da-250',
  review: 'direct-asia/da-600',
  result: 'direct-asia/da-900',
} as const;

interface Purchase {
  /** The phone has opened the road by a link. */
  isDeepLink?: boolean;
  offer?: Offer;
  trip: Trip;
  /** What there is for this trip. */
  offered?: PlansAndCover;
  plan?: Plan;
  optionalCovers: readonly string[];
  /** By the customer. Empty where he has none. */
  enteredCode: string;
  /** The one in force. */
  promotionCode: string;
  /** Of all that is chosen. Nothing while that changes. */
  premium?: Decimal;
  isTravelling: boolean;
  others: readonly Traveller[];
  /** Somebody who is filled in by half. */
  draft?: Traveller;
  payment?: PaymentOption;
  source?: SourceAccount;
  readonly order: Submission<IssuedPolicy>;
}

const unchosen = (coverage: Coverage) => ({
  trip: emptyTrip(coverage),
  plan: undefined,
  optionalCovers: [],
  enteredCode: '',
  promotionCode: '',
  premium: undefined,
  isTravelling: true,
  others: [],
  draft: undefined,
});

/** One policy, from the trip to its documents. */
export const travelCoverRoad = new Road(
  (scope): Purchase => ({ ...unchosen('single'), order: new Submission(scope) }),
  steps.trip,
);

/** What decides the price, once there is a plan. */
export const coverIn = ({ trip, plan, optionalCovers, promotionCode }: Purchase): Cover | undefined =>
  plan && { trip, planId: plan.planId, optionalCovers, promotionCode };

/** A trip and a year have nothing in common. */
export const resetState = (coverage: Coverage): void =>
  void Object.assign(travelCoverRoad.state, unchosen(coverage));

/** Who comes back from a policy that was issued begins another. */
export const beginAnew: CanActivateFn = ({ queryParamMap }) => {
  if (travelCoverRoad.state.order.isSpent) travelCoverRoad.end();
  if (queryParamMap.get('isDeepLink')) travelCoverRoad.state.isDeepLink = true;
  return true;
};
