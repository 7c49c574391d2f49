/*
 * Checks two things that depend on more than one input: which entries `isComplete` takes under
 * each setting of the rules, and what `requestFor` keeps of the paying account when a direct debit
 * is changed.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { requestFor } from './instruction-request';
import { type Entries, isComplete, noEntries } from './instructions';

/**
 * Good under both settings of `checksInput`, so that the change in a row is the only cause of a
 * false. The branch stays empty.
 */
const entries: Entries = {
  ...noEntries(),
  payeeMarchantName: '陳大文',
  bankId: 'FERNXX21',
  accountNumber: '40702915530',
  refNumber: 'Flat 12',
};

it.each<[string, Partial<Entries>, isChecked: boolean, unchecked: boolean]>([
  ['a name in any script', {}, true, true],
  ['a blank name', { payeeMarchantName: '  ' }, false, false],
  ['a name with a blank at its end', { payeeMarchantName: 'Kim ' }, false, true],
  ['a reference that other banks can’t read', { refNumber: '單位 12' }, false, true],
  ['no bank', { bankId: '' }, false, false],
  ['a bank without a code', { bankId: '', bankName: 'Fernhill Bank' }, true, true],
])('takes %s only where the market does', (_, change, isChecked, unchecked) => {
  const changed = { ...entries, ...change };
  expect(isComplete(changed, { checksInput: true, wantsBranch: false })).toBe(isChecked);
  expect(isComplete(changed, { checksInput: false, wantsBranch: false })).toBe(unchecked);
  // False for every row, as none of them names a branch.
  expect(isComplete(changed, { checksInput: false, wantsBranch: true })).toBe(false);
});

it.each([
  ['•• 1', 'SAV'],
  ['•• 2', null],
])('says nothing of the account before once another one pays: %s', (acctNumber, productCode) => {
  // The product code isn't part of `InstructionDetails`; held in a variable first, the object is
  // still accepted. No currency is given, so the account number alone decides: '•• 1' keeps 'SAV',
  // '•• 2' gets null.
  const edited = {
    siKey: '7',
    beneficiaryName: '',
    ddaReferenceNo: '',
    accountNo: '•• 1',
    sourceOfFundAccountTitle: 'Savings',
    sourceOfFundAccountProductCode: 'SAV',
  };
  const source = { name: 'Savings', acctNumber, currencyCode: 'HKD' };
  expect(requestFor({ entries, edited }, source, '5' as Decimal)).toMatchObject({
    siKey: '7',
    accountNo: acctNumber,
    sourceOfFundAccountProductCode: productCode,
  });
});
