/** Points go to airlines and hotels, or become cash. The history tells of both. */
import { expect, it } from 'vitest';
import type { UserId } from '#stand-ins/bank/books/people';
import {
  balance,
  bank,
  button,
  complaints,
  field,
  fill,
  giveCodeByMessage,
  heading,
  look,
  lookAtBothSizes,
  open,
  openScreen,
  page,
  pick,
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
 * This gives the bank's own record, not a copy: points set on it count for the bank, and points
 * read from it later are up to date. A wrong name fails at once with a clear message instead of an
 * undefined value further on.
 */
const card = (name: string, userId?: UserId) => {
  const found = bank
    .customer(userId)
    .books.accounts('card')
    .find((one) => one.name === name);
  if (!found) throw new Error(`There is no ${name}`);
  return found;
};
const slider = () => page.getByRole('slider');

it('transfers points to an airline once, for a fee, and tells of it in the history', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Transfer points to partners');
  await read('24 800 points to spend');
  await lookAtBothSizes('transfer, introduction');
  await press("Let's go");

  await title('Your favourite airlines').waitFor();
  await lookAtBothSizes('transfer, partners');
  await tap(page.getByRole('tab', { name: 'Hotels' }));
  await read('Old Quay Circle');
  await look('transfer, hotels');
  await tap(page.getByRole('tab', { name: 'Airlines' }));
  await tapRow(/^Skerry Wings/);

  await title('Make a transfer').waitFor();
  expect(await button('Continue').isDisabled()).toBe(true);
  // A mile costs two points here, so 24 800 points buy 12 400 miles at most, and 13 000 is too
  // many.
  await fill({ 'Miles that you want': '13000' });
  await read('Please choose from 500 to 12 400.');
  // The space between thousands is accepted: 1 200 miles for 2 400 points.
  await fill({ 'Miles that you want': '1 200' });
  await read('2 400 points');
  await fill({ 'Membership number': 'SK-123456' });
  await read('A membership number has only letters and digits.');
  await lookAtBothSizes('transfer, wrong number');
  // Spaces in a membership number are allowed and dropped, while the hyphen above is refused. The
  // number comes back as SK1234567 further down.
  await fill({ 'Membership number': 'SK1 234 567' });
  // Because of this the number is filled in already at the next transfer.
  await tap(page.getByRole('switch', { name: 'Keep among my favourites' }));
  await look('transfer, details');
  // The Enter key has to do the same as "Continue".
  await field('Membership number').press('Enter');

  await title('Check your transfer').waitFor();
  await read('RUB 250,00');
  await lookAtBothSizes('transfer, review');
  // Taken before anything is sent, so that the fee can be measured at the end.
  const before = Number(balance('Platinum Card'));
  await press('Transfer now');
  await heading('Enter your one-time code').waitFor();
  await press('Close');
  // The code comes first and the transfer after it. Whoever closes the question for the code has
  // sent nothing.
  expect(sent('RewardsPointsTransferAdd')).toBe(0);
  bank.trouble('rewardsRedeem/RewardsPointsTransferAdd', 'refusal');
  await press('Transfer now');
  await giveCodeByMessage();
  await read("The transfer hasn't been made.");
  await press('Back');
  await press('Continue');
  await title('Check your transfer').waitFor();
  // The message belongs to the attempt that failed. Coming to the review anew must clear it.
  expect(await page.getByText("The transfer hasn't been made.").count()).toBe(0);
  await button('Transfer now').dblclick();
  await giveCodeByMessage();
  await title('Your transfer is on its way').waitFor();
  await read('22 400 points');
  await lookAtBothSizes('transfer, result');
  // The refused transfer and one from the double click. A third would move the miles twice.
  expect(sent('RewardsPointsTransferAdd')).toBe(2);
  expect(card('Platinum Card').points).toBe(22_400);
  // The fee of 250 is charged once, though two requests were sent. The comparison leaves room for
  // rounding of floating-point numbers.
  expect(Number(balance('Platinum Card'))).toBeCloseTo(before - 250);
  // The browser's Back must not return to the review of a transfer that is made. It leads to the
  // introduction, with the points that are left.
  await page.goBack();
  await read('22 400 points to spend');
  await press("Let's go");
  await read('SK1234567');

  await takeWay('Redemption history');
  await read('Transfer to Skerry Wings');
  await read('Skerry Airways, 1 200 miles');
  await lookAtBothSizes('history');
  expect(await page.getByText('A month of coffee').count()).toBe(2);
  // The failure must leave the list as it is. The second press then adds the third month of coffee
  // to the two already shown.
  bank.trouble('rewardsRedeem/redemptionHistory', 'fault');
  await press('Show more');
  await press('OK');
  await press('Show more');
  // Nothing else tells that the next entries have come, so the count is asked for until it fits.
  await expect.poll(() => page.getByText('A month of coffee').count()).toBe(3);
  await tap(page.getByText('Oldest first'));
  await read('Transfer to Larkspur Club');
  // Another order starts the list afresh from its first page. The transfer just made is the
  // newest, so it is no longer among the entries shown.
  expect(await page.getByText('Transfer to Skerry Wings').count()).toBe(0);
  await press('Back');
  expect(unexpected(/REFUSED|status of 500/)).toEqual([]);
});

it('converts points to cash on the card, and says what it can not do', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Convert points to cash');
  expect(await button('Convert now').isDisabled()).toBe(true);
  await lookAtBothSizes('cash');
  // 50 lies below the least amount of 100. The greatest is 2 480, as ten points make one rouble
  // and the card has 24 800.
  await fill({ 'Cash that you want': '50' });
  await read('Please choose from RUB 100,00 to RUB 2 480,00.');
  await slider().focus();
  // The End key takes the slider to its greatest value. The amount typed next has to replace it.
  await page.keyboard.press('End');
  await read('0 points', page.getByRole('status'));
  // A point between thousands and a comma before the decimals are understood: 1 200 roubles, or 12
  // 000 points.
  await fill({ 'Cash that you want': '1.200,00' });
  await read('12 000 points');
  await look('cash, amount');

  const before = Number(balance('Platinum Card'));
  bank.trouble('rewardsRedeem/selectAndCreditRedemption', 'refusal');
  await press('Convert now');
  await giveCodeByMessage();
  await title("Your points haven't been converted").waitFor();
  await lookAtBothSizes('cash, turned down');
  await press('Back to your points');
  // The page keeps the amount after the refusal: 24 800 less the 12 000 chosen leaves 12 800. He
  // can press again without typing.
  await read('12 800 points');
  await press('Convert now');
  await giveCodeByMessage();
  await title('RUB 1 200,00 is yours').waitFor();
  await lookAtBothSizes('cash, result');
  expect(card('Platinum Card').points).toBe(12_800);
  // The cash goes to the card itself, so its balance rises by the whole 1 200. The refused attempt
  // has added nothing.
  expect(Number(balance('Platinum Card'))).toBeCloseTo(before + 1200);
  await page.goBack();
  await takeWay('Convert points to cash');
  await read('12 800 points to spend');

  await fill({ 'Cash that you want': '100' });
  // The bank does its work here, but its answer never arrives.
  bank.trouble('rewardsRedeem/selectAndCreditRedemption', 'lost');
  await press('Convert now');
  await giveCodeByMessage();
  // The app may say so on a page or in an alert. Should both be there, the first is enough, since
  // Playwright refuses to wait for two at once.
  await heading("We don't know").or(page.getByRole('alertdialog')).first().waitFor();
  await look('cash, nobody knows');
  // The bank has taken 1000 points for 100 roubles. The app must therefore not claim that nothing
  // happened.
  expect(card('Platinum Card').points).toBe(11_800);
  expect(unexpected(/REFUSED|ERR_|no answer/)).toEqual([]);
});

it('takes a typed amount where a card has no slider, and says what is left by now', async () => {
  await start({ signedOn: true });
  const cashback = card('Cashback Card');
  // It has the most to spend, until the bank refuses.
  card('Platinum Card').points = 2500;
  // The address names no card, so the page opens with the one that has the most to spend: 3 150
  // points against 2500.
  await openScreen('convert-to-cash/convert-to-cash-600');
  await fill({ 'Cash that you want': '300' });
  await read('3 000 points', page.getByRole('status'));
  expect(await slider().isDisabled()).toBe(true);
  await lookAtBothSizes('cash, typed');
  // The points go while the page still counts on 3 150. The 300 roubles typed need 3000, so the
  // bank has to refuse, and the page must then show what is left.
  cashback.points = 2000;
  await press('Convert now');
  await giveCodeByMessage();
  await read('Your card has too few points for this by now.');
  await read('2 000 points to spend');
  // 200 roubles take exactly the 2000 points that remain, so the card ends at 0.
  await fill({ 'Cash that you want': '200' });
  await press('Convert now');
  await giveCodeByMessage();
  await title('RUB 200,00 is yours').waitFor();
  await press('Done');
  expect(cashback.points).toBe(0);
  expect(unexpected(/NOT_ENOUGH_POINTS/)).toEqual([]);
});

it("shows the history of the card whose points have become cash, also after the phone's own screens", async () => {
  await start({ market: 'SG', signedOn: true });
  await open();
  await takeWay('Convert points to cash');
  await pick(/^Card/, /^Cashback Card/);
  await fill({ 'Cash that you want': '20' });
  await press('Convert now');
  await giveCodeByMessage();
  await press('Done');
  // The way there leaves the app's page and passes through the phone's own screens. The history
  // must still open on the Cashback Card, without a new choice.
  await takeWay('Redemption history');
  await read('Points converted to cash');
  await pick(/^Card/, /^Platinum Card/);
  await read('Two seats');
  expect(complaints).toEqual([]);
});

it('tells who has earned too little, and leads miles to airlines only', async () => {
  await start({ customer: 'demo-overpaid' });
  // The id comes from the books, so that the addresses below name this very card.
  const id = card('Voyager Card', 'demo-overpaid').id;
  await openScreen(`convert-to-cash/convert-to-cash-600?cardId=${id}`);
  await read('920 miles to spend');
  await look('cash, too little');
  await openScreen(`redemption-history/redemption-history-100?cardId=${id}`);
  await read('Nothing redeemed yet');
  await look('history, empty');
  await openScreen(`points-transfer/points-transfer-050?cardId=${id}`);
  await press("Let's go");
  await title('All airlines').waitFor();
  // Miles go to airlines alone, so there is nothing to choose between and no tabs are shown. The
  // title has to be awaited first, as a count doesn't wait.
  expect(await page.getByRole('tab').count()).toBe(0);
  await tapRow(/^Larkspur Club/);
  await fill({ 'Miles that you want': '500', 'Membership number': 'LC12345678' });
  await press('Continue');
  await press('Transfer now');
  await giveCodeByMessage();
  // This card gives mile for mile: 920 less 500 leaves 420.
  await read('420 miles');
  await press('Done');
  await read('Available credit');
  expect(complaints).toEqual([]);
});
