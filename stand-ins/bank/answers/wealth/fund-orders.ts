import Big from 'big.js';
import * as v from 'valibot';
import { addMonths, today } from '#base/days';
import type { Decimal } from '#base/money';
import type {
  BoughtFunds,
  FundAccount,
  FundFee,
  FundRelationship,
  LinkableAccount,
  ReviewedPurchase,
} from '#domains/wealth/shared/fund-records';
import type { Answers, Call, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import { oneOf, payingAccounts } from '#stand-ins/bank/books/cash-accounts';
import { writeTo } from '#stand-ins/bank/books/customers';
import { offerFor, useOffer } from '#stand-ins/bank/books/fund-offers';
import {
  buyFunds,
  checkAmount,
  checkPlan,
  concentrationOf,
  fundAccountKinds,
  fundAccountsOf,
  isLinked,
  openFundAccount,
  type PlanDraft,
  planReference,
  type Purchase,
  startPlan,
} from '#stand-ins/bank/books/fund-orders';
import { costOf, feeOf, type Fund, fundOf, isMoneyMarket } from '#stand-ins/bank/books/funds';
import { vcStatusOf } from '#stand-ins/bank/books/investor-status';
import type { Account, Relationship } from '#stand-ins/bank/books/records';
import { answersGiven } from '#stand-ins/bank/books/suitability';
import { orders } from '#stand-ins/bank/orders';
import { pdfOf } from '#stand-ins/bank/pdf';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { heldIn, settlementView } from '#stand-ins/bank/settlement';

const describeRelationship =
  ({ customer: { books } }: Call) =>
  (relationship: Relationship): FundRelationship => {
    const { id, title, isJoint, riskProfile, knowledge } = relationship;
    const accounts = fundAccountsOf(books, relationship);
    return {
      relationshipId: id,
      relationshipTitle: title,
      isJoint,
      ...(riskProfile && riskProfile.expiresOn >= today() && { riskRating: String(riskProfile.rating) }),
      knowsFunds: knowledge.includes('fund'),
      canOrder: accounts.length === 0 || accounts.some(({ status }) => status === 'active'),
      mfAccount: accounts.map(heldIn),
      rspAccount: fundAccountsOf(books, relationship, true).map(heldIn),
    };
  };

/**
 * Accounts in the fund's currency first, then those in the market's own, from which the bank changes the money. Of
 * each, those that he has linked come first.
 */
function settlementAccounts(call: Call, currency: string): readonly Account[] {
  const rank = (account: Account) =>
    2 * Number(account.currency === currency) + Number(isLinked(call.customer.books, account));
  return payingAccounts(call)
    .filter((account) => !currency || [currency, call.market.currency].includes(account.currency))
    .toSorted((one, other) => rank(other) - rank(one));
}

interface Order {
  readonly purchase?: Purchase;
  readonly plan?: PlanDraft;
  readonly hasOffer: boolean;
}

const sent = v.object({
  accountId: v.string(),
  fundCode: v.string(),
  transactionAmount: v.optional(v.string()),
  settlementAccountId: v.optional(v.string()),
  regularSavingsPlanAmount: v.optional(v.string()),
  regularSavingsPlanSettlementAccountId: v.optional(v.string()),
  regularSavingsPlanStartDate: v.optional(v.pipe(v.string(), v.isoDate())),
  regularSavingsPlanEndDate: v.optional(v.pipe(v.string(), v.isoDate())),
  promoCode: v.optional(v.string()),
});

/** The fee that an offer leaves of each half, if its amount is one that can have it. */
function offeredRate({ customer: { books } }: Call, fund: Fund, promoCode?: string) {
  const offer = offerFor(books, fund);
  if (promoCode && promoCode !== offer?.code) throw new Refusal('OFFER_OVER', 'This offer is over.');
  return (amount: Big) =>
    promoCode && offer && amount.gte(offer.minimum) && amount.lte(offer.maximum) ? offer.feeRate : undefined;
}

function orderIn(call: ServiceCall): Order & { readonly fund: Fund } {
  const wish = v.parse(sent, call.body);
  const account = oneOf(call.customer.books.accounts('investment'), wish.accountId);
  const fund = fundOf(wish.fundCode);
  const cashOf = (id?: string) => oneOf(settlementAccounts(call, fund.currency), id);
  const { transactionAmount: once, regularSavingsPlanAmount: monthly } = wish;
  if (!once && !monthly) throw new Refusal('NO_AMOUNT', 'Please enter an amount.');
  const rateFor = offeredRate(call, fund, wish.promoCode);
  const part = (text: string, cash?: string) => {
    const amount = amountOf(text, fund.currency);
    return { account, fund, amount, feeRate: rateFor(amount), cash: cashOf(cash) };
  };
  const purchase = once ? part(once, wish.settlementAccountId) : undefined;
  const plan = monthly
    ? {
        ...part(monthly, wish.regularSavingsPlanSettlementAccountId),
        nextOn: wish.regularSavingsPlanStartDate ?? addMonths(today(), 1),
        endsOn: wish.regularSavingsPlanEndDate,
      }
    : undefined;
  return { fund, purchase, plan, hasOffer: Boolean(purchase?.feeRate ?? plan?.feeRate) };
}

const costView = (part: Purchase | undefined) =>
  part && (decimalText(costOf(part, part.cash), part.cash.currency) as Decimal);

const feeView = (
  mutualFundfeeType: FundFee['mutualFundfeeType'],
  part: Pick<Purchase, 'fund' | 'amount' | 'feeRate'>,
): FundFee => ({
  mutualFundfeeType,
  feePercentage: part.fund.fee.toFixed(),
  feeAmount: decimalText(feeOf({ ...part, feeRate: undefined }), part.fund.currency) as Decimal,
  ...(part.feeRate && { discountedFeeAmount: decimalText(feeOf(part), part.fund.currency) as Decimal }),
});

const reviewed = orders<Order>();

/** In digital wealth, investors buy what fits all that they have said of their plans. */
function checkPlans({ customer, market }: Call, { relationship }: Account, fund: Fund): void {
  const said = answersGiven(relationship);
  if (!said || customer.segment !== 'ZORV_KRQ' || isMoneyMarket(fund)) return;
  if (said.choices['HORIZON'] === 'YEAR')
    throw new Refusal('TENURE', 'You need your money sooner than this fund should be held.');
  if (![...said.currencies, market.currency].includes(fund.currency))
    throw new Refusal('REFERENCE_CURRENCY', "You don't invest in this fund's currency.");
}

/** The money market is a place for money that is needed soon, but not to save there for years. */
const outlastsHorizon = ({ account, fund, endsOn }: PlanDraft): boolean =>
  isMoneyMarket(fund) &&
  answersGiven(account.relationship)?.choices['HORIZON'] === 'YEAR' &&
  !(endsOn && endsOn <= addMonths(today(), 12));

function preprocess(call: ServiceCall): ReviewedPurchase {
  const { books } = call.customer;
  const { fund, ...order } = orderIn(call);
  const { purchase, plan } = order;
  // From where it is paid can still change.
  if (purchase) checkAmount(purchase);
  if (plan) checkPlan(books, plan);
  const account = (purchase ?? plan)?.account;
  if (account) checkPlans(call, account, fund);
  const concentration = (amount?: Big) => (amount ? concentrationOf(books, fund, amount) : []);
  return {
    controlFlowId: reviewed.review(call, order),
    orderDate: today(),
    orderApplicableInNextCycleFlag: fund.waits === true && purchase !== undefined,
    investmentTimeHorizonFlag: plan && outlastsHorizon(plan),
    settlementAmount: costView(purchase),
    rspSettlementAmount: costView(plan),
    fees: [
      ...(purchase ? [feeView('ZORV_COMMISSION', purchase)] : []),
      ...(plan ? [feeView('MONTHLY', plan)] : []),
    ],
    concentrationCheckResult: {
      oneTime: concentration(purchase?.amount),
      // What comes together in a year.
      monthly: concentration(plan?.amount.times(12)),
    },
    vcStatus: vcStatusOf(call.customer),
  };
}

/** Each half stands by itself: where one is refused, the other is booked all the same. */
function attempt(book: (() => string | undefined) | undefined): string | Refusal | undefined {
  try {
    return book?.();
  } catch (why) {
    if (why instanceof Refusal) return why;
    throw why;
  }
}

const confirmation = v.object({ emailAddress: v.optional(v.pipe(v.string(), v.email())) });

const confirm = (call: ServiceCall): BoughtFunds =>
  reviewed.confirm(call, ({ purchase, plan, hasOffer }) => {
    const { customer } = call;
    const { books, contact } = customer;
    const { emailAddress = contact.email } = v.parse(confirmation, call.body);
    const halves = [
      attempt(purchase && (() => buyFunds(books, [purchase])[0]?.reference)),
      attempt(plan && (() => planReference(startPlan(books, plan)))),
    ];
    const [oneTimeOrderReferenceId, rspOrderReferenceId] = halves.map((half) =>
      half instanceof Refusal ? undefined : half,
    );
    const refused = halves.find((half) => half instanceof Refusal);
    if (refused && !oneTimeOrderReferenceId && !rspOrderReferenceId) throw refused;
    if (hasOffer) useOffer(books);
    writeTo(customer, emailAddress, 'FUND_ORDER');
    return { oneTimeOrderReferenceId, rspOrderReferenceId };
  });

const opening = v.object({
  relationshipId: v.string(),
  mutualFundAccountType: v.picklist(fundAccountKinds),
  account: v.array(v.object({ accountId: v.string() })),
  consentGivenFlag: v.literal(true),
});

function openAccount(call: ServiceCall): FundAccount {
  const { customer, market, body } = call;
  if (customer.childhood) throw new Refusal('TOO_YOUNG', 'Only adults invest in funds.');
  const { relationshipId, mutualFundAccountType: kind, account: chosen } = v.parse(opening, body);
  const { books } = customer;
  const relationship = books.relationship(relationshipId);
  const linked = chosen.map(({ accountId }) => oneOf(payingAccounts(call), accountId));
  if (!linked.some(({ currency }) => currency === market.currency))
    throw new Refusal('NO_LOCAL_ACCOUNT', `Please link an account in ${market.currency}.`);
  return heldIn(openFundAccount(books, { relationship, kind, currency: market.currency, linked }));
}

const linkable = (call: Call): { readonly accounts: readonly LinkableAccount[] } => ({
  accounts: payingAccounts(call).map((account) => ({
    ...settlementView(call, account),
    productCode: account.kind === 'savings' ? 'HYSA' : 'CURRENT',
  })),
});

/** What a customer should read before he opens a fund account. */
const papers = {
  'Terms for fund accounts': [
    'A fund account holds the units of funds that you buy through us. It costs nothing to open.',
    'We buy and sell for you at the price of the fund’s next dealing day.',
    'You can close the account once you have sold all that it holds.',
  ],
  'Important notice': [
    'What a fund is worth can fall as well as rise. You may get back less than you have invested.',
    'Funds are no deposits, and no deposit insurance covers them.',
  ],
};

/** Customers buy funds, at once or month by month. */
export const fundOrders: Answers = {
  ways: [{ group: 'Wealth', label: 'Buy a fund', key: 'MUTUALFUND', shows: 'Buy a fund' }],
  rules: {
    functionsEligible: {
      mutualFund: {
        isRspAcctSupported: true,
        individualRspTxnSupported: true,
        ifSupportConcentrationCheck: true,
      },
    },
  },
  markets: {
    HK: { functionsEligible: { mutualFund: { showXQBConcentrationCheckScreen: true } } },
    SG: {
      functionsEligible: { mutualFund: { hideDocumentation: true, enableRemoteChannelValidation: true } },
    },
  },
  services: {
    'mutualFund/getRelationshipsAndAccounts': (call) => ({
      relationships: call.customer.books.relationships.map(describeRelationship(call)),
    }),
    'mutualFund/getSettlementAccoutsList': (call) => ({
      settlementAccount: settlementAccounts(call, call.query.get('fundCurrencyCode') ?? '').map((account) =>
        settlementView(call, account),
      ),
    }),
    'mutualFund/orderPreprocess': preprocess,
    'mutualFund/orderConfirm': protect('authentication/mutualFund', confirm),
    'mutualFund/mutualFundAccountOpenEligibility': linkable,
    'mutualFund/mutualFundAccountOpen': protect('authentication/mutualFundAccount', openAccount),
  },
  documents: Object.fromEntries(
    Object.entries(papers).map(([title, lines]) => [
      `/fund-documents/${title.toLowerCase().replaceAll(' ', '-')}.pdf`,
      () => pdfOf(title, lines),
    ]),
  ),
};
