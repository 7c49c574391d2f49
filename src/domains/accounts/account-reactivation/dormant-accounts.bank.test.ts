import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { it, expect, vi } from 'vitest';
import { session } from '#base/session';
import { StepUp } from '#core/step-up/step-up';
import { Submission } from '#core/step-up/submission';
import { type Deed, signOnAt, startAppAt, tryDeed } from '#core/testing/bank';
import { type BankBeside, startBankBeside } from '#stand-ins/bank/beside';
import { codeByMessage } from '#stand-ins/bank/code-by-message';
import { DormantAccounts } from './dormant-accounts';

/**
 * Set by each run of the table before its deed, so the deeds may read it only inside their
 * functions.
 */
let customer: ReturnType<BankBeside['customer']>;

const api = <Api>(type: Type<Api>): Api => TestBed.inject(type);
/**
 * Looks the account up anew at each call, so that a status read after the deed is the current one.
 */
const account = (name: string) => customer.books.accounts().find((one) => one.name === name)!;

const deeds: Readonly<Record<string, Deed>> = {
  retreiveAcctsToReactivate: {
    ask: () => api(DormantAccounts).retreiveAcctsToReactivate(),
    told: { accounts: [{ accountName: 'Companion Card' }] },
  },
  confirmAccountReactivation: {
    ask: () =>
      api(DormantAccounts).confirmAccountReactivation(
        [account('Everyday Account'), account('Companion Card')].map(({ id }) => id),
        { SowFields: { employmentStatus: 'RETIRED', sourceOfWealth: 'SAVINGS', pension: 'N' } },
      ),
    told: { refusals: {} },
    changes: [() => account('Companion Card').status, 'active'],
  },
};

it.each(Object.entries(deeds))('%s', async (_, deed) => {
  const bank = await signOnAt(await startBankBeside({ customer: 'demo-services' }), codeByMessage);
  customer = bank.customer('demo-services');
  await tryDeed(deed);
});

it('wakes the accounts that it can, and says why others stay asleep', async () => {
  const bank = startAppAt(await startBankBeside({ customer: 'demo-back' }));
  vi.spyOn(TestBed.inject(StepUp), 'begin').mockReturnValue(of(true));
  const [first, second] = bank
    .customer('demo-back')
    .books.accounts()
    .filter(({ status }) => status === 'dormant');
  const errorMsg = 'Please call us about this account.';
  // Handed out in the order of the calls: the first account gets the yes, the second the no. This
  // holds because `wake` sends one request after another.
  const answers = [{ status: 'success' }, { status: 'error', errorMsg }];
  vi.stubGlobal('fetch', (address: string, request?: RequestInit) =>
    address.includes('ktro_encrypt_form')
      ? Promise.resolve(Response.json(answers.shift()))
      : bank.fetch(address, request),
  );
  const plan = TestBed.inject(DormantAccounts).confirmAccountReactivation([first!.id, second!.id], {});
  const outcome = await firstValueFrom(new Submission(session.scope).send(plan));
  // One refusal out of two accounts is still a success, with the reason under the id of the
  // account that sleeps on.
  expect(outcome).toMatchObject({ kind: 'done', reply: { refusals: { [second!.id]: errorMsg } } });
});
