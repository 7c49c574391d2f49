/** The shares of a market that stand on the customer's watchlists, with today's prices. */
import { listedOrNone } from '#base/told';
import { fillIn } from '#base/text';

import { textIn } from '#legacy/runtime/fields/field';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { draw } from '#legacy/toolkit/templates';
import { choiceFields, fill, market, offer, offerChoice, openLanding, page } from '../frame/frame';
import { showChange, showPrice } from '../frame/prices';
import { stocksIn } from '../frame/stock';
import renderList from './list.hbs';
import renderStocks from './stocks.hbs';
import { texts } from './texts';

const listField = 'watchListName';
/**
 * Stands for no single list. It is a word of this page, so load leaves the id out when it is
 * chosen.
 */
const all = 'ALL';

export const open = (): void =>
  openLanding(() => {
    const list = { id: listField, label: texts.list, isPicker: true };
    showSteps(page, renderList({ choice: [...choiceFields('ebrkWatch'), list] }));
    offerChoice('ebrkWatch', load);
    load();
  });

function load(): void {
  const chosen = textIn(listField);
  const step = bankStep('ebrkLanding/ktro_common_noForm', 'getWatchList', {
    marketId: market().marketId,
    watchListId: chosen === all ? undefined : chosen,
  });
  fill(
    'ebrkWatchList',
    step,
    ({ stockDetailsList, watchLists, watchListId = all }) => {
      // The lists come with the shares, so the field is offered anew after each answer. The bank's
      // reply says which list is chosen, and where it names none, it is the choice of all lists.
      // Picking another runs load again, which reads the field. A list without a name is shown by
      // its id.
      offer(listField, {
        title: texts.list,
        options: [
          { value: all, label: texts.allLists },
          ...listedOrNone('watchListId', watchLists).map(({ watchListId: value, watchListName: label }) => ({
            value,
            label: label || value,
          })),
        ],
        chosen: watchListId,
        take: load,
      });
      const rows = stocksIn(stockDetailsList).map(
        ({ stockName, stockCode, stockCurrency, lastPrice, change }) => {
          // Without a change to show, the row keeps its price and leaves out the note below it.
          const today = showChange(change);
          return {
            title: stockName,
            note: stockCode,
            value: showPrice(lastPrice, stockCurrency),
            valueNote: today && fillIn(texts.today, { change: today }),
          };
        },
      );
      // The rows are drawn after the picker has been offered, from the same reply, so the list
      // chosen there and the shares shown belong together.
      draw('ebrkWatchList', renderStocks({ rows, listed: stockDetailsList }));
    },
    'stockDetailsList',
  );
}
