import Big from 'big.js';
import * as v from 'valibot';
import { addMonths, today } from '#base/days';
import type { Decimal } from '#base/money';
import type { RecurringMerchant } from '#domains/rewards/pay-with-points/pay-with-points-service';
import type { Answers } from '#stand-ins/bank/answer';
import type { Account, Posting } from '#stand-ins/bank/books/records';
import { cardInUse } from '#stand-ins/bank/cards';
import type { Market } from '#stand-ins/bank/markets';
import { payByThemselves } from '#stand-ins/bank/points-by-themselves';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/** Stands for all of each purchase. */
const anyAmount = '999999999';

/** What points may pay of a purchase there at most, at the first market's prices. */
const shops: Readonly<Record<string, readonly number[]>> = {
  'Corner Grocer': [500, 1000, Infinity],
  'Greenway Pharmacy': [500, Infinity],
  'Juniper Coffee': [Infinity],
  'Metro Transit': [Infinity],
  'Starlight Cinema': [300, Infinity],
};
const periods = [3, 6, 12];

const optionsAt = (shop: string, { priceLevel }: Market) =>
  (shops[shop] ?? []).map((most) => ({
    pwpMerchantAmount: (most === Infinity ? anyAmount : new Big(most).times(priceLevel).toFixed()) as Decimal,
  }));

/** Of each card, by the shop. */
const enrolments = remember((_: Account) => new Map<string, NonNullable<RecurringMerchant['enrollment']>>());

const merchantsOf = (card: Account, market: Market) => ({
  merchantDetails: Object.keys(shops).map((merchantName): RecurringMerchant => {
    const enrollment = enrolments(card).get(merchantName);
    return {
      merchantName,
      merchantEnrollmentOption: optionsAt(merchantName, market),
      periodOptions: periods,
      ...(enrollment && enrollment.endDate >= today() && { enrollment }),
    };
  }),
});

/** As much of a new purchase as its holder has settled. */
function partOf({ account, counterpart, amount }: Posting): Big | undefined {
  const enrolment = enrolments(account).get(counterpart);
  if (!enrolment || enrolment.endDate < today()) return undefined;
  const most = new Big(enrolment.pwpEnrolledAmount);
  return amount.neg().gt(most) ? most : amount.neg();
}

const request = v.object({
  merchantName: v.string(),
  pwpMerchantAmount: v.string(),
  months: v.picklist(periods),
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
      return merchantsOf(cardInUse({ ...call, body: { cardId } }), call.market);
    },
    'rewardsRedeem/recurringPWPEnrollment': (call) => {
      const card = cardInUse(call);
      const { merchantName, pwpMerchantAmount, months } = v.parse(request, call.body);
      const option = optionsAt(merchantName, call.market).find(
        (one) => one.pwpMerchantAmount === pwpMerchantAmount,
      );
      if (!option) throw new Refusal('NO_SUCH_OPTION', 'This shop does not offer that.');
      enrolments(card).set(merchantName, {
        pwpEnrolledAmount: option.pwpMerchantAmount,
        months,
        endDate: addMonths(today(), months),
      });
      payByThemselves(call, partOf);
      return merchantsOf(card, call.market);
    },
    'rewardsRedeem/recurringPWPDeenrollment': (call) => {
      const card = cardInUse(call);
      if (!enrolments(card).delete(String(call.body['merchantName'])))
        throw new Refusal('NOT_ENROLLED', 'Points do not pay at this shop.');
      return merchantsOf(card, call.market);
    },
  },
};
