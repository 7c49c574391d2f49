/** A customer gets money by his mobile number or e-mail address, in the accounts that he has registered. */
import { expect, it } from 'vitest';
import { codeByMessage } from '#stand-ins/bank/code-by-message';
import {
  answer,
  bank,
  button,
  dialog,
  fill,
  giveCodeByMessage,
  lookAtBothSizes,
  open,
  page,
  passStepUp,
  press,
  read,
  refuseRepeat,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

/**
 * A pattern without an anchor fits anywhere in a switch's name, and Playwright acts on one match
 * only: if two switches fit, the tap or the check fails.
 */
const toggle = (name: RegExp) => page.getByRole('switch', { name });

it('registers, and changes what is registered', async () => {
  await start({ market: 'AE', customer: 'demo-services' });
  await open();
  await takeWay('Get money by NPSS');
  await read('Get money without your account number');
  await lookAtBothSizes('first time');
  await press('Register');
  await title('Register accounts').waitFor();
  // The reload comes in the middle of the registration, which then starts again at its first page
  // with nothing chosen.
  await page.reload();
  await press('Register');
  expect(await button('Continue').isDisabled()).toBe(true);
  await tapRow(/Everyday/);
  await tapRow(/Savings/);
  await lookAtBothSizes('accounts');
  await press('Continue');
  await title('Choose default account').waitFor();
  // There can be one default at most. While Savings is on, the switch of Everyday is disabled, so
  // a change goes by switching Savings off first; with none on, Continue is disabled.
  await tap(toggle(/Savings/));
  expect(await toggle(/Everyday/).isDisabled()).toBe(true);
  await tap(toggle(/Savings/));
  expect(await button('Continue').isDisabled()).toBe(true);
  await tap(toggle(/Everyday/));
  await lookAtBothSizes('default');
  await press('Continue');
  await title('Is this right?').waitFor();
  await lookAtBothSizes('review');
  // Set before Confirm, because the code for the e-mail address is asked for within the same
  // confirmation. The registration itself has reached the bank by then; just the code is missing.
  bank.trouble('manageNPSS/sendEmailOtp', 'fault');
  // Two clicks must not register twice: the count of manageNPSSConfirm below stays at 1.
  await button('Confirm').dblclick();
  await giveCodeByMessage();
  await read(/We could not send a code/);
  expect(sent('manageNPSS/manageNPSSConfirm')).toBe(1);
  await lookAtBothSizes('no code');

  // A registration without a verified address is kept as pending. It goes on from there with the
  // code alone; accounts and default are not asked for again.
  await press('Back');
  await read(/You are nearly there/);
  await lookAtBothSizes('pending');
  await press('Verify e-mail address');
  await read(/We have sent a code to avery.quill@example.com/);
  // A wrong code doesn't end the verification: the right one goes into the same field.
  await fill({ Code: '111111' });
  await press('Verify');
  await read(/This is not the code/);
  await lookAtBothSizes('wrong code');
  await fill({ Code: codeByMessage });
  await press('Verify');
  await read('You can now get money by your mobile number and e-mail address.');
  await lookAtBothSizes('registered');
  await press('Done');
  await read(/arrives in your default account/);
  await lookAtBothSizes('landing');

  await press('Manage details');
  await lookAtBothSizes('manage');
  await tapRow(/^Suspend accounts/);
  await press('Back');
  await tapRow(/^Suspend accounts/);
  await tapRow(/Everyday/);
  await tapRow(/Savings/);
  // Where none stays active, there is no default account to choose.
  await press('Continue');
  await title('Is this right?').waitFor();
  await answer('Cancel');
  // Cancel has kept both choices, so this tap takes Savings out again. Everyday alone is
  // suspended, and the confirmation comes without a question about the default.
  await tapRow(/Savings/);
  await press('Continue');
  bank.trouble('manageNPSS/manageNPSSConfirm', 'refusal');
  await press('Confirm');
  await passStepUp(title('Nothing has changed'));
  await lookAtBothSizes('refused');
  // The choice survives a refusal: Continue works at once, without another tap on a row.
  await press('Close');
  await press('Continue');
  bank.trouble('manageNPSS/manageNPSSConfirm', 'bare');
  await press('Confirm');
  await passStepUp(page.getByText('The accounts are suspended.'));
  await lookAtBothSizes('suspended');
  await press('Done');

  await press('Manage details');
  await tapRow(/^Reactivate accounts/);
  // No row is tapped, because Everyday is the only suspended account.
  await press('Continue');
  // The bank makes this change although its answer is lost: Everyday can be made the default right
  // afterwards.
  bank.trouble('manageNPSS/manageNPSSConfirm', 'lost');
  await press('Confirm');
  await passStepUp(page.getByText(/look at this setting again/));
  await tap(dialog().last().getByRole('button').last());
  await press('Manage details');
  await tapRow(/^Choose default account/);
  // Continue waits for a change. Savings is the default here and has to be switched off before
  // Everyday can be switched on.
  expect(await button('Continue').isDisabled()).toBe(true);
  await tap(toggle(/Savings/));
  await tap(toggle(/Everyday/));
  await press('Continue');
  await press('Confirm');
  await passStepUp(page.getByText('Your money arrives in another account from now on.'));
  await press('Done');

  await press('Manage details');
  await tapRow(/^Add accounts/);
  // The only one that is left chooses itself.
  await title('Add accounts').waitFor();
  await press('Continue');
  await press('Confirm');
  await passStepUp(page.getByText('The accounts are added.'));
  await press('Done');
  await press('Manage details');
  await tapRow(/^Remove accounts/);
  // Everyday is the default, so whoever removes it must name another. Savings and Household are
  // left, the latter only because it was added just before.
  await tapRow(/Everyday/);
  await press('Continue');
  await title('Choose default account').waitFor();
  await tap(toggle(/Household/));
  await press('Continue');
  await lookAtBothSizes('remove');
  await press('Confirm');
  await passStepUp(page.getByText('The accounts are removed.'));
  await lookAtBothSizes('removed');
  await press('Done');

  await press('Manage details');
  await tapRow(/^De-register/);
  await read('De-register from NPSS?');
  await lookAtBothSizes('question');
  await press('Yes, de-register');
  await passStepUp(title('You are de-registered'));
  await lookAtBothSizes('de-registered');
  await press('Done');
  await read('Available credit');
  // The pattern covers the complaints that the troubles above provoke. Whatever else is reported
  // fails the test.
  expect(unexpected(/manageNPSS|REFUSED|no answer/)).toEqual([]);
});

it('is in the settings, and says when no account is left to add', async () => {
  await start({ market: 'AE', customer: 'demo-accounts' });
  await open();
  await takeWay('Profile and settings');
  await tapRow(/^Payments and transfers/);
  // Set before the row is tapped, as opening it asks for the details. One request uses the trouble
  // up, so Try again gets through.
  bank.trouble('manageNPSS/getNPSSDetails', 'unheard');
  await tapRow(/^NPSS payments/);
  await title("We can't show your NPSS accounts right now").waitFor();
  await press('Try again');
  await press('Register');
  await press('Continue');
  await press('Confirm');
  await passStepUp(title('Verify your e-mail'));
  await fill({ Code: codeByMessage });
  // The app can't tell what became of the code, yet it was accepted: after OK the page offers
  // Manage details and asks for no further code.
  refuseRepeat('manageNPSS/verifyEmailOtp');
  await press('Verify');
  await read("We don't know whether this went through");
  await press('OK');
  await press('Manage details');
  await tapRow(/^Add accounts/);
  await title('There is no account to register').waitFor();
  await lookAtBothSizes('no account');
  await press('Close');
  // NPSS was entered from the settings, so the way out ends there and not on the home page.
  await press('Back');
  await title('Payments and transfers').waitFor();
});
