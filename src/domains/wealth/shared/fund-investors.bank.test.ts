import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it, onTestFinished, vi } from 'vitest';
import { rsData } from '#core/calls/reply';
import { startApp } from '#core/testing/screen';
import { startBankBeside } from '#stand-ins/bank/beside';
import { MutualFundApiService } from './mutual-fund-api';

it.each([200, 400])('knows accounts that take no orders by the code of the no (%s)', async (status) => {
  const bank = await startBankBeside({ customer: 'demo-wealth' });
  onTestFinished(() => bank.close());
  startApp();
  vi.stubGlobal('WJQ_CSRF_TOKEN', bank.token);
  const no = { rs: { success: false, errorData: { code: 'LOCKED' } } };
  const answer: typeof fetch = (address, request) =>
    (address as string).includes('inquiryMutualFundsEligibility')
      ? Promise.resolve(Response.json(no, { status }))
      : bank.fetch(address, request);
  vi.stubGlobal('fetch', answer);
  const found = await firstValueFrom(TestBed.inject(MutualFundApiService).getInvestors());
  const [investor] = rsData(found).relationships;
  expect(investor).toMatchObject({ canOrder: false, canSave: false, mfAccount: [] });
});
