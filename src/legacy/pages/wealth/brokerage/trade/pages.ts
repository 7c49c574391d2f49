/** What the customer wants to buy or to sell, and at which price. */
import Big from 'big.js';
import type { FlowReply } from '#base/flow';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { clearField, fieldWithId, textIn } from '#legacy/runtime/fields/field';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { offerDays } from '#legacy/runtime/pickers/calendar';
import { offerOptions } from '#legacy/runtime/pickers/options';
import { onPick, setPicked } from '#legacy/runtime/pickers/pickers';
import { amountIn, fillAmount } from '#legacy/runtime/steps/amounts';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { enableDisableContinueBtn } from '#legacy/runtime/steps/steps';
import { commonTexts } from '#legacy/runtime/texts';
import { bind, elementWithId } from '#legacy/toolkit/elements';
import type { TradeStart } from '../entry';
import { askFor, choiceFields, draw, goBack, offerChoice, openLanding, road, showOver } from '../frame/frame';
import { showPrice, showQuantity } from '../frame/prices';
import type { Quote } from '../quotes/quote';
import { clearSearch, rememberStock, startSearch } from '../search/search';
import { texts as common } from '../texts';
import renderFacts from './facts.hbs';
import renderOrder from './order.hbs';
import {
  type Action,
  atMarketPrice,
  type OrderChoice,
  type OrderType,
  orderTypesFor,
  stopLoss,
} from './order-types';
import renderPrices from './prices.hbs';
import { verifyTrade } from './review';
import renderSetUp from './set-up.hbs';
import { texts } from './texts';

interface Payer {
  readonly acctUuid: string;
  readonly acctNumber: string;
  readonly balInfo: readonly { readonly balance: string; readonly currency: string }[];
}

interface Lists extends FlowReply {
  readonly orderTypeList?: readonly OrderType[];
  readonly settlementAccountList?: readonly Payer[];
}

interface Sellable extends FlowReply {
  readonly portfolioDetailsList?: readonly { readonly stockCode: string; readonly sellableQty: string }[];
}

interface Trade {
  action: Action;
  orderTypes: readonly OrderType[];
  payers: readonly Payer[];
  quote?: Quote;
  sellableQty: string;
  type?: OrderChoice;
}

const trade = road.keep((): Trade => ({ action: 'BUY', orderTypes: [], payers: [], sellableQty: '0' }));

const step = 'eb-tradeSetup';
const fields = {
  stock: 'stockSymbolId',
  type: 'orderTypeId',
  quantity: 'quantityId',
  price: 'priceId',
  trigger: 'stopLossPriceId',
  goodTill: 'goodTillId',
  payer: 'settlementAccountId',
} as const;

export const open = (): void => openLanding(() => start('BUY'));

/** From a quote or a holding, to which the customer can get back. */
export const begin = ({ action, stockCode }: TradeStart): void => start(action, stockCode);

function start(action: Action, stockCode?: string): void {
  const lists = { pagename: 'ebrkTradeRefresh', event: 'getTrade', expects: 'ebrkTrade' };
  const screenName = 'ktro_ebrk_tradesetuplandingrefresh';
  askFor({ ...lists, screenName }, ({ orderTypeList = [], settlementAccountList = [] }: Lists) => {
    Object.assign(trade(), {
      action,
      orderTypes: orderTypeList,
      payers: settlementAccountList,
      quote: undefined,
    });
    const stock = { id: fields.stock, label: common.stock, isPicker: true };
    showOver(step, renderSetUp({ choice: choiceFields('ebrkTrade'), stock }));
    offerChoice('ebrkTrade', forgetStock);
    onPick(fields.stock, () => goToStep('eb-getQuoteDetailsTrade'));
    startSearch('getStockValTrade', (code) => {
      goToStep(step, 'reverse');
      takeStock(code);
    });
    turnTo(action);
    if (stockCode) takeStock(stockCode, true);
  });
}

/** It belongs to the account and market that were chosen before. */
function forgetStock(): void {
  trade().quote = undefined;
  const field = fieldWithId(fields.stock);
  if (field) clearField(field);
  clearSearch();
  drawOrder();
}

/** Asks what it costs now, and how many the customer has. Who comes from a quote finds the price filled in. */
function takeStock(stockCode: string, isFromQuote = false): void {
  trade().quote = undefined;
  const quote = { pagename: 'ebrkQuoteList', event: 'getStockDetails', expects: 'ebrkQuote' };
  const held = { pagename: 'ebrkSellable', event: 'getPortfolioHoldings', expects: 'ebrkSellable' };
  askFor({ ...quote, screenName: 'ktro_ebrk_quickquoteresult', fields: { stockCode } }, (reply) => {
    const found = reply as Quote;
    const sellable = {
      ...held,
      screenName: 'ktro_ebrk_tradesetupsellableqty',
      fields: { stockCode, pageId: '1' },
    };
    askFor(sellable, ({ portfolioDetailsList = [] }: Sellable) => {
      const own = portfolioDetailsList.find((one) => one.stockCode === found.stockCode);
      Object.assign(trade(), { quote: found, sellableQty: own?.sellableQty ?? '0' });
      rememberStock(found);
      const field = fieldWithId(fields.stock);
      if (field) setPicked(field, found.stockCode, found.stockName);
      drawOrder();
      const { value } = trade().action === 'BUY' ? found.bidValue : found.askValue;
      if (isFromQuote && value) fillAmount(fields.price, value);
    });
  });
}

function turnTo(action: Action): void {
  trade().action = action;
  for (const button of document.querySelectorAll<HTMLElement>('[data-trade-action]'))
    button.ariaPressed = String(button.dataset['tradeAction'] === action);
  drawOrder();
}

/** What there is to fill in follows the share and what is to be done with it. The quantity stays. */
function drawOrder(): void {
  const { quote, action, orderTypes, payers, sellableQty } = trade();
  const quantity = amountIn(fields.quantity);
  if (!quote) {
    document.getElementById('tradeOrder')?.replaceChildren();
    return checkNext();
  }
  const lot = quote.lotSize.value;
  const limits = {
    'data-decimals': 0,
    'data-lot': lot,
    ...(action === 'SELL' && { 'data-max': sellableQty, 'data-too-high': texts.tooMany }),
  };
  const view = {
    fields: [
      { id: fields.type, label: texts.orderType, isPicker: true },
      { id: fields.quantity, label: common.quantity, isAmount: true, input: limits },
    ],
    lot: lot && showQuantity(lot),
    payer: { id: fields.payer, label: texts.payFrom, isPicker: true },
  };
  draw('tradeOrder', renderOrder(view));
  if (quantity) fillAmount(fields.quantity, String(quantity));
  const types = orderTypesFor(action, orderTypes);
  offerOptions(fields.type, {
    title: texts.orderType,
    options: types.map(({ orderType, orderCategory }, index) => ({
      value: String(index),
      label: orderType,
      note: orderCategory,
    })),
    chosen: '0',
    take: (index) => takeType(types[Number(index)]),
  });
  offerOptions(fields.payer, {
    title: texts.payFrom,
    options: payers.map(({ acctUuid, acctNumber, balInfo: [balance] }) => ({
      value: acctUuid,
      label: acctNumber,
      amount: balance && showMoney(balance.balance, balance.currency),
    })),
    chosen: payers[0]?.acctUuid,
    take: drawFacts,
  });
}

const priceField = (id: string, label: string) => ({
  id,
  label,
  isAmount: true,
  sign: trade().quote?.stockCurrency,
  input: { 'data-decimals': 3 },
});

function takeType(type: OrderChoice | undefined): void {
  trade().type = type;
  const hasPrice = type?.orderTypeId !== atMarketPrice;
  const view = [
    ...(type?.orderTypeId === stopLoss ? [priceField(fields.trigger, common.triggerPrice)] : []),
    ...(hasPrice ? [priceField(fields.price, common.price)] : []),
    ...(type?.gtdDetails ? [{ id: fields.goodTill, label: common.goodTill, isPicker: true }] : []),
  ];
  draw('tradePrices', renderPrices({ fields: view }));
  if (type?.gtdDetails) {
    const { minDate: earliest, maxDate: latest } = type.gtdDetails.gtdDateDeatail;
    offerDays(fields.goodTill, {
      title: common.goodTill,
      days: () => ({ earliest, latest }),
      chosen: earliest,
    });
  }
  drawFacts();
}

/** What the order comes to, and what limits it. */
function drawFacts(): void {
  const { quote, action, payers, sellableQty, type } = trade();
  if (!quote) return;
  const price = type?.orderTypeId === atMarketPrice ? quote.lastValue.value : amountIn(fields.price);
  const quantity = amountIn(fields.quantity);
  const [balance] = payers.find(({ acctUuid }) => acctUuid === textIn(fields.payer))?.balInfo ?? [];
  const total = price && quantity && new Big(price).times(quantity);
  const facts = [
    { label: common.lastPrice, value: showPrice(quote.lastValue.value ?? '', quote.stockCurrency) },
    ...(action === 'SELL' ? [{ label: texts.canSell, value: showQuantity(sellableQty) }] : []),
    ...(action === 'BUY' && balance
      ? [{ label: texts.canSpend, value: showMoney(balance.balance, balance.currency) }]
      : []),
    ...(total ? [{ label: common.total, value: showMoney(total.toFixed(), quote.stockCurrency) }] : []),
  ];
  draw('tradeFacts', renderFacts({ facts }));
  checkNext();
}

const checkNext = () => enableDisableContinueBtn(step, 'tradeSetupNext');

/** One lot more or less, and never none. */
function changeLots(sign: 1 | -1): void {
  const lot = trade().quote?.lotSize.value;
  const quantity = new Big(String(amountIn(fields.quantity) ?? 0)).plus(new Big(lot ?? 1).times(sign));
  if (quantity.gt(0)) fillAmount(fields.quantity, quantity.toFixed());
}

function allowOddLots({ checked }: HTMLInputElement): void {
  const field = elementWithId(fields.quantity, HTMLInputElement);
  if (!field) return;
  if (checked) delete field.dataset['lot'];
  else field.dataset['lot'] = trade().quote?.lotSize.value;
  field.dispatchEvent(new FocusEvent('focusout', { bubbles: true }));
}

function next(): void {
  const { quote, action, type } = trade();
  if (!quote || !type) return;
  verifyTrade({
    quote,
    type,
    fields: {
      action,
      stockCode: quote.stockCode,
      orderType: type.orderTypeId,
      subOrderType: type.subOrderType,
      quantity: textIn(fields.quantity),
      price: textIn(fields.price),
      stopLossPrice: textIn(fields.trigger),
      goodTill: textIn(fields.goodTill),
      settlementAccount: textIn(fields.payer),
      oddLot: String(elementWithId('tradeSeWiOddLot', HTMLInputElement)?.checked === true),
    },
  });
}

const tradePopUpCancel = (): void =>
  showPopup({
    popupid: 'applicationErrorPopup',
    content: texts.leave,
    leftLabel: commonTexts.no,
    rightLabel: commonTexts.yes,
    rightBtnFunc: () => cancelPopup(goBack),
  });

bind(document, {
  'tap [data-trade-action]': ({ dataset }) => turnTo(dataset['tradeAction'] === 'SELL' ? 'SELL' : 'BUY'),
  'tap #tradeMinusLotId': () => changeLots(-1),
  'tap #tradePlusLotId': () => changeLots(1),
  'change #tradeSeWiOddLot': (box) => box instanceof HTMLInputElement && allowOddLots(box),
  [`input #${step} [data-amount]`]: drawFacts,
  'tap #tradeSetupNext': next,
  'tap .trade-cancel': tradePopUpCancel,
});
