/*
 * Finds credit that stands on a customer's card beyond its limit and moves it to another account
 * or card of the same customer. One call tells the amount and where it can go, the other posts the
 * refund. Nothing is kept between the two: both work out the credit and the destinations from the
 * books again, so a submission holds only if it still fits what the books say.
 */
import Big from 'big.js';
import * as v from 'valibot';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import { isInUse, oneOf } from '#stand-ins/bank/books/books';
import { cashAccounts } from '#stand-ins/bank/books/cash-accounts';
import type { Account } from '#stand-ins/bank/books/records';
import { cardsInUse } from '#stand-ins/bank/cards';
import { Refusal } from '#stand-ins/bank/refusal';

/**
 * Used as a check alone: any other reason makes the parse throw before something is posted, and
 * the reason doesn't go into the posting.
 */
const reason = v.picklist(['PAID_TWICE', 'WRONG_AMOUNT', 'WRONG_CARD', 'MERCHANT']);

/** What has arrived on the card beyond what the customer owes. */
const creditOn = ({ customer: { books } }: ServiceCall, card: Account): Big =>
  card.kind === 'card' && isInUse(card) ? books.available(card).minus(card.limit) : new Big(0);

/**
 * The card itself is left out, since it would otherwise be its own destination. The same list
 * serves the offer and the check of the beneficiary.
 */
const destinationsFor = (call: ServiceCall, card: Account) =>
  [...cashAccounts(call, card.currency), ...cardsInUse(call)].filter(
    (one) => one !== card && one.currency === card.currency,
  );

const describeParty = (account: Account) => ({
  kind: account.kind === 'card' ? ('Card' as const) : ('Account' as const),
  accountId: account.id,
});

/** Customers take back what they have paid a credit card too much. */
export const cashRefund: Answers = {
  ways: [
    {
      group: 'Cards',
      label: 'Refund of a credit balance',
      key: 'LUMORA_CASHREFUND',
      shows: 'Refund of a credit balance',
      markets: ['SG'],
      customer: 'demo-overpaid',
    },
  ],
  services: {
    'cashRefund/overpaid': (call) => {
      const { cardId } = call.body;
      const { books } = call.customer;
      // Without a card id the first card with a credit is taken, and a second one shows only when
      // it is asked for by its id.
      const cards = cardId === undefined ? books.accounts('card') : [books.account(cardId)];
      const card = cards.find((one) => creditOn(call, one).gt(0));
      if (!card) return {};
      return {
        card: describeParty(card),
        currency: card.currency,
        amount: decimalText(creditOn(call, card), card.currency),
        destinations: destinationsFor(call, card).map(describeParty),
      };
    },
    'cashRefund/submit': (call) => {
      const { books } = call.customer;
      const from = books.account(call.body['cardId']);
      const to = oneOf(destinationsFor(call, from), call.body['beneficiary']);
      v.parse(reason, call.body['reason']);
      const amount = amountOf(call.body['amount'], from.currency);
      // With a limit of 5000 and 5120 available the credit is 120, and only exactly 120 passes: a
      // part of it is refused like a larger sum.
      if (!amount.eq(creditOn(call, from)))
        throw new Refusal(
          'NOT_OVERPAID',
          'What is on your card has changed in the meantime. Please look at the amount again.',
        );
      const refund = { from, to, amount, description: 'Refund of a credit balance', isCharge: true } as const;
      return { reference: books.post(refund) };
    },
  },
};
