/*
 * Checks how a review is filled up from the chosen plan and the amount asked for.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { reviewIn } from './readers';

it('shows what the chosen plan costs where the review does not repeat it', () => {
  const plan = { tenor: '24', annualRate: '16.8' as Decimal, installmentAmount: '2467.31' as Decimal };
  const asked = { ...plan, loanAmount: '50000' as Decimal };
  expect(reviewIn({ controlFlowId: 'C-1' }, asked)).toMatchObject(asked);
  // Only the rate is told here, so 17 replaces 16.8 and the rest stays.
  const told = { controlFlowId: 'C-1', annualRate: '17' } as unknown as Parameters<typeof reviewIn>[0];
  expect(reviewIn(told, asked)).toMatchObject({ ...asked, annualRate: '17' });
});
