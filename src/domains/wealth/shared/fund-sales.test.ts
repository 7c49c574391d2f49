import { expect, it } from 'vitest';
import type { UnreadAmount } from '#base/money';
import { holdingIn } from './fund-sales';

const amount = (text: string) => text as unknown as UnreadAmount;
const known = { mfAccountId: 'm', fundCode: 'f', unitHeld: amount('1,234.5678') };

it('reads what is held of a fund by one of its prices, and leaves out what has none', () => {
  expect(holdingIn({ ...known, netAssetValueAmount: amount('10.31') })).toMatchObject({
    unitHeld: '1234.5678',
    latestPrice: '10.31',
    minimumUnitsForRedemption: '0',
  });
  expect(holdingIn(known)).toEqual([]);
});
