import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { CommonService } from '#core/market/common-service';
import { RuleService } from '#core/market/rule-service';
import { isNonGRCard } from './earned-words';

it.each([
  [{ isDecimalValueSupported: true }, 'POINTS', true],
  [{ isDecimalValueSupportedBasedCurrency: true }, 'CASHBACK', true],
  [{ isDecimalValueSupportedBasedCurrency: true }, 'MILES', false],
  [{}, 'CASHBACK', false],
])('counts with decimals where the market does: %o %s', (rules, code, expected) => {
  TestBed.inject(RuleService).featureRules = rules;
  expect(isNonGRCard(TestBed.inject(CommonService), code)).toBe(expected);
});
