import * as v from 'valibot';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { alertsOf } from '#stand-ins/bank/books/alerts';
import { pocketOf } from '#stand-ins/bank/books/coupons';
import { convertibleOn, kindOf, offersFor } from '#stand-ins/bank/books/instalments';
import { Refusal } from '#stand-ins/bank/refusal';

type Values = Readonly<Record<string, string>>;

/** What stands in the customer's pocket. */
const vouchers = ({ customer }: ServiceCall): readonly Values[] =>
  pocketOf(customer).map(({ isUsed, points, couponId, ...kept }) => ({
    ...kept,
    kind: couponId ? 'Coupon' : 'Voucher',
    status: isUsed ? 'used' : 'open',
    points: String(points ?? 0),
  }));

/** Whether the bank may write to the customer of its offers. */
function consents({ customer }: ServiceCall): readonly Values[] {
  const { hasOffers, hasTextMessages } = alertsOf(customer);
  const [okToEmail, okToSMS] = [hasOffers, hasOffers && hasTextMessages].map((isOk) => (isOk ? 'Y' : 'N'));
  return [{ consents: JSON.stringify({ zorvKYCAndComplianceDetails: { okToEmail, okToSMS } }) }];
}

/** What he has bought at the bank's partners costs nothing more in instalments. */
function freeInstalments({ customer: { books }, market }: ServiceCall, cardId?: string): readonly Values[] {
  const card = books.account(cardId);
  return convertibleOn(books, card, market)
    .filter((purchase) => kindOf(purchase) === 'partner')
    .map((purchase) => ({
      merchantName: purchase.counterpart,
      months: String(offersFor('partner', card, purchase.amount.neg()).at(-1)?.months),
    }));
}

const needsSent = v.object({
  NEEDS: v.pipe(v.string(), v.regex(/^(\w+(,\w+)*)?$/)),
  maritalStatus: v.string(),
});

function keepNeeds({ customer }: ServiceCall, sent: Values): readonly Values[] {
  if (!v.is(needsSent, sent)) throw new Refusal('BAD_NEEDS', 'The bank cannot read these needs.');
  customer.needs = { codes: sent.NEEDS, maritalStatus: sent.maritalStatus };
  return [];
}

/** By the container in which the app shows them. */
const containers: Readonly<Record<string, (call: ServiceCall, sent: Values) => readonly Values[]>> = {
  YOURVOUCHERS: vouchers,
  OPTINOUT: consents,
  DISCOVERY_FNA_UPDATE: keepNeeds,
  '': (call, { cardId }) => freeInstalments(call, cardId),
};

const parameter = v.object({ parameterName: v.string(), parameterValue: v.string() });
const request = v.object({
  containerId: v.optional(v.string(), ''),
  carouselItems: v.optional(v.array(v.object({ carouselParameters: v.array(parameter) })), []),
});

/** What marketing has for single customers, each thing as a list of named values. */
export const promotions: Answers = {
  ways: [{ group: 'Rewards', label: 'My coupons', key: 'LUMORA_MYPOCKET', shows: 'My coupons' }],
  services: {
    'rewardsMarketing/rewardsPromotions': (call) => {
      const { containerId, carouselItems } = v.parse(request, call.body);
      const container = Object.hasOwn(containers, containerId) ? containers[containerId] : undefined;
      if (!container) throw new Refusal('NO_SUCH_CONTAINER', 'There is nothing of this kind.');
      const sent = carouselItems.flatMap(({ carouselParameters }) => carouselParameters);
      const found = container(
        call,
        Object.fromEntries(sent.map(({ parameterName, parameterValue }) => [parameterName, parameterValue])),
      );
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
