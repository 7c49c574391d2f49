import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { session } from '#base/session';
import { StepUp } from '#core/step-up/step-up';
import { Submission } from '#core/step-up/submission';
import { startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { AccountsApi } from './accounts-api';

it('wakes the accounts that it can, and says why others stay asleep', async () => {
  const bank = startAppAt(await startBankBeside({ customer: 'demo-back' }));
  vi.spyOn(TestBed.inject(StepUp), 'begin').mockReturnValue(of(true));
  const [first, second] = bank
    .customer('demo-back')
    .books.accounts()
    .filter(({ status }) => status === 'dormant');
  const errorMsg = 'Please call us about this account.';
  const answers = [{ status: 'success' }, { status: 'error', errorMsg }];
  vi.stubGlobal('fetch', (address: string, request?: RequestInit) =>
    address.includes('ktro_encrypt_form')
      ? Promise.resolve(Response.json(answers.shift()))
      : bank.fetch(address, request),
  );
  const plan = TestBed.inject(AccountsApi).confirmAccountReactivation([first!.id, second!.id], {});
  const outcome = await firstValueFrom(new Submission(session.scope).send(plan));
  expect(outcome).toMatchObject({ kind: 'done', reply: { refusals: { [second!.id]: errorMsg } } });
});
