/*
 * Pins down how typed text, contacts and bank replies are turned into proxies and payees, and how
 * amounts are reckoned. The functions are called directly with small literals, without the service
 * or any bank call. Several cases guard the edges: unreadable input, masked numbers, missing kinds
 * and amounts that can't be halved.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { contactsIn, holdsNumber, isSame, proxiesIn } from './proxies';
import { detailsIn, payeeIn } from './readers';
import { halfOf, withNews, withNote } from './transfers';

// The same digits can mean two things. Seven digits are only an identifier under 852, but under 65
// a mobile number too, which is then listed first. A leading plus overrides the given code and
// leaves the country code empty. Half an address or three digits give nothing.
it.each([
  ['9155 0148', '852', 'MobileNo 91550148 852'],
  ['5550177', '852', 'fpsIdentifier 5550177 '],
  ['5550177', '65', 'MobileNo 5550177 65, fpsIdentifier 5550177 '],
  ['+852 9155-0148', '65', 'MobileNo +85291550148 '],
  ['alma@example.com', '852', 'emailAddress alma@example.com '],
  ['alma@', '852', ''],
  ['9155 014', '852', 'fpsIdentifier 9155014 '],
  ['915', '852', ''],
])('reads what "%s" can be with the code %s', (typed, countryCode, expected) => {
  // An empty country code leaves a trailing space, which is why several expected strings end in
  // one.
  const found = proxiesIn(typed, countryCode).map((one) => `${one.regType} ${one.regNo} ${one.countryCode}`);
  expect(found.join(', ')).toBe(expected);
});

it('offers contacts who can be paid, by their number where they have one', () => {
  // Kim's transfer number wins over the plain '9155'. Ann's empty phoneNo leads to her transfer
  // email and not to '2345 6789'. Nobody has no way to be paid and drops out.
  const answer = [
    { name: 'Alma', number: '+0 800 555 0101', email: 'alma@example.com' },
    { name: 'Jonas', email: 'jonas@example.com' },
    { name: 'Mira', fpsTransferDTO: { fpsNo: '1802044' } },
    { name: 'Kim', number: '9155', fpsTransferDTO: { phoneNo: '9155 0148', countryCode: '852' } },
    { name: 'Ann', number: '2345 6789', fpsTransferDTO: { phoneNo: '', emailAddress: 'ann@x.example' } },
    { name: 'Nobody' },
  ];
  expect(contactsIn(answer).map(({ proxy }) => proxy.regNo)).toEqual([
    '+0 800 555 0101',
    'jonas@example.com',
    '1802044',
    '9155 0148',
    'ann@x.example',
  ]);
  expect(contactsIn('refused')).toEqual([]);
  // Spaces don't count: '5550' is found across '555 0101'. A search without digits must find
  // nothing, or 'Alma' would match every number.
  expect([holdsNumber('+0 800 555 0101', '5550'), holdsNumber('+0 800', 'Alma')]).toEqual([true, false]);
});

it('knows a payee again however his number is written, and takes no address for another', () => {
  const mobile = { regType: 'MobileNo', regNo: '9155 0148', countryCode: '852' } as const;
  const email = { regType: 'emailAddress', regNo: 'a-b@example.com', countryCode: '' } as const;
  // The code may stand in its own field or within the number; both come to the same payee. In an
  // address the hyphen counts, so 'a-b' and 'ab' remain two people.
  expect(isSame(mobile, { ...mobile, regNo: '+852 9155-0148', countryCode: '' })).toBe(true);
  expect(isSame(email, { ...email, regNo: 'ab@example.com' })).toBe(false);
});

it('pays the number that was asked for, and heeds what the bank says of it at another bank', () => {
  const asked = { regType: 'MobileNo', regNo: '51550102', countryCode: '852' };
  // The reply holds only a masked number, so the expected payee has regNo from asked and just the
  // name from the bank.
  const payee = payeeIn({ regNo: '•••• 0102', accountName: 'Jonas L.' }, asked);
  expect(payee).toMatchObject({ ...asked, accountName: 'Jonas L.' });
  const news = { accountName: 'Mira S.', isSuspicious: true, billRefMinLength: 6 };
  const found = payeeIn(news, asked);
  expect(withNews(payee, found, true)).toMatchObject(news);
  // An empty reply must not wipe out what was known before, neither the name nor the warning.
  expect(withNews(found, payeeIn({}, asked), true)).toEqual(found);
  // The flag comes as a letter here and as a boolean above. 'Y' and true both warn, while 'N' and
  // an empty text don't, although 'N' is truthy in JavaScript.
  const warned = ['Y', 'N', ''].map((isSuspicious) => payeeIn({ isSuspicious }, asked).isSuspicious);
  expect(warned).toEqual([true, false, false]);
});

it('lays banknotes on an amount, and parts it into two envelopes to the cent', () => {
  const [amount, odd] = ['12.50', '0.01'] as Decimal[];
  // Without an amount the note is the amount: 100. With 12.50 it is added, which gives 112.50.
  expect([withNote(undefined, 100), withNote(amount, 100)]).toEqual(['100', '112.50']);
  // 12.50 parts into 6.25 twice. One cent has no half to the cent, so the result is undefined and
  // not a rounded amount.
  expect([amount && halfOf(amount), odd && halfOf(odd)]).toEqual(['6.25', undefined]);
});

it('lists payees who were saved by what the app does not know', () => {
  const payeeAccounts = [
    { regType: 'mobileno', regNo: '9155 0148' },
    { regType: 'HKID', regNo: 'A123' },
    { regNo: '1802044' },
  ];
  const known = (payees: typeof payeeAccounts) =>
    detailsIn({ payeeAccounts: payees, sourceAccounts: [] }, undefined, 'HKD').payeeAccounts;
  // The kind is matched whatever its case, so 'mobileno' comes out as MobileNo. The entry without
  // a kind is left out, and the others keep their order.
  expect(known(payeeAccounts)?.map(({ regType }) => regType)).toEqual(['MobileNo', 'HKID']);
  // The two results differ on purpose: undefined where there were payees but none could be read,
  // an empty list where there were none at all.
  expect([known(payeeAccounts.slice(2)), known([])]).toEqual([undefined, []]);
});
