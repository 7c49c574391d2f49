/** Who has no securities account opens one on the way to his first share, and trades with it. */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  fill,
  giveCodeByMessage,
  look,
  lookAtBothSizes,
  open,
  pick,
  press,
  read,
  sent,
  start,
  takeWay,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

const order = 'ebrokerage/openTradingAccount';

async function sayWhoInvests(): Promise<void> {
  await title('You as an investor').waitFor();
  await pick('What do you invest for?', 'Growth over many years');
  await pick('Your experience with investments', 'Up to two years');
  await pick('Which of these do you know?', 'Shares', 'Bonds', 'Done');
  await pick('How do you know them?', 'I have taken a course');
  await pick('Your income in a year', /^Up to/);
}

it('opens an account for shares, with which the customer trades', async () => {
  await start({ customer: 'demo-accounts' });
  await open();
  await takeWay('Trade in shares');
  await read('To trade in shares you need a securities account.');
  await look('no account');
  await press('Open one');
  await title('Open a securities account').waitFor();
  await lookAtBothSizes('markets');
  await tapRow(/Hong Kong/);
  await tapRow(/United States/);
  await press('Yes');
  await answer('Change my answer');
  expect(await button('Next').isDisabled()).toBe(true);
  await press('No');
  await press('Next');
  await sayWhoInvests();
  await lookAtBothSizes('investor');
  await press('Next');
  await title('Is everything right?').waitFor();
  await tapRow(/^United States/);
  await look('payers');
  await answer(/Everyday Account/);
  await lookAtBothSizes('review');
  bank.trouble(order, 'refusal');
  await press('Submit');
  await giveCodeByMessage();
  await title('Your securities account is not open yet').waitFor();
  await press('Close');
  await button('Submit').dblclick();
  await giveCodeByMessage();
  await title('Your securities account is open').waitFor();
  await lookAtBothSizes('opened');
  expect(bank.customer().books.accounts('investment')).toHaveLength(1);
  expect(sent(order)).toBe(2);
  await press('Trade now');
  await title('Trade now').waitFor();
  await look('trading');
  expect(unexpected(/refus/i)).toEqual([]);
});

it('has people look at the application of whoever works for a dealer', async () => {
  await start({ market: 'HK', customer: 'demo-accounts' });
  await open();
  await takeWay('Open a securities account');
  await tapRow(/Singapore/);
  await press('Yes');
  await answer('I understand');
  await fill({ 'Name of the company': 'Sample Brokers' });
  await press('Next');
  await sayWhoInvests();
  await press('Next');
  await press('Submit');
  await giveCodeByMessage();
  await title('We are looking at your application').waitFor();
  await look('looked at');
  await press('Done');
  await takeWay('Open a securities account');
  await read(/still looking at your application/);
});
