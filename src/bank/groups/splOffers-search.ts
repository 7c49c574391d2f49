import { id, maybe, text } from '../fields';
import { shopOffer } from '../records/shop-offer';
import type { FormRows } from '../rows';

const specialOffer = {
  ...shopOffer,
  /** Of offers online, with the code that the shop's site asks for. An offer can be both. */
  site: { address: text, code: text },
};

/** What the bank's partners offer its customers for a while, in the legacy pages. */
export const specialOffers = {
  'splOffers-search/splOffers-searchLanding': {
    /** The kinds of offers, each with its own. */
    '': { reply: { tabs: [{ name: text, offers: [specialOffer] }] } },
    /** The offers of a category are asked for by a field, `selected`, and its value. */
    getSearchCriteria: { reply: { categories: [{ name: text, selected: id, filter: text }] } },
    /** The offers of one category. */
    getOffers: {
      fields: { '*': maybe(text) },
      reply: {
        /** "splOffr_error": there are none. */
        transID: text,
        offers: [specialOffer],
      },
    },
  },
} as const satisfies FormRows;
