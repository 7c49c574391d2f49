import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { session } from '#base/session';
import { Profiles } from '#core/app/profiles';
import { StepUp } from '#core/step-up/step-up';
import { Submission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { LostCardReports } from './report-lost';

it('believes that a lost card is not blocked only while it is listed', async () => {
  const bank = startAppAt(await startBankBeside({ signedOn: true }));
  TestBed.inject(AppStore)._setCustomerProfile(await firstValueFrom(TestBed.inject(Profiles).refreshed()));
  vi.spyOn(TestBed.inject(StepUp), 'begin').mockReturnValue(of(true));
  const reports = TestBed.inject(LostCardReports);
  const list = await firstValueFrom(reports.repotlostloadTw());
  const [card] = list.cards;
  const no = { status: 'error', errorMsg: 'Please choose one of your cards.' };
  vi.stubGlobal('fetch', (address: string, request?: RequestInit) =>
    (request?.body as URLSearchParams).get('_eventId') === 'blockCard'
      ? Promise.resolve(Response.json(no))
      : bank.fetch(address, request),
  );
  const end = async () =>
    (await firstValueFrom(new Submission(session.scope).send(reports.repotlostConfirmTw(card!, list, ''))))
      .kind;
  expect(await end()).toBe('refused');
  bank.customer().books.debitCard(card!.cardUUID).status = 'closed';
  expect(await end()).toBe('unknown');
});
