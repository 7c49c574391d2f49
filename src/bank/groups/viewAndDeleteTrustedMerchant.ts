import { id, maybe, text } from '../fields';
import type { ServiceRows } from '../rows';

/** The shops in which a card pays without a code. */
export const viewAndDeleteTrustedMerchant = {
  /** The shops that a card trusts. */
  'viewAndDeleteTrustedMerchant/viewMerchantList': {
    /** With a name, only those whose names hold it. */
    body: { cardId: text, merchantName: maybe(text) },
    /** A card that trusts nobody comes with a merchant who has no name. */
    reply: { cardDetails: [{ merchantDetails: [{ merchantName: id }] }] },
  },

  /** From now on the customer confirms each payment there. */
  'viewAndDeleteTrustedMerchant/deleteMerchant': {
    body: { cardId: text, merchantName: text },
  },
} as const satisfies ServiceRows;
