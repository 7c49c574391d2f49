/** The bar codes by which cards are paid, on their bills and on payment slips. */
import Big from 'big.js';
import { currencyDecimals } from '#base/money';
import { Refusal } from '../refusal';
import type { Customer } from './customers';
import type { Account } from './records';

/** A lock keeps nobody from paying what he owes, nor does the loss of the card. */
export const payableCards = ({ books }: Customer): readonly Account[] =>
  books
    .accounts('card')
    .filter((card) => ['active', 'locked'].includes(card.status) || books.balance(card).lt(0));

/** On bills it stands for the card's own number. */
export const referenceOf = (holder: Customer, card: Account) => `90${holder.number}${card.number.slice(-4)}`;

/** By its own number, or by the one on its bills. */
export const cardToPay = (holder: Customer, number = ''): Account | undefined =>
  payableCards(holder).find((card) => [card.number, referenceOf(holder, card)].includes(number));

const coins = (currency: string) => new Big(10).pow(currencyDecimals(currency));

/** The card, by the customer's number and its last digits, and behind it the amount in the smallest coins. */
export const barcodeFor = (holder: Customer, card: Account, amount: Big): string =>
  referenceOf(holder, card) + amount.times(coins(card.currency)).toFixed(0).padStart(10, '0');

export function readBarcode(barcode = '', currency: string) {
  const { reference, amount } = /^(?<reference>90\d{11})(?<amount>\d{10})$/.exec(barcode)?.groups ?? {};
  if (!reference || !amount)
    throw new Refusal('UNKNOWN_BARCODE', 'This is not the bar code of a card. Please type in what you see.');
  return { reference, amount: new Big(amount).div(coins(currency)) };
}
