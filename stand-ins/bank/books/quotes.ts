/** The rates that the bank has promised for payments in another currency, each for half a minute. */
import { randomUUID } from 'node:crypto';
import Big from 'big.js';
import type { ServiceCall } from '../answer';
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import { amountOf, decimalText } from './amounts';
import { exchange, rateBetween } from './prices';
import type { Account } from './records';

export interface Quote {
  readonly from: Account;
  /** The customer's own account, or the currency of somebody else. */
  readonly to: Account | string;
  /** Leaves the one account. */
  readonly amount: Big;
  /** Arrives in the other. */
  readonly received: Big;
  readonly endsAt: number;
}

const promised = remember(() => new Map<unknown, Quote>());

const currencyOf = (to: Quote['to']) => (typeof to === 'string' ? to : to.currency);

/** In seconds. An answer that is on its way when they are over is still taken. */
const [validFor, grace] = [30, 3];

/** For an amount that is to leave the one account, or to arrive in the other. */
export function quoteFor(
  { session }: ServiceCall,
  { from, to, sent, isReceived }: Pick<Quote, 'from' | 'to'> & { sent: unknown; isReceived: boolean },
) {
  const currency = currencyOf(to);
  const given = amountOf(sent, isReceived ? currency : from.currency);
  const amount = isReceived ? exchange(given, currency, from.currency) : given;
  const received = isReceived ? given : exchange(given, from.currency, currency);
  if (amount.eq(0) || received.eq(0))
    throw new Refusal('TOO_LITTLE', 'This is too little to be exchanged. Please enter a higher amount.');
  const rate = rateBetween(from.currency, currency);
  const quoteId = randomUUID();
  const endsAt = Date.now() + (validFor + grace) * 1000;
  promised(session.visit).set(quoteId, { from, to, amount, received, endsAt });
  return {
    quoteId,
    validFor,
    // Below one it has eight digits, wherever they begin: a rupiah is worth next to nothing in dollars.
    rate: rate.round(rate.lt(1) ? 7 - rate.e : 6).toFixed(),
    sourceAmount: decimalText(amount, from.currency),
    destinationAmount: decimalText(received, currency),
  };
}

/** What was promised for a payment between these accounts. Each promise is kept once. */
export function takeQuote({ session }: ServiceCall, id: unknown, from: Account, to: Quote['to']): Quote {
  const quotes = promised(session.visit);
  const quote = quotes.get(id);
  quotes.delete(id);
  if (!quote || quote.from !== from || quote.to !== to || Date.now() > quote.endsAt)
    throw new Refusal('QUOTE_ENDED', 'This exchange rate has run out. Please look at the new one.');
  return quote;
}
