/** Whom customers pay by the number of an account in the country, as lists of payees have them. */
import type { RegisteredPayee } from '#domains/payments/pay-by-card/tollway-data-service';
import type { Books } from './books/books';
import { masked } from './profile';

export const accountPayees = ({ payees }: Books): readonly RegisteredPayee[] =>
  payees
    .filter(({ kind, bank }) => kind === 'person' && !bank?.country)
    .map((payee) => ({
      payeeId: payee.id,
      payeeNickname: payee.nickname,
      payeeName: payee.name,
      paymentType: payee.bank ? 'EXTERNAL_DOMESTIC' : 'INTERNAL_DOMESTIC',
      displayAccountNumber: masked(payee),
    }));
