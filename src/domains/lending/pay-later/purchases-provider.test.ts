/*
 * Checks that the schedule of a purchase notes an instalment as paid when its open amount is zero.
 * Spies stand in for the bank's answers, and the provider is taken through the order of the pages:
 * prepare, load, choose, then read the rows.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import type { UnreadAmount } from '#base/money';
import { startEngine } from '#lumora/testing/show-page';
import { BnplEppService, type TransactionDetail } from './bnpl-epp-service';
import { BnplService } from './bnpl-service';
import { BnplEppFdm } from './purchases-provider';

it('calls an instalment paid of which nothing is open, also where the bank has another word for that', async () => {
  await startEngine();
  const purchase: TransactionDetail = {
    loanReferenceNumber: '1',
    merchantName: 'Oakline',
    currencyCode: 'EUR',
    eligibleTenorList: [],
  };
  const epp = TestBed.inject(BnplEppService);
  const all = { accountTenorList: [], purchases: [purchase] };
  vi.spyOn(TestBed.inject(BnplService), 'managedCard', 'get').mockReturnValue('A');
  vi.spyOn(epp, 'getPurchases').mockReturnValue(of(all));
  const amount = (text: string) => text as unknown as UnreadAmount;
  const instalment = (open: string) => ({ instalmentAmount: amount('20.00'), openAmount: amount(open) });
  // Both instalments are of 20.00 and only the open amount differs, so only that can bring the
  // note to the first.
  vi.spyOn(epp, 'repaymentScheduleAPI').mockReturnValue(of([instalment('0.00'), instalment('20.00')]));
  const page = TestBed.runInInjectionContext(() => new BnplEppFdm());
  await firstValueFrom(page.prepare());
  const loaded = page.loadPurchases();
  // The outcome may come as a plain string or as an observable, which does its work only once
  // subscribed to.
  if (typeof loaded !== 'string') await firstValueFrom(loaded);
  page.choosePurchase({ payload: purchase });
  const rows = await firstValueFrom(page.scheduleRows());
  // Stripping all but digits makes the check independent of the currency format: 20.00 and 20,00
  // both become 2000.
  expect(rows.map(({ note, value }) => [note, value.replace(/\D/g, '')])).toEqual([
    ['Paid', '2000'],
    [undefined, '2000'],
  ]);
});
