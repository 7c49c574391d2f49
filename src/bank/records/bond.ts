import { amount, flag, id, text, word } from '../fields';

/** A bond. Amounts are in its currency, prices for 100 of it, yields and rates in percent a year. */
export const bondRecord = {
  securityCode: id,
  securityName: text,
  /** Its ISIN. */
  securityIdentifier: text,
  issuerName: text,
  securityCurrencyCode: text,
  stockMarket: text,
  /** Such as "COMMERCE". */
  issuerSector: text,
  /** Takes the place of `issuerSector` in bonds that an adviser has suggested. */
  industryCode: text,
  countryCode: text,
  /** From "1", the most careful, to "6". */
  productRiskRating: text,
  /** "CES": an authority can cancel the debt. */
  productCategory: word('CES'),

  securitySubtype: word('FIXED', 'FLOATING', 'VARIABLE', 'ZERO_COUPON'),
  couponRate: amount,
  /** Such as "QUARTERLY". */
  couponFrequency: text,
  nextCouponDate: text,
  /** Of the smallest order. */
  estimatedAnnualCoupon: amount,

  maturityDate: text,
  /** "PE": the debt is never due, whatever stands in `maturityDate`. */
  seniorityClassification: word('PE'),
  /** Set in lists where the debt is never due. */
  perpetualFlag: flag,
  yearsToMaturity: amount,
  /** In years, for whoever has said when he needs his money. */
  tenurePeriod: amount,
  maturityAmount: amount,
  longTenorFlag: flag,
  /** It can be written off when the issuer is in trouble. */
  contingentOrLossAbsorptionFlag: flag,
  /** Coupons that the issuer puts off are not lost. Spelt so. */
  deferalOfPaymentFlag: flag,
  /** What else is unusual about it. */
  features: [
    word(
      'HIGH_YIELD',
      'SUBORDINATED',
      'KEEP_WELL',
      'GUARANTORS',
      'VARIABLE',
      'DEFERRAL',
      'CONVERTIBLE',
      'EXTENDIBLE',
    ),
  ],

  /** At which the customer buys. "NA": nobody sells it. */
  askPrice: amount,
  askPriceTimestamp: text,
  /** At which he sells, and the bank buys. */
  bidPrice: amount,
  buyPriceTimestamp: text,
  yieldToMaturityAskPrice: amount,
  yieldToMaturityBidPrice: amount,
  yieldToCallAskPrice: amount,
  yieldToCallBidPrice: amount,

  minimumTradingLot: amount,
  lotSize: amount,
  nextBatchSubscriptionDate: text,

  callableBondFlag: flag,
  nextCallDate: text,
  nextCallPriceAmount: amount,

  longTermIssuerRatingAgency: { sAndpRating: text, moodysRating: text, fitchRating: text },
  /** Of the debt itself. */
  longTermRating: [
    {
      ratingAgencyCode: word('SP-RATING', 'MOODY-RATING', 'FITCH-RATING'),
      rating: text,
      ratingOutlook: text,
    },
  ],
  /** Such as "1ST_LIEN"; "N/A" where it has none. */
  debtSeniority: text,
};

/** What the bank makes of an order. Amounts are in the bond's currency. */
export const reviewedBondOrder = {
  controlFlowId: text,
  /** The last "CUSTOMERAMT" is what the customer pays or gets, all in all. */
  amountDetails: [{ amountType: word('CUSTOMERAMT'), chargeSettlementLcyAmount: amount }],
  /** What the customer pays or gets if the order waits until its last day. */
  maximumSettleAmount: amount,
  /** What the bonds cost by themselves. */
  investmentAmount: amount,
  accruedInterest: amount,
  maximumAccruedInterest: amount,
  feeAmount: amount,
  /** What the customer pays or gets in the currency of his account. */
  customerAmount: amount,
  estimatedAnnualCouponAmount: amount,
  yieldToMaturity: amount,
  yieldToCall: amount,
  /** When it is paid: the first day on which that can be, and the last. */
  valueDate: text,
  maxValueDate: text,
  /** How much would be in one place. */
  concentrationData: [
    {
      /** "1": in one product, "2": in one kind of product, "3": with one issuer. */
      category: text,
      /** "P" or "PASS": within the limit. "F" or "FAIL": above it. */
      result: text,
      /** The limit, in percent of all that the customer has. */
      threshold: amount,
    },
  ],
  /**
   * What he has to know first. "4064": all his investments together would be riskier than his profile says. "8080": there would be too little behind his loan. "1181", "1510", "1513": nobody deals
   * with it any more today. "1182", "1514": it is dealt with on the next business day. "4136": he hasn't said who may
   * see what he owns.
   */
  warningDetails: [{ code: word('4064', '8080', '1181', '1182', '1510', '1513', '1514', '4136') }],
  /** Whether he needs special care. */
  vcStatus: word('P', 'E', 'D', 'Y', 'N'),
};
