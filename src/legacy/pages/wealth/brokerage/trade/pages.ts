/** What the customer wants to buy or to sell, and at which price. */
import Big from 'big.js';
import type { FlowReply } from '#base/flow';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { clearField, fieldWithId, textIn } from '#legacy/runtime/fields/field';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { offerDays } from '#legacy/runtime/pickers/calendar';
import { onPick, setPicked } from '#legacy/runtime/pickers/pickers';
import { amountIn, fillAmount } from '#legacy/runtime/steps/amounts';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { enableDisableContinueBtn } from '#legacy/runtime/steps/steps';
import { markTab } from '#legacy/runtime/steps/views';
import { commonTexts } from '#legacy/runtime/texts';
import { bind, elementWithId } from '#legacy/toolkit/elements';
import { draw } from '#legacy/toolkit/templates';
import type { TradeStart } from '../entry';
import {
  askFor,
  choiceFields,
  goBack,
  offer,
  offerChoice,
  openLanding,
  road,
  showOver,
} from '../frame/frame';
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
export function begin({ action, stockCode }: TradeStart): void {
  start(action);
  takeStock(stockCode, true);
}

function start(action: Action): void {
  trade().quote = undefined;
  const stock = { id: fields.stock, label: common.stock, isPicker: true };
  showOver(step, renderSetUp({ choice: choiceFields('ebrkTrade'), stock }));
  offerChoice('ebrkTrade', () => {
    clearSearch();
    forgetStock();
  });
  onPick(fields.stock, () => goToStep('eb-getQuoteDetailsTrade'));
  startSearch('getStockValTrade', (code) => {
    goToStep(step, 'reverse');
    takeStock(code);
  });
  chooseAction(action);
}

/** What was to be done with it goes along. */
function forgetStock(): void {
  trade().quote = undefined;
  const field = fieldWithId(fields.stock);
  if (field) clearField(field);
  drawOrder();
}

/**
 * Asks how the account can order, what the share costs now, and how many of it the customer has. Who comes from a
 * quote finds the price filled in.
 */
function takeStock(stockCode: string, isFromQuote = false): void {
  forgetStock();
  askForLists(({ orderTypeList = [], settlementAccountList = [] }) =>
    askForQuote(stockCode, (quote) =>
      askForSellable(quote, (sellableQty) => {
        Object.assign(trade(), {
          ...{ quote, sellableQty },
          ...{ orderTypes: orderTypeList, payers: settlementAccountList },
        });
        rememberStock(quote);
        const field = fieldWithId(fields.stock);
        if (field) setPicked(field, quote.stockCode, quote.stockName);
        drawOrder();
        const wanted = trade().action === 'BUY' ? quote.bidValue : quote.askValue;
        if (isFromQuote && wanted?.value) fillAmount(fields.price, wanted.value);
      }),
    ),
  );
}

const askForLists = (goOn: (lists: Lists) => void): void =>
  askFor(
    {
      pagename: 'ebrkTradeRefresh',
      event: 'getTrade',
      screenName: 'ktro_ebrk_tradesetuplandingrefresh',
    },
    goOn,
  );

const askForQuote = (stockCode: string, goOn: (quote: Quote) => void): void =>
  askFor(
    {
      pagename: 'ebrkQuoteList',
      event: 'getStockDetails',
      screenName: 'ktro_ebrk_quickquoteresult',
      fields: { stockCode },
    },
    (reply) => goOn(reply as Quote),
  );

const askForSellable = ({ stockCode }: Quote, goOn: (sellableQty: string) => void): void =>
  askFor(
    {
      pagename: 'ebrkstockList',
      event: 'getPortfolioHoldings',
      screenName: 'ktro_ebrk_tradesetupsellableqty',
      fields: { stockCode, pageId: '1' },
    },
    ({ portfolioDetailsList = [] }: Sellable) =>
      goOn(portfolioDetailsList.find((own) => own.stockCode === stockCode)?.sellableQty ?? '0'),
  );

function chooseAction(action: Action): void {
  trade().action = action;
  markTab(document.querySelector(`[data-trade-action='${action}']`));
  drawOrder();
}

/** What there is to fill in follows the share and what is to be done with it. What has been filled in stays. */
function drawOrder(): void {
  const { quote, action, orderTypes, payers, sellableQty } = trade();
  if (!quote) {
    document.getElementById('tradeOrder')?.replaceChildren();
    return checkNext();
  }
  const lot = quote.lotSize?.value;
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
    payer: { id: fields.payer, label: payerLabel(), isPicker: true },
  };
  const [quantity, price] = [amountIn(fields.quantity), amountIn(fields.price)];
  const payer = payerIn() ?? payers[0];
  draw('tradeOrder', renderOrder(view));
  if (quantity) fillAmount(fields.quantity, quantity);
  offer(fields.payer, {
    title: payerLabel(),
    options: payers.map(({ acctUuid, acctNumber, balInfo: [balance] }) => ({
      value: acctUuid,
      label: acctNumber,
      amount: balance && showMoney(balance.balance, balance.currency),
    })),
    chosen: payer?.acctUuid ?? '',
    take: drawFacts,
  });
  const types = orderTypesFor(action, orderTypes);
  offer(fields.type, {
    title: texts.orderType,
    options: types.map(({ orderType, orderCategory }, index) => ({
      value: String(index),
      label: orderType,
      heading: orderCategory === types[index - 1]?.orderCategory ? undefined : orderCategory,
    })),
    chosen: '0',
    take: (index) => takeType(types[Number(index)]),
  });
  takeType(types[0], price);
}

const payerLabel = () => (trade().action === 'SELL' ? texts.payInto : texts.payFrom);

const payerIn = () => trade().payers.find(({ acctUuid }) => acctUuid === textIn(fields.payer));

const priceField = (id: string, label: string) => ({
  id,
  label,
  isAmount: true,
  sign: trade().quote?.stockCurrency,
  input: { 'data-decimals': 3 },
});

function takeType(type: OrderChoice | undefined, price = amountIn(fields.price)): void {
  trade().type = type;
  const hasPrice = type?.orderTypeId !== atMarketPrice;
  const view = [
    ...(type?.orderTypeId === stopLoss ? [priceField(fields.trigger, common.triggerPrice)] : []),
    ...(hasPrice ? [priceField(fields.price, common.price)] : []),
    ...(type?.gtdDetails ? [{ id: fields.goodTill, label: common.goodTill, isPicker: true }] : []),
  ];
  draw('tradePrices', renderPrices({ fields: view }));
  if (price) fillAmount(fields.price, price);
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
  const { quote, action, sellableQty, type } = trade();
  if (!quote) return;
  const price = type?.orderTypeId === atMarketPrice ? quote.lastValue?.value : amountIn(fields.price);
  const quantity = amountIn(fields.quantity);
  const [balance] = payerIn()?.balInfo ?? [];
  const total = price && quantity && new Big(price).times(quantity);
  const facts = [
    { label: common.lastPrice, value: showPrice(quote.lastValue?.value ?? '', quote.stockCurrency) },
    ...(action === 'SELL' ? [{ label: texts.canSell, value: showQuantity(sellableQty) }] : []),
    ...(action === 'BUY' && balance
      ? [{ label: texts.canSpend, value: showMoney(balance.balance, balance.currency) }]
      : []),
    ...(total ? [{ label: common.total, value: showMoney(total.toFixed(), quote.stockCurrency) }] : []),
  ];
  draw('tradeFacts', renderFacts({ facts }));
  const fewer = elementWithId('tradeMinusLotId', HTMLButtonElement);
  if (fewer) fewer.disabled = new Big(quantity ?? 0).lte(quote.lotSize?.value ?? 0);
  checkNext();
}

const checkNext = () => enableDisableContinueBtn(step, 'tradeSetupNext');

function changeLots(sign: 1 | -1): void {
  const lot = new Big(trade().quote?.lotSize?.value ?? 0);
  fillAmount(
    fields.quantity,
    lot
      .times(sign)
      .plus(amountIn(fields.quantity) ?? 0)
      .toFixed(),
  );
}

function allowOddLots({ checked }: HTMLInputElement): void {
  const field = elementWithId(fields.quantity, HTMLInputElement);
  if (!field) return;
  document.getElementById('tradeLots')?.toggleAttribute('hidden', checked);
  if (checked) delete field.dataset['lot'];
  else field.dataset['lot'] = trade().quote?.lotSize?.value ?? '';
  field.dispatchEvent(new FocusEvent('focusout', { bubbles: true }));
}

function next(): void {
  const { quote, action, type, sellableQty } = trade();
  if (!quote || !type) return;
  verifyTrade({
    quote,
    type,
    payer: { label: payerLabel(), value: payerIn()?.acctNumber },
    fields: {
      action,
      stockCode: quote.stockCode,
      stockInitials: quote.stockName,
      lastPrice: quote.lastValue?.value ?? '',
      sellableQty,
      totalBuyingPower: payerIn()?.balInfo[0]?.balance ?? '',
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

function tradePopUpCancel(): void {
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.EBRKtnCancelOverlay);
  showPopup({
    popupid: 'applicationErrorPopup',
    content: KT.tradeCancel() ?? texts.leave,
    leftLabel: commonTexts.no,
    rightLabel: commonTexts.yes,
    rightBtnFunc: () => cancelPopup(goBack),
  });
}

bind(document, {
  'tap .trade-back': () => goToStep(step, 'reverse'),
  'tap [data-trade-action]': ({ dataset }) =>
    chooseAction(dataset['tradeAction'] === 'SELL' ? 'SELL' : 'BUY'),
  'tap #tradeMinusLotId': () => changeLots(-1),
  'tap #tradePlusLotId': () => changeLots(1),
  'change #tradeSeWiOddLot': (box) => box instanceof HTMLInputElement && allowOddLots(box),
  [`input #${step} [data-amount]`]: drawFacts,
  'tap #tradeSetupNext': next,
  'tap .trade-cancel': tradePopUpCancel,
});
