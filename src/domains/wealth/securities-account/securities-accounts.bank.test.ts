import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { Profiles } from '#core/app/profiles';
import { AppStore } from '#core/stores/app-store';
import { endAfterNo, startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { type Form, SecuritiesAccounts } from './securities-accounts';
import { hasApplied } from './standing';

it.each(['createBrokerageAccount', 'submitBrokerageForm'])(
  'believes a no to %s only where the bank says what is under way',
  async (service) => {
    const bank = startAppAt(await startBankBeside({ customer: 'demo-accounts' }));
    TestBed.inject(AppStore)._setCustomerProfile(await firstValueFrom(TestBed.inject(Profiles).refreshed()));
    const accounts = TestBed.inject(SecuritiesAccounts);
    const form = await firstValueFrom(accounts.getForm());
    const [investor] = form.rs?.success ? form.rs.rsData.investors : [];
    const { relationshipId, marketList } = investor!;
    const isTaken = (now: Form) => hasApplied(now, 'form', relationshipId);
    const apply = () =>
      service === 'submitBrokerageForm'
        ? accounts.applyOnPaper({ relationshipId, market: marketList[0]!, docIds: ['1'] }, isTaken, '')
        : accounts.open({ relationshipId, payers: [] }, isTaken, '');
    expect(await endAfterNo(bank, service, apply())).toBe('refused');
    const untold = (address: string, request?: RequestInit) =>
      address.includes('getLiabilityPendingList')
        ? Promise.resolve(new Response('', { status: 500 }))
        : bank.fetch(address, request);
    expect(await endAfterNo({ ...bank, fetch: untold as typeof fetch }, service, apply())).toBe('unknown');
  },
);
