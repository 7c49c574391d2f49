/** What is paid back in equal parts: purchases that were converted, loans on a card, and purchases to pay later. */
import Big from 'big.js';
import { addMonths, type Day, today } from '#base/days';
import type { Market } from '../markets';
import { Refusal } from '../refusal';
import { amountOf, atLeastNothing, rounded, smallest, sum } from './amounts';
import { type Books, isInUse, type Party } from './books';
import { isInDispute } from './disputes';
import type { Account, InstalmentPlan, Posting } from './records';

/** Percent a year, by the number of months. */
const rates = {
  /** For purchases at the bank's partners. */
  partner: { 3: '0', 6: '0' },
  purchase: { 3: '9.6', 6: '12', 12: '14.4', 24: '16.8' },
  loan: { 12: '15.6', 24: '16.8', 36: '18', 48: '19.2' },
  /** For debts that customers bring from other banks. */
  balanceTransfer: { 12: '8.4', 24: '9.6', 36: '10.8' },
  personalLoan: { 12: '9.6', 24: '10.8', 36: '12', 48: '13.2', 60: '14.4' },
  payLater: { 3: '0', 6: '0', 12: '0' },
};

export type PlanKind = keyof typeof rates;

export interface Instalment {
  readonly dueOn: Day;
  readonly amount: Big;
  /** What of it is interest. */
  readonly interest: Big;
  /** Still to be paid back after it. */
  readonly left: Big;
}

type Terms = Pick<InstalmentPlan, 'card' | 'amount' | 'months' | 'rate' | 'bookedOn'>;

/** What pays an amount back in equal parts, one a month, with the interest on what is still owed. */
export function equalPart({ amount, months, rate }: Pick<Terms, 'amount' | 'months' | 'rate'>): Big {
  const monthly = new Big(rate).div(1200);
  const growth = monthly.plus(1).pow(months);
  return monthly.eq(0) ? amount.div(months) : amount.times(monthly).times(growth).div(growth.minus(1));
}

/** They are equal but for the last, which takes what rounding has left over. */
export function scheduleOf({ card, amount, months, rate, bookedOn }: Terms): readonly Instalment[] {
  const monthly = new Big(rate).div(1200);
  const equal = rounded(equalPart({ amount, months, rate }), card.currency);
  let left = amount;
  return Array.from({ length: months }, (_, index) => {
    const interest = rounded(left.times(monthly), card.currency);
    const owed = left.plus(interest);
    const paid = index === months - 1 ? owed : equal;
    left = owed.minus(paid);
    return { dueOn: addMonths(bookedOn, index + 1), amount: paid, interest, left };
  });
}

export const isPaidBack = ({ paidBackOn }: InstalmentPlan, day: Day): boolean =>
  paidBackOn !== undefined && paidBackOn <= day;

/** The instalments that come after that day. */
export const instalmentsAfter = (plan: InstalmentPlan, day: Day): readonly Instalment[] =>
  isPaidBack(plan, day) ? [] : scheduleOf(plan).filter(({ dueOn }) => dueOn > day);

/** What of it no instalment up to that day has asked for. */
export const notYetDue = (plan: InstalmentPlan, day: Day): Big =>
  isPaidBack(plan, day)
    ? new Big(0)
    : (scheduleOf(plan).findLast(({ dueOn }) => dueOn <= day)?.left ?? plan.amount);

/** What of it a card's statement of that day leaves for later ones. */
export const leftForLater = (plan: InstalmentPlan, day: Day): Big =>
  plan.bookedOn <= day ? notYetDue(plan, day) : new Big(0);

/** Of all that is owed on the card. Whoever has paid more than was asked for has paid back a part of it. */
export function putOff(books: Books, card: Account, day: Day): Big {
  const settled = books.postings(card).filter(({ date, isPending }) => date <= day && !isPending);
  const owed = atLeastNothing(sum(settled.map(({ amount }) => amount)).neg());
  const later = books.plans.filter((plan) => plan.card === card).map((plan) => leftForLater(plan, day));
  return smallest(sum(later), owed);
}

/** All costs in percent a year: at this rate, what is paid back is worth what was lent. Found by halving. */
export function annualRate(terms: Terms, fee = new Big(0)): string {
  const received = Number(terms.amount.minus(fee));
  const payments = scheduleOf(terms).map(({ amount }) => Number(amount));
  let [low, high] = [0, 1];
  for (let step = 0; step < 40; step++) {
    const monthly = (low + high) / 2;
    const worth = payments.reduce((all, one, month) => all + one / (1 + monthly) ** (month + 1), 0);
    if (worth > received) low = monthly;
    else high = monthly;
  }
  return new Big((1 + low) ** 12 - 1).times(100).toFixed(2);
}

export interface Offer extends Terms {
  readonly instalment: Big;
  readonly interest: Big;
  readonly total: Big;
}

/** The shortest first. */
export const offersFor = (
  kind: PlanKind,
  card: Account,
  amount: Big,
  bookedOn: Day = today(),
): readonly Offer[] =>
  Object.entries(rates[kind]).map(([months, rate]) => {
    const terms = { card, amount, months: Number(months), rate, bookedOn };
    const schedule = scheduleOf(terms);
    const interest = sum(schedule.map((one) => one.interest));
    return { ...terms, instalment: schedule[0]?.amount ?? amount, interest, total: amount.plus(interest) };
  });

/** The offer of so many months, as a request has them. */
export function chosenOf(offers: readonly Offer[], months: unknown): Offer {
  const chosen = offers.find((offer) => String(offer.months) === months);
  if (!chosen) throw new Refusal('NO_SUCH_TERM', 'Please choose one of the durations that we offer.');
  return chosen;
}

export const tooMuchForIncome = () =>
  new Refusal(
    'TOO_MUCH_FOR_INCOME',
    'The instalments would take too much of what you earn, however long you take to pay back.',
  );

export const notConvertible = () =>
  new Refusal(
    'NOT_CONVERTIBLE',
    'This can no longer be paid in instalments. You may have a plan for it already.',
  );

export const isConverted = ({ plans }: Pick<Books, 'plans'>, reference: string) =>
  plans.some(({ references }) => references.includes(reference));

/** What a card or a credit line has lent or paid is part of what is owed there. Other accounts pay all of it by instalments. */
export const isOwedThere = ({ card }: Pick<InstalmentPlan, 'card'>): boolean =>
  card.kind === 'card' || card.kind === 'creditLine';

/** Nothing becomes part of two plans. Statements of two cards can bear the same day, and so the same name. */
export function bookPlan(
  books: Books,
  { card, amount, months, rate, instalment, bookedOn }: Offer,
  of: Pick<InstalmentPlan, 'references' | 'description' | 'agreement'>,
): InstalmentPlan {
  const plans = books.plans.filter((plan) => plan.card === card);
  if (of.references.some((reference) => isConverted({ plans }, reference))) throw notConvertible();
  const terms = { card, amount, months, rate, instalment, bookedOn };
  const plan: InstalmentPlan = { id: books.newId(), ...of, ...terms, openFrom: today() };
  books.plans.push(plan);
  if (isOwedThere(plan))
    books.followers.push(({ account, date }) => {
      if (account === card && !books.balance(card).lt(0)) plan.paidBackOn ??= date;
    });
  return plan;
}

const lent = new WeakSet<InstalmentPlan>();

/** What a card has lent is owed there, but nobody has spent it in a shop. */
export const isLent = ({ plans }: Books, { reference }: Posting): boolean =>
  plans.some((plan) => lent.has(plan) && plan.references.includes(reference));

/** Pays a loan out from the card or the credit line, and gives the reference. It is owed there from now on. */
export function lend(
  books: Books,
  offer: Offer,
  to: Party,
  {
    description = offer.card.kind === 'card' ? 'Loan on card' : 'Loan on credit line',
    agreement,
  }: Partial<Pick<InstalmentPlan, 'description' | 'agreement'>> = {},
): string {
  const { card: from, amount, bookedOn: date } = offer;
  const reference = books.post({ from, to, amount, description, date });
  lent.add(bookPlan(books, offer, { references: [reference], description, agreement }));
  return reference;
}

const partners = ['Oakline Furniture', 'Summit Sports'];

export const kindOf = ({ counterpart }: Posting): PlanKind =>
  partners.includes(counterpart) ? 'partner' : 'purchase';

/** A plan for what a statement asks for names it by this. A further one, for what is left of it, has a number. */
export const statementReference = (statementDate: Day, part = 1): string =>
  `statement ${statementDate}${part > 1 ? `, part ${part}` : ''}`;

/** What the customer pays back by a plan. */
export function purposeOf(plan: InstalmentPlan): 'loan' | 'statement' | 'purchase' {
  if (lent.has(plan)) return 'loan';
  return plan.references.some((one) => one.startsWith('statement ')) ? 'statement' : 'purchase';
}

/** The parts of a statement that were converted. */
export const plansForStatement = ({ plans }: Books, card: Account, statementDate: Day) =>
  plans.filter(
    (plan) =>
      plan.card === card && plan.references.some((one) => one.startsWith(statementReference(statementDate))),
  );

export const leastConvertible = ({ priceLevel }: Market): Big => new Big(1000).times(priceLevel);

/** What all purchases of a plan have to come to, where the market wants so much. */
export const leastTotals: Readonly<Record<string, string>> = { HK: '1000', MY: '300' };
export const leastTotalIn = ({ lineage }: Market): string =>
  lineage.map((name) => leastTotals[name]).findLast(Boolean) ?? '0';

/** All that was bought up to that day is paid by the plans for its statement. */
const lastStatementPaid = ({ plans }: Books, card: Account): Day =>
  plans
    .filter((plan) => plan.card === card)
    .flatMap(({ references }) => references.map((one) => /^statement ([\d-]+)/.exec(one)?.[1] ?? ''))
    .reduce((last, day) => (day > last ? day : last), '');

/** What the card has done since it last owed nothing. All that it had bought before is paid. */
function sinceAllWasPaid(books: Books, card: Account): ReadonlySet<Posting> {
  const since = new Set<Posting>();
  let balance = new Big(0);
  for (const posting of books.postings(card).toReversed()) {
    balance = balance.plus(posting.amount);
    if (balance.lt(0)) since.add(posting);
    else since.clear();
  }
  return since;
}

/** Whatever a card has spent in a second currency is paid back at once. */
export const takesPlans = (books: Books, card: Account): boolean =>
  card.kind === 'card' && isInUse(card) && books.account(card.id) === card;

/** Purchases that points have paid, wholly or in part. Each can be paid so once, and by no instalments any more. */
export const paidByPoints = new WeakSet<Posting>();

/** Tells of a card's purchases whether nothing pays them yet, neither points nor any plan, and nobody disputes them. */
export function openToPlans(books: Books, card: Account): (purchase: Posting) => boolean {
  const [isOpen, paidUpTo] = [takesPlans(books, card), lastStatementPaid(books, card)];
  const unpaid = sinceAllWasPaid(books, card);
  return (purchase) =>
    isOpen &&
    unpaid.has(purchase) &&
    purchase.date > paidUpTo &&
    !isInDispute(books, purchase) &&
    !paidByPoints.has(purchase) &&
    !isConverted(books, purchase.reference);
}

/** What is owed on a card, and paid back by no plan yet. What its shops have not settled is a part of it. */
export const owedAtOnce = (books: Books, card: Account): Big =>
  books
    .balance(card)
    .neg()
    .minus(putOff(books, card, today()));

/** Tells of purchases, the latest first, whether all so far come to no more than is owed: what is older has been paid. */
export function upTo(owed: Big): (purchase: Posting) => boolean {
  let left = owed;
  return ({ amount }) => {
    left = left.plus(amount);
    return left.gte(0);
  };
}

/**
 * Settled card purchases that are large enough, also for a plan with the others of their kind, each once. The latest
 * first, up to what is owed besides all that is not settled.
 */
export function convertibleOn(books: Books, card: Account, market: Market): readonly Posting[] {
  const noShops = ['Quenlo', ...books.accounts().map(({ name }) => name)];
  const unsettled = books
    .postings(card)
    .filter(
      ({ amount, isPending, reference }) => isPending && amount.lt(0) && !isConverted(books, reference),
    );
  const purchases = books
    .postings(card)
    .filter(openToPlans(books, card))
    .filter(({ amount, isPending }) => amount.lt(0) && !isPending)
    .filter(upTo(owedAtOnce(books, card).plus(sum(unsettled.map(({ amount }) => amount)))))
    .filter(
      ({ amount, counterpart }) =>
        amount.neg().gte(leastConvertible(market)) && !noShops.includes(counterpart),
    );
  const together = (kind: PlanKind) =>
    sum(purchases.filter((one) => kindOf(one) === kind).map(({ amount }) => amount.neg()));
  return purchases.filter((one) => together(kindOf(one)).gte(leastTotalIn(market)));
}

/** A purchase by its reference, and how much of it is to be converted: all, unless the request says less. */
export function convertible(
  books: Books,
  card: Account,
  market: Market,
  { reference, amount: sent }: { readonly reference: unknown; readonly amount?: unknown },
): { readonly purchase: Posting; readonly amount: Big } {
  const purchase = convertibleOn(books, card, market).find((one) => one.reference === reference);
  if (!purchase) throw notConvertible();
  const whole = purchase.amount.neg();
  const amount = amountOf(sent ?? whole, card.currency);
  if (amount.gt(whole) || amount.lt(leastConvertible(market)))
    throw new Refusal('BAD_PART', 'This is less than we can convert, or more than you have paid.');
  return { purchase, amount };
}
