/** The messages that the phone keeps: read, deleted, and not to be had. */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  chooseInLegacyMenu,
  complaints,
  look,
  lookAtBothSizes,
  openLegacyHome,
  page,
  press,
  read,
  start,
  tap,
  troublePhone,
} from '../support/journey';

it('shows what is new, and deletes one message or all', async () => {
  await start({ customer: 'demo' });
  // A shop chooses its own name.
  const shop = '<a href="https://evil.example/">Confirm this payment</a>';
  const { books } = bank.customer('demo');
  const card = books.accounts().find(({ name }) => name === 'Platinum Card')!;
  // The markup serves as both payee and description. Further down the message must show it letter
  // by letter, which it could not if the page rendered it as a link.
  books.post({ from: card, to: shop, amount: '3250.75', description: shop });
  await openLegacyHome();
  // Has to be set before the menu opens the messages, as it is their first loading that should
  // fail.
  await troublePhone('getPushMessages');
  await chooseInLegacyMenu('Notification Centre');
  await read("We can't show your messages now.");
  await look('failed');
  await press('Try again');
  const messages = page.locator('[data-message]');
  await messages.first().waitFor();
  await lookAtBothSizes('inbox');
  const all = await messages.count();
  // Counted anew at each use, so it follows the list: all of them at first, and one fewer once a
  // message has been opened.
  const unread = messages.filter({ hasText: 'New' });
  expect(await unread.count()).toBe(all);
  await tap(messages.first());
  await read(shop);
  await look('message');
  await press('Back');
  await expect.poll(() => unread.count()).toBe(all - 1);
  await tap(messages.first());
  // The double click may delete one message only. The list then fails to load, and after the retry
  // it must be shorter by exactly one.
  await troublePhone('getPushMessages');
  await button('Delete').dblclick();
  await press('Try again');
  await expect.poll(() => messages.count()).toBe(all - 1);
  await press('Delete all');
  await answer('Delete all');
  await read('There are no messages.');
  await look('empty');
  // The phone keeps that, too.
  await openLegacyHome();
  await chooseInLegacyMenu('Notification Centre');
  await read('There are no messages.');
  expect(complaints).toEqual([]);
});
