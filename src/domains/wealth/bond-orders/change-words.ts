/*
 * Picks the words for a changed order by its side and gives both sets the same keys, so that a
 * caller need not look at the side again. Both sets of texts have to be passed, though only one is
 * read; whatever is not 'BUY' takes the selling words.
 */
import type { BondSide } from '../shared/bond-limits';
import type { Texts } from './texts';

/** Of a changed order, the market says the same twice: of purchases, and of sales. */
export const changeWords = (
  side: BondSide,
  buying: Texts['eBondsModifyBuyReviewConfirm'],
  selling: Texts['eBondsModifySellReviewConfirm'],
) =>
  side === 'BUY'
    ? {
        kind: buying.Lbl_eBondsModifyBuy_ReviewConfirm_Buy,
        fee: buying.Lbl_eBondsModifyBuy_ReviewConfirm_fee,
        upTo: buying.Txt_eBondsModifyBuy_ReviewConfirm_fee_Upto,
        to: buying.Txt_eBondsModifyBuy_ReviewConfirm_To,
        Txt_Day: buying.Txt_eBondsModifyBuy_ReviewConfirm_Day,
        Txt_GoodTill: buying.Txt_eBondsModifyBuy_ReviewConfirmSell_Good_till,
        Txt_IncNightOrd: buying.Txt_eBondsModifyBuy_ReviewConfirm_IncNightOrd,
      }
    : {
        kind: selling.Lbl_eBondsModifySell_ReviewConfirm_Sell,
        fee: selling.Lbl_eBondsModifySell_ReviewConfirm_fee,
        upTo: selling.Txt_eBondsModifySell_ReviewConfirm_fee_Upto,
        to: selling.Txt_eBondsModifySell_ReviewConfirm_To,
        Txt_Day: selling.Txt_eBondsModifySell_ReviewConfirm_Day,
        Txt_GoodTill: selling.Txt_eBondsModifySell_ReviewConfirmSell_Good_till,
        Txt_IncNightOrd: selling.Txt_eBondsModifySell_ReviewConfirm_IncNightOrd,
      };

/**
 * Follows from both branches: a key added to one alone can't be relied on here until the other has
 * it too.
 */
export type ChangeWords = ReturnType<typeof changeWords>;
