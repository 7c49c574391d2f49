/*
 * Sorts the flat texts of a bond's page into groups that components can look up by code, such as a
 * coupon type, a rank or a warning. It keeps no state: loadWords calls wordsOf whenever texts
 * arrive and passes on just the group it was asked for. The content is imported as a type only, so
 * this module checks its keys against the JSON without loading it. Facts and ratings spell Label
 * and About with capitals, features and warnings in lower case, so their entries can't be swapped.
 * Among the obstacles, texts.Obstacles is spread last and would replace an entry of the same key.
 */
import { joined } from '#base/text';
import type content from './texts/ebonds.en.json';

/** What the texts of a bond's page say, by what they are about. */
export const wordsOf = (texts: (typeof content)['ebonds']['ebonds200Content']) => ({
  facts: {
    AskPrice: { Label: texts.Lbl_AskPrice, About: texts.Txt_AskPrice_InfoDsc },
    BidPrice: { Label: texts.Lbl_BidPrice, About: texts.Txt_BidPrice_InfoDsc },
    Held: { Label: texts.Lbl_Held },
    YieldToMat: {
      Label: texts.Txt_eBondsProductDetails_YieldToMat,
      About: texts.Txt_eBondsProductDetails_YieldToMat_InfoDsc,
    },
    YieldToCall: {
      Label: texts.Txt_eBondsProductDetails_YieldToCall,
      About: texts.Txt_eBondsProductDetails_YieldToCall_InfoDsc,
    },
    CpTyp: { Label: texts.Txt_eBondsProductDetails_CpTyp },
    NextCoupDate: { Label: texts.Txt_eBondsProductDetails_NextCoupDate },
    CpnFreq: { Label: texts.Txt_eBondsProductDetails_CpnFreq },
    MaturityDate: { Label: texts.Txt_eBondsProductDetails_MaturityDate },
    YearsToMat: { Label: texts.Txt_eBondsProductDetails_YearsToMat },
    AmtRcvdatMAT: {
      Label: texts.Lbl_eBondsProductDetails_AmtRcvdatMAT,
      About: texts.Txt_eBondsProductDetails_AmtRcvdatMAT_InfoDsc,
    },
    EstdAnnCoupon: {
      Label: texts.Lbl_eBondsProductDetails_EstdAnnCoupon,
      About: texts.Txt_eBondsProductDetails_EstdAnnCo_InfoDsc,
    },
    NextCallDate: {
      Label: texts.Txt_eBondsProductDetails_NextCallDate,
      About: texts.Txt_eBondsProductDetails_NextCallDate_InfoDsc,
    },
    NextCallPrice: { Label: texts.Txt_eBondsProductDetails_NextCallPrice },
    RankDebtSec: {
      Label: texts.Txt_eBondsProductDetails_RankDebtSec,
      About: texts.Txt_eBondsProductDetails_RnkDbtSc_InfoDsc,
    },
    MinAmt: { Label: texts.Lbl_MinAmt },
    MinInc: { Label: texts.Lbl_MinInc },
    Txt_Perpetual: texts.Txt_eBondsProductDetails_MatDt_PERPETUAL,
    CouponTypes: {
      FIXED: texts.Txt_eBondsProductDetails_CpTyp_FIXED,
      FLOATING: texts.Txt_eBondsProductDetails_CpTyp_FLOATING,
      VARIABLE: texts.Txt_eBondsProductDetails_CpTyp_VARIABLE,
      ZERO_COUPON: texts.Txt_eBondsProductDetails_CpTyp_ZERO_COUPON,
    },
    Frequencies: {
      ANNUAL: texts.Txt_eBondsProductDetails_CpnFreq_ANNUAL,
      SEMI_ANNUAL: texts.Txt_eBondsProductDetails_CpnFreq_SEMI_ANNUAL,
      QUARTERLY: texts.Txt_eBondsProductDetails_CpnFreq_QUARTERLY,
      MONTHLY: texts.Txt_eBondsProductDetails_CpnFreq_MONTHLY,
    },
    Ranks: {
      '1ST_LIEN': texts.Txt_eBondsProductDetails_Rank_1ST_LIEN,
      '2ND_LIEN': texts.Txt_eBondsProductDetails_Rank_2ND_LIEN,
      '3RD_LIEN': texts.Txt_eBondsProductDetails_Rank_3RD_LIEN,
      SENIOR: texts.Txt_eBondsProductDetails_Rank_SENIOR,
      SENIOR_UNSECURED: texts.Txt_eBondsProductDetails_Rank_SENIOR_UNSECURED,
      SUBORDINATED: texts.Txt_eBondsProductDetails_Rank_SUBORDINATED,
    },
  },
  /** Of issuers. */
  sectors: {
    AGENCY: texts.Txt_eBondsProductDetails_IndAgency,
    AGRICULTURE: texts.Txt_eBondsProductDetails_IndAgri,
    BASICMATERIALS: texts.Txt_eBondsProductDetails_IndBasicMat,
    COMMERCE: texts.Txt_eBondsProductDetails_IndComm,
    CONSUMERCYCLICAL: texts.Txt_eBondsProductDetails_IndConscyc,
    CONSUMERNONCYCLICAL: texts.Txt_eBondsProductDetails_IndConsNon,
  },
  ratings: {
    DebtSecRating: {
      Label: texts.Txt_eBondsProductDetails_DebtSecRating,
      About: texts.Txt_eBondsProductDetails_DebtSecuritiesRating_InfoDsc,
    },
    DebtSecOut: {
      Label: texts.Txt_eBondsProductDetails_DebtSecOut,
      About: texts.Txt_eBondsProductDetails_DebtSecuritiesOutlook_InfoDsc,
    },
    IssuerRating: {
      Label: texts.Txt_eBondsProductDetails_IssuerRating,
      About: texts.Txt_eBondsProductDetails_IssrRtg_InfoDsc,
    },
    Lbl_SP: texts.Txt_eBondsProductDetails_IssrRtgSP,
    Lbl_Moodys: texts.Txt_eBondsProductDetails_IssrRtgMdys,
    Lbl_Fitch: texts.Txt_eBondsProductDetails_IssrRtgFitch,
    Txt_None: texts.Txt_NoRating,
  },
  /** What is only good to know. */
  features: {
    HIGH_YIELD: {
      label: texts.Txt_eBondsProductDetails_UnrHghYld_InfoHdr,
      about: texts.Txt_eBondsProductDetails_UnrHghYld_InfoDsc,
    },
    SUBORDINATED: {
      label: texts.Txt_eBondsProductDetails_Subord,
      about: texts.Txt_eBondsProductDetails_Subord_InfoDsc,
    },
    KEEP_WELL: {
      label: texts.Txt_eBondsProductDetails_KpWelDd,
      about: joined(
        ' ',
        texts.Txt_eBondsProductDetails_KpWelDd_InfoDsc,
        texts.Txt_eBondsProductDetails_KpWelDd_InfoDsc2,
      ),
    },
    GUARANTORS: {
      label: texts.Txt_eBondsProductDetails_MultGuar,
      about: texts.Txt_eBondsProductDetails_MultGuar_InfoDsc,
    },
    VARIABLE: {
      label: texts.Txt_eBondsProductDetails_WithVar,
      about: texts.Txt_eBondsProductDetails_WithVar_InfoDsc,
    },
    DEFERRAL: {
      label: texts.Txt_eBondsProductDetails_WithDefNCum,
      about: texts.Txt_eBondsProductDetails_WithDef_InfoDsc,
    },
    DEFERRAL_CUMULATIVE: {
      label: texts.Txt_eBondsProductDetails_WithDefCum,
      about: texts.Txt_eBondsProductDetails_WithDef_InfoDsc,
    },
    CONVERTIBLE: {
      label: texts.Txt_eBondsProductDetails_CnvExch,
      about: texts.Txt_eBondsProductDetails_CnvExch_InfoDsc,
    },
    EXTENDIBLE: {
      label: texts.Txt_eBondsProductDetails_ExtMat,
      about: texts.Txt_eBondsProductDetails_ExtMat_InfoDsc,
    },
  },
  /** What a buyer has to accept. */
  warnings: {
    LONGTENOR: {
      label: texts.Txt_eBondsProductDetails_LongTenor,
      about: texts.Txt_eBondsProductDetails_LngTnrWarnDsc01,
      more: texts.Txt_eBondsProductDetails_LngTnrWarnDsc02,
    },
    PERPETUAL: {
      label: texts.Txt_eBondsProductDetails_Perp,
      about: texts.Txt_eBondsProductDetails_PerpWarnDsc01,
      more: texts.Txt_eBondsProductDetails_PerpWarnDsc02,
    },
    WITHCONTIGENT: {
      label: texts.Txt_eBondsProductDetails_WithContig,
      about: texts.Txt_eBondsProductDetails_WtCntWarnDsc01,
      more: texts.Txt_eBondsProductDetails_WtCntWarnDsc02,
    },
    CLAIMELIMINATION: {
      label: texts.Txt_eBondsProductDetails_ClaimElim,
      about: texts.Txt_eBondsProductDetails_ClmElmWarnDsc01,
      more: texts.Txt_eBondsProductDetails_ClmElmWarnDsc02,
    },
  },
  /** What keeps him from buying, and where he can put it right. */
  obstacles: {
    BLACKOUT: { Txt: texts.Txt_eBondsProductDetails_BlackOut_Desc, Link: '' },
    NO_PRICE: { Txt: texts.Txt_NoAsk_Price_Desc, Link: '' },
    ...texts.Obstacles,
  },
});

/**
 * Derived from the function, so a new group or key appears here by itself, and a renamed one fails
 * to compile where it is used. The argument of loadWords is limited to these group names:
 * loadWords('facts') yields Words['facts'], the type that the earnings of the result screen take.
 * Nothing here ties the keys under warnings to the Warning type of warnings.ts, though both now
 * list the same four; a warning added there needs its texts added here under the same code.
 */
export type Words = ReturnType<typeof wordsOf>;
