import { TestBed } from '@angular/core/testing';
import { firstValueFrom, map } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AppController } from '#core/calls/app-controller';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { startApp } from '#core/testing/screen';
import { type BankBeside, startBankBeside } from '#stand-ins/bank/beside';
import type { ReviewedVouchers } from './vouchers';

let bank: BankBeside;

beforeEach(async () => {
  bank = await startBankBeside();
  startApp();
  vi.stubGlobal('WJQ_CSRF_TOKEN', bank.token);
  vi.stubGlobal('fetch', bank.fetch);
});

afterEach(() => bank.close());

it('wants a proof before much is spent in a day, however small the vouchers are', async () => {
  const [card] = bank.customer().books.accounts('card');
  const ask = (operation: string, body: object) =>
    firstValueFrom(
      TestBed.inject(AppController)
        .post<ServiceReply<ReviewedVouchers>>('rewardsCatalogue', operation, body)
        .pipe(map(rsData)),
    );
  const buy = async (quantity: number) => {
    const order = { cardId: card?.id, itemId: 'BAKERY', quantity };
    const { controlFlowId, isOTPNeed } = await ask('reviewVouchers', order);
    const end = await ask('redeemVouchers', { controlFlowId }).then(
      () => 'bought',
      () => 'refused',
    );
    return [isOTPNeed, end, card?.points];
  };
  expect(await buy(5)).toEqual([false, 'bought', 20_300]);
  expect(await buy(1)).toEqual([true, 'refused', 20_300]);
});
