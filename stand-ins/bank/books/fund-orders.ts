/** What customers have ordered of investment funds, at once or month by month. What they hold stands in their books. */
import Big from 'big.js';
import { addMonths, type Day, today } from '#base/days';
import { Refusal } from '../refusal';
import { remember, untilNextVisit } from '../sessions';
import { decimalText, rounded, sum } from './amounts';
import { type Books, notYours, referenceFrom } from './books';
import { type Concentration, concentrationIn } from './concentration';
import type { Customer } from './customers';
import { costOf, feeOf, type Fund, funds, planName } from './funds';
import { fromFirstDay } from './first-day';
import { removePlan } from './planned';
import { exchange, priceOf } from './prices';
import type { Account, Relationship } from './records';
import { isNeededForLoan } from './securities-credit';
import { ratingOf } from './suitability';

/** Which accounts a new investor opens: for single orders, for savings plans, or for both. */
export const fundAccountKinds = ['MUTUAL_FUND', 'REGULAR_SAVINGS_PLAN', 'MF_AND_RSP'] as const;
type FundAccountKind = (typeof fundAccountKinds)[number];

/** With a partner, customers have to ask for savings plans first. */
const plansAllowed = remember(({ relationship }: Account) => ({ allowed: !relationship.isJoint }));

/** Those that hold funds; savings plans need one that is open for them. */
export const fundAccountsOf = (books: Books, relationship: Relationship, forPlans = false) =>
  books
    .accounts('investment')
    .filter(
      (account) => account.relationship === relationship && (!forPlans || plansAllowed(account).allowed),
    );

/** By fund account, what the customer wants to pay from. */
const links = remember((): Set<Account> => new Set());

/** It is the first to be proposed when he pays for a fund. */
export const isLinked = (books: Books, account: Account): boolean =>
  books.accounts('investment').some((one) => links(one).has(account));

interface Opening {
  readonly relationship: Relationship;
  readonly kind: FundAccountKind;
  readonly currency: string;
  readonly linked: readonly Account[];
  /** It also holds bonds. */
  readonly name?: string;
}

export function openFundAccount(books: Books, opening: Opening): Account {
  const { relationship, kind, currency, linked, name = 'Fund Account' } = opening;
  const [known] = fundAccountsOf(books, relationship);
  const account =
    known ?? books.openAccount({ kind: 'investment', name, currency, relationship, settlement: {} });
  if (kind !== 'MUTUAL_FUND') plansAllowed(account).allowed = true;
  else if (!known) plansAllowed(account).allowed = false;
  for (const one of linked) links(account).add(one);
  return account;
}

/** Refuses who doesn't know what he would buy, and what is too risky for him. */
function checkInvestor(relationship: Relationship, fund: Fund): void {
  const rating = ratingOf(relationship);
  if (!relationship.knowledge.includes('fund'))
    throw new Refusal('NO_KNOWLEDGE', 'Please tell us first what you know of funds.');
  if (fund.risk > rating) throw new Refusal('TOO_RISKY', 'This fund is riskier than your profile allows.');
}

/** "PENDING": it waits for the fund's next dealing day. */
type FundOrderStatus = 'PENDING' | 'EXECUTED' | 'CANCELLED';

export interface FundOrder {
  readonly reference: string;
  readonly date: Day;
  readonly account: Account;
  readonly fund: Fund;
  readonly side: 'BUY' | 'SELL';
  readonly units: Big;
  /** In the fund's currency, without the fee. */
  readonly amount: Big;
  readonly fee: Big;
  /** Pays, or gets the proceeds. */
  readonly cash: Account;
  status: FundOrderStatus;
}

export interface SavingsPlan {
  readonly id: string;
  readonly account: Account;
  readonly fund: Fund;
  /** Each month, in the fund's currency. */
  amount: Big;
  cash: Account;
  nextOn: Day;
  /** Without it, until the customer stops it. */
  endsOn?: Day;
  /** Percent, where an offer has made the next payments cheaper. */
  readonly feeRate?: Big;
}

/** What was bought before the books begin shows as one order for each fund. */
const known = remember((books: Books): FundOrder[] =>
  books.accounts('investment').flatMap((account) =>
    books.holdings(account).flatMap(({ code, quantity }) => {
      const fund = funds.find((one) => one.code === code);
      const [cash = account] = books.accounts('current');
      if (!fund) return [];
      return {
        reference: `F${code}${account.number}`,
        date: fromFirstDay(-90),
        account,
        fund,
        side: 'BUY',
        units: quantity,
        amount: books.cost(account, code),
        fee: new Big(0),
        cash,
        status: 'EXECUTED',
      };
    }),
  ),
);

/** Those from before the books begin are found by their next payment. */
const plans = remember((books: Books): SavingsPlan[] =>
  books.scheduled.flatMap(({ id, description, from: cash, date: nextOn }) => {
    const fund = funds.find((one) => planName(one) === description);
    const [account] = books.accounts('investment');
    return fund && account && typeof cash !== 'string'
      ? { id, account, fund, cash, nextOn, amount: fund.monthlyMinimum }
      : [];
  }),
);

/** The latest first. Savings plans can have bought one after another while the customer was away. */
export const fundOrdersIn = (books: Books, account: Account): readonly FundOrder[] =>
  known(books)
    .filter((order) => order.account === account)
    .toSorted((one, other) => other.date.localeCompare(one.date));

/** Whoever deletes its next payment ends the plan, too. */
const plansGoingOn = (books: Books): readonly SavingsPlan[] =>
  plans(books).filter((plan) => books.scheduled.some(({ id }) => id === plan.id));

export const plansIn = (books: Books, account: Account): readonly SavingsPlan[] =>
  plansGoingOn(books).filter((plan) => plan.account === account);

export interface Purchase extends Pick<FundOrder, 'account' | 'fund' | 'amount' | 'cash'> {
  /** Percent, where an offer has made it less than the fund's own. */
  readonly feeRate?: Big;
}

export const unitsFor = ({ price }: Fund, amount: Big) => amount.div(price).round(4);

const inCash = ({ fund, cash }: Pick<FundOrder, 'fund' | 'cash'>, amount: Big) =>
  exchange(amount, fund.currency, cash.currency);

function checkAccount({ status }: Account): void {
  if (status !== 'active')
    throw new Refusal('NO_ORDERS', 'This fund account takes no orders at present. Please call us.');
}

/** Whether he may buy it, from wherever he pays. */
export function checkAmount({ account, fund, amount }: Pick<Purchase, 'account' | 'fund' | 'amount'>): void {
  checkInvestor(account.relationship, fund);
  checkAccount(account);
  if (amount.lt(fund.minimum)) throw tooLittle(fund, fund.minimum);
  if (amount.gt(fund.maximum))
    throw new Refusal('TOO_MUCH', 'For so much, please talk to your relationship manager.');
}

function checkPurchase(books: Books, purchase: Purchase): void {
  checkAmount(purchase);
  books.checkFunds(purchase.cash, costOf(purchase, purchase.cash));
}

const tooLittle = ({ currency }: Fund, minimum: Big) =>
  new Refusal('TOO_LITTLE', `You can invest ${currency} ${decimalText(minimum, currency)} or more.`);

/** Refuses what the accounts that pay can't cover. */
export function checkCash(books: Books, purchases: readonly Purchase[]): void {
  for (const cash of new Set(purchases.map((one) => one.cash)))
    books.checkFunds(cash, sum(purchases.filter((one) => one.cash === cash).map((one) => costOf(one, cash))));
}

/** Refuses the whole of it, or buys all. */
export function buyFunds(books: Books, purchases: readonly Purchase[]): readonly FundOrder[] {
  // Read first: what was bought before shows by what he holds.
  known(books);
  for (const purchase of purchases) checkPurchase(books, purchase);
  checkCash(books, purchases);
  return purchases.map((purchase) => buyFund(books, purchase));
}

function buyFund(books: Books, purchase: Purchase): FundOrder {
  const { account, fund, amount, cash } = purchase;
  const [units, fee] = [unitsFor(fund, amount), feeOf(purchase)];
  const order = { account, fund, amount, cash, units, fee, side: 'BUY' } as const;
  if (!fund.waits) return note(books, { ...order, reference: deal(books, order), status: 'EXECUTED' });
  const kept = keep(books, order);
  const { reference, date } = kept;
  cash.ordered.set(reference, { name: fund.name, date, amount: costOf(purchase, cash) });
  return kept;
}

/** As an adviser has proposed it, who has seen whether the fund suits him: without a fee, and at once. */
export function buyAdvisedFund(
  books: Books,
  purchase: Pick<FundOrder, 'account' | 'fund' | 'units' | 'cash'>,
): void {
  // Read first: what was bought before shows by what he holds.
  known(books);
  const amount = rounded(purchase.fund.price.times(purchase.units), purchase.fund.currency);
  const order = { ...purchase, amount, fee: new Big(0), side: 'BUY' } as const;
  note(books, { ...order, reference: deal(books, order), status: 'EXECUTED' });
}

type Deal = Omit<FundOrder, 'reference' | 'date' | 'status'>;

/** Gives the reference of the payment. */
function deal(books: Books, order: Deal, date?: Day): string {
  const { side, account, fund, units, amount, fee, cash } = order;
  const isPaidOut = side === 'SELL' && cash !== account;
  const paid = inCash(order, amount);
  const reference = books.trade({
    side: side === 'BUY' ? 'buy' : 'sell',
    code: fund.code,
    quantity: units,
    account,
    cash,
    amount: isPaidOut ? undefined : paid,
    date,
  });
  if (fee.gt(0))
    books.post({
      // Exchanged together, as the customer has seen it before: each by itself can round to a cent more.
      from: cash,
      to: 'Quenlo',
      amount: inCash(order, amount.plus(fee)).minus(paid),
      isCharge: true,
      description: `Fee for ${fund.name}`,
      date,
    });
  return reference;
}

/** Until the fund's next dealing day. */
const keep = (books: Books, order: Deal): FundOrder =>
  note(books, { ...order, reference: referenceFrom('F', books.newId()), status: 'PENDING' });

/** By the time that he signs on again, the dealing day has come. */
export const dealLater = (customer: Customer): void =>
  void untilNextVisit(customer).push(() => dealWaiting(customer.books));

/** What can't be carried out any more is cancelled. */
export function dealWaiting(books: Books): void {
  const waiting = known(books).filter(({ status }) => status === 'PENDING');
  for (const order of waiting.toReversed()) {
    order.cash.ordered.delete(order.reference);
    try {
      deal(books, order);
      order.status = 'EXECUTED';
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      order.status = 'CANCELLED';
    }
  }
}

function note(books: Books, order: Omit<FundOrder, 'date'>, date = today()): FundOrder {
  const noted = { ...order, date };
  known(books).unshift(noted);
  return noted;
}

/** What he can still sell: not what waits to be sold. */
export function sellableUnits(books: Books, account: Account, { code }: Fund): Big {
  const waiting = fundOrdersIn(books, account).filter(
    ({ fund, side, status }) => fund.code === code && side === 'SELL' && status === 'PENDING',
  );
  return books.held(account, code).minus(sum(waiting.map(({ units }) => units)));
}

export type Sale = Pick<FundOrder, 'account' | 'fund' | 'units' | 'cash'>;

/** All of it can be sold, however little it is. */
export function checkSale(books: Books, { account, fund, units }: Sale): void {
  checkAccount(account);
  const sellable = sellableUnits(books, account, fund);
  if (units.gt(sellable)) throw new Refusal('NOT_HELD', 'You hold less than you want to sell.');
  if (units.lt(fund.minimumUnits) && !units.eq(sellable))
    throw new Refusal('TOO_FEW_UNITS', `Please sell ${fund.minimumUnits.toFixed()} units or more.`);
}

/** It waits for what a fund is about to pay back. */
export const getsFundSale = (books: Books, cash: Account): boolean =>
  known(books).some((one) => one.cash === cash && one.side === 'SELL' && one.status === 'PENDING');

export const saleWaits = ({ fund, units }: Sale): boolean =>
  fund.waits === true ||
  (fund.paidAtOnce !== undefined && rounded(fund.price.times(units), fund.currency).gt(fund.paidAtOnce));

export function sellFund(books: Books, sale: Sale): FundOrder {
  checkSale(books, sale);
  const { account, fund, units, cash } = sale;
  const amount = rounded(fund.price.times(units), fund.currency);
  const order = { account, fund, units, cash, amount, fee: new Big(0), side: 'SELL' } as const;
  if (saleWaits(sale)) return keep(books, order);
  return note(books, { ...order, reference: deal(books, order), status: 'EXECUTED' });
}

/** After the sale, there would be too little behind what the bank has lent. */
export const erodesMargin = (
  books: Books,
  { account, fund, units }: Pick<Sale, 'account' | 'units'> & { readonly fund: Pick<Fund, 'code'> },
): boolean => isNeededForLoan(books, account, priceOf(fund.code, units, account.currency));

export interface FundSwitch extends Omit<Sale, 'cash'> {
  /** Gets what the units are worth. */
  readonly target: Fund;
}

/** Those of the same house, in the same currency: the money need not leave it. */
export const switchTargets = (fund: Fund): readonly Fund[] =>
  funds.filter((one) => one !== fund && one.house === fund.house && one.currency === fund.currency);

/** What the customer gets, without a fee. */
export const switchedUnits = ({ fund, units, target }: FundSwitch): Big =>
  unitsFor(target, fund.price.times(units));

export const switchWaits = ({ fund, target }: FundSwitch): boolean =>
  fund.waits === true || target.waits === true;

export function checkSwitch(books: Books, wish: FundSwitch): void {
  const { account, fund, target } = wish;
  if (!switchTargets(fund).includes(target))
    throw new Refusal('NO_SWITCH', 'You can switch within a fund house only.');
  checkInvestor(account.relationship, target);
  checkSale(books, { ...wish, cash: account });
}

/** A sale and a purchase, which the account settles with itself. Gives the reference of the purchase. */
export function switchFund(books: Books, wish: FundSwitch): string {
  checkSwitch(books, wish);
  const { account, fund, units, target } = wish;
  const amount = rounded(fund.price.times(units), fund.currency);
  const common = { account, cash: account, amount, fee: new Big(0) };
  const carryOut = (half: Pick<FundOrder, 'side' | 'fund' | 'units'>): FundOrder => {
    const order = { ...common, ...half };
    if (switchWaits(wish)) return keep(books, order);
    return note(books, { ...order, reference: deal(books, order), status: 'EXECUTED' });
  };
  carryOut({ side: 'SELL', fund, units });
  return carryOut({ side: 'BUY', fund: target, units: switchedUnits(wish) }).reference;
}

export type PlanDraft = Omit<SavingsPlan, 'id'>;

export function checkPlan(books: Books, { account, fund, amount, nextOn, endsOn }: PlanDraft): void {
  checkInvestor(account.relationship, fund);
  if (!fundAccountsOf(books, account.relationship, true).includes(account))
    throw new Refusal('NO_PLAN_ACCOUNT', 'This account is not open for savings plans.');
  if (amount.lt(fund.monthlyMinimum)) throw tooLittle(fund, fund.monthlyMinimum);
  if (nextOn <= today() || (endsOn && endsOn < nextOn))
    throw new Refusal('BAD_DATE', 'Please choose a later day.');
}

/** Refuses the whole of it, or starts all. */
export function startPlans(books: Books, drafts: readonly PlanDraft[]): readonly SavingsPlan[] {
  for (const draft of drafts) checkPlan(books, draft);
  return drafts.map((draft) => startPlan(books, draft));
}

/** It buys for the first time on its first day. Until then the payment is planned. */
export function startPlan(books: Books, draft: PlanDraft): SavingsPlan {
  checkPlan(books, draft);
  // Read first: earlier ones are found among the payments that are planned.
  const started = plans(books);
  const plan: SavingsPlan = { ...draft, id: books.newId() };
  started.unshift(plan);
  schedule(books, plan);
  return plan;
}

/** Buys what a savings plan buys each month, or refuses it. False where the payment is of no plan. */
export function buyByPlan(books: Books, { id }: Pick<SavingsPlan, 'id'>, day: Day): boolean {
  const plan = plans(books).find((one) => one.id === id);
  if (!plan) return false;
  known(books);
  // Its next payment is planned by now, unless this was the last.
  plan.nextOn = books.scheduled.find((one) => one.id === id)?.date ?? day;
  const { account, fund, amount, cash } = plan;
  const units = unitsFor(fund, amount);
  const order = { account, fund, amount, cash, units, fee: feeOf(plan), side: 'BUY' } as const;
  try {
    note(books, { ...order, reference: deal(books, order, day), status: 'EXECUTED' }, day);
  } catch (error) {
    note(books, { ...order, reference: referenceFrom('F', books.newId()), status: 'CANCELLED' }, day);
    throw error;
  }
  return true;
}

/** As the customer reads it. */
export const planReference = ({ id }: SavingsPlan): string => referenceFrom('P', id);

export function planWith(books: Books, reference: unknown): SavingsPlan {
  const plan = plansGoingOn(books).find((one) => planReference(one) === reference);
  if (!plan) throw notYours();
  return plan;
}

type PlanChange = Partial<Pick<SavingsPlan, 'amount' | 'cash' | 'nextOn' | 'endsOn'>>;

export function changePlan(books: Books, plan: SavingsPlan, change: PlanChange): void {
  checkPlan(books, { ...plan, ...change });
  Object.assign(plan, change);
  schedule(books, plan);
}

export function cancelFundPlan(books: Books, { id }: SavingsPlan): void {
  const planned = books.scheduled.find((one) => one.id === id);
  if (planned) removePlan(books, planned);
}

function schedule(books: Books, plan: SavingsPlan): void {
  cancelFundPlan(books, plan);
  const { id, fund, cash: from, nextOn: date, endsOn } = plan;
  const times = endsOn ? monthsUntil(date, endsOn) : undefined;
  books.scheduled.push({
    id,
    from,
    date,
    times,
    repeats: 'monthly',
    isOfService: true,
    to: fund.name,
    amount: costOf(plan, from),
    description: planName(fund),
  });
}

/** How often it buys, the first time included. */
const monthsUntil = (first: Day, last: Day): number => {
  let count = 1;
  while (addMonths(first, count) <= last) count++;
  return count;
};

/**
 * Where so much of a fund would make up too great a part of what the customer has at the bank.
 * @param others are bought with it, in the same currency.
 */
export const concentrationOf = (
  books: Books,
  fund: Fund,
  amount: Big,
  others: readonly Pick<Purchase, 'fund' | 'amount'>[] = [],
): readonly Concentration[] =>
  concentrationIn(
    books,
    { ...fund, siblings: funds.filter(({ house }) => house === fund.house).map(({ code }) => code) },
    amount,
    others.map((one) => ({ code: one.fund.code, worth: one.amount })),
  );
