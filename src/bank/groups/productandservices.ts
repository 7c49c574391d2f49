import { maybe, text, word } from '../fields';
import type { ServiceRows } from '../rows';

const page = { method: 'GET', query: { viewmode: maybe(text) } } as const;

/** Pages and files that the bank serves by their addresses, and that only show. */
export const servedPages = {
  /** An empty page, which the app fills: the sign-on. */
  'QVJ/signon/signon.action': page,
  /** An empty page for all of a customer's accounts. */
  'QXZ/as/menuRefresh.action': page,
  /** An empty page for a single account. */
  'QXZ/ada/accdetails.action': page,
  /** Whom the customer can call. */
  'QXZ/as/helpContent.action': page,
  /** The first page of the premium segment. */
  'XJZ/initxjz.action': page,

  /** A page of the catalogue: without a category the first one. */
  'QVJ/presignon/productandservices.action': {
    method: 'GET',
    query: {
      viewmode: maybe(text),
      /** Of a category, or of a product whose details are wanted. */
      productCategory: maybe(text),
      productDetail: maybe(word('true')),
      /** The customer's segment. */
      CustomerType: maybe(text),
      /** What the products of a list have to be like, with commas between. */
      filterOptions: maybe(text),
      /** Products that are wanted side by side, in the same way. */
      compareProducts: maybe(text),
    },
  },
  /** The pass of an offer, for the phone's wallet. */
  'REST/kettro/ofr/applePassDisplay.jws': {
    method: 'GET',
    query: { _eventId: text, feedback: text, offerCode: text, applePassRequired: text },
  },
} as const satisfies ServiceRows;
