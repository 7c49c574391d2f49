import type { ServiceRows } from '../rows';

export const session = {
  /** Gives the customer more time. */
  'session/keepAlive': {},
} as const satisfies ServiceRows;
