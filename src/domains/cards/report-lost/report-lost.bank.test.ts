import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { Profiles } from '#core/app/profiles';
import { AppStore } from '#core/stores/app-store';
import { startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { LostCardReports } from './report-lost';

it('names a lost card as the bank does, whatever that calls its list of them', async () => {
  const bank = startAppAt(await startBankBeside({ signedOn: true }));
  // The profile has to be stored before the list is loaded, as loading reads it from the store. It
  // is also fetched before the stub, so its own reply stays as it was.
  TestBed.inject(AppStore)._setCustomerProfile(await firstValueFrom(TestBed.inject(Profiles).refreshed()));
  vi.stubGlobal('fetch', async (address: string, request?: RequestInit) => {
    const answer = (await (await bank.fetch(address, request)).json()) as object;
    // An undefined field is dropped from the JSON, so no `cards` arrives; `notes` is another
    // array, which must not be taken for the list.
    return Response.json({ ...answer, cards: undefined, notes: [], lostCards: [{ cardUUID: 'C-7' }] });
  });
  const { cards } = await firstValueFrom(TestBed.inject(LostCardReports).repotlostloadTw());
  expect(cards).toMatchObject([{ cardUUID: 'C-7' }]);
});
