import type { Customer } from './books/customers';
import { payeeTypeOf } from './books/payees';
import { masked } from './profile';

/** The payees whom a payment can go to, as the legacy flows list them. */
export const listPayees = ({ books }: Customer) =>
  books.payees.filter(payeeTypeOf).map(({ id, kind, nickname, name, number, bank, status, details }) => ({
    payeeInstanceID: id,
    payeeDesc: nickname,
    payeeName: name,
    accountNumber: details?.['DELIVERY'] ? number : masked({ number }),
    bankName: bank?.name,
    isActive: status === 'active',
    acctType: kind,
  }));
