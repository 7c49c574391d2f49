import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { CommonService } from '#core/market/common-service';
import { AppUtils } from '#core/market/app-utils';
import { businessOf } from '#base/business';
import { formatAmt } from './formats';

it.each([
  ['SGJQW', '250.00', 'S$\u00a0250.00'],
  ['SGJQW', '-1000.00', '-S$\u00a01,000.00'],
  ['AUJQW', '250.00', '$\u00a0250.00'],
  ['HKJQW', '250.00', 'HKD\u00a0250.00'],
])('writes dollars of %s as whose they are', (bizCode, amount, written) => {
  TestBed.inject(CommonService).setBizInformation(businessOf(bizCode));
  expect(formatAmt(amount, TestBed.inject(AppUtils))).toBe(written);
});
