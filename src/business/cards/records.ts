/** What is known of a credit card. What the bank doesn't say is missing or empty. */
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';

export interface Card {
  /** Other records call it `cardId`, `accountId` or `cloakedAccountNo`. */
  readonly encodedCardNumber: string;
  readonly cardName: string;
  /** Its last digits, behind a mask. */
  readonly cardNumber: string;
  /** "ACT": in use; "NOC": new, "LOCK": locked, "DORM": asleep. The dashboard has the others. */
  readonly cardStatus: string;
  /** False: it was reported lost, and no other has taken its place. */
  readonly lostStolenReplacedFlag?: boolean;
  /** The customer has used the card itself, and not just its number. */
  readonly plasticActivatedFlag?: boolean;
  /** "NEWLY_ONBOARDED_CARD": it takes the place of no other. */
  readonly cardIssueReason?: string;
  readonly primarySupplementaryIndicator: 'P' | 'S';
  /** "COMPANION", or "C": it is somebody else's, who lets the customer use it. */
  readonly cardHolderType?: string;
  readonly IbanAccountNo: string;
  /** The currencies between which the customer can switch; empty where the card has only one. */
  readonly dualCurrencyList: readonly string[];
  /** The customer looks at the card in its second currency. */
  readonly alternateCurrencyDisplayed?: boolean;
  /** One for each currency, the card's own first; nothing in place of one of which the bank says too little. */
  readonly sides: readonly (CardSide | undefined)[];
  /** Where several people have a card on the account: each card, the holder's first. */
  readonly accountCards: readonly AccountCard[];
  /** Three digits each: whose card it is, and what is printed on it. */
  readonly organization?: string;
  readonly logo?: string;
  /** What its holder turns on and off, as far as the market has it: "ON", "OFF" or "NOT_ALLOWED". */
  readonly switches?: Readonly<Partial<Record<CardSwitch, string>>>;
  /** The most that one payment takes while contactless is on. */
  readonly contactlessUpperLimit?: Decimal;
  /** When it can be used abroad. Without a last day, that has no end. */
  readonly abroad?: { readonly deStartDate: Day; readonly deEndDate?: Day };
  /** Its limit is higher for a while: how much it is, and the last day. */
  readonly raise?: { readonly currentCreditLimit: Decimal; readonly tcliExpireDate?: Day };
}

export interface AccountCard {
  readonly cloakId: string;
  readonly cardNumber: string;
  readonly cardMember: string;
}

export type CardSwitch = 'contactless' | 'quickPass' | 'overseas';

/** In which currency the customer looks at the card; empty for its own. Services ask it so. */
export const currencyShown = ({ alternateCurrencyDisplayed, dualCurrencyList }: Card): string =>
  (alternateCurrencyDisplayed && dualCurrencyList[1]) || '';

export interface CardSide {
  readonly currencyCode: string;
  readonly creditLimit: Decimal;
  /** What the customer owes; below zero when he has paid too much. */
  readonly balance?: Decimal;
  readonly availableCredit: Decimal;
  /** Of that, what cash machines pay out. */
  readonly availableCash?: Decimal;
}

/** In the currency that the customer looks at. */
export const sideShown = ({ sides, alternateCurrencyDisplayed }: Card): CardSide | undefined =>
  sides[alternateCurrencyDisplayed ? 1 : 0];

export interface CardTransaction {
  readonly transactionReferenceId: string;
  readonly transactionDate: Day;
  readonly transactionDescription: string;
  /** Above zero what was spent, below what came in. */
  readonly transactionAmount: Decimal;
  readonly currencyCode: string;
  /** "PENDING", "UNDER_REVIEW", "POSTED" or "REJECTED". */
  readonly transactionStatus: string;
  /** Why it was rejected. */
  readonly rejectionReason?: string;
  /** Only transactions of one category go into one plan. */
  readonly transactionCategory?: string;
  /** Who has paid, where several have a card. */
  readonly cardMember?: string;
  /** Of one that the central bank looks into. */
  readonly centralBankTransactionReferenceId?: string;
  /** There is a report of this payment. */
  readonly hasDocument?: boolean;
  /** "ELIGIBLE": it can be paid in instalments, "KT_CONVERTED": it is already. */
  readonly eligibleForEqualPaymentPlan?: string;
  /** The plan by which it is paid. */
  readonly chosenEPPPlan?: BookedPlan;
  /** Of a purchase in another currency. */
  readonly conversion?: Conversion;
  /** Points that stand for 1 of the currency. Missing: points can't pay it. */
  readonly programConversionRate?: Decimal;
  /** The least that points can pay of it. */
  readonly minimumRedemptionAmount?: Decimal;
  /** Points that pay all of a journey, which are fewer than for other purchases. */
  readonly discountedTwpRequiredPoints?: number;
}

export interface Conversion {
  readonly transactionAmountInRefCurrency?: Decimal;
  readonly referenceCurrencyCode: string;
  readonly conversionCurrencyCode: string;
  readonly conversionRate?: Decimal;
}

/** What an instalment plan costs, whether it is offered or booked. A figure that the bank doesn't say is missing. */
export interface PlanCosts {
  /** Months. */
  readonly tenor: string;
  /** Missing: nothing is known of a fee. */
  readonly oneTimeProcessingFeeIndicator?: FeeForm;
  readonly oneTimeProcessingFeePercentage?: Decimal;
  readonly oneTimeProcessingFeeAmount?: Decimal;
  /** Percent a year, without the fees and with them. */
  readonly effectiveInterestRate?: Decimal;
  readonly annualPercentageRate?: Decimal;
  readonly totalInterestAmount?: Decimal;
  /** With all fees, where the bank adds them up. */
  readonly totalRepaymentAmount?: Decimal;
  readonly monthlyServicingFeeAmount?: Decimal;
  /** Paid with the first instalment. */
  readonly initialFee?: Decimal;
}

/** In which form a one-time fee is told. */
export type FeeForm = 'PERCENTAGE' | 'FIXED_AMOUNT' | 'NOT_APPLICABLE';

interface BookedPlan extends PlanCosts {
  readonly monthlyInstallments?: Decimal;
}

export interface Statement {
  readonly statementDate: Day;
  readonly statementStartDate: Day;
  readonly paymentDueDate: Day;
  readonly currencyCode: string;
  /** What the customer owed when it closed. */
  readonly statementBalance?: Decimal;
  /** Paid and credited since, until the next one closed. */
  readonly paymentAndCreditReceived?: Decimal;
  /** What is left to pay of it. */
  readonly outstandingBalance?: Decimal;
  readonly minimumDueAmount?: Decimal;
  /** The account from which the bank collects it, where that is agreed on. */
  readonly directDebitFrom?: string;
  readonly isOverdue: boolean;
  readonly rewardPoints?: number;
  /** "MILES", "POINTS", "SMRT_DOLLARS" or "CASH". */
  readonly rewardPointsUnit: string;
  /** The first entry counts. */
  readonly eligibleForEqualPaymentPlans: readonly {
    readonly eligibleForEqualPaymentPlan: string;
    readonly minimumAmount: Decimal;
    /** Missing where the bank doesn't say what is left to pay, either. */
    readonly maximumAmount?: Decimal;
  }[];
}

/**
 * Whether he can pay it in instalments: enough of it is left. One that was converted can be converted again. Where the bank
 * doesn't say how much is left, it judges by itself.
 */
export function isConvertible({ eligibleForEqualPaymentPlans: [terms] }: Statement): boolean {
  if (!terms || !['ELIGIBLE', 'KT_CONVERTED'].includes(terms.eligibleForEqualPaymentPlan)) return false;
  const { minimumAmount: least, maximumAmount: most = least } = terms;
  return Number(most) >= Number(least);
}
