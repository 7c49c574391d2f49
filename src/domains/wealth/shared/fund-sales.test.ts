import { expect, it } from 'vitest';
import type { UnreadAmount } from '#base/money';
import { holdingIn } from './fund-sales';

const amount = (text: string) => text as unknown as UnreadAmount;
const known = { mfAccountId: 'm', fundCode: 'f', unitHeld: amount('1,234.5678') };

it('reads what is held of a fund, and leaves out what is sold by an amount and has no price', () => {
  expect(holdingIn({ ...known, netAssetValueAmount: amount('10.31') })).toMatchObject({
    unitHeld: '1234.5678',
    latestPrice: '10.31',
    minimumUnitsForRedemption: '0',
  });
  expect(holdingIn(known)).toMatchObject({ fundCode: 'f', latestPrice: undefined });
  expect(holdingIn({ ...known, fundAssetTypeCode: 'MONEY_MARKET' })).toEqual([]);
});
