/** Customers see what their cards have earned, and what they can have for it. */
import { afterEach, expect, it } from 'vitest';
import { takePoints } from '#stand-ins/bank/books/points';
import {
  bank,
  complaints,
  look,
  lookAtBothSizes,
  open,
  page,
  press,
  read,
  start,
  takeWay,
  title,
  turnTo,
} from '../support/journey';

afterEach(() => expect(complaints).toEqual([]));

it('shows points and what they buy', async () => {
  await start({ signedOn: true });
  await open();
  const card = bank
    .customer()
    .books.accounts('card')
    .find(({ points }) => points > 950);
  // The points go before the page is opened, so that it finds them gone. Were there no such card,
  // the read of "-950" would fail.
  if (card) takePoints(card, 950, 'Harbour Fuel');
  await takeWay('Your rewards');
  // The sum spans both cards: 24 800 and 3 150, less 950, make 27 000. The dot allows any
  // separator.
  await read(/27.000 points/);
  await read('-950');
  await lookAtBothSizes('points');
  bank.trouble('DravoRewards', 'refusal');
  await turnTo('What they buy');
  await page.getByRole('alert').filter({ visible: true }).first().waitFor();
  // Turning to the same tab again asks the bank once more.
  await turnTo('What they buy');
  await read(/Two seats at Starlight Cinema/);
  await look('what points buy');
  await press('Get vouchers');
  await title('Get vouchers').waitFor();
});
