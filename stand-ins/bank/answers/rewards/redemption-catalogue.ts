/*
 * Answers the screens on which a customer turns the points of a card into vouchers: a catalogue
 * with a short carousel, a list that can be sorted and filtered, and a purchase in two steps. Both
 * listings put vouchers through the same mapping, so that one voucher looks alike in them. A
 * purchase has to be reviewed first: this leaves the order with `open` and hands out a control
 * flow id. Redeeming gets its order from there and reads no item or quantity of its own, but
 * checks points and proof again before it buys.
 */
import * as v from 'valibot';
import { today } from '#base/days';
import type { Answers, Call, ServiceCall } from '#stand-ins/bank/answer';
import { redemptions } from '#stand-ins/bank/books/points';
import type { Account } from '#stand-ins/bank/books/records';
import { goesTo } from '#stand-ins/bank/books/spending';
import { buyVouchers, kindsOfVouchers, type Voucher, vouchersOnOffer } from '#stand-ins/bank/books/vouchers';
import { cardInUse } from '#stand-ins/bank/cards';
import { orders } from '#stand-ins/bank/orders';
import { requireProof } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

/**
 * `shown` looks these up by the kind of a voucher, so each kind on offer needs an entry.
 */
const pictures = { dining: 'c-dining', leisure: 'c-voucher', shopping: 'c-shopping', travel: 'c-travel' };

/** How many of a kind can be bought at a time. */
const mostVouchers = 10;

/** How many points a customer can spend in a day before he has to prove that it is he. */
const freeOfProof = 5000;

interface Order {
  readonly card: Account;
  readonly voucher: Voucher;
  readonly quantity: number;
}

/**
 * Both steps of a purchase must use this one store: `confirm` passes on what `review` was given.
 */
const open = orders<Order>();

/**
 * Takes the call first, so that `shown(call)` can go straight into `map`. Only `isSelectedForYou`
 * depends on who is asking.
 */
const shown =
  ({ customer: { books } }: Call) =>
  ({ itemId, kind, merchantName, offer, points, terms }: Voucher) => ({
    itemId,
    category: kindsOfVouchers[kind],
    merchantName,
    offer,
    points,
    imgSrc: pictures[kind],
    maxQuantity: mostVouchers,
    termsAndConditions: terms,
    isSelectedForYou: goesTo(books, merchantName),
  });

function catalogue(call: ServiceCall) {
  cardInUse(call);
  const voucherList = vouchersOnOffer.map(shown(call));
  return {
    withPointsSection: {
      carouselList: voucherList.slice(0, 4).map(({ itemId, offer, merchantName, imgSrc }) => ({
        itemId,
        tileDisplayDescription: offer,
        tileAdditionalDescription: merchantName,
        imgSrc,
        buttonText: 'Get',
      })),
    },
    voucherList,
  };
}

/** The most popular first, until the customer wants it otherwise. */
const sorting = [
  { sortingRule: 'POPULARITY', title: 'Most popular', order: () => 0 },
  {
    sortingRule: 'POINTS_ASC',
    title: 'Lowest price first',
    // Vouchers of 500 and 800 points give -300, which puts the cheaper one first. Equal prices
    // give 0 and stay in catalogue order, as the sort is stable.
    order: (one: Voucher, other: Voucher) => one.points - other.points,
  },
  {
    sortingRule: 'POINTS_DESC',
    title: 'Highest price first',
    order: (one: Voucher, other: Voucher) => other.points - one.points,
  },
];

/**
 * The list hands these out as filters and later compares the one sent back as a whole, so both
 * sides must be built here. A filter that matches no kind leaves the list empty.
 */
const kindUrl = (kind: string) => `vouchers?kind=${kind}`;

const listed = v.object({
  listPage: v.picklist(['VoucherList', 'EnoughPointsList', 'SelectedForYouList']),
  sortingRule: v.optional(v.picklist(sorting.map(({ sortingRule }) => sortingRule))),
  filterUrl: v.optional(v.string()),
});

function list(call: ServiceCall) {
  const card = cardInUse(call);
  const { listPage, sortingRule, filterUrl } = v.parse(listed, call.body);
  // A voucher that costs exactly what the card holds is still on the "EnoughPointsList" page.
  const isOnPage = ({ points, merchantName }: Voucher) =>
    listPage === 'VoucherList' ||
    (listPage === 'EnoughPointsList' ? points <= card.points : goesTo(call.customer.books, merchantName));
  // Without a sorting rule all vouchers compare as equal, which leaves them in the order of
  // `vouchersOnOffer`.
  const order = sorting.find((one) => one.sortingRule === sortingRule)?.order ?? (() => 0);
  return {
    sortingListResponse: {
      headerText: 'Sorting Options',
      sortingList: sorting.map(({ sortingRule: rule, title }) => ({ sortingRule: rule, title })),
    },
    filterList: Object.entries(kindsOfVouchers).map(([kind, title]) => ({ filterUrl: kindUrl(kind), title })),
    voucherList: vouchersOnOffer
      .filter((voucher) => isOnPage(voucher) && (!filterUrl || filterUrl === kindUrl(voucher.kind)))
      .toSorted(order)
      .map(shown(call)),
  };
}

/**
 * Counts what all cards of the customer have redeemed today, with the price of this order as the
 * starting value. After 3000 points today, two vouchers of 1000 make exactly 5000 and need no
 * proof; three make 6000 and do.
 */
const needsProof = ({ customer }: Call, { voucher, quantity }: Order) =>
  customer.books
    .accounts('card')
    .flatMap((card) => redemptions(card))
    .filter(({ day }) => day === today())
    .reduce((spent, { points }) => spent + points, voucher.points * quantity) > freeOfProof;

/**
 * Spending the very last point is allowed. With 2500 points, two vouchers of 1000 leave 500, while
 * three would leave -500 and are refused.
 */
function checkPoints({ card, voucher, quantity }: Order): number {
  const pointsLeft = card.points - voucher.points * quantity;
  if (pointsLeft < 0) throw new Refusal('INSUFFICIENT', 'The card has too few points for these vouchers.');
  return pointsLeft;
}

const wanted = v.object({
  itemId: v.string(),
  quantity: v.pipe(v.number(), v.integer(), v.minValue(1), v.maxValue(mostVouchers)),
});

/** Vouchers that the points of a card can buy. */
export const redemptionCatalogue: Answers = {
  ways: [
    {
      group: 'Rewards',
      label: 'Get vouchers',
      key: 'LUMORA_REDEMPTIONCATALOGUE',
      shows: 'Get vouchers',
    },
  ],
  markets: {
    HK: { featureRules: { isRewardRevampedAccessibilitySupported: true, isYourVoucherDisplayed: true } },
    SG: {
      featureRules: {
        isRewardRevampedAccessibilitySupported: true,
        isRewardMultiRewardsRedemptionEntryPoinitEnabled: true,
        isYourVoucherDisplayed: true,
      },
    },
  },
  services: {
    'rewardsCatalogue/getCatalogue': catalogue,
    'rewardsCatalogue/getVoucherList': list,
    'rewardsCatalogue/reviewVouchers': (call) => {
      const { itemId, quantity } = v.parse(wanted, call.body);
      const voucher = vouchersOnOffer.find((one) => one.itemId === itemId);
      if (!voucher) throw new Refusal('SOLD_OUT', 'There are no more vouchers of this kind.');
      const order = { card: cardInUse(call), voucher, quantity };
      return {
        pointsLeft: checkPoints(order),
        points: voucher.points * quantity,
        isOTPNeed: needsProof(call, order),
        controlFlowId: open.review(call, order),
      };
    },
    'rewardsCatalogue/redeemVouchers': (call) =>
      open.confirm(call, (order) => {
        // The balance may have fallen since the review, so this runs again for its refusal alone;
        // the number it returns is not needed. The same goes for the proof: another purchase today
        // can have lifted the total over the limit. Both must come before `buyVouchers`.
        checkPoints(order);
        if (needsProof(call, order)) requireProof(call, 'authentication/voucherRedemption');
        return { reference: buyVouchers(call.customer, order.card, order.voucher, order.quantity) };
      }),
  },
};
