/** A customer gets money from other banks, and pays what others ask of him. */
import { expect, it } from 'vitest';
import {
  bank,
  button,
  dialog,
  fill,
  giveCodeByMessage,
  lookAtBothSizes,
  open,
  page,
  passStepUp,
  press,
  pressPhoneBack,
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
 * Gives the balance that the bank keeps, not the one on the page. It is undefined when no account
 * has this name.
 */
function balanceOf(name: string) {
  const { books } = bank.customer();
  const account = books.accounts().find((one) => one.name === name);
  return account && Number(books.balance(account));
}

/**
 * Passes the step-up and then signs. Where the customer refuses instead, the steps are written
 * out.
 */
async function sign(): Promise<void> {
  await passStepUp(button('Sign'));
  await press('Sign');
}

it('adds an account at another bank, gets money from it, and removes it', async () => {
  await start({ market: 'MY', customer: 'demo', signingRule: 'Y' });
  await open();
  await takeWay('Get money from other banks');
  await title('Get money from other banks').waitFor();
  await lookAtBothSizes('payers');
  await tapRow(/How it works/);
  await read('Here at once');
  await lookAtBothSizes('how it works');
  await press('Close');

  await tapRow(/Add an account/);
  expect(await button('Next').isDisabled()).toBe(true);
  await tapRow(/^Bank/);
  await tapRow(/Market Street/);
  // The spaces are only for typing; the confirmation shows the number without them.
  await fill({ 'Account number': '6120 4455 901' });
  await lookAtBothSizes('new payer');
  await press('Next');
  await read('61204455901');
  await lookAtBothSizes('is it this account');
  // Two clicks must register the account only once, which the count of requests below shows.
  await button('Confirm').dblclick();
  await giveCodeByMessage();
  await read('Account added');
  await lookAtBothSizes('added');
  expect(sent('moneyPuller/registerPayer')).toBe(1);
  await press('Done');

  // Taken before the first pull, so that the end can be compared with what was there. The refused
  // signature in between must leave no trace: the balance grows by 1234.50 just once.
  const before = balanceOf('Everyday Account') ?? 0;
  await tapRow(/Market Street/);
  // One more than the 5000 that can be pulled.
  await fill({ Amount: '5001' });
  await read(/You can get up to MYR\s5,000.00/);
  expect(await button('Next').isDisabled()).toBe(true);
  // Typed with a point for the thousands and a comma for the decimals, and still understood as
  // 1,234.50.
  await fill({ Amount: '1.234,50' });
  await lookAtBothSizes('amount');
  await press('Next');
  await read('MYR 1,234.50');
  await lookAtBothSizes('recap');
  await press('Confirm');
  await passStepUp(button('Refuse'));
  await press('Refuse');
  await read(/You have not signed this/);
  await lookAtBothSizes('not signed');
  await press('Close');
  // The entries outlive the refused signature, so confirming again needs nothing new.
  await press('Confirm');
  await sign();
  await read('Your money is here');
  // There is more in the account than before.
  expect(await page.getByText('MYR 8,425.08').count()).toBe(0);
  await lookAtBothSizes('pulled');
  expect(balanceOf('Everyday Account')).toBe(before + 1234.5);
  await press('Done');

  await tapRow(/Remove an account/);
  await lookAtBothSizes('which to remove');
  // Only the first look is refused, so trying again in the same place gets through.
  bank.trouble('moneyPuller/getInstructionData', 'refusal');
  await tapRow(/Market Street/);
  await read("We can't show this account now");
  await lookAtBothSizes('not shown');
  await press('Try again');
  await title('Remove this account?').waitFor();
  await lookAtBothSizes('remove');
  await press('Remove');
  await passStepUp(page.getByText('Account removed').first());
  await press('Done');
  await title('Get money from other banks').waitFor();
  expect(await page.getByText('Market Street').count()).toBe(0);
  await press('Back');
  await read(/Welcome back/);
  expect(unexpected(/REFUSED|NOT_SIGNED/)).toEqual([]);
});

it('gets money by a number, and approves a request, once each', async () => {
  await start({ market: 'MY', customer: 'demo', signingRule: 'Y' });
  // The link opens the page at once, without the way through the menu.
  await open('?link=LUMORA_MONEYPULLER');
  const before = balanceOf('Everyday Account') ?? 0;
  await tapRow(/by mobile or ID number/);
  await fill({ Number: '12 345' });
  await press('Next');
  await read(/No bank knows this number/);
  await lookAtBothSizes('nobody');
  await press('ID card');
  await press('Choose from contacts');
  await read('Mira Novak');
  await lookAtBothSizes('contacts');
  await tapRow(/^Mira Novak/);
  await title('How much do you want to get?').waitFor();
  await read('Mira Novak');
  await fill({ Amount: '50' });
  await press('Next');
  // A reference and a purpose are both missing, and the button stays off until they are given.
  expect(await button('Confirm').isDisabled()).toBe(true);
  await fill({ Reference: 'Dinner' });
  await tapRow(/Purpose/);
  await lookAtBothSizes('purposes');
  await tapRow(/^Gift/);
  await lookAtBothSizes('recap by number');
  await press('Confirm');
  await sign();
  await read(/The payer has not agreed/);
  await lookAtBothSizes('payer says no');
  await press('Close');
  await press('Back');
  await press('Back');
  await press('Choose from contacts');
  await tapRow(/^Alma Berg/);
  await title('How much do you want to get?').waitFor();
  await read('Alma Berg');
  expect(await button('Next').isDisabled()).toBe(true);
  await fill({ Amount: '50' });
  await press('Next');
  await fill({ Reference: 'Dinner', 'Other details': 'Friday' });
  // Nobody but the customer says what the money is for.
  expect(await button('Confirm').isDisabled()).toBe(true);
  await tapRow(/Purpose/);
  await tapRow(/^Gift/);
  await press('Confirm');
  await sign();
  await read('Your money is here');
  await lookAtBothSizes('pulled by number');
  // Only the second pull counts: the payer who didn't agree has sent nothing.
  expect(balanceOf('Everyday Account')).toBe(before + 50);
  await pressPhoneBack();
  await title('Get money from other banks').waitFor();

  await tapRow(/Requests to approve/);
  await read('Waiting for your approval');
  await lookAtBothSizes('requests');
  await tapRow(/Kenanga Trading/);
  expect(await button('Approve and pay').isDisabled()).toBe(true);
  await tapRow(/Purpose/);
  await tapRow(/^Goods/);
  await lookAtBothSizes('request');
  // The payment is made but its answer gets lost. The request therefore has to be gone from the
  // list afterwards, so that it can't be approved a second time.
  bank.trouble('moneyPuller/approveConfirmMPApi', 'lost');
  await button('Approve and pay').dblclick();
  await sign();
  await read(/Look at your accounts first/);
  await lookAtBothSizes('nobody knows');
  // Closes the topmost notice by its last button, whatever that is called.
  await tap(dialog().last().getByRole('button').last());
  await tapRow(/Requests to approve/);
  await tapRow(/Jonas Lind/);
  expect(await page.getByText('Kenanga Trading').count()).toBe(0);
  expect(await page.getByLabel('Reference', { exact: true }).inputValue()).toBe('Dinner on Friday');
  await tapRow(/Purpose/);
  await tapRow(/^Gift/);
  await press('Approve and pay');
  await sign();
  await read('Paid');
  await lookAtBothSizes('approved');
  // One for each request; neither the double click nor the lost answer has led to another.
  expect(sent('moneyPuller/approveConfirmMPApi')).toBe(2);
  // Both requests are paid, 186.50 and 42, also the one whose answer was lost. The comparison is
  // to two decimals, because sums of such numbers needn't be exact in floating point.
  expect(balanceOf('Everyday Account')).toBeCloseTo(before + 50 - 186.5 - 42, 2);
  await press('Done');
  await read('Nothing to approve');
  await lookAtBothSizes('no requests');
});
