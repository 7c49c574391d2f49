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

interface Conversions {
  conversion?: Conversion;
  offerIndicator: string;
  plan?: EppPlan;
  readonly booking: Submission<Booking>;
}

/** One plan, from what is converted to its result. */
export const instalmentRoad = new Road(
  (scope): Conversions => ({ offerIndicator: '', booking: new Submission(scope) }),
  steps.choosePurchases,
);

/** A further plan begins without anything of the one before. */
export function convert(conversion: Conversion): void {
  instalmentRoad.end();
  instalmentRoad.state.conversion = conversion;
}

/** For the guards, which let the road begin with what another feature has chosen. */
export function takeUp(state: Conversions): Conversions {
  const store = inject(AppStore);
  const chosen = store.getCustStore('eppTxnList');
  if (chosen) {
    state.conversion = conversionOf(store.getCustStore('CURRENT_CARD_ID') ?? '', chosen);
    store.addCustStore('eppTxnList');
  }
  return state;
}

export function hasConversion(state: Conversions): boolean {
  const { conversion, booking } = takeUp(state);
  return conversion !== undefined && !booking.isSpent;
}
