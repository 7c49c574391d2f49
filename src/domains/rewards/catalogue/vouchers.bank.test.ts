/*
 * Tests when buying vouchers takes a proof, against a bank started beside the app. The first test
 * goes through the bank calls themselves and watches the points in the bank's books. The second
 * sends the plan of RedemptionCatalogue with the step-up replaced by a spy.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { session } from '#base/session';
import { BankService } from '#core/calls/bank-service';
import { StepUp } from '#core/step-up/step-up';
import { Submission } from '#core/step-up/submission';
import { startAppAt } from '#core/testing/bank';
import { type BankBeside, startBankBeside } from '#stand-ins/bank/beside';
import { RedemptionCatalogue } from './vouchers';

let bank: BankBeside;

beforeEach(async () => {
  bank = startAppAt(await startBankBeside());
});

it('wants a proof before much is spent in a day, however small the vouchers are', async () => {
  const [card] = bank.customer().books.accounts('card');
  const bankCalls = TestBed.inject(BankService);
  const buy = async (quantity: number) => {
    const body = { cardId: card?.id ?? '', itemId: 'BAKERY', quantity };
    const { controlFlowId = '', isOTPNeed } = await firstValueFrom(
      bankCalls.call('rewardsCatalogue/reviewVouchers', { body }),
    );
    const redemption = bankCalls.call('rewardsCatalogue/redeemVouchers', { body: { controlFlowId } });
    // Either ending becomes a word, so a refusal can be compared instead of failing the test.
    const end = await firstValueFrom(redemption).then(
      () => 'bought',
      () => 'refused',
    );
    return [isOTPNeed, end, card?.points];
  };
  expect(await buy(5)).toEqual([false, 'bought', 20_300]);
  // One voucher alone is less than the five before it, so the need comes from the day's sum;
  // without a proof no points go.
  expect(await buy(1)).toEqual([true, 'refused', 20_300]);
});

it.each([
  [true, 1],
  [false, 0],
  [undefined, 1],
])('asks for a proof unless the review says that there is no need: %s', async (isOTPNeed, asked) => {
  // Only an explicit false skips the step-up; undefined counts like true, hence one call.
  const begin = vi.spyOn(TestBed.inject(StepUp), 'begin').mockReturnValue(of(false));
  const plan = TestBed.inject(RedemptionCatalogue).redeemVouchers(
    { controlFlowId: 'K-1', isOTPNeed },
    'c1',
    '',
  );
  await firstValueFrom(new Submission(session.scope).send(plan));
  expect(begin).toHaveBeenCalledTimes(asked);
});
