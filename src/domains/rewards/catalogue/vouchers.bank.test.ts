import { TestBed } from '@angular/core/testing';
import { firstValueFrom, map } from 'rxjs';
import { beforeEach, expect, it } from 'vitest';
import { AppController } from '#core/calls/app-controller';
import { rsData } from '#core/calls/reply';
import { startAppAt } from '#core/testing/bank';
import { type BankBeside, startBankBeside } from '#stand-ins/bank/beside';

let bank: BankBeside;

beforeEach(async () => {
  bank = startAppAt(await startBankBeside());
});

it('wants a proof before much is spent in a day, however small the vouchers are', async () => {
  const [card] = bank.customer().books.accounts('card');
  const bankCalls = TestBed.inject(AppController);
  const buy = async (quantity: number) => {
    const body = { cardId: card?.id ?? '', itemId: 'BAKERY', quantity };
    const { controlFlowId = '', isOTPNeed } = await firstValueFrom(
      bankCalls.call('rewardsCatalogue/reviewVouchers', { body }).pipe(map(rsData)),
    );
    const redemption = bankCalls.call('rewardsCatalogue/redeemVouchers', { body: { controlFlowId } });
    const end = await firstValueFrom(redemption.pipe(map(rsData))).then(
      () => 'bought',
      () => 'refused',
    );
    return [isOTPNeed, end, card?.points];
  };
  expect(await buy(5)).toEqual([false, 'bought', 20_300]);
  expect(await buy(1)).toEqual([true, 'refused', 20_300]);
});
