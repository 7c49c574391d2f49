/*
 * Checks how a keyword narrows the list of consents and how each sort key orders it.
 */
import { expect, it } from 'vitest';
import { arranged, type Consent } from './consents';

const consent = (name: string, expiryDate: string, revokedDate?: string): Consent => ({
  consentId: name,
  partyId: name,
  name,
  consentDate: '2026-01-01',
  expiryDate,
  revokedDate,
});
const consents = [
  consent('Northgate', '2027-02-01'),
  consent('Harbour', '2027-03-01', '2026-12-01'),
  consent('Bee', '2027-01-01'),
];

// By expiry Harbour leads although it expires last: it was revoked on 2026-12-01, before the
// others run out.
it.each([
  ['', 'expiry', ['Harbour', 'Bee', 'Northgate']],
  ['', 'name', ['Bee', 'Harbour', 'Northgate']],
  [' HAR ', 'expiry', ['Harbour']],
] as const)('finds "%s" and sorts by %s', (keyword, sort, names) => {
  expect(arranged(consents, keyword, sort).map(({ name }) => name)).toEqual(names);
});
