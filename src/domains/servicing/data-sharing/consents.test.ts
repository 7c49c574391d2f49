import { expect, it } from 'vitest';
import { arranged, type Consent } from './consents';

const consent = (name: string, expiryDate: string): Consent => ({
  consentId: name,
  partyId: name,
  name,
  consentDate: '2026-01-01',
  expiryDate,
});
const consents = [
  consent('Northgate', '2027-02-01'),
  consent('Harbour', '2027-03-01'),
  consent('Bee', '2027-01-01'),
];

it.each([
  ['', 'expiry', ['Bee', 'Northgate', 'Harbour']],
  ['', 'name', ['Bee', 'Harbour', 'Northgate']],
  [' HAR ', 'expiry', ['Harbour']],
] as const)('finds "%s" and sorts by %s', (keyword, sort, names) => {
  expect(arranged(consents, keyword, sort).map(({ name }) => name)).toEqual(names);
});
