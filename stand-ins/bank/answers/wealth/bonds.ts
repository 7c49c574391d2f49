/*
 * Answers the calls for finding bonds, working out what a deal costs, and placing an order. A
 * search filters and sorts the shared list of bonds by the tables of measures, categories, choices
 * and ranges, and describe turns what is left into records. An order takes two calls: preprocess
 * checks a draft and files it under a control flow id, then confirm gets that draft back, checks
 * the consents in the new request and places it. The calculator and the review take their figures
 * from the same helpers, so equal terms give equal amounts.
 */
import Big from 'big.js';
import * as v from 'valibot';
import { addDays, type Day, daysBetween, saturday, today, weekdayOf } from '#base/days';
import type { Answer, UncheckedBody } from '#bank/calls';
import type { Given } from '#bank/fields';
import type { bondRecord, reviewedBondOrder } from '#bank/records/bond';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText, plainDecimal } from '#stand-ins/bank/books/amounts';
import {
  attend,
  type BondDraft,
  checkBondOrder,
  costsOf,
  dealtAt,
  isLate,
  isTaken,
  largestOrder,
  leavesTooLittle,
  placeBondOrder,
  priceBand,
  settled,
  settledOn,
} from '#stand-ins/bank/books/bond-orders';
import {
  accruedOn,
  askOf,
  bidOf,
  type Bond,
  bondOf,
  bonds,
  couponDays,
  creditRatings,
  featuresOf,
  isInvestmentGrade,
  issuerSectors,
  yieldToCall,
  yieldToMaturity,
} from '#stand-ins/bank/books/bonds';
import { settlementAccounts } from '#stand-ins/bank/books/cash-accounts';
import { type Books, oneOf } from '#stand-ins/bank/books/books';
import { concentrationIn } from '#stand-ins/bank/books/concentration';
import type { Customer } from '#stand-ins/bank/books/customers';
import { professionalOf, vcStatusOf } from '#stand-ins/bank/books/investor-status';
import { horizonOf } from '#stand-ins/bank/books/suitability';
import { taxForms } from '#stand-ins/bank/books/tax-forms';
import { isWatched, unwatch, watch } from '#stand-ins/bank/books/watched-bonds';
import { orders } from '#stand-ins/bank/orders';
import { paged } from '#stand-ins/bank/paged';
import { pdfOf } from '#stand-ins/bank/pdf';
import { masked } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

const isProfessional = (customer: Customer) => professionalOf(customer).status === 'APPROVED';

/** Those of a bond, by their kind. */
const papers = { TERMSHEET: 'Term sheet', Prospectus: 'Prospectus' };
/**
 * The path is told to the phone and is also the key under which the PDF is served, so both must
 * come from here. Code AB12 with kind Prospectus gives /bond-documents/AB12-prospectus.pdf: only
 * the kind is put in lower case.
 */
const paperOf = ({ code }: Bond, kind: string) => `/bond-documents/${code}-${kind.toLowerCase()}.pdf`;
const terms = { documentTypeKey: 'Terms-Conditions', documentURL: '/bond-documents/terms.pdf' };

/**
 * Used for the answers and for registering the PDFs, so a kind added to papers is listed and
 * served at once.
 */
const documentsOf = (bond: Bond) =>
  Object.entries(papers).map(([documentTypeKey, title]) => ({
    documentTypeKey,
    title,
    documentURL: paperOf(bond, documentTypeKey),
  }));

/**
 * Text with one decimal: 3653 days give "10.0". A bond that is never due has no value here, and
 * each caller picks its own default, such as 100 for the tenure or Infinity for sorting.
 */
const yearsLeft = ({ maturesOn }: Bond) => maturesOn && (daysBetween(today(), maturesOn) / 365.25).toFixed(1);

/**
 * Only NO_PRICE takes the price away. A bond with another buyStop, such as BLACKOUT, still shows
 * its ask price and yields.
 */
const isOffered = ({ buyStop }: Bond) => buyStop !== 'NO_PRICE';

/** What nobody offers has no price, and so no yield for who would buy it. */
const yieldsForBuyers = (bond: Bond) =>
  isOffered(bond)
    ? {
        yieldToMaturityAskPrice: yieldToMaturity(bond, askOf(bond)),
        yieldToCallAskPrice: yieldToCall(bond, askOf(bond)),
      }
    : {};

/**
 * The key is the number of coupons in a year. Zero has no word: describe leaves the frequency
 * undefined, and the filter by frequency calls it NONE.
 */
const couponFrequencies = { 0: undefined, 1: 'ANNUAL', 2: 'SEMI_ANNUAL', 4: 'QUARTERLY' } as const;

/**
 * An agency that has not rated the bond is left out. The one outlook of the bond goes with each
 * rating, and is Stable if none is recorded.
 */
const ratingsOf = ({ ratings: { sp, moodys, fitch }, outlook }: Bond) =>
  (
    [
      ['SP-RATING', sp],
      ['MOODY-RATING', moodys],
      ['FITCH-RATING', fitch],
    ] as const
  ).flatMap(([ratingAgencyCode, rating]) =>
    rating ? [{ ratingAgencyCode, rating, ratingOutlook: outlook ?? 'Stable' }] : [],
  );

/**
 * Makes the full record of a bond, for searches, for the page of one bond and for the orders
 * talked over with an adviser. Amounts are texts in the currency of the bond.
 */
export function describe(bond: Bond): Given<typeof bondRecord> {
  const amount = (one: Big) => decimalText(one, bond.currency);
  // The issuer's own ratings win, and the bond's stand in when there are none. longTermRating
  // further down uses the bond's in either case.
  const { sp, moodys, fitch } = bond.issuerRatings ?? bond.ratings;
  const bid = bidOf(bond);
  const now = new Date().toISOString();
  // The conditional spreads leave a key out altogether when it does not apply. A perpetual bond
  // thus has no maturityAmount, but gets its flag and a tenure of 100. The yearly coupon is worked
  // out on the smallest order: a minimum of 200,000 at a rate of 4.5 gives 9,000.
  return {
    securityCode: bond.code,
    securityIdentifier: bond.isin,
    securityName: bond.name,
    issuerName: bond.issuer,
    countryCode: bond.country,
    issuerSector: bond.sector,
    securityCurrencyCode: bond.currency,
    stockMarket: 'OTC',
    productRiskRating: String(bond.risk),
    securitySubtype: bond.coupon,
    couponRate: bond.rate,
    couponFrequency: couponFrequencies[bond.times],
    nextCouponDate: couponDays(bond)?.next,
    maturityDate: bond.maturesOn,
    ...(!bond.maturesOn && { seniorityClassification: 'PE', perpetualFlag: true }),
    yearsToMaturity: yearsLeft(bond),
    tenurePeriod: yearsLeft(bond) ?? 100,
    ...(bond.maturesOn && { maturityAmount: amount(bond.minimum) }),
    ...(bond.rate > 0 && { estimatedAnnualCoupon: amount(bond.minimum.times(bond.rate).div(100)) }),
    askPrice: isOffered(bond) ? askOf(bond).toFixed(2) : 'NA',
    askPriceTimestamp: now,
    bidPrice: bid.toFixed(2),
    buyPriceTimestamp: now,
    ...yieldsForBuyers(bond),
    yieldToMaturityBidPrice: yieldToMaturity(bond, bid),
    yieldToCallBidPrice: yieldToCall(bond, bid),
    minimumTradingLot: amount(bond.minimum),
    lotSize: amount(bond.increment),
    nextBatchSubscriptionDate: today(),
    callableBondFlag: bond.call !== undefined,
    ...(bond.call && { nextCallDate: bond.call.on, nextCallPriceAmount: bond.call.price.toFixed(2) }),
    longTermIssuerRatingAgency: { sAndpRating: sp, moodysRating: moodys, fitchRating: fitch },
    longTermRating: ratingsOf(bond),
    debtSeniority: bond.seniority,
    longTenorFlag: Number(yearsLeft(bond) ?? 0) > 10,
    contingentOrLossAbsorptionFlag: bond.absorbsLosses === true,
    ...(bond.isCancellable && { productCategory: 'CES' }),
    deferalOfPaymentFlag: bond.isCumulative === true,
    features: featuresOf(bond),
  };
}

/**
 * By what a list can be sorted, each as a plain number. Undefined means that the bond has no such
 * measure, and both the sorting and the ranges rely on that. A key added here becomes a permitted
 * sortByValue.
 */
const measures = {
  yieldToMaturity: (bond: Bond) => numberIn(yieldsForBuyers(bond).yieldToMaturityAskPrice),
  yieldToCall: (bond: Bond) => numberIn(yieldsForBuyers(bond).yieldToCallAskPrice),
  // A perpetual bond counts as endlessly long: it sorts behind those that fall due when ascending,
  // passes a range that has only a MIN, and fails one with a MAX.
  tenor: (bond: Bond) => Number(yearsLeft(bond) ?? Infinity),
  coupon: ({ rate }: Bond) => rate,
  buyPrice: (bond: Bond) => (isOffered(bond) ? askOf(bond).toNumber() : undefined),
  /** Nobody counts the deals in a bond here: the end of its number stands for them. */
  volume: ({ isin }: Bond) => Number(isin.slice(-4)),
};
type Measure = keyof typeof measures;
/**
 * Keeps undefined as it is. Number(undefined) would be NaN, which the ?? in the sorting and in
 * HIGH_YIELD would not pass over.
 */
const numberIn = (text?: string) => (text === undefined ? undefined : Number(text));

/**
 * The keys are also the permitted values of codedIndex, so a search for another category is turned
 * away when it is parsed.
 */
const categories: Readonly<Record<string, (bond: Bond, books: Books) => boolean>> = {
  // The yield to call steps in where there is none to maturity. With neither, Number(undefined) is
  // NaN and the comparison false, so a bond that is not offered is never in this category.
  HIGH_YIELD: (bond) => Number(measures.yieldToMaturity(bond) ?? measures.yieldToCall(bond)) >= 5,
  INVESTMENT_GRADE: isInvestmentGrade,
  // Compares the rounded years: 1110 days are 3.04 years, become "3.0" and still count as short,
  // while 1115 days become "3.1" and do not.
  SHORT_TENOR: (bond) => Number(yearsLeft(bond) ?? Infinity) <= 3,
  WATCHLIST: (bond, books) => isWatched(books, bond),
};

/**
 * Gives the English name of a country code, such as Germany for DE.
 */
const countryNames = new Intl.DisplayNames('en', { type: 'region' });

/** Of these, the market has words for each value that there is. */
const facts = {
  currencies: ({ currency }: Bond) => [currency, currency],
  issuers: ({ issuer }: Bond) => [issuer, issuer],
  sectors: ({ sector }: Bond) => [sector, issuerSectors[sector]],
  countries: ({ country }: Bond) => [country, countryNames.of(country) ?? country],
} as const satisfies Readonly<Record<string, (bond: Bond) => readonly [code: string, description: string]>>;

/**
 * Makes a table from code to description out of the bonds themselves. Values shared by several
 * bonds fall together into one entry, and a value that no bond has is not offered as a filter.
 */
const optionsIn = (factOf: (typeof facts)[keyof typeof facts]) => Object.fromEntries(bonds.map(factOf));

/**
 * Counts from 1, so the best rating is "1" and a higher number is a worse rating. A text that is
 * not in the list gives "0", on which isRatedWithin depends.
 */
const ratingCode = (rating: string) => String(creditRatings.indexOf(rating) + 1);

/** The best first. */
const ratings = creditRatings.map((rating) => ({
  codedValue: ratingCode(rating),
  codeDescription: rating,
  defaultIndicator: 'N',
}));

const isYes = (is: boolean) => (is ? 'Y' : 'N');

/** By which values of a bond a list can be narrowed down to some of them. */
const choices: Readonly<Record<string, (bond: Bond) => string>> = {
  // The keys are the names under which the phone sends its filters, and each function has to give
  // the same code that the phone got as an option.
  CURRENCY: ({ currency }) => currency,
  COUPONTYPE: ({ coupon }) => coupon,
  COUPONFREQUENCY: ({ times }) => couponFrequencies[times] ?? 'NONE',
  PRODUCTRATING: ({ risk }) => String(risk),
  ISSUERNAME: ({ issuer }) => issuer,
  ISSUERSECTOR: ({ sector }) => sector,
  ISSUER_COUNTRY: ({ country }) => country,
  INVESTMENTGRADE: (bond) => isYes(isInvestmentGrade(bond)),
  CALLABLE: ({ call }) => isYes(call !== undefined),
  PIFLAG: ({ forProfessionals = false }) => isYes(forProfessionals),
};

/**
 * The names must match the range fields in the schema below, since isWithin looks the wanted range
 * up by them. Volume can be sorted by but has no range.
 */
const ranges = {
  TENOR: measures.tenor,
  YIELDTOMATURITY: measures.yieldToMaturity,
  YIELDTOCALL: measures.yieldToCall,
  COUPON: measures.coupon,
  BUYPRICE: measures.buyPrice,
} as const;

const decimal = v.pipe(v.string(), v.decimal(), v.transform(Number));
/**
 * Either end may be missing, and then that side is open.
 */
const range = v.optional(v.object({ MIN: v.optional(decimal), MAX: v.optional(decimal) }));
/**
 * Accepts only codes that the list of ratings gives out, and turns them into numbers so that they
 * can be compared.
 */
const rating = v.optional(
  v.pipe(v.picklist(ratings.map(({ codedValue }) => codedValue)), v.transform(Number)),
);
/**
 * What a search may ask. Filters with an object or a text for a value are named one by one, and
 * whatever else stands in filteredBy has to be a list of strings, which is how the filters in
 * choices arrive. The defaults let the search go on without checking for missing lists.
 */
const fields = v.object({
  codedIndex: v.optional(v.picklist(Object.keys(categories))),
  securityDetails: v.optional(v.array(v.object({ securityCode: v.string() })), []),
  filteredBy: v.optional(
    v.objectWithRest(
      {
        SECURITYNAME: v.optional(v.pipe(v.string(), v.trim(), v.toLowerCase()), ''),
        CREDITRATING: v.optional(v.object({ MIN: rating, MAX: rating }), {}),
        TENOR: range,
        YIELDTOMATURITY: range,
        YIELDTOCALL: range,
        COUPON: range,
        BUYPRICE: range,
      },
      v.array(v.string()),
    ),
    {},
  ),
  sort: v.object({
    sortByValue: v.picklist(Object.keys(measures) as Measure[]),
    sortByDirection: v.picklist(['ASCENDING', 'DESCENDING']),
  }),
  relationshipId: v.optional(v.string()),
  securityStatus: v.optional(v.string()),
  watchlistName: v.optional(v.string()),
  nextStartIndex: v.optional(v.string(), ''),
  moreIndicator: v.optional(v.string(), ''),
});
/**
 * One of the two has to be there, but the search does not use what they say.
 */
const wish = v.pipe(
  fields,
  v.check(({ securityStatus, watchlistName }) => Boolean(securityStatus ?? watchlistName)),
);

/** A bond without a rating is neither good nor bad enough. */
function isRatedWithin({ ratings: { sp = '' } }: Bond, { MIN, MAX }: { MIN?: number; MAX?: number }) {
  // MIN is the worst rating wanted and MAX the best. As better ratings have smaller numbers, MAX
  // is the lower bound: MIN 10 with MAX 4 lets through 4 to 10.
  if (!MIN && !MAX) return true;
  // Only the rating by S&P counts. Without it the place is 0, which is below the smallest possible
  // MAX of 1, so the bond drops out as soon as either end is set.
  const place = Number(ratingCode(sp));
  return place >= (MAX ?? 1) && place <= (MIN ?? Infinity);
}

type Search = UncheckedBody<'ebonds/getBulkDetailsByCategory'>;

/**
 * Parses the wish, narrows the list down, sorts it, and only then cuts out a page, so that the
 * pages follow on from each other.
 */
function search({ body, customer: { books } }: ServiceCall<Customer, Search>) {
  const { codedIndex, securityDetails, filteredBy, sort, ...wanted } = v.parse(wish, body);
  const { SECURITYNAME = '', CREDITRATING = {}, ...filters } = filteredBy;
  // The sign turns the comparison round, and also the Infinity in place. For a descending list -1
  // times -Infinity is Infinity again, which keeps bonds without a measure at the end either way.
  const sign = sort.sortByDirection === 'ASCENDING' ? 1 : -1;
  /** A bond that is never due yields what it does until its call. What has no such measure comes last. */
  const place = (bond: Bond) =>
    measures[sort.sortByValue](bond) ?? measures.yieldToCall(bond) ?? sign * Infinity;
  // Both ends belong to the range. Once a range is sent, even one without ends, a bond that lacks
  // the measure is left out.
  const isWithin = (bond: Bond, name: keyof typeof ranges) => {
    const wantedRange = filters[name];
    if (!wantedRange) return true;
    const { MIN = -Infinity, MAX = Infinity } = wantedRange;
    const value = ranges[name](bond);
    return value !== undefined && value >= MIN && value <= MAX;
  };
  // Without named securities, bonds already due are dropped; a bond asked for by its code is found
  // even after that. Values within one filter are alternatives, while the filters all have to
  // hold: CURRENCY with USD and EUR and CALLABLE with Y finds callable bonds in either currency. A
  // filter with an empty list lets nothing through.
  const found = bonds
    .filter(
      (bond) =>
        [bond.name, bond.code, bond.isin].some((text) => text.toLowerCase().includes(SECURITYNAME)) &&
        (codedIndex === undefined || categories[codedIndex]?.(bond, books)) &&
        (securityDetails.length === 0
          ? !(bond.maturesOn && bond.maturesOn <= today())
          : securityDetails.some((one) => one.securityCode === bond.code)) &&
        Object.entries(choices).every(([name, valueOf]) => {
          const chosen = (filters as Readonly<Record<string, unknown>>)[name];
          return !Array.isArray(chosen) || chosen.includes(valueOf(bond));
        }) &&
        isRatedWithin(bond, CREDITRATING) &&
        (Object.keys(ranges) as (keyof typeof ranges)[]).every((name) => isWithin(bond, name)),
    )
    .toSorted((one, other) => sign * (place(one) - place(other)));
  const { relationshipId, nextStartIndex, moreIndicator } = wanted;
  // Whoever sends back only a half of the place gets the first page again.
  const query = new URLSearchParams({ nextStartIndex: moreIndicator && nextStartIndex });
  const page = paged('bulkProductDetails', found.map(describe), query);
  // The total counts everything found, not only this page. The horizon is added only when the
  // request names a relationship.
  return {
    ...page,
    moreIndicator: page.nextStartIndex ? 'Y' : 'N',
    totalNumberOfRecords: found.length,
    // Whoever has not said when he needs his money can wait for any bond.
    ...(relationshipId && { investmentTimeHorizon: horizonOf(books.relationship(relationshipId)) ?? 100 }),
  };
}

/**
 * This one list gives both the type CodeIndex and the values that a request may name, and laidDown
 * has to have an entry for each of them.
 */
const indexes = ['SPECIAL_CUTOFF', 'MESSAGE_COND', 'CU_EDIT_SPREAD', 'LARGE_AMOUNT_LIMIT'] as const;
type CodeIndex = (typeof indexes)[number];

/** In Hong Kong, the dealers go home earlier today, and have something to say. */
const laidDown = ({
  market,
}: ServiceCall): Readonly<Record<CodeIndex, readonly (readonly [string, string])[]>> => {
  // Looks through the whole lineage, so a market that has HK anywhere in it gets these entries
  // too.
  const isThere = market.lineage.includes('HK');
  // An empty list means that the phone gets no entry for that index. The limit is told for each
  // side of each currency, with the Set keeping currencies from repeating: bonds in USD and EUR
  // give four entries, from BUY:USD to SELL:EUR.
  return {
    SPECIAL_CUTOFF: isThere ? [[today(), '16:00']] : [],
    MESSAGE_COND: isThere ? [['FAST_MARKET', 'Y']] : [],
    CU_EDIT_SPREAD: [
      ['BUY', priceBand.toFixed()],
      ['SELL', priceBand.toFixed()],
    ],
    LARGE_AMOUNT_LIMIT: [...new Set(bonds.map(({ currency }) => currency))].flatMap((currency) =>
      ['BUY', 'SELL'].map((side) => [`${side}:${currency}`, largestOrder.toFixed()] as const),
    ),
  };
};

const asked = v.array(v.object({ codeIndex: v.picklist(indexes) }));

/**
 * Answers in the sequence of the question, with the entries for all the indexes in one flat list.
 * An index that is asked for twice is answered twice.
 */
function codedValues(call: ServiceCall<Customer, UncheckedBody<'ebonds/ebondsMultipleRetrieve'>>) {
  const all = laidDown(call);
  return {
    codedValues: v.parse(asked, call.body.codedValue).flatMap(({ codeIndex }) =>
      all[codeIndex].map(([codeValue, codeDescription]) => ({
        codeIndex,
        codeValue,
        codeDescription,
      })),
    ),
  };
}

/** For a month, when banks work. */
const goodTillDates = () =>
  Array.from({ length: 31 }, (_, count) => addDays(today(), count))
    .filter((day) => weekdayOf(day) < saturday)
    .map((expiryGoodTillDate) => ({ expiryGoodTillDate }));

/** A child needs neither, and learns from the application for an account that only adults buy bonds. */
const relationshipsOf = ({
  customer: { books, childhood },
}: ServiceCall): Answer<'ebonds/selectAccount'> => ({
  relationship: books.relationships.map((relationship) => {
    const { id, title, riskProfile, knowledge } = relationship;
    // A profile is still good on the day it expires, and out of date from the next.
    const hasExpired = riskProfile !== undefined && riskProfile.expiresOn < today();
    const needsProfile = !childhood && (!riskProfile || hasExpired);
    // Of errorMessage and riskRating at most one is sent: the first if a profile is needed, the
    // second if one is there and none is needed. Accounts are matched to the relationship by
    // object identity, so both must come from the same books.
    return {
      relationshipId: id,
      relationshipTitle: title,
      displayRelationshipNumber: id,
      isUpdateRiskProfileRequired: needsProfile,
      isUpdateKneRequired: !childhood && !knowledge.includes('bond'),
      ...(needsProfile && { errorMessage: hasExpired ? 'RISK_PROFILE_EXPIRED' : 'NO_RISK_PROFILE' }),
      ...(!needsProfile && riskProfile && { riskRating: String(riskProfile.rating) }),
      investmentAccount: books
        .accounts('investment')
        .filter((account) => account.relationship === relationship)
        .map((account) => ({
          investmentAccountId: account.id,
          displayInvestmentAccountNumber: masked(account),
        })),
    };
  }),
});

/**
 * The fields that the calculator and a new order share, spread into both schemas.
 */
const quoted = {
  securityCode: v.string(),
  orderTransactionType: v.picklist(['BUY', 'SELL']),
  customerPrice: v.string(),
};

/**
 * Turns the texts of a request into a bond, a side and exact amounts. The nominal comes separately
 * because the two requests name it differently, and the order sends it as a number.
 */
function termsIn(
  wanted: v.InferOutput<v.ObjectSchema<typeof quoted, undefined>>,
  nominal: string,
): Pick<BondDraft, 'bond' | 'side' | 'nominal' | 'price'> {
  const bond = bondOf(wanted.securityCode);
  return {
    bond,
    side: wanted.orderTransactionType,
    nominal: amountOf(nominal, bond.currency),
    price: plainDecimal(wanted.customerPrice, 3),
  };
}

/** What it brings in a year, and what in the end. */
function earningsOf(terms: ReturnType<typeof termsIn>) {
  const { bond, nominal } = terms;
  // A bond without interest gets no coupon amount at all. With a nominal of 50,000 and a rate of 3
  // it is 1,500 a year. The yields are worked out at the price of the deal, not at the one the
  // bank shows.
  return {
    ...(bond.rate > 0 && {
      estimatedAnnualCouponAmount: decimalText(nominal.times(bond.rate).div(100), bond.currency),
    }),
    yieldToMaturity: yieldToMaturity(bond, dealtAt(terms)),
    yieldToCall: yieldToCall(bond, dealtAt(terms)),
  };
}

/**
 * Only does the sums. It needs no account, does not check the order and files nothing, so its
 * answer cannot be confirmed.
 */
function calculate({
  body,
}: ServiceCall<Customer, UncheckedBody<'ebonds/viewBondsCalculator'>>): Answer<'ebonds/viewBondsCalculator'> {
  const wanted = v.parse(v.object({ ...quoted, nominalAmount: v.string() }), body);
  const terms = termsIn(wanted, wanted.nominalAmount);
  const { principal, accrued, fee, total } = costsOf(terms);
  const amount = (one: Big) => decimalText(one, terms.bond.currency);
  return {
    ...earningsOf(terms),
    principalAmount: amount(principal),
    accruedInterestAmount: amount(accrued),
    feeAmount: amount(fee),
    totalAmount: amount(total),
    tradeDate: today(),
  };
}

/** The customer has said that it isn't an order like others. */
type Reviewed = BondDraft & { readonly isSpecial: boolean };
/**
 * Holds drafts between preprocess and confirm. What is placed is the draft filed here, not terms
 * sent again with the confirmation.
 */
const reviewed = orders<Reviewed>();

/** What new and changed orders have in common. */
export const duration = {
  expiryGoodTillDate: v.pipe(v.string(), v.isoDate()),
  nightOrderFlag: v.boolean(),
  specialTransactionTypes: v.optional(v.array(v.string()), []),
  warningDetails: v.optional(v.array(v.object({ code: v.string() })), []),
};

/** Whoever knows that his order has to wait until the next business day has it wait that long. */
export function goodTillOf({
  expiryGoodTillDate,
  warningDetails,
}: {
  readonly expiryGoodTillDate: Day;
  readonly warningDetails: readonly { readonly code: string }[];
}): Day {
  // The first banking day after today. The list itself starts with today, which is why the
  // comparison is strict.
  const next = goodTillDates().find((one) => one.expiryGoodTillDate > today());
  // Both have to hold: the order would end today or earlier, and the customer has sent back code
  // 1182. On a Tuesday, an order good till Tuesday then lasts until Wednesday; without the code
  // the date stays as it was sent.
  const waits = expiryGoodTillDate <= today() && warningDetails.some(({ code }) => code === '1182');
  return waits && next ? next.expiryGoodTillDate : expiryGoodTillDate;
}
const sent = v.object({
  ...quoted,
  ...duration,
  quantity: v.number(),
  bondsAccountId: v.string(),
  settlementAccountId: v.string(),
});

/**
 * The bond itself is among its siblings.
 */
const siblingsOf = ({ issuer }: Bond) => bonds.filter((one) => one.issuer === issuer).map(({ code }) => code);

/** Of an order that waits: until its last day, the seller earns more of the next coupon. */
function atTheLatest(books: Books, draft: BondDraft) {
  // An order that is taken does not wait, so there is nothing to add to its review.
  if (isTaken(books, draft)) return {};
  const { bond, nominal, goodTill } = draft;
  const { total, accrued } = costsOf(draft);
  const most = accruedOn(bond, nominal, daysBetween(today(), goodTill));
  // Swaps today's accrued interest in the total for that of the last day. With a total of 10,150,
  // of which 100 is accrued, and 160 accrued by the last day, at most 10,210 is settled.
  return {
    maximumAccruedInterest: decimalText(most, bond.currency),
    maximumSettleAmount: decimalText(total.minus(accrued).plus(most), bond.currency),
    maxValueDate: settledOn(goodTill),
  };
}

/**
 * Translates the kinds of concentration into the codes that the phone expects.
 */
const places = { SINGLE_PRODUCT: '1', PRODUCT_CATEGORY: '2', ISSUER: '3' } as const;

/**
 * A sale adds to no holding, so it has no places. A purchase is measured by its whole cost, with
 * fee and accrued interest.
 */
const concentrationOf = (books: Books, draft: BondDraft) =>
  draft.side === 'SELL'
    ? []
    : concentrationIn(books, { ...draft.bond, siblings: siblingsOf(draft.bond) }, costsOf(draft).total);

/** He would have much of what is as risky as his profile allows. */
const isStrained = ({ account, bond }: BondDraft, found: ReturnType<typeof concentrationOf>): boolean =>
  bond.risk === account.relationship.riskProfile?.rating &&
  found.some(({ categoryResult }) => categoryResult === 'F');

/** What the bank makes of an order, or of one as it is to be changed. */
export function reviewOf({ customer }: ServiceCall, draft: BondDraft): Given<typeof reviewedBondOrder> {
  const { books } = customer;
  const { bond, cash } = draft;
  const { principal, accrued, fee, total } = costsOf(draft);
  const amount = (one: Big) => decimalText(one, bond.currency);
  // Worked out once, because both the data for the page and the warning about risk need it.
  const concentration = concentrationOf(books, draft);
  // Most amounts are in the currency of the bond, but customerAmount is in that of the cash
  // account. The warning codes are read elsewhere: the advisory orders look for 8080 here and for
  // a result of F in concentrationData, so changing either changes their cautions.
  return {
    ...earningsOf(draft),
    ...atTheLatest(books, draft),
    amountDetails: [{ amountType: 'CUSTOMERAMT', chargeSettlementLcyAmount: amount(total) }],
    investmentAmount: amount(principal),
    accruedInterest: amount(accrued),
    feeAmount: amount(fee),
    valueDate: settledOn(today()),
    customerAmount: decimalText(settled(draft), cash.currency),
    concentrationData: concentration.map((place) => ({
      category: places[place.category],
      result: place.categoryResult,
      threshold: place.thresholdAdjustmentAmount,
    })),
    warningDetails: [
      ...(isStrained(draft, concentration) ? [{ code: '4064' } as const] : []),
      ...(leavesTooLittle(books, draft) ? [{ code: '8080' } as const] : []),
      ...(isLate(books, draft) ? [{ code: '1181' } as const] : []),
    ],
    vcStatus: vcStatusOf(customer),
  };
}

/**
 * The first of the two steps of an order. Nothing is placed yet: the customer gets the review, and
 * a control flow id with which to confirm it.
 */
function preprocess(
  call: ServiceCall<Customer, UncheckedBody<'ebonds/bondsPreprocess'>>,
): Answer<'ebonds/bondsPreprocess'> {
  const { customer, body } = call;
  const wanted = v.parse(sent, body);
  // Both accounts are picked from the customer's own lists, and the last day may already be moved
  // on by goodTillOf.
  const draft: BondDraft = {
    ...termsIn(wanted, String(wanted.quantity)),
    account: oneOf(customer.books.accounts('investment'), wanted.bondsAccountId),
    goodTill: goodTillOf(wanted),
    isNightOrder: wanted.nightOrderFlag,
    cash: oneOf(settlementAccounts(call), wanted.settlementAccountId),
  };
  // Concerns purchases only, so whoever already holds such a bond can still sell it. Any status
  // but APPROVED counts as not professional.
  if (draft.side === 'BUY' && draft.bond.forProfessionals && !isProfessional(customer))
    throw new Refusal('4105', 'This bond is for professional investors only.');
  const { books } = customer;
  // Has to come before the draft is filed, or an order that breaks the rules could be confirmed.
  checkBondOrder(books, draft);
  const isSpecial = wanted.specialTransactionTypes.length > 0;
  // isSpecial is filed with the draft because checkConsents needs it later to know which agreement
  // to ask for.
  return { ...reviewOf(call, draft), controlFlowId: reviewed.review(call, { ...draft, isSpecial }) };
}

/** Refuses an order whose terms and warnings the customer has not accepted. */
export function checkConsents({ customer: { books }, body }: ServiceCall, draft: Reviewed): void {
  // The terms are needed for each order, the second agreement only for a special purchase. Whether
  // too little is left is looked at again with the books as they are now, so a customer who has
  // spent money since the review may have to send ACK after all.
  if (
    !body['termsAndConditionAgreementFlag'] ||
    (draft.side === 'BUY' && draft.isSpecial && !body['specialTransactionTypeAgreementFlag']) ||
    (leavesTooLittle(books, draft) && body['insufficientCollateralWarningDetail'] !== 'ACK')
  )
    throw new Refusal('NOT_AGREED', 'Please agree to the terms first.');
}

/**
 * The second step. It takes the filed draft, and from the new request checkConsents reads the
 * agreements.
 */
const confirm = (call: ServiceCall) =>
  reviewed.confirm(call, (draft) => {
    // Must stay ahead of placeBondOrder: it refuses by throwing, and so nothing is placed without
    // consent.
    checkConsents(call, draft);
    const order = placeBondOrder(call.customer.books, draft);
    attend(call.customer, order);
    return { orderReferenceId: order.reference, orderStatus: order.status };
  });

const contentService = '/bond-documents/content';

/** What the content service has for the phone: the terms, or the documents of one bond. */
function publishedDocuments({ url, headers }: Request): Response {
  const code = new URL(url).searchParams.get('filter[product_code]');
  // Without the filter the answer is the general terms, and with it the papers of that bond. The
  // terms get a title here because both kinds go through the same mapping below.
  const found = code === null ? [{ ...terms, title: 'Terms and conditions' }] : documentsOf(bondOf(code));
  // Each entry in data points by id to its type in included, where the title stands. The documents
  // are given as paths, and meta names the host the request came to.
  return Response.json({
    data: found.map((document) => ({
      relationships: {
        document_type: { data: { id: document.documentTypeKey } },
        file: { data: { meta: { uri: { base: document.documentURL } } } },
      },
    })),
    included: found.map(({ documentTypeKey, title }) => ({
      type: 'document_type',
      id: documentTypeKey,
      attributes: { code: documentTypeKey, name: title },
    })),
    meta: { DMZ: { uat: `http://${headers.get('host')}` } },
  });
}

/** Customers look for bonds, and buy and sell them. */
/** What a market says of days like others, on each page that tells it. */
const dealingHours = { Txt_eBondsBondsCategories_Normal_Cutoff: '17:30' };

export const bondDealing: Answers = {
  services: {
    'ebonds/getCustomerValidation': relationshipsOf,
    'ebonds/selectAccount': relationshipsOf,
    'ebonds/checkW8Ben': ({ customer, uri }) => {
      customer.books.relationship(uri[0]);
      return {
        w8BenCheckFlag: taxForms(customer.books).isSigned,
        relationship: { accreditedInvestorFlag: true },
      };
    },
    'ebonds/settlementAccount': (call) => ({
      settlementAccount: settlementAccounts(call).map((account) => ({
        settlementAccountId: account.id,
        settlementAccountCurrencyCode: account.currency,
        displaySettlementAccountNumber: masked(account),
        settlementAccountBalance: decimalText(call.customer.books.available(account), account.currency),
      })),
    }),
    'ebonds/getBulkDetailsByCategory': search,
    'ebonds/getProductDetails': ({ body }) => {
      const bond = bondOf(body.securityCode);
      // Only a blackout sets this flag. A bond that nobody offers shows instead by its askPrice of
      // NA.
      return {
        bondsDetails: describe(bond),
        bondsTransactionEligibilityChekFlag: bond.buyStop === 'BLACKOUT',
      };
    },
    'ebonds/getTCDocument': () => ({ documentObjList: [terms] }),
    'ebonds/getDocuments': ({ body }) => ({ documentObjList: documentsOf(bondOf(body.securityCode)) }),
    'ebonds/fetchCreditRatingList': ({ query }) => ({
      codedValues:
        query.get('codeIndex') === 'CU_EDIT_SPREAD'
          ? [{ codedValue: 'CU_EDIT_SPREAD', codeDescription: priceBand.toFixed() }]
          : ratings,
    }),
    'ebonds/ebondsMultipleRetrieve': codedValues,
    'ebonds/goodTillDate': () => ({ goodTillDate: goodTillDates() }),
    'ebonds/addBondsToWatchlist': ({ customer: { books }, body }) => {
      watch(books, bondOf(body.securityCode));
      return {};
    },
    'ebonds/deleteBondsFormWatchlist': ({ customer: { books }, body }) => {
      unwatch(books, bondOf(body.securityCode));
      return {};
    },
    'ebonds/viewBondsCalculator': calculate,
    'ebonds/bondsPreprocess': preprocess,
    'ebonds/fetchconfirmation': protect('authentication/ebonds', confirm),
  },
  documents: {
    // The keys are the very addresses that the document answers give out. Each value is a
    // function, so a PDF is made when it is asked for and not when the bonds are loaded.
    [terms.documentURL]: () =>
      pdfOf('Dealing in bonds: terms and conditions', [
        'We buy and sell bonds at the prices that we show.',
        'A bond is paid back only as long as its issuer can pay.',
      ]),
    ...Object.fromEntries(
      bonds.flatMap((bond) =>
        documentsOf(bond).map(({ title, documentURL }) => [
          documentURL,
          () =>
            pdfOf(`${bond.name}: ${title}`, [
              `ISIN ${bond.isin}, issued by ${bond.issuer}`,
              `Risk rating ${bond.risk} of 6`,
              'A bond is paid back only as long as its issuer can pay.',
            ]),
        ]),
      ),
    ),
    [contentService]: publishedDocuments,
  },
  rules: {
    featureRules: {
      isEbondsEnhanceFlowSupported: true,
      isEbondsRefinedFlowSupported: true,
      isEbondsAOFlowSupported: true,
    },
    texts: {
      ebonds: {
        ebonds: {
          eBondsBondsCategories_100: dealingHours,
          eBondsBrowseListing_100: dealingHours,
          ebonds200Content: dealingHours,
          ebonds_country_code: optionsIn(facts.countries),
          eBondsFilter_100: {
            Options: {
              currencies: optionsIn(facts.currencies),
              issuers: optionsIn(facts.issuers),
              sectors: optionsIn(facts.sectors),
            },
          },
        },
      },
    },
    functionsEligible: { ebonds: { isShowFitch: true, isPriceBondSupport: true, ISSHOWCUTOFFTIME: true } },
  },
  markets: {
    AE: {
      featureRules: { isEbondsRefinedFlowSupported: false },
      functionsEligible: { ebonds: { CHECKW8BEN: true, ACCREDITEDINVESTOR: true } },
    },
  },
};
