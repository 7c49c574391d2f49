import type { Answers } from '#stand-ins/bank/answer';
import type { Payee } from '#stand-ins/bank/books/records';
import { paged } from '#stand-ins/bank/paged';

/** In the country: money abroad goes another way. */
const isPayable = ({ kind, bank }: Payee) => kind === 'biller' || (kind === 'person' && !bank?.country);

const paymentTypeOf = ({ kind, bank }: Payee) =>
  kind === 'biller' ? 'BILL_PAYMENT' : bank ? 'EXTERNAL_DOMESTIC' : 'INTERNAL_DOMESTIC';

/** Whom customers have paid before. */
export const registeredPayees: Answers = {
  services: {
    'payments/getBillPaymentPayees': ({ customer: { books }, query }) =>
      paged(
        'payeeList',
        books.payees.filter(isPayable).map((payee) => ({
          payeeId: payee.id,
          payeeNickname: payee.nickname,
          payeeName: payee.name,
          paymentType: paymentTypeOf(payee),
          payeeStatus: payee.status.toUpperCase(),
          displayAccountNumber: `••••${payee.number.slice(-4)}`,
        })),
        query,
      ),
    'payeeDetails/payeeIdDetails': ({ customer: { books }, uri }) => {
      const { name, number, bank } = books.payee(uri[0]);
      const details = {
        payeeName: name,
        payeeAccountNumber: number,
        payeeBankName: bank?.name ?? 'Quenlo',
        payeeBankCode: bank?.code ?? '',
      };
      return {
        PayeeDetailsResponse: bank ? { externalDomesticPayee: details } : { internalDomesticPayee: details },
      };
    },
  },
};
