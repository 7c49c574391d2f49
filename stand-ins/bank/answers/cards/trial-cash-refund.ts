/*
 * Finds a card that holds more than nothing and pays the surplus out to another account of the
 * customer. The first service offers the card, its balance and the possible destinations; the
 * second posts the chosen amount after checking it against the balance at that moment.
 */
import type { Answers } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import type { Account } from '#stand-ins/bank/books/records';
import { masked } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';

const party = (account: Account) => ({
  kind: account.kind === 'card' ? 'Card' : 'Account',
  accountId: account.id,
  name: account.name,
  displayNumber: masked(account),
});

/** For the trial pages, which only the journeys' site has: so there is no way to them. */
export const trialCashRefund: Answers = {
  services: {
    'trialCashRefund/overpaid': ({ customer: { books } }) => {
      // A balance above zero is money that the card owes the customer. The first such card is
      // taken, and without one the answer is null.
      const card = books.accounts('card').find((one) => books.balance(one).gt(0));
      if (!card) return null;
      const { currency } = card;
      const others = books.accounts('card', 'current', 'savings').filter((one) => one !== card);
      return {
        card: party(card),
        currency,
        amount: decimalText(books.balance(card), currency),
        destinations: others.filter((one) => one.currency === currency).map(party),
      };
    },
    'trialCashRefund/submit': ({ customer: { books }, body }) => {
      const [from, to] = [books.account(body['cardId']), books.account(body['beneficiary'])];
      const amount = amountOf(body['amount'], from.currency);
      // The whole balance may go: with 25 on the card, 25 passes and 26 is refused.
      if (amount.gt(books.balance(from))) throw new Refusal('NOT_OVERPAID', 'The card holds less than that.');
      return { reference: books.post({ from, to, amount, description: 'Refund of a credit balance' }) };
    },
  },
};
