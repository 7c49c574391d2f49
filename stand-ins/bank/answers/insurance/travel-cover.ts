/*
 * Sells travel cover in steps: who may have it, what the plans cost, the premium with extras and
 * promotion, what can pay, the review, and the policy. The steps before the review keep nothing;
 * where they need the trip or the choices, they check them anew from the request. The review works
 * out the premium once more, compares it with the one sent, and puts the finished order into
 * bought. Only a confirmed order reaches issue, which checks the funds again before it takes out
 * the policy.
 */
import Big from 'big.js';
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import { addDays, addMonths, daysBetween, today } from '#base/days';
import { behindMask } from '#base/text';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText, moneyText, rounded, sum } from '#stand-ins/bank/books/amounts';
import { cashAccounts, payerIn } from '#stand-ins/bank/books/cash-accounts';
import { contactDetailsOf } from '#stand-ins/bank/books/contact-details';
import { isGrownUp } from '#stand-ins/bank/books/families';
import { identityNumberOf } from '#stand-ins/bank/books/my-info';
import { insurer } from '#stand-ins/bank/books/past';
import { pointsRate, takePoints } from '#stand-ins/bank/books/points';
import { type Cover, policyWith, takeOut } from '#stand-ins/bank/books/policies';
import type { Account } from '#stand-ins/bank/books/records';
import { payingCards } from '#stand-ins/bank/cards';
import { orders } from '#stand-ins/bank/orders';
import { paged } from '#stand-ins/bank/paged';
import { pdfBinary, pdfOf } from '#stand-ins/bank/pdf';
import { sourceView } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

type Offer = Answer<'travelCover/offer'>;
type PlansAndCover = Answer<'travelCover/plansAndCover'>;
type SourceAccounts = NonNullable<Answer<'travelCover/sourceAccountEligibility'>['sourceAccounts']>;
type CoverType = 'Individual' | 'Family' | 'Group';
type PlanId = 'classic' | 'deluxe' | 'platinum';

/** What a day costs there, beside the nearest. */
const regions = {
  SOUTH_EAST_ASIA: { value: 'South-East Asia', factor: 1 },
  ASIA_PACIFIC: { value: 'Asia and the Pacific', factor: 1.3 },
  WORLDWIDE: { value: 'Worldwide', factor: 1.8 },
} as const;
type RegionId = keyof typeof regions;
/**
 * Feeds both the list offered and the check of a trip, so a region added above is at once offered,
 * accepted and priced.
 */
const regionIds = Object.keys(regions) as readonly RegionId[];

const plans = {
  classic: { name: 'Classic', factor: 1 },
  deluxe: { name: 'Deluxe', factor: 1.35 },
  platinum: { name: 'Platinum', factor: 1.9 },
} as const;
/**
 * The order counts: review uses a plan's place here to find its amount in benefits, whose columns
 * run classic, deluxe, platinum.
 */
const planIds = Object.keys(plans) as readonly PlanId[];

/** In thousands, at the first market's prices, for each person. */
const benefits: readonly (readonly [title: string, ...most: readonly [number, number, number]])[] = [
  ['Doctors and hospitals abroad', 2500, 5000, 10_000],
  ['Accidents', 1500, 3000, 5000],
  ['Trip cancelled or cut short', 50, 100, 150],
  ['Luggage and valuables', 30, 50, 80],
  ['Delays', 5, 10, 15],
  ['Damage to others', 5000, 10_000, 10_000],
];

/** By how much each raises the premium. */
const optionalCovers = {
  SPORTS: { title: 'Winter and water sports', description: 'Skiing, diving and rafting', share: 0.2 },
  CRUISE: { title: 'Cruises', description: 'Missed ports, and care on board', share: 0.12 },
  CAR: { title: 'Rental cars', description: 'What you would pay yourself after a crash', share: 0.08 },
} as const;
type CoverId = keyof typeof optionalCovers;
/**
 * Both the offer and the check of the choices use these, so a cover can't be offered and then
 * turned down as unknown.
 */
const coverIds = Object.keys(optionalCovers) as readonly CoverId[];

/** What each takes off. */
const promotions: Readonly<Record<string, number>> = { GETAWAY10: 0.1, ALLYEAR15: 0.15, QUENLO25: 0.25 };

/**
 * Both ends are included: upTo(2, 10) gives the nine numbers from 2 to 10.
 */
const upTo = (first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, index) => first + index);
/**
 * A party must fit one of these exactly. A family needs a child, and a group takes none.
 */
const partySizes = {
  Individual: { adults: [1], children: [0] },
  Family: { adults: upTo(1, 2), children: upTo(1, 4) },
  Group: { adults: upTo(2, 10), children: [0] },
};

const mostDaysAhead = 180;
/**
 * Counts the first and the last day. The text on annual cover in the rules names the 90 days by
 * itself and has to change along with this.
 */
const mostDaysOfTrip = 90;

const residentStatuses = [
  { id: 'CITIZEN', value: 'Citizen' },
  { id: 'RESIDENT', value: 'Permanent resident' },
  { id: 'WORK', value: 'Work pass' },
  { id: 'VISIT', value: 'Long-term visit pass' },
  { id: 'STUDENT', value: "Student's pass" },
] as const;

/**
 * The numbers go out with the offer and come back with each traveller, where checkTravellers
 * compares them.
 */
const relationship = (relationshipTypeId: number, relationshipTypeName: string) => ({
  relationshipTypeId,
  relationshipTypeName,
});
/**
 * Kept as one object, because checkTravellers leaves it out by comparing with this very object,
 * not with its number.
 */
const myself = relationship(2_000_000, 'Myself');
const [spouse, child, parent, sibling, friend, colleague] = [
  relationship(2_000_001, 'Spouse'),
  relationship(2_000_002, 'Child'),
  relationship(2_000_003, 'Parent'),
  relationship(2_000_004, 'Brother or sister'),
  relationship(2_000_005, 'Friend'),
  relationship(2_000_006, 'Colleague'),
] as const;
const relationshipTypes = {
  Individual: [myself, spouse, child, parent, sibling],
  Family: [myself, spouse, child, parent],
  Group: [myself, spouse, child, parent, sibling, friend, colleague],
};

/**
 * Refuses at the first thing that is missing: age, then phone, then address. The limits in the
 * answer are the same constants that tripIn checks, so the app can't offer a trip which is refused
 * later for its size or length.
 */
function describeOffer({ customer, market }: ServiceCall): Offer {
  if (!isGrownUp(customer)) throw new Refusal('customerNotEligible', 'The insurer takes adults only.');
  if (!customer.contact.phone) throw new Refusal('mobileNumberMissing', 'The bank has no mobile number.');
  if (!contactDetailsOf(customer, market).addresses.residential)
    throw new Refusal('addressMissing', 'The bank has no address.');
  // Only the last four characters go out, behind a mask. The first letter picks the resident
  // status by its place in the list: 0 for citizens, 2 for a work pass. Reordering
  // residentStatuses would change what holders are shown as.
  const idNumber = identityNumberOf(customer);
  return {
    travel: { region: regionIds.map((id) => ({ id, value: regions[id].value })) },
    partySizes,
    mostDaysAhead,
    mostDaysOfTrip,
    residentStatuses,
    relationshipTypes,
    policyHolder: {
      firstName: customer.firstName,
      lastName: customer.lastName,
      residentStatus: residentStatuses[idNumber.startsWith('S') ? 0 : 2],
      idNumber: behindMask(idNumber.slice(-4)),
      dob: customer.bornOn,
      gender: Number(customer.taxNumber) % 2 ? 'Female' : 'Male',
    },
  };
}

/**
 * Days are texts with the year first, so comparing them as texts puts them in order of time.
 */
const day = v.pipe(v.string(), v.isoDate());
const tripSchema = v.object({
  coverage: v.picklist(['single', 'annual']),
  destinationId: v.picklist(regionIds),
  coverType: v.picklist(Object.keys(partySizes) as readonly CoverType[]),
  adults: v.number(),
  children: v.number(),
  startsOn: day,
  endsOn: v.union([v.literal(''), day]),
});
type Trip = v.InferOutput<typeof tripSchema>;

/**
 * Checks what the schema can't: the dates against today, and the party against the kind of cover.
 * Every price starts from a trip that has passed here.
 */
function tripIn({ body }: ServiceCall): Trip {
  const trip = v.parse(tripSchema, body['trip']);
  const { coverage, startsOn, endsOn, adults, children } = trip;
  const sizes: Readonly<Record<'adults' | 'children', readonly number[]>> = partySizes[trip.coverType];
  // A trip that ends on the day it starts has 0 days between and is allowed. With 89 between it
  // lasts 90 days, the most there is; 90 between is too long.
  const isShort = daysBetween(startsOn, endsOn) >= 0 && daysBetween(startsOn, endsOn) < mostDaysOfTrip;
  // Today is the earliest start, and the 180th day from now the last.
  const isSoon = startsOn >= today() && startsOn <= addDays(today(), mostDaysAhead);
  const isParty = sizes.adults.includes(adults) && sizes.children.includes(children);
  // An annual cover must come without an end, as review works that out itself. A single trip must
  // have one, and only there does isShort count.
  if (!isSoon || !isParty || !(coverage === 'annual' ? endsOn === '' : isShort))
    throw new Refusal('BAD_TRIP', 'The insurer has no cover for this trip.', { status: 400 });
  return trip;
}

/** Without anything added to the plan. */
function priceOf({ market }: ServiceCall, trip: Trip, planId: PlanId): Big {
  // Adds 1 so that both the first and the last day are paid for.
  const days = trip.coverage === 'single' ? daysBetween(trip.startsOn, trip.endsOn) + 1 : 0;
  // A trip costs 140 and 30 a day, a year 2400 however much he travels. Five days come to 140 +
  // 150 = 290 for an adult.
  const each = trip.coverage === 'single' ? 140 + 30 * days : 2400;
  // Children count half. Two adults and a child on a worldwide platinum trip of seven days: 350 ×
  // 2.5 × 1.8 × 1.9 = 2992.5.
  const price = new Big(each)
    .times(trip.adults + trip.children / 2)
    .times(regions[trip.destinationId].factor)
    .times(plans[planId].factor);
  // Rounds only here, after the market's price level, so that the factors don't add up small
  // errors.
  return rounded(price.times(market.priceLevel), market.currency);
}

function describePlans(call: ServiceCall): PlansAndCover {
  const { currency, priceLevel } = call.market;
  const trip = tripIn(call);
  const text = (amount: Big) => decimalText(amount, currency);
  // The table is in thousands: 2500 means 2,500,000 before the market's price level.
  const most = (thousands: number) => text(new Big(thousands).times(1000).times(priceLevel));
  return {
    plans: planIds.map((planId) => ({
      planId,
      planName: plans[planId].name,
      premiumAmount: text(priceOf(call, trip, planId)),
    })),
    benefits: benefits.map(([title, classic, deluxe, platinum]) => ({
      title,
      classic: most(classic),
      deluxe: most(deluxe),
      platinum: most(platinum),
    })),
    optionalCovers: coverIds.map((coverId) => ({ coverId, ...optionalCovers[coverId] })),
    promotionCodeList: Object.keys(promotions).map((promotionCode) => ({ promotionCode })),
  };
}

/**
 * Picks its own fields out of a request that also holds the trip. A cover named twice is refused,
 * since premiumOf would charge for it twice.
 */
const choiceSchema = v.object({
  planId: v.picklist(planIds),
  selectedOptionalCover: v.pipe(
    v.array(v.object({ coverId: v.picklist(coverIds) })),
    v.check((covers) => new Set(covers.map(({ coverId }) => coverId)).size === covers.length),
  ),
  promotionCode: v.picklist(Object.keys(promotions)),
});

/**
 * The one place where extras and promotion enter the price. calculatePremium and review both use
 * it, so the same choices give the same premium in both. It needs the trip in the request as well.
 */
function premiumOf(call: ServiceCall) {
  const { currency } = call.market;
  const { planId, promotionCode, ...chosen } = v.parse(choiceSchema, call.body);
  const price = priceOf(call, tripIn(call), planId);
  // Each extra is a share of the bare price, not of the price with other extras. On 290, sports
  // add 58.
  const added = chosen.selectedOptionalCover.map(({ coverId }) =>
    rounded(price.times(optionalCovers[coverId].share), currency),
  );
  const full = sum([price, ...added]);
  // The promotion takes its share from the extras too. Of 348 in full, GETAWAY10 takes 34.80,
  // which leaves a premium of 313.20.
  const discount = rounded(full.times(promotions[promotionCode] ?? 0), currency);
  return { planId, discount, premium: full.minus(discount) };
}

function calculatePremium(call: ServiceCall): Answer<'travelCover/calculatePremium'> {
  const { premium, discount } = premiumOf(call);
  const text = (amount: Big) => decimalText(amount, call.market.currency);
  return { premiumAmount: text(premium), discountAmount: text(discount) };
}

/**
 * Rounds up, so the points are never worth less than the premium. The source list and issue both
 * use this, so he gives up as many points as he was shown for the same premium.
 */
const pointsFor = ({ market }: ServiceCall, premium: Big): number =>
  premium.times(pointsRate(market)).round(0, Big.roundUp).toNumber();

/** Points only give back what the card pays, so it can't be over its limit. */
const paysByPoints = (call: ServiceCall, card: Account, premium: Big): boolean =>
  card.earns !== 'MILES' &&
  card.points >= pointsFor(call, premium) &&
  call.customer.books.available(card).gte(0);

/**
 * Lists cards before accounts. A card without enough money left still appears if its points are
 * enough, and only cards that can pay by points carry a pointInfo.
 */
function sourcesFor(call: ServiceCall, premium: Big): SourceAccounts {
  const { books } = call.customer;
  const view = (account: Account) => sourceView(books, account);
  const canPay = (account: Account) => books.available(account).gte(premium);
  const cards = payingCards(call).filter((card) => canPay(card) || paysByPoints(call, card, premium));
  return [
    ...cards.map((card) => ({
      ...view(card),
      sourceAccountType: 'CARD' as const,
      ...(paysByPoints(call, card, premium) && {
        pointInfo: { availablePointBalance: card.points, redeemPoint: pointsFor(call, premium) },
      }),
    })),
    ...cashAccounts(call)
      .filter(canPay)
      .map((account) => ({ ...view(account), sourceAccountType: 'ACCOUNT' as const })),
  ];
}

function findSources(call: ServiceCall): Answer<'travelCover/sourceAccountEligibility'> {
  // The amount sent only decides which sources are listed. What he pays is worked out again in
  // review.
  const sources = sourcesFor(call, amountOf(call.body['premiumAmount'], call.market.currency));
  if (sources.length === 0)
    throw new Refusal('accountsWithInsufficientFunds', 'Nothing of yours can pay so much.');
  return paged('sourceAccounts', sources, call.query, 3);
}

const name = v.pipe(v.string(), v.trim(), v.nonEmpty());
/**
 * Fits the same request as the trip and the choices; each schema takes its own part. Names are
 * trimmed first, so one of spaces only is refused.
 */
const orderSchema = v.object({
  isTravelling: v.boolean(),
  travellers: v.array(
    v.object({
      firstName: name,
      lastName: name,
      idNumber: v.pipe(v.string(), v.regex(/^[STFG]\d{7}[A-Z]$/)),
      dob: v.object({ requestFormat: v.pipe(day, v.maxValue(today())) }),
      gender: v.object({ value: v.picklist(['Male', 'Female']) }),
      residentStatus: v.object({ id: v.picklist(residentStatuses.map(({ id }) => id)) }),
      relationship: v.object({ relationshipTypeId: v.number() }),
    }),
  ),
  premiumAmount: v.string(),
  paymentMethod: v.picklist(['card', 'account', 'point']),
  sourceAccountId: v.string(),
});
type Sent = v.InferOutput<typeof orderSchema>;

/**
 * Holds all that issue needs, so what is confirmed is what was reviewed, and not what a later
 * request says.
 */
interface Order {
  readonly cover: Cover;
  readonly paidFrom: Account;
  readonly isByPoints: boolean;
}

/** Everybody is there whom the premium is for, of the right age and of a kind that the cover is for. */
function checkTravellers({ adults, children, coverType }: Trip, { isTravelling, travellers }: Sent): void {
  // 216 months are 18 years, and whoever turns 18 today counts as an adult.
  const grownUp = travellers.filter(({ dob }) => dob.requestFormat <= addMonths(today(), -216)).length;
  // The customer isn't listed among the travellers, so nobody there may be "myself". He is counted
  // by isTravelling instead.
  const allowed = relationshipTypes[coverType].filter((one) => one !== myself);
  const areRelated = travellers.every(({ relationship: { relationshipTypeId: id } }) =>
    allowed.some(({ relationshipTypeId }) => relationshipTypeId === id),
  );
  // For two adults and a child, with the customer travelling, the list must hold one adult and one
  // child: 1 + 1 = 2, and 2 - 1 = 1.
  if (grownUp + Number(isTravelling) !== adults || travellers.length - grownUp !== children || !areRelated)
    throw new Refusal('BAD_TRAVELLERS', 'These are not the travellers of this cover.', { status: 400 });
}

/**
 * Keeps orders between the review and the confirmation.
 */
const bought = orders<Order>();

/**
 * Turns the request into an order, and returns the id under which it waits to be confirmed.
 * Nothing is paid or insured yet.
 */
function review(call: ServiceCall): Answer<'travelCover/review'> {
  const { customer, market } = call;
  const trip = tripIn(call);
  const sent = v.parse(orderSchema, call.body);
  checkTravellers(trip, sent);
  const { planId, premium } = premiumOf(call);
  // The app sends the premium he has seen. If it differs from today's reckoning, he is asked to
  // choose again instead of being charged another amount.
  if (!amountOf(sent.premiumAmount, market.currency).eq(premium))
    throw new Refusal(
      'PREMIUM_CHANGED',
      'The price has changed since you chose your plan. Please go back and choose it again.',
    );
  // Points belong to a card, so paying by points also looks for the source among the cards.
  const isCard = sent.paymentMethod !== 'account';
  const paidFrom = payerIn(isCard ? payingCards(call) : cashAccounts(call), sent.sourceAccountId);
  const place = planIds.indexOf(planId);
  // Drops the title and keeps the three amounts. The first row has to stay the one for doctors and
  // hospitals, as the certificate calls the sum assured by that name.
  const [, ...most] = benefits[0] ?? [''];
  // The premium is for the whole party, the sum assured for each person. An annual cover from 10
  // March 2025 ends on 9 March 2026, a year with both days counted.
  const order: Order = {
    isByPoints: sent.paymentMethod === 'point',
    paidFrom,
    cover: {
      productCode: `TRAVEL_${trip.coverage.toUpperCase()}`,
      productName: `Travel cover, ${plans[planId].name}`,
      insurer,
      insuredPersons: [
        ...(sent.isTravelling ? [customer.name] : []),
        ...sent.travellers.map(({ firstName, lastName }) => `${firstName} ${lastName}`),
      ],
      sumAssured: new Big(most[place] ?? 0).times(1000).times(market.priceLevel),
      currency: market.currency,
      premium,
      frequency: 'once',
      startsOn: trip.startsOn,
      endsOn: trip.coverage === 'single' ? trip.endsOn : addDays(addMonths(trip.startsOn, 12), -1),
    },
  };
  // Tells him now if he can't pay, before he is asked to confirm.
  checkFunds(call, order);
  return { controlFlowId: bought.review(call, order) };
}

/**
 * Runs at the review and again in issue, since money or points may have been spent in between.
 */
function checkFunds(call: ServiceCall, { isByPoints, paidFrom, cover }: Order): void {
  if (!isByPoints) call.customer.books.checkFunds(paidFrom, cover.premium);
  else if (!paysByPoints(call, paidFrom, cover.premium))
    throw new Refusal(
      'NOT_ENOUGH_POINTS',
      'The points of this card no longer pay for it. Please choose another way to pay.',
    );
}

/** Points pay the premium back to the card that has paid it, as with any purchase. */
function issue(call: ServiceCall, order: Order): Answer<'travelCover/issuePolicy'> {
  const { isByPoints, paidFrom, cover } = order;
  const { customer } = call;
  checkFunds(call, order);
  // The credit is posted before takeOut, so a card with nothing left has room for the premium: 0 +
  // 313.20 - 313.20 is 0 again.
  if (isByPoints) {
    const description = `Points for ${insurer}`;
    customer.books.post({
      from: 'Quenlo Rewards',
      to: paidFrom,
      amount: cover.premium.toFixed(),
      description,
    });
  }
  const policy = takeOut(customer, cover, paidFrom);
  // Comes last, so no points are taken if takeOut throws.
  if (isByPoints) takePoints(paidFrom, pointsFor(call, cover.premium), cover.productName, insurer);
  return { policyNumber: policy.id };
}

async function writeCertificate({ customer, market, body }: ServiceCall) {
  // Looks the policy up for this customer, by the number that issue returned.
  const policy = policyWith(customer, body['policyNumber']);
  const { currency } = policy;
  // Written from the policy in the books, not from the order, so it can be asked for at any later
  // time.
  return {
    pdfBinary: await pdfBinary('Certificate of insurance', [
      `${policy.productName}, policy ${policy.id}`,
      `Insurer: ${insurer}. In an emergency, call +65 5550 0911 at any hour.`,
      `Insured from ${policy.startsOn} to ${policy.endsOn}:`,
      ...policy.insuredPersons,
      `Doctors and hospitals abroad: up to ${moneyText(policy.sumAssured, currency, market)} each`,
      `Premium paid: ${moneyText(policy.premium, currency, market)}`,
    ]),
  };
}

/** Customers insure a trip, or all trips of a year. */
export const travelCover: Answers = {
  rules: {
    texts: {
      directAsia: {
        da200: {
          Txt_Trip: `Insured by ${insurer}, from the day you leave.`,
          Txt_Annual: 'The cover lasts a year, for trips of up to 90 days each.',
          evergreen_promo_code_single: 'GETAWAY10',
          evergreen_promo_code_annual: 'ALLYEAR15',
        },
        da900: {
          Txt_travelIns_NotEligibleReason: 'The insurer takes customers from 18 on who live in the country.',
        },
      },
    },
  },
  ways: [
    {
      group: 'Insurance',
      label: 'Travel cover',
      key: 'TRAVELCOVER',
      shows: 'Travel cover',
      countries: ['SG'],
    },
  ],
  documents: {
    '/public/travel-cover-terms.pdf': () =>
      pdfOf('Travel cover: terms', [
        'The cover begins when you leave home, and ends when you are back or on its last day.',
        'It pays for what happens on the trip, up to the amounts of your plan for each person.',
        'Not covered: what you were being treated for before, crimes, and travel against official advice.',
        'A trip that has not begun can be cancelled for the whole premium within 14 days.',
      ]),
  },
  services: {
    'travelCover/offer': describeOffer,
    'travelCover/plansAndCover': describePlans,
    'travelCover/calculatePremium': calculatePremium,
    'travelCover/sourceAccountEligibility': findSources,
    'travelCover/review': review,
    'travelCover/issuePolicy': protect('authentication/travelCover', (call) =>
      bought.confirm(call, (order) => issue(call, order)),
    ),
    'travelCover/certificate': writeCertificate,
  },
};
