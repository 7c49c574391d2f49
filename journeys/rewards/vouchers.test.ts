/** Points buy vouchers, which stand in the customer's pocket beside his coupons until he uses or deletes them. */
import { expect, it } from 'vitest';
import { takePoints } from '#stand-ins/bank/books/points';
import {
  answer,
  bank,
  button,
  complaints,
  dialog,
  field,
  fill,
  giveCodeByMessage,
  homeSheet,
  look,
  lookAtBothSizes,
  open,
  press,
  read,
  sent,
  start,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

it('buys several vouchers of a kind, once the customer has proved that it is he', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open('?link=LUMORA_REDEMPTIONCATALOGUE');
  await read('24,800 points');
  await lookAtBothSizes('catalogue');
  await tapRow('Shop with points');
  await press('Sort');
  await tapRow('Lowest price first');
  await lookAtBothSizes('list');
  await press('Eating out');
  await tapRow('A month of coffee');
  // Six cost 27,000 points at 4,500 each, which is 2,200 more than the 24,800 at hand. Two steps
  // down to four make it 18,000, and 6,800 points remain, as the question before buying says.
  await fill({ 'How many': '6' });
  await read('2,200 points too few');
  await lookAtBothSizes('too many');
  await press('One fewer');
  await press('One fewer');
  expect(await field('How many').inputValue()).toBe('4');
  await press('Get');
  await read('6,800 points', dialog());
  await look('question');
  // The purchase must go out once in spite of the double click; the count of requests below is
  // taken only after the code has been given and the result is shown.
  await button('Buy').dblclick();
  await giveCodeByMessage();
  await title('It is yours').waitFor();
  await lookAtBothSizes('bought');
  expect(sent('redeemVouchers')).toBe(1);
  await press('Done');
  await title('Your vouchers').waitFor();
  await look('vouchers');
  await press('Back');
  await title('Shop with points').waitFor();
  // Back from the vouchers led to the list and not to the finished purchase. The next step shows
  // the catalogue, where the points must already be the reduced 6,800.
  await press('Back');
  await read('6,800 points');
  await press('Back');
  await homeSheet().waitFor();
  expect(complaints).toEqual([]);
});

it('shows all vouchers at once where the market has no lists of them', async () => {
  await start({ market: 'RU', customer: 'demo' });
  await open('?link=LUMORA_REDEMPTIONCATALOGUE');
  await tapRow('A box of pastries');
  await press('Get');
  await press('Buy');
  await press('Buy something else');
  // The remaining points are written with a space between the thousands in this market, where the
  // Singapore journeys expect a comma.
  await read('23 900 points');
  await look('all at once');
  await tapRow('Your vouchers');
  await title('Your vouchers').waitFor();
  await read('A box of pastries');
  await press('Back');
  await title('Get vouchers').waitFor();
  expect(complaints).toEqual([]);
});

it('says so where the points that are left buy nothing of the chosen kind', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open('?link=LUMORA_REDEMPTIONCATALOGUE');
  await tapRow('Use another card');
  await tapRow('Cashback Card');
  await read('3,150 points');
  // This way in lists what the card's points can pay for, so the list depends on the balance and
  // shrinks with each purchase.
  await tapRow('You have enough points for');
  await press('Shopping');
  await tapRow('A book of your choice');
  await press('Get');
  await press('Buy');
  await press('Done');
  await press('Back');
  // After the book, the points left no longer pay for anything under Shopping, so the kept filter
  // shows an empty list. Under All, the box of pastries is still within reach.
  await read('There is nothing here yet.');
  await look('nothing left');
  await press('All');
  await read('A box of pastries');
  expect(complaints).toEqual([]);
});

it('buys one, uses it, and deletes it', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open('?link=LUMORA_REDEMPTIONCATALOGUE');
  await press('Get: Two seats');
  const [card] = bank.customer().books.accounts('card');
  // The points go while the offer is already open, so the page still believes in 24,800 and lets
  // him press Get. The bank finds 1,800 left and refuses. A seat voucher costs 2,400, hence the
  // 600 too few afterwards.
  takePoints(card!, 23_000, 'Skyline Tours');
  await press('Get');
  await read('Unsuccessful redemption');
  await look('too few points left');
  await press('Close');
  await read('1,800 points');
  await press('Get: Two seats');
  await read('600 points too few');
  await press('Back');

  await tapRow('Use another card');
  await tapRow('Cashback Card');
  await read('3,150 points');
  await press('Get: Two seats');
  await press('Get');
  // The bank carries out the purchase although its answer never arrives: the card falls from 3,150
  // to 750 points, and the voucher is found among his own.
  bank.trouble('rewardsCatalogue/redeemVouchers', 'lost');
  await press('Buy');
  await giveCodeByMessage();
  await read('Your vouchers show whether you have got it.');
  await press('OK');
  await read('750 points');
  await tapRow('Your vouchers');
  await title('Your vouchers').waitFor();
  await tapRow('Two seats');
  await lookAtBothSizes('voucher');
  await press('I have used it');
  await read('Used');
  await look('used');
  await tapRow('Two seats');
  await press('Delete');
  await look('deletion');
  // A refused deletion must leave the voucher where it is, so that the same steps can be taken
  // again. The second attempt goes through and empties the list.
  bank.trouble('rewardsPocket/delOffer', 'refusal');
  await press('Delete it');
  await read("This didn't work");
  await look('not deleted');
  await answer('Close');
  await tapRow('Two seats');
  await press('Delete');
  await press('Delete it');
  await read('You have no vouchers.');
  await lookAtBothSizes('none left');
  // The journey meets a purchase beyond the points, a lost answer and a refused deletion.
  // Complaints about these are set aside, and no others may remain.
  expect(unexpected(/REFUSED|INSUFFICIENT|no answer|redeemVouchers/)).toEqual([]);
});
