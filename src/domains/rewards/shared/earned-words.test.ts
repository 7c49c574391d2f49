/*
 * Checks which earnings count with decimals under the market's rules, and how exactly a bare
 * figure is written. Each case sets its rules or global config first, then calls the function.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { CommonService } from '#core/market/common-service';
import { RuleService } from '#core/market/rule-service';
import { AppStore } from '#core/stores/app-store';
import { earnedFigures, isNonGRCard } from './earned-words';

it.each([
  [{ isDecimalValueSupported: true }, 'POINTS', true],
  [{ isDecimalValueSupportedBasedCurrency: true }, 'CASHBACK', true],
  [{ isDecimalValueSupportedBasedCurrency: true }, 'MILES', false],
  [{}, 'CASHBACK', false],
])('counts with decimals where the market does: %o %s', (rules, code, expected) => {
  TestBed.inject(RuleService).featureRules = rules;
  expect(isNonGRCard(TestBed.inject(CommonService), code)).toBe(expected);
});

// The subtraction leaves a binary remainder, which rounding to two places removes. With the toggle
// on, 437.85 is cut to 437, not rounded up to 438.
it.each([
  [437.85, false, '437,85'],
  [437.5, false, '437,50'],
  [437.85 - 238, false, '199,85'],
  [24_800, false, '24\u00a0800'],
  [437.85, true, '437'],
  [Infinity, false, '–'],
])('writes %s as exactly as the market knows it (whole ones only: %s)', (count, TWCOToggle, written) => {
  const functionsEligible = { TWCOToggle };
  // Must come before `earnedFigures()`, which reads the toggle once, when the writer is made.
  vi.spyOn(TestBed.inject(AppStore), 'getGlobalConfig').mockReturnValue({ functionsEligible } as never);
  expect(TestBed.runInInjectionContext(earnedFigures)(count)).toBe(written);
});
