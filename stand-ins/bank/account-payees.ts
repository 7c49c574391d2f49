/** Whom customers pay by the number of an account in the country, as lists of payees have them. */
import type { RegisteredPayee } from '#domains/payments/pay-by-card/tollway-data-service';
import type { Books } from './books/books';
import { payeeTypeOf } from './books/payees';
import { masked } from './profile';

export const accountPayees = ({ payees }: Books): readonly RegisteredPayee[] =>
  payees
    .filter((payee) => ['1', '2'].includes(payeeTypeOf(payee)?.code ?? ''))
    .map((payee) => ({
      payeeId: payee.id,
      payeeNickname: payee.nickname,
      payeeName: payee.name,
      paymentType: payee.bank ? 'EXTERNAL_DOMESTIC' : 'INTERNAL_DOMESTIC',
      displayAccountNumber: masked(payee),
    }));
