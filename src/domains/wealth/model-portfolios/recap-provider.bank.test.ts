import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { startAppAt } from '#core/testing/bank';
import { StepUp } from '#core/step-up/step-up';
import { startBankBeside } from '#stand-ins/bank/beside';
import { MutualFundPortfolioFdm } from './provider';
import { PortfolioRecapFdm } from './recap-provider';

it('announces no fund account to an investor who has opened one since he chose his portfolio', async () => {
  const bank = startAppAt(await startBankBeside({ customer: 'demo-wealth' }));
  vi.spyOn(TestBed.inject(StepUp), 'begin').mockReturnValue(of(true));
  const { books } = bank.customer('demo-wealth');
  const [own, joint] = books.relationships;
  // Picked once, before they move, so that `give` can hand the same accounts to the joint
  // relationship and back.
  const accounts = books.accounts('investment').filter(({ relationship }) => relationship === own);
  const give = (relationship = own) => accounts.forEach((one) => Object.assign(one, { relationship }));
  const portfolio = TestBed.runInInjectionContext(() => new MutualFundPortfolioFdm());
  const recap = TestBed.runInInjectionContext(() => new PortfolioRecapFdm());
  give(joint);
  await firstValueFrom(portfolio.findRelationships({ params: {} }));
  const [investor] = await firstValueFrom(portfolio.relationshipRows());
  // Needs no subscription: the investor is put on the road during the call itself.
  portfolio.checkRiskProfileFlow({ payload: investor!.payload });
  await firstValueFrom(recap.settlementAccountCurrencyCodeCheck());
  expect(await firstValueFrom(recap.lacksAccount())).toBe(true);
  give(own);
  // The relationship on the road still has no account, so this check asks the bank again and
  // stores the fresh one.
  await firstValueFrom(recap.settlementAccountCurrencyCodeCheck());
  expect(await firstValueFrom(recap.lacksAccount())).toBe(false);
});
