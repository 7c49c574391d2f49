/*
 * Lets a customer settle that points pay at certain shops, up to a limit and for some months. The
 * list shows the options of each shop beside what the card has chosen. Enrolling stores the choice
 * by card and shop, then hands partOf to payByThemselves, which can ask it how much of a purchase
 * the points should pay. Leaving removes the stored choice.
 */
import Big from 'big.js';
import * as v from 'valibot';
import { addMonths, type Day, today } from '#base/days';
import type { Answers } from '#stand-ins/bank/answer';
import type { Account, Posting } from '#stand-ins/bank/books/records';
import { cardInUse } from '#stand-ins/bank/cards';
import type { Market } from '#stand-ins/bank/markets';
import { payByThemselves } from '#stand-ins/bank/points-by-themselves';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/** These stand for all of each purchase: as a choice, and as what was chosen. */
const anyAmount = '999999999';
const withoutLimit = '99999999999999';

/** What points may pay of a purchase there at most, at the first market's prices. */
const shops: Readonly<Record<string, readonly number[]>> = {
  'Corner Grocer': [500, 1000, Infinity],
  'Greenway Pharmacy': [500, Infinity],
  'Juniper Coffee': [Infinity],
  'Metro Transit': [Infinity],
  'Starlight Cinema': [300, Infinity],
};
/**
 * Offered to the app and also the only values the request accepts. The number has to come first,
 * because enrolling reads the months from it.
 */
const periods = ['3 months', '6 months', '12 months'];

/**
 * Limits grow with the market's price level: at a level of 5, 500 becomes '2500'. The one without
 * limit is not scaled, and an unknown shop has no options.
 */
const optionsAt = (shop: string, { priceLevel }: Market) =>
  (shops[shop] ?? []).map((most) => ({
    pwpMerchantAmount: most === Infinity ? anyAmount : new Big(most).times(priceLevel).toFixed(),
    periodOption: periods,
  }));

interface Enrolment {
  readonly most: string;
  readonly endDate: Day;
}

/** Of each card, by the shop. */
const enrolments = remember((_: Account) => new Map<string, Enrolment>());

/**
 * The end date itself still counts. An enrolment past it stays in the map but is treated as
 * absent.
 */
function enrolmentAt(card: Account, shop: string): Enrolment | undefined {
  const enrolment = enrolments(card).get(shop);
  return enrolment && enrolment.endDate >= today() ? enrolment : undefined;
}

/** As much of a new purchase as its holder has settled. */
function partOf({ account, counterpart, amount }: Posting): Big | undefined {
  // The shop is recognised by the posting's counterpart, which has to equal the name used for
  // enrolling.
  const enrolment = enrolmentAt(account, counterpart);
  if (!enrolment) return undefined;
  const most = new Big(enrolment.most);
  // Purchases have negative amounts, so the sign is turned first. With a limit of 500, a purchase
  // of 620 gives 500 and one of 80 gives 80.
  return amount.neg().gt(most) ? most : amount.neg();
}

const request = v.object({
  merchantName: v.string(),
  pwpMerchantAmount: v.string(),
  periodOption: v.picklist(periods),
});

/** Points that pay at some shops without being asked each time. */
export const recurringPoints: Answers = {
  rules: { functionsEligible: { enabledRecurringPWP_M01_2020: true } },
  ways: [
    {
      group: 'Rewards',
      label: 'Points that pay automatically',
      key: 'RECURRINGPOINTS',
      shows: 'Pay automatically',
    },
  ],
  services: {
    'rewardsRedeem/recurringPWPMerchantList': (call) => {
      const [cardId] = call.uri;
      // The card's id comes in the address here, so it is put into the body for cardInUse, as in
      // the other two services.
      const card = cardInUse({ ...call, body: { cardId } });
      return {
        merchantDetails: Object.keys(shops).map((merchantName) => {
          // Without a valid enrolment both fields are undefined, and the shop is still listed with
          // its options.
          const { most, endDate } = enrolmentAt(card, merchantName) ?? {};
          return {
            merchantName,
            merchantEnrollmentOption: optionsAt(merchantName, call.market),
            pwpEnrolledAmount: most === anyAmount ? withoutLimit : most,
            pwpEnrolledEndDate: endDate,
          };
        }),
      };
    },
    'rewardsRedeem/recurringPWPEnrollment': (call) => {
      const card = cardInUse(call);
      const { merchantName, pwpMerchantAmount, periodOption } = v.parse(request, call.body);
      // The amount has to equal one of the shop's options as text, so no other limit can be set.
      // An unknown shop is refused here as well.
      const option = optionsAt(merchantName, call.market).find(
        (one) => one.pwpMerchantAmount === pwpMerchantAmount,
      );
      if (!option) throw new Refusal('NO_SUCH_OPTION', 'This shop does not offer that.');
      // Enrolling again at a shop replaces the earlier choice, and the period starts today: '6
      // months' ends six months from now.
      enrolments(card).set(merchantName, {
        most: option.pwpMerchantAmount,
        endDate: addMonths(today(), Number.parseInt(periodOption, 10)),
      });
      payByThemselves(call, partOf);
      return {};
    },
    'rewardsRedeem/recurringPWPDeenrollment': (call) => {
      const card = cardInUse(call);
      // delete tells whether there was an entry. One that has run out still counts, so leaving it
      // succeeds.
      if (!enrolments(card).delete(String(call.body.merchantName)))
        throw new Refusal('NOT_ENROLLED', 'Points do not pay at this shop.');
      return {};
    },
  },
};
