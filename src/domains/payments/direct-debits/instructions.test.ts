import { expect, it } from 'vitest';
import { type Entries, isComplete, noEntries } from './instructions';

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
  expect(isComplete(changed, { checksInput: false, wantsBranch: true })).toBe(false);
});
