/** The shares that the customer has on a market. Each can be bought again and sold. */
import type { StepReply } from '#bank/calls';
import { type Decimal, readDecimal } from '#base/money';
import { fillIn } from '#base/text';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import { startTrade } from '../trade/start';
import {
  account,
  choiceFields,
  market,
  offerChoice,
  openLanding,
  page,
  road,
  showOver,
} from '../frame/frame';
import { showList } from '../frame/listed';
import { showChange, showPrice, showQuantity } from '../frame/prices';
import { type Stock, stockIn, type TradeStart } from '../frame/stock';
import { texts as common } from '../texts';
import renderDetails from './details.hbs';
import renderList from './list.hbs';
import { texts } from './texts';

/**
 * Names the step once for two uses: load asks with it, and through typeof it gives holdingsIn the
 * type of the reply, so the two can't drift apart.
 */
const holdings = 'ebrkPortfolio/ktro_common_noForm';

/**
 * An amount that is undefined is unknown, which is not the same as zero: showDetails offers to
 * sell a holding whose sellable is unknown, but not one whose sellable is zero.
 */
interface Holding extends Stock {
  readonly quantity?: Decimal;
  readonly sellable?: Decimal;
  readonly lastPrice?: Decimal;
  /** Since yesterday, in percent. */
  readonly change?: Decimal;
  readonly worth?: Decimal;
}

/** Also what the bank doesn't name is the customer's. */
const holdingsIn = ({
  portfolioDetailsList = [],
}: StepReply<typeof holdings, 'getPortfolio'>): readonly Holding[] =>
  portfolioDetailsList.map((held) => ({
    ...stockIn(held),
    quantity: readDecimal(held.quantity),
    sellable: readDecimal(held.sellableQty),
    lastPrice: readDecimal(held.lastPrice),
    change: readDecimal(held.change),
    worth: readDecimal(held.worth),
  }));

/**
 * Empty until a holding is opened. The share and its place in the list are set together, so a
 * trade never starts with one but not the other.
 */
const state = road.keep((): { shown?: Required<Pick<TradeStart, 'stock' | 'heldAt'>> } => ({}));

export const open = (): void =>
  openLanding(() => {
    // The prefix ebrkHeld ties these fields to offerChoice below and must be the same in both. The
    // fields are drawn first, because offerChoice and load work on what is on the page.
    showSteps(page, renderList({ choice: choiceFields('ebrkHeld') }));
    offerChoice('ebrkHeld', load);
    load();
  });

const load = (): void =>
  showList({
    placeId: 'ebrokPortfolioListOuter',
    step(pageId) {
      // Account and market are read at each call, not once when the list is set up, so load needs
      // no arguments when it runs again after another choice.
      const { acctUuid: accountUuid } = account();
      const { marketName } = market();
      return bankStep(holdings, 'getPortfolio', { accountUuid, marketName, pageId });
    },
    itemsIn: holdingsIn,
    // The general word for a share stands in when stockName is empty. A name that the bank leaves
    // out has already become the code in stockIn.
    rowOf: ({ stockName, quantity, worth, stockCurrency, change }) => ({
      title: stockName || common.stock,
      note: fillIn(texts.pieces, { quantity: showQuantity(quantity) }),
      value: showMoney(worth, stockCurrency),
      valueNote: showChange(change),
    }),
    open: showDetails,
    none: texts.nothingHeld,
    isWhole: true,
    isLive: true,
  });

function showDetails(holding: Holding, heldAt: number): void {
  state().shown = { stock: holding, heldAt };
  const { stockCode, stockName, stockCurrency, quantity, sellable, lastPrice, change, worth } = holding;
  const facts = [
    { label: common.quantity, value: showQuantity(quantity) },
    { label: texts.canBeSold, value: showQuantity(sellable) },
    { label: common.lastPrice, value: showPrice(lastPrice, stockCurrency) },
    { label: texts.today, value: showChange(change) },
    { label: texts.worth, value: showMoney(worth, stockCurrency) },
  ];
  // Where the bank doesn't say how many, the trade finds out.
  const canSell = sellable === undefined || Number(sellable) > 0;
  // A sellable of "0" gives canSell false, while an undefined one gives true. stockIn turns a
  // missing code into an empty text, and then canTrade is false, as a trade would have nothing to
  // name the share by.
  const view = { title: stockName || common.stock, facts, canTrade: stockCode !== '', canSell };
  showOver('ebrk-portfolioDetails', renderDetails(view));
}

bind(document, {
  'tap [data-holding-trade]': ({ dataset }) => {
    const { shown } = state();
    const action = dataset['holdingTrade'] === 'SELL' ? 'SELL' : 'BUY';
    // Both actions carry heldAt: a tap on the third row's details gives startTrade the action, the
    // stock and heldAt 2. Before any holding has been opened, nothing happens.
    if (shown) startTrade({ action, ...shown });
  },
});
