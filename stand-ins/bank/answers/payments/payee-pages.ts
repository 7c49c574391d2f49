/*
 * Lists the customer's payees in pages of six. Each stored payee is turned into the row that the
 * page shows, with a payment type worked out from his kind, bank and details. Payees of the proxy
 * kind are left out before paging, except in one country, so they don't count towards the pages.
 */
import type { Answer, EntryOf } from '#bank/calls';
import type { Answers } from '#stand-ins/bank/answer';
import { isAtOtherBank } from '#stand-ins/bank/books/payees';
import type { Payee } from '#stand-ins/bank/books/records';
import { countryOf } from '#stand-ins/bank/markets';
import { paged } from '#stand-ins/bank/paged';
import { masked } from '#stand-ins/bank/profile';

const pageSize = 6;

const types = { biller: 'BILL', proxy: 'PROXY', topUp: 'TOP_UP' } as const;

type PaymentType = EntryOf<Answer<'payees/list'>['payeeList']>['paymentType'];

/**
 * The order of the tests decides: a person with both DELIVERY and a type is a CHEQUE, not a CARD,
 * and a bank matters only when neither is there.
 */
function typeOf(payee: Payee): PaymentType {
  if (isAtOtherBank(payee)) return 'EXTERNAL_DOMESTIC';
  const { kind, bank, type, details } = payee;
  if (kind !== 'person') return types[kind];
  if (details?.['DELIVERY']) return 'CHEQUE';
  if (type) return 'CARD';
  return bank ? 'OVERSEAS' : 'INTERNAL';
}

/**
 * Payees with DELIVERY show their number as it is, the others a masked one.
 */
const told = (payee: Payee) => ({
  payeeId: payee.id,
  payeeName: payee.name,
  payeeNickname: payee.nickname,
  paymentType: typeOf(payee),
  displayAccountNumber: payee.details?.['DELIVERY'] ? payee.number : masked(payee),
  bankName: payee.bank?.name,
  isActive: payee.status === 'active',
});

/** Customers look up whom they pay. */
export const payeePages: Answers = {
  ways: [{ group: 'Payments', label: 'Look up payees', key: 'LUMORA_PAYEES', shows: 'Payees' }],
  services: {
    'payees/list': ({ customer, market, query }) => {
      // Only there can he pay somebody by a phone number.
      const payees = customer.books.payees.filter(
        ({ kind }) => kind !== 'proxy' || countryOf(market) === 'HK',
      );
      return paged('payeeList', payees.map(told), query, pageSize);
    },
  },
};
