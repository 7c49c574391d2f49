/*
 * Checks that formatAmt writes S$ for a plain dollar sign outside the VZQ business, leaves other
 * symbols alone and puts the minus in front.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { CommonService } from '#core/market/common-service';
import { AppUtils } from '#core/market/app-utils';
import { businessOf } from '#base/business';
import { formatAmt } from './formats';

// The expected texts hold no-break spaces, which look like plain ones when a case fails.
it.each([
  ['SGJQW', false, '250.00', 'S$\u00a0250.00'],
  ['SGJQW', false, '-1000.00', '-S$\u00a01,000.00'],
  ['AUJQW', true, '-1000.00', '-$\u00a01,000.00'],
  ['HKJQW', false, '250.00', 'HKD\u00a0250.00'],
])('writes dollars of %s as whose they are', (bizCode, isVZQ, amount, written) => {
  TestBed.inject(CommonService).setBizInformation(businessOf(bizCode));
  expect(formatAmt(amount, TestBed.inject(AppUtils), { riskProfile: { isVZQ } })).toBe(written);
});
