import type { FormRows } from '../rows';

/** Offers near the customer, which his phone finds: the bank only has the pages. */
export const nearbyOffers = {
  'lboSettings/ktro_common_noForm': { '': {} },
  'offerpage/ktro_common_noForm': { '': {} },
} as const satisfies FormRows;
