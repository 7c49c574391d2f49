import { expect, it } from 'vitest';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  bank,
  button,
  fill,
  giveCodeByMessage,
  heading,
  holdUp,
  lookAtBothSizes,
  open,
  page,
  press,
  read,
  sent,
  start,
  takeWay,
  unexpected,
} from '../support/journey';

/**
 * Gives the signed amounts booked against this counterpart on current and savings accounts.
 * Comparing the whole list checks the amount and the number of withdrawals at once, so a second
 * booking fails the test too.
 */
const taken = () => {
  const { books } = bank.customer();
  return books.accounts('current', 'savings').flatMap((account) =>
    books
      .postings(account)
      .filter(({ counterpart }) => counterpart === '18 Harbour Road')
      .map(({ amount }) => amount.toFixed(2)),
  );
};

it('gets cash from a machine, in notes that it has', async () => {
  await start({ market: 'HK', customer: 'demo' });
  await open();
  await takeWay('Cash without a card');
  expect(await button('Scan the machine').isDisabled()).toBe(true);
  // Zero counts as no amount: the button stays disabled, as it is for an empty field.
  await fill({ Amount: '0' });
  expect(await button('Scan the machine').isDisabled()).toBe(true);
  await fill({ Amount: '99,999,900' });
  await read('This is more than you have available in this account.');
  // The balance is checked while typing, but the daily limit shows up only after the press, so
  // 20,000 still gets as far as the button.
  await fill({ Amount: '20,000' });
  await press('Scan the machine');
  await read(/more than your daily limit allows/);
  await press('Close');
  // With notes of 100 and 500, 1,250 leaves 50 over, while 1,000 can be paid out.
  await fill({ Amount: '1,250' });
  await lookAtBothSizes('amount');
  await press('Scan the machine');
  await answer('The café on the corner');
  await read(/not the code of a cash machine/);
  await lookAtBothSizes('no machine');
  await press('Close');
  await press('Scan the machine');
  await answer('A cash machine');
  await read("This machine can't make up the amount from its notes.");
  await read('100 · 500');
  expect(await button('HKD 3,000.00 not from this machine').isDisabled()).toBe(true);
  await lookAtBothSizes('other notes');

  await press('HKD 1,000.00');
  await press('Withdraw HKD 1,000.00');
  await heading('Enter your one-time code').waitFor();
  // Closing the question for the code must not lose the agreed amount. The count of preprocess
  // requests is kept here, to show later that the second attempt asks for no new agreement.
  await page.keyboard.press('Escape');
  const asked = sent('qrCash/preprocess');
  // The hold has to be in place before the button is pressed, so that the amount can be changed
  // while the withdrawal is still unanswered.
  const { isUnderWay, letThrough } = await holdUp('**/qrCash/withdraw*');
  await button('Withdraw HKD 1,000.00').dblclick();
  await giveCodeByMessage();
  await isUnderWay;
  // What he types now is not what the machine pays out.
  await fill({ Amount: '500' });
  letThrough();
  await heading('Please take your cash').waitFor();
  await read(/withdrawn HKD\s1,000\.00/);
  await lookAtBothSizes('paid out');
  // The bank had agreed to this amount before the customer closed its question.
  expect(sent('qrCash/preprocess')).toBe(asked);
  expect(sent('qrCash/withdraw')).toBe(1);
  // One entry of 1,000.00 shows that neither the double click nor the 500 typed meanwhile reached
  // the books.
  expect(taken()).toEqual(['-1000.00']);
  await press('Done');
  expect(unexpected(/REFUSED/)).toEqual([]);
});

it('leads from scan and pay to cash, and says when nobody knows whether it was paid out', async () => {
  await start({ market: 'HK', customer: 'demo' });
  await open();
  await takeWay('Scan and pay');
  await press('Agree and switch on');
  await giveCodeByMessage();
  await press('Scan now');
  await answer('A cash machine');
  await read('100 · 500');
  await press('HKD 500.00');
  // The bank's own words are shown for this refusal, and the customer can press the same button
  // again after closing them.
  bank.trouble('qrCash/withdraw', new Refusal('NO_NOTES', 'Others were faster.'));
  await press('Withdraw HKD 500.00');
  await giveCodeByMessage();
  await read('Others were faster.');
  await press('Close');
  bank.trouble('qrCash/withdraw', 'lost');
  await press('Withdraw HKD 500.00');
  await giveCodeByMessage();
  await read("We don't know whether this went through");
  await press('OK');
  await read("Phone's home");
  // Two attempts leave one entry: the refused one booked nothing, and the one whose answer was
  // lost was booked all the same. That is why the screen may not call it failed.
  expect(taken()).toEqual(['-500.00']);
});
