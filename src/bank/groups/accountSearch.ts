import { maybe, text } from '../fields';
import { posting } from '../records/posting';
import type { FormRows } from '../rows';

/** Looks for transactions of an account, in the legacy pages. */
export const accountSearch = {
  'accountSearch/ktro_ada_accountSearch': {
    /** Opens the search, for the account that the page shows. */
    '': {},
    /** Finds transactions. What is empty or "ALL" narrows nothing. */
    search: {
      fields: {
        accountId: maybe(text),
        searchText: maybe(text),
        startDate: maybe(text),
        endDate: maybe(text),
        amountMinimum: maybe(text),
        amountMaximum: maybe(text),
        /** The day of the statement. */
        accSearchByStmt: maybe(text),
        searchTransType: maybe(text),
        accSearchByCardNo: maybe(text),
        cardMemberFilterParam: maybe(text),
        /** "NEW_TRANS", "OLD_TRANS", "HIGH_AMOUNT" or "LOW_AMOUNT" come first. */
        sortByType: maybe(text),
      },
      reply: { transactions: [posting] },
    },
  },
} as const satisfies FormRows;
