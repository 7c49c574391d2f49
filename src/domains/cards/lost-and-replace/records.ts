/** What the bank says of cards that can be reported lost, or replaced. */
import type { Decimal } from '#base/money';
import type { Address } from '#domains/servicing/contact-details/public';

export interface CardDetails {
  readonly cardId: string;
  readonly cardName: string;
  /** Its last digits, behind a mask. */
  readonly cardNumber: string;
  /** Ends in the card's logo code, which also follows the first "_". */
  readonly cardImageName: string;
  readonly subCardType: 'CREDIT' | 'DEBIT';
  /** "INACTIVE": it waits to be activated. */
  readonly localCardActivationIndicator: 'ACTIVE' | 'INACTIVE';
  /** False: it was reported lost, and no other has taken its place. */
  readonly lostStolenReplacedFlag?: boolean;
  /** "REPORT_LOST_STOLEN": the customer can report it, and have it replaced. */
  readonly cardFunctionsAllowed?: readonly { readonly cardFunction: string }[];
}

export interface CardListing {
  /** Both "Y": the customer's cards move to another network, to which he has to agree. */
  readonly cardMigrationEligibilityIndicator?: string;
  readonly migrationIndicator?: string;
  readonly cardDetails: readonly CardDetails[];
}

/** The bank's word on each card that was sent. */
export interface CardResults {
  readonly results: readonly {
    readonly cardId: string;
    /** "SUCCESS", or why not. */
    readonly resultCode: string;
  }[];
}

/** Where the new cards go, and what they cost. */
export interface Delivery {
  readonly controlFlowId: string;
  readonly currencyCode: string;
  readonly totalDeliveryCost: Decimal;
  readonly cards: readonly {
    readonly cardId: string;
    readonly fee: Decimal;
    readonly address: Address;
    /** It goes abroad. */
    readonly overseas: boolean;
  }[];
}

export interface Migration {
  /** Its last four digits are the card's. */
  readonly primaryCardNumber?: string;
  readonly migrationIndicator?: string;
}
