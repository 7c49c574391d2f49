/*
 * Turns card purchases, or part of a card's latest statement, into plans of monthly instalments,
 * and answers the calls from the first hint of an offer to the booking. conversionIn reads a
 * request against the customer's books and refuses what cannot be converted; pricing, review and
 * booking build on its result. A review keeps the request, the chosen offer and the fee in
 * `reviewed`, and a booking needs that order. Where takesAgreement holds, the text is kept per
 * visit in `agreements`, and has to be handed back between review and booking.
 */
import Big from 'big.js';
import * as v from 'valibot';
import type { Answers, Call, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText, moneyText, rounded, sum } from '#stand-ins/bank/books/amounts';
import { isInUse } from '#stand-ins/bank/books/books';
import {
  annualRate,
  bookPlan,
  chosenOf,
  convertible,
  convertibleOn,
  kindOf,
  leastTotalIn,
  leastTotals,
  notConvertible,
  type Offer,
  offersFor,
  type PlanKind,
  plansForStatement,
  scheduleOf,
  statementReference,
} from '#stand-ins/bank/books/instalments';
import type { Account, InstalmentPlan } from '#stand-ins/bank/books/records';
import { cardStatementsOf, cardTransactionsOf, pendingOn } from '#stand-ins/bank/card-ledger';
import type { Market } from '#stand-ins/bank/markets';
import { orders } from '#stand-ins/bank/orders';
import { paged } from '#stand-ins/bank/paged';
import { pdfBinary } from '#stand-ins/bank/pdf';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

const money = (amount: Big, { currency }: Account) => decimalText(amount, currency);

/** Purchases in one plan. */
const mostPurchases = 5;

/** There a plan takes a written agreement, and the proof that it is the customer who wants it. */
const takesAgreement = ({ lineage }: Market) => lineage.includes('RU');
/**
 * What a plan costs besides its interest. `amount` is there for calculating, and is zero where
 * nothing is due; plans spreads the other two fields into its reply as they are.
 */
interface Fee {
  readonly oneTimeProcessingFeeIndicator: 'PERCENTAGE' | 'FIXED_AMOUNT' | 'NOT_APPLICABLE';
  /**
   * Set only together with PERCENTAGE, so replies lack the key when the fee is fixed or there is
   * none.
   */
  readonly oneTimeProcessingFeePercentage?: string;
  readonly amount: Big;
}

/** Paid once, with a plan for a statement. Purchases are converted for nothing. */
function feeFor({ market }: Call, { isStatement, amount, card }: Conversion): Fee {
  const percentage = '1';
  // A part of 2000 costs 2000 × 1 / 100 = 20, rounded for the card's currency. This case comes
  // before the one for HK, so a market with both in its lineage would take the percentage.
  if (isStatement && takesAgreement(market))
    return {
      oneTimeProcessingFeeIndicator: 'PERCENTAGE',
      oneTimeProcessingFeePercentage: percentage,
      amount: rounded(amount.times(percentage).div(100), card.currency),
    };
  // The same 150 for a small part and a large one, and in the card's currency, since callers
  // format it with the card.
  if (isStatement && market.lineage.includes('HK'))
    return { oneTimeProcessingFeeIndicator: 'FIXED_AMOUNT', amount: new Big(150) };
  // Purchases end up here in every market. Zero instead of undefined lets callers add and compare
  // the fee without a test of their own.
  return { oneTimeProcessingFeeIndicator: 'NOT_APPLICABLE', amount: new Big(0) };
}

/**
 * What the customer wants to convert, once it has passed the checks. Statements and purchases both
 * take this shape, so that offers and booking go one way for the two.
 */
interface Conversion {
  readonly card: Account;
  readonly isStatement: boolean;
  readonly kind: PlanKind;
  /**
   * Positive, although purchases carry negative amounts in the books.
   */
  readonly amount: Big;
  /**
   * The ids of the purchases in the order asked, or one reference made up for a part of a
   * statement.
   */
  readonly references: readonly string[];
  readonly description: string;
}

/**
 * parse throws when a field is missing or is of another type. The tenor and the place in the list
 * are not covered, as offerIn reads them from the body itself.
 */
const conversionRequest = v.object({
  isStatement: v.boolean(),
  isPending: v.boolean(),
  loanAmount: v.string(),
  /** Joined by commas. */
  selectedTxnRefIds: v.string(),
});

/**
 * Tests whether the purchases can be converted, go together, add up to the amount asked and reach
 * the least total, in this order. Booking runs it a second time on the reviewed request, so it has
 * to read the books as they are now and must not change them.
 */
function conversionIn(call: ServiceCall): Conversion {
  const { isStatement, isPending, loanAmount, selectedTxnRefIds } = v.parse(conversionRequest, call.body);
  const { books } = call.customer;
  const card = books.account(call.uri[0]);
  const amount = amountOf(loanAmount, card.currency);
  // A statement leaves here, so the ids, `isPending` and the least total for purchases play no
  // part in it.
  if (isStatement) return statementIn(call, card, amount);

  const ids = selectedTxnRefIds.split(',');
  const purchases = ids.map((reference) => {
    if (!isPending) return convertible(books, card, call.market, { reference }).purchase;
    const pending = pendingOn(books, card, call.market).find((one) => one.reference === reference);
    if (!pending) throw notConvertible();
    return pending;
  });
  const [first, ...others] = purchases;
  // split gives at least one id, even for an empty text, and an id has led to a purchase or a
  // refusal by now. The test of `first` is there for the types.
  const isOneKind = first && others.every((other) => kindOf(other) === kindOf(first));
  // The Set is smaller than the list when an id is repeated: 'a,b,a' has three ids but a size of
  // 2. It is refused because that purchase would count twice in the sum. Pending purchases are
  // converted one at a time, the others up to `mostPurchases` together.
  if (!isOneKind || new Set(ids).size < ids.length || ids.length > (isPending ? 1 : mostPurchases))
    throw new Refusal('BAD_CHOICE', 'These purchases cannot be part of one plan.');
  // Purchases of -120 and -80 sum to -200, which neg turns into 200, and `loanAmount` has to equal
  // that exactly. The figure in the request is a cross-check and cannot alter what is converted.
  if (
    !sum(purchases.map((one) => one.amount))
      .neg()
      .eq(amount)
  )
    throw new Refusal('BAD_AMOUNT', 'This is not what the purchases come to.', { status: 400 });
  // Tests the sum and not the single purchase, so that small ones can reach the least together.
  if (amount.lt(leastTotalIn(call.market)))
    throw new Refusal('TOO_LITTLE', 'These purchases come to less than we can convert.');
  return {
    card,
    isStatement,
    kind: kindOf(first),
    amount,
    references: ids,
    description: others.length > 0 ? `${first.description} and ${others.length} more` : first.description,
  };
}

/** The latest, or what an earlier plan has left of it. */
function statementIn({ customer: { books }, market }: Call, card: Account, amount: Big): Conversion {
  // The first in the list counts as the latest. A card without statements gives undefined, and the
  // empty list on the next line carries that case to the refusal.
  const [statement] = cardStatementsOf(books, card, market);
  const [terms] = statement?.eligibleForEqualPaymentPlans ?? [];
  if (!statement || !terms || terms.eligibleForEqualPaymentPlan === 'NOT_ELIGIBLE' || !isInUse(card))
    throw new Refusal('NOT_CONVERTIBLE', 'This statement can no longer be paid in instalments.');
  // Both limits are themselves allowed. The comparison with round(0) demands a whole number: 1200
  // passes, 1200.50 is refused.
  if (amount.lt(terms.minimumAmount) || amount.gt(terms.maximumAmount) || !amount.round(0).eq(amount))
    throw new Refusal('BAD_PART', 'This is less than we can convert, or more than is left to pay.');
  // With two plans already made from this statement the next is part 3, which keeps its reference
  // apart from theirs.
  const part = plansForStatement(books, card, statement.statementDate).length + 1;
  return {
    card,
    isStatement: true,
    kind: 'purchase',
    amount,
    references: [statementReference(statement.statementDate, part)],
    description: 'Card statement',
  };
}

/** The smallest instalment first. */
const offersIn = ({ kind, card, amount }: Conversion) =>
  offersFor(kind, card, amount).toSorted((one, other) => one.instalment.cmp(other.instalment));

/**
 * Place and tenor have to agree: place 2 cuts the sorted list down to its third offer, and
 * chosenOf gets that list of one with the tenor. A missing place becomes NaN, for which slice
 * returns an empty list. Places count in the order of offersIn, which is also the order in which
 * plans replies, so a change of sorting must reach both.
 */
function offerIn(call: ServiceCall, conversion = conversionIn(call)): Offer {
  const { tenor, selectedRepaymentPlanIndex: place } = call.body;
  return chosenOf(offersIn(conversion).slice(Number(place), Number(place) + 1), tenor);
}

/** What can be converted, and what could be if the shops had settled it. */
function eligibleOn({ customer, market }: Call, card: Account) {
  const eligible = cardTransactionsOf(customer.books, card, market).filter(
    ({ eligibleForEqualPaymentPlan }) => eligibleForEqualPaymentPlan === 'ELIGIBLE',
  );
  // Writing the status back as a literal gives each list a type that names its one state. A
  // transaction in any other state lands in neither list.
  const inState = (state: 'POSTED' | 'PENDING') =>
    eligible.flatMap(({ transactionStatus, ...one }) =>
      transactionStatus === state ? [{ ...one, transactionStatus: state }] : [],
    );
  return { eppTxnList: inState('POSTED'), pendingTxnList: inState('PENDING') };
}

function plans(call: ServiceCall) {
  const conversion = conversionIn(call);
  const { card, kind } = conversion;
  // The amount is taken out as `fee`, so that the rest can be spread into each offer unchanged.
  // The fee stays out of the total repayment and is added for the cost: 2100 to repay and a fee of
  // 20 make 2120.
  const { amount: fee, ...terms } = feeFor(call, conversion);
  return {
    offerIndicator: kind,
    eppOffers: offersIn(conversion).map(({ months, instalment, interest, total }) => ({
      tenor: String(months),
      installmentAmount: money(instalment, card),
      ...terms,
      oneTimeProcessingFeeAmount: money(fee, card),
      totalInterestAmount: money(interest, card),
      totalRepaymentAmount: money(total, card),
      totalLoanCost: money(total.plus(fee), card),
    })),
  };
}

/**
 * Principal is what the interest leaves of an instalment: 105 with 5 of interest shows 100.
 * Numbers start at 1, and offers are laid out like booked plans.
 */
const rowsOf = (plan: Parameters<typeof scheduleOf>[0]) =>
  scheduleOf(plan).map(({ dueOn, amount, interest }, index) => ({
    installmentNumber: index + 1,
    installmentDate: dueOn,
    installmentAmount: money(amount, plan.card),
    principalAmount: money(amount.minus(interest), plan.card),
    installmentInterestAmount: money(interest, plan.card),
  }));

/** By its name, or by what it converts. Nothing for one that is only offered. */
function bookedPlan({ customer: { books }, body, uri }: ServiceCall): InstalmentPlan | undefined {
  // Keeps to the card in the path, so a plan on another card is not found even by its right id.
  const plans = books.plans.filter(({ card }) => card.id === uri[0]);
  if ('loanReferenceId' in body) {
    const plan = plans.find(({ id }) => id === body['loanReferenceId']);
    if (!plan) throw new Refusal('NO_SUCH_PLAN', "We can't find this plan any more.");
    return plan;
  }
  const { isStatement, loanAmount, selectedTxnRefIds, tenor } = body;
  // Two parts of a statement can have the same amount and tenor, and findLast then takes the later
  // in the list. Purchases match only with the same ids in the same order, as the joined texts are
  // compared.
  return plans.findLast(({ references, amount, months }) =>
    isStatement
      ? references.some((one) => one.startsWith('statement ')) &&
        amount.eq(String(loanAmount)) &&
        String(months) === tenor
      : references.join(',') === selectedTxnRefIds,
  );
}

/**
 * What a review leaves for the booking. `asked` is the whole call of the review, so that
 * conversionIn can run on it again.
 */
interface Order {
  readonly asked: ServiceCall;
  readonly offer: Offer;
  readonly fee: Big;
}

const reviewed = orders<Order>();
/** By the order's `controlFlowId`: the text as the customer gets it, and whether he has handed it back. */
const agreements = remember(() => new Map<unknown, { readonly text: string; isSigned: boolean }>());

/**
 * Prices the conversion once and stores it, so that the booking uses the offer and the fee that
 * the customer has seen.
 */
async function review(call: ServiceCall) {
  const conversion = conversionIn(call);
  const offer = offerIn(call, conversion);
  const { card, amount } = conversion;
  const fee = feeFor(call, conversion).amount;
  // Comes before the agreement is written, because the text is filed under the id that this
  // returns.
  const controlFlowId = reviewed.review(call, { asked: call, offer, fee });
  if (!takesAgreement(call.market)) return { controlFlowId };

  const price = (one: Big) => moneyText(one, card.currency, call.market);
  const text = await pdfBinary('Agreement on an instalment plan', [
    `Customer: ${call.customer.name}`,
    `Card: ${card.name}, ending in ${card.number.slice(-4)}`,
    `Amount: ${price(amount)}`,
    `${offer.months} monthly instalments of ${price(offer.instalment)}`,
    `Interest: ${offer.rate} percent a year. Processing fee: ${price(fee)}`,
    'The instalments appear on your card statements. You can pay back the rest at any time.',
  ]);
  agreements(call.session.visit).set(controlFlowId, { text, isSigned: false });
  return { controlFlowId, userAgreement: text };
}

function storeAgreement({ session, body }: ServiceCall): object {
  // The text has to be exactly the one that review sent. An id that this visit does not know gets
  // the same refusal as a text that differs.
  const agreement = agreements(session.visit).get(body['controlFlowId']);
  if (!agreement || agreement.text !== body['userAgreement'])
    throw new Refusal('OTHER_AGREEMENT', 'This is not the agreement for this plan.');
  agreement.isSigned = true;
  return {};
}

/**
 * The signature is tested before the order is confirmed, and so before anything is posted. In
 * markets without agreements the lookup finds nothing, and the plan is booked with no text.
 */
function book(call: ServiceCall) {
  const { customer, session, body, market } = call;
  const agreement = agreements(session.visit).get(body['controlFlowId']);
  if (takesAgreement(market) && !agreement?.isSigned)
    throw new Refusal('AGREEMENT_MISSING', 'Please accept the agreement first.');
  return reviewed.confirm(call, ({ asked, offer, fee }) => {
    // He may have paid or converted it in the meantime.
    const { card, references, description } = conversionIn(asked);
    // Stands before bookPlan, so that a refusal over the fee comes while there is no plan yet. A
    // fee of zero needs neither this nor the posting below.
    if (fee.gt(0)) customer.books.checkFunds(card, fee);
    const plan = bookPlan(customer.books, offer, {
      references,
      description,
      agreement: agreement?.text,
    });
    if (fee.gt(0))
      customer.books.post({ from: card, to: 'Quenlo', amount: fee, description: 'Instalment plan fee' });
    // When the first instalment has no interest, the spread of `false` adds no key and the reply
    // goes without the field.
    const [first] = scheduleOf(plan);
    return {
      loanReferenceId: plan.id,
      installmentAmount: money(plan.instalment, card),
      ...(first?.interest.gt(0) && { initialInterestAmount: money(first.interest, card) }),
    };
  });
}

const bookProved = protect('EPP/eppLoanBooking', book);

/** Card purchases, or what a card's statement asks for, that are paid in equal parts. */
export const cardInstalments: Answers = {
  ways: [{ group: 'Cards', label: 'Pay in instalments', key: 'goR47', shows: 'Pay in instalments' }],
  rules: {
    featureRules: { eppOfferRules: { eppOneTimeProcessingFeeByIndicate: true, noOfTxns: mostPurchases } },
    texts: {
      instalments: { Selection: { Txt_Categories: { partner: 'No interest' } } },
      postlogin: {
        eppBooking: { Txt_Partner: 'no interest' },
        'lvq-pg-paylater-110': {
          Hdr_PayLater110_StaticOfferHdr: 'No interest at these shops',
          Txt_PayLater110_StaticOfferDesc: 'Pay what you have bought there in instalments, at no cost',
        },
      },
    },
  },
  markets: {
    RU: { functionsEligible: { eppEMEAUAPDF: true, eppAgreementDocPDF: true, epp150EnableDecimal: true } },
    HK: {
      featureRules: {
        eppOfferRules: { eppDefaultSelectMaxTenor: true, enableMinimunLimitAmount: leastTotals['HK'] },
      },
      functionsEligible: { eppHKEducation: true },
    },
    SG: {
      featureRules: { eppOfferRules: { pendingTransactionEppEnabled: true } },
      texts: {
        instalments: {
          Plans: { transDetails: { Lbl_EPPBkOneTimeFeePercentLabel: 'Processing fee' } },
          Review: { transDetails: { Lbl_EPPBkOneTimeFeePercentLabel: 'Processing fee' } },
          EPPBooking_500: { Lbl_EPPBkOneTimeFeePercentLabel: 'Processing fee' },
          eppbookinga_500: { Lbl_EPPBkSuccess_ServiceFeePercentLabel: 'Processing fee' },
          postEppSubscription: { Lbl_TxnDetailsEppOneTimeFeePercentLabel: 'Processing fee' },
        },
      },
    },
    MY: {
      featureRules: {
        minAmountLimitParam: { enableMinTotalAmtLmtCheck: true, minTotalAmtLmtAmount: leastTotals['MY'] },
      },
    },
  },
  services: {
    'EPP/eppInsights': (call) => {
      const { books } = call.customer;
      const card = books.account(call.query.get('cardId'));
      const leastTotal = leastTotalIn(call.market);
      // Takes the lowest instalment over the purchases and their tenors. With nothing to convert
      // `least` is undefined, and the reply is an empty object without the list.
      const [least] = convertibleOn(books, card, call.market)
        .flatMap((purchase) => {
          // If the least total is 500, a purchase of 300 is priced as 500, and one of 800 as 800.
          const amount = purchase.amount.neg();
          // A smaller one only goes into a plan together with others.
          return offersFor(kindOf(purchase), card, amount.lt(leastTotal) ? new Big(leastTotal) : amount);
        })
        .sort((one, other) => one.instalment.cmp(other.instalment));
      const { eppTxnList } = eligibleOn(call, card);
      return least ? { fromAmount: money(least.instalment, card), eppTxnList } : {};
    },
    'EPP/eligibleTransactions': (call) => eligibleOn(call, call.customer.books.account(call.uri[0])),
    'EPP/easyPaymentPlans': plans,
    'EPP/effectiveInterestRate': (call) => {
      // Worked out once for offer and fee, so that both rates describe the same amount. Only the
      // annual one is given the fee.
      const conversion = conversionIn(call);
      const offer = offerIn(call, conversion);
      return {
        effectiveInterestRate: offer.rate,
        annualPercentageRate: annualRate(offer, feeFor(call, conversion).amount),
      };
    },
    /** Of a plan that is offered, or of one that is booked. */
    'EPP/repaymentSchedule': (call) =>
      paged('repaymentSchedule', rowsOf(bookedPlan(call) ?? offerIn(call)), call.query),
    'EPP/loanReview': review,
    'EPP/userAgreement': storeAgreement,
    'EPP/eppLoanBooking': (call) => (takesAgreement(call.market) ? bookProved(call) : book(call)),
  },
};
