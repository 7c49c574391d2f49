/*
 * Lists the payees of a customer's accounts page by page, and shows the details of one by the id
 * in the path.
 */
import type { Answers } from '#stand-ins/bank/answer';
import { accountPayees } from '#stand-ins/bank/account-payees';
import { paged } from '#stand-ins/bank/paged';

/** Whom customers have paid before. */
export const registeredPayees: Answers = {
  services: {
    'payments/getBillPaymentPayees': ({ customer, query }) =>
      paged('payeeList', accountPayees(customer.books), query),
    'payeeDetails/payeeIdDetails': ({ customer: { books }, uri }) => {
      const { name, number, bank } = books.payee(uri[0]);
      const details = {
        payeeName: name,
        payeeAccountNumber: number,
        payeeBankName: bank?.name ?? 'Quenlo',
        payeeBankCode: bank?.code ?? '',
      };
      // The wrapper's key tells the two kinds apart: a payee without a bank counts as internal,
      // under this bank's own name and a blank code.
      return {
        PayeeDetailsResponse: bank ? { externalDomesticPayee: details } : { internalDomesticPayee: details },
      };
    },
  },
};
