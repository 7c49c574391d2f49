import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { endAfterNo, startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { BranchAppointments } from './appointments';

it.each([
  ['refused', 'DAY_OVER'],
  // It may be to the repetition of what the bank has just booked.
  ['unknown', 'X-0815'],
])('is %s where the bank says no by %s', async (kind, code) => {
  const bank = startAppAt(await startBankBeside({ market: 'HK', signedOn: false }));
  const appointment = { branchName: 'Central', day: '2027-01-04', time: '10:00' };
  const ids = { applicationId: 'A-1', controlFlowId: 'K-1' };
  const booking = TestBed.inject(BranchAppointments).booking(ids, appointment, '');
  // The cases differ in this code alone: DAY_OVER is a plain refusal, while X-0815 leaves open
  // whether the appointment has been booked.
  const no = { rs: { success: false, errorData: { code } } };
  expect(await endAfterNo(bank, 'bookAppointmentApplicationSubmission', booking, no)).toBe(kind);
});
