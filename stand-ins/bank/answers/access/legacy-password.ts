import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { checkNewPassword, credentials } from '#stand-ins/bank/credentials';
import { Refusal } from '#stand-ins/bank/refusal';

function change(call: FormCall): object {
  if (!call.event) return { transID: 'changePassword' };
  if (call.secret('currentPassword') !== credentials(call.session).password)
    throw new Refusal('WRONG_PASSWORD', 'Your current password is another one. Please try again.');
  return renew(call);
}

function renew({ session, secret }: FormCall): object {
  const password = secret('newPassword');
  checkNewPassword(password);
  if (password === credentials(session).password)
    throw new Refusal('OLD_PASSWORD', 'This is your old password. Please choose another one.');
  credentials(session).password = password;
  return {};
}

/** New passwords for customers who know the old one. */
export const legacyPassword: Answers = {
  pages: {
    changePassword: {
      action: 'QXZ/password/change.action',
      transitions: [{ name: 'changePassword', view: 'changepassword-redirect' }],
      step: change,
    },
    /** The sign-on leads here when a password has run out. */
    resetPassword: { action: 'QXZ/password/renew.action', step: renew },
  },
};
