import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { session } from '#base/session';
import { StepUp } from '#core/step-up/step-up';
import { Submission } from '#core/step-up/submission';
import { startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { AccountsApi } from './accounts-api';

it.each([
  { status: 'error', errorCode: 'NOT_DORMANT' },
  { status: 'success', errorCode: 'NOT_DORMANT' },
  { status: 'success', transID: 'NavigateToErrorPage' },
])('calls an account asleep only while it is, whatever the bank says to the repetition: %j', async (no) => {
  const bank = startAppAt(await startBankBeside({ customer: 'demo-back' }));
  vi.spyOn(TestBed.inject(StepUp), 'begin').mockReturnValue(of(true));
  const [woken, asleep] = bank
    .customer('demo-back')
    .books.accounts()
    .filter(({ status }) => status === 'dormant');
  const refusal = { ...no, errorMsg: 'This account is active already.' };
  vi.stubGlobal('fetch', (address: string, request?: RequestInit) => {
    if (!address.includes('ktro_encrypt_form')) return bank.fetch(address, request);
    woken!.status = 'active';
    return Promise.resolve(Response.json(refusal));
  });
  const plan = TestBed.inject(AccountsApi).confirmAccountReactivation([woken!.id, asleep!.id], {});
  const outcome = await firstValueFrom(new Submission(session.scope).send(plan));
  expect(outcome).toMatchObject({ kind: 'done', reply: { refusals: { [asleep!.id]: refusal.errorMsg } } });
});
