/*
 * Checks, with the bank's reply replaced by a fixed one, that a merchant entry without a name
 * gives an empty list instead of an undefined name or an error.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { BankService } from '#core/calls/bank-service';
import { TrustedMerchants } from './trusted-merchants';

it('knows that a card trusts nobody by a shop without a name', async () => {
  const cardDetails = [{ merchantDetails: [{}] }];
  vi.spyOn(TestBed.inject(BankService), 'call').mockReturnValue(of({ cardDetails }));
  const reply = await firstValueFrom(TestBed.inject(TrustedMerchants).getInquiryMerchanttDetails('1'));
  expect(reply).toEqual([]);
});
