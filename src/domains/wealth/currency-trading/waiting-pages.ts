/*
 * Shows what is still waiting, orders and price alerts in two tabs, and below that an enquiry into
 * exchange rates. In the tabs, a tap first lets the provider note the chosen row and then opens a
 * sheet, which reads its details from the same provider and can cancel or delete. The enquiry has
 * a provider of its own: its two pickers close and then load rates for the page beneath. Sheets
 * and tabs are guarded, and lead back to their starting page when nothing has been loaded or
 * chosen.
 */
import {
  back,
  block,
  button,
  call,
  choice,
  close,
  confirmSheet,
  emptyList,
  enter,
  errorSheet,
  into,
  leave,
  menuPage,
  note,
  onlyIf,
  open,
  page,
  pickerSheet,
  provider,
  replace,
  stay,
  tabs,
  tagged,
  tell,
  toNative,
  unavailablePage,
  ways,
} from '#lumora/builders';
import { enquiryViews, tabShown, taps, views } from './tags';
import { alertsText, currencyText, enquiryText, ordersText, waitingText as text } from './texts';

const waiting = provider('FxOrdersAlerts');
const start = open('lvq-pg-forex-alertsorders');
const isOpen = onlyIf(waiting.isOpen, start);

/**
 * Its entry does the loading for both tabs; the tab pages merely check that it has happened.
 */
export const ordersAndAlerts = page({
  title: text.Hdr_OrdersAlerts,
  entry: call(waiting.getForexAlertOrderTabs, {
    success: enter,
    error: open('lvq-pg-forex-waiting-unavailable'),
  }),
  blocks: [tabs({ isEqualTabs: true, from: waiting.tabs, onSelect: tell(waiting.openTab) })],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

/**
 * A list that could not be had and a list that is empty are told apart, so a failure does not read
 * as having no orders. chooseOrder runs before either sheet opens, and both are guarded by
 * hasOrder.
 */
export const orders = page({
  entry: isOpen,
  tag: tabShown('Orders'),
  blocks: [
    note(ordersText.Txt_ViewOrders_Desc1, { when: waiting.getForexOrdersTabInfoHeader }),
    emptyList(text.Err_Orders, { when: waiting.lacksOrders }),
    emptyList(text.Txt_NoOrders, { when: waiting.hasNoOrders }),
    ways(
      waiting.orderRows,
      call(waiting.chooseOrder, {
        waits: open('lvq-pg-forex-order'),
        failed: open('lvq-pg-forex-order-failed'),
      }),
    ),
    button(text.Btn_SetFutureOrder, tagged(taps.orderFromTab, open('lvq-pg-ForexFutureOrder-100'))),
  ],
});

/**
 * Success closes the sheet onto the list. A failure takes the sheet's place, so closing the
 * message does not bring the question back. An unknown outcome goes to the start, whose entry asks
 * for the lists again.
 */
export const order = confirmSheet({
  title: text.Hdr_CancelOrder,
  tag: views.cancelOrder,
  entry: onlyIf(waiting.hasOrder, start),
  details: waiting.orderLines,
  confirm: [
    text.Btn_CancelOrder,
    tagged(
      taps.cancelOrder,
      call(waiting.cancelOrderEvent, {
        deleteOrderSuccess: close(),
        deleteOrderError: replace('lvq-pg-forex-not-changed'),
        unknown: start,
      }),
    ),
    { look: 'negative' },
  ],
  cancel: [text.Btn_Keep, close()],
});

/**
 * This order no longer waits, so there is nothing to cancel; the way on is a new one.
 */
export const failedOrder = errorSheet({
  title: text.Txt_NotExchanged,
  entry: onlyIf(waiting.hasOrder, start),
  details: waiting.orderLines,
  also: [text.Btn_SetFutureOrder, open('lvq-pg-ForexFutureOrder-100')],
});

/**
 * An alert whose price was reached opens a page with the rate instead of the sheet, and from there
 * it can still be deleted.
 */
export const alerts = page({
  entry: isOpen,
  tag: tabShown('Alerts'),
  blocks: [
    note(alertsText.Txt_ViewAlerts_Desc1, { when: waiting.getForexAlertsTabInfoHeader }),
    block('v2-intro-pg', {
      from: into('introImageLabel', waiting.showAlertPlaceholderImage),
      when: waiting.hasNoAlerts,
    }),
    ways(
      waiting.alertRows,
      call(waiting.alertItemClicked, {
        alertDetails: open('lvq-pg-forex-alert'),
        priceReachedToTR: open('lvq-pg-forex-pricereachedtrgraph'),
      }),
    ),
    button(text.Btn_AddPriceAlert, tagged(taps.alertFromTab, open('lvq-pg-ForexAddPriceAlert-100'))),
  ],
});

/**
 * Opened either from the list or from the price-reached page. The outcome 'reached' closes the
 * sheet and goes one page further back, since that page has lost its subject.
 */
export const alert = confirmSheet({
  title: text.Hdr_DeleteAlert,
  tag: views.deleteAlert,
  entry: onlyIf(waiting.hasAlert, start),
  details: waiting.alertLines,
  confirm: [
    text.Btn_DeleteAlert,
    tagged(
      taps.deleteAlert,
      call(waiting.deleteAlertEvent, {
        SUCCESS: close(),
        // It has shown on a page of its own.
        reached: close(1, back),
        refused: replace('lvq-pg-forex-not-changed'),
        unknown: start,
      }),
    ),
    { look: 'negative' },
  ],
  cancel: [text.Btn_Keep, close()],
});

export const notChanged = errorSheet({ title: text.Hdr_Failed });

// All rates

const rates = provider('FxRates');
/**
 * Where the pickers lead when no rates have been loaded, and where the unavailable page starts
 * again.
 */
const allRates = open('lvq-pg-fxrates');
const hasRates = onlyIf(rates.isOpen, allRates);
const noRates = open('lvq-pg-fxrates-failed');

/**
 * The way back depends on how he came: the provider answers either with the native investment menu
 * or with an ordinary step back. The two buttons have conditions of their own, one for more rates
 * in the browser and one for an exchange.
 */
export const rateEnquiry = menuPage({
  title: enquiryText.Hdr_FXRates,
  tag: enquiryViews.rates,
  entry: call(rates.begin, { shown: enter, refused: open('lvq-pg-fxrates-unavailable') }),
  onBack: call(rates.backButtonClickedToNativePageFXRates, {
    InvestmentMenu: toNative('InvestmentMenu'),
    success: back,
  }),
  rows: [
    choice(enquiryText.Lbl_BaseCurrency, rates.baseCurrency, open('lvq-pg-fxrates-base')),
    choice(enquiryText.Lbl_Instrument, rates.instrument, open('lvq-pg-fxrates-instrument')),
    block('v2-label-icon-group', {
      from: rates.rates,
      set: { variation: 'divider' },
      map: { descValue: 'note' },
    }),
    button(enquiryText.lbl_FXRates_check_other_exchange_rates, tell(rates.openMoreRates), {
      when: rates.leadsToBrowser,
    }),
    button(enquiryText.lbl_FXRates_make_conversion_now, open('lvq-pg-ForexBuySell-100'), {
      when: rates.leadsToExchange,
    }),
  ],
  note: enquiryText.Txt_Disclaimer,
});

/**
 * Closes first and loads afterwards, the other way round from the pickers that merely store a
 * choice. A refusal can thus open its sheet over the rates page and not over the picker.
 */
export const baseCurrency = pickerSheet({
  title: enquiryText.Lbl_BaseCurrency,
  entry: hasRates,
  options: rates.baseOptions,
  search: { label: currencyText.Lbl_Search },
  onPick: close(1, call(rates.onSelectBaseCurrency, { selectcurrency: stay, refused: noRates })),
});

export const instrument = pickerSheet({
  title: enquiryText.Lbl_Instrument,
  tag: enquiryViews.instrument,
  entry: hasRates,
  options: rates.getInstrumentList,
  onPick: close(1, call(rates.chooseInstrument, { shown: stay, refused: noRates })),
});

/**
 * For a first load that was refused, when there is no page to return to. A refusal after a choice
 * in a picker gets the sheet below instead.
 */
export const ratesUnavailable = unavailablePage({
  title: rates.errorText,
  message: undefined,
  start: allRates,
  done: [enquiryText.Lbl_fxRate_done, leave],
});
export const ratesFailed = errorSheet({
  title: rates.errorText,
  done: [enquiryText.Lbl_fxRate_done, close()],
});
