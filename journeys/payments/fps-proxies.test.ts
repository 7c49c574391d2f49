/** A customer gets money by FPS: he links numbers and addresses, and changes or removes what is linked. */
import { expect, it } from 'vitest';
import { codeByMessage } from '#stand-ins/bank/code-by-message';
import { proxiesOf } from '#stand-ins/bank/books/proxies';
import { marketNamed } from '#stand-ins/bank/markets';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  bank,
  button,
  dialog,
  fill,
  giveCodeByMessage,
  homeSheet,
  lookAtBothSizes,
  open,
  page,
  passStepUp,
  press,
  read,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

/**
 * Taps a button in the dialog on top, as one can lie over another. The name of a button may also
 * occur on the page beneath, so the search stays inside the dialog.
 */
const pick = (name: RegExp) => tap(dialog().last().getByRole('button', { name }));

/**
 * Asked anew at each call, so that it shows what the bank holds after the last step and not what
 * the page says.
 */
const proxies = () => proxiesOf({ customer: bank.customer(), market: marketNamed('HK') });

/** What the directory has: where each goes, and which other banks have a link. */
const directory = () =>
  Object.fromEntries(
    proxies().map(({ kind, link, otherBanks }) => [
      kind,
      [
        link && 'account' in link ? link.account.name : 'none',
        ...(otherBanks ?? []).map(({ name }) => name),
      ].join(),
    ]),
  );

// The parts build on each other: a link made or moved early on is still there when the directory
// is read later. Moving a part changes what the later ones find.
it('links, moves, wakes and removes in the screens', async () => {
  await start({ market: 'HK', customer: 'demo' });
  await open();
  bank.trouble('fpsAddressing/fps_setup', 'fault');
  await takeWay('FPS registration');
  await press('Try again');
  await read(/^Linked at other banks/);
  await lookAtBothSizes('overview');

  await tapRow(/^Mobile number/);
  await title('Link to an account').waitFor();
  // Nothing can be linked before an account is chosen.
  expect(await button('Link').isDisabled()).toBe(true);
  await tapRow(/^Link to/);
  await lookAtBothSizes('accounts');
  await pick(/^Savings/);
  // Turning the switch off brings a notice first. The terms are then opened and closed to show
  // that neither the chosen account nor the switch is lost by it.
  await tap(page.getByRole('switch'));
  await read('We will not be your default bank');
  await lookAtBothSizes('no default');
  await press('OK');
  await press('FPS terms and conditions');
  await lookAtBothSizes('terms');
  await press('Close');
  await read(/^Link to Savings/);
  expect(await page.getByRole('switch').isChecked()).toBe(false);
  await lookAtBothSizes('link');
  await button('Link').dblclick();
  await giveCodeByMessage();
  await title('It is linked').waitFor();
  await lookAtBothSizes('linked');
  // The double click above may confirm the link once.
  expect(sent('fps_confirm')).toBe(1);
  // The directory gives the account first and then the other banks, joined by commas, so the
  // pattern looks at the start alone.
  expect(directory()['mobile']).toMatch(/^Savings/);

  await page.goBack();
  await tapRow(/^E-mail address/);
  await read('Link to an account');
  // Without an account the switch is disabled as well. For the mobile number it was tapped after
  // the account had been chosen.
  expect(await page.getByRole('switch').isDisabled()).toBe(true);
  expect(await button('Link').isDisabled()).toBe(true);
  await tapRow(/^Link to/);
  await pick(/^Everyday/);
  await press('Link');
  // An e-mail address takes two proofs: the customer passes the usual step-up, and then enters a
  // code to confirm the address itself.
  await passStepUp(title('Confirm your e-mail'));
  await lookAtBothSizes('code');
  await page.getByRole('textbox').first().pressSequentially('111111');
  await read(/This is not the code/);
  await press('Send a new code');
  await read('A new code is on its way.');
  // No button is pressed after the code: entering it in full is enough to send it.
  await page.getByRole('textbox').first().pressSequentially(codeByMessage);
  await title('It is linked').waitFor();
  expect(directory()['email']).toMatch(/^Everyday/);

  await page.goBack();
  await tapRow(/^Identity number/);
  await tapRow(/^Linked to/);
  await pick(/^Savings/);
  await lookAtBothSizes('manage');
  await press('Save changes');
  // The first step-up ends in a question, as FPS knows him by other details. "Go on" sends the
  // change again, and so there is a second step-up.
  await passStepUp(title('FPS has other details about you'));
  await lookAtBothSizes('mismatch');
  await press('Go on');
  await passStepUp(title('Your changes are saved'));
  expect(directory()['identity']).toBe('Savings Account');

  await page.goBack();
  await tapRow(/^FPS identifier/);
  await lookAtBothSizes('asleep');
  await press('Reactivate');
  await passStepUp(title('It is active again'));
  await page.goBack();
  await tapRow(/^FPS identifier/);
  await press('De-link');
  await read(/you can't get this identifier back/);
  await lookAtBothSizes('question');
  // The identifier is removed although the answer is lost. The screen can't say so and asks him to
  // look again, while the directory no longer has it at all.
  bank.trouble('fpsAddressing/fps_manage', 'lost');
  await press('Yes, de-link');
  await passStepUp(page.getByText(/look at this setting again/));
  await tap(dialog().last().getByRole('button').last());
  await title('FPS registration').waitFor();
  expect(directory()).not.toHaveProperty('schemeNumber');

  await tapRow(/^De-link at other banks/);
  await tap(page.getByRole('checkbox', { name: /^Tidewater/ }));
  await lookAtBothSizes('elsewhere');
  await press('De-link the chosen ones');
  await passStepUp(title('The links are removed'));
  // Tidewater is gone, and the link here and the one at the other bank stay: removing links
  // elsewhere touches the chosen ones alone.
  expect(directory()['mobile']).toBe('Savings Account,Market Street Bank');
  await press('Done');
  await homeSheet().waitFor();
  // Failures that the test caused itself are named in the pattern; anything else that was noted
  // makes it fail.
  expect(unexpected(/fpsAddressing|payID|no answer|REFUSED|ADRS009/)).toEqual([]);
});

it('does the same in the pages', async () => {
  await start({ market: 'HK', customer: 'demo' });
  await open();
  await takeWay('Profile and settings');
  await tapRow(/^Payments and transfers/);
  bank.trouble('payments/serviceAvailability', 'unheard');
  await tapRow(/^FPS/);
  await title("We can't show your FPS links right now").waitFor();
  bank.trouble('payID/accountProxyDetails', 'bare');
  // The same title is on the page before and after this try, so waiting for the title alone could
  // succeed too early. The wait for the answer starts together with the press, or a quick answer
  // could be missed.
  await Promise.all([page.waitForResponse('**/payID/accountProxyDetails'), press('Try again')]);
  await title("We can't show your FPS links right now").waitFor();
  await press('Try again');
  await title('Get money by FPS').waitFor();
  await lookAtBothSizes('pages, list');

  await tapRow(/^E-mail address/);
  expect(await button('Link').isDisabled()).toBe(true);
  await tapRow(/^Link to/);
  await pick(/^Savings/);
  await lookAtBothSizes('pages, link');
  await press('Cancel');
  await read('Leave without linking?');
  await lookAtBothSizes('pages, leave');
  await press('Stay');
  // FPS refuses the first try. After "OK" he is back at the link with his account still chosen,
  // and a second press gets as far as the code.
  bank.trouble('payID/accountProxyRegistration', new Refusal('ADRS009', ''));
  await press('Link');
  await passStepUp(page.getByText(/^FPS has it under other details/));
  await press('OK');
  await press('Link');
  await passStepUp(title('Confirm your e-mail'));
  // Here the code has one field and is sent with a button, unlike in the screens, where typing it
  // is enough.
  await fill({ Code: '111111' });
  await press('Confirm');
  await read(/This is not the code/);
  await lookAtBothSizes('pages, code');
  await fill({ Code: codeByMessage });
  await press('Confirm');
  await read('You can now get money by FPS.');
  await lookAtBothSizes('pages, linked');
  await press('Done');

  await tapRow(/^Mobile number/);
  // Both other banks are listed, though the first test removed one of them: what one test changes
  // is not carried over to the next.
  await read(/Tidewater Savings/);
  await read(/Market Street Bank/);
  await lookAtBothSizes('pages, mobile');
  await press('Back');
  await tapRow(/^FPS identifier/);
  await lookAtBothSizes('pages, asleep');
  await tapRow(/^Reactivate/);
  await press('Yes, reactivate');
  await passStepUp(page.getByText('You can get money by it again.'));
  await press('Done');
  await tapRow(/^E-mail address/);
  await tapRow(/^Change the link/);
  // There is nothing to save until something differs from the link as it stands.
  expect(await button('Save changes').isDisabled()).toBe(true);
  await tap(page.getByRole('switch'));
  await read("Money that names no bank doesn't arrive here.");
  await tapRow(/^Link to/);
  await pick(/^Everyday/);
  await lookAtBothSizes('pages, change');
  // A refused change must leave the link alone and the page must say so. What he chose is kept, so
  // he can save again without choosing anew.
  bank.trouble('payID/accountProxyMaintenance', 'refusal');
  await press('Save changes');
  await passStepUp(title('Nothing has changed'));
  await press('OK');
  await press('Save changes');
  await passStepUp(page.getByText('From now on your money arrives like this.'));
  // Checked in the books, since the directory above shows the account but not whether it is the
  // default.
  expect(proxies().find(({ kind }) => kind === 'email')?.link).toMatchObject({ isDefault: false });
  await press('Done');

  await tapRow(/^Identity number/);
  await tapRow(/^De-link/);
  await press('Yes, de-link');
  await passStepUp(title('FPS has other details about you'));
  await lookAtBothSizes('pages, mismatch');
  await press('Go on');
  await passStepUp(page.getByText('FPS sends us no more money to it.'));
  // A de-linked identity number stays in the directory with no account, whereas the FPS identifier
  // disappeared from it in the first test.
  expect(directory()).toMatchObject({ email: 'Everyday Account', identity: 'none' });
  await press('Done');
  await press('Back');
  await title('Payments and transfers').waitFor();
  expect(unexpected(/payID|payments|no answer|ADRS009|REFUSED/)).toEqual([]);
});
