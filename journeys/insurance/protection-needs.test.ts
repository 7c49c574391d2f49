/** Customers say what they want to be protected from, and the insurance page goes by it. */
import { expect, it } from 'vitest';
import {
  bank,
  button,
  complaints,
  dialog,
  lookAtBothSizes,
  open,
  openScreen,
  page,
  press,
  read,
  row,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

/**
 * Looks in the dialog alone, so that a row of the page behind it with the same words is not
 * clicked. A string matches part of a name, hence the first hit.
 */
const pick = (option: string) => dialog().getByRole('button', { name: option }).first().click();

/** Of the insurance page. */
async function firstOffer(): Promise<string | null> {
  await title('Insurance').waitFor();
  // Takes the first offer in the order of the page, and returns its whole label, "View: "
  // included.
  return page
    .getByRole('button', { name: /^View: / })
    .first()
    .getAttribute('aria-label');
}

it('saves his needs from the settings, and finds them in the insurance pages', async () => {
  await start({ signedOn: true });
  await openScreen('postlogin/dashboard/dashboard_101');
  await takeWay('Profile and settings');
  await tap(row(/^\s*More\s*$/));
  await tapRow('Protection needs');
  await title('Protection needs').waitFor();
  await lookAtBothSizes('new profile');

  await press('Marital status');
  await pick('Single');
  await lookAtBothSizes('marital status');
  await press('Done');
  await tapRow(/^Marital status/);
  await pick('Married');
  // Cancel must throw away the second choice: the row still reads Single, not Married.
  await press('Cancel');
  await dialog().waitFor({ state: 'hidden' });
  await read('Single');

  await tapRow('Speak with a specialist');
  await press('Preferred time');
  await pick('9:00–12:00');
  await press('Ask for a call');
  // Leaving the confirmation of the call fetches the profile again, so the refusal is set just
  // before it. The marital status has not been saved yet and must survive both the refusal and the
  // new try.
  bank.trouble('insuranceNeeds/getProfile', 'refusal');
  await press('Done');
  await title("Your needs can't be shown now").waitFor();
  await press('Try again');
  await read('Single');

  await press('Insurance needs');
  // Declining to say does not go together with real needs. Picking two of them afterwards replaces
  // it: the row counts "My home and 1 more", and HOME,RETIREMENT is what gets saved.
  await pick("I'd rather not say");
  await pick('My home');
  await pick('My retirement');
  await lookAtBothSizes('needs');
  await press('Done');
  await read('My home and 1 more');
  // With changes not yet saved, Back asks first, and going on with the editing keeps them.
  await press('Back');
  await title('Are you sure you want to exit?').waitFor();
  await lookAtBothSizes('not saved yet');
  await press('Go on editing');
  await dialog().waitFor({ state: 'hidden' });

  // The first attempt to save is refused and the entries stay, so the second needs no new input.
  // It is a double tap that has to send one request, which makes 2 with the refused one.
  bank.trouble('rewardsMarketing/rewardsPromotions', 'refusal');
  await press('Save my profile');
  await title('Your profile was not saved').waitFor();
  await press('Close');
  await dialog().waitFor({ state: 'hidden' });
  await button('Save my profile').dblclick();
  await title('Your profile is saved').waitFor();
  await lookAtBothSizes('saved');
  expect(sent('rewardsPromotions')).toBe(2);
  expect(bank.customer().needs).toEqual({ codes: 'HOME,RETIREMENT', maritalStatus: 'SINGLE' });

  await press('Explore offerings and insights');
  // The offers are sorted by the saved needs: home and retirement put Protection Builder first,
  // and the change made below brings Credit protection to the top.
  expect(await firstOffer()).toBe('View: Protection Builder');
  await lookAtBothSizes('insurance by needs');
  await tapRow('Find out what you need');
  await read('My home and 1 more');
  await tapRow(/^Insurance needs/);
  await pick('My retirement');
  await pick('Loss of income');
  await press('Done');
  await press('Save my profile');
  await press('Okay, got it');
  expect(await firstOffer()).toBe('View: Credit protection');
  expect(unexpected(/REFUSED|rewardsPromotions/)).toEqual([]);
});

it('says in Hong Kong how long he wants to be protected, and to pay for it', async () => {
  await start({ market: 'HK', signedOn: true });
  await open('?link=LUMORA_INSURANCEBUNDLE');
  await tapRow('Find out what you need');
  await press('Insurance needs');
  await pick('My home');
  await press('Done');
  await press('How long to protect you');
  await lookAtBothSizes('benefit period');
  // A period is a single choice and its list closes on the pick, so no Done follows as it does for
  // the needs.
  await pick('Until I retire');
  await press('How long you want to pay');
  await pick('Up to 10 years');
  await dialog().waitFor({ state: 'hidden' });
  await lookAtBothSizes('with periods');
  await press('Save my profile');
  await press('Okay, got it');
  await tapRow('Find out what you need');
  await read('Until I retire');
  // Saved needs can be changed: the 10 years were stored by the first save, and ONCE has to
  // replace them with the second.
  await tapRow(/^How long you want to pay/);
  await pick('All at once');
  await press('Save my profile');
  await title('Your profile is saved').waitFor();
  expect(bank.customer().needs).toMatchObject({ benefitPeriod: 'WORK', paymentPeriod: 'ONCE' });
  expect(complaints).toEqual([]);
});

it('sees what the bank has after an answer was lost', async () => {
  await start({ signedOn: true });
  bank.trouble('insuranceNeeds/getProfile', 'unheard');
  await open('?link=LUMORA_PROTECTIONNEEDS');
  await title("Your needs can't be shown now").waitFor();
  await press('Try again');
  await press('Marital status');
  await pick('Widowed');
  await press('Done');
  await press('Insurance needs');
  await pick('Accidents');
  await press('Done');
  // The bank saves the needs but its answer is lost. The page then shows what the bank has, with
  // Accidents among it.
  bank.trouble('rewardsMarketing/rewardsPromotions', 'lost');
  await press('Save my profile');
  await read(/they show what we have/);
  await press('OK');
  await read('Accidents');
  // What is shown equals what is saved, so there is nothing left to save.
  expect(await page.getByRole('button', { name: 'Save my profile' }).isEnabled()).toBe(false);
  expect(unexpected(/rewardsPromotions|insuranceNeeds|doubt/)).toEqual([]);
});
