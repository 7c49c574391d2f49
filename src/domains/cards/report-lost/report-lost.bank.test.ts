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

it.each([
  ['it is listed', true],
  ['it is in use by the profile, where the bank lists none', false],
])('believes that a lost card is not blocked only while %s', async (_, isListed) => {
  const bank = startAppAt(await startBankBeside({ signedOn: true, customer: 'demo-services' }));
  TestBed.inject(AppStore)._setCustomerProfile(await firstValueFrom(TestBed.inject(Profiles).refreshed()));
  vi.spyOn(TestBed.inject(StepUp), 'begin').mockReturnValue(of(true));
  const reports = TestBed.inject(LostCardReports);
  const list = await firstValueFrom(reports.repotlostloadTw());
  const [card] = list.cards;
  const no = { status: 'error', errorMsg: 'Please choose one of your cards.' };
  vi.stubGlobal('fetch', async (address: string, request?: RequestInit) => {
    if ((request?.body as URLSearchParams).get('_eventId') === 'blockCard') return Response.json(no);
    const answer = await bank.fetch(address, request);
    if (isListed || !address.includes('tw_report_lost')) return answer;
    return Response.json({ ...((await answer.json()) as object), cards: undefined });
  });
  const end = async () =>
    (await firstValueFrom(new Submission(session.scope).send(reports.repotlostConfirmTw(card!, list, ''))))
      .kind;
  expect(await end()).toBe('refused');
  bank.customer('demo-services').books.debitCard(card!.cardUUID).status = 'closed';
  expect(await end()).toBe('unknown');
});

it('names a lost card as the bank does, whatever that calls its list of them', async () => {
  const bank = startAppAt(await startBankBeside({ signedOn: true }));
  TestBed.inject(AppStore)._setCustomerProfile(await firstValueFrom(TestBed.inject(Profiles).refreshed()));
  vi.stubGlobal('fetch', async (address: string, request?: RequestInit) => {
    const answer = (await (await bank.fetch(address, request)).json()) as object;
    return Response.json({ ...answer, cards: undefined, notes: [], lostCards: [{ cardUUID: 'C-7' }] });
  });
  const { cards } = await firstValueFrom(TestBed.inject(LostCardReports).repotlostloadTw());
  expect(cards).toMatchObject([{ cardUUID: 'C-7' }]);
});
