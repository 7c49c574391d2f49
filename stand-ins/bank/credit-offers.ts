/** Which credit cards and credit lines the bank offers a customer, with which limits, and what it wants to see. */
import Big from 'big.js';
import type { Benefit, Product } from '#domains/cards/card-application/card-applications';
import type { Call } from './answer';
import { moneyText, rounded, sum } from './books/amounts';
import { type Application, applicationsOf } from './books/applications';
import { canHaveCard, cardsOffered, pictureOf } from './books/credit-cards';
import { usualLimitOf } from './books/limit-raises';
import { mostLimit } from './books/my-info';
import type { Account } from './books/records';
import { type Gift, giftOf, spendingFor } from './books/welcome-gifts';
import { cardsInUse } from './cards';
import { Refusal } from './refusal';

export type Kind = 'card' | 'creditLine';

const proofOfIncome = 'Payslip or tax notice';
/** What a customer has to show, by what he applies for. */
export const papers: Readonly<Record<Kind, Readonly<Record<string, string>>>> = {
  card: { INCOME: proofOfIncome, ADDRESS: 'Bill with your address' },
  creditLine: { INCOME: proofOfIncome },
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

export const leastLine = ({ market }: Call) =>
  rounded(new Big(5000).times(market.priceLevel), market.currency);
export const mostLine = (call: Call) => roomFor(call).round(0, Big.roundDown);

const known = 'You are a customer already: it takes a minute, and no documents';
const sent = 'We send the card to your address within a week';

function benefitOf(gift: Gift, { market }: Call): Benefit {
  const amount = moneyText(spendingFor(gift, market), market.currency, market);
  return { title: `Welcome gift: ${gift.gift}`, note: `Once you have spent ${amount} in ${gift.days} days` };
}

function cardsFor(call: Call): readonly Product[] {
  const isNthCard = limitOfNext(call) !== undefined;
  const inReview = applicationsOf(call.customer).filter(({ status }) => status === 'PENDING');
  return cardsOffered(call)
    .filter(({ code }) => inReview.every(({ productCode }) => productCode !== code))
    .map((product) => ({ product, gift: giftOf(product.name) }))
    .map(({ product, gift }) => ({
      productCode: product.code,
      giftCode: gift?.code,
      productName: product.name,
      imageSrc: pictureOf(product),
      group: product.group,
      summary: product.summary,
      benefits: [
        ...product.benefits.map(([title, note]) => ({ title, note })),
        ...(gift ? [benefitOf(gift, call)] : []),
      ],
      applyProcess: [isNthCard ? known : 'Tell us what you do and what you earn', sent],
      list: isNthCard ? [] : Object.values(papers.card),
      things: [product.thing],
    }));
}

const line: Product = {
  productCode: 'CREDIT_LINE',
  productName: 'Credit Line',
  summary: 'Money at hand, for whatever comes',
  benefits: [
    { title: 'Draw what you need', note: 'At any time, to any account of yours' },
    { title: 'Interest for what you use', note: 'What you leave alone costs nothing' },
  ],
  applyProcess: ['Tell us what you do and what you earn', 'We decide as soon as we have your document'],
  list: Object.values(papers.creditLine),
  things: ['You can pay back more than the instalment at any time, without a fee.'],
};

/** Refuses whoever has nothing to gain from asking. */
export function checkOffered(kind: Kind, call: Call): void {
  if (kind === 'creditLine' && call.customer.books.accounts('creditLine').length > 0)
    throw new Refusal('HAS_LINE', 'You have a credit line already.');
  if (!canHaveCard(call)) throw new Refusal('NOT_ELIGIBLE', 'We have nothing to offer you at present.');
  if (kind === 'creditLine' && mostLine(call).lt(leastLine(call)))
    throw new Refusal('NOT_ELIGIBLE', 'Your other limits leave no room for a credit line.');
}

export function productsFor(kind: Kind, call: Call): readonly Product[] {
  checkOffered(kind, call);
  return kind === 'card' ? cardsFor(call) : [line];
}

/** The end of an application: a card waits until the customer holds it in his hands. */
export function openCredit(call: Call, application: Application, limit: Big): Account {
  const { books } = call.customer;
  const { kind, productName: name, productCode } = application;
  const { currency } = call.market;
  const earns = cardsOffered(call).find(({ code }) => code === productCode)?.earns;
  const account: Account =
    kind === 'card'
      ? books.openAccount({ kind, name, currency, limit, status: 'inactive', ...(earns && { earns }) })
      : books.openAccount({ kind: 'creditLine', name, currency, limit });
  Object.assign(application, { status: 'BOOKED', account });
  return account;
}
