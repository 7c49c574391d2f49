/** Customers find offers in the marketplace, save their coupons, and see what their cards give them. */
import { expect, it } from 'vitest';
import { pocketOf } from '#stand-ins/bank/books/coupons';
import {
  answer,
  bank,
  button,
  complaints,
  dialog,
  homeSheet,
  look,
  lookAtBothSizes,
  open,
  openScreen,
  page,
  press,
  read,
  sent,
  start,
  takeWay,
  tapRow,
  title,
  turnTo,
  unexpected,
} from '../support/journey';

// The steps hang together. The coupon is first refused, then saved, then taken out of the bank's
// books, and the pages must follow each change without a reload by hand.
it('finds an offer, and saves its coupon once', async () => {
  await start({ signedOn: true });
  // The trouble is laid before the page opens, because opening it sends the request. It spoils one
  // answer: the same request gets through after "Try again".
  bank.trouble('rewardsMarketplace/getMarketplace', 'fault');
  await open('?link=LUMORA_EMARKETPLACEV2');
  await title("The offers can't be shown now").waitFor();
  await press('Try again');
  await title('Marketplace').waitFor();
  await lookAtBothSizes('marketplace');

  bank.trouble('rewardsMarketplace/getOfferList', 'fault');
  await press('Coupons');
  await title("The offers can't be shown now").waitFor();
  await press('Try again');
  await press('Dining');
  await press('Sort');
  await tapRow('Ending soon first');
  await lookAtBothSizes('coupons');
  await tapRow('15% off lunch on weekdays');
  await lookAtBothSizes('offer');
  // Laid just before the press, so that the refusal meets the first attempt to save. The offer
  // must stay open behind the message, for the second attempt starts from there.
  bank.trouble('rewardsMarketplace/saveOffer', 'refusal');
  await press('Save the coupon');
  await title("The coupon isn't saved").waitFor();
  await look('not saved');
  await press('Close');
  await dialog().waitFor({ state: 'hidden' });
  // A double click stands for an impatient customer. The second click must not send a request of
  // its own.
  await button('Save the coupon').dblclick();
  await read('GRILL-LUNCH-100');
  await lookAtBothSizes('saved');
  // One refused request and one from the double click make 2. A count of 3 would mean that both
  // clicks got through.
  expect(sent('saveOffer')).toBe(2);
  // The request count tells what the app sent, and this what the bank kept: the coupon lies in the
  // customer's pocket once.
  expect(pocketOf(bank.customer()).filter(({ couponId }) => couponId === 'GRILL-LUNCH')).toHaveLength(1);
  await press('Back');
  await read('Saved');
  await press('View saved coupons');
  await title('Your vouchers').waitFor();
  await turnTo('Vouchers');
  await press('Back');
  await press('View saved coupons');
  await read('15% off lunch on weekdays');
  // This takes the first coupon out of the bank's books behind the app's back. The list may
  // therefore not go by what it remembered: it has to drop its mark when the customer returns. The
  // step relies on the saved coupon being first in the pocket.
  pocketOf(bank.customer()).shift();
  await press('Back');
  await title('Coupons').waitFor();
  // Without the exact match, "View saved coupons" would count as well, since Playwright otherwise
  // looks for part of a text and ignores case.
  await page.getByText('Saved', { exact: true }).waitFor({ state: 'detached' });
  await press('Back');
  await title('Marketplace').waitFor();
  expect(unexpected(/REFUSED|rewardsMarketplace/)).toEqual([]);
});

// No trouble is laid in this journey, so it must end without a single complaint.
it('leads to shops, to what a card gives, and to other features and back', async () => {
  await start({ signedOn: true });
  await openScreen('postlogin/dashboard/dashboard_101');
  await tapRow('Offers of shops');
  await title('Marketplace').waitFor();
  await press('Shops');
  await tapRow('Green Bowl');
  await read('11 College Lane');
  await lookAtBothSizes('shop');
  await press('Back');
  // The first Back leaves the shop for the list of shops, the second leaves that list for the
  // marketplace.
  await press('Back');
  await tapRow('Show them on the map');
  await lookAtBothSizes('map');
  await press('Back');
  await tapRow('Platinum Card');
  await read('Three nights for two');
  await lookAtBothSizes('benefits');
  await tapRow('Choose another card');
  await answer('Cashback Card');
  await title('Marketplace').waitFor();
  await tapRow('Cashback Card');
  await read('Every tenth cup is free');
  // What the other card gives must not linger. The check looks once and doesn't wait, so it has to
  // follow the read that shows the new card's page.
  expect(await page.getByText('Three nights for two').isVisible()).toBe(false);
  await press('Back');
  await tapRow('Spend and enjoy');
  await title('Spend and enjoy').waitFor();
  await press('Back');
  await tapRow('Always pay');
  await title('Always pay with points').waitFor();
  await tapRow('Cashback Card');
  await answer(/Platinum Card/);
  await press('Back');
  // The points are those of the Platinum Card, chosen on the page before. The choice has to travel
  // back with the customer.
  await read('24 800 points');
  await tapRow('View details');
  await homeSheet().waitFor();
  expect(complaints).toEqual([]);
});

it('opens on one shop that the phone names, or says that it offers nothing now', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Offers of one shop');
  await title('Green Bowl').waitFor();
  await tapRow('Two salads for the price of one');
  await press('Save the coupon');
  await read('GREEN-BOWLS-100');
  await press('View saved coupons');
  await tapRow('Two salads for the price of one');
  await press('I have used it');
  await page.getByText('Used', { exact: true }).waitFor();
  await press('Back');
  // This text proves that the offer is back. Without it, the next line could be content with the
  // "Used" of the voucher that is just closing.
  await read('Your code');
  await page.getByText('Used', { exact: true }).waitFor();
  await press('Back');
  await press('Back');
  // The first shop has to be gone before another is asked for, so that what follows can't mix the
  // two.
  await title('Green Bowl').waitFor({ state: 'detached' });
  // The call goes through the page's own global function, as a link from outside the app would. No
  // shop has this id, and the page must say so and still offer a way on.
  await page.evaluate("openDeeplink('LUMORA_MERCHANT', { merchantId: 'GONE' })");
  await title('This shop offers nothing at present').waitFor();
  await lookAtBothSizes('no such shop');
  await press('Offers of other shops');
  await title('Marketplace').waitFor();
  expect(complaints).toEqual([]);
});
