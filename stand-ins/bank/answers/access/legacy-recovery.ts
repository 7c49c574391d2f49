/*
 * Helps visitors who have forgotten their user id or password. Both ways begin with `recognise`,
 * which matches card or mobile number and date of birth to a customer. The user id is then given
 * at once and written to him; for the password he must also name himself and pass `askForCode`,
 * whose callback notes him under the flow. `renewPassword` relies on that note, so it works only
 * in the same flow.
 */
import type { Answers, FormCall, Visitor } from '#stand-ins/bank/answer';
import { type Customer, customerNamed, holderOf, userIdOf, writeTo } from '#stand-ins/bank/books/customers';
import { askForCode } from '#stand-ins/bank/code-by-message';
import { changePassword } from '#stand-ins/bank/credentials';
import { recognised } from '#stand-ins/bank/recognised';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

const known = remember((): { customer?: Customer } => ({}));

const card = { fieldId: 'CARDNOCred', label: 'Card number' };
const phone = { fieldId: 'HPHONECred', label: 'Mobile number' };
const birth = { fieldId: 'DOBCred', label: 'Date of birth' };

const waysToUserId = [
  { fieldGroupKey: 'CARD', label: 'With my card', forgotUIDPWdFieldList: [card, birth] },
  { fieldGroupKey: 'PHONE', label: 'With my mobile number', forgotUIDPWdFieldList: [phone, birth] },
];
const waysToPassword = [
  {
    fieldGroupKey: 'CARD',
    label: 'With my card',
    forgotUIDPWdFieldList: [{ fieldId: 'USERID', label: 'User ID' }, card, birth],
  },
];

/** Someone else's details are as wrong as those that nobody has. He may give any name that he signs on by. */
function recognise(call: FormCall<Visitor>, name?: string): Customer {
  // The card number goes first, and the mobile number counts only if no holder is found by it.
  const { customers, fields } = call;
  // People write it with a 0 or their country's code before it, and with spaces.
  const mobile = fields['HPHONECred']?.replace(/\D/g, '');
  // Compares the end of the digits: with "5550123" on record, "+00 555 0123" becomes "005550123"
  // and matches. A number shorter than the one on record doesn't.
  const found =
    holderOf(customers, fields['CARDNOCred']) ??
    customers.find(({ contact }) => mobile?.endsWith(contact.phone));
  // Without a `name` only the date of birth is compared. A name must lead to the same customer as
  // the card or number, not just to some customer.
  const isHimself =
    fields['DOBCred'] === found?.bornOn && (name === undefined || customerNamed(customers, name) === found);
  return recognised(call, isHimself ? found : undefined);
}

function findUserId(call: FormCall<Visitor>) {
  const customer = recognise(call);
  const userId = userIdOf(customer);
  // Goes to the address that the bank has on record; the call has no say in it.
  writeTo(customer, customer.contact.email, 'USER_ID', { userId });
  return { activeUserId: userId };
}

function proveHimself(call: FormCall<Visitor>): object {
  // An absent user id becomes an empty name here. Passed on as undefined, it would switch off the
  // check of the name.
  const customer = recognise(call, call.fields['USERID'] ?? '');
  // The visitor's call may have no customer, so the one just recognised takes that place for the
  // code.
  return askForCode({ ...call, customer }, () => {
    known(call.flow).customer = customer;
    return { activeUserId: userIdOf(customer) };
  });
}

function renewPassword({ flow, secret }: FormCall<Visitor>) {
  const { customer } = known(flow);
  // Reached when the flow hasn't come through `proveHimself` and its code.
  if (!customer) throw new Refusal('UNKNOWN', 'Please tell us who you are first.');
  changePassword(customer, secret('resetNewPassword'));
  return {};
}

/** The legacy pages' way back for customers who have forgotten the user id or the password. */
export const legacyRecovery: Answers = {
  ways: [
    {
      group: 'Getting started',
      label: 'Forgotten user ID or password',
      key: 'forgetUserCredentials',
      isLegacy: true,
      shows: 'Forgotten?',
      visitor: 'only',
    },
  ],
  visitors: {
    forms: {
      'userDecission/ktro_forgotCred_userDecission': { '': () => ({}) },
      'forgotcreduid/ktro_forgotCred_showForgotUid': { '': () => ({ forgotUIDPWdFieldList: waysToUserId }) },
      'forgotcreduid/ktro_forgotCred_details': { success: findUserId },
      'forgotcredpwd/ktro_forgotCred_showForgotPwd': {
        '': () => ({ forgotUIDPWdFieldList: waysToPassword }),
      },
      'forgotcredpwd/ktro_forgotCred_details': { success: proveHimself },
      'forgotcredpwd/ktro_forgotCred_password': { success: renewPassword },
    },
    pages: {
      userDecission: { action: 'QVJ/uidn/userDecision.action' },
      forgotcreduid: { action: 'QVJ/uidn/userId.action', formName: 'forgotCred-form' },
      forgotcredpwd: { action: 'QVJ/pwreset/password.action', formName: 'forgotCred-form' },
    },
  },
};
