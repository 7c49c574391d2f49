import { text } from '../fields';
import type { FormRows } from '../rows';

/** What there is to invest in. */
export const investmentProducts = {
  /** Where it stands in the catalogue. */
  'investmentsProducts/ktro_common_noForm': { '': { reply: { productCategory: text } } },
} as const satisfies FormRows;
