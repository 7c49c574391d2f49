/** What customers have paid from their credit cards to those who take none: on one day, or again and again. */
import Big from 'big.js';
import { addDays, addMonths, type Day, today } from '#base/days';
import type { Answer } from '#bank/calls';
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import { decimalText, rounded } from './amounts';
import { type Bank, banks, ownBank } from './banks';
import { type Books, oneOf, referenceFrom } from './books';
import type { Customer } from './customers';
import { bookPlan, chosenOf, type Offer, offersFor } from './instalments';
import type { Account } from './records';

type Told = NonNullable<Answer<'payments/creditCardPaymentEnrollmentList'>['enrollments']>[number];
export type ScheduleType = NonNullable<Told['paymentScheduleType']>;
type FeeOption = NonNullable<Told['transactionFeeOption']>;

/** An account at some bank, or a merchant who is paid through a network of theirs. */
export type Recipient =
  | {
      readonly kind: 'account';
      /** What the money is for: "RENT". */
      readonly purpose: string;
      readonly name: string;
      readonly number: string;
      readonly bank: Bank;
    }
  | {
      readonly kind: 'AXS_MERCHANT' | 'EPSCO';
      readonly id: string;
      readonly name: string;
      readonly details: NonNullable<Told['merchantDetails']>;
    };

export interface Enrolment {
  readonly id: string;
  readonly card: Account;
  readonly to: Recipient;
  /** Of each payment. */
  readonly amount: Big;
  readonly scheduleType: ScheduleType;
  /** On which it is paid, the first one first. */
  readonly days: readonly [Day, ...Day[]];
  readonly feeOption: FeeOption;
  readonly remark: string;
  /** With each payment. Who pays no fee earns nothing. */
  readonly earns?: { readonly points: number } | { readonly cashback: Big };
  /** In which the card pays it back. */
  readonly instalments?: Offer;
  isCancelled: boolean;
  /** Until then, all has been paid that was due. */
  paidUntil: Day;
}

/** "A": something is still to be paid. "O": it is over. "C": it was cancelled, or its only payment could not be made. */
type EnrolmentStatus = 'A' | 'O' | 'C';

const steps: Readonly<Record<ScheduleType, (first: Day, count: number) => Day>> = {
  FUTURE_DATE: (first) => first,
  WEEKLY: (first, count) => addDays(first, 7 * count),
  BIWEEKLY: (first, count) => addDays(first, 14 * count),
  FUTURE_DATE_RECURRING: (first, count) => addMonths(first, count),
  QUARTERLY: (first, count) => addMonths(first, 3 * count),
  SEMI_ANNUALLY: (first, count) => addMonths(first, 6 * count),
  ANNUALLY: (first, count) => addMonths(first, 12 * count),
};

/** From the first day to the last that is allowed. Each is counted from the first, so that the 31st comes back. */
export function paymentDays(type: ScheduleType, first: Day, last: Day = first): Enrolment['days'] {
  const days: [Day, ...Day[]] = [first];
  if (type === 'FUTURE_DATE') return days;
  for (let next = steps[type](first, 1); next <= last; next = steps[type](first, days.length))
    days.push(next);
  return days;
}

const share = 0.018;
const discount = 0.8;

/** For one payment; a lump sum and the fee for instalments are for all of them. */
export function feeFor(
  option: FeeOption,
  { amount, days, card }: Pick<Enrolment, 'amount' | 'days' | 'card'>,
): Big {
  const single = amount.times(share);
  const fees: Partial<Record<FeeOption, Big>> = {
    ONE_TIME: single,
    MONTHLY_RECURRING: single,
    DISCOUNTED_LUMPSUM: single.times(days.length).times(discount),
    EPP: amount.times(0.01),
  };
  return rounded(fees[option] ?? new Big(0), card.currency);
}

export const feeOf = (enrolment: Enrolment): Big => feeFor(enrolment.feeOption, enrolment);

/** The card's offer, in the words of the app. */
export function easyPaymentPlanOf({ card, amount, months, rate, instalment, interest }: Offer) {
  return {
    tenor: months,
    monthlyInstallment: decimalText(instalment, card.currency),
    effectiveInterestRate: rate,
    nominalInterestRate: interest.div(amount).times(1200).div(months).toFixed(2),
    reducingBalanceInterestRate: rate,
  };
}

export const statusOf = ({ isCancelled, days }: Enrolment): EnrolmentStatus =>
  isCancelled ? 'C' : days.some((day) => day > today()) ? 'A' : 'O';

export const nextPaymentOf = ({ days }: Enrolment): Day | undefined => days.find((day) => day > today());

const known = remember((_: Customer): { all?: Enrolment[] } => ({}));

/** The oldest first. */
export const enrolmentsOf = (customer: Customer): Enrolment[] =>
  (known(customer).all ??= earlier(customer.books));

export const enrolmentWith = (customer: Customer, id: unknown): Enrolment =>
  oneOf(enrolmentsOf(customer), id);

/** What is due today is paid at once. */
export function enrol(
  customer: Customer,
  terms: Omit<Enrolment, 'id' | 'isCancelled' | 'paidUntil'>,
): Enrolment {
  const { books } = customer;
  const id = referenceFrom('CP', books.newId());
  const enrolment = { ...terms, id, isCancelled: false, paidUntil: today() };
  const total = enrolment.amount.plus(feeOf(enrolment));
  if (total.gt(books.available(enrolment.card)))
    throw new Refusal('ExceedsCreditLimit', 'The card has too little credit left.');
  books.checkFunds(enrolment.card, total);
  if (enrolment.days[0] === today()) payOn(today(), books, enrolment);
  enrolmentsOf(customer).push(enrolment);
  return enrolment;
}

/** What has had its day since this was asked last. It is tried once, whatever comes of it. */
export const takeDue = (customer: Customer): readonly (readonly [Day, Enrolment])[] =>
  (known(customer).all ?? []).flatMap((enrolment) => {
    const { days, paidUntil, isCancelled } = enrolment;
    enrolment.paidUntil = today();
    const due = isCancelled ? [] : days.filter((day) => day > paidUntil && day <= today());
    return due.map((day) => [day, enrolment] as const);
  });

export function payOn(date: Day, books: Books, enrolment: Enrolment): void {
  const { card: from, to, amount, instalments, feeOption, days, earns } = enrolment;
  // What the card can't pay on its only day is not among what it has paid.
  enrolment.isCancelled = days.length === 1;
  const points = earns && 'points' in earns ? earns.points : undefined;
  const reference = books.post({ from, to: to.name, amount, description: 'Paid by card', date, points });
  enrolment.isCancelled = false;
  // A lump sum is for all payments, and goes with the first.
  const hasFee = feeOption !== 'DISCOUNTED_LUMPSUM' || date === days[0];
  const fee = feeOf(enrolment);
  if (hasFee && fee.gt(0))
    books.post({ from, to: 'Quenlo', amount: fee, description: 'Service fee', date, isCharge: true });
  if (instalments)
    bookPlan(books, instalments, { references: [reference], description: to.name }).openFrom = date;
  if (earns && 'cashback' in earns)
    books.post({
      from: 'Quenlo',
      to: from,
      amount: earns.cashback,
      description: `Cashback for ${to.name}`,
      date,
    });
}

/** What is paid tomorrow is on its way already. */
export function cancel(enrolment: Enrolment): void {
  if (statusOf(enrolment) !== 'A') throw new Refusal('NOT_ACTIVE', 'There is nothing left to cancel.');
  if (nextPaymentOf(enrolment) === addDays(today(), 1))
    throw new Refusal('PAYMENT_UNDER_WAY', 'The next payment is on its way already.');
  enrolment.isCancelled = true;
}

const field = (listFieldName: string, listFieldValue: string) => ({ listFieldName, listFieldValue });

/** Whom customers pay through the networks of merchants, by currency. */
const merchants: Readonly<Record<string, readonly Recipient[]>> = {
  SGD: [
    {
      kind: 'AXS_MERCHANT',
      id: '20010002',
      name: 'Revenue Office',
      details: [
        field('Tax reference number', 'S7412026K'),
        field('Tax type', 'Property tax'),
        field('TaxCode', '02'),
      ],
    },
    {
      kind: 'AXS_MERCHANT',
      id: '30010007',
      name: 'Harbour View Estate',
      details: [field('MCST number', '2048'), field('Unit number', '07-12'), field('Block number', '14')],
    },
  ],
  HKD: [
    {
      kind: 'EPSCO',
      id: '6114',
      name: 'Willow Lane Academy',
      details: [
        field('Bill Payee Account number', '20264417'),
        field('Merchant sub category', 'EDU'),
        field('Bill Type Code', '01'),
        field('Bill Type description', 'School fees'),
        field('Remarks', 'Class 4B'),
      ],
    },
    {
      kind: 'EPSCO',
      id: '6120',
      name: 'Harbour Rates Office',
      details: [field('Bill Payee Account number', '88021446'), field('Merchant sub category', 'GOV')],
    },
  ],
};

const account = (purpose: string, name: string, number: string, bank: Bank): Recipient => ({
  kind: 'account',
  purpose,
  name,
  number,
  bank,
});
const landlord = account('RENT', 'Elm Court Lettings', '40702915530', banks.fernhill);
const school = account('EDUCATION', 'Willow Lane School', '40703120948', banks.tidewater);
const insurer = account('INSURANCE', 'Fairwater Insurance', '40702600217', banks.market);

/** What stands there when the bank starts. Nothing of it was due since the books began. */
function earlier(books: Books): Enrolment[] {
  const monthsAgo = (count: number) => addMonths(today(), -count);
  // A card that the customer has activated since has paid nobody yet.
  const isOld = (one: Account) => books.postings(one).some(({ date }) => date < monthsAgo(2));
  const card = books.accounts('card').find(isOld);
  if (!card) return [];
  /** @param part of the card's limit, in thousandths. */
  const make = (
    to: Recipient,
    part: number,
    scheduleType: ScheduleType,
    first: Day,
    count: number,
    feeOption: FeeOption,
  ): Enrolment => ({
    id: referenceFrom('CP', books.newId()),
    card,
    to,
    amount: rounded(card.limit.times(part).div(1000), card.currency),
    scheduleType,
    days: paymentDays(scheduleType, first, steps[scheduleType](first, count - 1)),
    feeOption,
    remark: to.kind === 'account' && to.purpose === 'RENT' ? 'Flat 12' : '',
    isCancelled: false,
    paidUntil: today(),
  });
  const inDays = (count: number) => addDays(today(), count);

  const premiums = Array.from({ length: 11 }, (_, month) =>
    make(insurer, 4, 'FUTURE_DATE', monthsAgo(14 - month), 1, 'ONE_TIME'),
  );
  const furniture = make(
    account('SERVICES', 'Oakline Interiors', '40702773105', banks.fernhill),
    40,
    'FUTURE_DATE',
    inDays(12),
    1,
    'EPP',
  );
  const [first, second] = merchants[card.currency] ?? [];
  return [
    ...premiums,
    {
      ...make(landlord, 60, 'FUTURE_DATE_RECURRING', monthsAgo(2), 12, 'MONTHLY_RECURRING'),
      isCancelled: true,
    },
    ...(second ? [{ ...make(second, 12, 'QUARTERLY', inDays(20), 4, 'ONE_TIME'), isCancelled: true }] : []),
    make(school, 50, 'SEMI_ANNUALLY', monthsAgo(4), 4, 'DISCOUNTED_LUMPSUM'),
    make(landlord, 60, 'FUTURE_DATE_RECURRING', inDays(9), 12, 'MONTHLY_RECURRING'),
    make(
      account('SERVICES', 'Kim Harper', '40817220451', ownBank),
      2,
      'WEEKLY',
      inDays(3),
      8,
      'NO_FEE_NO_REWARD',
    ),
    {
      ...furniture,
      instalments: chosenOf(offersFor('purchase', card, furniture.amount, furniture.days[0]), '12'),
    },
    ...(first ? [make(first, 15, 'FUTURE_DATE', inDays(6), 1, 'ONE_TIME')] : []),
    ...(second ? [make(second, 12, 'FUTURE_DATE_RECURRING', inDays(15), 6, 'MONTHLY_RECURRING')] : []),
    make(insurer, 4, 'FUTURE_DATE', inDays(1), 1, 'ONE_TIME'),
  ];
}
