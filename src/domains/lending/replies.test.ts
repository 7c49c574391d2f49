import { TestBed } from '@angular/core/testing';
import { firstValueFrom, map, type Observable } from 'rxjs';
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { startApp } from '#core/testing/screen';
import { EppBookingService } from './card-instalments/epp-booking-service';
import { Instalments } from './instalments-inquiry/instalments';
import { CardLoans } from './shared/card-loans';

const conversion = {
  ...{ cardId: '1', isStatement: true, isPending: false, loanAmount: '900' as Decimal },
  ...{ transactions: [], currencyCode: 'HKD' },
};

const wish = { accountId: '1', loanAmount: '900' as Decimal };

it.each([
  ['leaves out the lists', undefined, 'unknown'],
  ['leaves out what their entries go by', [{}], 'unknown'],
  ['lists none', [], 0],
])('knows of plans, loans and instalments what the bank says, where it %s', async (_, list, count) => {
  startApp({
    services: {
      'easyPaymentPlans/1': { eppOffers: list },
      'uvro/loanEligibility': { loanEligibilityDetails: list },
      'loanRepaymentPlans/1': list ?? {},
      'cardsinstalments/loanSummary': { instalments: list },
    },
  });
  const countOf = (asked: Observable<ServiceReply<readonly unknown[]> | null>) =>
    firstValueFrom(asked.pipe(map(rsData))).then(
      ({ length }) => length,
      () => 'unknown',
    );
  const plans = await firstValueFrom(TestBed.inject(EppBookingService).getEasyPaymentPlans(conversion));
  const loans = firstValueFrom(TestBed.inject(CardLoans).getLoanEligibility('uvro').pipe(map(rsData))).then(
    ({ accounts }) => accounts.length,
    () => 'unknown',
  );
  expect([
    plans?.eppOffers.length ?? 'unknown',
    await loans,
    await countOf(TestBed.inject(Instalments).getLoanSummary()),
    await countOf(TestBed.inject(CardLoans).getPaymentPlan('uvro', wish)),
  ]).toEqual([count, count, count, count]);
});

it.each([
  [undefined, 'unknown'],
  [[], undefined],
])(
  'knows of no statement to convert only where the bank lists none: %j',
  async (creditCardStatement, found) => {
    const creditCardStatementSummary = [{ cardId: '1', creditCardStatement }];
    startApp({ services: { 'cards/statements': { creditCardStatementSummary } } });
    const asked = firstValueFrom(TestBed.inject(EppBookingService).getConvertibleStatement('1'));
    expect(await asked.catch(() => 'unknown')).toBe(found);
  },
);
