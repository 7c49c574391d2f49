import Big from 'big.js';
import * as v from 'valibot';
import { addDays, daysBetween, saturday, today, weekdayOf } from '#base/days';
import type { Decimal } from '#base/money';
import type {
  AgencyRatings,
  BondCosts,
  BondCriteria,
  BondDealing,
  BondEntry,
  BondCategory,
  BondConsents,
  BondDimension,
  BondDocument,
  BondMeasure,
  BondOrderPlaced,
  BondRecord,
  ReviewedBondOrder,
} from '#domains/wealth/shared/bond-records';
import type { FundCriterion } from '#domains/wealth/shared/fund-records';
import type { Answers, Call, ServiceCall } from '#stand-ins/bank/answer';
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
  nominalHeld,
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
import { oneOf, settlementAccounts } from '#stand-ins/bank/books/cash-accounts';
import type { Books } from '#stand-ins/bank/books/books';
import { concentrationIn } from '#stand-ins/bank/books/concentration';
import type { Customer } from '#stand-ins/bank/books/customers';
import { professionalOf, vcStatusOf } from '#stand-ins/bank/books/investor-status';
import type { Relationship } from '#stand-ins/bank/books/records';
import { horizonOf } from '#stand-ins/bank/books/suitability';
import { isWatched, mostWatched, unwatch, watch } from '#stand-ins/bank/books/watched-bonds';
import { orders } from '#stand-ins/bank/orders';
import { paged } from '#stand-ins/bank/paged';
import { pdfOf } from '#stand-ins/bank/pdf';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { heldIn, settlementView } from '#stand-ins/bank/settlement';

const isProfessional = (customer: Customer) => professionalOf(customer).status === 'APPROVED';

/** Those of a bond, by their kind. */
const papers = { TERMSHEET: 'Term sheet', PROSPECTUS: 'Prospectus' };
const paperOf = ({ code }: Bond, kind: string) => `/bond-documents/${code}-${kind.toLowerCase()}.pdf`;
const terms: BondDocument = {
  documentTypeKey: 'Terms-Conditions',
  title: 'Terms and conditions',
  url: '/bond-documents/terms.pdf',
};

const documentsOf = (bond: Bond): readonly BondDocument[] =>
  Object.entries(papers).map(([kind, title]) => ({ documentTypeKey: kind, title, url: paperOf(bond, kind) }));

const price = (amount: Big) => amount.toFixed(2) as Decimal;
const yearsLeft = ({ maturesOn }: Bond) => maturesOn && (daysBetween(today(), maturesOn) / 365.25).toFixed(1);

const ratingsBy = (
  { sp, moodys, fitch }: Bond['ratings'],
  read = (rating?: string) => rating,
): AgencyRatings => ({ sAndpRating: read(sp), moodysRating: read(moodys), fitchRating: read(fitch) });

const isOffered = ({ buyStop }: Bond) => buyStop !== 'NO_PRICE';

/** What nobody offers has no price, and so no yield for who would buy it. */
const yieldsForBuyers = (bond: Bond): Pick<BondRecord, 'yieldToMaturityAskPrice' | 'yieldToCallAskPrice'> =>
  isOffered(bond)
    ? {
        yieldToMaturityAskPrice: yieldToMaturity(bond, askOf(bond)),
        yieldToCallAskPrice: yieldToCall(bond, askOf(bond)),
      }
    : {};

export function describe(bond: Bond): BondRecord {
  const amount = (one: Big) => decimalText(one, bond.currency) as Decimal;
  const outlook = (rating?: string) => rating && (bond.outlook ?? 'Stable');
  const [ask, bid] = [askOf(bond), bidOf(bond)];
  return {
    securityCode: bond.code,
    isinNumber: bond.isin,
    securityName: bond.name,
    issuerName: bond.issuer,
    issuerCountry: bond.country,
    issuerSector: issuerSectors[bond.sector],
    securityCurrencyCode: bond.currency,
    riskRating: String(bond.risk),
    securitySubtype: bond.coupon,
    couponRate: String(bond.rate),
    couponFrequency: bond.times,
    nextCouponDate: couponDays(bond)?.next,
    maturityDate: bond.maturesOn,
    yearsToMaturity: yearsLeft(bond),
    ...(bond.maturesOn && { maturityAmount: amount(bond.minimum) }),
    ...(bond.rate > 0 && { estimatedAnnualCoupon: amount(bond.minimum.times(bond.rate).div(100)) }),
    buyStop: bond.buyStop,
    askPrice: price(ask),
    bidPrice: price(bid),
    priceTimestamp: new Date().toISOString(),
    ...yieldsForBuyers(bond),
    yieldToMaturityBidPrice: yieldToMaturity(bond, bid),
    yieldToCallBidPrice: yieldToCall(bond, bid),
    minimumTradingLot: amount(bond.minimum),
    lotSize: amount(bond.increment),
    largeAmountLimit: amount(largestOrder),
    priceBand: price(priceBand),
    callableBondFlag: bond.call !== undefined,
    nextCallDate: bond.call?.on,
    nextCallPriceAmount: bond.call && price(new Big(bond.call.price)),
    longTermIssuerRatingAgency: ratingsBy(bond.issuerRatings ?? bond.ratings),
    longTermRatingAgency: ratingsBy(bond.ratings),
    longTermRatingOutlookAgency: ratingsBy(bond.ratings, outlook),
    debtSeniority: bond.seniority,
    longTenorFlag: Number(yearsLeft(bond) ?? 0) > 10,
    contingentOrLossAbsorptionFlag: bond.absorbsLosses === true,
    productCategory: bond.isCancellable && 'CES',
    features: featuresOf(bond),
    professionalInvestorFlag: bond.forProfessionals === true,
    isTopPick: bond.isTopPick === true,
    documents: [terms, ...documentsOf(bond)],
  };
}

const measures: Readonly<Record<BondMeasure, (bond: Bond) => number | undefined>> = {
  yieldToMaturity: (bond) => numberIn(yieldsForBuyers(bond).yieldToMaturityAskPrice),
  yieldToCall: (bond) => numberIn(yieldsForBuyers(bond).yieldToCallAskPrice),
  tenor: (bond) => Number(yearsLeft(bond) ?? Infinity),
  coupon: ({ rate }) => rate,
  buyPrice: (bond) => (isOffered(bond) ? askOf(bond).toNumber() : undefined),
};
const numberIn = (text?: string) => (text === undefined ? undefined : Number(text));
const measure = v.picklist(Object.keys(measures) as BondMeasure[]);

const categories: Readonly<Record<BondCategory, (bond: Bond, books: Books) => boolean>> = {
  All: () => true,
  TopPicks: ({ isTopPick }) => isTopPick === true,
  HighYield: (bond) => Number(measures.yieldToMaturity(bond) ?? measures.yieldToCall(bond)) >= 5,
  InvestmentGrade: isInvestmentGrade,
  ShortTenor: (bond) => Number(yearsLeft(bond) ?? Infinity) <= 3,
  Watchlist: (bond, books) => isWatched(books, bond),
};

const couponTypes = { FIXED: 'Fixed rate', FLOATING: 'Floating rate', ZERO_COUPON: 'No coupons' };
const frequencies = ['No coupons', 'Once a year', 'Twice a year', '', 'Four times a year'];
const countryNames = new Intl.DisplayNames('en', { type: 'region' });

/** What a list can be narrowed down by, with the words for each value that there is. */
const facts: Readonly<Record<BondDimension, (bond: Bond) => readonly [code: string, description: string]>> = {
  currencies: ({ currency }) => [currency, currency],
  couponTypes: ({ coupon }) => [coupon, couponTypes[coupon]],
  couponFrequencies: ({ times }) => [String(times), frequencies[times] ?? ''],
  riskRatings: ({ risk }) => [String(risk), `${risk} of 6`],
  issuers: ({ issuer }) => [issuer, issuer],
  sectors: ({ sector }) => [issuerSectors[sector], issuerSectors[sector]],
  countries: ({ country }) => [country, countryNames.of(country) ?? country],
};
const dimensions = Object.keys(facts) as BondDimension[];

function criteria(): BondCriteria {
  const valuesOf = (dimension: BondDimension) =>
    [...new Map(bonds.map(facts[dimension]))]
      .map(([code, description]) => ({ code, description }))
      .toSorted((one, other) => one.description.localeCompare(other.description));
  const lists = dimensions.map((dimension) => [dimension, valuesOf(dimension)]);
  return { ...(Object.fromEntries(lists) as Record<BondDimension, FundCriterion[]>), creditRatings };
}

const names = v.optional(v.array(v.string()), []);
const decimal = v.pipe(v.string(), v.decimal(), v.transform(Number));
const wish = v.object({
  keyword: v.optional(v.pipe(v.string(), v.trim(), v.toLowerCase()), ''),
  category: v.optional(v.picklist(Object.keys(categories) as BondCategory[]), 'All'),
  ...(Object.fromEntries(dimensions.map((one) => [one, names])) as Record<BondDimension, typeof names>),
  riskRating: v.optional(decimal, '6'),
  isInvestmentGrade: v.optional(v.boolean()),
  isCallable: v.optional(v.boolean()),
  isForProfessionals: v.optional(v.boolean()),
  creditRating: v.optional(
    v.object({
      lowest: v.optional(v.picklist(creditRatings)),
      highest: v.optional(v.picklist(creditRatings)),
    }),
    {},
  ),
  ranges: v.optional(
    v.record(measure, v.object({ minimum: v.optional(decimal), maximum: v.optional(decimal) })),
    {},
  ),
  sortBy: v.optional(measure, 'yieldToMaturity'),
  sortByDirection: v.optional(v.string(), 'DESCENDING'),
  nextStartIndex: v.optional(v.string(), '0'),
});

const isAsWanted = (wanted: boolean | undefined, is: boolean) => wanted === undefined || wanted === is;

/** A bond without a rating is neither good nor bad enough. */
function isRatedWithin(
  { ratings: { sp } }: Bond,
  { lowest, highest }: { lowest?: string; highest?: string },
) {
  if (!lowest && !highest) return true;
  const place = sp === undefined ? -1 : creditRatings.indexOf(sp);
  const last = lowest ? creditRatings.indexOf(lowest) : Infinity;
  return place >= Math.max(0, creditRatings.indexOf(highest ?? '')) && place <= last;
}

function search({ body, customer: { books } }: ServiceCall) {
  const wanted = v.parse(wish, body);
  const sign = wanted.sortByDirection === 'ASCENDING' ? 1 : -1;
  /** A bond that is never due yields what it does until its call. What has no such measure comes last. */
  const place = (bond: Bond) =>
    measures[wanted.sortBy](bond) ?? measures.yieldToCall(bond) ?? sign * Infinity;
  const found = bonds
    .filter(
      (bond) =>
        [bond.name, bond.code, bond.isin].some((text) => text.toLowerCase().includes(wanted.keyword)) &&
        categories[wanted.category](bond, books) &&
        dimensions.every((one) => wanted[one].length === 0 || wanted[one].includes(facts[one](bond)[0])) &&
        bond.risk <= wanted.riskRating &&
        isAsWanted(wanted.isInvestmentGrade, isInvestmentGrade(bond)) &&
        isAsWanted(wanted.isCallable, bond.call !== undefined) &&
        isAsWanted(wanted.isForProfessionals, bond.forProfessionals === true) &&
        isRatedWithin(bond, wanted.creditRating) &&
        Object.entries(wanted.ranges).every(([name, { minimum = -Infinity, maximum = Infinity } = {}]) => {
          const value = measures[name as BondMeasure](bond);
          return value !== undefined && value >= minimum && value <= maximum;
        }),
    )
    .toSorted((one, other) => sign * (place(one) - place(other)));
  const query = new URLSearchParams({ nextStartIndex: wanted.nextStartIndex });
  return {
    ...paged(
      'bulkProductDetails',
      found.map(describe),
      query,
      wanted.category === 'Watchlist' ? mostWatched : undefined,
    ),
    totalNumberOfRecords: found.length,
  };
}

/** In Hong Kong, the dealers go home earlier, and have something to say. */
const dealingDay = ({ market }: Call): BondDealing => ({
  ...(market.lineage.includes('HK')
    ? { cutoffTime: '16:00', notices: ['FAST_MARKET'] }
    : { cutoffTime: '17:30', notices: [] }),
  goodTillDates: Array.from({ length: 31 }, (_, count) => addDays(today(), count)).filter(
    (day) => weekdayOf(day) < saturday,
  ),
});

function enter(call: Call): BondEntry {
  const { customer } = call;
  const describeRelationship = (relationship: Relationship) => {
    const { id, title, isJoint, riskProfile, knowledge } = relationship;
    return {
      relationshipId: id,
      relationshipTitle: title,
      isJoint,
      ...(riskProfile && riskProfile.expiresOn >= today() && { riskRating: String(riskProfile.rating) }),
      knowsBonds: knowledge.includes('bond'),
      investmentTimeHorizon: horizonOf(relationship),
      isProfessional: isProfessional(customer),
      investmentAccount: customer.books
        .accounts('investment')
        .filter((account) => account.relationship === relationship)
        .map(heldIn),
    };
  };
  return {
    relationship: customer.books.relationships.map(describeRelationship),
    settlementAccount: settlementAccounts(call).map((account) => settlementView(call, account)),
  };
}

const quoted = {
  securityCode: v.string(),
  orderTransactionType: v.picklist(['BUY', 'SELL']),
  quantity: v.string(),
  customerPrice: v.string(),
};

function termsIn(wanted: v.InferOutput<v.ObjectSchema<typeof quoted, undefined>>) {
  const bond = bondOf(wanted.securityCode);
  return {
    bond,
    side: wanted.orderTransactionType,
    nominal: amountOf(wanted.quantity, bond.currency),
    price: plainDecimal(wanted.customerPrice, 3),
  };
}

function costsView(terms: ReturnType<typeof termsIn>): BondCosts {
  const { bond, nominal } = terms;
  const { principal, accrued, fee, total } = costsOf(terms);
  const amount = (one: Big) => decimalText(one, bond.currency) as Decimal;
  return {
    principalAmount: amount(principal),
    accruedInterestAmount: amount(accrued),
    feeAmount: amount(fee),
    totalAmount: amount(total),
    ...(bond.rate > 0 && { estimatedAnnualCouponAmount: amount(nominal.times(bond.rate).div(100)) }),
    yieldToMaturity: yieldToMaturity(bond, dealtAt(terms)),
    yieldToCall: yieldToCall(bond, dealtAt(terms)),
    valueDate: settledOn(today()),
  };
}

/** The customer has said that it isn't an order like others. */
export type Reviewed = BondDraft & { readonly isSpecial: boolean };
const reviewed = orders<Reviewed>();
const sent = v.object({
  ...quoted,
  accountId: v.string(),
  goodTillDate: v.pipe(v.string(), v.isoDate()),
  nightOrderFlag: v.boolean(),
  settlementAccountId: v.string(),
  specialTransactionTypes: v.optional(v.array(v.string()), []),
});

const siblingsOf = ({ issuer }: Bond) => bonds.filter((one) => one.issuer === issuer).map(({ code }) => code);

/** Of an order that waits: until its last day, the seller earns more of the next coupon. */
function atTheLatest(books: Books, draft: BondDraft): Partial<ReviewedBondOrder> {
  if (isTaken(books, draft)) return {};
  const { bond, nominal, goodTill } = draft;
  const { total, accrued } = costsOf(draft);
  const most = accruedOn(bond, nominal, daysBetween(today(), goodTill));
  return {
    maximumAccruedInterestAmount: decimalText(most, bond.currency) as Decimal,
    maximumSettleAmount: decimalText(total.minus(accrued).plus(most), bond.currency) as Decimal,
    maximumValueDate: settledOn(goodTill),
  };
}

/** What the bank makes of an order, or of one as it is to be changed. */
export function reviewOf(
  { customer }: ServiceCall,
  draft: BondDraft,
): Omit<ReviewedBondOrder, 'controlFlowId'> {
  const { books } = customer;
  const { bond, side, cash } = draft;
  return {
    ...costsView(draft),
    ...atTheLatest(books, draft),
    settlementAmount: decimalText(settled(draft), cash.currency) as Decimal,
    isLate: isLate(books, draft),
    insufficientCollateralFlag: leavesTooLittle(books, draft),
    concentrationCheckResult:
      side === 'BUY'
        ? concentrationIn(books, { ...bond, siblings: siblingsOf(bond) }, costsOf(draft).total)
        : [],
    vcStatus: vcStatusOf(customer),
  };
}

function preprocess(call: ServiceCall): ReviewedBondOrder {
  const { customer, body } = call;
  const wanted = v.parse(sent, body);
  const terms = termsIn(wanted);
  const draft: BondDraft = {
    ...terms,
    account: oneOf(customer.books.accounts('investment'), wanted.accountId),
    goodTill: wanted.goodTillDate,
    isNightOrder: wanted.nightOrderFlag,
    cash: oneOf(settlementAccounts(call), wanted.settlementAccountId),
  };
  if (draft.side === 'BUY' && draft.bond.forProfessionals && !isProfessional(customer))
    throw new Refusal('4105', 'This bond is for professional investors only.');
  const { books } = customer;
  checkBondOrder(books, draft);
  const isSpecial = wanted.specialTransactionTypes.length > 0;
  return { ...reviewOf(call, draft), controlFlowId: reviewed.review(call, { ...draft, isSpecial }) };
}

/** Refuses an order whose terms and warnings the customer has not accepted. */
export function checkConsents({ customer: { books }, body }: ServiceCall, draft: Reviewed): void {
  const consents: BondConsents = body;
  if (
    !consents.termsAndConditionAgreementFlag ||
    (draft.isSpecial && !consents.specialTransactionTypeAgreementFlag) ||
    (leavesTooLittle(books, draft) && consents.insufficientCollateralWarningDetail !== 'ACK')
  )
    throw new Refusal('NOT_AGREED', 'Please agree to the terms first.');
}

const confirm = (call: ServiceCall): BondOrderPlaced =>
  reviewed.confirm(call, (draft) => {
    checkConsents(call, draft);
    const order = placeBondOrder(call.customer.books, draft);
    attend(call.customer, order);
    return { orderReferenceId: order.reference, orderStatus: order.status };
  });

const contentService = '/bond-documents/content';

/** What the content service has for the phone: the terms, or the documents of one bond. */
function publishedDocuments({ url, headers }: Request): Response {
  const code = new URL(url).searchParams.get('filter[product_code]');
  const found = code === null ? [terms] : documentsOf(bondOf(code));
  return Response.json({
    data: found.map((document) => ({
      relationships: {
        document_type: { data: { id: document.documentTypeKey } },
        file: { data: { meta: { uri: { base: document.url } } } },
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
export const bondDealing: Answers = {
  services: {
    'ebonds/customerValidation': enter,
    'ebonds/bulkDetailsByCategory': search,
    'ebonds/productDetails': ({ customer: { books }, body }) => {
      const bond = bondOf(body['securityCode']);
      const { accountId } = body;
      const held = books
        .accounts('investment')
        .filter(({ id }) => accountId === undefined || id === accountId)
        .reduce((sum, account) => sum.plus(nominalHeld(books, account, bond)), new Big(0));
      return {
        bondsDetails: describe(bond),
        held: decimalText(held, bond.currency),
        isWatched: isWatched(books, bond),
      };
    },
    'ebonds/filterCriteria': criteria,
    'ebonds/dealingDay': dealingDay,
    'ebonds/addBondsToWatchlist': ({ customer: { books }, body }) => {
      watch(books, bondOf(body['securityCode']));
      return {};
    },
    'ebonds/deleteBondsFromWatchlist': ({ customer: { books }, body }) => {
      unwatch(books, bondOf(body['securityCode']));
      return {};
    },
    'ebonds/bondsCalculator': ({ body }) => costsView(termsIn(v.parse(v.object(quoted), body))),
    'ebonds/bondsPreprocess': preprocess,
    'ebonds/bondsConfirm': protect('authentication/ebonds', confirm),
  },
  documents: {
    [terms.url]: () =>
      pdfOf('Dealing in bonds: terms and conditions', [
        'We buy and sell bonds at the prices that we show.',
        'A bond is paid back only as long as its issuer can pay.',
      ]),
    ...Object.fromEntries(
      bonds.flatMap((bond) =>
        documentsOf(bond).map(({ title, url }) => [
          url,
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
  rules: { functionsEligible: { ebonds: { isShowFitch: true } } },
};
