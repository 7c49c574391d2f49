/*
 * Checks how payments that were set up by card are read, shown and offered again: the details and
 * purpose a customer sees, when a lump-sum fee counts as paid, what analytics is told, and which
 * payments can be repeated. The cases are mostly tables of small records that hold just the fields
 * under test; only the last one needs a store.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { addDays, today } from '#base/days';
import { AppStore } from '#core/stores/app-store';
import { makeGlobalConfig } from '#core/stores/global-config';
import type { Enrolment, MerchantDetail } from '../enrolments';
import { detailsOf, purposeOf } from '../names';
import { enrolmentIn } from '../readers';
import { canSetUpAgain } from './rules';
import { isLumpSumPaid, tagDetail } from './terms';

/**
 * The cast lets a case leave out required fields; code that reads one of them gets undefined
 * without a word from the compiler.
 */
const payment = (known: object) => known as Enrolment;
/**
 * Keeps the order in which the fields are written, which matters where a detail is found by its
 * place.
 */
const details = (fields: Readonly<Record<string, string>>): readonly MerchantDetail[] =>
  Object.entries(fields).map(([listFieldName, listFieldValue]) => ({ listFieldName, listFieldValue }));

const tax = { 'Reference number': 'S74', TaxCode: '02' };

// The same details lose their tax code at the tax office but keep it at merchant 1. For the
// school, code and description join to 01-Fees, the account number moves to the front, and the
// empty remark gives no row.
it.each([
  ['a tax office', { paymentTransferType: 'AXS_MERCHANT', merchantId: '20010002' }, tax, ['S74']],
  ['another merchant', { paymentTransferType: 'AXS_MERCHANT', merchantId: '1' }, tax, ['S74', '02']],
  [
    'a school, in the order of its bills',
    { paymentTransferType: 'EPSCO' },
    {
      'Bill Type description': 'Fees',
      'Bill Type Code': '01',
      Remarks: '',
      'Bill Payee Account number': '2026',
    },
    ['2026', '01-Fees'],
  ],
])('tells what is known at %s', (_, merchant, fields, expected) => {
  const rows = detailsOf(payment({ ...merchant, merchantDetails: details(fields) }));
  expect(rows.map(({ listFieldValue }) => listFieldValue)).toEqual(expected);
});

// Places count from 0, so 1 is the tax code. Place 2 is past the two details, and the number
// itself is shown.
it.each([
  [1, '02'],
  [2, '2'],
  ['Taxes', 'Taxes'],
])('shows beside a merchant what stands at %j of his details', (place, expected) => {
  const names = { Tollway_AXSMerchantDisplay: { 1: { manage100_FieldDataSeq: [place] } } };
  const merchant = { paymentTransferType: 'AXS_MERCHANT', merchantId: '1', merchantDetails: details(tax) };
  expect(purposeOf(payment(merchant), names)).toBe(expected);
});

it('takes an empty record for nothing, where the payment has no use for it', () => {
  const { payeeAccountDetails, standingInstruction } = enrolmentIn({
    enrollmentReferenceNumber: '1',
    paymentTransferType: 'EPSCO',
    paymentScheduleType: 'FUTURE_DATE',
    payeeAccountDetails: {},
    standingInstruction: {},
  });
  expect([payeeAccountDetails, standingInstruction]).toEqual([undefined, undefined]);
});

// The start day must be over: yesterday counts as paid, today doesn't yet.
it.each([
  [-1, 'DISCOUNTED_LUMPSUM', true],
  [0, 'DISCOUNTED_LUMPSUM', false],
  [-1, 'MONTHLY_RECURRING', false],
])(
  'begun %i days from today with %s, the fee for all is paid: %s',
  (days, transactionFeeOption, expected) => {
    const standingInstruction = { standingInstructionStartDate: addDays(today(), days) };
    expect(isLumpSumPaid(payment({ transactionFeeOption, standingInstruction }))).toBe(expected);
  },
);

// The amount outweighs the option: ONE_TIME with 0.00 is told as No Fees.
it.each([
  ['FUTURE_DATE', 'ONE_TIME', '0.00', 'Single Payment:No Fees'],
  ['FUTURE_DATE', 'ONE_TIME', '8.10', 'Single Payment:One Time Fees'],
  ['WEEKLY', 'MONTHLY_RECURRING', '8.10', 'Monthly Payment:Monthly Fees'],
])('tells the analytics of %s with %s of %s', (paymentScheduleType, transactionFeeOption, fee, expected) => {
  const known = { paymentScheduleType, transactionFeeOption, transactionFee: fee };
  expect(tagDetail(payment(known))).toBe(expected);
});

it.each([
  ['RENT', true],
  ['EPSCO', true],
  ['AXS_MERCHANT', false],
])('lets customers set up again what they have paid (%s: %s)', (paymentTransferType, expected) => {
  const store = TestBed.inject(AppStore);
  // The switch is on in all three cases, so the refusal of AXS_MERCHANT comes from the payment's
  // type.
  store._setGlobalConfig(makeGlobalConfig({ functionsEligible: { enableTollwayReinitFlow_M1_2021: true } }));
  expect(canSetUpAgain(store, payment({ paymentTransferType }))).toBe(expected);
});
