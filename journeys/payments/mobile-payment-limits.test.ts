/*
 * Sets a daily limit for transfers to mobile numbers: first with an amount that the form refuses,
 * then with one that the bank denies, and at last with success. What was typed survives the
 * denial, so the last try starts from the same amount. A customer who doesn't use BLIK only gets a
 * notice.
 */
import { expect, it } from 'vitest';
import {
  bank,
  button,
  dialog,
  fill,
  giveCodeByMessage,
  look,
  open,
  page,
  press,
  read,
  sent,
  start,
  takeWay,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

const update = 'UpdatePaymentOrderProcedureBlikTransactionCustomerLimit';

it('changes a BLIK limit, after the bank has said no', async () => {
  await start({ customer: 'demo' });
  await open();
  await button("Phone's home").waitFor();
  await takeWay('Change BLIK limits');
  await read('Everyday Account •••• 4021');
  await look('limits');
  await tapRow('Transfers in a day');

  await fill({ 'New limit': '100000,01' });
  // The range ends at 100 000, so one hundredth more is enough for the notice.
  await page.getByRole('alert').getByText('From RUB 100 to RUB 100 000').waitFor();
  expect(await button('Save').isDisabled()).toBe(true);
  await look('too much');
  await fill({ 'New limit': '45.500,50' });
  await press('Save');
  await read('RUB 45 500,50', dialog());
  await look('question');

  const [account] = bank.customer().books.accounts('current');
  // A locked account makes the bank deny the change; it is made active again before the second
  // try.
  account!.status = 'locked';
  await press('Confirm');
  await giveCodeByMessage();
  await read("This limit can't be changed now");
  await look('denied');
  account!.status = 'active';
  await press('Close');
  await press('Save');
  await button('Confirm').dblclick();
  await giveCodeByMessage();
  await read('From now on this is the most that you can send to mobile numbers in one day.');
  await look('changed');
  // The denied try and the successful one; the double click adds none.
  expect(sent(update)).toBe(2);
  await press('Done');
  await title('BLIK limits').waitFor();
  await read('RUB 45 500,50');
  expect(unexpected(/transactionDenied/)).toEqual([]);
});

it('is nothing for who does not use BLIK', async () => {
  await start({ customer: 'demo-cards' });
  await open();
  await takeWay('Change BLIK limits');
  await title("You don't use BLIK yet").waitFor();
  await look('not enrolled');
  await press('Close');
  await button("Phone's home").waitFor();
});
