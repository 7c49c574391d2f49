import { TestBed } from '@angular/core/testing';
import { EMPTY, firstValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { session } from '#base/session';
import { sendTwice } from '#base/testing/sent-twice';
import { CardManageService } from '#business/cards/card-manage-service';
import { Profiles } from '#core/app/profiles';
import { Submission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import type { Purpose } from './cards';
import { LostAndReplaceService } from './lost-and-replace-service';

it('shows which card the bank could not block, unless it may have done so the first time', async () => {
  const bank = startAppAt(await startBankBeside());
  const service = TestBed.inject(LostAndReplaceService);
  const [card] = await firstValueFrom(service.cardsFor('replace'));
  // The entry carries a card id, so the service passes the bank's results on as they are.
  const results = [{ cardId: card!.cardCloakNumber, resultCode: 'NOT_IN_USE' }];
  vi.stubGlobal('fetch', (address: string, request?: RequestInit) =>
    address.includes('reportLostReplace')
      ? Promise.resolve(Response.json({ rs: { success: true, rsData: { results } } }))
      : bank.fetch(address, request),
  );
  // `EMPTY` never gives consent. That the block still goes through shows that the listing didn't
  // call for any.
  const block = () =>
    firstValueFrom(new Submission(session.scope).send(service.block([card!], () => EMPTY, '')));
  expect(await block()).toMatchObject({ kind: 'done', reply: { results } });
  // From here the request counts as sent twice, so the same refusal may only mean that the first
  // attempt had already blocked the card.
  sendTwice();
  expect(await block()).toEqual({ kind: 'unknown' });
});

it('lets the customer block the cards of his profile where the bank leaves out the list', async () => {
  const bank = startAppAt(await startBankBeside());
  // The profile has to be in the store first, because the fallback list is built from it.
  TestBed.inject(AppStore)._setCustomerProfile(await firstValueFrom(TestBed.inject(Profiles).refreshed({})));
  const service = TestBed.inject(LostAndReplaceService);
  const idsOf = async (purpose: Purpose) =>
    (await firstValueFrom(service.cardsFor(purpose)))
      .map(({ cardCloakNumber }) => cardCloakNumber)
      .toSorted();
  const all = await idsOf('report');
  vi.stubGlobal('fetch', (address: string, request?: RequestInit) =>
    address.includes('cardListing')
      ? Promise.resolve(Response.json({ rs: { success: true, rsData: {} } }))
      : bank.fetch(address, request),
  );
  expect(await idsOf('report')).toEqual(all);
  // The profile stands in for the listing only when cards are reported, so ordering fails without
  // one.
  await expect(idsOf('replace')).rejects.toThrow();
});

// Neither reply names a card: `{}` has no results and `[{}]` has one without an id. Both have to
// count as success for the card asked about.
it.each([{}, { results: [{}] }])(
  'orders new cards of which the bank says only what they cost and %j',
  async (told) => {
    const bank = startAppAt(await startBankBeside());
    const service = TestBed.inject(LostAndReplaceService);
    const [card] = await firstValueFrom(service.cardsFor('replace'));
    const orders: unknown[] = [];
    vi.stubGlobal('fetch', (address: string, request?: RequestInit) => {
      const isOrder = address.includes('reportLostReplace');
      if (isOrder) orders.push(JSON.parse(request?.body as string));
      if (!isOrder && !address.includes('replacementAddressFee')) return bank.fetch(address, request);
      return Promise.resolve(
        Response.json({ rs: { success: true, rsData: { totalDeliveryCost: 0, ...told } } }),
      );
    });
    // Skips the step-up. The service clears this flag as it reads it, so it serves one call.
    TestBed.inject(CardManageService).isReplacementProved = true;
    const delivery = await firstValueFrom(service.replacementAddressFee([card!.cardCloakNumber]));
    // The fee of a single card falls back to the total, here 0.
    expect(delivery.cards).toMatchObject([{ fee: '0' }]);
    const outcome = await firstValueFrom(new Submission(session.scope).send(service.replace(delivery, '')));
    expect(outcome).toMatchObject({ kind: 'done', reply: { results: [{ resultCode: 'SUCCESS' }] } });
    // The fee reply had no `controlFlowId`, so the order names its cards instead.
    expect(orders).toMatchObject([{ replacementIndicator: 'REPLACE', cardIds: [card!.cardCloakNumber] }]);
  },
);
