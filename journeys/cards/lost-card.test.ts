/** A debit card is lost, and a new one ordered. */
import { expect, it } from 'vitest';
import {
  bank,
  button,
  dialog,
  giveCodeByMessage,
  homeSheet,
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

const service = 'tw_report_lost/ktro_common_noForm';

it('blocks a lost card for good, and signs the customer off', async () => {
  await start({ market: 'HK', customer: 'demo-services' });
  const { books } = bank.customer('demo-services');
  // Held from the start, because a closed card drops out of debitCards. The card tapped below is
  // the second one: other gets closed, and lost stays.
  const [lost, other] = books.debitCards;
  await open();
  await takeWay('Report a lost debit card');
  await read('Which debit card is lost or stolen?');
  await read(/If it isn't here, please call us now/);
  await look('cards');
  await tapRow('ATM Card');
  await read("You can't undo this", dialog());
  await look('question');

  await press('Block this card');
  await dialog().getByRole('heading', { name: 'Enter your one-time code' }).waitFor();
  await look('code');
  // The list of cards comes from the same service, so a trouble set before the list had loaded
  // would hit that and not the block.
  bank.trouble(service, 'refusal');
  await giveCodeByMessage();
  await title('Your card is not blocked').waitFor();
  await look('refused');
  expect(books.debitCards).toHaveLength(2);
  await press('Try again');

  await tapRow('ATM Card');
  // The double click must block once: two tries, each with a list and a block, make the 4 requests
  // counted below.
  await button('Block this card').dblclick();
  await giveCodeByMessage();
  await title('Your card is blocked').waitFor();
  await look('blocked');
  // Each try begins with the list of his cards.
  expect(sent(service)).toBe(4);
  expect(books.debitCards).toEqual([lost]);
  expect(other?.status).toBe('closed');

  await press('Sign off');
  await button('Sign on').waitFor();
  expect(unexpected()).toEqual([]);
});

it('orders a debit card for the account that has none', async () => {
  await start({ market: 'HK', customer: 'demo-accounts' });
  const { books } = bank.customer('demo-accounts');
  await open('?link=LUMORA_DEBITCARD');
  await title("You can't apply for a debit card now").waitFor();
  await look('nothing to apply for');
  await press('Close');

  // While he has a card he can't apply. Closed here, it leaves the account without one.
  books.debitCards[0]!.status = 'closed';
  await takeWay('Apply for a debit card');
  await read('Everyday Account');
  expect(await button('Apply').isDisabled()).toBe(true);
  await page.getByRole('checkbox').check();
  await look('application');
  bank.trouble('apply_debit_card/ktro_common_noForm', 'refusal');
  await press('Apply');
  await title('We have not ordered a card').waitFor();
  await look('no card');
  await press('Close');
  // The tick outlives the refusal, so 'Apply' works without another.
  await button('Apply').dblclick();
  await title('Your debit card is on its way').waitFor();
  await look('on its way');
  // One new card, waiting to be activated, in spite of the double click; the closed one is no
  // longer listed.
  expect(books.debitCards.map(({ status }) => status)).toEqual(['inactive']);
  await press('Done');
  await homeSheet().waitFor();
  expect(unexpected()).toEqual([]);
});
