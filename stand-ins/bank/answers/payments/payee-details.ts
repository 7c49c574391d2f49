/*
 * Looks up one payee by the id in the address and answers in one of four shapes: biller,
 * cross-border, other domestic bank or own bank. The biller test comes first, and the later ones
 * deal with what is left.
 */
import type { Answers } from '#stand-ins/bank/answer';
import { ownBank } from '#stand-ins/bank/books/banks';
import { isAbroad, payeeTypeOf } from '#stand-ins/bank/books/payees';

/** By which account, or number on the bill, those are paid whom the customer has paid before. */
export const payeeDetails: Answers = {
  services: {
    'payeeDetails/payeeIdDetails': ({ customer: { books }, market, uri }) => {
      const payee = books.payee(uri[0]);
      const { kind, name, number, bank, details: more } = payee;
      if (kind === 'biller') {
        const billPaymentPayee = { payeeAccountNumber: number, billTypeCode: more?.['BILLTYPE'] };
        return { PayeeDetailsResponse: { billPaymentPayee } };
      }
      if (isAbroad(payeeTypeOf(payee))) {
        // Without a currency of the bank's it is USD. Ada with number 12345678 gets the note
        // Ada-5678.
        const [currencyCode, payeeNotes] = [bank?.currency ?? 'USD', `${name}-${number.slice(-4)}`];
        return { PayeeDetailsResponse: { crossBorderWireTransfersPayee: { currencyCode, payeeNotes } } };
      }
      // A payee without a bank is held at the customer's own bank, which gives the name but leaves
      // the code empty.
      const details = {
        payeeName: name,
        payeeAccountNumber: number,
        payeeBankName: (bank ?? ownBank).name,
        payeeBankCode: bank?.code ?? '',
        currencyCode: market.currency,
      };
      return {
        PayeeDetailsResponse: bank ? { externalDomesticPayee: details } : { internalDomesticPayee: details },
      };
    },
  },
};
