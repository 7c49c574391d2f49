/*
 * Checks how bills are picked for enrolment and how the bank's lists of merchants and questions
 * are read. The functions under test get plain objects, so no Angular injector or bank service is
 * set up. The enrolment code compares merchants by identity, which is why the cases pass the same
 * objects on instead of building equal ones.
 */
import { expect, it } from 'vitest';
import { isWhole, merchantsToAdd, withAccount, withMerchant } from './enrolment';
import { getFAQListFromResp, type Merchant, merchantsIn } from './merchants';

/**
 * Four digits make '0042' a whole number in the cases below.
 */
const merchant = (merchantDescription: string, merchantType: Merchant['merchantType']): Merchant => ({
  merchantNumber: merchantDescription,
  merchantDescription,
  merchantType,
  accountDigits: 4,
});

it('pairs each question with the answer of its own name', () => {
  const tile = (tileDisplayName: string) => ({
    tile: { tileDisplayName, tileDisplayDescription: tileDisplayName },
  });
  // Q10A stands before Q1A, so a search by the beginning of the name would give Q1 the wrong
  // answer. Q2 has no answer and is left out.
  const names = ['Txt_QuadrelleQ1', 'Txt_QuadrelleQ10A', 'Txt_QuadrelleQ1A', 'Txt_QuadrelleQ2', 'Txt_Other'];
  expect(getFAQListFromResp({ carouselItems: names.map(tile) })).toEqual([
    { question: 'Txt_QuadrelleQ1', answer: 'Txt_QuadrelleQ1A' },
  ]);
  // A page of questions without any says nothing.
  expect(() => getFAQListFromResp({})).toThrow();
  // Here there is a tile, but it has no name, so no question comes of it.
  expect(() => getFAQListFromResp({ carouselItems: [{}] })).toThrow();
});

it('takes one account for each merchant, the first that is ticked, and lists them as the page does', () => {
  const [council, mobile] = [merchant('Elm Court', 'Town Council'), merchant('Bluebell', 'Telco')];
  const first = { selected: [], merchants: [council, mobile], merchant: council, accountNumber: '0042' };
  const second = { ...first, selected: withAccount(first), merchant: mobile };
  // The council was added first, yet the order of merchantTypes puts Telco before it.
  expect(withAccount(second).map((one) => one.merchant)).toEqual([mobile, council]);
  // Still offered after it was added, so that a mistyped number can be corrected.
  expect(merchantsToAdd({ ...second, currMerchantType: 'Town Council' })).toEqual([council]);
  const again = { ...second, merchant: council, accountNumber: '0024' };
  // The council is ticked with '0042', so '0024' changes nothing.
  expect(withAccount(again)).toEqual(second.selected);
  const unticked = second.selected.map((one) => ({ ...one, selected: false }));
  // Once unticked, the old entry gives way, and the new one comes in ticked.
  expect(withAccount({ ...again, selected: unticked })).toEqual([
    { merchant: council, accountNumber: '0024', selected: true },
  ]);
});

it('offers a merchant of which nobody knows the type among all', () => {
  const merchantList = [
    { merchantNumber: '7', merchantType: 'Telco' },
    { merchantNumber: '8', merchantType: 'QUADRELLE_MERCHANT' },
    { merchantNumber: '9' },
  ];
  // 'QUADRELLE_MERCHANT' contains neither of the known types, so merchant 8 ends up without one,
  // just like 9. None has a description, so the numbers take its place.
  const merchants = merchantsIn({ merchantList } as object);
  const adding = { selected: [], merchants, accountNumber: '0042' };
  const offered = (currMerchantType: Merchant['merchantType']) =>
    merchantsToAdd({ ...adding, currMerchantType }).map((one) => one.merchantDescription);
  expect([offered('Telco'), offered('Town Council')]).toEqual([
    ['7', '8', '9'],
    ['8', '9'],
  ]);
  // Holds only while undefined is among the groups; without it, regrouping would drop this
  // merchant.
  expect(withAccount({ ...adding, merchant: merchants[1] })).toHaveLength(1);
});

it('keeps an account number for the merchant for whom it was typed', () => {
  const [one, other] = [merchant('Elm Court', 'Town Council'), merchant('Oak Court', 'Town Council')];
  const typed = { selected: [], accountNumber: '0042' };
  // No merchant was picked yet, so the number goes to the first one that is.
  expect(withMerchant(typed, one).accountNumber).toBe('0042');
  expect(withMerchant({ ...typed, merchant: one }, one).accountNumber).toBe('0042');
  expect(withMerchant({ ...typed, merchant: one }, other).accountNumber).toBe('');
});

// Length and digits are separate conditions: '00 4' has four characters but fails for its space.
it.each([
  ['0042', true],
  ['042', false],
  ['00042', false],
  ['00 4', false],
])('"%s" is a whole account number: %s', (accountNumber, whole) => {
  expect(isWhole({ selected: [], merchant: merchant('Bluebell', 'Telco'), accountNumber })).toBe(whole);
});

it('takes any account number where the bank does not say how many digits it has', () => {
  const open = { ...merchant('Bluebell', 'Telco'), accountDigits: undefined };
  expect(isWhole({ selected: [], merchant: open, accountNumber: 'TC-4711' })).toBe(true);
});
