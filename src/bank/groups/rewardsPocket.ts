import { text } from '../fields';
import type { ServiceRows } from '../rows';

/** What becomes of the coupons and vouchers that the customer has. */
export const rewardsPocket = {
  'rewardsPocket/useOffer': { body: { id: text }, refuses: ['NOT_USABLE'] },
  'rewardsPocket/delOffer': { body: { id: text } },
} as const satisfies ServiceRows;
