/** What the bank says of cards that can be reported lost, or replaced. */
import type { Decimal } from '#base/money';
import type { CardDetails } from '#domains/cards/shared/card-details';
import type { Address } from '#domains/servicing/contact-details/public';

export type { CardDetails };

/** The bank's word on each card that was sent. */
export interface CardResults {
  readonly results: readonly {
    readonly cardId: string;
    /** "SUCCESS", or why not. */
    readonly resultCode?: string;
    /** The one in its place, which the customer may still have to order. */
    readonly newCard?: { readonly displayCardNumber?: string };
  }[];
}

/** Where the new cards go, and what they cost. */
export interface Delivery {
  readonly controlFlowId?: string;
  readonly currencyCode: string;
  readonly totalDeliveryCost: Decimal;
  /** How long they take, such as "5 working days". */
  readonly deliveryPeriod: string;
  readonly cards: readonly {
    readonly cardId: string;
    readonly fee?: Decimal;
    readonly address: Address;
    /** It goes abroad. */
    readonly overseas: boolean;
  }[];
}

export interface Migration {
  /** Its last four digits are the card's. */
  readonly primaryCardNumber: string;
  readonly migrationIndicator?: string;
}
