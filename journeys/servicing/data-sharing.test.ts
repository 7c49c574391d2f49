/** Customers see with whom they share their accounts, stop it, renew it, and link a further bank. */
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
  tab,
  takeWay,
  tap,
  title,
  unexpected,
} from '../support/journey';

/**
 * Names both the row in the settings and the way that leads there directly.
 */
const list = 'Data sharing';

/** Signs on at the other bank, in a tab of its own. */
async function answerThere(words: string): Promise<void> {
  // Listening starts before the tap, and is awaited after it, or a tab that opens quickly would be
  // missed.
  const opened = page.context().waitForEvent('page');
  await tap(dialog().getByRole('link', { name: 'Open' }));
  const otherBank = await opened;
  await otherBank.getByRole('link', { name: words }).click();
  // The link back appears once the answer is given. Closing the tab earlier could cut the answer
  // off.
  await otherBank.getByRole('link', { name: 'Back to Quenlo' }).waitFor();
  await otherBank.close();
  // The app's own dialog has stayed open behind the other tab.
  await answer('Close');
}

it('links a bank, renews a consent with it, and stops it', async () => {
  await start({ market: 'HK', customer: 'demo' });
  await open();
  await takeWay('Profile and settings');
  await tap(row('Profile and accounts'));
  // Set before the list is first opened; trying again then succeeds.
  bank.trouble('iadsConsentDashboard/consentList', 'fault');
  await tap(row(list));
  await title("We can't show your consents right now").waitFor();
  await press('Try again');
  await row('Northgate Bank').waitFor();
  await look('consents');
  await page.setViewportSize({ width: 320, height: 700 });
  await look('consents, narrow');

  await press('Link a bank');
  await title('Select bank to link').waitFor();
  await tap(row('Lindgren Bank'));
  await look('banks');
  await press('Next');
  await title('Permission to request access').waitFor();
  await press('Terms & Conditions');
  // The document is fetched by its address instead of being opened, so that its type can be
  // checked without a further tab.
  const terms = await dialog().getByRole('link', { name: 'Open' }).getAttribute('href');
  expect((await page.request.get(terms!)).headers()['content-type']).toContain('pdf');
  await answer('Close');
  await tap(page.getByRole('checkbox'));
  await look('permission');
  await press('Next');
  await title('You are leaving this app').waitFor();
  await look('leaving');
  bank.trouble('iadsConsentDashboard/consentCreate', 'refusal');
  await answer('Confirm & proceed');
  await title('Something went wrong').waitFor();
  await look('failed');
  await answer('Close');
  // Closing the failure leads back to the permission with its tick still set, so Next works at
  // once.
  await press('Next');
  await option('Confirm & proceed').dblclick();
  await answerThere('I agree');
  // One refused request and one for the double click.
  expect(sent('consentCreate')).toBe(2);
  await title('Continue at the other bank').waitFor();
  await look('waiting');
  await press('I have agreed there');
  await title('Your accounts are linked').waitFor();
  await read(/your accounts at Lindgren Bank\. Your consent lasts until .* 90 days/);
  await look('linked');
  await press('Done');

  // Back from the narrow width to that of a usual phone for the rest of the journey.
  await page.setViewportSize({ width: 390, height: 844 });
  await tap(row('Northgate Bank'));
  await title('Data sharing consent').waitFor();
  await read('Rainy Day Savings');
  await look('consent');
  await press('Renew');
  await tap(page.getByRole('checkbox'));
  await press('Next');
  await answer('Confirm & proceed');
  await answerThere('I agree');
  // The other bank opens the app by a link.
  await open('?link=LUMORA_IADS_RETURN');
  // Coming in by the link goes straight to the result: nobody has to press 'I have agreed there'.
  await title('Your consent is renewed').waitFor();
  await read(/there until .* 90 days from today/);
  await press('Done');

  await tap(row('Northgate Bank'));
  await press('Stop sharing');
  await title('Stop sharing?').waitFor();
  await look('stop');
  // `option` means the answer in the dialog, as the button on the page beneath has the same words.
  // The double click must stop the consent once.
  await option('Stop sharing').dblclick();
  await title('You no longer share data with Northgate Bank').waitFor();
  await read(/^We tell Northgate Bank that/);
  expect(sent('consentRevoke')).toBe(1);
  await look('stopped');
  await press('Done');
  // `count` does not wait, so the list has to be there before the stopped bank can be counted as
  // gone.
  await row('Lindgren Bank').waitFor();
  expect(await row('Northgate Bank').count()).toBe(0);
  await press('Archived');
  await row('Northgate Bank').waitFor();
  await look('archived');
  await tap(row('Northgate Bank'));
  await press('Link again');
  // The bank is already chosen when the customer comes from its old consent, so Next can be
  // pressed without picking one.
  await press('Next');
  await tap(page.getByRole('checkbox'));
  await press('Next');
  await answer('Confirm & proceed');
  // Closes the dialog without ever visiting the other bank, so there is no answer to find yet.
  await answer('Close');
  await press('I have agreed there');
  await read('Northgate Bank has not told us anything yet.');
  await press('Back to my consents');
  await press('Archived');
  await tap(row('Northgate Bank'));
  await press('Link again');
  await press('Next');
  await tap(page.getByRole('checkbox'));
  await press('Next');
  await answer('Confirm & proceed');
  // Now the other bank does answer, but with a no, and that is a result of its own: nothing has
  // changed.
  await answerThere("I don't agree");
  await press('I have agreed there');
  await title('Nothing has changed').waitFor();
  await press('Done');
  await press('Back');
  await homeSheet().waitFor();
  // The pattern names the traces that the planted fault and refusal leave behind.
  expect(unexpected(/500|failed/)).toEqual([]);
});

it('says who sees the accounts here', async () => {
  await start({ market: 'HK', customer: 'demo' });
  await open();
  await takeWay(list);
  // This tab holds the consents that let others see the accounts here; the other holds the linked
  // banks.
  await tap(tab('Quenlo'));
  await row('Budget Bee').waitFor();
  await look('partners');
  await page.getByPlaceholder('Search by name').fill('merrow');
  // Waits for the row to go, because the search may take a moment to narrow the list.
  await row('Budget Bee').waitFor({ state: 'detached' });
  await page.getByPlaceholder('Search by name').fill('nobody');
  await read('No consent matches your search.');
  // An empty search shows everybody again, which the rows tapped below rely on.
  await page.getByPlaceholder('Search by name').fill('');
  await press('Sort');
  await title('Sort by').waitFor();
  await look('sort');
  await answer(/^Name$/);

  const revocation = 'openBanking/revokeOutgoingAuthorizedPartners';
  await tap(row('Budget Bee'));
  await press('Stop sharing');
  // The request reaches the bank but its answer does not come back, so the app must not claim
  // either outcome.
  bank.trouble(revocation, 'lost');
  await answer('Stop sharing');
  await read(/We don't know whether/, dialog());
  await answer();
  await tap(row('Merrow Life'));
  await press('Stop sharing');
  await answer('Stop sharing');
  await press('Done');
  // Both partners are gone from the active list, the one with the lost answer too. Its row in the
  // archive shows that the stop took effect.
  await read('You have no active consents here.');
  await press('Archived');
  await row('Budget Bee').waitFor();
  await press('Back');
  await homeSheet().waitFor();
  expect(unexpected(/ERR_|failed/)).toEqual([]);
});

it('has no tabs for customers who can only share what they have here', async () => {
  await start({ market: 'HK', customer: 'demo-cards' });
  await open();
  await takeWay(list);
  // The list must be there before tabs and button are counted, or zero would only mean that
  // nothing had loaded.
  await row('Budget Bee').waitFor();
  await look('provider only');
  expect(await page.getByRole('tab').count()).toBe(0);
  expect(await button('Link a bank').count()).toBe(0);
});
