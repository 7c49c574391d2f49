import { text, word } from '../fields';
import type { ServiceRows } from '../rows';

export const changeLanguage = {
  /** The language in which the bank writes to the customer. "success": it does so from now on. */
  'changeLanguage/processLocaleSwitch': {
    uri: ['locale'],
    headers: { 'Content-Type': word('application/x-www-form-urlencoded;charset=UTF-8') },
    document: { status: text },
  },
} as const satisfies ServiceRows;
