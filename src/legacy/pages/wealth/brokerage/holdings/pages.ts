/** The shares that the customer has on a market. Each can be bought again and sold. */
import type { FlowReply } from '#base/flow';
import { fillIn } from '#base/text';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import { startTrade } from '../entry';
import { choiceFields, offerChoice, openLanding, page, road, showOver } from '../frame/frame';
import { showList } from '../frame/listed';
import { showChange, showPrice, showQuantity } from '../frame/prices';
import { texts as common } from '../texts';
import renderDetails from './details.hbs';
import renderList from './list.hbs';
import { texts } from './texts';

interface Holding {
  readonly stockName: string;
  readonly stockCode: string;
  readonly stockCurrency: string;
  readonly quantity: string;
  readonly sellableQty: string;
  readonly lastPrice: string;
  readonly change: string;
  readonly worth: string;
}

interface Portfolio extends FlowReply {
  readonly portfolioDetailsList?: readonly Holding[];
}

const state = road.keep((): { shown?: Holding } => ({}));

export const open = (): void =>
  openLanding(() => {
    showSteps(page, renderList({ choice: choiceFields('ebrkHeld') }));
    offerChoice('ebrkHeld', load);
    load();
  });

const load = (): void =>
  showList({
    placeId: 'ebrokPortfolioListOuter',
    step: { pagename: 'ebrkPortfolio', event: 'getPortfolio' },
    itemsIn: ({ portfolioDetailsList }: Portfolio) => portfolioDetailsList,
    rowOf: ({ stockName, quantity, worth, stockCurrency, change }) => ({
      title: stockName,
      note: fillIn(texts.pieces, { quantity: showQuantity(quantity) }),
      value: showMoney(worth, stockCurrency),
      valueNote: showChange(change),
    }),
    open: showDetails,
    none: texts.nothingHeld,
    isLive: true,
  });

function showDetails(holding: Holding): void {
  state().shown = holding;
  const { stockName, stockCurrency, quantity, sellableQty, lastPrice, change, worth } = holding;
  const facts = [
    { label: common.quantity, value: showQuantity(quantity) },
    { label: texts.canBeSold, value: showQuantity(sellableQty) },
    { label: common.lastPrice, value: showPrice(lastPrice, stockCurrency) },
    { label: texts.today, value: showChange(change) },
    { label: texts.worth, value: showMoney(worth, stockCurrency) },
  ];
  const canSell = Number(sellableQty) > 0;
  showOver('ebrk-portfolioDetails', renderDetails({ title: stockName, facts, canSell }));
}

bind(document, {
  'tap [data-holding-trade]': ({ dataset }) => {
    const { stockCode } = state().shown ?? {};
    if (stockCode) startTrade({ action: dataset['holdingTrade'] === 'SELL' ? 'SELL' : 'BUY', stockCode });
  },
});
