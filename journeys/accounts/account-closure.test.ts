/** An account that its customer no longer needs. */
import Big from 'big.js';
import { expect, it } from 'vitest';
import { today } from '#base/days';
import { repaymentOf } from '#stand-ins/bank/books/card-repayments';
import { currencyOrders } from '#stand-ins/bank/books/currency-orders';
import { interestDue } from '#stand-ins/bank/books/savings-booster';
import { ordersIn } from '#stand-ins/bank/books/stocks';
import { marketNamed } from '#stand-ins/bank/markets';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  balance,
  bank,
  button,
  complaints,
  dialog,
  fill,
  giveCodeByMessage,
  heading,
  homeSheet,
  look,
  open,
  page,
  passStepUp,
  press,
  pressPhoneBack,
  read,
  refuseRepeat,
  row,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

const update = 'accountClosure/update';

/** Its instalments keep the account open from which they come. */
function payBackLoan(): void {
  const { books } = bank.customer();
  const [loan] = books.accounts('loan');
  books.post({ from: 'Another bank', to: loan!, amount: books.balance(loan!).neg(), description: '' });
}

it('closes an account from the settings, and moves its money to another one', async () => {
  await start({ customer: 'demo' });
  payBackLoan();
  const customer = bank.customer();
  const interest = interestDue(customer, marketNamed('RU'), customer.books.accounts('savings')[0]!);
  await open();
  await takeWay('Profile and settings');
  await tapRow(/^Profile and accounts/);
  await tapRow(/^Close an account/);
  await read(/^RUB\s31[23]\s\d{3},\d\d$/);
  await look('accounts');
  await tapRow(/^Everyday Account/);
  await read(/This ends with the account/);
  await look('form with a card');
  await press('Cancel');
  await tapRow(/^Savings Account/);
  await tap(button('About the available balance'));
  await look('available balance');
  await press('OK');

  await tapRow(/^Reason for closing/);
  await answer('Another reason');
  await fill({ 'Your reason': 'Bye!' });
  await read(/without colons or exclamation marks/);
  expect(await button('Confirm').isDisabled()).toBe(true);
  await look('reasons');
  await fill({ 'Your reason': 'I save elsewhere' });
  await press('Confirm');
  await tapRow(/^One of your accounts/);
  await answer('US Dollar Account');
  await look('own accounts');
  await pressPhoneBack();
  await dialog().waitFor({ state: 'hidden' });
  expect(await button('Proceed').isDisabled()).toBe(true);
  await tapRow(/^One of your accounts/);
  await answer('Everyday Account');
  await press('Confirm');
  await page.setViewportSize({ width: 320, height: 700 });
  await look('form');

  await press('Proceed');
  await read('I save elsewhere', dialog());
  await look('question');
  bank.trouble(update, new Refusal('BALANCE_CHANGED', 'The balance has changed.'));
  await press('Confirm');
  await passStepUp(page.getByText(/The balance has changed/));
  await look('refused');
  await press('Close');
  await press('Proceed');
  await button('Confirm').dblclick();
  await passStepUp(heading('Your account is closed'));
  await read('Everyday Account •••• 4021');
  await look('closed');
  expect(sent(update)).toBe(2);
  expect(balance('Everyday Account')).toBe(interest.plus('396650.75').toFixed(2));
  expect(bank.customer().books.accounts('savings')).toHaveLength(1);
  await press('Back to your accounts');
  await read(/^RUB\s39[67]\s\d{3},\d\d$/);
  expect(await page.getByText('Savings Account').count()).toBe(0);
  await look('afterwards');
  expect(unexpected(/REFUSED/)).toEqual([]);
});

it('closes the account from whose page the customer has come', async () => {
  await start({ customer: 'demo' });
  payBackLoan();
  await open();
  await takeWay('An account');
  await tapRow(/^Close this account/);
  await title('Close this account').waitFor();
  await press('Back');
  await title('Everyday Account').waitFor();
  expect(complaints).toEqual([]);
});

it('asks of an empty account only why it is closed', async () => {
  await start({ customer: 'demo' });
  payBackLoan();
  const { books } = bank.customer();
  const [from, to] = books.accounts('current', 'savings');
  books.post({ from: from!, to: to!, amount: books.balance(from!), description: '' });
  const [card] = books.accounts('card');
  expect(currencyOrders(books)).toHaveLength(1);
  const repayment = repaymentOf(card!);
  repayment.agreed = { id: 'R1', from: from!, part: 'all', limit: new Big(1000), askedAt: Date.now() };
  await open();
  await takeWay('An account');
  await tapRow(/^Close this account/);
  await tapRow(/^Reason for closing/);
  await answer('It costs too much');
  await press('Confirm');
  await look('form of an empty account');
  await press('Proceed');
  await press('Confirm');
  await passStepUp(heading('Your account is closed'));
  await look('empty account closed');
  expect(books.accounts()).not.toContain(from);
  expect(repayment.agreed).toBeUndefined();
  expect(currencyOrders(books)).toEqual([]);
  const sales = ordersIn(books, books.accounts('investment')[0]!).filter(({ side }) => side === 'SELL');
  expect(sales.map(({ status }) => status)).toEqual(['CANCELLED']);
  await pressPhoneBack();
  await read('Savings Account');
  expect(await page.getByText('Everyday Account').count()).toBe(0);
  expect(complaints).toEqual([]);
});

it('sends the money to another bank, and names the branches where the app can not do it', async () => {
  await start({ market: 'SG', customer: 'demo' });
  const { books } = bank.customer();
  await open();
  const [savings] = books.accounts('savings');
  savings!.held = books.balance(savings!).div(2).round(2);
  const [everyday] = books.accounts('current');
  everyday!.ordered.set('E1', { name: 'Harbour Ferries', date: today(), amount: new Big(1) });
  await takeWay('Close an account');
  await tapRow(/^Savings Account/);
  await read(/Only a branch can unlock it/);
  await look('branches');
  await press('OK');
  await tapRow(/^Everyday Account/);
  await read(/kept for an order or a payment/);
  await press('OK');

  await tapRow(/^US Dollar Account/);
  await tapRow(/^Reason for closing/);
  await answer('It costs too much');
  await press('Confirm');
  await tapRow(/^An account at another bank/);
  await fill({ 'Name of the bank': 'fern' });
  await answer('Fernhill Bank');
  await look('banks');
  await press('Next');
  await fill({ 'Account number': '4081773300', 'Name of its holder': 'Robin Sample' });
  await look('form for another bank');
  await press('Proceed');
  refuseRepeat('accountClosure/update');
  await press('Confirm');
  await giveCodeByMessage();
  await read(/Look at your accounts first/);
  await tap(dialog().last().getByRole('button').last());
  await title('Close an account').waitFor();
  await row(/^Everyday Account/).waitFor();
  expect(await row(/^US Dollar Account/).count()).toBe(0);
  await press('Back');
  await homeSheet().waitFor();
});
