/*
 * Takes a visitor who has forgotten his password from his card to a new password and on to the
 * dashboard. The steps share one record by flow: the card step puts the holder there once the code
 * entry calls back, the password step needs him and notes that he has chosen, and signing on needs
 * both. A step that comes too early is refused.
 */
import type { Answers } from '#stand-ins/bank/answer';
import { cardPrint } from '#stand-ins/bank/books/card-print';
import { cardOf, type Customer, holderOf } from '#stand-ins/bank/books/customers';
import { awaitCode } from '#stand-ins/bank/code-entry';
import { changePassword } from '#stand-ins/bank/credentials';
import { awaitTerms, otherDevice } from '#stand-ins/bank/open-question';
import { isBirthday, recognised } from '#stand-ins/bank/recognised';
import { Refusal } from '#stand-ins/bank/refusal';
import { type NextScreen, screenStep, type StepCall } from '#stand-ins/bank/screen-flows';
import { remember, signCustomerOn, signOffEverywhere } from '#stand-ins/bank/sessions';

/** Who has proved himself in this flow, and whether he has chosen a password. */
const known = remember((): { customer?: Customer; hasChosen?: boolean } => ({}));

function checkCard(call: StepCall): NextScreen {
  const { customers, flow, field, secret } = call;
  const named = holderOf(customers, field('cin'));
  const pin = named && (cardOf(named, field('cin'))?.pin ?? cardPrint.pin);
  // A PIN that is filled in decides alone. Without one, the card's CVV and the holder's birthday
  // must both be right.
  const isProved = field('pin')
    ? secret('pin') === pin
    : secret('cvv2') === cardPrint.cvv && isBirthday(field('dateOfBirth'), named);
  // An unknown card and a wrong proof both arrive here as undefined, so they are treated alike.
  const holder = recognised(call, isProved ? named : undefined);
  if (!holder.isRegistered)
    throw new Refusal('NOT_REGISTERED', 'You have no user ID yet. Please register with your card first.');
  // The holder is recorded in the callback and not before it, so `setPassword` refuses until that
  // has run.
  return awaitCode(flow, holder, () => {
    known(flow).customer = holder;
    return { screenId: 'NewPassword' };
  });
}

function setPassword({ flow, secret }: StepCall): NextScreen {
  const { customer } = known(flow);
  if (!customer) throw new Refusal('NO_CARD', 'Please tell us about your card first.');
  const password = secret('password');
  // Compared before anything changes: if the two differ, the old password and the sessions stay as
  // they are.
  if (password !== secret('confirmPassword'))
    throw new Refusal('PASSWORDS_DIFFER', 'The two passwords differ.');
  changePassword(customer, password);
  // Nobody goes on anywhere with the old one.
  otherDevice(customer).isSignedOn = false;
  signOffEverywhere(customer);
  // Set last, so that `signOn` stays closed if the change of password throws.
  known(flow).hasChosen = true;
  return { screenId: 'Summary' };
}

function signOn({ flow, session }: StepCall): NextScreen {
  const { customer, hasChosen } = known(flow);
  if (!customer || !hasChosen) throw new Refusal('NO_PASSWORD', 'Please choose a password first.');
  // With terms still open he sees them first, and is not signed on by this call.
  if (awaitTerms(flow, customer)) return { screenId: 'TermsAndConditions' };
  signCustomerOn(session, customer);
  return { screenId: 'Dashboard' };
}

/** A new password in design-system pages, for those who have forgotten theirs. */
export const lumoraPasswordReset: Answers = {
  ways: [
    {
      group: 'Getting started',
      label: 'Reset a password',
      leave: ['Close'],
      key: 'LUMORA_RESETPWD',
      shows: 'Reset\u00a0Password',
      visitor: 'only',
    },
  ],
  visitors: {
    services: {
      'resetpwd/init': screenStep(() => ({ screenId: 'CardDetails' })),
      'resetpwd/processcinpin': screenStep(checkCard),
      'resetpwd/changepwdcinpinacctfromfuidpwd': screenStep(setPassword),
      'resetpwd/logiNowClicked': screenStep(signOn),
    },
  },
};
