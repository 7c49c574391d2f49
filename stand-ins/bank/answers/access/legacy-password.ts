/*
 * Sets a new password in two ways, both ending in `choose`. A signed-on customer proves himself
 * with the current one; a visitor whose password has run out is known by the renewal noted under
 * his visit.
 */
import type { Answers, FormCall, Visitor } from '#stand-ins/bank/answer';
import type { Customer } from '#stand-ins/bank/books/customers';
import { changePassword, renewal } from '#stand-ins/bank/credentials';
import { Refusal } from '#stand-ins/bank/refusal';
import { signOnRequired } from '#stand-ins/bank/sessions';

function change(call: FormCall): object {
  // Compared before the new password is read, so a wrong one changes nothing.
  if (call.secret('currentPassword') !== call.customer.password)
    throw new Refusal('WRONG_PASSWORD', 'That is not your current password. Please try again.');
  return choose(call.customer, call.secret('newPassword'));
}

function renew({ session, secret }: FormCall<Visitor>): object {
  const { customer } = renewal(session.visit);
  // Without a renewal under this visit nobody is known, and the visitor has to sign on first.
  if (!customer) throw signOnRequired();
  const reply = choose(customer, secret('newPassword'));
  // Comes after the change on purpose: if `changePassword` throws, the renewal remains and he can
  // try another password.
  delete renewal(session.visit).customer;
  return reply;
}

function choose(customer: Customer, password: string): object {
  changePassword(customer, password);
  return {};
}

/** New passwords for customers who know the old one. */
export const legacyPassword: Answers = {
  ways: [
    {
      group: 'Security',
      label: 'Change password',
      key: 'CHANGEPASSWORD',
      isLegacy: true,
      shows: 'Change password',
    },
  ],
  forms: { 'changePassword/ktro_password_changePassword': { '': () => ({}), submit: change } },
  pages: { changePassword: { action: 'QXZ/password/change.action' } },
  visitors: {
    /** The sign-on leads here when a password has run out. */
    forms: { 'resetPassword/ktro_password_resetPassword': { submit: renew } },
    pages: { resetPassword: { action: 'QXZ/password/renew.action' } },
  },
};
