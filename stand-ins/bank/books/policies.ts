/** Insurance that customers have taken out, from whichever page. Partners insure, the bank collects the premiums. */
import type Big from 'big.js';
import { addMonths, type Day, monthOf, today } from '#base/days';
import { remember } from '../sessions';
import { rounded, sum } from './amounts';
import { oneOf, referenceFrom } from './books';
import type { Customer } from './customers';
import { insurer } from './past';
import { exchange } from './prices';
import type { Account, Posting, Scheduled } from './records';

export interface Cover {
  readonly productCode: string;
  /** As customers read it. */
  readonly productName: string;
  readonly insurer: string;
  readonly insuredPersons: readonly string[];
  readonly sumAssured: Big;
  readonly currency: string;
  readonly premium: Big;
  readonly frequency: 'once' | 'monthly' | 'yearly';
  readonly startsOn: Day;
  readonly endsOn: Day;
}

export interface Policy extends Cover {
  /** Also its number. */
  readonly id: string;
  readonly paidFrom: Account;
  /** Of the premiums that were paid. Another policy may be of the same product. */
  readonly references: readonly string[];
  /** The payment that brings the next premium. */
  readonly plannedId?: string;
  /** Of one that saves, too: how many premiums were paid before these, and how all are divided among its funds. */
  readonly saving?: { readonly paidBefore: number; readonly shares: Shares };
}

type Shares = readonly (readonly [currency: string, premiums: number])[];

interface Earlier extends Pick<Cover, 'productCode' | 'productName'> {
  readonly yearsAgo: number;
  readonly years: number;
  /** So many premiums. */
  readonly sumAssured: number;
  /** What each of its funds has saved so far, in premiums. */
  readonly saved?: Shares;
}

/** Taken out before the books begin, by whoever has their premiums among his postings. */
const earlier: readonly Earlier[] = [
  {
    productCode: 'GROWTH',
    productName: 'Growth plan',
    yearsAgo: 4,
    years: 20,
    sumAssured: 600,
    saved: [
      ['USD', 24],
      ['EUR', 9],
      ['JPY', 16],
    ],
  },
  { productCode: 'HOME_CONTENTS', productName: 'Home cover', yearsAgo: 2, years: 3, sumAssured: 5000 },
];

/** So many months does a premium last. */
const lasts = { monthly: 1, yearly: 12 } as const;

const known = remember((customer: Customer): Policy[] =>
  earlier.flatMap(({ yearsAgo, years, sumAssured, saved, ...product }) => {
    const { books } = customer;
    const premiums = books
      .accounts('current')
      .flatMap((account) => books.postings(account))
      .filter((one) => one.counterpart === insurer && one.description === product.productName);
    const [last] = premiums;
    if (!last) return [];
    const { account: paidFrom, amount } = last;
    const { currency } = paidFrom;
    const premium = amount.abs();
    const startsOn = addMonths(last.date, -12 * yearsAgo);
    const references = premiums.map(({ reference }) => reference);
    const planned = books.scheduled.find(
      ({ to, description }) => to === insurer && description === product.productName,
    );
    // He pays for each month of the term, and the last one is paid.
    if (planned) Object.assign(planned, { references, times: 12 * (years - yearsAgo) - 1 });
    const paidBefore = 12 * yearsAgo + 1 - references.length;
    return {
      ...product,
      id: referenceFrom('QP', books.newId()),
      insurer,
      insuredPersons: [customer.name],
      sumAssured: premium.times(sumAssured),
      currency,
      premium,
      frequency: 'monthly',
      startsOn,
      endsOn: addMonths(startsOn, 12 * years),
      paidFrom,
      references,
      plannedId: planned?.id,
      ...(saved && { saving: { paidBefore, shares: saved } }),
    };
  }),
);

/** Those that were paid, the latest first. */
export const premiumsOf = ({ books }: Customer, { paidFrom, references }: Policy): readonly Posting[] =>
  books.postings(paidFrom).filter(({ reference }) => references.includes(reference));

/** Nothing once all are paid. */
export const nextPremiumOf = ({ books }: Customer, { plannedId }: Policy): Scheduled | undefined =>
  books.scheduled.find(({ id }) => id === plannedId);

/** What its premiums have bought. */
export function fundsOf({ saving, references, premium, currency }: Policy) {
  if (!saving) return [];
  const { paidBefore, shares } = saving;
  const paid = premium.times(paidBefore + references.length);
  const all = shares.reduce((count, [, premiums]) => count + premiums, 0);
  return shares.map(([unit, premiums]) => ({
    currency: unit,
    balance: rounded(exchange(paid.times(premiums).div(all), currency, unit), unit),
  }));
}

/** What its funds are worth today, in its own currency. */
export const worthOf = (policy: Policy): Big =>
  rounded(
    sum(fundsOf(policy).map((fund) => exchange(fund.balance, fund.currency, policy.currency))),
    policy.currency,
  );

/** When the cover ends if no further premium is paid. */
function paidUntil(customer: Customer, policy: Policy): Day {
  const { frequency, endsOn } = policy;
  const [last] = premiumsOf(customer, policy);
  if (frequency === 'once' || !last) return endsOn;
  const until = addMonths(last.date, lasts[frequency]);
  // In the month of its end, all are paid.
  return monthOf(until) < monthOf(endsOn) ? until : endsOn;
}

/** Whoever has stopped the premiums is insured for as long as the last one lasts. */
const asPaid = (customer: Customer, policy: Policy): Policy =>
  nextPremiumOf(customer, policy) ? policy : { ...policy, endsOn: paidUntil(customer, policy) };

/** The latest first. */
export const policiesOf = (customer: Customer): readonly Policy[] =>
  known(customer)
    .map((policy) => asPaid(customer, policy))
    .toReversed();

/** When the cover ends whose premiums are planned by this payment, if the customer deletes it. */
export function coverEndWithout(customer: Customer, { id }: Scheduled): Day | undefined {
  const policy = known(customer).find(({ plannedId }) => plannedId === id);
  return policy && paidUntil(customer, policy);
}

export const isInsured = (customer: Customer, productCode: string): boolean =>
  policiesOf(customer).some((policy) => policy.productCode === productCode && policy.endsOn > today());

export const policyWith = (customer: Customer, id: unknown): Policy => oneOf(policiesOf(customer), id);

/** When those after the first are due, if there are any. */
function laterPremiums({ frequency, startsOn, endsOn }: Cover) {
  if (frequency === 'once') return undefined;
  const dueAfter = (count: number) => addMonths(startsOn, count * lasts[frequency]);
  let times = 0;
  while (dueAfter(times + 1) < endsOn) times++;
  return times > 0 ? { date: dueAfter(1), repeats: frequency, times } : undefined;
}

/** Takes the first premium, or nothing comes of it. Those that follow are collected as they fall due. */
export function takeOut(customer: Customer, cover: Cover, paidFrom: Account): Policy {
  const { books } = customer;
  const { premium, productName } = cover;
  // Read first: those from before the books are found by their postings.
  const policies = known(customer);
  const payment = { to: cover.insurer, from: paidFrom, amount: premium.toFixed(), description: productName };
  const references = [books.post(payment)];
  const later = laterPremiums(cover);
  const plannedId = later && books.newId();
  if (plannedId)
    books.scheduled.push({
      ...payment,
      ...later,
      id: plannedId,
      amount: premium,
      isOfService: true,
      references,
    });
  const policy = { ...cover, id: referenceFrom('QP', books.newId()), paidFrom, references, plannedId };
  policies.push(policy);
  return policy;
}
