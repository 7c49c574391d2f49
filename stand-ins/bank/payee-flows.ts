/** What legacy flows in which customers pay have in common. */
import type { FormCall, Visitor } from './answer';
import { findBanks } from './books/banks';
import type { Customer } from './books/customers';
import { payeeTypeOf } from './books/payees';
import { askForCode } from './code-by-message';
import { masked } from './profile';

/** The payees whom a payment can go to, as the legacy flows list them. */
export const listPayees = ({ books }: Customer) =>
  books.payees.filter(payeeTypeOf).map((payee) => ({
    payeeInstanceID: payee.id,
    payeeDesc: payee.nickname,
    payeeName: payee.name,
    accountNumber: payee.details?.['DELIVERY'] ? payee.number : masked(payee),
    bankName: payee.bank?.name,
    isActive: payee.status === 'active',
    acctType: payee.kind,
    payeeType: payeeTypeOf(payee)?.code,
  }));

/** For flows in which customers activate a payee, or all of their new ones, under the event "activate". */
export function activatePayees(call: FormCall, reply: () => object): object {
  const { fields, customer } = call;
  const payee = customer.books.payee(fields['payeeInstanceID']);
  const chosen = fields['activateAllPayees'] === 'Y' ? customer.books.payees : [payee];
  return askForCode(call, () => {
    for (const one of chosen) one.status = 'active';
    return reply();
  });
}

/** For flows in which customers name a bank, under the event "bankSearch". Some know in which country it has to be. */
export const searchBanks = ({ fields }: Pick<FormCall<Visitor>, 'fields'>, isAbroad?: boolean) => ({
  banks: findBanks(fields['bankNameSearchBox'], fields['globalBankCodeSearchBox'], isAbroad).map(
    ({ name, code }) => ({
      BANKNAME: name,
      GLOBALBANKCODE: code,
      ROUTINGMETHOD: 'BIC',
    }),
  ),
});
