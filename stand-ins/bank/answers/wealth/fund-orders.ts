import Big from 'big.js';
import * as v from 'valibot';
import { addMonths, today } from '#base/days';
import type { Decimal } from '#base/money';
import type {
  BoughtFund,
  BoughtFunds,
  ConcentrationItem,
  FundAccount,
  FundFee,
  FundRelationship,
  PortfolioTerms,
  ReviewedFund,
  ReviewedPurchase,
} from '#domains/wealth/shared/fund-records';
import type { Answers, Call, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText, sum } from '#stand-ins/bank/books/amounts';
import { oneOf, payingAccounts, settlementAccounts } from '#stand-ins/bank/books/cash-accounts';
import { writeTo } from '#stand-ins/bank/books/customers';
import { type FundOffer, offerFor, useOffer } from '#stand-ins/bank/books/fund-offers';
import {
  buyFunds,
  checkAmount,
  checkPlan,
  concentrationOf,
  dealLater,
  fundAccountKinds,
  fundAccountsOf,
  isLinked,
  openFundAccount,
  type PlanDraft,
  planReference,
  type Purchase,
  startPlans,
  unitsFor,
} from '#stand-ins/bank/books/fund-orders';
import { costOf, feeOf, type Fund, fundOf, isMoneyMarket } from '#stand-ins/bank/books/funds';
import { vcStatusOf } from '#stand-ins/bank/books/investor-status';
import { type Mix, shareOut, termsOf } from '#stand-ins/bank/books/portfolios';
import type { Account, Relationship } from '#stand-ins/bank/books/records';
import { answersGiven } from '#stand-ins/bank/books/suitability';
import { orders } from '#stand-ins/bank/orders';
import { pdfOf } from '#stand-ins/bank/pdf';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { heldIn, linkable, settlementView } from '#stand-ins/bank/settlement';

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
function payersFor(call: Call, currency: string): readonly Account[] {
  const rank = (account: Account) =>
    2 * Number(account.currency === currency) + Number(isLinked(call.customer.books, account));
  return settlementAccounts(call)
    .filter((account) => !currency || [currency, call.market.currency].includes(account.currency))
    .toSorted((one, other) => rank(other) - rank(one));
}

/** With one entry for each fund. */
interface Order {
  readonly purchases: readonly Purchase[];
  readonly plans: readonly PlanDraft[];
}

const shares = v.pipe(
  v.array(
    v.object({
      fundCode: v.string(),
      productAllocationPercentage: v.pipe(v.number(), v.gtValue(0), v.maxValue(100)),
    }),
  ),
  v.minLength(1),
);

const sent = v.object({
  accountId: v.string(),
  fundCode: v.optional(v.string()),
  productListing: v.optional(shares),
  transactionAmount: v.optional(v.string()),
  settlementAccountId: v.optional(v.string()),
  regularSavingsPlanAmount: v.optional(v.string()),
  regularSavingsPlanSettlementAccountId: v.optional(v.string()),
  regularSavingsPlanStartDate: v.optional(v.pipe(v.string(), v.isoDate())),
  regularSavingsPlanEndDate: v.optional(v.pipe(v.string(), v.isoDate())),
  promoCode: v.optional(v.string()),
});

/** The funds of a portfolio, which are in one currency. */
function mixIn(listing: v.InferOutput<typeof shares>): Mix {
  const mix = listing.map((one) => ({
    fund: fundOf(one.fundCode),
    percent: one.productAllocationPercentage,
  }));
  const { size } = new Set(mix.map(({ fund }) => fund.currency));
  if (size > 1 || !sum(mix.map(({ percent }) => new Big(percent))).eq(100))
    throw new Refusal('NO_PORTFOLIO', 'These funds make no portfolio.');
  return mix;
}

/** Whether an offer makes an amount cheaper. */
function offered({ customer: { books } }: Call, mix: Mix, promoCode?: string) {
  const offer = offerFor(books, termsOf(mix));
  if (promoCode && promoCode !== offer?.code) throw new Refusal('OFFER_OVER', 'This offer is over.');
  return (amount: Big) =>
    promoCode !== undefined && offer !== undefined && amount.gte(offer.minimum) && amount.lte(offer.maximum);
}

function orderIn(call: ServiceCall): Order {
  const wish = v.parse(sent, call.body);
  const { books } = call.customer;
  const account = oneOf(books.accounts('investment'), wish.accountId);
  const mix = wish.productListing
    ? mixIn(wish.productListing)
    : [{ fund: fundOf(wish.fundCode), percent: 100 }];
  const { currency } = termsOf(mix);
  const { transactionAmount: once, regularSavingsPlanAmount: monthly } = wish;
  if (!once && !monthly) throw new Refusal('NO_AMOUNT', 'Please enter an amount.');
  const isOffered = offered(call, mix, wish.promoCode);
  const partsOf = (text: string, cashId?: string): readonly Purchase[] => {
    const amount = amountOf(text, currency);
    const cash = oneOf(payersFor(call, currency), cashId);
    const amounts = shareOut(mix, amount);
    return mix.map(({ fund }, place) => ({
      ...{ account, fund, cash, amount: amounts[place] ?? new Big(0) },
      feeRate: isOffered(amount) ? offerFor(books, fund)?.feeRate : undefined,
    }));
  };
  const purchases = once ? partsOf(once, wish.settlementAccountId) : [];
  const plans = monthly
    ? partsOf(monthly, wish.regularSavingsPlanSettlementAccountId).map((part) => ({
        ...part,
        nextOn: wish.regularSavingsPlanStartDate ?? addMonths(today(), 1),
        endsOn: wish.regularSavingsPlanEndDate,
      }))
    : [];
  return { purchases, plans };
}

const costView = (parts: readonly Purchase[]) => {
  const [first] = parts;
  return (
    first && (decimalText(sum(parts.map((part) => costOf(part, first.cash))), first.cash.currency) as Decimal)
  );
};

function feeView(
  mutualFundfeeType: FundFee['mutualFundfeeType'],
  parts: readonly Pick<Purchase, 'fund' | 'amount' | 'feeRate'>[],
): readonly FundFee[] {
  const [first] = parts;
  if (!first) return [];
  const money = (amounts: readonly Big[]) => decimalText(sum(amounts), first.fund.currency) as Decimal;
  const amount = sum(parts.map((part) => part.amount));
  const full = parts.map((part) => feeOf({ ...part, feeRate: undefined }));
  const percent = sum(parts.map((part) => part.amount.times(part.fund.fee))).div(amount);
  return [
    {
      mutualFundfeeType,
      feePercentage: percent.round(2).toFixed(),
      feeAmount: money(full),
      ...(parts.some(({ feeRate }) => feeRate) && { discountedFeeAmount: money(parts.map(feeOf)) }),
    },
  ];
}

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

/** He needs his money within a year, and would save for longer. */
const outlastsHorizon = ({ account, endsOn }: PlanDraft): boolean =>
  answersGiven(account.relationship)?.choices['HORIZON'] === 'YEAR' &&
  !(endsOn && endsOn <= addMonths(today(), 12));

/** How much of the customer's money would be in few places. What holds for the whole order is said of its first fund. */
function concentrationIn(
  { customer: { books } }: Call,
  parts: readonly Pick<Purchase, 'fund' | 'amount'>[],
  fund: Fund,
): readonly ConcentrationItem[] {
  const part = parts.find((one) => one.fund === fund);
  if (!part) return [];
  const others = parts.filter((one) => one !== part);
  return concentrationOf(books, fund, part.amount, others).filter(
    ({ category }) => category !== 'PRODUCT_CATEGORY' || part === parts[0],
  );
}

function preprocess(call: ServiceCall): ReviewedPurchase {
  const { books } = call.customer;
  const order = orderIn(call);
  const { purchases, plans } = order;
  // From where it is paid can still change.
  purchases.forEach(checkAmount);
  for (const plan of plans) checkPlan(books, plan);
  const parts = purchases.length ? purchases : plans;
  for (const { account, fund } of parts) checkPlans(call, account, fund);
  // What comes together in a year.
  const yearly = plans.map((plan) => ({ ...plan, amount: plan.amount.times(12) }));
  const details = parts.map(({ fund }, place): ReviewedFund => {
    const [once, monthly] = [purchases[place]?.amount, plans[place]?.amount];
    return {
      fundCode: fund.code,
      transactionAmount: once && (decimalText(once, fund.currency) as Decimal),
      unitCount: once && (unitsFor(fund, once).toFixed() as Decimal),
      regularSavingsPlanAmount: monthly && (decimalText(monthly, fund.currency) as Decimal),
      buyCC: concentrationIn(call, purchases, fund),
      rSPCC: concentrationIn(call, yearly, fund),
    };
  });
  return {
    controlFlowId: reviewed.review(call, order),
    orderDate: today(),
    orderApplicableInNextCycleFlag: purchases.some(({ fund }) => fund.waits),
    investmentTimeHorizonFlag: plans.some(outlastsHorizon),
    settlementAmount: costView(purchases),
    rspSettlementAmount: costView(plans),
    fees: [...feeView('ZORV_COMMISSION', purchases), ...feeView('MONTHLY', plans)],
    concentrationCheckResult: {
      oneTime: details.flatMap(({ buyCC }) => buyCC),
      monthly: details.flatMap(({ rSPCC }) => rSPCC),
    },
    mutualFundOrderDetails: details,
    vcStatus: vcStatusOf(call.customer),
  };
}

/** Each half stands by itself: where one is refused, the other is booked all the same. */
function attempt<Booked>(book: () => readonly Booked[]): readonly Booked[] | Refusal {
  try {
    return book();
  } catch (why) {
    if (why instanceof Refusal) return why;
    throw why;
  }
}

const bookedOf = <Booked>(half: readonly Booked[] | Refusal) => (half instanceof Refusal ? [] : half);

/** People have all kinds of names, with an apostrophe or in letters of their own. */
const confirmation = v.object({ emailAddress: v.optional(v.pipe(v.string(), v.regex(/^.+@[^\s@]+$/))) });

const confirm = (call: ServiceCall): BoughtFunds =>
  reviewed.confirm(call, ({ purchases, plans }) => {
    const { customer } = call;
    const { books, contact } = customer;
    const { emailAddress = contact.email } = v.parse(confirmation, call.body);
    const halves = [
      attempt(() => buyFunds(books, purchases)),
      attempt(() => startPlans(books, plans)),
    ] as const;
    const [bought, started] = [bookedOf(halves[0]), bookedOf(halves[1])];
    const refused = halves.find((half) => half instanceof Refusal);
    if (refused && bought.length + started.length === 0) throw refused;
    const booked = [...(bought.length ? purchases : []), ...(started.length ? plans : [])];
    if (booked.some(({ feeRate }) => feeRate)) useOffer(books);
    dealLater(customer);
    writeTo(customer, emailAddress, 'FUND_ORDER');
    const list = (purchases.length ? purchases : plans).map(({ fund }, place): BoughtFund => {
      const [order, plan] = [bought[place], started[place]];
      return {
        fundCode: fund.code,
        oneTimeOrderReferenceId: order?.reference,
        orderStatus: order?.status,
        rspOrderReferenceId: plan && planReference(plan),
      };
    });
    return {
      oneTimeOrderConfirmationFlag: bought.length > 0,
      rspOrderConfirmationFlag: started.length > 0,
      oneTimeOrderReferenceId: list[0]?.oneTimeOrderReferenceId,
      rspOrderReferenceId: list[0]?.rspOrderReferenceId,
      mutualFundPortfolioOrderList: list,
    };
  });

const money = (amount: Big, currency: string) => decimalText(amount, currency) as Decimal;

const portfolioOffer = '/fund-documents/offer-for-portfolios.pdf';

const offerView = (offer: FundOffer, currency: string): PortfolioTerms['offer'] => ({
  promoCode: offer.code,
  feePercentage: offer.feeRate.toFixed(),
  minAmount: money(offer.minimum, currency),
  maxAmount: money(offer.maximum, currency),
  expiryDate: offer.expiresOn,
  numberOfInstallments: offer.payments,
  termsUrl: portfolioOffer,
});

/** What a portfolio costs, and how much it takes, before anything is ordered. */
function feeUpfront({ customer: { books }, body }: ServiceCall): PortfolioTerms {
  const terms = termsOf(mixIn(v.parse(shares, body['productListing'])));
  const { currency, fee } = terms;
  const offer = offerFor(books, terms);
  return {
    fundCurrencyCode: currency,
    feePercentage: fee.toFixed(),
    minimumSubscriptionAmount: money(terms.minimum, currency),
    regularSavingsPlanAmount: money(terms.monthlyMinimum, currency),
    maxInvestmentPrice: money(terms.maximum, currency),
    offer: offer && offerView(offer, currency),
  };
}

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

/** What a customer should read before he opens a fund account, or takes an offer. */
const papers = {
  'Terms for fund accounts': [
    'A fund account holds the units of funds that you buy through us. It costs nothing to open.',
    'We buy and sell for you at the price of the fund’s next dealing day.',
    'You can close the account once you have sold all that it holds.',
  ],
  'Offer for portfolios': [
    'You pay half the fee for one portfolio: for a single order, or for the first twelve payments of a savings plan.',
    'What you invest has to lie in the range that we show with the offer.',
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
      settlementAccount: payersFor(call, call.query.get('fundCurrencyCode') ?? '').map((account) =>
        settlementView(call, account),
      ),
    }),
    'mutualFund/feeUpfront': feeUpfront,
    'mutualFund/orderPreprocess': preprocess,
    'mutualFund/orderConfirm': protect('authentication/mutualFund', confirm),
    'mutualFund/mutualFundAccountOpenEligibility': (call) => ({ accounts: linkable(call) }),
    'mutualFund/mutualFundAccountOpen': protect('authentication/mutualFundAccount', openAccount),
  },
  documents: Object.fromEntries(
    Object.entries(papers).map(([title, lines]) => [
      `/fund-documents/${title.toLowerCase().replaceAll(' ', '-')}.pdf`,
      () => pdfOf(title, lines),
    ]),
  ),
};
