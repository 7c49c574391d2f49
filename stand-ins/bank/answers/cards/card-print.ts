import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { notYours } from '#stand-ins/bank/books/books';
import { cardPrint as print } from '#stand-ins/bank/books/card-print';
import type { Card } from '#stand-ins/bank/books/records';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { sealFor } from '#stand-ins/bank/secrets';

/** Debit, credit or pay-later. */
function cardIn({ customer: { books }, fields }: FormCall): Card {
  const id = fields['clockedAccountNum'];
  const card = books.debitCards.find((one) => one.id === id) ?? books.account(id);
  if ('kind' in card && card.kind !== 'card' && card.kind !== 'payLater') throw notYours();
  if (card.status === 'inactive' || card.status === 'blocked')
    throw new Refusal('NOT_IN_USE', 'We show the number of a card only while it is in use.');
  return card;
}

/** What is printed on a card, for the customer's phone alone to read. */
export const cardPrint: Answers = {
  forms: {
    'fetchEncryptedCardNum/ktro_common_noForm': {
      '': protect('authentication/flashDigitalCard', (call: FormCall) => {
        const card = cardIn(call);
        const securityCode = ('payLater' in card && card.payLater?.securityCode) || print.cvv;
        return {
          accountClusters: [{ objAccountInfoTab: [{ encAccountNo: sealFor(call.session, card.number) }] }],
          encSecurityCode: sealFor(call.session, securityCode),
        };
      }),
    },
  },
};
