import { amount, flag, id, loose, text, word } from '../fields';

/** An account or a card, as the profile lists it. */
export const profileAccount = {
  cloakedAccountNo: text,
  encAccountNo: text,
  accountId: text,
  UUID: text,
  /** Masked. */
  accountNumber: text,
  lstFourDigitOfCard: text,
  accountName: text,
  productName: text,
  accountType: text,
  productType: text,
  hostProductCode: text,
  productSystemId: text,
  categoryCode: text,
  currency: text,
  /** The main balance, and what can be spent. Some replies call the amount `balanceValue`, others `balance`. */
  balInfo: [{ balanceId: text, balanceCurrency: text, balanceValue: amount, balance: amount }],
  productAccountStatusCode: text,
  /** Not empty: it is blocked. */
  blockAccountStatus: text,
  /** Neither empty nor a no: the details are not shown, and the market's message of this key says why. */
  isInlineMessageDisplay: text,
  inLineMsgNoDetailsContentId: text,
  /** Of a partner's card: whose it is. */
  costcoUserRole: text,

  cloakedRelNo: text,
  /** What the customer is to its owner: "JOT" owns it jointly, "POA" acts for him. */
  relationshipType: text,
  relationshipPricingGroup: text,
  /** "3" as the fifth character: a relationship across the border. */
  relationshipLevelRPG: text,
  /** A debit card pays from it in its currency. */
  isGWAccount: loose,
  /** "true": it belongs to the multi-currency wallet. */
  gwenrollstatus: loose,
  /** An entry that stands for several accounts. */
  isSummary: loose,
  productList: [{ cloakedAccountNo: text }],

  orgCode: text,
  cardlogo: text,
  /** Primary or supplementary card. */
  primarySupplementaryIndicator: word('P', 'S'),
  /** "OV": revolving credit line. */
  stmtType: text,
  CreditLineAmount: amount,
  /** The least that is due, with its currency. */
  StmtPayDueAmt: text,
  StmtOutstandingBalUnfrmtdVal: amount,
  preStmtBalUnfrmtdVal: amount,
  /** "true": the legacy pages hand the card over to the container. */
  isCardOnlyRedirectionReq: text,
};

const debitCard = {
  cloakedZorvCardNo: id,
  lastFourDigitsOfZorvCardNo: text,
  /** Of the account that it draws on, masked. */
  accountNo: text,
  embossName: text,
  cardFace: text,
  /** "ACT": active, "TLCK": locked for now, "DCT" and "PBA": to be activated. */
  zorvCardStatusCode: text,
  /** "Y": the plastic card is activated. */
  plasticActivationIndicator: word('Y', 'N'),
  zorvCardLastIssueDate: text,
};

/** Who the customer is and what he has. Every service that brings the profile brings it so. */
export const customerProfile = {
  customerID: text,
  activeUserId: text,
  currentMfaType: text,
  /** "1": before the sign-on, "4": only balances show. All others are a customer's, above all "3". */
  appMode: loose,
  customerSegment: text,
  custType: text,
  isCardOnlyAcc: loose,
  relationshipPricingGroup: text,
  businessPrimaryCurrency: text,
  maskedEmailId: text,
  welcomeMessage: {
    userName: text,
    customerFirstName: text,
    customerLastName: text,
    lastLoginDatetime: text,
  },
  accountSummary: { brandingType: text },
  accountClusters: [
    {
      /** "1": deposits, "2": investments, "3": loans and credit lines, "4": cards. Spelt so. */
      catagoryCode: loose,
      isGBACategorySupported: flag,
      objAccountInfoTab: [profileAccount],
      /** Ready for display, with its currency. */
      totalBalance: text,
      totalDescription: text,
    },
  ],
  activeZorvCardDetails: [debitCard],

  /** The office that keeps the customer's accounts. */
  customerAccountOffice: text,
  branchCode: text,
  deptCode: text,

  /** The phone that holds the active e-signature certificate. */
  esign_manufacturer: text,
  esign_model: text,
  esign_certStatus: text,
  /** There is such a certificate, and the customer's present phone is the one that holds it. */
  esign_activeReg: word('Y', 'N'),
  esign_deviceIDMatch: word('Y', 'N'),
  esign_serialNoMatch: word('Y', 'N'),

  /** "P": a parent; "C" or "T": the customer's own card may stand under a parent's control. Empty: neither. */
  parentChildAssociationIndicator: text,
  /** Of a child: the parent alone settles what the card can do. */
  parentChildToggleFlag: loose,
  externalAccountDisplayConsentInd: text,
  gbaCustomerHoldingNonGbaAccountIndicator: text,
  /** "true": the multi-currency wallet is open to him. */
  gweligiblestatus: loose,
  /** "Y": it is in use. */
  gwenrollstatus: loose,

  retailOfferId: text,
  retailWaveId: text,
  retailCampaignId: text,
  activeLoanAccountsFlag: loose,
  activeCreditCardAccountsFlag: loose,
  activeRetailAccountsFlag: loose,
  isCustomerForeigner: loose,
  customerEligibleForCrossSellFlag: loose,
  /** "true", as a text. */
  customerInLoansCrossSellAgeLimit: loose,
};

/** The profile as the legacy pages get it, with more in it. */
export const accountSummary = {
  ...customerProfile,
  /** He has one account only, whose details are his first page. */
  singleAccount: loose,
  /** "Y": he may see his balances without a sign-on, and does. */
  tindrelEligible: text,
  tindrelEnrolled: text,
};
