/** A customer has his card paid by direct debit. */
import { expect, it } from 'vitest';
import { payerOf, repaymentOf } from '#stand-ins/bank/books/card-repayments';
import {
  bank,
  button,
  fill,
  giveCodeByMessage,
  homeSheet,
  lookAtBothSizes,
  open,
  page,
  passStepUp,
  press,
  read,
  row,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

/**
 * Gives the payer, the part and the limit as the books hold them, or undefined where the card has
 * no agreement. The payer's label is cut before the dots, so "Everyday Account ••" and what
 * follows becomes "Everyday Account".
 */
const agreedFor = (name: string) => {
  const card = bank
    .customer()
    .books.accounts('card')
    .find((one) => one.name === name);
  const agreed = card && repaymentOf(card).agreed;
  return agreed && [payerOf(agreed).split(' ••')[0], agreed.part, agreed.limit.toFixed(2)];
};

it('pays a card from an account here or at another bank, until he ends it', async () => {
  await start({ market: 'HK', customer: 'demo' });
  await open();
  await takeWay('Pay a card by direct debit');
  await read(/Let us collect/);
  await lookAtBothSizes('cards');
  // The name comes from the books, and the second card is looked up the same way further down, so
  // the two parts of the test don't touch the same card.
  const [card = ''] = bank
    .customer()
    .books.accounts('card')
    .map(({ name }) => name);
  await tapRow(new RegExp(card));
  await title('Pay by direct debit').waitFor();
  await tapRow(/^Payment plan/);
  await lookAtBothSizes('plans');
  await tapRow(/A percentage of the statement/);
  // A percentage plan is chosen but its number is still missing, so the form can't go on.
  expect(await button('Next').isDisabled()).toBe(true);
  // The percentage is good and the limit far too high, so it is the limit alone that keeps Next
  // shut.
  await fill({ Percentage: '25', 'The most for each statement': '99,999,999' });
  await read(/The most is HKD/);
  await lookAtBothSizes('too much');
  expect(await button('Next').isDisabled()).toBe(true);
  await fill({ 'The most for each statement': '1,234.50' });
  await press('Next');
  await read('25% of the statement');
  await lookAtBothSizes('review');
  await button('Confirm').dblclick();
  await giveCodeByMessage();
  await title('Your card is paid by direct debit').waitFor();
  await lookAtBothSizes('set up');
  // The double click on Confirm has sent one order.
  expect(sent('directDebitSetup')).toBe(1);
  // What was typed as 25 and 1,234.50 is kept as the number 25 and shown here as 1234.50.
  expect(agreedFor(card)).toEqual(['Everyday Account', 25, '1234.50']);
  await press('Done');
  await press('Back');
  await takeWay('Card statements');
  await tapRow(new RegExp(card));
  await tap(row(/HKD/));
  await read('We collect it from');
  await lookAtBothSizes('statement');
  await press('Close');
  await press('Back');
  await press('Back');

  await takeWay('Pay a card by direct debit');
  await tapRow(new RegExp(`${card}.*Active`));
  await lookAtBothSizes('detail');
  await press('Change');
  // A change starts from what was agreed, written as the customer typed it, and not from an empty
  // form.
  expect(await page.getByLabel('The most for each statement').inputValue()).toBe('1,234.50');
  await tapRow(/^Debit from/);
  await lookAtBothSizes('accounts');
  await tapRow(/^An account at another bank/);
  await tapRow(/^Bank/);
  await tapRow(/Tidewater Savings/);
  await fill({ 'Account number': '4081 7220-451' });
  await lookAtBothSizes('other bank');
  await press('Next');
  // Refused first, and Close leads back to where Confirm can be pressed again without new entries.
  bank.trouble('eddaServices/directDebitSetup', 'refusal');
  await press('Confirm');
  await passStepUp(title('Nothing has changed'));
  await press('Close');
  // This time the order is taken, but an account at another bank leaves it pending until that bank
  // agrees.
  bank.trouble('eddaServices/directDebitSetup', 'bare');
  await press('Confirm');
  await passStepUp(title('We are waiting for the other bank'));
  await lookAtBothSizes('pending');
  await press('Done');
  await tapRow(new RegExp(`${card}.*Pending`));
  await read(/has not agreed yet/);
  // count() doesn't wait, so the text is read first: on a page not yet drawn, 0 would prove
  // nothing.
  expect(await button('Delete').count()).toBe(0);
  await press('Back');

  const other =
    bank
      .customer()
      .books.accounts('card')
      .map(({ name }) => name)[1] ?? '';
  await tapRow(new RegExp(other));
  // Nothing is filled in for this card, so the form must be complete with what it proposes.
  await press('Next');
  await press('Confirm');
  await passStepUp(title('Your card is paid by direct debit'));
  await press('Done');
  await tapRow(new RegExp(`${other}.*Active`));
  await press('Delete');
  await lookAtBothSizes('delete');
  await press('Yes, delete');
  await passStepUp(title('The direct debit is deleted'));
  await lookAtBothSizes('deleted');
  // The agreement is gone from the books, not merely marked as ended.
  expect(agreedFor(other)).toBeUndefined();
  await press('Done');
  await press('Back');
  await homeSheet().waitFor();
  expect(unexpected(/refus|REFUS/)).toEqual([]);
});
