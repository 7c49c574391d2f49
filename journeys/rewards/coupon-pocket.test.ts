/*
 * Looks through the customer's coupons and vouchers, shows their codes, and buys new vouchers from
 * there. The journeys start at the same link with different markets and customers, because the
 * pocket is laid out by market: in one the vouchers have a tab, in the other a row that leads to a
 * screen of their own. Where a call is made to fail, the failure is planted before the step that
 * makes it, and the customer gets on by trying again or by another way in.
 */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  complaints,
  dialog,
  look,
  lookAtBothSizes,
  open,
  page,
  press,
  read,
  start,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

it('shows the code of a coupon, once the bank answers', async () => {
  await start({ market: 'SG', customer: 'demo' });
  // Planted before the link is opened, so that the very first loading fails and "Try again" has
  // something to mend.
  bank.trouble('rewardsMarketing/rewardsPromotions', 'fault');
  await open('?link=LUMORA_MYPOCKET');
  await title("Your vouchers can't be shown now").waitFor();
  await press('Try again');
  await title('Your vouchers').waitFor();
  await read('Use them soon');
  await look('pocket');
  await press('Shopping');
  await page.getByText('A dessert for two').waitFor({ state: 'detached' });
  // Takes the filter off again. The dessert was hidden by it and is needed below.
  await press('All');
  await press('Sort');
  await tapRow('By shop');
  await read('Ready to use');
  await lookAtBothSizes('by shop');
  await tapRow('A dessert for two');
  await read('SOLE-100', dialog());
  await look('coupon');
  await answer('Back');
  await dialog().waitFor({ state: 'hidden' });
  expect(unexpected(/rewardsMarketing\/rewardsPromotions/)).toEqual([]);
});

it('shows a voucher as soon as it is bought from there', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open('?link=LUMORA_MYPOCKET');
  await tap(page.getByRole('tab', { name: 'Vouchers' }));
  // Hits the first visit to the catalogue. The second goes in by "Get vouchers" and finds it
  // working.
  bank.trouble('rewardsCatalogue/getCatalogue', 'fault');
  await press('Browse all vouchers');
  await title('Something went wrong').waitFor();
  await press('Close');
  await press('Get vouchers');
  await press('Get: Two seats');
  await press('Get');
  await press('Buy');
  await press('Buy something else');
  await read('22,400 points');
  await press('Back');
  await title('Your vouchers').waitFor();
  // Bought a moment ago and shown without loading the page again, so coming back has to fetch the
  // vouchers anew.
  await read('Two seats');
  expect(unexpected(/rewardsCatalogue\/getCatalogue/)).toEqual([]);
});

it('begins with the new coupons, and keeps the vouchers apart, where the market wants it so', async () => {
  await start({ market: 'HK', customer: 'demo' });
  await open('?link=LUMORA_MYPOCKET');
  await read('Use them soon');
  await lookAtBothSizes('new ones first');
  // In this layout what is used or expired stays hidden until asked for, so "Two seats for one"
  // appears after this press.
  await press('Show what is used or expired');
  await read('Two seats for one');
  await press('Look: A free cup');
  await read('JUNI-100', dialog());
  await answer('Back');
  await tapRow('Vouchers');
  await title('Vouchers').waitFor();
  await look('vouchers');
  await press('Browse all vouchers');
  await tapRow('A box of pastries');
  await press('Get');
  await press('Buy');
  await press('Buy something else');
  await title('Shop with points').waitFor();
  await press('Back');
  await title('Your vouchers').waitFor();
  await tapRow('Vouchers');
  await tapRow('A box of pastries');
  // Using the voucher has to lead back to the list, where it stays and is marked as used.
  await press('I have used it');
  await title('Vouchers').waitFor();
  await read('Used');
  expect(complaints).toEqual([]);
});

it('says so where there is none', async () => {
  await start({ market: 'SG', customer: 'demo-accounts' });
  await open('?link=LUMORA_MYPOCKET');
  await read('You have no coupons at present.');
  await look('empty');
  expect(complaints).toEqual([]);
});
