/*
 * Lets the customer fetch money from other banks, and keeps the consents he gives those banks for
 * his accounts here. Fetching takes two calls: review checks the amount and keeps the order, then
 * request confirms it and posts the money, pending unless the bank is already among the senders.
 * Consents are listed, given and ended at once, each time through consentsOf, which first drops
 * those of closed accounts. Senders and consents are separate: a change to one leaves the other as
 * it was.
 */
import type { Answers, Call } from '#stand-ins/bank/answer';
import { amountOf } from '#stand-ins/bank/books/amounts';
import { type Bank, bankWithCode, localBanks, mostFromOtherBanks } from '#stand-ins/bank/books/banks';
import { oneOf } from '#stand-ins/bank/books/books';
import { cashAccounts } from '#stand-ins/bank/books/cash-accounts';
import type { Customer } from '#stand-ins/bank/books/customers';
import type { Account } from '#stand-ins/bank/books/records';
import { cardsInUse } from '#stand-ins/bank/cards';
import { orders } from '#stand-ins/bank/orders';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

interface Consent {
  readonly consentId: string;
  readonly bank: Bank;
  readonly account: Account;
}

interface Order {
  readonly bank: Bank;
  readonly account: Account;
  readonly amount: unknown;
  readonly isPermanent: boolean;
}

/** The other banks that send money without asking the customer, and those that may take some from here. */
const senders = remember(() => new Set<Bank>());
const consents = remember((): Consent[] => []);
const requests = orders<Order>();

/** What was taken from an account that is closed is not taken from another. */
function consentsOf(customer: Customer): Consent[] {
  const given = consents(customer);
  // Changes the remembered array in place, because a new array would leave the closed accounts in
  // the one that later calls get. The filter runs before splice removes anything: of three
  // consents with one closed, two are picked out first, then all three make way for them.
  given.splice(0, given.length, ...given.filter(({ account }) => account.status !== 'closed'));
  return given;
}

/** What can be paid into: cards, too. */
const destinations = (call: Call) => [...cashAccounts(call), ...cardsInUse(call)];

/**
 * Both requestOptions and review take the bounds from here, so what is shown is what is enforced.
 * At a priceLevel of 10 the minimum is "1000".
 */
const limits = ({ market }: Call) => ({
  minAmount: String(100 * market.priceLevel),
  maxAmount: String(mostFromOtherBanks(market)),
});

const bankView = ({ name, code }: Bank) => ({
  beneficiaryBankName: name,
  beneficiaryBankCodes: [{ beneficiaryBankCode: code }],
});

const accountView = ({ id }: Account) => ({ accountId: id });

/** Money between the customer's accounts here and his own at other banks. */
export const transferRequests: Answers = {
  ways: [
    {
      group: 'Payments',
      label: 'Request money from your other banks',
      key: 'LUMORA_ME2ME_REQUEST',
      shows: 'Money from your other banks',
      markets: ['RU'],
    },
    {
      group: 'Payments',
      label: 'Let other banks take money',
      key: 'LUMORA_ME2ME_CONSENT',
      shows: 'Banks with your consent',
      markets: ['RU'],
    },
  ],
  services: {
    'me2me/requestOptions': (call) => ({
      ...limits(call),
      banks: localBanks.map((bank) => ({
        ...bankView(bank),
        perpetualFlag: senders(call.customer).has(bank),
      })),
      accounts: destinations(call).map(accountView),
    }),
    'me2me/review': (call) => {
      const { body, market } = call;
      const amount = amountOf(body.amount, market.currency);
      const { minAmount, maxAmount } = limits(call);
      // Both bounds are themselves allowed: with a minimum of 100, 100 passes and 99.99 is
      // refused.
      if (amount.lt(minAmount) || amount.gt(maxAmount))
        throw new Refusal(
          'BAD_AMOUNT',
          "You can't ask for so little, or so much. Please choose another amount.",
        );
      const order = {
        amount,
        bank: bankWithCode(body.bankCode, localBanks),
        account: oneOf(destinations(call), body.accountId),
        isPermanent: body.perpetualFlag === true,
      };
      return { controlFlowId: requests.review(call, order) };
    },
    'me2me/request': protect('authentication/me2meRequest', (call) =>
      requests.confirm(call, ({ bank, account, amount, isPermanent }) => {
        // Has to be read before the bank is added below. The first request with perpetualFlag is
        // thus still PENDING, and the next one from that bank is COMPLETED.
        const isPending = !senders(call.customer).has(bank);
        const { name: from } = bank;
        const description = 'Transfer from your own account';
        const reference = call.customer.books.post({ from, to: account, amount, description, isPending });
        // Comes after the posting, so a posting that throws does not make the bank a sender.
        if (isPermanent) senders(call.customer).add(bank);
        return { reference, status: isPending ? 'PENDING' : 'COMPLETED' };
      }),
    ),

    'me2me/consents': (call) => {
      const given = consentsOf(call.customer);
      return {
        me2meList: given.map(({ consentId, bank, account }) => ({
          consentId,
          creditorDetails: { bankName: bank.name, bankCode: bank.code },
          ...accountView(account),
        })),
        banks: localBanks.filter((bank) => !given.some((consent) => consent.bank === bank)).map(bankView),
        accounts: cashAccounts(call).map(accountView),
      };
    },
    'me2me/giveConsent': protect('authentication/me2meConsent', (call) => {
      const bank = bankWithCode(call.body.bankCode, localBanks);
      const account = oneOf(cashAccounts(call), call.body.accountId);
      // With closed accounts dropped first, a bank whose account has closed can be given consent
      // again. Otherwise a bank holds one consent at most, whichever account is chosen.
      const given = consentsOf(call.customer);
      if (given.some((consent) => consent.bank === bank))
        throw new Refusal('HAS_CONSENT', 'This bank has your consent already.');
      given.push({ consentId: call.customer.books.newId(), bank, account });
      return {};
    }),
    'me2me/endConsent': ({ customer, body }) => {
      const given = consentsOf(customer);
      const place = given.findIndex(({ consentId }) => consentId === body.consentId);
      // Without this check, a place of -1 would make splice remove the last consent in the list.
      if (place < 0) throw new Refusal('NO_CONSENT', 'This consent has ended already.');
      given.splice(place, 1);
      return {};
    },
  },
};
