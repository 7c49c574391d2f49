import { TestBed } from '@angular/core/testing';
import { lastValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { startApp } from '#core/testing/screen';
import { BnplService } from './bnpl-service';

const limit = 'maximumAttemptsLimitExceeded';

it.each([
  ['another account', { controlFlowId: 'K', newDirectDebitAccount: { accountNumber: '•••• 0001' } }, limit],
  // The browser may have sent it twice by itself, and the last penny of the day is on its way.
  ['this account', { controlFlowId: 'K', newDirectDebitAccount: { accountNumber: '•••• 7745' } }, ''],
])(
  'believes that no penny was sent where the bank waits for the code of %s',
  async (_, details, customCode) => {
    startApp({
      services: { 'bnplServicing/pennyTransfer': new Error(limit), 'bnplServicing/accountDetails': details },
    });
    const account = { accountNumber: '40817745', bankBranchNumber: '318005', bankName: 'Harbour' };
    const penny = lastValueFrom(TestBed.inject(BnplService).pennyTransfer('A', account));
    await expect(penny).rejects.toMatchObject({ customCode });
  },
);
