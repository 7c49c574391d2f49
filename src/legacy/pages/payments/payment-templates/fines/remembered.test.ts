/*
 * Checks that remembered numbers stay with the customer who typed them, and that damaged records
 * read as empty. Each case starts from cleared storage and a fresh record.
 */
import { beforeEach, expect, it } from 'vitest';
import { updateCProfile } from '#legacy/runtime/profile/profile';
import { loadRecord } from '#legacy/testing/record';
import { forgetForeignNumbers, rememberedNumbers, rememberNumber } from './remembered';

beforeEach(() => {
  localStorage.clear();
  loadRecord({ currentBusinessId: 'RU' });
});

const signOn = (customerID: string) =>
  updateCProfile({ status: 'success', errorCode: '0000', customerID }, 'test');

it('keeps the numbers for the customer who has typed them, and for nobody else', () => {
  signOn('1002026');
  // The third number repeats the first: it moves to the front again and is kept once, so two
  // remain.
  for (const number of ['7714000001', '7714000002', '7714000001']) rememberNumber('licence', number);
  forgetForeignNumbers();
  expect(rememberedNumbers('licence')).toEqual(['7714000001', '7714000002']);

  signOn('1012026');
  forgetForeignNumbers();
  expect(rememberedNumbers('licence')).toEqual([]);
  expect(Object.keys(localStorage).filter((key) => key.startsWith('stored'))).toEqual([]);
});

it('keeps them for nobody where the bank does not say who the next customer is', () => {
  signOn('1002026');
  rememberNumber('licence', '7714000001');
  // With no owner known, the old numbers go and the next one is not stored.
  signOn('');
  forgetForeignNumbers();
  rememberNumber('licence', '7714000002');
  expect(rememberedNumbers('licence')).toEqual([]);
});

// Broken JSON, no object, a string instead of a list, and entries without a text value.
it.each(['{"values":', 'null', '{"values":"7714"}', '{"values":[null,{"key":"1"}]}'])(
  'takes the damaged record %s for none',
  (record) => {
    localStorage.setItem('storedCarRegistration', record);
    expect(rememberedNumbers('vehicle')).toEqual([]);
  },
);
