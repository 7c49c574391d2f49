/*
 * Hands out a card's number, and in one case its security code, once protect has let the call
 * through. Both ways in find the card with the same function, which takes debit cards as well as
 * accounts of the card and pay-later kinds. The service answers with the masked and the full
 * number; the form answers with number and code, each sealed for the session.
 */
import { behindMask } from '#base/text';
import type { Answers, FormCall, ServiceCall } from '#stand-ins/bank/answer';
import { notYours } from '#stand-ins/bank/books/books';
import { cardPrint as print } from '#stand-ins/bank/books/card-print';
import type { Card } from '#stand-ins/bank/books/records';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { sealFor } from '#stand-ins/bank/secrets';

/** Debit, credit or pay-later. */
function cardIn({ customer: { books } }: Pick<FormCall, 'customer'>, id: unknown): Card {
  // Debit cards are searched first, as they are kept apart from accounts; any other id is looked
  // up as an account.
  const card = books.debitCards.find((one) => one.id === id) ?? books.account(String(id));
  // Accounts of other kinds have numbers too, but no card to show. Records without a kind pass,
  // which lets debit cards through.
  if ('kind' in card && card.kind !== 'card' && card.kind !== 'payLater') throw notYours();
  // Refuses just these two states, so a card that is locked can still be shown.
  if (card.status === 'inactive' || card.status === 'blocked')
    throw new Refusal('NOT_IN_USE', 'We show the number of a card only while it is in use.');
  return card;
}

/** What is printed on a card, for the customer's phone alone to read. */
export const cardPrint: Answers = {
  services: {
    'cards/accountNumber': protect('authentication/flashDigitalCard', (call: ServiceCall) => {
      const { number } = cardIn(call, call.body['cloakedAccountNo']);
      // The order matters to the reader of the list: the masked number, made from the last four
      // digits, comes first and the full one second.
      return [{ value: behindMask(number.slice(-4)) }, { value: number }];
    }),
  },
  forms: {
    'fetchEncryptedCardNum/ktro_common_noForm': {
      '': protect('authentication/flashDigitalCard', (call: FormCall) => {
        const card = cardIn(call, call.fields['clockedAccountNum']);
        // Uses the pay-later card's own code where there is one. For other cards, or a missing
        // code, it falls back to the common one.
        const securityCode = ('payLater' in card && card.payLater?.securityCode) || print.cvv;
        return {
          accountClusters: [{ objAccountInfoTab: [{ encAccountNo: sealFor(call.session, card.number) }] }],
          encSecurityCode: sealFor(call.session, securityCode),
        };
      }),
    },
  },
};
