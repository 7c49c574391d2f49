/*
 * Checks that one keyword search covers names, initials, type, bank and number, whatever the case
 * or accents.
 */
import { expect, it } from 'vitest';
import { searchPayees, sortedPayeeList } from './payees';

const record = { payeeId: '1', paymentTypeCode: 'BILL', accountNumber: '••••4467', isActive: true };

const payees = sortedPayeeList(
  [
    { ...record, payeeName: 'Riverside Water', payeeNickname: 'Water' },
    { ...record, payeeName: 'Élan Court Lettings', payeeNickname: 'Rent', bankName: 'Fernhill Bank' },
  ],
  { Txt_BILL: 'Bills' },
);

// Rent comes before Water although its record stands second, because the list is sorted by
// nickname. "rw" matches the initials of Riverside Water.
it.each([
  ['', ['Rent', 'Water']],
  ['RIVER', ['Water']],
  ['elan ', ['Rent']],
  ['lettings fernhill', ['Rent']],
  ['rw', ['Water']],
  ['bills', ['Rent', 'Water']],
  ['fernhill', ['Rent']],
  ['4467', ['Rent', 'Water']],
  ['nobody', []],
])('finds payees by "%s"', (keyword, found) => {
  expect(searchPayees(payees, keyword).map(({ payeeNickname }) => payeeNickname)).toEqual(found);
});
