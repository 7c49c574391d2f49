/** Customers unlock offers that want some spending first, and say whether the bank may tell them of new ones. */
import { expect, it } from 'vitest';
import type { Account } from '#stand-ins/bank/books/records';
import {
  bank,
  button,
  complaints,
  dialog,
  look,
  lookAtBothSizes,
  open,
  page,
  press,
  read,
  row,
  sent,
  start,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

it('unlocks an offer, and completes it by spending', async () => {
  await start({ signedOn: true });
  await open('?link=LUMORA_SPENDANDENJOY');
  await tapRow('15% back on running shoes');
  await press('Terms and Conditions');
  await read('Enrol once');
  await lookAtBothSizes('available');
  // The unlocking succeeds at the bank and just the answer is lost. The app may therefore claim
  // neither success nor failure, and the offer has to turn up under Ongoing without a second
  // unlock.
  bank.trouble('rewardsSpendAndGet/unlock', 'lost');
  await press('Unlock');
  await read("We don't know whether this went through");
  await press('OK');
  await press('Ongoing');
  await lookAtBothSizes('ongoing');
  await tapRow('15% back on running shoes');
  await lookAtBothSizes('under way');

  const { books } = bank.customer();
  // The cast takes for granted that the customer holds a card. Without one, the posting below
  // would have no account to pay from.
  const [from] = books.accounts('card') as [Account];
  // The spending goes straight into the bank's books, past the app. These 1500 are enough to move
  // the offer from Ongoing to Completed.
  books.post({ from, to: 'Summit Sports', amount: '1500', description: 'Shoes' });
  await press('Back');
  // The page knows nothing of the posting made behind it, so it is loaded afresh before the
  // completed offers are opened.
  await page.reload();
  await press('Completed');
  await tapRow('15% back on running shoes');
  await title('Completed offer').waitFor();
  await look('completed');
  // The lost answer leaves complaints that belong to this journey. The pattern sets those aside,
  // and anything else still fails the test.
  expect(unexpected(/rewardsSpendAndGet|no answer/)).toEqual([]);
});

it('finds an offer in a marketplace that begins with them, and the way back there', async () => {
  await start({ market: 'HK', signedOn: true });
  await open('?link=LUMORA_EMARKETPLACEV2');
  await title('Spend and enjoy').waitFor();
  await lookAtBothSizes('marketplace');
  await tapRow('15% back on running shoes');
  await press('Unlock');
  await press('See your offers');
  await row('Hear of new offers').waitFor();
  // The way back leads to the offer in its new state, under way, and not to the page where it
  // could be unlocked again. One more step reaches the marketplace.
  await press('Back');
  await title('Offer under way').waitFor();
  await press('Back');
  await title('Marketplace').waitFor();
  await row('15% back on running shoes').waitFor();
  expect(complaints).toEqual([]);
});

it('keeps by which ways the bank may tell of offers', async () => {
  await start({ signedOn: true });
  await open('?link=LUMORA_SPENDANDENJOY');
  await tapRow('15% back on running shoes');
  // Two quick clicks must lead to a single request, which the count after the next title confirms.
  await button('Unlock').dblclick();
  await title('The offer is unlocked').waitFor();
  expect(sent('rewardsSpendAndGet/unlock')).toBe(1);
  await lookAtBothSizes('unlocked');
  await press('Hear of new offers');
  await page.getByRole('switch', { name: 'All ways' }).click();
  // The first switch turns all ways on, and this one takes text messages out again. That leaves
  // e-mail on and text messages off, the pair the last check expects.
  await page.getByRole('switch', { name: 'By text message' }).click();
  await lookAtBothSizes('opt-in');
  bank.trouble('rewardsMarketing/optInPreferences', 'lost');
  await press('Save');
  await read("We don't know whether this went through");
  await press('OK');
  // Saving again without touching a switch shows that the choice has outlived the lost answer: the
  // final check still finds the same pair.
  await press('Hear of new offers');
  await press('Save');
  await title('Your choice is saved').waitFor();
  await look('opted in');
  await press('Continue');
  await dialog().waitFor({ state: 'hidden' });
  await press('Hear of new offers');
  const isOn = (name: string) => page.getByRole('switch', { name }).isChecked();
  // Asking whether a switch is checked needs the form to be there, so the journey waits for it
  // before reading both switches.
  await page.getByRole('switch', { name: 'By e-mail' }).waitFor();
  expect([await isOn('By e-mail'), await isOn('By text message')]).toEqual([true, false]);
  expect(unexpected(/rewardsMarketing|no answer/)).toEqual([]);
});
