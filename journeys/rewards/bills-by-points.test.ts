/*
 * Enrols bills for payment with points, and pays one of them from a card that has enough. Bills
 * are collected on a form first, where they can still be unticked or given another card, and count
 * as enrolled after a confirmation and a code. The helpers cover these two stages, adding and
 * enrolling, and have to be called in this order. What the customer reads after paying is compared
 * with the card's points and postings in the bank's books.
 */
import { expect, it } from 'vitest';
import {
  bank,
  button,
  complaints,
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
  tap,
  tapRow,
  title,
} from '../support/journey';

async function addBill(kind: string, merchant: string, account: string): Promise<void> {
  await tapRow(kind);
  await tapRow('Bill from');
  await tapRow(merchant);
  await fill({ 'Account number': account });
  await press('Add');
}

async function enrol(): Promise<void> {
  await press('Continue');
  await press('Confirm');
  await giveCodeByMessage();
  await read('To be paid');
}

it('adds bills that points can pay', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open('?link=LUMORA_QUADRELLE');
  await read('Your points can pay your bills');
  await look('introduction');
  await tapRow('Common questions');
  await tapRow('Can I pay a part of a bill?');
  await read('as a whole');
  await press('Back');
  await press('Get started');
  await addBill('Add a phone or internet bill', 'Bluebell Mobile', '30418826');
  await addBill('Add a town council bill', 'Elm Court Town Council', '5500172043');
  // A bill starts out ticked, so this tap takes it out. After the enrolment it must not be among
  // the bills to be paid.
  await tap(page.getByRole('checkbox', { name: 'Elm Court Town Council' }));
  await look('enrolment');
  await enrol();
  await look('bills');
  expect(await page.getByText('Elm Court Town Council').count()).toBe(0);
  expect(complaints).toEqual([]);
});

it('pays a bill with the points of a card that has enough', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open('?link=LUMORA_QUADRELLE');
  await press('Get started');
  // Picks the card that is 3,350 points short, to see that Pay stays disabled and that the card
  // with enough is named.
  await tapRow('Paid with');
  await tapRow('Cashback Card');
  await addBill('Add a phone or internet bill', 'Bluebell Mobile', '30418826');
  await enrol();
  await tapRow('Bluebell Mobile');
  await read(/^3,350 points too few on this card. Platinum Card .* has enough/);
  expect(await button('Pay').isDisabled()).toBe(true);
  await look('too few points');
  await press('Cancel');

  // Adds the same bill again without choosing a card, so it falls to the one offered by itself,
  // which has the points.
  await press('Add bills');
  await addBill('Add a phone or internet bill', 'Bluebell Mobile', '30418826');
  await enrol();
  await tapRow('Bluebell Mobile');
  await read('SGD 65.00', dialog());
  await look('question');
  await button('Pay').dblclick();
  await title('Your bill is paid').waitFor();
  await read('18,300 points');
  await look('paid');
  // The double click must pay once; a second payment would also take the points below 18,300.
  expect(sent('payBill')).toBe(1);

  const { books } = bank.customer();
  const [card] = books.accounts('card');
  expect(card?.points).toBe(18_300);
  expect(books.postings(card!)[0]).toMatchObject({ counterpart: 'Bluebell Mobile' });
  await press('Done');
  await read('Your other bills');
  expect(complaints).toEqual([]);
});
