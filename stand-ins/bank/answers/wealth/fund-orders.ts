/*
 * Carries a customer from finding or opening a fund account to a booked order. A call for one fund
 * and a call for a portfolio both become the same kind of order, with purchases made at once and
 * plans paid monthly. Pricing checks that order and puts it up for review without booking;
 * confirming takes the reviewed order and books its two halves apart from each other. So a
 * confirmation needs an earlier pricing call, and the reviewed orders are the state that both
 * share. The papers at the end are served under paths made from their titles, so a new title means
 * a new path.
 */
import Big from 'big.js';
import * as v from 'valibot';
import { addMonths, today } from '#base/days';
import type { Answer } from '#bank/calls';
import type { Answers, Call, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText, sum } from '#stand-ins/bank/books/amounts';
import { oneOf } from '#stand-ins/bank/books/books';
import { payingAccounts, settlementAccounts } from '#stand-ins/bank/books/cash-accounts';
import { writeTo } from '#stand-ins/bank/books/customers';
import { type FundOffer, fundOffersFor, useOffer } from '#stand-ins/bank/books/fund-offers';
import {
  buyFunds,
  checkAmount,
  checkCash,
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
import {
  feeOf,
  type Fund,
  type FundIndicator,
  fundIndicators,
  fundOf,
  isMoneyMarket,
} from '#stand-ins/bank/books/funds';
import { vcStatusOf } from '#stand-ins/bank/books/investor-status';
import { type Mix, shareOut, termsOf } from '#stand-ins/bank/books/portfolios';
import type { Account } from '#stand-ins/bank/books/records';
import { answersGiven } from '#stand-ins/bank/books/suitability';
import { countryOf } from '#stand-ins/bank/markets';
import { orders } from '#stand-ins/bank/orders';
import { pdfOf } from '#stand-ins/bank/pdf';
import { masked, relationshipNumber } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/**
 * Taken from the answer's own type, so that a change there shows up here when types are checked.
 */
type Investors = NonNullable<
  Answer<'mutualFund/getRelationshipsAndAccounts'>['mutualFundAccountRelationship']
>;

/** Which funds an account holds, where the market tells them apart. */
const heldIn = remember((_: Account): { indicator: FundIndicator } => ({ indicator: 'OFFSHORE' }));

/**
 * Only adults invest in funds. The customer's own relationship comes last. Whoever holds accounts with others, but none for
 * funds, opens one in a branch.
 */
function investorsOf({ customer: { books, childhood } }: Call): Investors {
  // A child gets an empty list, not a refusal. Opening an account, by contrast, is refused
  // outright.
  if (childhood) return [];
  // toReversed makes a copy, so the order in the books stays as it is.
  return books.relationships.toReversed().flatMap((relationship): Investors => {
    const { id, title, isJoint } = relationship;
    const common = {
      relationshipId: id,
      relationshipTitle: title,
      displayRelationshipNumber: relationshipNumber(books, relationship),
      relationshipType: isJoint ? ('JOINT_AND' as const) : ('SINGLE' as const),
    };
    // An account that takes both kinds of order appears twice, once as MF and once as RSP, with
    // the same id.
    const entriesFor = (accountType: 'MF' | 'RSP', accounts: readonly Account[]) =>
      accounts.map((account) => ({
        ...common,
        accountType,
        accountId: account.id,
        displayAccountNumber: masked(account),
        accountIndicator: heldIn(account).indicator,
      }));
    const held = fundAccountsOf(books, relationship);
    // With two accounts, one of which also comes back from the second look-up, this gives three
    // entries. Without an account, the relationship still appears once, but with no account
    // fields.
    return held.length
      ? [...entriesFor('MF', held), ...entriesFor('RSP', fundAccountsOf(books, relationship, true))]
      : [common];
  });
}

function checkEligibility({ customer: { books }, query }: ServiceCall) {
  // A profile can exist and yet be no longer valid. It is still valid on the day on which it
  // expires.
  const { riskProfile, knowledge } = books.relationship(query.get('relationshipId'));
  return {
    riskProfileExistsFlag: riskProfile !== undefined,
    riskProfileValidFlag: riskProfile !== undefined && riskProfile.expiresOn >= today(),
    knowledgeAndExperienceExistsFlag: knowledge.includes('fund'),
  };
}

function checkFundAccount({ customer: { books }, query }: ServiceCall) {
  // The look-up goes through his investment accounts only, so the id of a cash account isn't
  // matched.
  const account = oneOf(books.accounts('investment'), query.get('accountId'));
  return { mutualFundOrderEligibleFlag: account.status === 'active' };
}

/**
 * Shared by the list of accounts that can pay for a fund and the list shown when he opens a fund
 * account. The balance is written in the account's own currency, not in the fund's.
 */
const settlementView = ({ customer: { books } }: Call, account: Account) => ({
  accountId: account.id,
  displayAccountNumber: masked(account),
  currencyCode: account.currency,
  availableBalance: decimalText(books.available(account), account.currency),
});

/**
 * Accounts in the fund's currency first, then those in the market's own, from which the bank changes the money. Of
 * each, those that he has linked come first.
 */
function payersFor(call: Call, currency: string): readonly Account[] {
  // Currency weighs more than the link, so the ranks run from 3 to 0. For a fund in USD in a
  // market with HKD: linked USD 3, other USD 2, linked HKD 1, other HKD 0.
  const rank = (account: Account) =>
    2 * Number(account.currency === currency) + Number(isLinked(call.customer.books, account));
  // Without a currency, no account is left out and the links alone decide. Accounts of equal rank
  // keep their order, as the sort is stable.
  return settlementAccounts(call)
    .filter((account) => !currency || [currency, call.market.currency].includes(account.currency))
    .toSorted((one, other) => rank(other) - rank(one));
}

/** With one entry for each fund. */
interface Order {
  readonly purchases: readonly Purchase[];
  readonly plans: readonly PlanDraft[];
  /**
   * Kept with the order, since it is used up only when the order is booked.
   */
  readonly offer?: FundOffer;
  /** What becomes of what a fund earns, by its code, where the customer has chosen it. */
  readonly dividends?: Readonly<Record<string, string | undefined>>;
}

/**
 * Amounts arrive as text and are read later, once the fund's currency is known. A missing one
 * means that this half isn't ordered.
 */
const text = v.optional(v.string());
const day = v.optional(v.pipe(v.string(), v.isoDate()));

/**
 * Spread into both kinds of order, so that the fields of a plan are named alike in each.
 */
const savingsPlan = {
  regularSavingsPlanAmount: text,
  regularSavingsPlanSettlementAccountId: text,
  regularSavingsPlanStartDate: day,
  regularSavingsPlanEndDate: day,
};

const fundOrder = v.object({
  fundCode: v.string(),
  mutualFundAccountId: text,
  transactionAmount: text,
  settlementAccountId: text,
  regularSavingsPlanAccountId: text,
  ...savingsPlan,
  promoCode: text,
});

/**
 * Each share is checked by itself here. That together they make 100 is checked in mixIn, which
 * sees the whole list.
 */
const shares = v.pipe(
  v.array(
    v.object({
      fundCode: v.string(),
      productAllocationPercentage: v.pipe(v.number(), v.gtValue(0), v.maxValue(100)),
      dividendInstruction: v.optional(v.picklist(['PAYOUT', 'REINVEST'])),
    }),
  ),
  v.minLength(1),
);

/**
 * One entry is either a purchase or a plan. Both at once take two entries, each with its own list
 * of funds.
 */
const portfolioOrder = v.object({
  mutualFundPortfolioOrders: v.array(
    v.object({
      mutualFundOrderType: v.picklist(['BUY_AMOUNT', 'RSP_AMOUNT']),
      accountId: v.string(),
      settlementAccountId: text,
      transactionAmount: text,
      ...savingsPlan,
      productListing: shares,
    }),
  ),
  promoCode: v.nullish(v.string()),
});

/** The funds of a portfolio, which are in one currency. */
function mixIn(listing: v.InferOutput<typeof shares>): Mix {
  // The order of the list is kept, because amounts are later matched to funds by their place.
  const mix = listing.map((one) => ({
    fund: fundOf(one.fundCode),
    percent: one.productAllocationPercentage,
  }));
  const { size } = new Set(mix.map(({ fund }) => fund.currency));
  // Added as Big, so no rounding error of floating point gets in: 33.3, 33.3 and 33.4 make exactly
  // 100, while three times 33.33 makes 99.99 and is refused.
  if (size > 1 || !sum(mix.map(({ percent }) => new Big(percent))).eq(100))
    throw new Refusal('NO_PORTFOLIO', 'These funds make no portfolio.');
  return mix;
}

/** The offer that the customer uses, if it is still open. */
function offerBy({ customer: { books } }: Call, promoCode?: string | null): FundOffer | undefined {
  const offer = fundOffersFor(books).find(({ code }) => code === promoCode);
  // A code that matches no open offer stops the order, so he doesn't pay the full fee unawares.
  // Without a code there is simply no offer.
  if (promoCode && !offer) throw new Refusal('OFFER_OVER', 'This offer is over.');
  return offer;
}

/**
 * The common form into which the differently named fields of purchases and plans are brought, so
 * that partsOf can serve both.
 */
interface Half {
  readonly accountId?: string;
  readonly text?: string;
  readonly cashId?: string;
}

/** What one half of an order buys of each fund. */
function partsOf(
  call: ServiceCall,
  mix: Mix,
  { accountId, text: typed, cashId }: Half,
  offer?: FundOffer,
): readonly Purchase[] {
  // This comes before the accounts are looked up, so a half that isn't ordered needs no account
  // ids.
  if (!typed) return [];
  const { currency } = termsOf(mix);
  const account = oneOf(call.customer.books.accounts('investment'), accountId);
  const amount = amountOf(typed, currency);
  // He can pay only from an account that payersFor would also show for this currency.
  const cash = oneOf(payersFor(call, currency), cashId);
  // The range applies to the whole half, before it is shared out. If an offer runs from 1000 to
  // 5000, then 6000 in two equal parts gets no discount, although each part is 3000. Both ends of
  // the range still count.
  const isOffered = offer?.currency === currency && amount.gte(offer.minimum) && amount.lte(offer.maximum);
  const amounts = shareOut(mix, amount);
  // A rate is set only where the offer beats the fund's own fee. With an offer at 1 and a fund at
  // 0.5, feeRate stays undefined and the fund's fee holds.
  return mix.map(({ fund }, place) => ({
    account,
    fund,
    cash,
    amount: amounts[place] ?? new Big(0),
    feeRate: isOffered && fund.fee.gt(offer.feeRate) ? offer.feeRate : undefined,
  }));
}

/**
 * Without a first day, the plan starts one month from today. Without a last day, endsOn stays
 * undefined and the plan has no end.
 */
const planned = (
  parts: readonly Purchase[],
  { regularSavingsPlanStartDate: first, regularSavingsPlanEndDate: endsOn }: Partial<PlanDays>,
): readonly PlanDraft[] => parts.map((part) => ({ ...part, nextOn: first ?? addMonths(today(), 1), endsOn }));

/**
 * Only the two days are read from it. Partial lets an entry of a portfolio order fit as well.
 */
type PlanDays = v.InferOutput<typeof fundOrder>;

function orderIn(call: ServiceCall): Order {
  const wish = v.parse(fundOrder, call.body);
  // A single fund is treated as a portfolio with one share of 100 percent, so both kinds of order
  // run through partsOf.
  const mix = [{ fund: fundOf(wish.fundCode), percent: 100 }];
  const offer = offerBy(call, wish.promoCode);
  const once = {
    accountId: wish.mutualFundAccountId,
    text: wish.transactionAmount,
    cashId: wish.settlementAccountId,
  };
  const monthly = {
    accountId: wish.regularSavingsPlanAccountId,
    text: wish.regularSavingsPlanAmount,
    cashId: wish.regularSavingsPlanSettlementAccountId,
  };
  // Both halves are built from the same mix, so a place in one list means the same fund in the
  // other. The offer's range is tested for each half by itself.
  return {
    purchases: partsOf(call, mix, once, offer),
    plans: planned(partsOf(call, mix, monthly, offer), wish),
    offer,
  };
}

function portfolioOrderIn(call: ServiceCall): Order {
  const { mutualFundPortfolioOrders: wishes, promoCode } = v.parse(portfolioOrder, call.body);
  const offer = offerBy(call, promoCode);
  // Entries for plans give an empty list here and vanish, and so do purchases in the list of plans
  // below.
  const purchases = wishes.flatMap((one) =>
    one.mutualFundOrderType === 'BUY_AMOUNT'
      ? partsOf(
          call,
          mixIn(one.productListing),
          { accountId: one.accountId, text: one.transactionAmount, cashId: one.settlementAccountId },
          offer,
        )
      : [],
  );
  const plans = wishes.flatMap((one) =>
    one.mutualFundOrderType === 'RSP_AMOUNT'
      ? planned(
          partsOf(
            call,
            mixIn(one.productListing),
            {
              accountId: one.accountId,
              text: one.regularSavingsPlanAmount,
              cashId: one.regularSavingsPlanSettlementAccountId,
            },
            offer,
          ),
          one,
        )
      : [],
  );
  // There is one choice for each fund, not for each entry. If a fund is listed twice, the later
  // entry wins, even when it makes no choice.
  const dividends = Object.fromEntries(
    wishes
      .flatMap(({ productListing }) => productListing)
      .map(({ fundCode, dividendInstruction }) => [fundCode, dividendInstruction]),
  );
  return { purchases, plans, offer, dividends };
}

type Fees = NonNullable<Answer<'mutualFund/orderPreprocess'>['fees']>;

function feeView(
  mutualFundfeeType: string,
  parts: readonly Pick<Purchase, 'fund' | 'amount' | 'feeRate'>[],
): Fees {
  // All parts are taken to be in one currency, and the first one tells which. An empty half has no
  // fee line at all.
  const [first] = parts;
  if (!first) return [];
  const money = (amounts: readonly Big[]) => decimalText(sum(amounts), first.fund.currency);
  const amount = sum(parts.map((part) => part.amount));
  // Clearing feeRate gives the fee before the offer, so that it can stand beside the discounted
  // one.
  const full = parts.map((part) => feeOf({ ...part, feeRate: undefined }));
  // The mean of the funds' fees, weighted by amount: 1000 at 1 percent and 3000 at 2 percent give
  // 7000 / 4000 = 1.75. big.js throws when it divides by zero, so the amounts must not add up to
  // nothing.
  const percent = sum(parts.map((part) => part.amount.times(part.fund.fee))).div(amount);
  // As soon as one part has a rate from the offer, the discounted fee is the sum over all parts,
  // including those that pay their normal fee.
  return [
    {
      mutualFundfeeType,
      feePercentage: percent.round(2).toFixed(),
      feeAmount: money(full),
      // Each fee has this, also without an offer.
      discountedFeeAmount: money(parts.some(({ feeRate }) => feeRate) ? parts.map(feeOf) : []),
    },
  ];
}

/**
 * The link between the two steps: price puts an order in, and book gets it back when the customer
 * confirms.
 */
const reviewed = orders<Order>();

/** In digital wealth, investors buy what fits all that they have said of their plans. */
function suitabilityOf({ customer, market }: Call, parts: readonly Pick<Purchase, 'account' | 'fund'>[]) {
  // One failing part is enough for the whole order. A part can fail only in this one segment,
  // outside the money market, and where the relationship has answers on record.
  const hasFailed = (check: (fund: Fund, said: NonNullable<ReturnType<typeof answersGiven>>) => boolean) =>
    parts.some(({ account, fund }) => {
      const said = answersGiven(account.relationship);
      return (
        said !== undefined && customer.segment === 'ZORV_KRQ' && !isMoneyMarket(fund) && check(fund, said)
      );
    });
  const isSooner = hasFailed((_, { choices }) => choices['HORIZON'] === 'YEAR');
  // Foreign means neither one of the currencies that he named nor the market's own.
  const isForeign = hasFailed(
    ({ currency }, { currencies }) => ![...currencies, market.currency].includes(currency),
  );
  return {
    waarrResult: 'PASS',
    tenorResult: isSooner ? 'FAIL' : 'PASS',
    p2pResult: isForeign ? 'FAIL' : 'PASS',
  };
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
) {
  // Compared as objects, not by code. That works because the fund comes from the same order as the
  // parts.
  const part = parts.find((one) => one.fund === fund);
  // This happens for a fund that is bought only by plan, when the purchases are looked at, and the
  // other way round.
  if (!part) return [];
  // The rest of the order is passed along, because what he buys beside this fund counts towards
  // the concentration, too.
  const others = parts.filter((one) => one !== part);
  return concentrationOf(books, fund, part.amount, others).filter(
    ({ category }) => category !== 'PRODUCT_CATEGORY' || part === parts[0],
  );
}

/** The bank looks at larger orders for the money market before it takes them. */
const uncheckedUpTo = 250_000;

/** Changes nothing yet. From where it is paid can still change. */
function price(call: ServiceCall, order: Order) {
  const { books } = call.customer;
  const { purchases, plans, dividends = {} } = order;
  // Must come first: what follows takes for granted that there is at least one part.
  if (purchases.length + plans.length === 0) throw new Refusal('NO_AMOUNT', 'Please enter an amount.');
  // All checks run before the order is put up for review, so a refused one never gets a
  // controlFlowId.
  purchases.forEach(checkAmount);
  for (const plan of plans) checkPlan(books, plan);
  // Funds are listed once. When both halves are filled, the purchases lead, and the plans are
  // matched to them by place.
  const parts = purchases.length ? purchases : plans;
  // What comes together in a year.
  const yearly = plans.map((plan) => ({ ...plan, amount: plan.amount.times(12) }));
  const details = parts.map(({ fund }, place) => {
    // Either can be missing. Its fields then stay undefined, which tells a half that wasn't
    // ordered from an amount of zero.
    const [once, monthly] = [purchases[place]?.amount, plans[place]?.amount];
    return {
      fundCode: fund.code,
      fundName: fund.name,
      transactionAmount: once && decimalText(once, fund.currency),
      unitCount: once && unitsFor(fund, once).toFixed(),
      regularSavingsPlanAmount: monthly && decimalText(monthly, fund.currency),
      dividendInstruction: dividends[fund.code] ?? (fund.distribution === 'INC' ? 'Payout' : 'Reinvest'),
      buyCC: concentrationIn(call, purchases, fund),
      rSPCC: concentrationIn(call, yearly, fund),
    };
  });
  // The limit for the money market is compared in the fund's own currency, and exactly 250,000 is
  // still within it. The horizon flag is set when a plan of somebody who needs his money within a
  // year has no end, or ends more than twelve months from today.
  return {
    details,
    priced: {
      controlFlowId: reviewed.review(call, order),
      orderDate: today(),
      oneTimeOrderPreprocessFlag: purchases.length > 0,
      rspOrderPreprocessFlag: plans.length > 0,
      orderApplicableInNextCycleFlag: purchases.some(({ fund }) => fund.waits),
      sttOrSct: purchases.some(({ fund, amount }) => isMoneyMarket(fund) && amount.gt(uncheckedUpTo)),
      investmentTimeHorizonFlag: plans.some(outlastsHorizon),
      fees: [...feeView('ZORV_COMMISSION', purchases), ...feeView('MONTHLY', plans)],
      ...suitabilityOf(call, parts),
      vcResultCode: vcStatusOf(call.customer),
      scaProductComplexityFlag: false,
    },
  };
}

function preprocess(call: ServiceCall): Answer<'mutualFund/orderPreprocess'> {
  // The single order shows its concentration in one place, so the results are lifted out of the
  // details. A portfolio leaves them with each fund.
  const { details, priced } = price(call, orderIn(call));
  return {
    ...priced,
    concentrationCheckResult: {
      buyCC: details.flatMap(({ buyCC }) => buyCC),
      rSPCC: details.flatMap(({ rSPCC }) => rSPCC),
    },
  };
}

/**
 * One code is translated into the name that the answer uses, and the others pass unchanged.
 */
const codeOf = ({ code }: Refusal): string =>
  code === 'INSUFFICIENT_FUNDS' ? 'accountsWithInsufficientFunds' : code;

/** Of an account in the funds' own currency, the customer sees by himself that it has too little. */
function checkExchanged({ customer: { books } }: Call, { purchases }: Order): void {
  try {
    // Plans are left out, as only what is paid at once needs the money now.
    checkCash(
      books,
      purchases.filter(({ cash, fund }) => cash.currency !== fund.currency),
    );
  } catch (why) {
    // The message stays and only the code changes. Errors of another kind go on as they are.
    throw why instanceof Refusal ? new Refusal(codeOf(why), why.message) : why;
  }
}

function feeUpfront(call: ServiceCall): Answer<'mutualFund/feeUpfront'> {
  const order = portfolioOrderIn(call);
  // Before pricing, so that an order without enough money to exchange isn't put up for review.
  checkExchanged(call, order);
  const { details, priced } = price(call, order);
  return { ...priced, portfolioDetails: [{ mutualFundOrderDetails: details }] };
}

/** Each half stands by itself: where one is refused, the other is booked all the same. */
function attempt<Booked>(book: () => readonly Booked[]): readonly Booked[] | Refusal {
  try {
    return book();
  } catch (why) {
    // Only a refusal becomes a result. Any other error is thrown on, or a fault in the program
    // would look like a half that the bank declined.
    if (why instanceof Refusal) return why;
    throw why;
  }
}

/**
 * A refused half counts as nothing booked, so the code below needs only lengths and places.
 */
const bookedOf = <Booked>(half: readonly Booked[] | Refusal) => (half instanceof Refusal ? [] : half);

/** People have all kinds of names, with an apostrophe or in letters of their own. */
const confirmation = v.object({ emailAddress: v.optional(v.pipe(v.string(), v.regex(/^.+@[^\s@]+$/))) });

/** @param codeFor how the bank says that it has booked nothing. */
const book = (call: ServiceCall, codeFor: (refusal: Refusal) => string) =>
  reviewed.confirm(call, ({ purchases, plans, offer }) => {
    const { customer } = call;
    const { books, contact } = customer;
    // Read before anything is booked, so an address that doesn't fit ends the call with the books
    // unchanged. Without one, the address in his profile is used.
    const { emailAddress = contact.email } = v.parse(confirmation, call.body);
    // Purchases go first, so a plan is started after the money for them has been dealt with.
    const halves = [
      attempt(() => buyFunds(books, purchases)),
      attempt(() => startPlans(books, plans)),
    ] as const;
    const [bought, started] = [bookedOf(halves[0]), bookedOf(halves[1])];
    const refused = halves.find((half) => half instanceof Refusal);
    // An error is thrown only if nothing at all was booked. When both halves are refused, he is
    // told the reason for the purchases, since find takes the first.
    if (refused && bought.length + started.length === 0) throw new Refusal(codeFor(refused), refused.message);
    // A half is booked as a whole or not at all, so a single booking in it stands for all its
    // parts.
    const booked = [...(bought.length ? purchases : []), ...(started.length ? plans : [])];
    // The offer is used up only if a booked part had its rate. If the discounted purchase is
    // refused and a plan at the normal fee is booked, the offer stays open.
    if (offer && booked.some(({ feeRate }) => feeRate)) useOffer(books, offer);
    dealLater(customer);
    writeTo(customer, emailAddress, 'FUND_ORDER');
    // References are matched to funds by place. Those of a refused half are undefined, and the
    // flags in taken tell the two halves apart.
    return {
      orders: (purchases.length ? purchases : plans).map((_, place) => {
        const plan = started[place];
        return {
          oneTimeOrderReferenceId: bought[place]?.reference,
          rspOrderReferenceId: plan && planReference(plan),
        };
      }),
      taken: {
        oneTimeOrderConfirmationFlag: bought.length > 0,
        rspOrderConfirmationFlag: started.length > 0,
      },
    };
  });

function confirm(call: ServiceCall): Answer<'mutualFund/orderConfirm'> {
  // A single order has one fund, so its only entry is laid flat into the answer.
  const {
    orders: [order],
    taken,
  } = book(call, codeOf);
  return { ...order, ...taken };
}

function confirmPortfolio(call: ServiceCall): Answer<'mutualFund/portfolioOrderConfirm'> {
  // Whatever the reason, a portfolio that fails altogether carries this one code. The message
  // still says why.
  const { orders: list, taken } = book(call, () => 'mutualFundOrderFailed');
  return { mutualFundPortfolioOrderList: list, mutualFundPortfolioOrderStatus: taken };
}

/**
 * Consent may be left out, but a false is refused by the parse.
 */
const opening = v.object({
  relationshipId: v.string(),
  mutualFundAccountType: v.picklist(fundAccountKinds),
  account: v.array(v.object({ accountId: v.string() })),
  consentGivenFlag: v.optional(v.literal(true)),
  accountIndicator: v.optional(v.picklist(fundIndicators)),
});

function openAccount(call: ServiceCall): Answer<'mutualFund/mutualFundAccountOpen'> {
  const { customer, market, body } = call;
  // Comes before the parse, so a child gets this answer whatever the call contains. The text is
  // declared further down, which works because it is read only when a call comes in.
  if (customer.childhood) throw new Refusal('TOO_YOUNG', onlyAdults);
  const wish = v.parse(opening, body);
  const { relationshipId, mutualFundAccountType: kind, account: chosen, accountIndicator: indicator } = wish;
  const { books } = customer;
  const relationship = books.relationship(relationshipId);
  // The ids are looked up in the same list that the eligibility service shows.
  const linked = chosen.map(({ accountId }) => oneOf(payingAccounts(call), accountId));
  // A missing indicator counts like one that isn't offshore. In a market with SGD, somebody who
  // names no indicator and picks only an account in USD is refused with NO_LOCAL_ACCOUNT.
  const needsOwnCurrency = indicator !== 'OFFSHORE' && countryOf(market) !== 'HK';
  if (needsOwnCurrency && !linked.some(({ currency }) => currency === market.currency))
    throw new Refusal('NO_LOCAL_ACCOUNT', `Please choose an account in ${market.currency}, too.`);
  const opened = openFundAccount(books, { relationship, kind, currency: market.currency, linked });
  // Written into the entry that is remembered for this account, from which investorsOf reads it.
  // Without a choice, the default OFFSHORE stays.
  if (indicator) heldIn(opened).indicator = indicator;
  return { accountId: opened.id, displayAccountNumber: masked(opened) };
}

/** What a customer should read before he opens a fund account, or takes an offer. */
const papers = {
  'Terms for fund accounts': [
    'A fund account holds the units of funds that you buy through us. It costs nothing to open.',
    'We buy and sell for you at the price of the fund’s next dealing day.',
    'You can close the account once you have sold all that it holds.',
  ],
  'Terms for fund orders': [
    'An order is binding once we have confirmed it.',
    'What we can’t buy at the next price is bought at the one after it.',
  ],
  'Agreement on fund accounts': [
    'We hold the units of your funds apart from what belongs to the bank.',
    'Either of us can end the agreement with a month’s notice.',
  ],
  'How we advise on funds': [
    'We recommend funds that suit your risk profile, and say so in writing.',
    'Fund houses pay us a part of their fee. The fact sheet of each fund says how much.',
  ],
  'Terms of the offer': [
    'You pay a lower fee for one order: at once, or for the first twelve payments of a savings plan.',
    'What you invest has to lie in the range that we show with the offer.',
  ],
  'Important notice': [
    'What a fund is worth can fall as well as rise. You may get back less than you have invested.',
    'Funds are no deposits, and no deposit insurance covers them.',
  ],
  'When we deal in funds': [
    'Orders that reach us by three in the afternoon count for the same day, and later ones for the next.',
    'Some funds are dealt in on certain days only. Until then, your order waits.',
  ],
  'Fees and charges': [
    'You pay a fee when you buy, and none when you sell.',
    'What a fund costs each year is taken from its price already.',
  ],
};

/** Everybody else has a relationship that can hold them. */
const onlyAdults = 'Only adults can invest in funds.';

/** Customers buy funds, at once or month by month. */
export const fundOrders: Answers = {
  ways: [{ group: 'Wealth', label: 'Buy a fund', key: 'MUTUALFUND', shows: 'Buy a fund' }],
  rules: {
    texts: {
      mutualfund: {
        MutualFund: { relationship: { Txt_None: onlyAdults } },
        MutualFundKrq: { relationship: { Txt_None: onlyAdults } },
      },
      mutualfundv2: { MutualFundBuy: { Txt_Nobody: onlyAdults } },
      'mutual-fund-search-krq': {
        'mutual-fund-search-krq': { FundSearchCoffrelSearch200Component: { Txt_Nobody: onlyAdults } },
      },
    },
    functionsEligible: {
      mutualFund: {
        isRspAcctSupported: true,
        individualRspTxnSupported: true,
        ifSupportConcentrationCheck: true,
        marginCallOnFund: true,
      },
    },
  },
  markets: {
    HK: {
      functionsEligible: {
        mutualFund: { showXQBConcentrationCheckScreen: true, linkAllCurrenciesEnabled: true },
      },
      texts: {
        mutualfundportfolio: {
          MutualFundPortfolio: {
            eMFPorfolioTrade_300_krq: {
              Txt_OneTimeTrade_DefaultFee: 'Subscription fee:',
              Txt_OneTimeTrade_DefaultFeeValue: '0.00',
              Txt_OneTimeTrade_CalculatedFee: 'Subscription fee:',
            },
          },
        },
      },
    },
    SG: {
      functionsEligible: { mutualFund: { hideDocumentation: true, enableRemoteChannelValidation: true } },
    },
    TH: {
      functionsEligible: {
        mutualFund: { isFundIndicatorSupported: true, isRspAcctSupported: false, separateBuyRSP: true },
      },
    },
  },
  services: {
    'mutualFund/getRelationshipsAndAccounts': (call) => ({
      mutualFundAccountRelationship: investorsOf(call),
    }),
    'mutualFund/checkInvestmentEligibility': checkEligibility,
    'mutualFund/inquiryMutualFundsEligibility': checkFundAccount,
    'mutualFund/getSettlementAccoutsList': (call) => ({
      settlementAccount: payersFor(call, call.query.get('fundCurrencyCode') ?? '').map((account) =>
        settlementView(call, account),
      ),
    }),
    'mutualFund/orderPreprocess': preprocess,
    'mutualFund/orderConfirm': protect('authentication/mutualFund', confirm),
    'mutualFund/feeUpfront': feeUpfront,
    'mutualFund/portfolioOrderConfirm': protect('authentication/mutualFund', confirmPortfolio),
    'mutualFund/mutualFundAccountOpenEligibility': (call) => ({
      accounts: payingAccounts(call).map((account) => ({
        ...settlementView(call, account),
        productCode: account.kind === 'savings' ? 'HYSA' : 'CURRENT',
      })),
    }),
    'mutualFund/mutualFundAccountOpen': protect('authentication/mutualFundAccount', openAccount),
  },
  documents: Object.fromEntries(
    Object.entries(papers).map(([title, lines]) => [
      `/fund-documents/${title.toLowerCase().replaceAll(' ', '-')}.pdf`,
      () => pdfOf(title, lines),
    ]),
  ),
};
