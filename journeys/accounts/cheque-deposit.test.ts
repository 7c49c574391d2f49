/** A cheque goes into an account by two pictures that the phone takes. */
import { expect, it } from 'vitest';
import {
  bank,
  button,
  complaints,
  field,
  fill,
  heading,
  look,
  open,
  openLedger,
  openLegacyHome,
  pick,
  press,
  read,
  start,
  takeWay,
  tapRow,
  teachPhone,
} from '../support/journey';

/**
 * Takes one side through the choice that its row offers; another way, such as Cancel, can be given
 * in place of the picture.
 */
const photograph = (side: 'Front' | 'Back', way = 'Take the picture') => pick(`${side} of the cheque`, way);

it('deposits a cheque once both sides, the account and the amount are there', async () => {
  await start({ signedOn: true });
  await openLegacyHome();
  await openLedger('Everyday Account');
  await press('I see');
  await press('Quick tasks');
  await press('Deposit a cheque');
  // Giving up the first time must leave the side free, so that the same row can be used again.
  await photograph('Front', 'Cancel');
  await photograph('Front');
  await fill({ 'Amount on the cheque': '1.234,50' });
  await field('Amount on the cheque').blur();
  // The front and the amount are there, so the missing back is what keeps the cheque from being
  // deposited.
  expect(await button('Deposit').isDisabled()).toBe(true);
  await photograph('Back');
  await press('Read the terms and conditions');
  await look('terms');
  // Reading the terms must not cost him the pictures or the amount, for Deposit is pressed next
  // without entering them again.
  await press('Back');

  bank.trouble('mcd', 'refusal');
  await press('Deposit');
  await read('We cannot do this for you at present.');
  await look('refused');

  const { books } = bank.customer();
  const account = books.account(books.accounts('current')[0]?.id);
  // Taken after the refusal and just before the deposit that succeeds, so the differences below
  // belong to that one alone.
  const [balance, available] = [books.balance(account), books.available(account)];
  bank.trouble('mcd', 'bare');
  await button('Deposit').dblclick();
  await read('Your cheque is on its way');
  // The dots match any character, so the kind of space after the currency doesn't matter.
  await read(/^RUB.1.234,50$/);
  await look('done');
  // Exactly one cheque has been booked: a second from the double click would make the difference
  // 2469.00.
  expect(books.balance(account).minus(balance).toFixed(2)).toBe('1234.50');
  // Nobody can spend it before it has cleared.
  expect(books.available(account).eq(available)).toBe(true);
  await press('Done');
  await read('Cheque deposit');
  await look('in the account');
  expect(complaints).toEqual([]);
});

it('says why the phone takes no pictures', async () => {
  await start({ signedOn: true });
  await open();
  await button("Phone's home").waitFor();
  // The phone is taught after its page is up. Here the camera is missing, which stops him before
  // the deposit opens.
  await teachPhone({ hasCameraMCD: { camera: false, memory: true } });
  await takeWay('Deposit a cheque');
  await read(/access to your camera/);
  await press('OK');

  const ready = { camera: true, memory: true };
  // The first question to the phone now passes and the deposit opens. The second one, asked when a
  // picture is wanted, fails for lack of memory.
  await teachPhone({ hasCameraMCD: ready, hasCamera: { ...ready, memory: false } });
  await takeWay('Deposit a cheque');
  await heading('Deposit a cheque').waitFor();
  await tapRow('Front of the cheque');
  await read(/too little free memory/);
});
