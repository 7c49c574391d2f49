/*
 * Lets a customer see and change three limits on BLIK payments, all tied to the one account that
 * he pays from. The inquiry works out the bounds from one table and puts in either what he has set
 * or the usual amount. The protected update holds the new amount against the same table, then
 * stores it where the next inquiry finds it. Amounts in the table are for a price level of 1, so
 * each use multiplies them by the market's.
 */
import type { Answers, Call } from '#stand-ins/bank/answer';
import { amountOf } from '#stand-ins/bank/books/amounts';
import type { Account } from '#stand-ins/bank/books/records';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/** By type: the field of the customer's own limit, what that begins with, and the most that it can be. */
const limits = {
  MBLDL: { field: 'customerBlikPointToPointTrfLmtAmt', usual: 30_000, maximum: 100_000 },
  MBLTX: { field: 'customerBlikOneTimeTelTrfLmtAmt', usual: 15_000, maximum: 50_000 },
  ATMDL: { field: 'customerBlikPaymentLimitAmount', usual: 50_000, maximum: 150_000 },
};
/**
 * The same for all three types, and scaled like the maxima: at a price level of 2, MBLTX runs from
 * 200 to 100000 and stands at 30000 until it is changed.
 */
const minimum = 100;

/**
 * Holds, by type, just the limits that were changed. The update writes here and the inquiry reads,
 * so both have to ask with the same customer.
 */
const changed = remember(() => new Map<string, string>());

/** From which he can pay. Who has none doesn't use BLIK. */
const accountsOf = ({ customer, market }: Call): readonly Account[] =>
  customer.books.accounts('current').filter(({ currency }) => currency === market.currency);

/** What the customer pays from. */
function assignedAccount(call: Call): Account {
  // The first in the market's currency counts. The inquiry names it and the update insists on it,
  // so both have to choose in the same way.
  const [account] = accountsOf(call);
  // Thrown in just the case in which the enrolment check answers false.
  if (!account) throw new Refusal('NOT_ENROLLED', 'There is no account to pay from.');
  return account;
}

export const mobilePaymentLimits: Answers = {
  ways: [
    {
      group: 'Payments',
      label: 'Change BLIK limits',
      key: 'LUMORA_BLIKLIMITS',
      shows: 'BLIK limits',
      countries: ['RU'],
    },
    {
      group: 'Payments',
      label: 'Change the daily BLIK payment limit',
      key: 'LUMORA_BLIKLIMIT',
      params: { limitType: 'ATMDL' },
      shows: 'Change this limit',
      leave: ['Back', 'Back'],
      countries: ['RU'],
    },
  ],
  services: {
    'BlikLimit/dpEnrollCheck': (call) => ({ enrollmentStatusFlag: accountsOf(call).length > 0 }),
    'BlikLimit/inquiry': (call) => {
      const account = assignedAccount(call);
      const { priceLevel } = call.market;
      return {
        assignedAccountNumber: account.id,
        bankLimitCheck: Object.entries(limits).map(([limitType, { maximum }]) => ({
          limitType,
          minimumAmount: String(minimum * priceLevel),
          maximumAmount: String(maximum * priceLevel),
        })),
        customerLimitCheck: Object.fromEntries(
          Object.entries(limits).map(([limitType, { field, usual }]) => [
            field,
            changed(call.customer).get(limitType) ?? String(usual * priceLevel),
          ]),
        ),
      };
    },
    'BlikLimit/UpdatePaymentOrderProcedureBlikTransactionCustomerLimit': protect(
      'authentication/blikLimit',
      (call) => {
        const { body, customer, market } = call;
        const account = assignedAccount(call);
        const limitType = String(body.limitType);
        // A Map rather than limits[limitType]: the type comes from the request, and a name that
        // every object inherits, such as "constructor", must not count as a limit.
        const limit = new Map(Object.entries(limits)).get(limitType);
        const sent = body.customerCurrentBlikLimitAmount;
        const amount = amountOf(sent, market.currency);
        // The type has to be known before the maximum can be read below. The minimum itself is
        // allowed: at a price level of 1, 100 passes and 99.99 doesn't.
        if (!limit || amount.lt(minimum * market.priceLevel) || body.assignedAccountNumber !== account.id)
          throw new Refusal('BAD_LIMIT', 'We do not offer this limit. Please choose another one.');
        // Has a code of its own, apart from BAD_LIMIT. The maximum itself passes.
        if (amount.gt(limit.maximum * market.priceLevel))
          throw new Refusal('customerSetLimitExceededBankWideLimit', 'No customer may pay so much.');
        // The inquiry doesn't look at the status, so a customer can see his limits and still be
        // refused here.
        if (account.status !== 'active')
          throw new Refusal('transactionDenied', 'Nothing can be paid from this account at present.');
        // As he has written it: "1234.50" stays that.
        changed(customer).set(limitType, String(sent));
        return {};
      },
    ),
  },
};
