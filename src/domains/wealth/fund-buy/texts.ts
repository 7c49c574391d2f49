/*
 * Puts together the texts for buying a fund. The purchase's own texts are joined with one shared
 * text, and three lists say which name a text goes by in each other setting. A function passed
 * along with those lists looks at the state of the purchase road and names the setting for the
 * money market. Components call loadTexts for one screen, and its words pass through
 * withOrderWords on the way out.
 */
import type { Observable } from 'rxjs';
import { fundTextsOf, type ScreenTexts, withOrderWords } from '../shared/fund-texts';
import { fundPurchaseRoad, isMoneyMarket } from './road';
import { MutualFund as shared } from '../shared/texts/mutualfund.en.json';
import { MutualFund } from './texts/mutualfund.en.json';

/**
 * The shared text comes after the spread, so it wins should the purchase's own file ever get one
 * of the same name.
 */
const texts = { ...MutualFund, Txt_Aria_Back: shared.Txt_Aria_Back };

export type Texts = ScreenTexts<typeof texts>;

/**
 * On the left the name used here, on the right the one to look up instead. Both lists below use
 * these pairs: MutualFundKrq puts a screen before the name, so Txt_RSPMAC_Disclaimer1 leads to
 * eMF-trade-300-krq.Txt_RSPTrade_Disclaimer1, while CoffrelKrq takes the right side as it stands.
 */
const plans = {
  Txt_MACTrade_TransactionAmountText: 'Txt_MFTrade_TransactionAmountText',
  Txt_RSPMAC_Disclaimer1: 'Txt_RSPTrade_Disclaimer1',
  Txt_RSPMAC_Disclaimer2: 'Txt_RSPTrade_Disclaimer2',
};

/**
 * These keep their names and only get mf-trade-550-krq. before them. The button to lower the
 * amount is not among them, because its name differs on the two sides, so it has a line of its own
 * below.
 */
const concentration = [
  'Txt_Aria_Back',
  'Txt_AgreeConcCheck_Title',
  'Txt_AgreeConcCheck_Text1',
  'Txt_AgreeConcCheck_Text2',
  'Txt_AgreeConcCheck_Text3',
  'Txt_AgreeConcCheck_Text4',
  'Btn_AgreeConcCheck_Proceed',
];

/** What digital wealth says otherwise of an order, also of one for the money market. */
const krqOrders = {
  Err_MFTradeRecap_LowFund: 'Txt_PortfolioRecap_InsufficientFunds',
  Txt_MFTradeRecap_RSPPromo: 'Txt_RSPMFRecap_Promo',
  Txt_MFTradeRecap_RSPPromoText: 'Txt_RSPMFRecap_PromoText',
  Txt_OneTimeMFConfirm_Status: 'Txt_OneTimeMFConf_TxnStatus',
  Txt_OneTimeMFConfirm_Unsuccessful: 'Txt_OneTimeTxnStatus_OrderFailed',
  Txt_RSPMFConfirm_Status: 'Txt_RSPMFConf_TxnStatus',
  Txt_MFTradeConfirm_PromoText: 'Txt_OneTimeMFConfirm_PromoTxt1',
  Link_ShowSummary: 'Link_MFTrade_ShowSummary',
};

/**
 * The last argument is a function, not a value, so that the road's state is read when it is called
 * and not once when this module loads. Within a list later entries win over earlier ones, so what
 * is set after krqOrders may replace a name from it.
 */
const load = fundTextsOf(
  texts,
  {
    // Elsewhere, a fee has another name once it is reckoned.
    MutualFund: {
      Txt_OneTimeTrade_CalculatedFee: 'Txt_OneTimeTrade_DefaultFee',
      Txt_RSPTrade_CalculatedFee: 'Txt_MonthlyTrade_DefaultFee',
    },
    MutualFundKrq: {
      ...krqOrders,
      ...Object.fromEntries(Object.entries(plans).map(([own, name]) => [own, `eMF-trade-300-krq.${name}`])),
      Err_RSPMF_MinAmtCheck1: 'eMF-trade-300-krq.Err_RSPMF_MinAmtCheck1',
      Err_RSPMF_MinAmtCheck2: 'eMF-trade-300-krq.Err_RSPMF_MinAmtCheck2',
      Err_WAARRCheck_Title: 'eMF-trade-300-krq.Txt_WarrCheck_Title',
      Err_WAARRCheck_Text: 'eMF-trade-300-krq.Txt_WarrCheck_Text',
      Err_TenureCheck_Title: 'eMF-trade-300-krq.Txt_TenureCheck_Title',
      Err_TenureCheck_Text: 'eMF-trade-300-krq.Txt_TenureCheck_Text',
      Err_RefCheck_Title: 'eMF-trade-300-krq.Txt_RefCurrencyCheck_Title',
      Err_RefCheck_Text: 'eMF-trade-300-krq.Txt_RefCurrencyCheck_Text',
      Btn_ReviewIRP: 'eMF-trade-300-krq.Btn_ReviewIRP',
    },
    CoffrelKrq: {
      ...krqOrders,
      ...plans,
      Txt_MACTrade_MinOneTimeAmountLabel: 'Txt_MFTrade_MinOneTimeAmountLabel',
      Err_OneTimeMF_MinAmtCheck: 'Err_OneTimeTrade_MinAmountCheck',
      Txt_KRQPromoCode_To: 'Txt_KRQMFPromoCode_To',
      ...Object.fromEntries(concentration.map((name) => [name, `mf-trade-550-krq.${name}`])),
      Btn_LowerBuyAmount: 'mf-trade-550-krq.Btn_AgreeConcCheck_LowerBuyAmt',
    },
  },
  () => (isMoneyMarket(fundPurchaseRoad.state) ? 'CoffrelKrq' : undefined),
);

/** The texts of one screen or part, for a component that is being made. */
export const loadTexts = <Screen extends keyof Texts>(screen: Screen): Observable<Texts[Screen]> =>
  withOrderWords(load(screen));

/** A fee's name, with its rate where that is known. */
export const withRate = (
  name: string,
  rate: string | undefined,
  { Txt_MFRecap_LP, Txt_MFRecap_CP }: Pick<Texts['review'], 'Txt_MFRecap_LP' | 'Txt_MFRecap_CP'>,
): string => (rate ? `${name} ${Txt_MFRecap_LP}${rate}${Txt_MFRecap_CP}` : name);
