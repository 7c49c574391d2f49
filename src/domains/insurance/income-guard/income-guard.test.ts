/*
 * Pins down how `partnerDomain` chooses: UAT2 gets its own domain, another environment or none
 * gets the general one, and UAT2 without a domain gets nothing instead of the general one.
 */
import { expect, it } from 'vitest';
import { partnerDomain } from './income-guard';

it('sends nobody from a test environment to the partner’s real site', () => {
  const domains = { UAT2: 'test.example', OTHERS: 'real.example' };
  expect(partnerDomain(domains, 'UAT2')).toBe('test.example');
  expect(partnerDomain(domains, 'PROD')).toBe('real.example');
  expect(partnerDomain(domains)).toBe('real.example');
  expect(partnerDomain({ OTHERS: 'real.example' }, 'UAT2')).toBeUndefined();
});
