/** Certificates of deposit: which there are until when, and who has ordered them. What customers hold stands in their books. */
import Big from 'big.js';
import { addDays, addMonths, type Day, today } from '#base/days';
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import { atLeastNothing, rounded } from './amounts';
import { banks } from './banks';
import { checkBondInvestor, settledOn } from './bond-orders';
import { type Books, referenceFrom } from './books';
import { fromFirstDay } from './first-day';
import { exchange, securities } from './prices';
import type { Account } from './records';

interface Terms {
  readonly issuer: string;
  /** For which it runs. */
  readonly months: number;
  /** Percent a year. */
  readonly rate: string;
  /** Payments of interest a year. 0: all of it in the end. */
  readonly times: 0 | 1 | 2 | 4;
  /** From 1, the most careful, to 6. */
  readonly risk: number;
  readonly rank: 'SENIOR' | 'SENIOR_UNSECURED';
  /** The last day on which it can be ordered, from the bank's first. */
  readonly ends: { readonly months?: number; readonly days: number };
  /** The smallest order. */
  readonly least: number;
}

export interface Certificate extends Omit<Terms, 'ends' | 'least'> {
  readonly code: string;
  readonly name: string;
  readonly currency: string;
  /** What 100 of it are worth today. */
  readonly price: Big;
  readonly lastDay: Day;
  readonly minimum: Big;
}

const senior = { rank: 'SENIOR', times: 0, risk: 2 } as const;

const terms: Readonly<Record<string, Terms>> = {
  CD12M: {
    ...senior,
    issuer: banks.nordlys.name,
    months: 12,
    rate: '4.1',
    times: 2,
    ends: { months: -7, days: 0 },
    least: 1000,
  },
  CD6M: {
    ...senior,
    issuer: banks.fernhill.name,
    months: 6,
    rate: '3.8',
    // It has just matured.
    ends: { months: -6, days: -5 },
    least: 1000,
  },
  MRCD12: {
    ...senior,
    issuer: banks.meridian.name,
    months: 12,
    rate: '4.2',
    times: 2,
    ends: { days: 12 },
    least: 10_000,
  },
  FHCD3: {
    ...senior,
    issuer: banks.fernhill.name,
    months: 3,
    rate: '3.65',
    risk: 1,
    ends: { days: 5 },
    least: 1000,
  },
  HSCD6: {
    ...senior,
    issuer: banks.harbourSavings.name,
    months: 6,
    rate: '3.3',
    ends: { days: 9 },
    least: 50_000,
  },
  NBCD24: {
    ...senior,
    issuer: banks.nordlys.name,
    months: 24,
    rate: '3.05',
    times: 1,
    risk: 3,
    rank: 'SENIOR_UNSECURED',
    ends: { days: 20 },
    least: 5000,
  },
  TSCD36: {
    ...senior,
    issuer: banks.tidewater.name,
    months: 36,
    rate: '5.4',
    times: 4,
    risk: 5,
    rank: 'SENIOR_UNSECURED',
    ends: { days: 16 },
    least: 20_000,
  },
  TSCD9: {
    ...senior,
    issuer: banks.tidewater.name,
    months: 9,
    rate: '2.7',
    risk: 3,
    ends: { days: 7 },
    least: 5000,
  },
};

/** Those that have ended, too. */
export const certificates = (): readonly Certificate[] =>
  Object.entries(terms).flatMap(([code, { ends, least, ...more }]) => {
    const security = securities[code];
    if (!security) return [];
    const { name, currency, price } = security;
    const lastDay = addDays(addMonths(fromFirstDay(0), ends.months ?? 0), ends.days);
    return { ...more, code, name, currency, price: new Big(price), lastDay, minimum: new Big(least) };
  });

export function certificateOf(code: unknown): Certificate {
  const certificate = certificates().find((one) => one.code === code);
  if (!certificate) throw new Refusal('NO_CERTIFICATE', 'The bank has no such certificate.');
  return certificate;
}

export const isOpen = ({ lastDay }: Certificate): boolean => lastDay >= today();

/** On which it is paid, and begins to earn. */
export const beginsOn = ({ lastDay }: Certificate): Day => settledOn(lastDay);
export const maturityOf = (certificate: Certificate): Day =>
  addMonths(beginsOn(certificate), certificate.months);

interface Offer {
  readonly offerId: string;
  readonly campaignId: string;
  readonly waveId: string;
  readonly offerExpiryDate: Day;
  /** The certificate that costs no fee. */
  readonly ecdOffer: string;
}

const offerExpiryDate = fromFirstDay(10);

/** Whoever invests already is offered one without a fee. */
export const offerFor = (books: Books, offerId: unknown): Offer | undefined =>
  offerId === 'CD-2026-12' && offerExpiryDate >= today() && books.accounts('investment').length > 0
    ? { offerId, campaignId: 'C-2026-21', waveId: '1', offerExpiryDate, ecdOffer: 'MRCD12' }
    : undefined;

export interface CertificateDraft {
  readonly certificate: Certificate;
  readonly nominal: Big;
  /** Will hold it. */
  readonly account: Account;
  /** Pays on the day on which the certificate begins. */
  readonly cash: Account;
  /** He has come with the bank's offer for it. */
  readonly isOffered: boolean;
}

export interface CertificateOrder extends CertificateDraft {
  readonly reference: string;
  readonly date: Day;
  /** What is kept for it of the money that pays. */
  readonly reserved: Big;
}

/** In percent. */
export const feeOf = ({ isOffered }: CertificateDraft): string => (isOffered ? '0' : '0.2');

/** With the fee, in the currency of the account that pays. */
export function dueFor(draft: CertificateDraft): Big {
  const { certificate, nominal, cash } = draft;
  const fee = rounded(nominal.times(feeOf(draft)).div(100), certificate.currency);
  return exchange(nominal.plus(fee), certificate.currency, cash.currency);
}

/** What the account that pays doesn't have yet. */
export const lackingFor = (books: Books, order: CertificateDraft & Partial<CertificateOrder>): Big =>
  atLeastNothing(
    dueFor(order)
      .minus(order.reserved ?? 0)
      .minus(atLeastNothing(books.available(order.cash))),
  );

export function checkCertificateOrder({ certificate, nominal, account }: CertificateDraft): void {
  const { minimum } = certificate;
  if (!isOpen(certificate)) throw new Refusal('CLOSED', 'This certificate can’t be ordered any longer.');
  if (nominal.lt(minimum)) throw new Refusal('WRONG_AMOUNT', `Please order ${minimum.toFixed()} or more.`);
  checkBondInvestor(account.relationship, certificate);
}

const placed = remember((_: Books): CertificateOrder[] => []);

/** The latest first. They wait until the certificates begin. */
export const certificateOrdersIn = (books: Books, account: Account): readonly CertificateOrder[] =>
  placed(books).filter((order) => order.account === account);

/** Others may buy all of it between a customer's review and his order. */
export const issues = remember((_: Books) => ({ areSoldOut: false }));

/** Nothing where it is sold out. */
export function placeCertificateOrder(books: Books, draft: CertificateDraft): CertificateOrder | undefined {
  checkCertificateOrder(draft);
  if (issues(books).areSoldOut) return undefined;
  const { cash } = draft;
  const reserved = dueFor(draft).minus(lackingFor(books, draft));
  const reference = referenceFrom('D', books.newId());
  const order = { ...draft, reference, date: today(), reserved };
  cash.ordered.set(reference, { name: order.certificate.name, date: order.date, amount: reserved });
  placed(books).unshift(order);
  return order;
}

/** Those whose certificates have begun, the oldest first. */
export const begunOrdersIn = (books: Books): readonly CertificateOrder[] =>
  placed(books)
    .filter(({ certificate }) => beginsOn(certificate) < today())
    .toReversed();

/** Takes the money, and the order becomes a holding. One that can't be paid is gone. */
export function carryOutOrder(books: Books, order: CertificateOrder): void {
  const { certificate, nominal, account, cash, reference } = order;
  const orders = placed(books);
  orders.splice(orders.indexOf(order), 1);
  cash.ordered.delete(reference);
  books.trade({
    side: 'buy',
    code: certificate.code,
    // A unit in the books is 100 of it.
    quantity: nominal.div(100),
    account,
    cash,
    amount: dueFor(order),
    principal: nominal,
    date: beginsOn(certificate),
  });
}
