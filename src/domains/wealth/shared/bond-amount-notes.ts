/*
 * Puts together the sentences that tell a customer which amounts and prices the bank takes for a
 * bond. First limitWords picks the market's wording by side and by the place where he types, then
 * amountNotes sets the bond's own limits behind that wording. Both are plain functions without
 * state, so a template can call them again whenever the bond, the side or the place changes.
 */
import { joined } from '#base/text';
import type { AppUtils } from '#core/market/app-utils';
import { type AmountFault, type BondSide, limitsOf } from './bond-limits';
import type { BondOrderTexts } from './bond-order-texts';
import type { BondRecord } from './bond-records';

/** Where the customer says how much he wants. */
export type AmountPlace = 'order' | 'change' | 'calculator';

/** The market's words for what the bank takes. The limit itself stands behind each. */
interface LimitWords {
  readonly least: string;
  readonly steps: string;
  readonly tooLittle: string;
  readonly tooLarge: string;
  readonly tooFar: string;
  /** What he can do about too large an order. */
  readonly remedy?: string;
}

/** The pages on which the market has them. */
interface Pages {
  readonly buying: BondOrderTexts['ebondsInputBuyContent'];
  readonly dealing: BondOrderTexts['eBondsBuySell_100'];
  readonly changing: BondOrderTexts['eBondsModifyInputContent'];
  readonly trying: BondOrderTexts['ebondsCalculatorContent'];
}

export function limitWords(
  { buying, dealing, changing, trying }: Pages,
  side: BondSide,
  place: AmountPlace,
): LimitWords {
  const isPurchase = side === 'BUY';
  // Also the base for the other places, so it is made before the place is looked at. The wording
  // of one side can come from another page: a sale takes its smallest amount from the buying page
  // and its fault from the calculator's.
  const order: LimitWords = {
    least: buying.Txt_eBondsInpBuySell_MinSubTxt,
    steps: isPurchase ? buying.Txt_eBondsBondCalc_MinIncTxt : dealing.Txt_eBondsInpBuySell_MinIncTxt,
    tooLittle: isPurchase ? buying.Err_eBondsBondCalc_MinSubAmt : trying.Err_eBondsBondCalc_MinSubAmt,
    tooLarge: dealing.Err_eBondsInpBuySell_Txnlimit,
    tooFar: isPurchase
      ? buying.Err_eBondsInpBuy_Price_LowerBound
      : dealing.Err_eBondsInpSell_Price_UpperBound,
  };
  if (place === 'order') return order;
  // The wording for a price too far off isn't replaced here, so it stays that of the order.
  if (place === 'change')
    return {
      ...order,
      least: changing.Txt_eBondsModifyBuy_MinSubTxt,
      steps: isPurchase ? changing.Txt_eBondsModifyBuy_MinIncTxt : changing.Txt_eBondsBondCalc_MinIncTxt,
      tooLittle: changing.Err_eBondsModifyBuy_MinSubAmt,
      tooLarge: changing.Err_eBondsModifyBuy_Txnlimit,
    };
  // Only the calculator has a remedy. For a sale it borrows the order's wording for a price too
  // far off.
  return {
    least: trying.Txt_eBondsBondCalc_MinAmtTxt,
    steps: trying.Txt_eBondsBondCalc_MinIncTxt,
    tooLittle: trying.Err_eBondsBondCalc_MinSubAmt,
    tooLarge: trying.Err_eBondsCalc_Txnlimit,
    tooFar: isPurchase ? trying.Err_eBondsBondCalc_Price_LowerBound : order.tooFar,
    remedy: trying.Err_eBonds_Msgalert_ContactRM,
  };
}

/** What the bank takes in an order for a bond. Nothing of a limit that it hasn't set. */
export function amountNotes(
  words: LimitWords,
  bond: BondRecord,
  side: BondSide,
  utils: Pick<AppUtils, 'format'>,
) {
  const { minimum, increment, largest, farthest } = limitsOf(bond, side, utils);
  // Without a limit the result is empty, so words such as "at least" can't stand there without
  // their figure.
  const say = (text: string, limit?: string, more?: string) => (limit ? joined(' ', text, limit, more) : '');
  const steps = say(words.steps, increment);
  const tooLittle = say(words.tooLittle, minimum);
  // Whoever misses the step reads the minimum as well as the step. If the bank has set neither,
  // the fault has no words of its own, and the caller has to bring some.
  const faults: Readonly<Record<AmountFault, string>> = {
    tooLittle,
    offStep: joined('. ', tooLittle, steps),
  };
  return {
    least: say(words.least, minimum),
    steps,
    faults,
    tooLarge: say(words.tooLarge, largest, words.remedy),
    tooFar: say(words.tooFar, farthest),
  };
}
