/** Debit cards that have come by post are taken into use, each with a PIN of the customer's own. */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  changeContainerRules,
  field,
  fill,
  giveCodeByMessage,
  heading,
  look,
  open,
  page,
  press,
  read,
  row,
  sent,
  start,
  takeWay,
  tap,
  title,
  troublePhone,
  unexpected,
  wholeDocument,
} from '../support/journey';
import { findInMemory } from '../support/memory';

const newCards = () => bank.customer('demo-new-debit').books.debitCards.slice(1);

it('activates a card by its security code, with a PIN that is not easy to guess', async () => {
  await start({ customer: 'demo-new-debit' });
  await open();
  await takeWay('Cards and accounts');
  await tap(row(/^Debit Card.*To be activated/));
  await tap(row('Card details'));
  await press('Activate the card');
  await title('Activate debit card').waitFor();
  expect(await button('Continue').isDisabled()).toBe(true);
  await fill({ 'Security code': '321' });
  await press('Continue');
  await read('Information not recognized.');
  expect(await field('Security code').inputValue()).toBe('');
  await look('a wrong code');
  await fill({ 'Security code': '123' });
  await field('Security code').press('Enter');

  await title('Choose a PIN').waitFor();
  await fill({ 'New PIN': '1234', 'New PIN again': '1235' });
  await field('New PIN').focus();
  await read('The two PINs differ.');
  await look('two PINs');
  await fill({ 'New PIN again': '1234' });
  await press('Continue');
  await look('review');
  await press('Activate the card');
  await heading('Enter your one-time code').waitFor();
  await page.keyboard.press('Escape');
  await press('Activate the card');
  await giveCodeByMessage();
  await read('This PIN is easy to guess.');
  await look('another PIN, please');
  expect(newCards()[0]?.status).toBe('inactive');
  await press('Choose another PIN');
  await title('Choose a PIN').waitFor();
  expect(await button('Continue').isDisabled()).toBe(true);

  await fill({ 'New PIN': '7391', 'New PIN again': '7391' });
  await press('Continue');
  await button('Activate the card').waitFor();
  await takeWay('Cards and accounts');
  await title('Cards and accounts').waitFor();
  expect(await findInMemory(/,a[\w+/]{200}/)).toEqual([]);

  await tap(row(/^Debit Card.*To be activated/));
  await tap(row('Card details'));
  await tap(row('Activate this card'));
  await fill({ 'Security code': '123' });
  await press('Continue');
  await page.setViewportSize({ width: 320, height: 844 });
  await fill({ 'New PIN': '7391', 'New PIN again': '7391' });
  await press('Continue');
  await look('review on a small phone');
  expect(await wholeDocument()).not.toContain('7391');
  await button('Activate the card').dblclick();
  await giveCodeByMessage();
  await title('Successfully activated for local use').waitFor();
  await look('active');
  expect(newCards()).toMatchObject([{ status: 'active', pin: '7391' }]);
  await press('Done');
  await title('Card details').waitFor();
  await row('Lock this card').waitFor();

  await takeWay('Activate a debit card');
  await title('No debit cards to activate').waitFor();
  await look('nothing to activate');
  expect(unexpected(/REFUSED|WEAK_PIN/)).toEqual([]);
});

it("takes the PIN from the phone's secure keyboard, where the market has one", async () => {
  await start({ market: 'SG', customer: 'demo-new-debit' });
  const { books } = bank.customer('demo-new-debit');
  for (const account of books.accounts('current')) books.issueDebitCard({ account });
  await changeContainerRules({ featureRules: { isCFCAKeyboardEnabled: true } });
  await open();
  await takeWay('Activate a debit card');
  await title('Which card has arrived?').waitFor();
  await look('cards to activate');
  await tap(row(newCards()[0]?.number.slice(-4) ?? ''));

  const typeOnPhone = async (pin: string) => {
    await page.getByLabel('PIN', { exact: true }).fill(pin);
    await page.keyboard.press('Enter');
    await look(`after ${pin.length} digits on the phone`);
    await press('Continue');
  };
  await read("Type the new PIN on your phone's secure keyboard");
  await typeOnPhone('73');
  await read('This was no whole PIN.');
  await page.getByLabel('PIN', { exact: true }).fill('7319');
  await page.keyboard.press('Enter');
  await press('Open the keyboard');
  await typeOnPhone('7391');
  await read('Now type the same PIN once more');
  await typeOnPhone('7391');
  await press('Activate the card');
  await giveCodeByMessage();
  await title('Successfully activated for local use').waitFor();
  expect(newCards()[0]).toMatchObject({ status: 'active', pin: '7391' });

  await takeWay('Activate a debit card');
  await tap(row(/^Debit Card/));
  await title('Choose a PIN').waitFor();
  await page.reload();
  await title('Which card has arrived?').waitFor();
  await troublePhone('createCFCAKeyboard');
  await tap(row(/^Debit Card/));
  await fill({ 'New PIN': '8246', 'New PIN again': '8246' });
  await press('Continue');
  await press('Activate the card');
  await heading('Enter your one-time code').waitFor();
  bank.trouble('debit_cardactivation/ktro_crda_landingPage', 'lost');
  await giveCodeByMessage();
  await answer();
  await title('Cards and accounts').waitFor();
  expect(newCards().filter(({ pin }) => pin === '8246')).toMatchObject([{ status: 'active' }]);
  expect(sent('verifyCvv')).toBe(0);
});
