/*
 * Answers what the app asks about one account: its details with the first rows of transactions,
 * further rows, scheduled payments and pictures of cheques. Each answer finds its account anew
 * with accountOf, so a request has to name the account again. Settled and pending rows go out
 * apart. The first page and the later ones both cut their rows from settledOn, which lets the last
 * reference of one page mark the start of the next.
 */
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { decimalText } from '#stand-ins/bank/books/amounts';
import { notYours } from '#stand-ins/bank/books/books';
import { dealIn } from '#stand-ins/bank/books/dual-currency';
import { priceOf, security } from '#stand-ins/bank/books/prices';
import type { Account } from '#stand-ins/bank/books/records';
import { leastDueOn } from '#stand-ins/bank/card-ledger';
import { chequeImage } from '#stand-ins/bank/cheque';
import { askForCode } from '#stand-ins/bank/code-by-message';
import {
  accountWithDetails,
  cardsOn,
  minimumPayment,
  ordersOn,
  scheduledOf,
  statementsOf,
  transactionsOf,
} from '#stand-ins/bank/ledger';
import { describe } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';

/**
 * The length of a page, and also the least that detailsOf sends for a whole account.
 */
const rowsOfPage = 20;

/** A deep link knows the number only, or nothing at all: then it is the customer's first account. */
function accountOf({ customer: { books }, fields: { accountId, accountNumber } }: FormCall): Account {
  // Without a number the test holds for the first account at once. A number that fits no account
  // leaves this undefined.
  const named = books.accounts().find(({ number }) => !accountNumber || number === accountNumber);
  // An id in the request wins over the number. An empty id counts as none.
  return accountWithDetails(books, accountId || named?.id);
}

/**
 * Goes on after the row that the app names by its reference, not by a count, so rows that have
 * come in on top since then neither repeat nor skip any.
 */
function nextTransactions(call: FormCall) {
  const settled = settledOn(call);
  const place = settled.findIndex(({ refNo }) => refNo === call.fields['after']);
  // A reference that isn't among the settled rows of this account is refused. Without this, -1 + 1
  // would start again at the first row.
  if (place < 0) throw notYours();
  return pageOf(settled.slice(place + 1), rowsOfPage);
}

/**
 * Looks through the postings themselves, since these carry the cheque. A posting that doesn't
 * exist and one without a cheque get the same refusal.
 */
function getCheckImage(call: FormCall): object {
  const postings = call.customer.books.postings(accountOf(call));
  const paid = postings.find(({ reference }) => reference === call.fields['refNo']);
  if (!paid?.cheque) throw new Refusal('NO_IMAGE', 'There is no picture of this cheque.');
  // The picture is made inside the callback, which is handed to askForCode along with the call.
  return askForCode(call, () => ({ chequeImage: chequeImage(paid, call.market) }));
}

const settledOn = (call: FormCall) =>
  transactionsOf(call.customer.books, accountOf(call), call.market).filter(({ isPending }) => !isPending);

/**
 * The flag tells whether rows are left over: 20 rows at a length of 20 give 'N', 21 give 'Y'.
 */
const pageOf = <Row>(rows: readonly Row[], length: number) => ({
  transactions: rows.slice(0, length),
  paginationFlag: rows.length > length ? 'Y' : 'N',
});

/** All of one card comes at once, and no fewer rows than the app shows already. */
function detailsOf(call: FormCall) {
  const { customer, market, fields } = call;
  const { books } = customer;
  const account = accountOf(call);
  const pending = transactionsOf(books, account, market).filter(({ isPending }) => isPending);
  const isOfCard = ({ cardId }: { readonly cardId?: string }) => cardId === fields['cardId'];
  // An app that shows 45 rows gets 45 again on a refresh, one that shows 5 gets 20. A missing or
  // unreadable number becomes 0, and so 20 too.
  const length = Math.max(rowsOfPage, Number(fields['rows']) || 0);
  // A deposit without a term of its own takes its terms from dealIn. For other kinds of account
  // the rate and the date of maturity stay undefined.
  const terms = account.kind === 'deposit' ? (account.term ?? dealIn(books, account)) : undefined;
  // With a card named, both lists are cut down to its rows and orders are left out. For the whole
  // account, orders come before the pending rows.
  return {
    account: describe(books, account),
    listOfCards: cardsOn(account),
    objAccountDetails: {
      dateInfo: statementsOf(account),
      interestRate: terms && String(terms.rate),
      maturityDate: terms?.maturesOn,
      objMinPymtWarning: minimumPayment(books, account, leastDueOn(books, account, market), market),
      holdings: books.holdings(account).map(({ code, quantity }) => ({
        name: security(code).name,
        quantity: quantity.toFixed(),
        worth: decimalText(priceOf(code, quantity, account.currency), account.currency),
      })),
    },
    ...(fields['cardId']
      ? {
          pendingTransactions: pending.filter(isOfCard),
          transactions: settledOn(call).filter(isOfCard),
          paginationFlag: 'N',
        }
      : { pendingTransactions: [...ordersOn(account), ...pending], ...pageOf(settledOn(call), length) }),
  };
}

/** An account or a card with its transactions. */
export const accountDetails: Answers = {
  ways: [
    {
      group: 'Accounts',
      label: 'Account details',
      key: 'ADA',
      isLegacy: true,
      shows: 'Everyday Account',
    },
  ],
  forms: {
    'transMenu/ktro_common_noForm': { '': () => ({}) },
    'accountDetails/ktro_ada_accountDetails': { '': detailsOf, refresh: detailsOf },
    'accountDetails/ktro_ada_nextTransactions': { nextTransactions },
    'accountDetails/ktro_ada_futureTransaction': {
      scheduleTrans: (call) => ({ transactions: scheduledOf(call.customer.books, accountOf(call)) }),
    },
    'accountDetails/ktro_ada_chequeImage': { getCheckImage },
  },
  pages: {
    transMenu: {
      action: 'QXZ/ada/transMenu.action',
      transitions: [{ name: 'transMenu', view: 'kettro-transMenu', is_default: true }],
    },
    accountDetails: {
      action: 'QXZ/ada/accdetails.action',
      markup: () => '<div data-role="page" id="kettro-accountDetails"></div>',
    },
  },
};
