/*
 * Sends the same card order twice, each time answered with an error, and checks that the outcome
 * depends on whether the customer's account has gained a card in between.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { Profiles } from '#core/app/profiles';
import { AppStore } from '#core/stores/app-store';
import { endAfterNo, startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { DebitCardApplications } from './application';

it('believes that no card was ordered only while none has come to the customer', async () => {
  const bank = startAppAt(await startBankBeside());
  TestBed.inject(AppStore)._setCustomerProfile(await firstValueFrom(TestBed.inject(Profiles).refreshed()));
  const no = { status: 'error', transID: 'NavigateToErrorPage', errorMsg: 'We cannot do this.' };
  const order = () =>
    endAfterNo(
      bank,
      'apply_debit_card/ktro_common_noForm',
      TestBed.inject(DebitCardApplications).SuccessDebitCardActivation(''),
      no,
    );
  expect(await order()).toBe('refused');
  const { books } = bank.customer();
  // The account gets its card outside the order, so the same error no longer proves that nothing
  // was ordered and the end turns from 'refused' to 'unknown'.
  books.issueDebitCard({ account: books.accounts('current')[0]! });
  expect(await order()).toBe('unknown');
});
