import type { FormRows } from '../rows';

export const transMenu = {
  /** Opens the menu of what the customer can do with the account whose details he sees. */
  'transMenu/ktro_common_noForm': { '': {} },
} as const satisfies FormRows;
