import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { Profiles } from '#core/app/profiles';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import { startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { CardInHand } from './card-in-hand';

it('serves each card of the customer, also one that Hong Kong leaves out of the list', async () => {
  startAppAt(await startBankBeside({ market: 'HK' }));
  vi.spyOn(TestBed.inject(CommonService), 'countryCode', 'get').mockReturnValue('HK');
  const profile = await firstValueFrom(TestBed.inject(Profiles).refreshed());
  const [card] = profile.activeZorvCardDetails!;
  // Both are copies of one card, so the face and the number are what tells them apart. An unknown
  // face doesn't keep a card off the list.
  const plain = { ...card!, cardFace: 'PLAIN' };
  const untold = { ...card!, cloakedZorvCardNo: 'untold', cardFace: undefined };
  TestBed.inject(AppStore)._setCustomerProfile({ ...profile, activeZorvCardDetails: [plain, untold] });

  const inHand = TestBed.inject(CardInHand);
  expect(await firstValueFrom(inHand.takeOwn(plain.cloakedZorvCardNo))).toBe(true);
  expect((await firstValueFrom(inHand.debitcardList())).map(({ cardId }) => cardId)).toEqual(['untold']);
});
