/*
 * Lets a card's points pay its purchases by themselves up to a chosen limit and until an end date.
 * Enrolling stores the limit and date by card and hands partOf to payByThemselves, which gets from
 * it the part of a posting that points should pay. The inquiry reads the same store, and stopping
 * empties it.
 */
import Big from 'big.js';
import * as v from 'valibot';
import { addMonths, type Day, today } from '#base/days';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText } from '#stand-ins/bank/books/amounts';
import type { Account, Posting } from '#stand-ins/bank/books/records';
import { cardInUse } from '#stand-ins/bank/cards';
import { leastByPoints } from '#stand-ins/bank/card-ledger';
import { payByThemselves } from '#stand-ins/bank/points-by-themselves';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/** The most that a purchase may come to, at the first market's prices. */
const limits = [500, 1000, 2500, 5000];
/**
 * These are both the periods offered and the only ones that a request may name.
 */
const months = [3, 6, 12];

interface Enrolment {
  readonly limit: Big;
  readonly endDate: Day;
}

/**
 * The enrolment sits in a holder object, so that it can be set and cleared in place while the card
 * keeps the same holder.
 */
const enrolments = remember((_card: Account): { current?: Enrolment } => ({}));

function enrolmentOf(card: Account): Enrolment | undefined {
  const { current } = enrolments(card);
  // The last day still counts. An enrolment past its end reads as none, so nothing has to clear it
  // before the card enrols again.
  return current && current.endDate >= today() ? current : undefined;
}

/** All of a purchase, or nothing. */
function partOf({ account, amount }: Posting): Big | undefined {
  const enrolment = enrolmentOf(account);
  // Purchases are negative on the card, so the sign is turned before comparing. With a limit of
  // 500, a posting of -500 gives 500, one of -500.01 gives undefined, and a credit of 20 gives
  // -20.
  return enrolment && amount.neg().lte(enrolment.limit) ? amount.neg() : undefined;
}

function describe({ market }: ServiceCall, card: Account) {
  const enrolment = enrolmentOf(card);
  const money = (amount: Big) => decimalText(amount, card.currency);
  return {
    currencyCode: card.currency,
    minimumAmount: money(leastByPoints(market)),
    amountOptions: limits.map((limit) => money(new Big(limit).times(market.priceLevel))),
    periodOptions: months,
    enrollment: enrolment && { amountLimit: money(enrolment.limit), endDate: enrolment.endDate },
  };
}

const request = v.object({ amountLimit: v.string(), months: v.picklist(months) });

function enrol(call: ServiceCall): void {
  const card = cardInUse(call);
  const sent = v.parse(request, call.body);
  // The limit comes back as the text that describe sent, so it is matched as text after the same
  // scaling and formatting. At a price level of 2, the base limit of 500 is found only by the text
  // for 1000. Changing one side alone would refuse each choice.
  const limit = limits
    .map((one) => new Big(one).times(call.market.priceLevel))
    .find((one) => decimalText(one, card.currency) === sent.amountLimit);
  if (!limit) throw new Refusal('BAD_LIMIT', 'There is no such limit.', { status: 400 });
  if (enrolmentOf(card)) throw new Refusal('ENROLLED_ALREADY', 'Your rewards pay with this card already.');
  // This is stored before partOf is handed over, because partOf finds its limit here.
  enrolments(card).current = { limit, endDate: addMonths(today(), sent.months) };
  payByThemselves(call, partOf);
}

/** On which conditions. */
const terms = {
  Txt_Confirm:
    "It begins with your next purchase. Where your rewards don't cover a purchase, you pay it as usual.",
  Txt_Terms1:
    'Your rewards pay a purchase as a whole, as soon as it is booked, at the same rate as when you choose it yourself. You will find a credit for it among the transactions of your card.',
  Txt_Terms2: 'Purchases that are paid in instalments, cash withdrawals and fees are left out.',
  Txt_Terms3:
    'You can stop this at any time. It ends by itself after the last day, and when the card is closed.',
};

/** The points of a card pay all its smaller purchases for some months. */
export const alwaysPayWithPoints: Answers = {
  rules: { texts: { postlogin: { rewardsApwp: terms } } },
  ways: [
    { group: 'Rewards', label: 'Points of a card', key: 'LUMORA_REWARDS', shows: 'Platinum Card' },
    {
      group: 'Rewards',
      label: 'Always pay with points',
      key: 'LUMORA_REWARDS_APWP',
      shows: 'Always pay with points',
    },
  ],
  markets: { PH: { featureRules: { isRewardsLiteBannerEnabled: true } } },
  services: {
    'rewardsRedeem/alwaysPWPInquiry': (call) => describe(call, cardInUse(call)),
    'rewardsRedeem/alwaysPWPEnrollment': (call) => {
      enrol(call);
      return {};
    },
    'rewardsRedeem/alwaysPWPDeenrollment': (call) => {
      enrolments(cardInUse(call)).current = undefined;
      return {};
    },
  },
};
