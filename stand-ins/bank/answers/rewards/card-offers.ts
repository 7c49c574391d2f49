/*
 * Lists the offers of a card, lets the customer add, remove or enrol in them, and hands out wallet
 * passes. The page begins with the cards, then asks for the offers of one card, and acts on one
 * offer at a time. What has been taken is kept by card, while the consent to be located is kept by
 * customer and must be given before a position is sent. Passes come from a plain request for a
 * document and need only an offer code.
 */
import { randomUUID } from 'node:crypto';
import { renderSVG } from 'uqr';
import * as v from 'valibot';
import type { StepAnswer } from '#bank/calls';
import { today } from '#base/days';
import type { Answers, Call, FormCall } from '#stand-ins/bank/answer';
import { atPricesOf, moneyText } from '#stand-ins/bank/books/amounts';
import { oneOf } from '#stand-ins/bank/books/books';
import { type CardOffer, cardOffers as deals, offersOn, taken } from '#stand-ins/bank/books/card-offers';
import type { Customer } from '#stand-ins/bank/books/customers';
import { fromFirstDay } from '#stand-ins/bank/books/first-day';
import { distance } from '#stand-ins/bank/books/places';
import type { Account } from '#stand-ins/bank/books/records';
import { shopOf } from '#stand-ins/bank/books/shops';
import { cardsInUse } from '#stand-ins/bank/cards';
import type { Market } from '#stand-ins/bank/markets';
import { masked } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

const offersPage = 'inappoffers/ktro_common_noForm';

/**
 * By default it searches all deals, as the pass does. act gives it the offers of one card instead,
 * so that a code from another card finds nothing.
 */
const offerWith = (code: unknown, all: readonly CardOffer[] = deals) =>
  all.find(({ offerCode }) => offerCode === code);

const cardIn = (call: Call, id: unknown): Account => oneOf(cardsInUse(call), id);

/**
 * Locating is off until saveSettings turns it on.
 */
const customers = remember((_customer: Customer) => ({ userKey: randomUUID(), letsLocate: false }));

/**
 * The code holds the offer and the card's last four digits: offer ABC on a card ending in 1234
 * gives ABC-1234. It is drawn as an SVG and packed into a data address, so the app needs no
 * further request.
 */
const codeOf = (offerCode: string, { number }: Account) =>
  `data:image/svg+xml;base64,${btoa(renderSVG(`${offerCode}-${number.slice(-4)}`, { border: 3 }))}`;

/**
 * Form fields are text, so the number is checked as a decimal and then converted.
 */
const degrees = v.pipe(v.string(), v.decimal(), v.transform(Number));
const position = v.object({ latitude: degrees, longitude: degrees });
type Position = v.InferOutput<typeof position>;

const leastFor = (spending: number, market: Market) =>
  `You have to spend ${moneyText(atPricesOf(market, spending), market.currency, market)} there in all.`;

function shownOffer(deal: CardOffer, card: Account, { market }: Call, customer?: Position) {
  // These fields are taken out so that the rest can be spread into the answer without them.
  const { days, fromPoints, spending, percent, enrolledFor, ...shown } = deal;
  const place = shopOf(deal.merchant, market);
  const isTaken = taken(card).has(deal.offerCode);
  // The distance needs both a shop with a place and a customer's position, and is text with one
  // decimal, such as 0.8 for 0.84. The code to scan appears only once the offer is taken.
  return {
    ...shown,
    ...(spending && { terms: `${shown.terms} ${leastFor(spending, market)}` }),
    validTo: fromFirstDay(days),
    isTaken,
    qrCode: isTaken && deal.redeemedBy === 'code' ? codeOf(deal.offerCode, card) : undefined,
    place,
    distance: place && customer && distance(v.parse(position, place), customer).toFixed(1),
  };
}

function begin(call: FormCall) {
  const cards = cardsInUse(call);
  if (cards.length === 0) throw new Refusal('NO_CARDS', 'You have no card with offers.');
  const { userKey, letsLocate } = customers(call.customer);
  // The app gets the consent as the text true or false, and card names cut to 18 characters before
  // the masked number.
  return {
    userKey,
    obtainCTA: String(letsLocate),
    accountTypeArray: cards.map((card) => ({
      accountID: card.id,
      accountNameOfferTruncated: `${card.name.slice(0, 18)} ${masked(card)}`,
    })),
  };
}

function positionIn({ customer, fields }: FormCall): Position | undefined {
  // No position at all is fine and gives a list without distances. With only one of the two
  // fields, the parse below fails.
  if (!fields['latitude'] && !fields['longitude']) return undefined;
  if (!customers(customer).letsLocate)
    throw new Refusal('NO_CONSENT', 'You have not allowed us to know where you are.');
  return v.parse(position, fields);
}

function list(call: FormCall) {
  const card = cardIn(call, call.fields['uuid']);
  const customer = positionIn(call);
  const offers = offersOn(card).map((deal) => shownOffer(deal, card, call, customer));
  // An offer without a distance counts as infinitely far, so it goes to the end.
  const rank = ({ distance: far }: { distance?: string }) => Number(far ?? Infinity);
  // Two offers without a distance give Infinity minus Infinity, which is NaN. The zero in its
  // place keeps them in their order. Without a position nothing is sorted.
  return {
    offers: customer ? offers.sort((one, other) => rank(one) - rank(other) || 0) : offers,
  };
}

function saveSettings({ customer, fields }: FormCall) {
  // Y allows it and N forbids it. Any other value fails before the setting changes.
  customers(customer).letsLocate = v.parse(v.picklist(['Y', 'N']), fields['optinFlag']) === 'Y';
  return {};
}

/** What the app says of each deed, by what becomes of the offer. */
const models: Readonly<Record<string, string>> = {
  OFFER_ADDED: 'OFFER_ADD',
  OFFER_REMOVED: 'OFFER_REMOVE',
  OFFER_ENROLL: '',
};

function act(call: FormCall): StepAnswer<typeof offersPage, 'offerAction'> {
  const { feedback = '', offerModel = '', offerCode, accountID } = call.fields;
  const card = cardIn(call, accountID);
  const deal = offerWith(offerCode, offersOn(card));
  const isEnrolment = feedback === 'OFFER_ENROLL';
  // The deed, its model and the kind of offer have to agree. OFFER_ADDED needs OFFER_ADD and an
  // offer that isn't redeemed by enrolment, while OFFER_ENROLL needs an empty model and one that
  // is. So an enrolment can't be removed again.
  if (!deal || models[feedback] !== offerModel || isEnrolment !== (deal.redeemedBy === 'enrolment'))
    throw new Refusal('NO_SUCH_OFFER', 'This card has no such offer.');
  const own = taken(card);
  const isRemoval = feedback === 'OFFER_REMOVED';
  // A removal needs an offer that has been taken, the other deeds one that hasn't. Sending the
  // same deed twice is therefore refused.
  if (own.has(deal.offerCode) !== isRemoval) throw new Refusal('DONE_ALREADY', 'This has been done already.');
  if (isRemoval) own.delete(deal.offerCode);
  else own.set(deal.offerCode, today());
  // Built after the change, so isTaken and the code to scan show the new state.
  return { offer: shownOffer(deal, card, call) };
}

/** What a wallet shows. The stand-in phone has none that would want it packed and signed. */
function pass(request: Request): Response {
  const deal = offerWith(new URL(request.url).searchParams.get('offerCode'));
  if (!deal?.hasPass) return new Response('There is no such pass.', { status: 404 });
  const { merchant: organizationName, deal: description, offerCode: serialNumber } = deal;
  const content = JSON.stringify({ formatVersion: 1, organizationName, description, serialNumber });
  const headers = {
    'content-type': 'application/vnd.apple.pkpass',
    'content-disposition': `attachment; filename="${serialNumber}.pkpass"`,
  };
  return new Response(content, { headers });
}

/** What shops offer to those who pay with the bank's cards. */
export const cardOffers: Answers = {
  ways: [
    {
      group: 'Rewards',
      label: 'Offers for you',
      key: 'inappoffers',
      isLegacy: true,
      shows: 'Offers near you',
    },
  ],
  forms: {
    [offersPage]: { '': begin, offers: list, offerAction: act },
    'offerSettings/': { '': () => ({}) },
    'offerSettings/ktro_common_noForm': { saveSettings },
  },
  pages: {
    inappoffers: { action: 'OFR/offers/flow.action' },
    offerSettings: { action: 'OFR/settings/flow.action' },
  },
  documents: { '/RUJQW/REST/kettro/ofr/applePassDisplay.jws': pass },
};
