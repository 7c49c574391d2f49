/*
 * Follows the statements from the settings screen for accounts, a card just opened and a closed
 * one. The books are changed before the screen opens, so its list already shows both cards. The
 * months fail once for the accounts, are empty for the new card, and for the closed one lead
 * through the one-time code to the document.
 */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  dialog,
  giveCodeByMessage,
  heading,
  look,
  openScreen,
  page,
  press,
  read,
  row,
  start,
  tap,
  title,
  unexpected,
} from '../support/journey';

it('shows the statements of accounts and of a closed card to whoever proves who he is', async () => {
  await start({ signedOn: true });
  const { books } = bank.customer();
  const cashback = books.accounts('card').find(({ name }) => name === 'Cashback Card');
  // Changes the record itself, which is what brings up the heading for closed cards.
  if (cashback) cashback.status = 'closed';
  books.openAccount({ kind: 'card', name: 'Fresh Card', currency: 'RUB' });

  await openScreen('postlogin/menu/settings100');
  await title('Settings').waitFor();
  await press('E-statements');
  await heading('Closed cards').waitFor();
  await look('accounts');

  bank.trouble('eStatements/dates', 'fault');
  await tap(row(/^Your accounts/));
  await read("We can't show this right now");
  await look('no dates');
  await answer('Close');

  await tap(row(/^Fresh Card/));
  await read('No statements yet');
  await answer('Close');

  await tap(row(/^Cashback Card/));
  const months = row(/^[A-Z][a-z]+ \d{4}$/);
  await months.first().waitFor();
  await look('months');
  // Who leaves the step-up sees nothing, and can try again.
  await tap(months.first());
  await heading('Enter your one-time code').waitFor();
  await answer(/^Close/);
  await tap(months.first());
  await giveCodeByMessage();
  const paper = dialog().getByRole('link');
  expect(await paper.getAttribute('href')).toMatch(/^data:application\/pdf;base64,JVBERi/);
  await answer('Close');

  await press('Back');
  await title('E-statements').waitFor();
  // Going forward returns to the months, whereas a reload there ends at the list.
  await page.goForward();
  await months.first().waitFor();
  await page.reload();
  await title('E-statements').waitFor();
  expect(unexpected(/500/)).toEqual([]);
});
