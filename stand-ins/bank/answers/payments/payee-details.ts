import type { Answers } from '#stand-ins/bank/answer';
import { ownBank } from '#stand-ins/bank/books/banks';

/** By which account, or number on the bill, those are paid whom the customer has paid before. */
export const payeeDetails: Answers = {
  services: {
    'payeeDetails/payeeIdDetails': ({ customer: { books }, uri }) => {
      const { kind, name, number, bank, details: more } = books.payee(uri[0]);
      if (kind === 'biller') {
        const billPaymentPayee = { payeeAccountNumber: number, billTypeCode: more?.['BILLTYPE'] };
        return { PayeeDetailsResponse: { billPaymentPayee } };
      }
      const details = {
        payeeName: name,
        payeeAccountNumber: number,
        payeeBankName: (bank ?? ownBank).name,
        payeeBankCode: bank?.code ?? '',
      };
      return {
        PayeeDetailsResponse: bank ? { externalDomesticPayee: details } : { internalDomesticPayee: details },
      };
    },
  },
};
