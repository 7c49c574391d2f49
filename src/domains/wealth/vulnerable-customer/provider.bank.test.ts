import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { VulnerableCustomerFdm } from './provider';

it('leaves no answer blank where the bank has no words for it', async () => {
  const bank = startAppAt(await startBankBeside({ market: 'HK' }));
  // Renaming the field in the raw reply makes responseText missing everywhere, and leaves the rest
  // of the reply as it was.
  const answer: typeof fetch = async (address, request) =>
    new Response((await (await bank.fetch(address, request)).text()).replaceAll('"responseText"', '"_"'));
  vi.stubGlobal('fetch', answer);
  const care = TestBed.runInInjectionContext(() => new VulnerableCustomerFdm());
  await firstValueFrom(care.prepare());
  await firstValueFrom(care.checkVCAQuestionnaire());
  care.choose({ payload: care.assessmentRows()![0]!.payload });
  const rows = [
    ...(await firstValueFrom(care.questionRows())),
    ...(await firstValueFrom(care.agreementRows())),
  ];
  const names = rows.map(({ options }) => options.map(({ name }) => name));
  // The agreement comes last and has two answers, so its names come from the app's own Yes and No.
  expect(names.at(-1)).toEqual(['Yes', 'No']);
  expect(names.flat()).not.toContain('');
});
