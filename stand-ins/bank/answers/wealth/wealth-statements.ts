/*
 * Answers one service with the highlights of a customer's newest statement in one relationship. It
 * settles which relationship is meant, keeps the stated accounts that belong to it, and takes the
 * first period found for those accounts as the latest. Balances and holdings are then read as of
 * that period's statement date, so the figures in one reply describe the same day. Without a
 * relationship or a period the reply is an empty object.
 */
import type { Answer } from '#bank/calls';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { security } from '#stand-ins/bank/books/prices';
import type { Account } from '#stand-ins/bank/books/records';
import { masked } from '#stand-ins/bank/profile';
import { balanceOn, isDebt, periodsOf, statedAccounts, wasOpen } from '#stand-ins/bank/statements';

function highlightOf(call: ServiceCall, account: Account, day: string) {
  // Counts only where the account is no debt, since the debt check below comes first.
  const cash = account.kind === 'investment' ? ('Cash' as const) : ('Balance' as const);
  return {
    name: account.name,
    displayNumber: masked(account),
    balanceIs: isDebt(account) ? ('Owed' as const) : cash,
    currencyCode: account.currency,
    closingBalance: balanceOn(call, account, day),
    holdings: call.customer.books
      .holdings(account, day)
      .map(({ code, quantity }) => ({ name: security(code).name, quantity: quantity.toFixed() })),
  };
}

/** What has been closed since then stands among them. */
function highlights(call: ServiceCall): Answer<'wealthStatements/highlights'> {
  const { books } = call.customer;
  const { relationshipId } = call.body;
  // With no id in the call, the first investment account decides. A customer without one ends up
  // with undefined here, and so with the empty reply.
  const relationship =
    relationshipId === undefined
      ? books.accounts('investment')[0]?.relationship
      : books.relationship(relationshipId);
  const accounts = statedAccounts(books).filter((account) => account.relationship === relationship);
  const [latest] = periodsOf(call, accounts);
  if (!relationship || !latest) return {};
  const { id: relationShipId, title: relationshipName } = relationship;
  const { statementDate } = latest;
  // Being open that day is not enough for an account closed since: it also needs a balance above
  // zero on the statement date. An account that is not closed stays even at zero.
  return {
    relationShipId,
    relationshipName,
    latest: { statementId: `${relationShipId}/${statementDate}`, statementDate },
    accounts: accounts
      .filter((account) => wasOpen(call, account, statementDate))
      .filter((account) => account.status !== 'closed' || Number(balanceOn(call, account, statementDate)) > 0)
      .map((account) => highlightOf(call, account, statementDate)),
  };
}

/** What the wealth of customers came to in their latest statement. */
export const wealthStatements: Answers = {
  ways: [
    {
      group: 'Wealth',
      label: 'Statement highlights',
      key: 'LUMORA_WEALTH_STATEMENTS',
      shows: 'Statement highlights',
    },
  ],
  services: { 'wealthStatements/highlights': highlights },
};
