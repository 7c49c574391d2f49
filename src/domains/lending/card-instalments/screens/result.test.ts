/*
 * Books instalments for one of two purchases through EppBookingService, then renders BookedPlan
 * and reads its text. The faked bank keeps listing both purchases as eligible, so only the app
 * itself can keep the booked one off the page. The booked entry goes into AppStore before the
 * screen is shown, because BookedPlan reads it while its fields are being initialised.
 */
import { TestBed } from '@angular/core/testing';
import { lastValueFrom, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { Scope } from '#base/scope';
import { ProfileApi } from '#business/api/profile-api';
import type { Statement } from '#business/cards/records';
import { StatementService } from '#business/cards/statement-service';
import { Submission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import type { CustomerProfile } from '#core/stores/customer-profile';
import { show, startApp } from '#core/testing/screen';
import { EppBookingService } from '../epp-booking-service';
import type { BookedInstalments, Conversion, EppPlan } from '../plans';
import { BookedPlan } from './result';

const bought = (transactionReferenceId: string, transactionDescription: string) => ({
  transactionReferenceId,
  transactionDescription,
  transactionAmount: '500',
  currencyCode: 'USD',
  transactionDate: '2026-12-01',
});

it('says in its own currency what is still due, and offers no purchase twice though the bank does', async () => {
  const [sofa, lamp] = [bought('7', 'Sofa'), bought('8', 'Lamp')];
  startApp({
    services: {
      'loanReview/card': { controlFlowId: 'F1' },
      'eppLoanBooking/card': { loanReferenceId: 'L1' },
      'eligibleTransactions/card': { eppTxnList: [sofa, lamp], pendingTxnList: [] },
    },
  });
  // The statement is in HKD and the conversion in USD, so formatting the balance in the plan's
  // currency would fail the test. No minimum is given, so it counts as '0'.
  const statement = { currencyCode: 'HKD', outstandingBalance: '900', paymentDueDate: '2027-01-05' };
  vi.spyOn(TestBed.inject(ProfileApi), 'updateCustomer').mockReturnValue(of({} as CustomerProfile));
  vi.spyOn(TestBed.inject(StatementService), 'getDefaultStatement').mockReturnValue(
    of(statement as Statement),
  );
  const conversion = {
    cardId: 'card',
    currencyCode: 'USD',
    isStatement: false,
    isPending: false,
    loanAmount: '500',
    transactions: [sofa],
  } as unknown as Conversion;
  const plan = { tenor: 6, installmentAmount: '84' } as unknown as EppPlan;

  const bookings = TestBed.inject(EppBookingService);
  const review = await lastValueFrom(bookings.review(conversion, plan));
  const sending = new Submission(new Scope()).send(bookings.booking('card', review, ''));
  expect(await lastValueFrom(sending)).toMatchObject({ kind: 'done' });
  // ReviewPlan does the same after a booking: it forgets first and then stores the entry.
  bookings.forget();
  const booked = { conversion, chosenEPPPlan: plan, loanAmount: '500', monthlyInstalments: '84' };
  TestBed.inject(AppStore).addCustStore('EPP_CONFIRM_RESPONSE', [booked as unknown as BookedInstalments]);

  const { nativeElement } = await show(BookedPlan);
  const shown = () => (nativeElement as HTMLElement).textContent;
  // Lamp shows that the list has arrived. Without this wait, the check on Sofa could pass on a
  // list that is still empty.
  await vi.waitFor(() => expect(shown()).toContain('Lamp'));
  // \s also matches a no-break space between currency and amount.
  expect(shown()).toMatch(/HKD\s900/);
  expect(shown()).not.toContain('Sofa');
});
