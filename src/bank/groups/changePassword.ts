import { text } from '../fields';
import type { FormRows } from '../rows';

/** New passwords in the legacy pages, for who knows the old one. All of them are encrypted. */
export const changePassword = {
  /** Opens the page, and takes the new password. */
  'changePassword/ktro_password_changePassword': {
    '': {},
    submit: { fields: { currentPassword: text, newPassword: text } },
  },
  /** The old one has run out: the customer isn't let in before. */
  'resetPassword/ktro_password_resetPassword': { submit: { fields: { newPassword: text } } },
} as const satisfies FormRows;
