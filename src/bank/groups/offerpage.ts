import type { FormRows } from '../rows';

/** Offers near the customer, which his phone finds: the bank only has the pages. */
export const nearbyOffers = {
  /** Opens the settings of these offers. */
  'lboSettings/ktro_common_noForm': { '': {} },
  /** Opens the page of the offers. */
  'offerpage/ktro_common_noForm': { '': {} },
} as const satisfies FormRows;
