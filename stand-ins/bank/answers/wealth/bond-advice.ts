/*
 * Answers the calls through which a customer goes over bond orders prepared with an adviser, from
 * the list of open talks to approval or rejection. Showing, editing, resetting and rejecting all
 * start at find, which refuses a talk that is decided or expired. show files the drafts and their
 * cautions under a control flow id, and approval works from that filed copy, so a talk has to be
 * shown before it can be approved. An edit replaces order.draft and leaves order.advised alone,
 * which is what lets a reset go back.
 */
import * as v from 'valibot';
import type { Answer, EntryOf } from '#bank/calls';
import { today } from '#base/days';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { type AdvisedBond, placeTogether } from '#stand-ins/bank/books/advised-bonds';
import { amountOf, decimalText, plainDecimal } from '#stand-ins/bank/books/amounts';
import {
  approve,
  hasExpired,
  orderOf,
  preparedFor,
  type PreparedOrder,
  turnDown,
} from '#stand-ins/bank/books/approvals';
import {
  attend,
  type BondDraft,
  type BondOrder,
  checkBondOrder,
  isLate,
  settled,
} from '#stand-ins/bank/books/bond-orders';
import { notYours } from '#stand-ins/bank/books/books';
import { orders } from '#stand-ins/bank/orders';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { describe, reviewOf } from './bonds';

type Order = EntryOf<Answer<'ebonds/discussionSummaryDetails'>['orders']>;
type Caution = NonNullable<EntryOf<Order['warningDetails']>['code']>;

/** Orders as the customer was shown them. */
interface Shown {
  readonly talk: PreparedOrder;
  /**
   * The drafts are kept by reference. That holds because edit and reset put another object into
   * order.draft instead of changing the one that was shown.
   */
  readonly drafts: readonly (Pick<AdvisedBond, 'id' | 'draft'> & { readonly cautions: readonly Caution[] })[];
}
const shown = orders<Shown>();

const termsOf = ({ bond, nominal, price, goodTill }: BondDraft) => ({
  orderQuantity: decimalText(nominal, bond.currency),
  orderPriceAmount: price.toFixed(2),
  expiryGoodTillDate: goodTill,
});

/**
 * Turns the review of an order into the cautions the customer has to acknowledge. They are named
 * by the codes of this answer, not by the numeric codes that reviewOf gives.
 */
function cautionsFor(
  { customer: { books } }: ServiceCall,
  { advised, draft }: AdvisedBond,
  { concentrationData: places = [], warningDetails = [] }: ReturnType<typeof reviewOf>,
): readonly Caution[] {
  const isOver = places.some(({ result }) => result === 'F');
  // The first test compares objects, not terms, so an untouched order must hold the very object in
  // advised. A sale has no concentration data and gets neither concentration code. A purchase that
  // settles at 6,000 with 10,000 available is large, since twice 6,000 is more than 10,000.
  const due: Readonly<Record<Caution, boolean>> = {
    noAdvisoryFlag: draft !== advised,
    concentrationCheck: isOver,
    notConcentrationCheck: places.length > 0 && !isOver,
    largeAmountCheck: draft.side === 'BUY' && settled(draft).times(2).gt(books.available(draft.cash)),
    meIsPositive: warningDetails.some(({ code }) => code === '8080'),
  };
  return (Object.keys(due) as Caution[]).filter((one) => due[one]);
}

function orderView(call: ServiceCall, order: AdvisedBond): Order {
  const { id, advised, draft } = order;
  const review = reviewOf(call, draft);
  const { issuerSector: industryCode, ...bond } = describe(draft.bond);
  // The review has to be spread first, because warningDetails below replaces the list of the same
  // name that comes with it.
  return {
    ...review,
    ...termsOf(draft),
    orderId: id,
    transactionType: draft.side,
    bondsDetails: { ...bond, industryCode },
    investmentAccountId: draft.account.id,
    settlementAccountId: draft.cash.id,
    isLate: isLate(call.customer.books, draft),
    advised: termsOf(advised),
    warningDetails: cautionsFor(call, order, review).map((code) => ({ code })),
  };
}

/** The talk that a request means, with one of its orders if it names one. */
function find({ customer, body }: ServiceCall) {
  // "T1|O2" means order O2 of talk T1. Plain "T1" leaves orderId undefined, and then every order
  // of the talk is chosen.
  const [reference, orderId] = v.parse(v.string(), body['transactionReferenceId']).split('|');
  const talk = orderOf(customer, reference);
  const { bonds } = talk;
  if (!bonds) throw notYours();
  if (talk.decision ?? hasExpired(talk))
    throw new Refusal('ALREADY_DECIDED', 'Nothing can be changed about these orders any longer.');
  return { talk, bonds, chosen: bonds.filter(({ id }) => orderId === undefined || id === orderId) };
}

function show(call: ServiceCall): Answer<'ebonds/discussionSummaryDetails'> {
  const { talk, bonds } = find(call);
  const views = bonds.map((order) => orderView(call, order));
  const relationship = bonds[0]?.draft.account.relationship;
  if (!relationship) throw notYours();
  const { id, riskProfile, knowledge } = relationship;
  // Cautions are taken from the views just built, by position, so that approval later asks for
  // exactly what was on the page.
  const drafts = bonds.map((one, place) => ({
    id: one.id,
    draft: one.draft,
    cautions: (views[place]?.warningDetails ?? []).flatMap(({ code }) => code ?? []),
  }));
  return {
    relationshipId: id,
    isUpdateRiskProfileRequired: !riskProfile || riskProfile.expiresOn < today(),
    isUpdateKneRequired: !knowledge.includes('bond'),
    orders: views,
    controlFlowId: shown.review(call, { talk, drafts }),
  };
}

const wanted = v.object({
  orderQuantity: v.string(),
  orderPriceAmount: v.string(),
  expiryGoodTillDate: v.optional(v.pipe(v.string(), v.isoDate())),
});

/** The customer has changed it back. */
const isAsAdvised = ({ nominal, price, goodTill }: BondDraft, { advised }: AdvisedBond): boolean =>
  nominal.eq(advised.nominal) && price.eq(advised.price) && goodTill === advised.goodTill;

/**
 * Changes the terms of exactly one order. A reference without an order id passes only if the talk
 * has a single order.
 */
function edit(call: ServiceCall) {
  const [order, ...others] = find(call).chosen;
  if (!order || others.length > 0) throw notYours();
  const terms = v.parse(wanted, call.body);
  const nominal = amountOf(terms.orderQuantity, order.draft.bond.currency);
  const price = plainDecimal(terms.orderPriceAmount, 3);
  const goodTill = terms.expiryGoodTillDate ?? order.draft.goodTill;
  const draft = { ...order.draft, nominal, price, goodTill, isAdvised: false };
  // This comes before the assignment, so an order that is refused keeps the draft it had.
  checkBondOrder(call.customer.books, draft);
  // Putting back the advised object itself, not an equal copy, makes the noAdvisoryFlag caution go
  // away. A price changed from 99.5 to 99.6 and then to 99.50 counts as changed back.
  order.draft = isAsAdvised(draft, order) ? order.advised : draft;
  return {};
}

/**
 * Without an order id this resets the whole talk. An id that matches nothing changes nothing, and
 * the answer is the same.
 */
function reset(call: ServiceCall) {
  for (const order of find(call).chosen) order.draft = order.advised;
  return {};
}

const consents = v.object({
  termsAndConditionAgreementFlag: v.literal(true),
  validationWarnings: v.record(v.string(), v.array(v.string())),
});

/** The orders as he was shown them, and with the warnings that he was shown. */
const approveAll = (call: ServiceCall): Answer<'ebonds/approveDSorder'> =>
  shown.confirm(call, ({ talk, drafts }) => {
    // A body that does not fit ends in the refusal below, like a missing consent, and not in a
    // parsing error.
    const { output, success } = v.safeParse(consents, call.body);
    // Each caution shown for an order must come back under its id. If two were shown and one is
    // returned, all the orders are refused; additional codes do no harm.
    const isHeeded = ({ id, cautions }: Shown['drafts'][number]) =>
      success && cautions.every((one) => output.validationWarnings[id]?.includes(one));
    if (!drafts.every(isHeeded)) throw new Refusal('NOT_AGREED', 'Please look at each order again.');
    // Filled inside the callback and read after it, so approve has to run the callback before it
    // returns.
    let placed: readonly BondOrder[] = [];
    approve(talk, '', () => {
      placed = placeTogether(
        call.customer.books,
        drafts.map(({ draft }) => draft),
      );
    });
    for (const order of placed) attend(call.customer, order);
    // Ids are matched by position, which needs placeTogether to keep the sequence of the drafts.
    return {
      orders: placed.map(({ reference, status }, place) => ({
        orderId: drafts[place]?.id ?? '',
        orderReferenceId: reference,
        orderStatus: status,
      })),
    };
  });

/**
 * The day is cut from the UTC time, so an expiry late in the evening west of Greenwich shows as
 * the next day.
 */
const entryOf = ({ reference, description, expiresAt }: PreparedOrder) => ({
  transactionCornerReferenceNumber: reference,
  description,
  expiryDate: expiresAt.toISOString().slice(0, 10),
});

const hotline = '<a href="tel:+12025550142">+1 202 555 0142</a>';

/** Customers decide on the bonds that they have talked over with their advisers. */
export const bondAdvice: Answers = {
  rules: {
    texts: {
      ebonds: {
        ebonds: {
          eBondsDiscussionSummary_200: { Txt_eBondsDS_HotLine: hotline },
          eBondsValidation_150: { Err_eBondsDS_Hotline: hotline },
          eBondsValidation_450: { Err_eBondsDS_ZorvHotLine: hotline, Err_eBondsDS_Hotline: hotline },
        },
      },
    },
  },
  ways: [
    {
      group: 'Wealth',
      label: 'Bonds from your adviser',
      key: 'LUMORA_EBONDS_ADVISORY',
      shows: 'Review your orders',
    },
  ],
  services: {
    'ebonds/discussionSummaries': ({ customer }) => ({
      summaries: preparedFor(customer)
        .filter((one) => one.bonds && !one.decision && !hasExpired(one))
        .map(entryOf),
    }),
    'ebonds/discussionSummaryDetails': show,
    'ebonds/editDSorder': edit,
    'ebonds/editResetDSorder': reset,
    'ebonds/approveDSorder': protect('authentication/ebonds', approveAll),
    'ebonds/rejectDSorder': (call) => {
      // The decision is on the whole talk, even if the reference names one order.
      turnDown(find(call).talk);
      return {};
    },
  },
};
