import { word } from '../fields';
import type { FormRows, ServiceRows } from '../rows';

export const session = {
  /** Gives the customer more time. */
  'session/keepAlive': {},
} as const satisfies ServiceRows;

export const sessionForms = {
  /** Gives customers in the legacy pages more time. */
  'session/keepAlive': { '': { fields: { screenName: word('ktro_keepAlive') } } },
} as const satisfies FormRows;
