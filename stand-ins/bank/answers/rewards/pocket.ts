/*
 * Uses up or deletes one entry of the customer's pocket, which keptBy finds by the id in the
 * request.
 */
import { today } from '#base/days';
import type { Answers } from '#stand-ins/bank/answer';
import { keptBy, pocketOf, usedCoupons } from '#stand-ins/bank/books/coupons';
import { Refusal } from '#stand-ins/bank/refusal';

/** What becomes of the coupons and vouchers that customers have. */
export const pocket: Answers = {
  ways: [{ group: 'Rewards', label: 'Your vouchers', key: 'LUMORA_MYPOCKET', shows: 'Your vouchers' }],
  markets: { HK: { featureRules: { isMyPocketV2Enabled: true } } },
  services: {
    'rewardsPocket/useOffer': ({ customer, body }) => {
      const one = keptBy(customer, body.id);
      // The last day still counts: an entry that expires today can be used.
      if (one.isUsed || one.expiresOn < today())
        throw new Refusal('NOT_USABLE', 'It has been used already, or has expired.');
      one.isUsed = true;
      // Vouchers have no couponId. For coupons this record outlasts the pocket entry, and the
      // marketplace reads it.
      if (one.couponId) usedCoupons(customer).set(one.couponId, one.promoCode);
      return {};
    },
    'rewardsPocket/delOffer': ({ customer, body }) => {
      const all = pocketOf(customer);
      // indexOf compares by identity, so keptBy has to return the very object that stands in the
      // pocket. For a copy it would give -1, and splice would remove the last entry instead.
      all.splice(all.indexOf(keptBy(customer, body.id)), 1);
      return {};
    },
  },
};
