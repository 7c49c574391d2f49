import { inject } from '@angular/core';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import type { Booking, Conversion, EppPlan } from './plans';
import { conversionOf } from './selection';

/** What the customer does at each address. */
export const steps = {
  choosePurchases: 'epp/eppbooking_100',
  convertStatement: 'epp/eppbooking_150',
  choosePlan: 'epp/eppbooking_300',
  review: 'epp/eppbookinga_400',
  result: 'epp/eppbookinga_500',
} as const;

interface Walk {
  conversion?: Conversion;
  offerIndicator: string;
  plan?: EppPlan;
  readonly booking: Submission<Booking>;
}

/** One plan, from what is converted to its result. */
export const instalmentRoad = new Road(
  (scope): Walk => ({ offerIndicator: '', booking: new Submission(scope) }),
  steps.choosePurchases,
);

/** A further plan begins without anything of the one before. */
export function convert(conversion: Conversion): void {
  instalmentRoad.end();
  instalmentRoad.state.conversion = conversion;
}

/** For the guards, which let the road begin with what another feature has chosen. */
export function takeUp(walk: Walk): Walk {
  const store = inject(AppStore);
  const chosen = store.getCustStore('eppTxnList');
  if (chosen) {
    walk.conversion = conversionOf(store.getCustStore('CURRENT_CARD_ID') ?? '', chosen);
    store.addCustStore('eppTxnList');
  }
  return walk;
}

export function hasConversion(walk: Walk): boolean {
  const { conversion, booking } = takeUp(walk);
  return conversion !== undefined && !booking.isSpent;
}
