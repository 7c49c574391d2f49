/**
 * What the keys of the design system's stores hold. Those that several areas share stand here; a domain declares
 * its own beside its code:
 *
 *     declare module '#lumora/stores/values' {
 *       interface SharedValues {
 *         HIDE_MAP: boolean;
 *       }
 *     }
 */

/** What providers leave for one another. What only one provider's pages need belongs in its `PageRoad`. */
export interface SharedValues {
  /** The offer that opened the page. */
  CASA_OFFER_PAYLOAD: Offer;
  /** The offer that the customer has tapped last, whatever it was for. */
  LUMORA_DATA_OFFER_PAYLOAD: Offer;

  /** The empty text takes back what is chosen in the chips, or in the option lists, that are on the screen. */
  chipsSelectedSubject: string;
  atmChipsSelectedSubject: string;
  checkboxSelectedSubject: string;
}

export interface Offer {
  readonly campaignId?: string;
  readonly waveId?: string;
  readonly segCode?: string;
  /** Of an offer for an account: its product, campaign and wave. */
  readonly pcode?: string;
  readonly cpid?: string;
  readonly wvid?: string;
  readonly offerId?: string;
  readonly offerExpiryDate?: string;
  /** Of an account. */
  readonly productPackageName?: string;
  readonly customerSegment?: string;
  readonly productCode?: string;
  readonly contentId?: string;
  /** What only some offers say, such as which insurance they are for. */
  readonly userFields?: readonly { readonly userFieldsKey?: string; readonly userFieldsValue?: string }[];
}
