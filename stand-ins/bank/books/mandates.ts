/** Who may collect money from the customer's accounts. Whoever lists or changes these agreements does it here. */
import Big from 'big.js';
import { addDays, addMonths, type Day, monthsBetween, today } from '#base/days';
import type { Call } from '../answer';
import { countryOf } from '../markets';
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import { rounded } from './amounts';
import { type Bank, banks } from './banks';
import { billers } from './billers';
import { markPaid, openBillsOf } from './bills';
import { oneOf, referenceFrom } from './books';
import { fromFirstDay } from './first-day';
import type { Account, Posting } from './records';

type Owner = Pick<Call, 'customer' | 'market'>;

/** A company that collects by its own number, or whoever has an account at another bank. */
export type Creditor =
  | { readonly kind: 'merchant'; readonly id: string; readonly name: string }
  | {
      readonly kind: 'account';
      readonly name: string;
      readonly bank: Bank;
      readonly number: string;
    };

/** What the customer can change. */
export interface MandateTerms {
  /** Pays. */
  readonly account: Account;
  /** The most that is collected with each payment, or in each such time. */
  readonly limit: Big;
  readonly per: 'payment' | 'day' | 'week' | 'month' | 'year';
  /** Without a last day it holds until the customer cancels it. */
  readonly lastDay?: Day;
}

/**
 * "asked": the creditor wishes it, and the customer has not agreed yet. "checked": the creditor's bank still looks at
 * it. "suspended": the bank has stopped it, since nothing was collected for long.
 */
type Stage = 'asked' | 'rejected' | 'checked' | 'active' | 'suspended' | 'cancelled';

export interface Mandate {
  readonly id: string;
  readonly creditor: Creditor;
  /** By which the creditor knows the customer. */
  readonly reference: string;
  readonly since: Day;
  terms: MandateTerms;
  stage: Stage;
}

/** What the customer agrees to. */
export type Agreement = Pick<Mandate, 'creditor' | 'reference' | 'terms'>;

/** What the customer can do with a mandate, and what becomes of it. */
const decisions = {
  accept: { asked: 'active' },
  /** What he never agreed to, he rejects. */
  cancel: { asked: 'rejected', checked: 'cancelled', active: 'cancelled' },
  delete: { checked: 'cancelled', active: 'cancelled' },
  reject: { asked: 'rejected' },
  reactivate: { suspended: 'active', cancelled: 'active' },
} as const satisfies Record<string, Partial<Record<Stage, Stage>>>;

const known = remember((_: Owner['customer']): { all?: Mandate[] } => ({}));

function all(owner: Owner): Mandate[] {
  const kept = known(owner.customer);
  return (kept.all ??= earlier(owner));
}

/** The latest first. */
export const mandatesOf = (owner: Owner): readonly Mandate[] => all(owner).toReversed();

export const mandateWith = (owner: Owner, id: unknown): Mandate => oneOf(all(owner), id);

/** Also when its time is over, or its account closed. The creditor's bank agrees by the next day. */
export function stateOf({ stage, since, terms: { account, lastDay } }: Mandate): Stage | 'over' {
  if (account.status === 'closed' || (lastDay && lastDay < today())) return 'over';
  return stage === 'checked' && since < today() ? 'active' : stage;
}

/** The customer has agreed to it. */
export function addMandate(owner: Owner, agreed: Agreement): Mandate {
  const mandate: Mandate = {
    id: referenceFrom('M', owner.customer.books.newId()),
    since: today(),
    stage: 'active',
    ...agreed,
  };
  refuseSecond(owner, mandate);
  all(owner).push(mandate);
  return mandate;
}

export function changeTerms(owner: Owner, mandate: Mandate, terms: MandateTerms): void {
  if (stateOf(mandate) !== 'active') throw wrongState();
  refuseSecond(owner, { ...mandate, terms });
  mandate.terms = terms;
}

export function decide(owner: Owner, mandate: Mandate, decision: keyof typeof decisions): void {
  const outcomes: Partial<Record<ReturnType<typeof stateOf>, Stage>> = decisions[decision];
  const stage = outcomes[stateOf(mandate)];
  if (!stage) throw wrongState();
  if (stage === 'active') refuseSecond(owner, mandate);
  mandate.stage = stage;
}

/**
 * What has fallen due from that day until yesterday, every month or year. Companies want the bill that they have sent,
 * or else as much as the customer has paid them last; all others the most that was agreed.
 */
export function collectionsDue(owner: Owner, from: Day) {
  const { customer, market } = owner;
  const { books } = customer;
  // Elsewhere customers have no place where they could look after these agreements.
  if (from === today() || !['HK', 'SG'].includes(countryOf(market))) return [];
  return all(owner).flatMap(({ creditor, reference, stage, since, terms }) => {
    const { account, limit, per, lastDay } = terms;
    if (!['checked', 'active'].includes(stage) || account.status === 'closed') return [];
    const last = books
      .postings(account)
      .find(({ counterpart, amount }) => counterpart === creditor.name && amount.lt(0));
    const { date: begin, amount } =
      last && creditor.kind === 'merchant'
        ? { date: last.date, amount: last.amount.neg() }
        : { date: since, amount: limit };
    return monthsBetween(begin, today())
      .map((_, place) => addMonths(begin, (place + 1) * (per === 'year' ? 12 : 1)))
      .filter((date) => date >= from && date < today() && (!lastDay || date <= lastDay))
      .map((date) => ({
        name: creditor.name,
        collect: () => {
          const [bill] = openBillsOf(customer, market, { name: creditor.name, number: reference });
          const wanted = bill?.amount ?? amount;
          if (wanted.gt(limit)) throw new Refusal('OVER_MANDATE', 'This is more than you have agreed to.');
          books.post({ from: account, to: creditor.name, amount: wanted, description: 'Direct debit', date });
          if (bill) markPaid(customer, bill);
        },
      }));
  });
}

const wrongState = () =>
  new Refusal('WRONG_STATE', 'This direct debit has changed in the meantime. Please look at it again.');

/** Nobody collects the same thing from an account twice. */
function refuseSecond(owner: Owner, { id, creditor, reference, terms }: Mandate): void {
  const isSame = (one: Mandate) =>
    one.id !== id &&
    one.reference === reference &&
    one.terms.account === terms.account &&
    numberOf(one.creditor) === numberOf(creditor) &&
    ['active', 'checked'].includes(stateOf(one));
  if (all(owner).some(isSame)) throw new Refusal('DUPLICATE_RECORD', 'There is such a direct debit already.');
}

const numberOf = (creditor: Creditor) =>
  creditor.kind === 'merchant' ? creditor.id : `${creditor.bank.code} ${creditor.number}`;

/** What stands there when the bank starts, the oldest first. */
function earlier({ customer: { books }, market }: Owner): Mandate[] {
  const [account] = books.accounts('current');
  const isPastBill = ({ date, counterpart }: Posting) =>
    date < fromFirstDay(0) && billers.some(({ name }) => name === counterpart);
  // Nobody collects from whoever has paid no bills yet, as the young or new customers.
  if (!account || !books.postings(account).some(isPastBill)) return [];
  const make = (
    creditor: Creditor,
    reference: string,
    /** At the first market's prices. */
    most: number,
    monthsAgo: number,
    more: Partial<Pick<Mandate, 'stage'> & Pick<MandateTerms, 'lastDay' | 'per'>> = {},
  ): Mandate => {
    const { stage = 'active', ...terms } = more;
    const limit = rounded(new Big(most).times(market.priceLevel), account.currency);
    return {
      id: books.newId(),
      creditor,
      reference,
      since: addMonths(fromFirstDay(0), -monthsAgo),
      terms: { account, limit, per: 'payment', ...terms },
      stage,
    };
  };
  const merchant = (name: string): Creditor => ({
    kind: 'merchant',
    id: billers.find((one) => one.name === name)?.id ?? '',
    name,
  });
  const at = (bank: Bank, name: string, number: string): Creditor => ({
    kind: 'account',
    name,
    bank,
    number,
  });

  const club = at(banks.market, 'Lantern Bay Sailing Club', '40702331876');
  const bills = books.payees
    .filter(({ kind }) => kind === 'biller')
    .map(({ name, number }) => make(merchant(name), number, 8000, 14));
  const member = make(club, 'M-20417', 6000, 30, { stage: 'cancelled', per: 'year' });
  // Only there do creditors and their banks settle everything at once.
  if (countryOf(market) !== 'HK') return [member, ...bills];

  const courses = Array.from({ length: 11 }, (_, term) => {
    const begin = 40 - 3 * term;
    const lastDay = addDays(addMonths(fromFirstDay(0), 3 - begin), -1);
    return make(club, `Sailing course ${term + 1}`, 3000, begin, { lastDay, per: 'month' });
  });
  const insurer = at(banks.tidewater, 'Fairwater Insurance', '40702600217');
  const school = at(banks.fernhill, 'Willow Lane School', '40703120948');
  return [
    ...courses,
    member,
    make(insurer, '70011826', 12_000, 26, { stage: 'suspended', per: 'year' }),
    ...bills,
    make(merchant('Bluebell Internet'), '5550163', 1200, 0, { stage: 'checked', per: 'month' }),
    make(school, 'Class 4B', 16_000, 0, { stage: 'asked', per: 'month' }),
  ];
}
