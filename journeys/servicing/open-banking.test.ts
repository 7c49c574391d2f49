/** Customers see what they have elsewhere, link a further bank, and take back who sees what they have here. */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  dialog,
  homeSheet,
  look,
  open,
  option,
  page,
  press,
  read,
  row,
  sent,
  start,
  takeWay,
  tap,
  title,
  unexpected,
} from '../support/journey';

/**
 * The same name is used to count the revocations and to make one of them fail, so both concern the
 * same call.
 */
const revocation = 'openBanking/RevokeCustomerAgreementConsentAuthorizedPartner';
/**
 * Counts every revocation the page sends, refused and lost ones as well. It is a function because
 * the number has to be read afresh at each check.
 */
const removals = () => sent(revocation);

const menu = 'Linked banks and insurers';
const view = 'Everything at a glance';
const parties = 'Who sees your data';

it('shows what a customer has elsewhere, and links a further bank', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open();
  await takeWay('Profile and settings');
  await tap(row('Profile and accounts'));
  await tap(row(menu));
  await title(menu).waitFor();
  await look('menu');
  // Set before the tap, since opening the view sends the request. It spoils one request only, so
  // "Try again" gets through.
  bank.trouble('openBanking/financialView', 'fault');
  await tap(row(view));
  await title("We can't show this right now").waitFor();
  await press('Try again');
  await title(view).waitFor();
  await look('view');
  // The narrow size stays in force for the bank and insurer pages below, until the size is set
  // again before "Update".
  await page.setViewportSize({ width: 320, height: 700 });
  await look('view, narrow');

  await tap(row('Harbour Savings Bank'));
  await read(/The balance is not there yet/);
  await look('bank');
  await press('Back');
  await tap(row('Northgate Bank'));
  await read('Other securities');
  await look('bank with securities');
  await press('Back');
  await tap(row('Merrow Life'));
  await tap(row('Merrow Lifetime'));
  await read('ML-204418');
  await tap(row('Merrow Growth'));
  await read(/^The value of an investment-linked policy/);
  await look('insurer');
  await press('Back');

  await page.setViewportSize({ width: 390, height: 844 });
  await press('Update');
  await title('Continue at SGFinDex').waitFor();
  await look('proceed');
  await answer('Continue');
  await page.frameLocator('iframe').getByRole('link', { name: 'I agree' }).waitFor();
  // The link is waited for but not followed, so this attempt ends without consent. The frame has
  // to be gone before "Cancel" can reach the question beneath it.
  await answer('Close');
  await page.locator('iframe').waitFor({ state: 'detached' });
  await answer('Cancel');
  await press('Link another one');
  await answer('Continue');
  // This time the link in the frame is followed, and the new bank then has a row of its own.
  await tap(page.frameLocator('iframe').getByRole('link', { name: 'Lindgren Bank' }));
  await tap(row('Lindgren Bank'));
  await title('Lindgren Bank').waitFor();
  await press('Back');
  await title(view).waitFor();
  // Each "Back" goes up one level, from the view to the menu and on to "Profile and accounts".
  // Linking a bank must leave no extra steps in between.
  await press('Back');
  await title(menu).waitFor();
  await press('Back');
  await title('Profile and accounts').waitFor();
  expect(unexpected(/500|failed/)).toEqual([]);
});

it('takes back one access after the other, until nobody is left', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open();
  await takeWay(menu);
  await tap(row(parties));
  await title(parties).waitFor();
  await look('parties');
  await tap(row('Northgate Bank'));
  await title('Remove this access?').waitFor();
  await look('remove');
  // Only the next revocation is refused. The row must survive it, because the same bank is tapped
  // again below.
  bank.trouble(revocation, 'refusal');
  await answer('Remove access');
  await title('Nothing has changed').waitFor();
  await look('not removed');
  await answer('Close');

  await tap(row('Northgate Bank'));
  // A double tap must send one revocation: with the refused one before it, that makes 2, not 3.
  await option('Remove access').dblclick();
  await read('Northgate Bank no longer sees your data.');
  await look('removed');
  expect(removals()).toBe(2);
  expect(await row('Northgate Bank').count()).toBe(0);

  await tap(row('Merrow Life'));
  // The bank carries this one out and only its answer gets lost. Merrow Life isn't removed again
  // below, and still the list ends up empty.
  bank.trouble(revocation, 'lost');
  await answer('Remove access');
  await read(/We don't know whether/, dialog());
  await answer();
  for (const name of ['Harbour Savings Bank', 'Pension Savings Board']) {
    await tap(row(name));
    await answer('Remove access');
    await read(`${name} no longer sees your data.`);
  }
  await read('Nobody else sees your data.');
  // Two for Northgate Bank, one for Merrow Life whose answer was lost, and one for each of the two
  // in the loop: 5. A silent repeat after the lost answer would make it 6.
  expect(removals()).toBe(5);
  await look('nobody');

  await press('Back');
  await tap(row(view));
  await title('No bank linked').waitFor();
  await look('no bank');
  await press('Link new bank');
  await answer('Cancel');
  await tap(button('Cancel'));
  await title(menu).waitFor();
  await press('Back');

  // Entered from outside the menu, linking leads to the view, and one "Back" from there must reach
  // the home sheet instead of the menu.
  await takeWay('Link another bank');
  await answer('Continue');
  await tap(page.frameLocator('iframe').getByRole('link', { name: 'Lindgren Bank' }));
  await title(view).waitFor();
  await row('Lindgren Bank').waitFor();
  await press('Back');
  await homeSheet().waitFor();
  expect(unexpected(/REFUSED|ERR_|failed/)).toEqual([]);
});
