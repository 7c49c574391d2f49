/*
 * Checks that a chosen currency is visible on the filter page even when it stands beyond the chips
 * shown at first. With the entry for all in front, six chips reach as far as HKD, so NZD appears
 * only if it was chosen.
 */
import { expect, it, vi } from 'vitest';
import { show, startApp } from '#core/testing/screen';
import { searchRoads } from '../road';
import { everything } from '../search';
import { FilterFunds } from './filter-funds';

it.each([
  [[], false],
  [['NZD'], true],
])('shows the filter that is on, however far down it stands (%j)', async (currencies, isShown) => {
  const currencyCodeList = ['AUD', 'CHF', 'EUR', 'GBP', 'HKD', 'JPY', 'NZD'].map((currencyCode) => ({
    currencyCode,
    currencyCodeDescription: currencyCode,
  }));
  startApp({ services: { 'mutualFundSearch/fundSearchApplyFilter': { currencyCodeList } } });
  searchRoads.standard.state.choices = { ...everything, currencies };
  const { nativeElement } = await show(FilterFunds);
  const page = nativeElement as HTMLElement;
  // Without this wait, the case that expects no NZD could pass before any chips are drawn.
  await vi.waitFor(() => expect(page.textContent).toContain('AUD'));
  expect(page.textContent.includes('NZD')).toBe(isShown);
});
