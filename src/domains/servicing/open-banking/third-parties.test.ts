/*
 * Checks that repeated consents shrink to one, and that a reply without a list of parties is told
 * apart from one with an empty list.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { startApp } from '#core/testing/screen';
import { OpenBankingThirdPartyRemoveAccessFdm } from './provider';
import { eachOnce } from './third-parties';

it('lists a bank with several consents once, since the first', () => {
  const consents = ['a 2026-03-01', 'b 2026-02-01', 'a 2026-01-01'].map((one) => {
    const [consumerClientId = '', consentDate = ''] = one.split(' ');
    return { consumerClientId, consentDate };
  });
  // The first 'a' goes because the third is earlier; the two that stay keep the order of the
  // input.
  expect(eachOnce(consents)).toEqual(consents.slice(1));
});

it.each([
  [{}, 'viewed'],
  [{ parties: [] }, 'none'],
])('of %j says that no bank is linked, or leaves the way to link one: %s', async (reply, page) => {
  startApp({ services: { 'openBanking/financialView': reply } });
  const banks = TestBed.runInInjectionContext(() => new OpenBankingThirdPartyRemoveAccessFdm());
  expect(await firstValueFrom(banks.getFinancialView())).toBe(page);
  // Reads the road that getFinancialView() has just filled, so it must come second.
  expect(await firstValueFrom(banks.areUntold())).toBe(page === 'viewed');
});
