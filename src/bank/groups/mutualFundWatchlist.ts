import { id, loose, maybe, text } from '../fields';
import { listedFund } from '../records/fund';
import type { ServiceRows } from '../rows';

/** Lists of funds on which a customer keeps an eye. Each is known by its name. */
export const mutualFundWatchlist = {
  /** The customer's lists, and which of them have a fund. */
  'mutualFundWatchlist/list': {
    body: {
      sortByCriteria: text,
      sortingCriteriaOrder: text,
      actionCode: text,
      /** Which lists have it? */
      fundCode: maybe(text),
    },
    reply: { watchlists: [{ watchListName: id, totalFundCount: loose, fundPresentIndicator: loose }] },
  },
  /** The funds on one list. */
  'mutualFundWatchlist/funds': { body: { watchListName: text }, reply: { funds: [listedFund] } },
  /** Begins an empty list. */
  'mutualFundWatchlist/create': { body: { watchListName: text } },
  /** Deletes a list with all that is on it. */
  'mutualFundWatchlist/delete': { body: { watchListName: text }, refuses: ['NO_SUCH_LIST'] },
  /** Puts a fund on a list. */
  'mutualFundWatchlist/addFund': { body: { watchListName: text, fundCode: text }, refuses: ['LIST_FULL'] },
  /** Takes funds off a list. */
  'mutualFundWatchlist/removeFunds': { body: { watchListName: text, fundCodes: [text] } },
  /** What was traded last with these investments, or with all. */
  'mutualFundWatchlist/lastTraded': { query: { relationshipId: text }, reply: { funds: [listedFund] } },
} as const satisfies ServiceRows;
