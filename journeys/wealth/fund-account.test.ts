/** An investor has no account for the fund that he buys, and opens one on the way. */
import { expect, it } from 'vitest';
import { addMonths, today } from '#base/days';
import { fundAccountsOf, isLinked } from '#stand-ins/bank/books/fund-orders';
import { marketsOf } from '#stand-ins/bank/books/stocks';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  bank,
  button,
  fill,
  giveCodeByMessage,
  heading,
  lookAtBothSizes,
  openScreen,
  page,
  press,
  read,
  refuseRepeat,
  sent,
  start,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

/**
 * The fund travels as JSON inside the query, so its quotes, braces and commas have to be encoded.
 * The risk rating is fixed at 3 here, below the 4 that the first two tests give the investor.
 */
const addressOf = (fundCode: string) =>
  `mutual-fund/mac-200?entryPoint=FundSearch&selectedFund=${encodeURIComponent(
    JSON.stringify({ fundCode, isinCode: '', riskRating: '3' }),
  )}`;

/**
 * Walks from the fund's address to the page that opens an account, and stops there. It works only
 * for a relationship that has no fitting fund account yet; otherwise the last wait runs out. The
 * keys of `amounts` are the labels of the fields, so the caller decides between a single order, a
 * plan, or both.
 */
async function order(amounts: Readonly<Record<string, string>>, forWhom: string) {
  await openScreen(addressOf('BALN'));
  await page.getByRole('radio', { name: forWhom }).check();
  await press('Continue');
  await fill(amounts);
  await press('Continue');
  await title('Open a fund account').waitFor();
}

it('opens it once, says from where he pays, and goes on with the order', async () => {
  await start({ market: 'SG', customer: 'demo-overpaid' });
  const { books } = bank.customer('demo-overpaid');
  const [own] = books.relationships;
  // The profile is put into the books before the first page opens. Its end is counted from today,
  // so that it is still valid whenever the test runs.
  Object.assign(own, {
    riskProfile: { rating: 4, expiresOn: addMonths(today(), 6) },
    knowledge: ['fund'],
  });
  await order({ 'Amount to invest now': '500' }, own.title);
  await page.getByRole('switch', { name: 'Link an account in USD' }).check();
  await lookAtBothSizes('accounts');
  await tapRow(/^SGD account/);
  await lookAtBothSizes('choice');
  await tapRow(/^Savings/);
  // The trouble strikes one call and is then spent: the first opening fails, and the same button
  // works at the next try.
  bank.trouble('mutualFund/mutualFundAccountOpen', new Refusal('BUSY', ''));
  await press('Open the account');
  await giveCodeByMessage();
  await read("We couldn't open the account. Please try again.");
  // Planted only now, so that the account opens but the check of the order behind it fails. That
  // is what brings up the page on which the order waits.
  bank.trouble('mutualFund/orderPreprocess', new Refusal('BUSY', ''));
  // Two quick taps must lead to one opening. The count further down relies on it: one refused call
  // and one that succeeds make 2.
  await button('Open the account').dblclick();
  await giveCodeByMessage();
  await title('Your fund account is open').waitFor();
  await button('Go on with my order').waitFor();
  await lookAtBothSizes('order waits');
  await press('Go on with my order');
  await heading('Do you need special care?').waitFor();
  await answer('Go on with my order');
  await title('Check and confirm').waitFor();
  expect(sent('mutualFundAccountOpen')).toBe(2);
  // For shares, he opens an account of its own.
  expect(fundAccountsOf(books, own).map(marketsOf)).toEqual([[]]);
  const linked = [...books.accounts('current'), ...books.accounts('savings')].filter((one) =>
    isLinked(books, one),
  );
  // The SGD account was picked from the rows, the USD account came with the switch. The comparison
  // minds the order, which is that of the list above: current accounts first, then savings.
  expect(linked.map(({ name, currency }) => `${name} ${currency}`)).toEqual([
    'Savings Account SGD',
    'US Dollar Account USD',
  ]);
  // Going back from the check leads to the amounts. The pages that opened the account are no
  // longer on the way, so he can't open another by going back.
  await page.goBack();
  await title('How much do you invest?').waitFor();
  expect(unexpected(/REFUSED/)).toEqual([]);
});

it('opens one for funds from abroad, which holds no others', async () => {
  await start({ market: 'TH', customer: 'demo-overpaid' });
  const { books } = bank.customer('demo-overpaid');
  const [own] = books.relationships;
  Object.assign(own, {
    riskProfile: { rating: 4, expiresOn: addMonths(today(), 6) },
    knowledge: ['fund'],
  });
  await order({ 'Amount to invest now': '500' }, own.title);
  await read('USD account');
  await lookAtBothSizes('abroad');
  // With 'bare' the account is opened all the same, and the order goes on by itself to the
  // question about care.
  bank.trouble('mutualFund/mutualFundAccountOpen', 'bare');
  await press('Open the account');
  await giveCodeByMessage();
  await heading('Do you need special care?').waitFor();
  await answer('Go on with my order');
  await title('Check and confirm').waitFor();
  // One link is expected, in USD: unlike in the test before, he chose no account in the local
  // currency.
  const linked = books.accounts('current', 'savings').filter((one) => isLinked(books, one));
  expect(linked.map(({ currency }) => currency)).toEqual(['USD']);
  // The account opened above exists by now, so this second fund meets an account that doesn't fit,
  // and its row explains why.
  await openScreen(addressOf('SGIN'));
  await read(/can't hold this fund/);
  await tapRow(/can't hold this fund/);
  await heading("This account can't be used").waitFor();
  await lookAtBothSizes('other funds');
  await answer('Close');
  expect(unexpected()).toEqual([]);
});

/**
 * Brings the joint relationship to the point just before its account is opened, and leaves the
 * pressing to the test, which can plant its troubles first. As only a monthly amount is filled in,
 * the page speaks of savings plans.
 */
async function openForPlans() {
  await start({ market: 'HK', customer: 'demo-wealth' });
  const { books } = bank.customer('demo-wealth');
  const joint = books.relationships[1];
  if (!joint) throw new Error('He invests alone');
  await order({ 'Amount each month': '150' }, joint.title);
  await read(/open for savings plans/);
  return { books, joint };
}

it('is told where to look when nobody can say whether it is open', async () => {
  const { books, joint } = await openForPlans();
  await lookAtBothSizes('joint');
  // Has to be set before the button is pressed, as it decides how that very opening ends for him:
  // with no word on whether it went through.
  refuseRepeat('mutualFund/mutualFundAccountOpen');
  await press('Open the account');
  await giveCodeByMessage();
  await read("We don't know whether this went through");
  await lookAtBothSizes('where to look');
  await press('OK');
  await title('Open a fund account').waitFor({ state: 'hidden' });
  // The books hold one account although the app could not tell him so. That is why he is told
  // where to look, and the page with the button is gone.
  expect(fundAccountsOf(books, joint, true)).toHaveLength(1);
  expect(unexpected(/doubt/)).toEqual([]);
});

it('opens none a second time while the bank has yet to say which it is', async () => {
  const { books, joint } = await openForPlans();
  bank.trouble('mutualFund/mutualFundAccountOpen', 'bare');
  // The opening succeeds, but the list of accounts, asked for next, is refused. The order
  // therefore waits with an account that exists.
  bank.trouble('mutualFund/getRelationshipsAndAccounts', 'refusal');
  await press('Open the account');
  await giveCodeByMessage();
  await read("Your order couldn't be checked. Please try again.");
  await lookAtBothSizes('order waits for its account');
  await press('Go on with my order');
  await title('Check and confirm').waitFor();
  // Going on takes up the account that is there. A second one here would mean that the button had
  // repeated the opening.
  expect(fundAccountsOf(books, joint, true)).toHaveLength(1);
  expect(unexpected(/REFUSED/)).toEqual([]);
});
