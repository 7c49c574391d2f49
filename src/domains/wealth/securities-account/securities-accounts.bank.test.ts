import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { Profiles } from '#core/app/profiles';
import { RuleService } from '#core/market/rule-service';
import { AppStore } from '#core/stores/app-store';
import { startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { SecuritiesAccounts } from './securities-accounts';
import { nextFor } from './standing';

/** What the bank leaves out of what it says of those who invest. */
async function startWithout(field: string) {
  const beside = await startBankBeside();
  const answerTo = async (address: string, request?: RequestInit) => {
    const answer = await beside.fetch(address, request);
    if (!address.includes('relationshipList')) return answer;
    // Renames the field rather than removing it, so the answer stays valid JSON. The quotes in the
    // search keep longer names that merely contain the field as they are.
    return new Response((await answer.text()).replaceAll(`"${field}"`, '"unknown"'));
  };
  const bank = startAppAt({ ...beside, fetch: answerTo as typeof fetch });
  await firstValueFrom(TestBed.inject(RuleService).load());
  TestBed.inject(AppStore)._setCustomerProfile(await firstValueFrom(TestBed.inject(Profiles).refreshed()));
  const accounts = TestBed.inject(SecuritiesAccounts);
  const investors = async () => (await firstValueFrom(accounts.getForm())).investors;
  return { bank, accounts, investors };
}

it('finds the account that an investor has also where the bank names none with him', async () => {
  const { bank, investors } = await startWithout('accountId');
  const [account] = bank.customer().books.accounts('investment');
  expect(await investors()).toMatchObject([{ account: { accountId: account!.id } }]);
});

it('knows the account of an investor whom the bank lists no longer among those who can open one', async () => {
  const beside = await startBankBeside();
  // The list is empty but the call succeeds, so this covers an investor left out, not a failed
  // request.
  const answerTo = (address: string, request?: RequestInit) =>
    address.includes('relationshipList')
      ? Promise.resolve(Response.json({ rs: { success: true, rsData: { relationshipList: [] } } }))
      : beside.fetch(address, request);
  startAppAt({ ...beside, fetch: answerTo as typeof fetch });
  await firstValueFrom(TestBed.inject(RuleService).load());
  TestBed.inject(AppStore)._setCustomerProfile(await firstValueFrom(TestBed.inject(Profiles).refreshed()));
  const form = await firstValueFrom(TestBed.inject(SecuritiesAccounts).getForm());
  const [account] = beside.customer().books.accounts('investment');
  expect(form.investors).toMatchObject([{ account: { accountId: account!.id } }]);
  // The form built without the list must also lead on as for a customer who has an account.
  expect(nextFor(form, 'review')).toBe('HAS_ACCOUNT');
});
