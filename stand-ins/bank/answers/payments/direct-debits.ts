import type { Answers } from '#stand-ins/bank/answer';
import { type Bank, banks } from '#stand-ins/bank/books/banks';
import { bankOfBranch } from '#stand-ins/bank/books/branches';
import { Refusal } from '#stand-ins/bank/refusal';

/** Who may collect from the customer, and the banks whose accounts money can go to. */
export const directDebits: Answers = {
  services: {
    'payments/bankList': ({ market }) => ({
      bankInformationList: Object.values<Bank>(banks)
        .filter(({ country }) => !country)
        .map(({ code, name }) => ({
          bankIdentifierCode: code,
          bankName: name,
          ...(market.name === 'ID' && { bankIndication: '01' }),
        })),
    }),
    'eddaServices/retrieveDirectDebitFulfillmentArrangementAuthorizationList': ({ customer, query }) => {
      const { books } = customer;
      const [account] = books.accounts('current');
      const billers = account ? books.payees.filter(({ kind }) => kind === 'biller') : [];
      if (query.get('paymentType') !== 'DD' || billers.length === 0)
        throw new Refusal('noRecordFound', 'Nobody collects from your accounts.');
      return {
        authorizationList: billers.map(({ id, name, number, status }) => ({
          authorizationId: id,
          creditorName: name,
          creditorReference: number,
          debitAccountId: account?.id,
          authorizationStatus: status.toUpperCase(),
        })),
      };
    },
  },
  forms: {
    'payments/bankNameByBankCode': ({ fields }) => ({ bankName: bankOfBranch(fields['BankCode']) }),
  },
};
