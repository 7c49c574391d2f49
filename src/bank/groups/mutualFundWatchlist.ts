import { loose, maybe, text } from '../fields';
import { listedFund } from '../records/fund';
import type { ServiceRows } from '../rows';

const refuses = ['NO_SUCH_LIST', 'NAME_TAKEN', 'TOO_MANY_LISTS', 'LIST_FULL'] as const;

/** Lists of funds on which a customer keeps an eye. Each is known by its name. */
export const mutualFundWatchlist = {
  'mutualFundWatchlist/list': {
    body: {
      sortByCriteria: text,
      sortingCriteriaOrder: text,
      actionCode: text,
      /** Which lists have it? */
      fundCode: maybe(text),
    },
    reply: { watchlists: [{ watchListName: text, totalFundCount: loose, fundPresentIndicator: loose }] },
  },
  'mutualFundWatchlist/funds': { body: { watchListName: text }, reply: { funds: [listedFund] }, refuses },
  'mutualFundWatchlist/create': { body: { watchListName: text }, refuses },
  'mutualFundWatchlist/delete': { body: { watchListName: text }, refuses },
  'mutualFundWatchlist/addFund': { body: { watchListName: text, fundCode: text }, refuses },
  'mutualFundWatchlist/removeFunds': { body: { watchListName: text, fundCodes: [text] }, refuses },
  /** What was traded last with these investments, or with all. */
  'mutualFundWatchlist/lastTraded': { query: { relationshipId: text }, reply: { funds: [listedFund] } },
} as const satisfies ServiceRows;
