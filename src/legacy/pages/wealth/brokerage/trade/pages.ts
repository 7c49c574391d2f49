/** What the customer wants to buy or to sell, and at which price. */
import Big from 'big.js';
import { perSession } from '#base/session';
import type { Day } from '#base/days';
import { type Decimal, readDecimal } from '#base/money';
import { tab } from '#base/storage';
import { onlyOne, foremost } from '#base/told';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { clearField, fieldWithId, textIn } from '#legacy/runtime/fields/field';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { canBeChosen, offerDays } from '#legacy/runtime/pickers/calendar';
import { onPick, setPicked } from '#legacy/runtime/pickers/pickers';
import { amountIn, fillAmount } from '#legacy/runtime/steps/amounts';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { follow, lookAgain, notPossibleHere, showRefusal } from '#legacy/runtime/steps/send';
import { enableDisableContinueBtn } from '#legacy/runtime/steps/steps';
import { markTab } from '#legacy/runtime/steps/views';
import { commonTexts } from '#legacy/runtime/texts';
import { bind, elementWithId } from '#legacy/toolkit/elements';
import { draw } from '#legacy/toolkit/templates';
import {
  account,
  askFor,
  choiceFields,
  goBack,
  market,
  offer,
  offerChoice,
  openLanding,
  road,
  showOver,
} from '../frame/frame';
import { type Payer, payersIn } from '../frame/payers';
import { fractionsOf, showPrice, showQuantity } from '../frame/prices';
import type { Stock, TradeStart } from '../frame/stock';
import { type Quote, quoteOf } from '../quotes/quote';
import { clearSearch, recentStock, rememberStock, startSearch, stockMeant } from '../search/search';
import { texts as common } from '../texts';
import renderEarlier from './earlier.hbs';
import renderFacts from './facts.hbs';
import renderOrder from './order.hbs';
import { type Action, type OrderChoice, orderTypesFor, orderTypesIn } from './order-types';
import renderPrices from './prices.hbs';
import { verifyTrade } from './review';
import renderSetUp from './set-up.hbs';
import { texts } from './texts';

/**
 * What the order is made of so far. While there is no quote, no share counts as taken: drawOrder
 * then draws no order, drawFacts does nothing, and next asks for the share first.
 */
interface Trade {
  action: Action;
  orderTypes: readonly OrderChoice[];
  payers: readonly Payer[];
  quote?: Quote;
  /** Missing where the bank can't say it. It decides on the sale by itself, then. */
  sellableQty?: string;
  /**
   * Set by takeType. Missing where the account has no kind of order for the action, and then next
   * goes no further.
   */
  type?: OrderChoice;
  /** Entered for this share. Both stay while another kind of order has no field for them. */
  price?: Decimal;
  goodTill?: Day;
}

const trade = road.keep((): Trade => ({ action: 'BUY', orderTypes: [], payers: [] }));

/** The customer has said that he knows how old prices can be. Once is enough. */
const quoteCheckBox = perSession(() => ({ isTicked: false }));

/** The share that he has chosen last, by which he goes on after a look at something else. */
const lastStock = 'setStockCodeTrade';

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

export const open = (): void =>
  openLanding(() => {
    start('BUY');
    // A code kept from another market brings nothing back, as recentStock looks just among the
    // shares seen on the chosen one.
    const earlier = recentStock(tab.getItem(lastStock));
    if (!earlier) return;
    setPicked(fields.stock, earlier.stockCode, earlier.stockName);
    // start has drawn this part already, before the share was put into its field, so isChosen has
    // to be worked out again. The bank is not asked yet: that waits for takeEarlier.
    drawOrder();
  });

/** From a quote or a holding, to which the customer can get back. */
export function begin({ action, stock, heldAt }: TradeStart): void {
  start(action);
  // Any place among the holdings, 0 included, marks a start from there. Without one it was a
  // quote, and takeStock fills in the price.
  takeStock(stock, { heldAt, isFromQuote: heldAt === undefined });
}

function start(action: Action): void {
  // Has to go before chooseAction, which ends in drawOrder: with the quote of an earlier trade
  // still there, its order would be drawn again.
  trade().quote = undefined;
  const stock = { id: fields.stock, label: common.stock, isPicker: true };
  showOver(step, renderSetUp({ choice: choiceFields('ebrkTrade'), stock, ...quoteCheckBox() }));
  offerChoice('ebrkTrade', () => {
    // A quote holds for one account and one market, so another choice of either drops it together
    // with what the search has found.
    clearSearch();
    forgetStock();
  });
  onPick(fields.stock, () => goToStep('eb-getQuoteDetailsTrade'));
  startSearch('getStockValTrade', takeFound);
  chooseAction(action);
}

/**
 * Both ways out of the search end here: the tap on a found row, and the button that goes through
 * stockMeant. The missing tick is told first, so a customer without it hears that several shares
 * fit just after he has ticked the box.
 */
function takeFound(stock: Stock | undefined): void {
  const errorMsg = quoteCheckBox().isTicked ? texts.severalFit : texts.tickFirst;
  if (!stock || !quoteCheckBox().isTicked) return showRefusal({ status: 'error', errorCode: '', errorMsg });
  goToStep(step, 'reverse');
  takeStock(stock);
}

/** What was to be done with it goes along. */
function forgetStock(): void {
  // Once the quote is gone, drawOrder returns before it gets to keepEntered. That way the price
  // and the day that still stand on the page can't come back into the state.
  Object.assign(trade(), { quote: undefined, price: undefined, goodTill: undefined });
  const field = fieldWithId(fields.stock);
  if (field) clearField(field);
  drawOrder();
}

/**
 * Asks how the account can order, what the share costs now, and how many of it the customer has. Who comes from a
 * quote finds the price filled in.
 */
function takeStock(
  stock: Stock,
  { heldAt, isFromQuote = false }: Pick<TradeStart, 'heldAt'> & { readonly isFromQuote?: boolean } = {},
): void {
  // The old share goes before the first question, so it can't be ordered while the answers are
  // awaited. The three questions follow one another, and the state is filled after the last, so no
  // order is drawn from half of the answers.
  forgetStock();
  tab.setItem(lastStock, stock.stockCode);
  askForLists((lists) =>
    askForQuote(stock, (quote) =>
      askForSellable(quote, heldAt, (sellableQty) => {
        Object.assign(trade(), { ...lists, quote, sellableQty });
        rememberStock(quote);
        setPicked(fields.stock, quote.stockCode, quote.stockName);
        drawOrder();
        const wanted = trade().action === 'BUY' ? quote.bid : quote.ask;
        // Has to wait for drawOrder, which puts the price field on the page. It also replaces
        // nothing that was entered, since forgetStock has cleared the price.
        if (isFromQuote && wanted) fillAmount(fields.price, wanted);
      }),
    ),
  );
}

const place = () => ({ accountUuid: account().acctUuid, marketName: market().marketName });

/**
 * Built anew for each question, so that it names the account and the market chosen at that moment.
 * Both askForLists and refuse use it.
 */
const listsStep = () => bankStep('ebrkTradeRefresh/ktro_ebrk_tradesetuplandingrefresh', 'getTrade', place());

const askForLists = (goOn: (lists: Pick<Trade, 'orderTypes' | 'payers'>) => void): void =>
  askFor(listsStep(), (reply) => {
    const orderTypes = orderTypesIn(reply);
    const payers = payersIn(reply);
    // Without a kind of order or an account to settle with, nothing can be ordered, and the quote
    // isn't asked for. Where both are missing, the customer is told of the missing account.
    if (orderTypes.length > 0 && payers.length > 0) return goOn({ orderTypes, payers });
    showRefusal(payers.length > 0 ? notPossibleHere() : { ...notPossibleHere(), errorMsg: texts.noPayer });
  });

/** There may be less to spend by now. */
const refuse = lookAgain(() =>
  follow(road.state.flow.ask({ ...listsStep(), viewmode: 'popup' }), (reply) => {
    trade().payers = payersIn(reply);
    // The new list is in place by now, so payerIn finds the chosen account in it with its new
    // balance. If the account is no longer listed, nothing is chosen and the customer has to pick
    // again.
    offerPayers(payerIn());
    drawFacts();
  }),
);

function askForQuote(stock: Stock, goOn: (quote: Quote) => void): void {
  const { acctUuid: accountUuid } = account();
  const { marketId } = market();
  const { stockCode } = stock;
  const asked = { accountUuid, marketId, stockCode };
  askFor(bankStep('ebrkQuoteList/ktro_ebrk_quickquoteresult', 'getStockDetails', asked), (told) =>
    goOn(quoteOf(stock, told)),
  );
}

/**
 * Whoever buys doesn't need it. Without a list the customer has none. Not every bank names the shares there: then their
 * place says which one it is.
 */
const askForSellable = ({ stockCode }: Quote, heldAt = 0, goOn: (sellableQty?: string) => void): void =>
  askFor(
    bankStep('ebrkstockList/ktro_ebrk_tradesetupsellableqty', 'getPortfolioHoldings', {
      ...place(),
      stockCode,
      pageId: '1',
    }),
    ({ portfolioDetailsList: held }) => {
      const own = held?.find((one) => one.stockCode === stockCode) ?? held?.[heldAt];
      // '0' and nothing are not the same: '0' says that there is none to sell, while a refused
      // question goes on without a quantity, which Trade takes as unknown.
      goOn(held?.length ? readDecimal(own?.sellableQty) : '0');
    },
    () => goOn(),
  );

/** Goes on with the share that the customer has chosen before. */
function takeEarlier(): void {
  // The field holds the code that setPicked has put there. If the share isn't among those seen on
  // this market, nothing happens.
  const earlier = recentStock(textIn(fields.stock));
  if (earlier) takeStock(earlier);
}

function chooseAction(action: Action): void {
  // Set first, since drawOrder takes the limits, the labels and the kinds of order from it.
  trade().action = action;
  markTab(document.querySelector(`[data-trade-action='${action}']`));
  drawOrder();
}

const actionOfTab = ({ dataset }: HTMLElement): Action =>
  dataset['tradeAction'] === 'SELL' ? 'SELL' : 'BUY';

/** Some accounts can only sell. Until a share is chosen, that isn't known. */
function offerActions(): void {
  const { quote, orderTypes } = trade();
  // Without the look at the quote, both tabs would be closed at the start, when the list of order
  // types is still empty.
  for (const tab of document.querySelectorAll<HTMLButtonElement>('[data-trade-action]'))
    tab.disabled = quote !== undefined && orderTypesFor(actionOfTab(tab), orderTypes).length === 0;
}

/**
 * Has to run before a draw takes the fields away. A field that isn't on the page leaves the stored
 * value alone; one that is there replaces it, even if it has been emptied.
 */
function keepEntered(): void {
  const state = trade();
  if (fieldWithId(fields.price)) state.price = amountIn(fields.price);
  if (fieldWithId(fields.goodTill)) state.goodTill = textIn(fields.goodTill);
}

/** What there is to fill in follows the share and what is to be done with it. What has been filled in stays. */
function drawOrder(): void {
  const { quote, action, orderTypes, payers, sellableQty } = trade();
  offerActions();
  if (!quote) {
    draw('tradeOrder', renderEarlier({ isChosen: textIn(fields.stock) !== '' }));
    // The button matters without a quote too, as next then gets the quote for the share in the
    // field.
    return checkNext();
  }
  const { lot } = quote;
  // What can be sold limits a sale, in its size and its decimals, while a purchase is in whole
  // shares. Spreading false adds nothing, so a purchase gets no highest quantity.
  const limits = {
    'data-decimals': action === 'SELL' ? fractionsOf(sellableQty) : 0,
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
  // Read before the draw below replaces the fields. The quantity and the payer are carried over in
  // local values, the price and the day in the state.
  const quantity = amountIn(fields.quantity);
  keepEntered();
  // With several, the customer says which: the bank lists them in no order.
  const payer = payerIn() ?? onlyOne(payers);
  draw('tradeOrder', renderOrder(view));
  if (quantity) fillAmount(fields.quantity, quantity);
  offerPayers(payer);
  const types = orderTypesFor(action, orderTypes);
  // A heading stands where the category differs from that of the option before: A, A, B gives A,
  // none, B. The first has none before it and so gets its own. Kinds of one category have to be
  // neighbours, or their heading comes twice.
  offer(fields.type, {
    title: texts.orderType,
    options: types.map(({ name: label, category }, index) => ({
      value: String(index),
      label,
      heading: category === types[index - 1]?.category ? undefined : category,
    })),
    chosen: '0',
    // The value is a place in this very list, which holds just the kinds for the current action.
    // After a change of action the same number can mean another kind, so drawOrder offers the list
    // anew.
    take: (index) => takeType(types[Number(index)]),
  });
  // keepEntered has stored the price and the day above, so takeType can put them back after a
  // change between buying and selling.
  takeType(foremost(types));
}

/**
 * Without a payer the choice starts empty. An account whose balance is missing can still be chosen
 * and just shows no amount.
 */
const offerPayers = (chosen?: Payer): void =>
  offer(fields.payer, {
    title: payerLabel(),
    options: trade().payers.map(({ acctUuid, acctNumber, balance, currency }) => ({
      value: acctUuid,
      label: acctNumber,
      amount: balance ? showMoney(balance, currency) : undefined,
    })),
    chosen: chosen?.acctUuid ?? '',
    take: drawFacts,
  });

const payerLabel = () => (trade().action === 'SELL' ? texts.payInto : texts.payFrom);

/**
 * The choice lives in the field and not in Trade, so it is looked up on each call. While nothing
 * is picked, no account fits and the result is undefined.
 */
const payerIn = () => trade().payers.find(({ acctUuid }) => acctUuid === textIn(fields.payer));

const priceField = (id: string, label: string) => ({
  id,
  label,
  isAmount: true,
  sign: trade().quote?.stockCurrency,
  input: { 'data-decimals': 'any' },
});

/**
 * Draws the fields that this kind of order needs. If a price of 20 has been entered and the
 * customer turns to an order at market price, its field goes but 20 stays in the state, and it is
 * filled in again with the next kind that has a price.
 */
function takeType(type: OrderChoice | undefined): void {
  keepEntered();
  trade().type = type;
  const { price, goodTill } = trade();
  const view = [
    ...(type?.isStopLoss ? [priceField(fields.trigger, common.triggerPrice)] : []),
    ...(type?.isAtMarketPrice ? [] : [priceField(fields.price, common.price)]),
    ...(type?.goodTill ? [{ id: fields.goodTill, label: common.goodTill, isPicker: true }] : []),
  ];
  draw('tradePrices', renderPrices({ fields: view }));
  if (price) fillAmount(fields.price, price);
  if (type?.goodTill) {
    const { goodTill: days } = type;
    // A day picked for another kind stays if this kind allows it too. Otherwise the earliest day
    // is chosen.
    offerDays(fields.goodTill, {
      title: common.goodTill,
      days: () => days,
      chosen: goodTill && canBeChosen(goodTill, days) ? goodTill : days.earliest,
    });
  }
  // Comes last, since the total is worked out from the price field that has just been drawn and
  // filled.
  drawFacts();
}

/** What the order comes to, and what limits it. */
function drawFacts(): void {
  const { quote, action, sellableQty, type } = trade();
  if (!quote) return;
  // An order at market price has no price field, so the last price stands in: 20 for 300 shares
  // makes 6000. While the price or the quantity is missing, no total is shown.
  const price = type?.isAtMarketPrice ? quote.last : amountIn(fields.price);
  const quantity = amountIn(fields.quantity);
  const { balance, currency } = payerIn() ?? {};
  // Big reckons in decimals: 0.1 times 3 is 0.3, where plain numbers would give
  // 0.30000000000000004.
  const total = price && quantity && new Big(price).times(quantity);
  const facts = [
    { label: common.lastPrice, value: showPrice(quote.last, quote.stockCurrency) },
    ...(action === 'SELL' ? [{ label: texts.canSell, value: showQuantity(sellableQty) }] : []),
    ...(action === 'BUY' ? [{ label: texts.canSpend, value: showMoney(balance, currency) }] : []),
    ...(total ? [{ label: common.total, value: showMoney(total.toFixed(), quote.stockCurrency) }] : []),
  ];
  draw('tradeFacts', renderFacts({ facts }));
  const fewer = elementWithId('tradeMinusLotId', HTMLButtonElement);
  // Something has to be left after a lot is taken away. With a lot of 100 the button is off at 100
  // and below, and on at 150, which leads to 50.
  if (fewer) fewer.disabled = !quantity || !quote.lot || new Big(quantity).lte(quote.lot);
  checkNext();
}

const checkNext = () => enableDisableContinueBtn(step, 'tradeSetupNext');

function changeLots(sign: 1 | -1): void {
  const lot = trade().quote?.lot;
  if (!lot) return;
  // With a lot of 100, minus turns 250 into 150, and plus on an empty field gives 100. What is
  // entered isn't rounded to whole lots here.
  const [change, entered] = [new Big(lot).times(sign), amountIn(fields.quantity)];
  fillAmount(fields.quantity, (entered ? change.plus(entered) : change).toFixed());
}

function allowOddLots({ checked }: HTMLInputElement): void {
  const field = elementWithId(fields.quantity, HTMLInputElement);
  if (!field) return;
  document.getElementById('tradeLots')?.toggleAttribute('hidden', checked);
  // Just the mark on the field goes. The lot itself stays in the quote, from which it comes back
  // when the box is unticked.
  if (checked) delete field.dataset['lot'];
  else field.dataset['lot'] = trade().quote?.lot ?? '';
  // Acts as if the customer had left the field, so that whatever listens for that runs again with
  // the changed lot.
  field.dispatchEvent(new FocusEvent('focusout', { bubbles: true }));
}

function next(): void {
  const { quote, action, type, sellableQty } = trade();
  // The same button first gets the share that stands in the field. A second press then goes on
  // with the order.
  if (!quote) return takeEarlier();
  if (!type) return showRefusal(notPossibleHere());
  // The account goes along twice: by its number under payer, for the customer to read, and by its
  // id as settlementAccount, for the bank. The same refuse serves the verifying here and the
  // placing later.
  verifyTrade({
    quote,
    type,
    payer: { label: payerLabel(), value: payerIn()?.acctNumber },
    fields: {
      ...place(),
      action,
      stockCode: quote.stockCode,
      stockInitials: quote.stockName,
      lastPrice: quote.last,
      sellableQty: sellableQty ?? '',
      totalBuyingPower: readDecimal(payerIn()?.balance),
      orderType: type.typeId,
      subOrderType: type.subType,
      quantity: textIn(fields.quantity),
      price: textIn(fields.price),
      stopLossPrice: textIn(fields.trigger),
      goodTill: textIn(fields.goodTill),
      settlementAccount: textIn(fields.payer),
      oddLot: elementWithId('tradeSeWiOddLot', HTMLInputElement)?.checked === true,
    },
    refuse,
  });
}

function tradePopUpCancel(): void {
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.EBRKtnCancelOverlay);
  showPopup({
    popupid: 'applicationErrorPopup',
    content: KT.tradeCancel() ?? texts.leave,
    leftLabel: commonTexts.no,
    rightLabel: commonTexts.yes,
    // goBack is handed over and not called here, so the trade is left on a yes alone.
    rightBtnFunc: () => cancelPopup(goBack),
  });
}

bind(document, {
  'tap .trade-back': () => goToStep(step, 'reverse'),
  'tap [data-trade-action]': (tab) => chooseAction(actionOfTab(tab)),
  'tap #hkQuoteBtn': takeEarlier,
  'change #eb-StDisclamer-checkbox-btn': (box) => {
    // Kept for the session, so start draws the box as ticked the next time.
    quoteCheckBox().isTicked = box instanceof HTMLInputElement && box.checked;
  },
  'tap #quote-buttonTrade': () => void stockMeant('getStockValTrade').then(takeFound),
  'tap #tradeMinusLotId': () => changeLots(-1),
  'tap #tradePlusLotId': () => changeLots(1),
  'change #tradeSeWiOddLot': (box) => box instanceof HTMLInputElement && allowOddLots(box),
  [`input #${step} [data-amount]`]: drawFacts,
  'tap #tradeSetupNext': next,
  'tap .trade-cancel': tradePopUpCancel,
});
