/** A customer puts money that he doesn't need at once into the money market. */
import Big from 'big.js';
import { expect, it } from 'vitest';
import { addMonths, dayNumberOf, showDay, today } from '#base/days';
import { fundAccountsOf, fundOrdersIn, plansIn } from '#stand-ins/bank/books/fund-orders';
import { investorAnswersOf, rate } from '#stand-ins/bank/books/suitability';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  bank,
  button,
  complaints,
  dialog,
  field,
  fill,
  giveCodeByMessage,
  heading,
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
  turnTo,
  unexpected,
} from '../support/journey';

const userId = 'demo-wealth';

/**
 * Takes the first relationship as his own and the first fund account in it, straight from the
 * bank's books. It throws when there is no account, so that the tests can use the result without
 * checking. They call it after start, and change the books through what it returns while the app
 * is open.
 */
function investor() {
  const customer = bank.customer(userId);
  const { books } = customer;
  const [own] = books.relationships;
  const [account] = fundAccountsOf(books, own);
  if (!account) throw new Error('He has no fund account');
  return { customer, books, own, account };
}

async function declare() {
  await page.getByRole('checkbox', { name: /^I('ll| have) read/ }).check();
  await page.getByRole('checkbox', { name: /^I understand/ }).check();
}

it('finds out what his money could earn, and moves some to where a fund is paid from', async () => {
  await start({ customer: userId });
  const { books, account } = investor();
  await open();
  await takeWay('Money market funds');
  await tapRow(/^How much could your money earn/);
  await title('What your money could earn').waitFor();
  await lookAtBothSizes('calculator');
  await fill({ 'Return a year': '12' });
  await read('Please enter a return of up to 10%.');
  expect(await button('Calculate').isEnabled()).toBe(false);
  await press('Help me find the amounts');
  await fill({ 'Your income a month': '5000', 'Your expenses a month': '3000' });
  // 5000 of income less 3000 of expenses leaves 2000. The same 2000 turns up later as the amount
  // each month, without his typing it again.
  await read('USD 2 000,00', dialog());
  await lookAtBothSizes('how much');
  await press('Use these amounts');
  await fill({ 'Invested now': '1500', 'Return a year': '4' });
  // The trouble meets one request only: nothing is put right at the bank before 'Try again', and
  // the journey goes on from there.
  bank.trouble('mmf/futureValuesCalculation', 'fault');
  await press('Calculate');
  await read("This can't be calculated at present.");
  await press('Try again');
  await press('Choose a fund');
  await tapRow(/^All investment funds/);
  await title('Fund explorer').waitFor();
  await press('Back');
  await tapRow(/^How much could your money earn/);
  // He has been to the fund explorer and back, and his 1500 must still be there. The dot takes
  // whichever single character groups the thousands: '1 500' and '1,500' match, '1500' doesn't.
  expect(await field('Invested now').inputValue()).toMatch(/^1.500$/);
  await press('Choose a fund');
  await turnTo('Settles sooner');
  await lookAtBothSizes('funds');
  await tapRow(/^Questions and answers/);
  await tap(page.getByText('What does settlement mean?'));
  await lookAtBothSizes('questions');
  await press('Close');
  await fill({ 'Name of a fund': 'us dollar' });
  expect(await row(/^Hong Kong Dollar/).count()).toBe(0);
  await tapRow(/^US Dollar Money Market Fund/);
  await press('Select fund');
  await title('Buy a fund').waitFor();
  await press('Continue');

  await title('How much do you invest?').waitFor();
  await lookAtBothSizes('amounts');
  expect(await field('Amount each month').inputValue()).toMatch(/^2.000$/);
  await turnTo('Now');
  await press('Continue');
  await title('Check and confirm').waitFor();
  await declare();
  const to = books.accounts('savings').find(({ currency }) => currency === 'USD');
  if (!to) throw new Error('He has no dollars');
  // The first confirmation meets this refusal, once the code has been given. The account to be
  // filled is looked up beforehand, as the money arrives in the middle of the journey.
  bank.trouble('mutualFund/orderConfirm', new Refusal('accountsWithInsufficientFunds', ''));
  await press('Confirm the order');
  await giveCodeByMessage();
  await heading("There isn't enough money").waitFor();
  await lookAtBothSizes('low funds');
  await press('Move money into this account');
  await title('Transfer money').waitFor();
  // He comes back twice. The first time nothing has been paid in, and the page must still say so;
  // the second time 100 have been posted while he was on the transfer screen, and the page must
  // have noticed.
  await press('Back');
  await heading("There isn't enough money").waitFor();
  await press('Move money into this account');
  await title('Transfer money').waitFor();
  books.post({ from: 'Another bank', to, amount: 100, description: 'For his funds' });
  await press('Back');
  await read('There is enough money now');
  await lookAtBothSizes('enough funds');
  await press('Back to your order');
  await declare();
  await press('Confirm the order');
  await giveCodeByMessage();
  await title('Your order is placed').waitFor();
  const [order] = fundOrdersIn(books, account);
  expect([order?.fund.code, order?.amount.toFixed()]).toEqual(['USMM', '1500']);
  expect(plansIn(books, account)).toHaveLength(1);
  await press('Questions about funds');
  await read('What is a savings plan?');
  await lookAtBothSizes('questions after the order');
  // Leaves out the complaints that the two troubles above were bound to cause; whatever else is
  // left makes the test fail.
  expect(unexpected(/accountsWithInsufficientFunds|futureValuesCalculation/)).toEqual([]);
});

it('saves for something large, though he needs his money soon', async () => {
  await start({ market: 'SG', customer: userId });
  const { customer, books, own, account } = investor();
  const answers = investorAnswersOf(customer, own, 1);
  if (!answers) throw new Error('He has no risk profile');
  // HORIZON becomes YEAR and his other answers stay as they were. This is what brings up the
  // warning, when he confirms, that he needs his money soon.
  rate(own, { ...answers, choices: { ...answers.choices, HORIZON: 'YEAR' } });
  await open();
  await takeWay('Put your cash to work');
  await heading('A calm place for your money').waitFor();
  await lookAtBothSizes('introduction');
  await tapRow('How much can you invest?');
  await fill({ 'Your income a month': '5000', 'Your expenses a month': '3000' });
  await lookAtBothSizes('how much page');
  await press('Use these amounts');
  await press('Calculate');
  await read(/^SGD\s67/);
  await lookAtBothSizes('cash');
  await press('Back');
  await press('Back');
  await tapRow('Be ready for emergencies');
  // 9,000 is three times the 3000 of monthly expenses that he gave earlier; he isn't asked for
  // them again.
  await read('SGD 9,000.00');
  await lookAtBothSizes('emergency');
  await press('Back');
  await tapRow('Save for something large');
  await fill({ 'How much you need': '12000' });
  await tapRow('When you need it');
  // Three months ahead, so the 12000 come to 4000 a month: 12000 / 3. That figure is read on the
  // page, and again in the plan at the end.
  const targetDay = addMonths(today(), 3);
  await lookAtBothSizes('day');
  await press(showDay(targetDay, 'D MMMM YYYY'));
  await press('Set');
  await read('SGD 4,000.00');
  await lookAtBothSizes('large purchase');
  await press('Choose a fund');
  await title('Choose a fund').waitFor();
  await lookAtBothSizes('search page');
  await tapRow(/^Singapore Dollar Money Market Fund/);
  await tapRow('When is it settled?');
  await lookAtBothSizes('settlement');
  await answer('Back');
  await lookAtBothSizes('fund');
  await press('Buy this fund');

  await title('Buy a fund').waitFor();
  await press('Back');
  await tapRow(/^Singapore Dollar Money Market Fund/);
  await press('Buy this fund');
  await title('Buy a fund').waitFor();
  await page.getByRole('radio').first().check();
  await press('Continue');
  // No plan buys on the last days of a month.
  const lastDebit = dayNumberOf(targetDay) > 28 ? `${targetDay.slice(0, 8)}28` : targetDay;
  // The first eight characters of the day are year and month with their hyphens, so a goal on the
  // 31st gives the 28th of the same month. Without this the test would fail when it runs near the
  // end of some months.
  await read(`You will have it on ${showDay(lastDebit)}.`);
  await lookAtBothSizes('goal');
  await tapRow(/^Last payment/);
  await lookAtBothSizes('last payment');
  await press('Close');
  // Takes the end off the plan, which is why endsOn must be undefined in the books.
  await press('Pay until I stop it');
  await turnTo('Both');
  await fill({ 'Amount to invest now': '100' });
  await press('Continue');
  await title('Check and confirm').waitFor();
  await lookAtBothSizes('review');
  await declare();
  await press('Confirm the order');
  await heading('You need your money soon').waitFor();
  await lookAtBothSizes('warning');
  await answer('Confirm the order');
  await heading('Your order waits').waitFor();
  // Two warnings have come by now, and nothing may have been sent to the bank until he has agreed
  // to both. So this count has to stand before his next answer.
  expect(sent('mutualFund/orderConfirm')).toBe(0);
  await answer('Confirm the order');
  await answer('Done');
  await giveCodeByMessage();
  await title('Your order is placed').waitFor();
  const [plan] = plansIn(books, account);
  expect([plan?.fund.code, plan?.amount.toFixed(), plan?.endsOn]).toEqual(['SGMM', '4000', undefined]);
  expect(fundOrdersIn(books, account)[0]?.status).toBe('PENDING');
  expect(complaints).toEqual([]);
});

it('is led there where no portfolio is careful enough, and by way of a risk profile', async () => {
  await start({ customer: userId });
  const { books, own } = investor();
  // Rating 1 is too careful for the model portfolios, and the expiry lies ahead so that the
  // profile still counts.
  own.riskProfile = { rating: 1, expiresOn: addMonths(today(), 6) };
  await open();
  await takeWay('Model portfolios');
  await press('Show my portfolio');
  await tapRow(new RegExp(`^${own.title}(?! and)`));
  await heading('No portfolio suits you').waitFor();
  await lookAtBothSizes('no portfolio');
  // The profile goes only now, since the page before needed rating 1. It is taken from each
  // relationship, so that none is left with which he could invest.
  for (const one of books.relationships) one.riskProfile = undefined;
  await answer('Money market funds');
  await read('To invest, please tell us first how much risk suits you.');
  await lookAtBothSizes('no profile');
  await press('Complete your risk profile');
  await giveCodeByMessage();
  await title('Your risk profile').waitFor();
  await press('Back');
  await title('Money market funds').waitFor();
  expect(complaints).toEqual([]);
});

it('sells a part at once, and the large rest on the next dealing day', async () => {
  await start({ customer: userId });
  const { books, account } = investor();
  const cash = books.accounts('savings').find(({ currency }) => currency === 'USD');
  if (!cash) throw new Error('He has no dollars');
  // What he has paid for them is beside the point.
  books.trade({ side: 'buy', code: 'USMM', quantity: new Big(6000), account, cash, amount: new Big(1) });
  await open();
  await takeWay('Sell money market funds');
  await fill({ 'Amount to sell': '1' });
  await read('Please sell USD 1,04 or more, or all of it.');
  // Of the 6000 units 5900 are left for the last sale, so 1031 take 100 of them, at 10.31 each.
  await fill({ 'Amount to sell': '1031' });
  await read(/^Your money comes on the day of the sale/);
  await lookAtBothSizes('sell');
  await press('Continue');
  await title('Check your sale').waitFor();
  await press('Back');
  await press('Continue');
  await title('Check your sale').waitFor();
  // Taken right before the sale, so that the difference is what the sale alone brought in: 1031,
  // with nothing kept back.
  const before = books.balance(cash);
  await press('Sell now');
  await giveCodeByMessage();
  await title('Your units are sold').waitFor();
  await lookAtBothSizes('sold');
  expect(books.balance(cash).minus(before).toFixed()).toBe('1031');
  await press('Done');
  await heading('Jordan Ashby').waitFor();

  await openScreen('mutual-fund-sell/coffrel-sell-200');
  await turnTo('All of it');
  await read(/^Your money comes after the fund's next dealing day/);
  await lookAtBothSizes('sell all');
  // Refused at the step before the check page, so he stays where he is; a second press goes
  // through with no change at the bank.
  bank.trouble('mutualFund/sellPreprocess', new Refusal('BUSY', ''));
  await press('Continue');
  await read("We can't sell this fund now. Please try again later.");
  await press('Continue');
  await title('Check your sale').waitFor();
  await press('Sell now');
  await answer('Sell then');
  await giveCodeByMessage();
  await title('Your order is placed').waitFor();
  const [order] = fundOrdersIn(books, account);
  expect([order?.status, order?.units.toFixed()]).toEqual(['PENDING', '5900']);
  expect(unexpected(/BUSY|sellPreprocess/)).toEqual([]);
});
