/*
 * Checks enrolling and leaving against a running bank by the card's points: the same 700.00 is
 * spent before, during and after, so the differences show what enrolment changes.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { beforeEach, expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { session } from '#base/session';
import { Submission } from '#core/step-up/submission';
import { startAppAt } from '#core/testing/bank';
import { type BankBeside, startBankBeside } from '#stand-ins/bank/beside';
import { PayWithPointsService } from './pay-with-points-service';

let bank: BankBeside;

beforeEach(async () => {
  bank = startAppAt(await startBankBeside());
});

it('lets points pay new purchases at a shop by themselves, until that ends', async () => {
  const service = TestBed.inject(PayWithPointsService);
  const { books } = bank.customer();
  const [card] = books.accounts('card');
  if (!card) throw new Error('He has no card');
  /** How many points it has taken, less what it has earned. */
  const buy = (amount: string) => {
    // The number is taken before posting, because the card is a live record whose points change
    // with the purchase.
    const { points } = card;
    books.post({ from: card, to: 'Corner Grocer', amount, description: 'Corner Grocer' });
    return points - card.points;
  };
  const change = (plan: ReturnType<PayWithPointsService['delEnrollment']>) =>
    firstValueFrom(new Submission(session.scope).send(plan));

  expect(buy('700.00')).toBe(-7);
  const terms = { pwpMerchantAmount: '500' as Decimal, periodOption: '3 months' };
  expect(await change(service.enrollment(card.id, 'Corner Grocer', terms))).toMatchObject({ kind: 'done' });
  // Of the first, 500 is paid with 5000 points while 7 are earned, which leaves 4993. All of
  // 200.50 takes 2005 and earns 2, hence 2003. The 20.00 leaves the points as they were.
  expect([buy('700.00'), buy('200.50'), buy('20.00')]).toEqual([4993, 2003, 0]);
  expect(books.postings(card)[1]).toMatchObject({ description: 'Points for Corner Grocer' });

  await change(service.delEnrollment(card.id, 'Corner Grocer'));
  expect(buy('700.00')).toBe(-7);
});
