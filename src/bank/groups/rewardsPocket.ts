import { text } from '../fields';
import type { ServiceRows } from '../rows';

/** What becomes of the coupons and vouchers that the customer has. */
export const rewardsPocket = {
  /** The customer has used a coupon or a voucher, which counts no more. */
  'rewardsPocket/useOffer': { body: { id: text } },
  /** He throws one away. */
  'rewardsPocket/delOffer': { body: { id: text } },
} as const satisfies ServiceRows;
