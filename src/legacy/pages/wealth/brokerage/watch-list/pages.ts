/** The shares of a market that stand on the customer's watchlists, with today's prices. */
import type { FlowReply } from '#base/flow';
import { fillIn } from '#base/text';
import { textIn } from '#legacy/runtime/fields/field';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { draw } from '#legacy/toolkit/templates';
import { choiceFields, fill, offer, offerChoice, openLanding, page } from '../frame/frame';
import { showChange, showPrice } from '../frame/prices';
import renderList from './list.hbs';
import renderStocks from './stocks.hbs';
import { texts } from './texts';

interface WatchList extends FlowReply {
  readonly watchLists?: readonly { readonly watchListId: string; readonly watchListName: string }[];
  /** Whose shares these are. Nothing for all lists. */
  readonly watchListId?: string;
  readonly stockDetailsList?: readonly {
    readonly stockName: string;
    readonly stockCode: string;
    readonly stockCurrency: string;
    readonly lastPrice: string;
    /** Since yesterday, in percent: "-0.4". */
    readonly change: string;
  }[];
}

const listField = 'watchListName';
const all = 'ALL';

export const open = (): void =>
  openLanding(() => {
    const list = { id: listField, label: texts.list, isPicker: true };
    showSteps(page, renderList({ choice: [...choiceFields('ebrkWatch'), list] }));
    offerChoice('ebrkWatch', load);
    load();
  });

const load = (): void => {
  const fields = { watchListId: textIn(listField) };
  const step = { event: 'getWatchList', fields };
  fill('ebrkWatchList', step, ({ stockDetailsList = [], watchLists = [], watchListId = all }: WatchList) => {
    offer(listField, {
      title: texts.list,
      options: [
        { value: all, label: texts.allLists },
        ...watchLists.map(({ watchListId: value, watchListName: label }) => ({ value, label })),
      ],
      chosen: watchListId,
      take: load,
    });
    const rows = stockDetailsList.map(({ stockName, stockCode, stockCurrency, lastPrice, change }) => ({
      title: stockName,
      note: stockCode,
      value: showPrice(lastPrice, stockCurrency),
      valueNote: fillIn(texts.today, { change: showChange(change) }),
    }));
    draw('ebrkWatchList', renderStocks({ rows }));
  });
};
