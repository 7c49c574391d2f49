/*
 * Raises the limit of a credit card for a period, in three form steps that have to come in order:
 * list the cards, make an offer for one, grant it. What the steps share is kept by the flow of the
 * call: the cards as they were listed and the latest offer with its range. The last step takes
 * card and range from that offer, and the fields of the form add only the limit, the period and
 * the consent.
 */
import type Big from 'big.js';
import { addDays, today } from '#base/days';
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import { isInUse } from '#stand-ins/bank/books/books';
import {
  checkNotRaised,
  checkReason,
  type LimitRaise,
  limitRaiseOf,
  raiseDays,
  raisedLimits,
  raiseLimit,
  raisePeriod,
  raiseReasons,
} from '#stand-ins/bank/books/limit-raises';
import type { Account } from '#stand-ins/bank/books/records';
import { cardsInUse, notInUse } from '#stand-ins/bank/cards';
import { describe } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

interface Offer {
  readonly index: string;
  readonly card: Account;
  readonly least: Big;
  readonly most: Big;
}

/** What the customer was shown: by its place there he names a card. */
const offers = remember((): { cards: readonly Account[]; made?: Offer } => ({ cards: [] }));

const describeRaise = ({ currency }: Account, { limit, from, until }: LimitRaise) => ({
  creditLimit: decimalText(limit, currency),
  startDate: from,
  endDate: until,
});

function listCards(call: FormCall) {
  const inUse = cardsInUse(call);
  // The list is kept exactly as it is shown, because the next step finds a card by its place in
  // it. Listing again replaces it.
  offers(call.flow).cards = inUse;
  const cards = inUse.map((card) => {
    const raise = limitRaiseOf(card);
    return { ...describe(call.customer.books, card), raise: raise && describeRaise(card, raise) };
  });
  if (cards.length === 0) throw new Refusal('NO_CARD', 'You have no credit card that is in use.');
  return { cards };
}

function offer(call: FormCall) {
  const { 'card-index': index = '' } = call.fields;
  // Places are compared as text: "0" is the first card, while "00" or a missing field, which
  // becomes an empty text, matches none.
  const card = offers(call.flow).cards.find((_, place) => String(place) === index);
  if (!card) throw new Refusal('NO_SUCH_CARD', 'Please choose one of your cards.');
  checkNotRaised(card);
  const { least, atOnce: most } = raisedLimits(card);
  const made = { index, card, least, most };
  // A flow holds one offer at a time, so choosing another card replaces the earlier one.
  offers(call.flow).made = made;
  return {
    minCredit: decimalText(made.least, card.currency),
    maxCredit: decimalText(made.most, card.currency),
    startDates: { earliest: today(), latest: addDays(today(), raiseDays.daysAhead) },
    maxDays: raiseDays.maxDays,
    reasons: raiseReasons,
    validationVal: { startDateFlag: true, endDateFlag: true, reasonNeedFlag: true, tncNeedFlag: true },
  };
}

function grant({ flow, fields }: FormCall) {
  const { made } = offers(flow);
  // The form has to name the card of the latest offer. Without this, a limit meant for one card
  // could be given to another.
  if (!made || made.index !== fields['card-index'])
    throw new Refusal('NO_OFFER', 'Please choose a card first.');
  const { card, least, most } = made;
  // Time has passed since the offer, so the state of the card is checked again before anything
  // changes.
  if (!isInUse(card)) throw notInUse();
  checkNotRaised(card);
  const limit = amountOf(fields['creditLimit'], card.currency);
  // Both bounds are allowed themselves: with a range of 5500 to 8000, 8000 passes and 8000.01
  // doesn't.
  if (limit.lt(least) || limit.gt(most))
    throw new Refusal('OUT_OF_RANGE', 'We cannot give this card that limit.');
  const period = raisePeriod(fields['startDate'], fields['endDate']);
  checkReason(fields['reason'], fields['isTncAccepted'] === 'true');

  const raise = { limit, ...period };
  raiseLimit(card, raise);
  // The offer goes last. A refusal above leaves it in place, so the customer can correct the form,
  // while a second confirmation after success finds no offer.
  delete offers(flow).made;
  return describeRaise(card, raise);
}

/** The limit of a credit card is raised for some weeks. */
export const creditLimit: Answers = {
  ways: [
    {
      group: 'Cards',
      label: 'Raise a card limit for a while',
      key: 'TCLI',
      isLegacy: true,
      shows: 'Temporary Credit Limit Increase',
    },
  ],
  forms: {
    'TCLI/ktro_tcli_cards': { '': listCards },
    'TCLI/ktro_tcli_maxCredit': { selectedCard: offer },
    'TCLI/ktro_tcli_confirmation': { confirm: grant },
  },
  pages: { TCLI: { action: 'QXZ/cards/tcli.action' } },
};
