/** Which credit cards and credit lines the bank offers a customer, with which limits, and what it wants to see. */
import Big from 'big.js';
import type { Call } from './answer';
import { atPricesOf, sum } from './books/amounts';
import { type Application, applicationsOf } from './books/applications';
import { canHaveCard, cardsOffered } from './books/credit-cards';
import { usualLimitOf } from './books/limit-raises';
import { mostLimit } from './books/my-info';
import { giftOf } from './books/welcome-gifts';
import { cardsInUse } from './cards';
import { Refusal } from './refusal';

export type Kind = 'card' | 'creditLine';

/** What a customer has to show, by what he applies for. */
export const papers: Readonly<Record<Kind, readonly string[]>> = {
  card: ['INCOME', 'ADDRESS'],
  creditLine: ['INCOME'],
};

/** A further card gets the least limit that he has on one. */
export function limitOfNext(call: Call): Big | undefined {
  const [least] = cardsInUse(call)
    .map(usualLimitOf)
    .sort((one, other) => one.cmp(other));
  return least;
}

/** What his income leaves for further limits. */
export const roomFor = (call: Call, income?: Big): Big =>
  mostLimit(call, income).minus(sum(call.customer.books.accounts('card', 'creditLine').map(usualLimitOf)));

export const leastLine = ({ market }: Call) => atPricesOf(market, 5000);
export const mostLine = (call: Call) => roomFor(call).round(0, Big.roundDown);

interface Offered {
  readonly productCode: string;
  readonly productName: string;
  readonly giftCode?: string;
}

function cardsFor(call: Call): readonly Offered[] {
  const inReview = applicationsOf(call.customer).filter(({ status }) => status === 'PENDING');
  return cardsOffered(call)
    .filter(({ code }) => inReview.every(({ productCode }) => productCode !== code))
    .map(({ code: productCode, name: productName }) => ({
      productCode,
      productName,
      giftCode: giftOf(productName)?.code,
    }));
}

const line: Offered = { productCode: 'CREDIT_LINE', productName: 'Credit Line' };

/** Refuses whoever has nothing to gain from asking. */
export function checkOffered(kind: Kind, call: Call): void {
  if (kind === 'creditLine' && call.customer.books.accounts('creditLine').length > 0)
    throw new Refusal('HAS_LINE', 'You have a credit line already.');
  if (!canHaveCard(call)) throw new Refusal('NOT_ELIGIBLE', 'We have nothing to offer you at present.');
  if (kind === 'creditLine' && mostLine(call).lt(leastLine(call)))
    throw new Refusal('NOT_ELIGIBLE', 'Your other limits leave no room for a credit line.');
}

export function productsFor(kind: Kind, call: Call): readonly Offered[] {
  checkOffered(kind, call);
  return kind === 'card' ? cardsFor(call) : [line];
}

/** The end of an application: a card waits until the customer holds it in his hands. */
export function openCredit(call: Call, application: Application, limit: Big): void {
  const { books } = call.customer;
  const { kind, productName: name, productCode } = application;
  const { currency } = call.market;
  const earns = cardsOffered(call).find(({ code }) => code === productCode)?.earns;
  const account =
    kind === 'card'
      ? books.openAccount({ kind, name, currency, limit, status: 'inactive', ...(earns && { earns }) })
      : books.openAccount({ kind: 'creditLine', name, currency, limit });
  Object.assign(application, { status: 'BOOKED', account });
}
