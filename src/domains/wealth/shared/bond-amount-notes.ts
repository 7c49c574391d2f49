import { joined } from '#base/text';
import type { AppUtils } from '#core/market/app-utils';
import { type AmountFault, type BondSide, limitsOf } from './bond-limits';
import type { BondOrderTexts } from './bond-order-texts';
import type { BondRecord } from './bond-records';

/** By the pages on which the market has them. */
interface Words {
  readonly buying: BondOrderTexts['ebondsInputBuyContent'];
  readonly dealing: BondOrderTexts['eBondsBuySell_100'];
}

/** What the bank takes in an order for a bond: the market's words, and behind each the limit itself. */
export function amountNotes(
  { buying, dealing }: Words,
  bond: BondRecord,
  side: BondSide,
  utils: Pick<AppUtils, 'format' | 'formatCurrencyHelper'>,
) {
  const { minimum, increment, largest, farthest } = limitsOf(bond, side, utils);
  const own = {
    BUY: [buying.Txt_eBondsBondCalc_MinIncTxt, buying.Err_eBondsInpBuy_Price_LowerBound],
    SELL: [dealing.Txt_eBondsInpBuySell_MinIncTxt, dealing.Err_eBondsInpSell_Price_UpperBound],
  } as const;
  const [inSteps, bound] = own[side];
  const steps = joined(' ', inSteps, increment);
  const tooLittle = joined(' ', buying.Err_eBondsBondCalc_MinSubAmt, minimum);
  const faults: Readonly<Record<AmountFault, string>> = {
    tooLittle,
    offStep: joined('. ', tooLittle, steps),
  };
  return {
    least: joined(' ', buying.Txt_eBondsInpBuySell_MinSubTxt, minimum),
    steps,
    faults,
    tooLarge: joined(' ', dealing.Err_eBondsInpBuySell_Txnlimit, largest),
    tooFar: joined(' ', bound, farthest),
  };
}
