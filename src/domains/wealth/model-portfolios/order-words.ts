/** What the parts of an order say of a portfolio: the market's texts for it, under the names that the parts have for them. */
import { combineLatest, map } from 'rxjs';
import { portfolioRoad } from './road';
import { loadTexts } from './texts';

/**
 * Four texts have to arrive before the first answer, since combineLatest waits until each of its
 * sources has spoken; after that, a new value from one of them gives a new whole. The account
 * texts are spread first, so a name listed below wins over the same name among them. Most of the
 * names below are new ones for old texts: Txt_MonthlyTrade_DefaultFee, for instance, is filled
 * from Txt_RSPTrade_DefaultFee. Renaming the left side breaks whoever reads the result, renaming
 * the right side loses the text.
 */
const inDigitalWealth = () =>
  combineLatest([
    loadTexts('eMFPorfolioTrade_300_krq'),
    loadTexts('emfKrqPortfolioPromoObj'),
    loadTexts('promoCodeOptionContent'),
    loadTexts('eMFAccountOpening_200'),
  ]).pipe(
    map(([texts, promotion, card, account]) => ({
      ...account,
      Txt_Fee_Waived: texts.Txt_Fee_Waived,
      Txt_OneTimeTrade_DefaultFee: texts.Txt_OneTimeTrade_DefaultFee,
      Txt_OneTimeTrade_DefaultFeeValue: texts.Txt_OneTimeTrade_DefaultFeeValue,
      Txt_OneTimeTrade_CalculatedFee: texts.Txt_OneTimeTrade_CalculatedFee,
      Txt_MonthlyTrade_DefaultFee: texts.Txt_RSPTrade_DefaultFee,
      Txt_RSPTrade_DefaultFeeValue: texts.Txt_RSPTrade_DefaultFeeValue,
      Txt_RSPTrade_CalculatedFee: texts.Txt_RSPTrade_CalculatedFee,
      Err_RSPMF_MinAmtCheck1: texts.Err_RSPTrade_MinAmmountCheck1,
      Err_RSPMF_MinAmtCheck2: texts.Err_RSPTrade_MinAmmountCheck2,
      Txt_EndDate_SelectDate: texts.Txt_EndDate_SelectDate,
      Txt_PromoToolTip_Text1: texts.Txt_Mul_Cur_PromoToolTip_Text1,
      Txt_PromoToolTip_Text2: texts.Txt_Mul_Cur_PromoToolTip_Text2,
      Txt_KRQPromoCode_OneTimeDetail: texts.Txt_KRQPromoCode_OneTimeDetail,
      Txt_KRQPromoCode_To: texts.Txt_KRQMFPromoCode_To,
      Txt_KRQPromoCode_MonthlyDetail: texts.Txt_KRQPromoCode_MonthlyDetail,
      Txt_KRQPromoCode_MonthlyInstallment1: texts.Txt_KRQPromoCode_MonthlyInstallment1,
      Txt_KRQPromoCode_MonthlyInstallment2: texts.Txt_KRQPromoCode_MonthlyInstallment2,
      Link_KRQPromoCode_TnC: card.Link_KRQPromoCode_TnC,
      Hdr_Terms: promotion.Txt_MFBuy_Promotion_PDF_name,
      Txt_PromoOnce: card.Txt_KRQPromoCode_Disclaimer,
      Link_MFPromoCode_ApplyNow: promotion.Txt_MFBuy_Promotion_Apply_btn,
      Link_MFPromoCode_UseLater: promotion.Txt_MFBuy_Promotion_Remove_btn,
    })),
  );

/**
 * The other half of the choice in amountWords, made when that function is called and not again on
 * later values. Minimum, tooltip, promotion and link texts carry the same names here as in
 * inDigitalWealth, so whoever shows them need not ask which half ran. Fee texts come from there
 * alone, Txt_OfferUntil from here alone, so a reader of those has to cope with their absence.
 * Txt_RSPMAC_Disclaimer2 is put together from two texts with a space between; a template string
 * would write a missing one out as "undefined". Texts of eMFP_trade_400 are laid over this result
 * afterwards and win where names meet.
 */
const elsewhere = () =>
  combineLatest([
    loadTexts('eMFP_trade_300'),
    loadTexts('emfNonKrqPortfolioPromoObj'),
    loadTexts('eMUPromoCode-card'),
  ]).pipe(
    map(([texts, promotion, card]) => ({
      Txt_Aria_Next: texts.Txt_Aria_Next,
      Lbl_MFTrade_OneTimeText: texts.Lbl_MFTrade_OneTimeText,
      Lbl_OneTime_MinAmt: texts.Lbl_OneTime_MinAmt,
      Lbl_OneTime_MinAmt2: texts.Lbl_OneTime_MinAmt2,
      Err_OneTimeMF_MinAmtCheck: texts.Err_OneTimeTrade_MinAmountCheck,
      Txt_RSPMAC_Disclaimer1: texts.Txt_RSPTrade_Minimum1,
      Txt_RSPMAC_Disclaimer2: `${texts.Txt_RSPTrade_Minimum2} ${texts.Txt_RSPTrade_Minimum3}`,
      Err_RSPMF_MinAmtCheck1: texts.Err_RSPTrade_MinAmountCheck1,
      Err_RSPMF_MinAmtCheck2: texts.Err_RSPTrade_MinAmountCheck2,
      Txt_PromoToolTip_Text1: texts.Txt_PromoToolTip_Text1,
      Txt_PromoToolTip_Text2: texts.Txt_PromoToolTip_Text2,
      Txt_KRQPromoCode_OneTimeDetail: card.OneTimeDetail,
      Txt_KRQPromoCode_To: card.To,
      Txt_KRQPromoCode_MonthlyDetail: card.MonthlyDetial,
      Txt_KRQPromoCode_MonthlyInstallment1: card.MonthlyInstallment1,
      Txt_KRQPromoCode_MonthlyInstallment2: card.MonthlyInstallment2,
      Txt_OfferUntil: card.investBy,
      Hdr_Terms: promotion.Txt_MFBuy_Promotion_PDF_name,
      Link_MFPromoCode_ApplyNow: promotion.Txt_MFBuy_Promotion_Apply_btn,
      Link_MFPromoCode_UseLater: promotion.Txt_MFBuy_Promotion_Remove_btn,
    })),
  );

/** Where the customer enters his amounts. What doesn't suit him has the same names for portfolios and for single funds. */
export const amountWords = () =>
  combineLatest([
    portfolioRoad.state.isKrq ? inDigitalWealth() : elsewhere(),
    loadTexts('eMFP_trade_400'),
  ]).pipe(map(([texts, misfits]) => ({ ...texts, ...misfits })));

/** Where he has put much into one place. */
export const concentrationWords = () =>
  loadTexts('eMFPortfolioTrade_500').pipe(
    map(({ Txt_OneTimeInv_Title, Txt_ConcCheck_MonthlyInv }) => ({
      Txt_OneTimeInv_Title,
      Txt_ConcCheck_MonthlyInv,
    })),
  );

/** Where he reviews the order. */
export const reviewWords = () =>
  combineLatest([loadTexts('eMFPortfolioTrade_600'), loadTexts('eMFP_trade_400')]).pipe(
    map(([texts, misfits]) => ({
      ...misfits,
      Btn_Again: texts.Btn_IDSError_Retry,
      Txt_CustomerRel_MFAccount: texts.Txt_MF_Account,
      Txt_CustomerRel_MFRSPAccount: texts.Txt_RSP_Account,
      Txt_MFTradeRecap_OneTimeTxn: texts.Txt_PortfolioRecap_OneTimeTxn,
      Txt_MFTradeRecap_RSPTxn: texts.Txt_PortfolioRecap_RSPTxn,
      Txt_RSPMFRecap_AmtWithFees: texts.Txt_RSPMFRecap_AmtWithFees,
      Txt_RSPMFRecap_OnEvery: texts.Txt_RSPMFRecap_OnEvery,
      Err_MFTradeRecap_LowFund: texts.Err_OneTimeMFRecap_LowFund,
      Txt_MFTradeRecap_Promo: texts.Txt_OneTimeMFRecap_Promo,
      Txt_MFTradeRecap_PromoText: texts.Txt_OneTimeMFRecap_PromoText,
      Txt_MFTradeRecap_RSPPromo: texts.Txt_RSPMFRecap_Promo,
      Txt_MFTradeRecap_RSPPromoText: texts.Txt_RSPMFRecap_PromoText,
      Txt_PromoLater: `${texts.Txt_OneTimeMFRecap_NoPromoText} ${texts.Txt_OneTimeMFRecap_NoPromoText_ViewMore}`,
      Link_MFPromoCode_ApplyNow: texts.Link_MFPromoCode_ApplyNow,
      Link_MFPromoCode_UseLater: texts.Link_MFPromoCode_UseLater,
    })),
  );
