import { expect, it } from 'vitest';
import Big from 'big.js';
import { payByPoints } from '#stand-ins/bank/card-ledger';
import { marketNamed } from '#stand-ins/bank/markets';
import {
  answer,
  bank,
  button,
  complaints,
  dialog,
  fill,
  heading,
  look,
  open,
  openScreen,
  page,
  press,
  read,
  row,
  sent,
  start,
  tap,
  unexpected,
} from '../support/journey';

/**
 * Both are functions, so that they look up the customer when called. At the time the file loads,
 * no journey has started yet.
 */
const books = () => bank.customer().books;
const card = () => books().accounts('card')[0]!;
const box = (name: RegExp | string) => page.getByRole('checkbox', { name });

it('pays purchases with points, one of them in part', async () => {
  await start({ signedOn: true });
  await openScreen('pay-with-points/pay-with-points-200');
  await heading('Pay with points').waitFor();
  await look('purchases');
  await tap(box(/Greenway Pharmacy/).first());
  await tap(box(/Trattoria Sole/).first());
  await read('Paid with points', dialog());
  await look('amount');
  // The dialog has to stay open with this amount, because the next line corrects it in the same
  // field.
  await fill({ 'Paid with points': '1.234,50' });
  await look('amount refused');
  await fill({ 'Paid with points': '1000' });
  await press('Save');
  await look('chosen');

  await press('Continue');
  await look('question');
  bank.trouble('rewardsRedeem/payWithPoints', 'refusal');
  await press('Pay with points');
  await read("We haven't used your points.");

  // Somebody else has paid one of them in the meantime.
  const [first] = books()
    .postings(card())
    .filter(({ counterpart }) => counterpart === 'Greenway Pharmacy');
  // The bank books this payment without the app, whose page still offers the purchase. The next
  // request thus holds one purchase that is already paid and one that isn't, and the answer must
  // tell them apart.
  payByPoints(books(), card(), marketNamed('RU'), [{ reference: first!.reference, amount: new Big(200) }]);
  await button('Pay with points').dblclick();
  await read('Not paid');
  await look('partly paid');
  // The refused request and one from the double click. The second click must add none.
  expect(sent('payWithPoints')).toBe(2);
  // Ten points pay one rouble: 200 paid behind the app's back cost 2000, and the 1000 typed above
  // cost 10 000, which leaves 12 800. The purchase that was already paid costs nothing more.
  expect(card().points).toBe(24_800 - 2000 - 10_000);

  await press('See all rewards');
  await heading('Marketplace').waitFor();
  await press('Back');
  await press('Pay more purchases');
  await heading('Pay with points').waitFor();
  expect(unexpected(/REFUSED/)).toEqual([]);
});

it('lets points pay by themselves at some shops', async () => {
  await start({ signedOn: true });
  await openScreen('pay-with-points/pay-with-points-300');
  await read('Corner Grocer');
  await look('shops');
  // The limit of 500 and the period belong to this shop. Nothing holds until they are saved.
  await tap(page.getByRole('switch', { name: 'Corner Grocer' }));
  await tap(page.getByRole('radio', { name: /500/ }));
  await tap(page.getByRole('radio', { name: '6 months' }));
  await look('set-up');
  await press('Save');
  await read('Until');
  await look('switched on');
  books().post({ from: card(), to: 'Corner Grocer', amount: '700.00', description: 'Corner Grocer' });
  // The purchase of 700 earns 7 points, and points pay for it up to the limit of 500, which takes
  // 5000. That leaves 19 807.
  expect(card().points).toBe(24_800 + 7 - 5000);
  await tap(page.getByRole('switch', { name: 'Corner Grocer' }));
  await page.getByText('Until').waitFor({ state: 'detached' });
  expect(complaints).toEqual([]);
});

it('pays journeys with points', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await openScreen('lumora?layoutId=lvq-pg-travelpoints-000');
  await heading('Travel with points').waitFor();
  await look('journeys');
  await tap(box(/Metro Transit/).first());
  await look('journey chosen');
  await press('Continue');
  await answer(/Metro Transit/);
  await fill({ 'Your points pay': '20.50' });
  await look('journey amount');
  await press('Save');
  await look('journey question');
  await press('Pay with points');
  await read('Your journeys are paid');
  await look('journey paid');
  // Here a hundred points pay one unit of money, not ten as above: 20.50 takes 2050.
  expect(card().points).toBe(24_800 - 2050);
  await press('Done');
  await heading('Travel with points').waitFor();
  expect(complaints).toEqual([]);
});

it('takes up an offer to pay with points, as soon as that can be done', async () => {
  await start({ signedOn: true });
  await open('?link=LUMORA_DASHBOARD');
  await row('Pay your purchases with points').waitFor();
  // Laid once the row is there, so that it meets the request which the tap sends. After "Done" the
  // same row has to work.
  bank.trouble('rewardsRedeem/rewardsInquiry', 'fault');
  await tap(row('Pay your purchases with points'));
  await read('Something went wrong');
  await look('offer failed');
  await press('Done');
  await tap(row('Pay your purchases with points'));
  await heading('Pay with points').waitFor();
  await press('Back');
  await read('Welcome back,');
  expect(unexpected(/rewardsInquiry/)).toEqual([]);
});
