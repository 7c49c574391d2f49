import type { Answers } from '#stand-ins/bank/answer';

/** By which account those are paid whom the customer has paid before. */
export const payeeDetails: Answers = {
  services: {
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
