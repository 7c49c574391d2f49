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
  SettlementAccount,
} from '#domains/wealth/shared/fund-records';
import type { Answers, Call, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import { oneOf, payingAccounts } from '#stand-ins/bank/books/cash-accounts';
import {
  buyFunds,
  checkPlan,
  checkPurchase,
  concentrationOf,
  fundAccountKinds,
  fundAccountsOf,
  isLinked,
  openFundAccount,
  type PlanDraft,
  type Purchase,
  startPlan,
} from '#stand-ins/bank/books/fund-orders';
import { feeOf, type Fund, fundOf } from '#stand-ins/bank/books/funds';
import { vcStatusOf } from '#stand-ins/bank/books/investor-status';
import type { Account, Relationship } from '#stand-ins/bank/books/records';
import { orders } from '#stand-ins/bank/orders';
import { masked } from '#stand-ins/bank/profile';
import { pdfOf } from '#stand-ins/bank/pdf';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

const accountOf = (account: Account) => ({
  accountId: account.id,
  accountName: account.name,
  displayAccountNumber: masked(account),
});

const describeRelationship =
  ({ customer: { books } }: Call) =>
  (relationship: Relationship): FundRelationship => {
    const { id, title, isJoint, riskProfile, knowledge } = relationship;
    return {
      relationshipId: id,
      relationshipTitle: title,
      isJoint,
      ...(riskProfile && riskProfile.expiresOn >= today() && { riskRating: String(riskProfile.rating) }),
      knowsFunds: knowledge.includes('fund'),
      mfAccount: fundAccountsOf(books, relationship).map(accountOf),
      rspAccount: fundAccountsOf(books, relationship, true).map(accountOf),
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
    .filter((account) => [currency, call.market.currency].includes(account.currency))
    .toSorted((one, other) => rank(other) - rank(one));
}

const settlementView = ({ customer: { books } }: Call, account: Account): SettlementAccount => ({
  ...accountOf(account),
  currencyCode: account.currency,
  availableBalance: decimalText(books.available(account), account.currency) as Decimal,
});

interface Order {
  readonly purchase?: Purchase;
  readonly plan?: PlanDraft;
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
});

function orderIn(call: ServiceCall): Order & { readonly fund: Fund } {
  const wish = v.parse(sent, call.body);
  const account = oneOf(call.customer.books.accounts('investment'), wish.accountId);
  const fund = fundOf(wish.fundCode);
  const cashOf = (id?: string) => oneOf(settlementAccounts(call, fund.currency), id);
  const { transactionAmount: once, regularSavingsPlanAmount: monthly } = wish;
  if (!once && !monthly) throw new Refusal('NO_AMOUNT', 'Please enter an amount.');
  return {
    fund,
    ...(once && {
      purchase: {
        account,
        fund,
        amount: amountOf(once, fund.currency),
        cash: cashOf(wish.settlementAccountId),
      },
    }),
    ...(monthly && {
      plan: {
        account,
        fund,
        amount: amountOf(monthly, fund.currency),
        cash: cashOf(wish.regularSavingsPlanSettlementAccountId),
        nextOn: wish.regularSavingsPlanStartDate ?? addMonths(today(), 1),
        endsOn: wish.regularSavingsPlanEndDate,
      },
    }),
  };
}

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

function preprocess(call: ServiceCall): ReviewedPurchase {
  const { books } = call.customer;
  const { fund, ...order } = orderIn(call);
  const { purchase, plan } = order;
  if (purchase) checkPurchase(books, purchase);
  if (plan) checkPlan(books, plan);
  const concentration = (amount?: Big) => (amount ? concentrationOf(books, fund, amount) : []);
  return {
    controlFlowId: reviewed.review(call, order),
    orderDate: today(),
    orderApplicableInNextCycleFlag: fund.waits === true && purchase !== undefined,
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

const confirm = (call: ServiceCall): BoughtFunds =>
  reviewed.confirm(call, ({ purchase, plan }) => {
    const { books } = call.customer;
    if (plan) checkPlan(books, plan);
    const [bought] = purchase ? buyFunds(books, [purchase]) : [];
    return {
      oneTimeOrderReferenceId: bought?.reference,
      rspOrderReferenceId: plan && startPlan(books, plan).id,
    };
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
  return accountOf(openFundAccount(books, { relationship, kind, currency: market.currency, linked }));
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
