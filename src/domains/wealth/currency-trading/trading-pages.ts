/*
 * Lays out the pages and sheets for watching a currency pair, exchanging now, ordering for later,
 * opening an account for a new currency and setting a price alert. Pages hold no state: they read
 * from providers, and a call maps the key that a provider method answers with to the next step, so
 * the keys here must match what those methods return. A form opens sheets that write a choice into
 * the provider and then close, and the form reads it from there. The sheets' entries check that
 * their form has begun, and the result pages that a receipt exists; otherwise they lead to the
 * start.
 */
import {
  asSheet,
  back,
  button,
  calendarSheet,
  call,
  chips,
  choice,
  close,
  block,
  enter,
  errorSheet,
  field,
  formPage,
  heading,
  into,
  leave,
  note,
  onlyIf,
  open,
  page,
  paragraph,
  pickerSheet,
  provider,
  replace,
  resultPage,
  section,
  stay,
  tagged,
  tell,
  unavailablePage,
  way,
  wayOut,
} from '#lumora/builders';
import type { Caption } from '#lumora/builders/provider';
import { taps, views } from './tags';
import {
  alertText,
  buySellText,
  currencyText,
  futureText,
  neitherText,
  openingText,
  pairText,
  tradeText as text,
  waitingText,
} from './texts';

const pairs = provider('FxPair');
const trade = provider('FxTrading');
/**
 * One target rate and one last day serve both the future order and the price alert: the two forms
 * read and write them through this provider.
 */
const target = provider('FxTarget');
const alerts = provider('FxPriceAlert');
const opening = provider('FxAccountOpening');
/**
 * The same provider name as in waiting-pages.ts. It is asked here whether there is an alert that
 * the price-reached page can offer to delete.
 */
const waitingAlerts = provider('FxOrdersAlerts');

/** The market has a word for each way out. */
const named = (name: Caption, showBackArrow = false) => ({ showBackArrow, ...wayOut(name) });

/**
 * The way out for guards: whoever comes to a sheet or a result without the state it needs is sent
 * here.
 */
const start = open('lvq-pg-ForexAddCurrencyTRGraph-100');
const waiting = open('lvq-pg-forex-alertsorders');
const row = 'v2-label-icon-group';

// What a currency costs

const showsPair = call(pairs.loadCurrencyPerformanceData, {
  ready: enter,
  error: open('lvq-pg-forex-unavailable'),
});

/**
 * Shared by the pair's own page and the price-reached page. The button for a new rate shows while
 * there is none, and a period picked in the graph goes to the provider, which supplies the course.
 */
const rate = [
  block(row, { from: pairs.rate, set: { titleVariation: 'strong' } }),
  button(currencyText.Btn_NewRate, tell(pairs.askAgain), { when: pairs.lacksRate, look: 'secondary' }),
  block('v2-perfm-graph', {
    from: pairs.course,
    set: { yearOptionFor: ['1month', '3months', '1year'] },
    on: { itemClicked: tell(pairs.choosePeriod) },
  }),
];

/**
 * Both footer buttons take this way, also the one for a currency without an account. The form's
 * entry sorts that out: when it is asked for a pair that lacks an account, beginBuySell answers
 * 'opening' or 'neither' and the customer is led to account opening.
 */
const toExchange = call(pairs.trade, { go: open('lvq-pg-ForexBuySell-100') });
const footer = [
  button(pairText.Btn_BuySell, toExchange, { when: pairs.hasAccount }),
  button(pairText.Btn_AddCurrency, tagged(taps.addCurrency, toExchange), { when: pairs.lacksAccount }),
];

/**
 * Entering loads the pair and can fail over to the unavailable page; onShown runs renew as well,
 * so coming back from a form or sheet does not depend on a new entry. Among the chips, a currency
 * changes the pair in place, while 'NotCurrency' is the chip that opens the full list.
 */
export const performance = page({
  title: pairText.Hdr_Forex,
  tag: views.performance,
  entry: showsPair,
  onShown: tell(pairs.renew),
  appTip: { from: pairs.getAddCurrencyTooltipText, onClose: tell(pairs.switchTooltipOff) },
  blocks: [
    chips(
      pairText.Lbl_Currency,
      pairs.currencyChips,
      call(pairs.miniSelectorEvent, { currency: stay, NotCurrency: open('lvq-pg-forex-currencies') }),
    ),
    ...rate,
    section({}, [
      way(
        pairText.Btn_SetFutureOrder,
        tagged(taps.setOrder, call(pairs.trade, { go: open('lvq-pg-ForexFutureOrder-100') })),
        { icon: 'c-clock', note: pairText.Txt_SetFutureOrder },
      ),
      way(
        pairText.Btn_AddPriceAlert,
        tagged(taps.addAlert, call(pairs.trade, { go: open('lvq-pg-ForexAddPriceAlert-100') })),
        { icon: 'c-notification', note: pairText.Txt_AddPriceAlert },
      ),
      way(pairText.Btn_OrdersAlerts, waiting, { icon: 'c-history' }),
    ]),
    note(pairs.getForexBalanceTooltipText),
  ],
  footer,
});

/**
 * Has the same entry, rate and footer as the pair's page but no chips, as it is about the one pair
 * whose price was reached. Deleting goes through the alert sheet in waiting-pages.ts, whose
 * 'reached' outcome closes the sheet and also goes back from here.
 */
export const priceReached = page({
  title: pairText.Hdr_PriceReached,
  entry: showsPair,
  onShown: tell(pairs.renew),
  blocks: [
    paragraph(pairText.Txt_PriceReached),
    ...rate,
    way(waitingText.Btn_DeleteAlert, open('lvq-pg-forex-alert'), {
      icon: 'c-delete',
      when: waitingAlerts.hasAlert,
    }),
  ],
  footer,
});

/**
 * A pick counts at once, without a button to confirm it: the provider takes the choice first and
 * then the sheet closes onto the page that shows it.
 */
export const currencies = pickerSheet({
  title: pairText.Lbl_Currency,
  entry: onlyIf(pairs.isOpen, start),
  options: pairs.currencyOptions,
  search: { label: currencyText.Lbl_Search },
  onPick: tell(pairs.choose, { then: close() }),
});

export const unavailable = unavailablePage({ title: currencyText.Hdr_Unavailable, start });
/**
 * Leaves by going back instead of to the start. It belongs to the outcome 'none', which
 * beginBuySell and beginFutureOrder give when the list of accounts is empty.
 */
export const noAccount = unavailablePage({
  title: currencyText.Hdr_NoAccount,
  message: currencyText.Txt_NoAccount,
  leave: back,
});

// An exchange, now or later

const begun = {
  ready: enter,
  none: open('lvq-pg-forex-no-account'),
  opening: open('lvq-pg-forex-account-opening'),
  neither: open('lvq-pg-forex-neither-currency'),
  error: open('lvq-pg-forex-unavailable'),
};
/**
 * Guards the sheets of the exchange and the order. It holds once accounts have been stored, which
 * happens when either form begins; without them the sheets would have nothing to list.
 */
const isOpen = onlyIf(trade.isOpen, start);

/**
 * The begin call has to come before the sheet opens. Both sheets share one tick, and beginSelling
 * or beginBuying sets it to the account that counts on that side. Without this step the buying
 * sheet could open with the tick left over from the selling sheet.
 */
const accounts = [
  choice(
    futureText.Hdr_FOSellingFrom,
    trade.sellingFrom,
    tell(trade.beginSelling, { then: open('lvq-pg-forex-selling-from') }),
  ),
  choice(
    buySellText.Lbl_BuySell_BuyingTo,
    trade.buyingTo,
    tell(trade.beginBuying, { then: open('lvq-pg-forex-buying-to') }),
  ),
];
/**
 * Both fields write to the same place: one typed text and the side it was typed on. Typing 100
 * under sell and then 50 under buy leaves 50 on the buying side, and the selling field then shows
 * what that comes to.
 */
const amounts = [
  field(text.Lbl_Sell, trade.soldField, tell(trade.setSellingAmount), { kind: 'amount' }),
  field(text.Lbl_Buy, trade.boughtField, tell(trade.setBuyingAmount), { kind: 'amount' }),
];

const newRate = button(currencyText.Btn_NewRate, tell(trade.askAgain), {
  when: trade.lacksRate,
  look: 'secondary',
});
/** Without a rate, nobody can say what to wait for. */
const noRate = [block(row, { from: trade.rate, when: trade.lacksRate }), newRate];

/**
 * The submit button is live only while a quote is held and the balance covers it. Success and an
 * unknown outcome replace the form, so going back does not lead to an exchange that may already be
 * made. A refusal opens a sheet above the form instead, and what was typed stays.
 */
export const buySell = formPage({
  title: text.Hdr_BuySell,
  tag: views.buySell,
  entry: call(trade.beginBuySell, begun),
  fields: [
    ...accounts,
    ...amounts,
    block(row, { from: trade.rate, when: trade.hasPair, set: { titleVariation: 'strong' } }),
    newRate,
    way(currencyText.Lbl_Terms, tagged(taps.exchangeTerms, tell(trade.openTerms)), { icon: 'c-document' }),
  ],
  submit: [
    text.Btn_Confirm,
    call(trade.handleBSConfirmResp, {
      exchanged: replace('lvq-pg-forex-exchanged'),
      refused: open('lvq-pg-forex-not-exchanged'),
      unknown: replace('lvq-pg-ForexAddCurrencyTRGraph-100'),
    }),
    { enabled: trade.canExchange },
  ],
});

/**
 * Differs from the exchange in what it waits for: the target rate is typed here, so the market's
 * rate row appears only when a rate is lacking. An unknown outcome replaces the form with the list
 * of orders and alerts, where the customer can see whether the order is there.
 */
export const futureOrder = formPage({
  title: text.Hdr_FutureOrder,
  tag: views.futureOrder,
  entry: call(trade.beginFutureOrder, begun),
  intro: futureText.Txt_SetFutureOrder_Desc1,
  fields: [
    ...accounts,
    field(text.Lbl_TargetRate, target.targetField, tell(target.setPriceAlertTargetRate), { kind: 'amount' }),
    ...noRate,
    ...amounts,
    choice(futureText.Lbl_FO_GoodTill, target.goodTill, open('lvq-pg-forex-good-till')),
    way(currencyText.Lbl_Terms, tagged(taps.futureTerms, tell(trade.openTerms)), { icon: 'c-document' }),
  ],
  submit: [
    text.Btn_Confirm,
    tagged(
      taps.confirmOrder,
      call(trade.handleFOConfirmResp, {
        ordered: replace('lvq-pg-forex-ordered'),
        refused: open('lvq-pg-forex-not-ordered'),
        unknown: replace('lvq-pg-forex-alertsorders'),
      }),
    ),
    { enabled: trade.canOrder },
  ],
});

/**
 * Closing is enough to cancel in the account sheets: a tick is kept apart from the chosen accounts
 * until it is confirmed, and the next opening sets it anew.
 */
const cancelChoice = [buySellText.Lbl_BuySell_BuyingFrom_cancel, close()] as const;

/**
 * Ticking changes nothing in the form yet. Confirming makes the ticked account the selling one,
 * which may also change the buying account if both would have the same currency.
 */
export const sellingFrom = asSheet(
  formPage({
    title: futureText.Hdr_FOSellingFrom,
    header: named(futureText.Hdr_FO_Aria_LeftIcon),
    tag: views.sellingFrom,
    entry: isOpen,
    fields: [
      block('v2-option-picker', {
        from: into('options', trade.sellingOptions),
        on: { itemClicked: tell(trade.tick) },
      }),
    ],
    submit: [
      buySellText.Lbl_BuySell_BuyingFrom_confirm,
      tell(trade.setSelectedSellingAccount, { then: close() }),
      { enabled: trade.hasTicked },
    ],
    cancel: cancelChoice,
  }),
);

/**
 * Lists accounts in currencies other than the one being sold. For a currency without an account
 * there is a second way, which clears any earlier currency tick before its sheet opens.
 */
export const buyingTo = asSheet(
  formPage({
    title: buySellText.Lbl_BuySell_BuyingTo,
    header: named(buySellText.Hdr_BuySell_Aria_LeftIcon),
    tag: views.buyingTo,
    entry: isOpen,
    fields: [
      block('v2-option-picker', {
        from: into('options', trade.buyingOptions),
        on: { itemClicked: tell(trade.tick) },
      }),
      way(
        text.Btn_OtherCurrency,
        tell(trade.beginNewCurrency, { then: open('lvq-pg-forex-currency-to-buy') }),
        { icon: 'c-add' },
      ),
    ],
    submit: [
      buySellText.Lbl_BuySell_BuyingFrom_confirm,
      tell(trade.setSelectedBuyingAccount, { then: close() }),
      { enabled: trade.hasTicked },
    ],
    cancel: cancelChoice,
  }),
);

/**
 * Confirming does not close the sheet but goes on to account opening, because the list holds just
 * those currencies in which there is no account yet. The choice must be stored first, as it tells
 * which account is missing.
 */
export const currencyToBuy = pickerSheet({
  titleFrom: trade.currencyToBuyHeader,
  tag: views.currencyToBuy,
  entry: isOpen,
  // The cross closes the sheet below, too. The phone's button leads back there.
  onBack: close(),
  options: trade.newCurrencies,
  search: { label: currencyText.Lbl_Search },
  onPick: tell(trade.tickCurrency),
  footer: [
    buySellText.Lbl_BuySell_BuyingFrom_confirm,
    tell(trade.setSelectedBuyCurrency, { then: open('lvq-pg-forex-account-opening') }),
    { enabled: trade.hasTickedCurrency },
  ],
  cancel: cancelChoice,
});

/**
 * Shared by the two calendars, which write the same last day. They differ in their guard alone,
 * since an order and an alert begin in different providers.
 */
const lastDay = {
  title: futureText.Lbl_FO_GoodTill,
  header: named(futureText.Hdr_FO_Aria_Back, true),
  days: target.days,
  onPick: tell(target.setPAGoodTilDate, { then: close() }),
};

export const goodTill = calendarSheet({ ...lastDay, entry: isOpen });

/**
 * A receipt is what proves that something was done. The page for an added alert asks the trading
 * provider too, so saving an alert must leave its receipt in the same place or the customer lands
 * at the start.
 */
const isDone = onlyIf(trade.isDone, start);
/** Whoever goes on from a result has done with it: what he does next may make it untrue. */
const nowWaiting = replace('lvq-pg-forex-alertsorders');

/**
 * A chip keeps the base currency and swaps the other one. After EUR and USD, a tap on JPY leads to
 * EUR and JPY, in place of the result page.
 */
const further = [
  heading(text.Hdr_FurtherCurrencies),
  chips(
    pairText.Lbl_Currency,
    trade.furtherCurrencies,
    call(trade.lookAt, { currency: replace('lvq-pg-ForexAddCurrencyTRGraph-100') }),
  ),
];

/**
 * Unlike the result of an order, this one offers further currencies. Both ways on are tagged
 * separately, so finishing and looking at orders can be told apart.
 */
export const exchanged = resultPage({
  title: text.Hdr_Exchanged,
  tag: views.exchanged,
  entry: isDone,
  details: trade.receipt,
  blocks: further,
  done: [currencyText.Btn_Done, tagged(taps.exchangeDone, leave)],
  also: [pairText.Btn_OrdersAlerts, tagged(taps.ordersAfterExchange, nowWaiting)],
});

export const ordered = resultPage({
  title: text.Hdr_Ordered,
  tag: views.ordered,
  entry: isDone,
  message: text.Txt_Ordered,
  details: trade.receipt,
  done: [currencyText.Btn_Done, leave],
  also: [pairText.Btn_OrdersAlerts, tagged(taps.ordersAfterOrder, nowWaiting)],
});

/**
 * Opens above the form, which stays as it was filled in.
 */
export const notExchanged = errorSheet({ title: text.Hdr_Failed });
export const notOrdered = errorSheet({ title: text.Hdr_NotOrdered });

// An account for a new currency

const toTrade = {
  buySell: replace('lvq-pg-ForexBuySell-100'),
  futureOrder: replace('lvq-pg-ForexFutureOrder-100'),
};

/** He can have one account after the other. */
export const neitherCurrency = page({
  title: text.Hdr_Neither,
  blocks: [paragraph(neitherText.Txt_ForexAccountOpening_Desc1)],
  footer: [
    button(neitherText.Txt_ForexAccountOpening_Proceed, replace('lvq-pg-forex-account-opening')),
    button(neitherText.Txt_ForexAccountOpening_Cancel, back, { look: 'secondary' }),
  ],
});

/**
 * The page asks again whenever it is shown. If the account exists by then, renew answers with the
 * form that the customer came from and this page is replaced by it; 'missing' keeps him here.
 * Creating the account can answer with the same two forms. Which footer button shows depends on
 * whether he is enrolled: one creates the account, the other has him join first.
 */
export const accountOpening = page({
  titleFrom: opening.title,
  entry: call(opening.begin, { ready: enter, help: open('lvq-pg-forex-lets-help'), start }),
  onShown: call(opening.renew, { ...toTrade, missing: stay }),
  blocks: [
    paragraph(opening.description),
    choice(openingText.Lbl_AO_Card, opening.chosenCard, open('lvq-pg-forex-opening-card'), {
      when: opening.hasSeveralCards,
    }),
    paragraph(opening.getRelationshipDesc),
  ],
  footer: [
    button(
      openingText.Btn_AO_Create,
      call(opening.toCreateBuyCcyForGWEnrolled, {
        ...toTrade,
        help: open('lvq-pg-forex-lets-help'),
        unknown: start,
      }),
      { when: opening.isEnrolled },
    ),
    button(openingText.Btn_AO_Enrol, tell(opening.joinWallet), { when: opening.isNotEnrolled }),
  ],
});

/**
 * The guard is the same condition that shows the choice on the page before, so with a single card
 * there is neither a choice nor a sheet.
 */
export const openingCard = pickerSheet({
  title: openingText.Lbl_AO_Card,
  entry: onlyIf(opening.hasSeveralCards, start),
  options: opening.cardOptions,
  onPick: tell(opening.chooseCard, { then: close() }),
});

export const letsHelp = resultPage({
  kind: 'nothing',
  standsIn: true,
  title: openingText.Hdr_AO_LetsHelp,
  message: openingText.Txt_AO_LetsHelp_Desc,
  done: [openingText.Txt_AO_LetsHelp_Close, back],
});

// An alert

const isAlertOpen = onlyIf(alerts.isOpen, start);

/**
 * Draws on three providers: the currencies and the saving come from alerts, the target and last
 * day from target, the missing rate and the terms from trade. Currencies are chosen here, not
 * accounts, so there are no amounts. As in the other forms, a refusal leaves the form in place and
 * the other outcomes replace it.
 */
export const priceAlert = formPage({
  title: alertText.Hdr_PriceAlert,
  // A cross would end the whole road: what he has looked at before would be lost.
  header: named(alertText.Hdr_PA_Aria_LeftIcon, true),
  tag: views.priceAlert,
  entry: call(alerts.begin, { ready: enter, error: open('lvq-pg-forex-unavailable') }),
  intro: alertText.Txt_PriceAlert,
  fields: [
    choice(
      alertText.Hdr_PACurrencyToSell,
      alerts.soldCurrency,
      tell(alerts.beginSelling, { then: open('lvq-pg-forex-alert-sell') }),
    ),
    choice(
      alertText.Hdr_FOCurrencyToBuy,
      alerts.boughtCurrency,
      tell(alerts.beginBuying, { then: open('lvq-pg-forex-alert-buy') }),
    ),
    field(text.Lbl_TargetRate, target.targetField, tell(target.setPriceAlertTargetRate), { kind: 'amount' }),
    ...noRate,
    choice(futureText.Lbl_FO_GoodTill, target.goodTill, open('lvq-pg-forex-alert-good-till')),
    way(currencyText.Lbl_Terms, tagged(taps.alertTerms, tell(trade.openTerms)), { icon: 'c-document' }),
  ],
  submit: [
    alertText.Btn_AddNow,
    tagged(
      taps.saveAlert,
      call(alerts.handleSaveAlertResp, {
        added: replace('lvq-pg-forex-alert-added'),
        refused: open('lvq-pg-forex-alert-not-added'),
        unknown: replace('lvq-pg-forex-alertsorders'),
      }),
    ),
    { enabled: alerts.canSave },
  ],
  cancel: [currencyText.Btn_Cancel, tagged(taps.cancelAlert, leave)],
});

/** Of either currency. */
const alertCurrency = {
  header: named(alertText.Hdr_FO_Aria_LeftIcon),
  entry: isAlertOpen,
  options: alerts.currencyOptions,
  search: { label: currencyText.Lbl_Search },
  onPick: tell(alerts.tick),
  cancel: cancelChoice,
};

/**
 * Both currency sheets share the options and the tick of the alerts provider; what differs is
 * whether confirming calls sell or buy. The form's beginSelling or beginBuying must therefore run
 * before the sheet opens.
 */
export const alertSell = pickerSheet({
  ...alertCurrency,
  title: alertText.Hdr_PACurrencyToSell,
  tag: views.currencyToSell,
  footer: [
    buySellText.Lbl_BuySell_BuyingFrom_confirm,
    tell(alerts.sell, { then: close() }),
    { enabled: alerts.hasTicked },
  ],
});

export const alertBuy = pickerSheet({
  ...alertCurrency,
  title: alertText.Hdr_FOCurrencyToBuy,
  tag: views.currencyToBuy,
  footer: [
    buySellText.Lbl_BuySell_BuyingFrom_confirm,
    tell(alerts.buy, { then: close() }),
    { enabled: alerts.hasTicked },
  ],
});

/**
 * Same days and same stored date as for an order, but guarded by the alert, since an alert can be
 * set without any trade having begun.
 */
export const alertGoodTill = calendarSheet({ ...lastDay, entry: isAlertOpen });

/**
 * Takes its details from the trading provider, like the other results. On the way to the alerts,
 * toAlerts has to answer 'go' first; the list then replaces this page.
 */
export const alertAdded = resultPage({
  title: alertText.Hdr_AlertAdded,
  tag: views.alertAdded,
  entry: isDone,
  details: trade.receipt,
  blocks: further,
  done: [currencyText.Btn_Done, leave],
  also: [alertText.Btn_ViewAlerts, tagged(taps.alertsAfterAlert, call(alerts.toAlerts, { go: nowWaiting }))],
});

export const alertNotAdded = errorSheet({ title: alertText.Hdr_Failed });
