/*
 * Lists a fixed set of coupons, dated from today and marked with the customer's number, for
 * customers with an active card.
 */
import { addDays, today } from '#base/days';
import type { Answers } from '#stand-ins/bank/answer';

/** From shops where the customers pay. Days count from today. */
const awards = [
  { merchantName: 'Juniper Coffee', offer: 'A free cup', code: 'JUNI', awarded: -2, expires: 28 },
  { merchantName: 'Trattoria Sole', offer: 'A dessert for two', code: 'SOLE', awarded: -26, expires: 4 },
  { merchantName: 'Summit Sports', offer: '15% off running shoes', code: 'SUMM', awarded: -20, expires: 41 },
  { merchantName: 'Starlight Cinema', offer: 'Two seats for one', code: 'STAR', awarded: -35, expires: -5 },
];

/** Coupons come with a credit card that is in use. */
export const couponPocket: Answers = {
  ways: [{ group: 'Rewards', label: 'My coupons', key: 'LUMORA_MYPOCKET', shows: 'My coupons' }],
  services: {
    'mypockets/coupons': ({ customer }) => {
      const hasCard = customer.books.accounts('card').some(({ status }) => status === 'active');
      // For customer 1234567 the first has the id 1234567-JUNI and the promo code JUNI-123.
      // Coupons past their last day are listed too, such as the one that expired five days ago.
      const coupons = awards.map(({ merchantName, offer, code, awarded, expires }) => ({
        couponId: `${customer.number}-${code}`,
        merchantName,
        offer,
        promoCode: `${code}-${customer.number.slice(0, 3)}`,
        awardedOn: addDays(today(), awarded),
        expiresOn: addDays(today(), expires),
      }));
      // Without an active card the list is empty, which is not an error.
      return { coupons: hasCard ? coupons : [] };
    },
  },
};
