/*
 * Checks which typed input gives details to search by. Each case overrides a blank form with the
 * fields it names.
 */
import { expect, it } from 'vitest';
import { detailsIn } from './retrieval';

const typed = { reference: '', countryCode: '+852', mobile: '', email: '' };
/**
 * Expects the country code joined directly to the number, without the typed hyphen, and the e-mail
 * address without outer spaces.
 */
const byContact = { mobileNumber: '+85251550171', emailAddress: 'ming.lau@example.com' };

it.each([
  [{ reference: ' qn 258447' }, { applicationId: 'QN258447' }],
  [{ reference: 'QN' }, undefined],
  [{ mobile: '5155 0171' }, undefined],
  [{ email: 'ming.lau@example.com' }, undefined],
  [{ mobile: '5155-0171', email: 'ming.lau@example' }, undefined],
  [{ reference: 'QN', mobile: '5155-0171', email: ' ming.lau@example.com ' }, byContact],
])('looks by %j for %j', (given, details) => {
  expect(detailsIn({ ...typed, ...given })).toEqual(details);
});
