/*
 * Serves several unrelated things through one service, told apart by the id of a container:
 * vouchers, consents, insurance needs, shops of a bundle and free instalments. The parameters of
 * the request are flattened into one record of strings, the container's function answers with a
 * list of such records, and these are turned back into parameters. A second service stores the
 * consents that one of the containers shows.
 */
import * as v from 'valibot';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { ownSubscription } from '#stand-ins/bank/books/card-bundles';
import { pocketOf } from '#stand-ins/bank/books/coupons';
import type { Customer } from '#stand-ins/bank/books/customers';
import { convertibleOn, kindOf, offersFor } from '#stand-ins/bank/books/instalments';
import { benefitPeriods, paymentPeriods } from '#stand-ins/bank/books/insurance-needs';
import { shopOf } from '#stand-ins/bank/books/shops';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

type Values = Readonly<Record<string, string>>;

/** What stands in the customer's pocket. */
const vouchers = ({ customer }: ServiceCall): readonly Values[] =>
  pocketOf(customer).map(({ isUsed, couponId, terms = '', ...kept }) => ({
    ...kept,
    kind: couponId ? 'Coupon' : 'Voucher',
    terms,
    isUsed: isUsed ? 'Y' : 'N',
  }));

/** By which ways the bank may write to the customer of its offers. */
const consents = remember((_: Customer) => ({ okToEmail: 'N', okToSMS: 'N' }));

/**
 * The values are plain strings, so the nested consents travel as JSON text in a single one.
 */
const shownConsents = ({ customer }: ServiceCall): readonly Values[] => [
  { consents: JSON.stringify({ zorvKYCAndComplianceDetails: consents(customer) }) },
];

/**
 * The offerId carries two answers, e-mail first and then SMS: 'Y,N' allows e-mail alone.
 */
const optIn = v.object({
  offerType: v.literal('OPTIN'),
  offerId: v.pipe(v.string(), v.regex(/^[YN],[YN]$/)),
});

/** What he has bought at the bank's partners costs nothing more in instalments. */
function freeInstalments({ customer: { books }, market }: ServiceCall, cardId?: string): readonly Values[] {
  const card = books.account(cardId);
  // Purchases are posted with negative amounts, so the sign is turned before offersFor is asked.
  // The months come from the last offer in its list.
  return convertibleOn(books, card, market)
    .filter((purchase) => kindOf(purchase) === 'partner')
    .map((purchase) => ({
      merchantName: purchase.counterpart,
      months: String(offersFor('partner', card, purchase.amount.neg()).at(-1)?.months),
    }));
}

/** Those of the bundle to which he has subscribed for the card. */
const bundleShops = ({ customer: { books }, market }: ServiceCall, { cardId }: Values): readonly Values[] =>
  ownSubscription(books, books.account(cardId)).bundle.shops.map((merchantName) => ({
    merchantName,
    address: shopOf(merchantName, market)?.address ?? '',
  }));

/**
 * NEEDS is a list of codes with single commas between them, or empty: 'a,b' passes, 'a,' does not.
 * A period may be missing, but one that is sent has to be a known key.
 */
const needsSent = v.object({
  NEEDS: v.pipe(v.string(), v.regex(/^(\w+(,\w+)*)?$/)),
  maritalStatus: v.string(),
  benefitPeriod: v.optional(v.picklist(Object.keys(benefitPeriods))),
  paymentPeriod: v.optional(v.picklist(Object.keys(paymentPeriods))),
});

/**
 * Tests with v.is instead of parsing, so that bad input ends in a Refusal of its own. The
 * container only stores, hence the empty list at the end.
 */
function keepNeeds({ customer }: ServiceCall, sent: Values): readonly Values[] {
  if (!v.is(needsSent, sent)) throw new Refusal('BAD_NEEDS', 'The bank cannot read these needs.');
  const { NEEDS: codes, maritalStatus: status, benefitPeriod, paymentPeriod } = sent;
  // Where he isn't asked for it, it stays.
  const maritalStatus = status || (customer.needs?.maritalStatus ?? '');
  // Replaces the earlier needs as a whole. Only the marital status is carried over; a period that
  // was not sent becomes undefined.
  customer.needs = { codes, maritalStatus, benefitPeriod, paymentPeriod };
  return [];
}

/** By the container in which the app shows them. */
const containers: Readonly<Record<string, (call: ServiceCall, sent: Values) => readonly Values[]>> = {
  YOURVOUCHERS: vouchers,
  OPTINOUT: shownConsents,
  DISCOVERY_FNA_UPDATE: keepNeeds,
  PELVANTO_SHOPS: bundleShops,
  '': (call, { cardId }) => freeInstalments(call, cardId),
};

const parameter = v.object({ parameterName: v.string(), parameterValue: v.string() });
/**
 * A request without a containerId gets '', which is the key of the free instalments, and missing
 * items count as no parameters.
 */
const request = v.object({
  containerId: v.optional(v.string(), ''),
  carouselItems: v.optional(v.array(v.object({ carouselParameters: v.array(parameter) })), []),
});

/** What marketing has for single customers, each thing as a list of named values. */
export const promotions: Answers = {
  services: {
    'rewardsMarketing/optInPreferences': ({ customer, body }) => {
      const [okToEmail = 'N', okToSMS = 'N'] = v.parse(optIn, body).offerId.split(',');
      // Changes the remembered object in place, so shownConsents reads the new answers from then
      // on.
      Object.assign(consents(customer), { okToEmail, okToSMS });
      return {};
    },
    'rewardsMarketing/rewardsPromotions': (call) => {
      const { containerId, carouselItems } = v.parse(request, call.body);
      // Only the table's own keys count. Without this test, an id such as 'toString' would find an
      // inherited function and call it.
      const container = Object.hasOwn(containers, containerId) ? containers[containerId] : undefined;
      if (!container) throw new Refusal('NO_SUCH_CONTAINER', 'There is nothing of this kind.');
      // The items' borders are lost here: their parameters become one record, and where a name
      // comes twice the last value holds.
      const sent = carouselItems.flatMap(({ carouselParameters }) => carouselParameters);
      const found = container(
        call,
        Object.fromEntries(sent.map(({ parameterName, parameterValue }) => [parameterName, parameterValue])),
      );
      // Each record becomes one item, with a name and a value for each of its entries.
      return {
        carousels: [
          {
            carouselItems: found.map((values) => ({
              carouselParameters: Object.entries(values).map(([parameterName, parameterValue]) => ({
                parameterName,
                parameterValue,
              })),
            })),
          },
        ],
      };
    },
  },
};
