import type { Answers, Call } from '#stand-ins/bank/answer';
import { decimalText } from '#stand-ins/bank/books/amounts';
import { earningCards, moneyBackOf } from '#stand-ins/bank/books/debit-earnings';
import { type MoneyBack, partners } from '#stand-ins/bank/books/money-back';
import { exchange } from '#stand-ins/bank/books/prices';
import type { DebitCard } from '#stand-ins/bank/books/records';
import { masked } from '#stand-ins/bank/profile';

/** In the market's own money: a card may have drawn on several accounts. */
function earnedWith({ market: { currency } }: Call, cards: readonly DebitCard[], kind: MoneyBack) {
  return {
    currencyCode: currency,
    entries: cards
      .flatMap((card) => moneyBackOf(card, kind))
      .sort((one, other) => other.date.localeCompare(one.date))
      .map(({ reference, date, counterpart, amount, account }) => ({
        transactionReferenceId: reference,
        transactionDate: date,
        merchantName: counterpart,
        amount: decimalText(exchange(amount, account.currency, currency), currency),
      })),
  };
}

/** Money that comes back at once to whoever pays with a debit card: from some shops, or else from the card. */
export const moneyBack: Answers = {
  rules: {
    texts: {
      postlogin: {
        mastercardRebate: {
          Txt_How:
            'Pay in a shop or online with your Debit Mastercard, and 1% of the price comes back to your account at once.',
          Txt_HowElse:
            'Shops with instant cashback give theirs instead. Transfers, bills and cash bring nothing.',
        },
      },
    },
  },
  ways: [
    {
      group: 'Rewards',
      label: 'Debit card cashback',
      key: 'LUMORA_DEBITCASHBACK',
      shows: 'Instant cashback',
    },
    {
      group: 'Rewards',
      label: 'Mastercard rebate',
      key: 'LUMORA_MASTERCARDREBATE',
      shows: 'Debit Mastercard rebate',
    },
  ],
  services: {
    /** Of the card that is named, else of the first: the other may have been lost meanwhile. */
    'debitRewards/instantCashback': (call) => {
      const cards = earningCards(call.customer.books);
      const card = cards.find(({ id }) => id === call.body.cardId) ?? cards[0];
      return {
        cards: cards.map((one) => ({ cardId: one.id, displayCardNumber: masked(one) })),
        cardId: card?.id,
        offers: partners,
        ...earnedWith(call, card ? [card] : [], 'Cashback'),
      };
    },
    'debitRewards/rebateAccount': (call) => {
      const cards = earningCards(call.customer.books);
      const isInUse = cards.some(({ status }) => status === 'active');
      return {
        // 3: he gets nothing more while his card is locked, and keeps what he has.
        accountStatusId: isInUse ? 1 : cards.length > 0 ? 3 : 2,
        ...earnedWith(call, cards, 'Mastercard rebate'),
      };
    },
  },
};
