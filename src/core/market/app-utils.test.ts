/*
 * Checks how amounts are written and read in two markets with opposite separators, with a plain
 * object that holds a country code in place of `CommonService`.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { AppUtils } from './app-utils';
import { CommonService } from './common-service';

it.each([
  ['HK', '1,234.50', '1,235', 'HKD\u00a01,234.50'],
  ['ID', '1.234,50', '1.235', 'HKD\u00a01.234,50'],
])('shows amounts of the server as %s writes them', (countryCode, full, whole, withCurrency) => {
  TestBed.configureTestingModule({ providers: [{ provide: CommonService, useValue: { countryCode } }] });
  // Taking the operations off the instance works because they are arrow functions in fields: a
  // rest pattern copies no prototype methods, and a plain method would lose its `this`.
  const { amountFormatterHelper, ...utils } = TestBed.inject(AppUtils);
  expect(amountFormatterHelper(utils.formatAmount('1234.5'))).toBe(full);
  expect(amountFormatterHelper(utils.amountDecoratorHelperWithoutDecimal('1234.5'))).toBe(whole);
  expect(utils.formatCurrencyHelper('HKD', 1234.5)).toBe(withCurrency);
});

it('keeps missing amounts and what is no amount', () => {
  TestBed.configureTestingModule({
    providers: [{ provide: CommonService, useValue: { countryCode: 'ID' } }],
  });
  const utils = TestBed.inject(AppUtils);
  expect(utils.amountFormatter('1234.50')).toBe('1.234,50');
  // The bank's dot is a decimal point even where the market groups thousands with it, so this is
  // not 1875.
  expect(utils.amountFormatter('1.875')).toBe('1,875');
  expect(utils.amountFormatterHelper(utils.formatAmount(null))).toBe('–');
  expect(utils.formatCurrencyHelper('IDR', '')).toBe('–');
  expect(utils.parseNumber('12abc3')).toBeNaN();
});
