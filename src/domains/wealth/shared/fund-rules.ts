/** What the market lets customers do with funds. */

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    mutualFund?: FundRules;
  }
}

export interface FundRules {
  /** Savings plans are sold, ... */
  readonly isRspAcctSupported?: boolean;
  /** ... also without an investment at once. */
  readonly individualRspTxnSupported?: boolean;
  /** Who would put too much into one place is told so, and on the second of the two pages asked for less. */
  readonly ifSupportConcentrationCheck?: boolean;
  readonly showXQBConcentrationCheckScreen?: boolean;
  /** The fund's documents are not listed: the phone shows them all before the order is sent. */
  readonly hideDocumentation?: boolean;
  /** The bank may call the customer before it carries out what he has ordered. */
  readonly enableRemoteChannelValidation?: boolean;
  /** Investors are warned of sales that leave too little behind what they have borrowed. */
  readonly marginCallOnFund?: boolean;
  /** Off: a fund's documents aren't sent by e-mail. */
  readonly enableEmailAlert?: boolean;
  /** The documents of funds have an address each, in place of a server for all. Risk ratings aren't explained. */
  readonly separateBuyRSP?: boolean;
  /** The volatility of a fund shows without the years that it is of. */
  readonly hideRiskExposureVolYear?: boolean;
  /** Whoever has no money-market funds can read about them. */
  readonly educationalEnhancement?: boolean;
  /** What shares and bonds are worth is told with a notice of its own. */
  readonly securitiesDisclaimer?: boolean;
  /** An account for savings plans alone is an account for funds, too. */
  readonly isRSPAccountSupported?: boolean;
  /** In digital wealth, a new fund account is linked with accounts in all currencies. */
  readonly linkAllCurrenciesEnabled?: boolean;
  /** In digital wealth, any amount can go into a portfolio. */
  readonly disableMaxInvestmentAmtValidation?: boolean;
  /** Funds from abroad are held in other accounts than those from here. */
  readonly isFundIndicatorSupported?: boolean;
  /** Where it is there, savings plans begin as soon as they can. */
  readonly rspDateEnhancement?: {
    /** Their first day is chosen in a calendar. */
    readonly showCalendar?: boolean;
  };
  /** Which special categories a buyer is warned of: by what his assessment has brought, for complex funds and for others. */
  readonly isVCRestulSupported?: boolean;
  readonly VCFlag?: readonly { readonly errorKey: string; readonly errorMap?: readonly string[] }[];
  /** All of them are asked to think twice before the order's recap instead. */
  readonly isMutualFundVcValidationSupported?: boolean;
}
