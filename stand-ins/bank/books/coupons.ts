/** What customers keep in their pocket: coupons of shops that they have saved, and vouchers that points have bought. */
import { addDays, type Day, today } from '#base/days';
import { cardsInUse } from '../cards';
import { remember } from '../sessions';
import { oneOf } from './books';
import { type Customer, isNewcomer } from './customers';

/** What a shop gives to whoever saves it. */
interface Coupon {
  /** All customers find the coupon under this id. */
  readonly couponId: string;
  readonly merchantName: string;
  /** The kind of shop, as the customer reads it. */
  readonly category: string;
  readonly offer: string;
  readonly terms?: string;
  /** The last day on which it counts. */
  readonly expiresOn: Day;
}

/** Something in somebody's pocket. */
interface Kept {
  readonly id: string;
  readonly merchantName: string;
  readonly category: string;
  readonly offer: string;
  readonly terms?: string;
  /** What he shows at the till. */
  readonly promoCode: string;
  readonly awardedOn: Day;
  readonly expiresOn: Day;
  /** Of a coupon; a voucher has none. */
  readonly couponId?: string;
  isUsed: boolean;
}

/** From shops where the customers pay. Days count from today. */
const given = [
  {
    couponId: 'JUNI',
    merchantName: 'Juniper Coffee',
    category: 'Dining',
    offer: 'A free cup',
    awarded: -2,
    expires: 28,
  },
  {
    couponId: 'SOLE',
    merchantName: 'Trattoria Sole',
    category: 'Dining',
    offer: 'A dessert for two',
    awarded: -26,
    expires: 4,
  },
  {
    couponId: 'SUMM',
    merchantName: 'Summit Sports',
    category: 'Shopping',
    offer: '15% off running shoes',
    awarded: -20,
    expires: 41,
  },
  {
    couponId: 'STAR',
    merchantName: 'Starlight Cinema',
    category: 'Leisure',
    offer: 'Two seats for one',
    awarded: -35,
    expires: -5,
  },
];

const keep = ({ books }: Customer, one: Omit<Kept, 'id' | 'isUsed'>): Kept => ({
  ...one,
  id: books.newId(),
  isUsed: false,
});

const codeFor = ({ number }: Customer, couponId: string) => `${couponId}-${number.slice(0, 3)}`;

/** The latest first. Whoever has a credit card has been given some coupons already. */
export const pocketOf = remember((customer: Customer): Kept[] =>
  isNewcomer(customer) || cardsInUse({ customer }).length === 0
    ? []
    : given.map(({ awarded, expires, ...coupon }) =>
        keep(customer, {
          ...coupon,
          promoCode: codeFor(customer, coupon.couponId),
          awardedOn: addDays(today(), awarded),
          expiresOn: addDays(today(), expires),
        }),
      ),
);

/** The codes of those coupons that he has used, by their ids. Shops remember them, also when he has deleted them. */
export const usedCoupons = remember((_: Customer) => new Map<string, string>());

/** Nobody has one twice. */
export function saveCoupon(customer: Customer, coupon: Coupon): Kept {
  const known = pocketOf(customer).find(({ couponId }) => couponId === coupon.couponId);
  return known ?? put(customer, { ...coupon, promoCode: codeFor(customer, coupon.couponId) });
}

/** Puts something into his pocket. */
export function put(customer: Customer, one: Omit<Kept, 'id' | 'isUsed' | 'awardedOn'>): Kept {
  const kept = keep(customer, { ...one, awardedOn: today() });
  pocketOf(customer).unshift(kept);
  return kept;
}

/** Something of his, or a refusal. */
export const keptBy = (customer: Customer, id: unknown): Kept => oneOf(pocketOf(customer), id);
