import { id, maybe, text, word } from '../fields';
import { askedField } from '../records/asked-field';
import type { FormRows } from '../rows';

const start = { preloginFlowStart: word('Y') };

/** Ways to show who one is, each with the fields that it takes. */
const waysIn = {
  forgotUIDPWdFieldList: [{ fieldGroupKey: id, label: text, forgotUIDPWdFieldList: [askedField] }],
};

const entered = {
  /** The way that he has chosen. */
  forgotUserIDMode: text,
  USERID: maybe(text),
  DOBCred: maybe(text),
  HPHONECred: maybe(text),
  CARDNOCred: maybe(text),
  CARDNOBankCred: maybe(text),
  /** Encrypted. Empty until he may choose one. */
  resetNewPassword: maybe(text),
  resetConfirmPassword: maybe(text),
};

const details = { success: { fields: entered, reply: { activeUserId: text } } };

/** For customers of the legacy pages who have forgotten the user id or the password. */
export const forgottenCredentials = {
  /** Opens the page that asks which of the two he has forgotten. */
  'userDecission/ktro_forgotCred_userDecission': { '': { fields: start } },
  /** The ways to show who one is, for customers who have forgotten the user id. */
  'forgotcreduid/ktro_forgotCred_showForgotUid': { '': { fields: start, reply: waysIn } },
  /** Checks what he has entered, and tells him his user id. */
  'forgotcreduid/ktro_forgotCred_details': details,
  /** The ways to show who one is, for customers who have forgotten the password. */
  'forgotcredpwd/ktro_forgotCred_showForgotPwd': { '': { fields: start, reply: waysIn } },
  /** Checks what he has entered. Then he may choose a new password. */
  'forgotcredpwd/ktro_forgotCred_details': details,
  /** Sets the new password. */
  'forgotcredpwd/ktro_forgotCred_password': { success: { fields: entered } },
} as const satisfies FormRows;
