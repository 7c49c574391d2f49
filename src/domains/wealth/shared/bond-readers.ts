/** Makes the app's records of what the bank tells of bonds and orders. Whatever is missing there is missing here. */
import type { EntryOf, Reply } from '#bank/calls';
import type { Received } from '#bank/fields';
import type { bondRecord, reviewedBondOrder } from '#bank/records/bond';
import { readDecimal } from '#base/money';
import { type Day, readDay } from '#base/days';
import { type Having, listedOrNone } from '#base/told';
import { lookUp } from '#base/words';
import { listed, needed } from '#core/calls/reply';
import { accountBy, type CustomerProfile } from '#core/stores/customer-profile';
import { cashOf, type Payer } from './account-row';
import type {
  AgencyRatings,
  BondConcentration,
  BondCosts,
  BondDealing,
  BondFeature,
  BondHolding,
  BondInstruction,
  BondLimits,
  BondOrderRecord,
  BondPaper,
  BondRecord,
  BondRelationship,
  CreditRating,
  ReviewedBondChange,
  ReviewedBondOrder,
} from './bond-records';
import type { FundAccount } from './fund-records';
import { sideIn } from './placed-order';
import { relationshipBy } from './relationships';

/**
 * May be undefined. It goes to the look-ups as it is, and the readers then fall back on what the
 * reply itself tells, or on an empty text.
 */
type Profile = CustomerProfile | undefined;
type Bond = Received<typeof bondRecord>;

/**
 * One list of the bank's carries both the ratings and the outlooks, so `bondIn` calls this twice
 * and `what` picks the field. Without a list, all three agencies are undefined. An empty text
 * becomes undefined too, because a missing field is how `AgencyRatings` says that an agency has no
 * view.
 */
function ratingsIn(ratings: Bond['longTermRating'], what: 'rating' | 'ratingOutlook'): AgencyRatings {
  // The first entry with exactly this code decides. If its field is empty, a later entry of the
  // same agency isn't asked.
  const of = (agency: string) =>
    ratings?.find(({ ratingAgencyCode }) => ratingAgencyCode === agency)?.[what] || undefined;
  return { sAndpRating: of('SP-RATING'), moodysRating: of('MOODY-RATING'), fitchRating: of('FITCH-RATING') };
}

/**
 * Texts that `BondRecord` requires become empty where the bank leaves them out, while optional
 * ones stay undefined. `limits` come from outside, as a bond's own record has none: `holdingIn`
 * works them out first, and callers without them get an empty object. An ask price of " NA " is
 * trimmed and sets `buyStop` to "NO_PRICE". The feature "DEFERRAL" turns into
 * "DEFERRAL_CUMULATIVE" when the bond's deferral flag is set, so the flag itself isn't passed on.
 */
export function bondIn(bond: Bond, limits: BondRecord['limits'] = {}): BondRecord {
  // Either sign is enough: "PE" without a flag makes a bond perpetual, and so does the flag with
  // another seniority. The maturity date and the years to maturity are then left out altogether,
  // even if the bank sends some.
  const isPerpetual = bond.seniorityClassification === 'PE' || bond.perpetualFlag === true;
  // `callableBondFlag` is passed on as it came, so undefined stays distinct from false. It also
  // decides whether the next call's date and price are read at all.
  const { callableBondFlag, deferalOfPaymentFlag, longTermRating } = bond;
  return {
    securityCode: bond.securityCode ?? '',
    securityName: bond.securityName ?? '',
    isinNumber: bond.securityIdentifier,
    issuerName: bond.issuerName,
    issuerCountry: bond.countryCode,
    issuerSector: bond.issuerSector ?? bond.industryCode,
    securityCurrencyCode: bond.securityCurrencyCode ?? '',
    stockMarket: bond.stockMarket,
    riskRating: bond.productRiskRating,
    securitySubtype: bond.securitySubtype,
    couponRate: readDecimal(bond.couponRate),
    couponFrequency: bond.couponFrequency,
    nextCouponDate: readDay(bond.nextCouponDate),
    isPerpetual,
    ...(!isPerpetual && {
      maturityDate: readDay(bond.maturityDate),
      yearsToMaturity: readDecimal(bond.yearsToMaturity),
    }),
    tenurePeriod: readDecimal(bond.tenurePeriod),
    maturityAmount: readDecimal(bond.maturityAmount),
    estimatedAnnualCoupon: readDecimal(bond.estimatedAnnualCoupon),
    buyStop: String(bond.askPrice ?? '').trim() === 'NA' ? 'NO_PRICE' : undefined,
    askPrice: readDecimal(bond.askPrice),
    askPriceTimestamp: bond.askPriceTimestamp,
    bidPrice: readDecimal(bond.bidPrice),
    bidPriceTimestamp: bond.buyPriceTimestamp,
    yieldToMaturityAskPrice: readDecimal(bond.yieldToMaturityAskPrice),
    yieldToMaturityBidPrice: readDecimal(bond.yieldToMaturityBidPrice),
    yieldToCallAskPrice: readDecimal(bond.yieldToCallAskPrice),
    yieldToCallBidPrice: readDecimal(bond.yieldToCallBidPrice),
    minimumTradingLot: readDecimal(bond.minimumTradingLot),
    lotSize: readDecimal(bond.lotSize),
    nextBatchSubscriptionDate: readDay(bond.nextBatchSubscriptionDate),
    limits,
    callableBondFlag,
    ...(callableBondFlag && {
      nextCallDate: readDay(bond.nextCallDate),
      nextCallPriceAmount: readDecimal(bond.nextCallPriceAmount),
    }),
    longTermIssuerRatingAgency: bond.longTermIssuerRatingAgency ?? {},
    longTermRatingAgency: ratingsIn(longTermRating, 'rating'),
    longTermRatingOutlookAgency: ratingsIn(longTermRating, 'ratingOutlook'),
    debtSeniority: bond.debtSeniority,
    longTenorFlag: bond.longTenorFlag === true,
    contingentOrLossAbsorptionFlag: bond.contingentOrLossAbsorptionFlag === true,
    productCategory: bond.productCategory,
    features: (bond.features ?? []).map((one): BondFeature =>
      one === 'DEFERRAL' && deferalOfPaymentFlag ? 'DEFERRAL_CUMULATIVE' : one,
    ),
  };
}

/**
 * The shape in which `limitsIn` and `dealingIn` read coded values. `sellersBandIn` brings entries
 * of another reply into it, so that `limitsIn` can find the seller's price band by the same index
 * and side.
 */
export type CodedValue = EntryOf<Reply<'ebonds/ebondsMultipleRetrieve'>['codedValues']>;

/** How far a seller's price may be from the market's, in markets where that stands in a list of its own. */
export const sellersBandIn = ({
  codedValues,
}: Reply<'ebonds/fetchCreditRatingList'>): readonly CodedValue[] =>
  listedOrNone('codedValue', codedValues)
    .filter(({ codedValue }) => codedValue === 'CU_EDIT_SPREAD')
    .map(({ codeDescription }) => ({ codeIndex: 'CU_EDIT_SPREAD', codeValue: 'SELL', codeDescription }));

/** The last one counts. An empty one is none. */
export function limitsIn(values: readonly CodedValue[], currency = ''): BondRecord['limits'] {
  // Searches from the end, so the order of `values` matters when lists are joined: with 500000 and
  // then 1000000 under the same code, 1000000 is read. An earlier amount doesn't stand in for an
  // empty last one.
  const amountOf = (isMeant: (value: CodedValue) => boolean) =>
    readDecimal(values.findLast(isMeant)?.codeDescription);
  // The largest amount depends on side and currency, the price band on the side alone. For a
  // purchase in USD, the amount is sought under "BUY:USD" and the band under "CU_EDIT_SPREAD" with
  // the value "BUY".
  const of = (side: 'BUY' | 'SELL'): BondLimits => ({
    // No other list has such a code.
    largestAmount: amountOf(({ codeValue }) => codeValue === `${side}:${currency}`),
    priceBand: amountOf(({ codeIndex, codeValue }) => codeIndex === 'CU_EDIT_SPREAD' && codeValue === side),
  });
  // Both sides are present here, even if nothing was found for them and their fields are
  // undefined. In a record made without limits the sides themselves are missing, so readers of
  // `limits` must cope with both.
  return { BUY: of('BUY'), SELL: of('SELL') };
}

/** A cut-off time counts on its own day, and a notice while it is switched on. */
export function dealingIn(values: readonly CodedValue[], day: Day): BondDealing {
  // Cut-off times and notices arrive mixed in one list and are told apart by their index. An index
  // that doesn't occur gives an empty list, hence no cut-off time and no notices.
  const of = (index: string) => values.filter(({ codeIndex }) => codeIndex === index);
  // Here `codeValue` is the date and `codeDescription` the time. The first entry for the day
  // counts, unlike in `limitsIn`, where the last one does. For notices it is the other way round:
  // `codeValue` is the notice's code, and it is kept only if the description is exactly "Y".
  const today = of('SPECIAL_CUTOFF').find(({ codeValue }) => readDay(codeValue) === day);
  return {
    day,
    cutoffTime: today?.codeDescription || undefined,
    notices: of('MESSAGE_COND').flatMap(({ codeValue, codeDescription }) =>
      codeValue && codeDescription === 'Y' ? [codeValue] : [],
    ),
  };
}

/** Their codes are numbers, the best rating's the lowest. */
export const creditRatingsIn = ({
  codedValues,
}: Reply<'ebonds/fetchCreditRatingList'>): readonly CreditRating[] =>
  listedOrNone('codedValue', codedValues)
    .flatMap(({ codedValue: code, codeDescription: name }) => (name ? [{ code, name }] : []))
    .toSorted((one, other) => Number(one.code) - Number(other.code));

/** An account by its name in the customer's profile, or else by one that all of its kind have. */
export const accountNamed = (
  profile: Profile,
  accountId = '',
  number?: string,
  otherwise = '',
): FundAccount => {
  // The two fields have opposite priorities: the profile's name goes before `otherwise`, but a
  // number that the caller passes goes before the profile's. An account that the profile doesn't
  // know still gets a record with its id, so nothing is dropped here.
  const known = accountBy(profile, accountId);
  return {
    accountId,
    accountName: known?.accountName ?? otherwise,
    displayAccountNumber: number ?? known?.accountNumber ?? '',
  };
};

/**
 * `relationshipIn` uses the id without a fallback, so it has to be settled before the call, as
 * `relationshipsIn` does with `listed`.
 */
type Relationship = Having<'relationshipId', EntryOf<Reply<'ebonds/getCustomerValidation'>['relationship']>>;

/**
 * Joins two sources: the profile says whether the relationship is joint or across the border, the
 * reply says the rest. The two flags are read so that silence holds nobody up: only an explicit
 * `true` makes `needsProfile` true or `knowsBonds` false.
 */
export function relationshipIn(one: Relationship, profile: Profile, anyAccount?: string): BondRelationship {
  // Without accounts, the list is empty. Further down, an account's number must be taken out
  // before its id, because it is the id's default: an account with number "123" and no id gets
  // "123" as its id. One with neither is left out.
  const { relationshipId, investmentAccount = [], errorMessage } = one;
  // `accountNames` is the title where the reply has none.
  const { isJoint, isAcrossBorder, accountNames } = relationshipBy(profile, relationshipId);
  return {
    relationshipId,
    isJoint,
    isAcrossBorder,
    relationshipTitle: one.relationshipTitle ?? accountNames,
    needsProfile: one.isUpdateRiskProfileRequired === true,
    knowsBonds: one.isUpdateKneRequired !== true,
    errorMessage: errorMessage || undefined,
    riskRating: one.riskRating,
    // Some replies know them by their numbers only.
    investmentAccount: listed(
      ({ displayInvestmentAccountNumber: number, investmentAccountId: id = number }) =>
        id ? accountNamed(profile, id, number, anyAccount) : [],
      investmentAccount,
    ),
  };
}

/**
 * With whom the customer invests.
 * @param anyAccount What an account is called that his profile doesn't know.
 */
export const relationshipsIn =
  (profile: Profile, anyAccount: string) =>
  ({ relationship }: Reply<'ebonds/selectAccount'>): readonly BondRelationship[] =>
    listed('relationshipId', relationship).map((one) => relationshipIn(one, profile, anyAccount));

type Held = EntryOf<Reply<'ebonds/holdings'>['holdings']>;

/** Nobody can sell what has no bond. */
export function holdingIn(
  { bondsDetails: bond, investmentAccountId, userHoldings, availableHoldings = userHoldings }: Held,
  limits: readonly CodedValue[],
  profile: Profile,
  anyAccount: string,
): readonly BondHolding[] {
  // What can be sold has two fallbacks. If `availableHoldings` is missing, the parameter's default
  // takes `userHoldings`; if it is there but can't be read, `held` is used.
  const held = readDecimal(userHoldings);
  // The result is a list of none or one, so that callers can flatten many positions without
  // checking each.
  if (!bond || !held) return [];
  // Of 50000 held with 20000 available, 20000 are sellable; with nothing said of availability, all
  // 50000 are. The limits are those for the bond's own currency.
  return [
    {
      bondsDetails: bondIn(bond, limitsIn(limits, bond.securityCurrencyCode)),
      account: accountNamed(profile, investmentAccountId, undefined, anyAccount),
      held,
      sellable: readDecimal(availableHoldings) ?? held,
    },
  ];
}

/**
 * `orderIn` builds one of these from an id alone, so the other fields must stay optional.
 */
type Settling = EntryOf<Reply<'ebonds/settlementAccount'>['settlementAccount']>;

/**
 * Works for a full entry of the bank's and for a bare id. What the entry tells goes first; the
 * profile fills in the name, number, currency and balance that it leaves out.
 */
export function payerIn(one: Settling, profile: Profile): Payer {
  const { settlementAccountId: id, settlementAccountName } = one;
  // Looked up here as well as in `accountNamed`, which doesn't hand back the currency.
  const known = accountBy(profile, id);
  // The number may come under either name. If both are missing, undefined lets `accountNamed` take
  // the profile's.
  const number = one.displaySettlementAccountNumber ?? one.displayAccountNumber;
  // The account's type is only the last resort for a name: first comes the name in the reply, then
  // the one in the profile, then the type.
  const account = accountNamed(profile, id, number, one.settlementAccountType);
  return {
    ...account,
    accountName: settlementAccountName ?? account.accountName,
    currencyCode: one.settlementAccountCurrencyCode ?? known?.currency ?? '',
    availableBalance: readDecimal(one.settlementAccountBalance) ?? cashOf(profile, id),
  };
}

export const documentsIn = (list: Reply<'ebonds/getTCDocument'>['documentObjList']): readonly BondPaper[] =>
  listedOrNone('documentTypeKey', list).flatMap(({ documentTypeKey, documentURL: url }) =>
    url ? [{ documentTypeKey, url }] : [],
  );

type Calculated = Reply<'ebonds/viewBondsCalculator'>;

/**
 * Nothing is added up here: a missing fee stays missing and leaves the total as told. `valueDate`
 * isn't set, unlike in `reviewedIn`.
 */
export const costsIn = ({ tradeDate, ...costs }: Calculated): BondCosts => ({
  principalAmount: readDecimal(costs.principalAmount),
  accruedInterestAmount: readDecimal(costs.accruedInterestAmount),
  feeAmount: readDecimal(costs.feeAmount),
  totalAmount: readDecimal(costs.totalAmount),
  estimatedAnnualCouponAmount: readDecimal(costs.estimatedAnnualCouponAmount),
  yieldToMaturity: readDecimal(costs.yieldToMaturity),
  yieldToCall: readDecimal(costs.yieldToCall),
  tradeDate: readDay(tradeDate),
});

/**
 * Shared by the review of an order and that of a change, as `changeIn` hands its whole reply to
 * `reviewedIn`.
 */
type Reviewed = Received<typeof reviewedBondOrder>;

/**
 * Sets the order of the result, whatever order the bank sends. Entries of other categories are
 * dropped.
 */
const places = ['1', '2', '3'] as const;
/** The bank writes "passed" and "failed" in several ways. */
const results = { P: 'P', PASS: 'P', F: 'F', FAIL: 'F' } as const;

const concentrationIn = (found: Reviewed['concentrationData'] = []): readonly BondConcentration[] =>
  places.flatMap((category) => {
    // The first entry of a category counts, and a category without one is skipped, so the list has
    // at most three entries.
    const place = found.find((one) => one.category === category);
    if (!place) return [];
    // The look-up ignores case, but the fallback is the text as it came: "Pass" gives "P", while
    // "Pending" stays "Pending". A missing result is an empty text.
    const { result = '', threshold } = place;
    return [
      {
        category,
        result: lookUp(results, result.toUpperCase(), result as BondConcentration['result']),
        threshold: readDecimal(threshold),
      },
    ];
  });

/** @param known The codes of what the customer has heard before: the bank may not repeat them. */
export function reviewedIn(order: Reviewed, known: readonly string[] = []) {
  // The total comes from the last "CUSTOMERAMT" entry, and without one it is missing.
  // `settlementAmount` has a field of its own. Warnings keep their order and appear once: known A
  // and B with B and C from the bank give A, B, C. Warnings without a code are skipped.
  // `controlFlowId` is left for the caller to add.
  const paid = order.amountDetails?.findLast(({ amountType }) => amountType === 'CUSTOMERAMT');
  return {
    principalAmount: readDecimal(order.investmentAmount),
    accruedInterestAmount: readDecimal(order.accruedInterest),
    maximumAccruedInterestAmount: readDecimal(order.maximumAccruedInterest),
    feeAmount: readDecimal(order.feeAmount),
    totalAmount: readDecimal(paid?.chargeSettlementLcyAmount),
    maximumSettleAmount: readDecimal(order.maximumSettleAmount),
    settlementAmount: readDecimal(order.customerAmount),
    estimatedAnnualCouponAmount: readDecimal(order.estimatedAnnualCouponAmount),
    yieldToMaturity: readDecimal(order.yieldToMaturity),
    yieldToCall: readDecimal(order.yieldToCall),
    valueDate: readDay(order.valueDate),
    maximumValueDate: readDay(order.maxValueDate),
    concentration: concentrationIn(order.concentrationData),
    warnings: [...new Set([...known, ...(order.warningDetails ?? []).flatMap(({ code }) => code ?? [])])],
    vcStatus: order.vcStatus,
  } satisfies Omit<ReviewedBondOrder, 'controlFlowId'>;
}

/** Only an order that waits can end up at its maximum. */
export function changeIn(
  change: Reply<'ebonds/bondsModifyPreprocess'>,
  known?: readonly string[],
): ReviewedBondChange {
  // The old and the new order are each judged by their own duration. If a change turns an order
  // good till a date into one for the day, the old maximum is kept and the new one is undefined.
  const latest = (duration: string | undefined, amount: typeof change.oldMaximumAccruedInterest) =>
    duration === 'GOOD_TILL_DATE' ? readDecimal(amount) : undefined;
  // The spread has to come first. The fields after it replace those of `reviewedIn`, even with
  // undefined, because a change has its interest under names of its own. The other maximums, of
  // the settlement and the value date, stay as `reviewedIn` read them.
  return {
    ...reviewedIn(change, known),
    controlFlowId: needed(change.controlFlowId),
    accruedInterestAmount: readDecimal(change.newAccuredInterestRate),
    maximumAccruedInterestAmount: latest(change.newOrderDurationType, change.newMaximumAccruedInterest),
    oldAccruedInterestAmount: readDecimal(change.oldAccuredInterestRate),
    oldMaximumAccruedInterestAmount: latest(change.oldOrderDurationType, change.oldMaximumAccruedInterest),
  };
}

type Ordered = EntryOf<Reply<'ebonds/viewOrderList'>['orderDetails']>;

/** @param accountId Holds the bond, or will. */
export function orderIn(order: Ordered, accountId: string, profile: Profile): BondOrderRecord {
  // The reference must be taken out first, since it is the default of `id`: an order with only the
  // reference "R1" has "R1" as both. Without either, both are empty.
  const { orderReferenceId = '', id = orderReferenceId } = order;
  // Only the flag counts here; `bondIn` also goes by the seniority. A perpetual bond's maturity
  // date is dropped even if the order has one.
  const isPerpetual = order.perpetualFlag === true;
  // The order names the account by its id only, so `payerIn` takes the rest from the profile.
  // Without an id there is no payer at all, rather than an empty one. A missing `instructionFlag`
  // counts as true: only an explicit `false` says that a change is still to come.
  const { orderTransactionType, settlementAccountId } = order;
  return {
    id,
    orderReferenceId,
    accountId,
    securityCode: order.securityCode ?? '',
    securityName: order.securityName ?? '',
    issuerName: order.issuerName,
    isinNumber: order.isinNumber,
    securityCurrencyCode: order.securityCurrencyCode ?? '',
    securitySubtype: order.securitySubType,
    couponRate: readDecimal(order.couponRate),
    isPerpetual,
    maturityDate: isPerpetual ? undefined : readDay(order.maturityDate),
    orderTransactionType: sideIn(orderTransactionType),
    orderQuantity: readDecimal(order.orderQuantity),
    orderPriceAmount: readDecimal(order.orderPriceAmount),
    orderStatus: order.orderStatus,
    orderDuration: order.orderDuration,
    goodTillDate: readDay(order.expiryGoodTillDate),
    nightOrderFlag: order.nightOrderFlag,
    instructionFlag: order.instructionFlag !== false,
    orderDate: readDay(order.orderDate),
    tradeDate: readDay(order.tradeDate),
    valueDate: readDay(order.valueDate),
    maxValueDate: readDay(order.maxValueDate),
    yieldToMaturity: readDecimal(order.yieldToMaturity),
    yieldToCall: readDecimal(order.yieldToCall),
    settlementAccount: settlementAccountId ? payerIn({ settlementAccountId }, profile) : undefined,
    transactionClassification: order.transactionClassification,
    dealerRemarks: order.dealerRemarks,
  };
}

/** What has a flag of its own counts only where that is `true` itself, and not a text that says so. */
export const instructionIn = (change: Reply<'ebonds/viewInstruction'>): BondInstruction => ({
  orderQuantity: readDecimal(change.orderQuantity),
  yieldToMaturity:
    change.bondsYieldToMaturityValidFlag === true ? readDecimal(change.bondsYieldtomaturityPrice) : undefined,
  yieldToCall:
    change.bondsYieldToCallValidFlag === true ? readDecimal(change.bondsYieldtocallPrice) : undefined,
});
