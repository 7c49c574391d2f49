/** The shares of a market that stand on the customer's watchlists, with today's prices. */
import type { FlowReply } from '#base/flow';
import { fillIn } from '#base/text';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { draw } from '#legacy/toolkit/templates';
import { choiceFields, fill, offerChoice, openLanding, page } from '../frame/frame';
import { showChange, showPrice } from '../frame/prices';
import renderList from './list.hbs';
import renderStocks from './stocks.hbs';
import { texts } from './texts';

interface WatchList extends FlowReply {
  readonly stockDetailsList?: readonly {
    readonly stockName: string;
    readonly stockCode: string;
    readonly stockCurrency: string;
    readonly lastPrice: string;
    /** Since yesterday, in percent: "-0.4". */
    readonly change: string;
  }[];
}

export const open = (): void =>
  openLanding(() => {
    showSteps(page, renderList({ choice: choiceFields('ebrkWatch') }));
    offerChoice('ebrkWatch', load);
    load();
  });

const load = (): void => {
  const step = { event: 'getWatchList', expects: 'ebrkWatchList' };
  fill('ebrkWatchList', step, ({ stockDetailsList = [] }: WatchList) => {
    const rows = stockDetailsList.map(({ stockName, stockCode, stockCurrency, lastPrice, change }) => ({
      title: stockName,
      note: stockCode,
      value: showPrice(lastPrice, stockCurrency),
      valueNote: fillIn(texts.today, { change: showChange(change) }),
    }));
    draw('ebrkWatchList', renderStocks({ rows }));
  });
};
