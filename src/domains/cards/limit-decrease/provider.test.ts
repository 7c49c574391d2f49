/*
 * Takes the provider through loading, beginning and typing, with a bank that gives a single card
 * and nothing but its id.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { startEngine } from '#lumora/testing/show-page';
import { LimitDecreaseFdm } from './provider';

it('lets a limit be lowered also where the bank leaves out the present one', async () => {
  await startEngine({}, { services: { 'managecreditlimit/lowerableCards': [{ cardId: '1' }] } });
  const provider = TestBed.runInInjectionContext(() => new LimitDecreaseFdm());
  await firstValueFrom(provider.prepare());
  expect(await firstValueFrom(provider.begin({ params: {} }))).toBe('one');
  provider.enterLimit({ payload: '500' });
  // With neither bound known, canBecome asks only that 500 is positive and whole.
  expect(await firstValueFrom(provider.hasLimit())).toBe(true);
  // No line for the present limit, since presentLine leaves it out without an amount.
  expect(provider.summary().map(({ title }) => title)).toEqual(['Card', 'New limit']);
});
