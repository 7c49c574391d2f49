/**
 * What pages tell the tags that follow. They set a field when they know it, and it stays until they set another
 * value. Texts from the server may be set as they are.
 */
export interface TagContext {
  customerID?: string;
  /** The customer's segment. */
  brandType?: string;
  /** The customer's line of business. */
  custType?: string;
  /** Line of business of the page. */
  lobType?: string;
  /** "tindrel": the dashboard was opened from the pre-login balance view. */
  entryMethod?: string;
  /** The one-time password or challenge in use. */
  otpType?: string;
  /** Set once the transaction under way went through a step-up. */
  transactionInterdictedFrom?: string;
  transactionType?: string;
  pnttTransferType?: string;
  pnttPaymentMode?: string;
  /** Fines or taxes. */
  govPaymentType?: string;
  gosusCheckMode?: string;
  adhocPayeePntType?: string;
  /** How many cards are being activated. */
  crdaNumberOfCards?: string;
  accountCategory?: string;
  /** Code of the alert that is being set up. */
  pushType?: string;
  /** Id of the alert whose message brought the customer here. */
  pushCampaignType?: string;
  /** What the locator looks for: "branch", "atm" or both. */
  locationType?: string;
  obpMerchantName?: string;
  obpHelpScreenName?: string;
  obpErrorMessage?: string;
  contactUsComponent?: string;
  prodCategory?: string;
  uvroInsOptpageheader?: string;
  MFAcustError?: string;
  eStatementcustError?: string;
  AccSearchCUST_ERROR?: string;
  SuppressMultiChannelCUST_ERROR?: string;
  /** Full name of the page that was tagged last. */
  currentPage?: string;
}
