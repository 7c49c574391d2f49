/*
 * Checks that `inDigitalWealth` replaces only the texts that digital wealth words itself, and
 * keeps the rest.
 */
import { expect, it } from 'vitest';
import { inDigitalWealth } from './fund-page-texts';

it('lays the words of digital wealth over the usual ones, section by section', () => {
  const MutualFund = { eMF2_Landing_100: { Txt_FAQ: 'Questions', Btn_SeeAll: 'All' }, Other: { a: 'b' } };
  const MutualFundKrq = { eMF2_Landing_100_krq: { Txt_FAQ: 'Ask us' } };
  expect(inDigitalWealth({ MutualFund, MutualFundKrq })).toEqual({
    MutualFund: { eMF2_Landing_100: { Txt_FAQ: 'Ask us', Btn_SeeAll: 'All' }, Other: { a: 'b' } },
    MutualFundKrq,
  });
  // Without a MutualFundKrq there is nothing to merge, and the document comes back unchanged.
  expect(inDigitalWealth({ MutualFund })).toEqual({ MutualFund });
});
