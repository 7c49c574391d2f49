/*
 * Checks which other plan length is offered, how far a payment goes after the bank's first answer,
 * and that an unusable purchases reply counts as a failure. Bank replies are given to startApp by
 * service name, and the calls it records show what was really asked.
 */
import { TestBed } from '@angular/core/testing';
import { lastValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { Scope } from '#base/scope';
import { Steps } from '#core/step-up/steps';
import { Submission } from '#core/step-up/submission';
import { startApp } from '#core/testing/screen';
import { BnplEppService, eligibleTenorOf } from './bnpl-epp-service';

// The tenors are text but are sorted as numbers, since as text '12' would come before '3'. From
// 12, 3 and 6 the present 3 drops out, and 6 is the smallest left.
it.each([
  [3, ['12', '3', '6'], '6'],
  [6, ['12', '3', '6'], '3'],
  [3, ['3'], undefined],
  [3, [], undefined],
])('offers to those who pay in %i instalments, of %j, %s', (loanTenor, eligibleTenorList, offered) => {
  expect(eligibleTenorOf({ loanTenor, eligibleTenorList })).toBe(offered);
});

// An answer without controlFlowId ends the payment after one request. With one, the confirmation
// follows at 20, the amount sent, while 21 is refused before any confirmation is asked for.
it.each<[told: object, names: readonly string[], outcome: object]>([
  [{ referenceNumber: 'R' }, ['payment_preprocess/A'], { kind: 'done', reply: { referenceNumber: 'R' } }],
  [{}, ['payment_preprocess/A'], { kind: 'done' }],
  [
    { controlFlowId: 'K', paymentAmount: '20' },
    ['payment_preprocess/A', 'BNPL/payment_confirmation'],
    { kind: 'done' },
  ],
  [{ controlFlowId: 'K', paymentAmount: '21' }, ['payment_preprocess/A'], { kind: 'refused' }],
  [new Error('NO_PAYER'), ['payment_preprocess/A'], { kind: 'refused' }],
])('after the answer %j has asked for no more than %j', async (told, names, outcome) => {
  const purchases = [{ loanReferenceNumber: 'L' }];
  const { calls } = startApp({ services: { 'payment_preprocess/A': told, 'purchases/A': { purchases } } });
  const payment = {
    loanReferenceNumber: 'L',
    paymentAmount: '20' as Decimal,
    paymentOption: 'PAYMENT_FULL',
  } as const;
  const plan = TestBed.inject(Steps)
    .given(payment)
    .request((given) => TestBed.inject(BnplEppService).adhocPaymentPreprocessAPI('A', given), {
      whereToLook: 'accounts',
    });
  expect(await lastValueFrom(new Submission(new Scope()).send(plan))).toMatchObject(outcome);
  expect(calls.map(({ name }) => name).filter((name) => name.includes('payment_'))).toEqual(names);
});

it('takes purchases of which the bank says nothing for unknown, not for none', async () => {
  const unnamed = { purchases: [{ merchantName: 'Summit Sports' }] };
  startApp({ services: { 'purchases/A': {}, 'purchases/B': { purchases: [] }, 'purchases/C': unnamed } });
  const service = TestBed.inject(BnplEppService);
  await expect(lastValueFrom(service.getPurchases('A'))).rejects.toThrow();
  // A list whose one entry has no loanReferenceNumber fails as well, because dropping the entry
  // would look like having no purchases.
  await expect(lastValueFrom(service.getPurchases('C'))).rejects.toThrow();
  expect(await lastValueFrom(service.getPurchases('B'))).toMatchObject({ purchases: [] });
});
