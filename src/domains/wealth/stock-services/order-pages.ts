/*
 * Lays out the order page, the sheets opened from it and the page shown when ordering fails.
 * Nothing is computed here: fields read their values and their visibility from the trade provider,
 * and taps go back to it as steps. The order itself is shared state behind that provider, so a
 * sheet changes it, closes, and the order page shows the result. Loading a share answers ready or
 * agreement, and that word decides whether he goes on or must first see the agreements.
 */
import {
  accordion,
  block,
  button,
  calendarSheet,
  call,
  chips,
  choice,
  close,
  consent,
  details,
  emptyList,
  enter,
  field,
  formPage,
  heading,
  into,
  leave,
  onlyIf,
  open,
  page,
  paragraph,
  pickerSheet,
  richText,
  section,
  sheet,
  stay,
  tagged,
  tell,
  unavailablePage,
  way,
} from '#lumora/builders';
import { findText, orderText as words } from '../stock-trade/public';
import { confirming, orders, preprocessed, searching, start, trade } from './steps';
import { taps } from './tags';
import { tradeText as text } from './texts';

/**
 * The answers to loading a share, for two callers. From the search sheet the order page is already
 * there, so ready means stay. The order page's own entry replaces ready with enter, which works
 * because its key comes after the spread.
 */
const taken = { ready: stay, agreement: open('LVQ_STOCKSERVICES_IFP') } as const;
const failed = open('lvq-pg-tradenow-unavailable');
/**
 * Hides the parts of the form that make no sense until a share is loaded and an account is chosen
 * for it.
 */
const possible = { when: trade.canOrder };
const waiting = { when: trade.awaitsTaxForm };

/**
 * The fields come and go with the order's state. Lowest selling price and price are two fields
 * over the same value; their conditions exclude each other, so one of them shows at most. While
 * the tax form is awaited, the offer to open an account stays hidden. Once shown, the page also
 * calls resumeOrder, which does nothing unless he left to put something right.
 */
export const order = formPage({
  title: text.Hdr_TradeNow,
  tag: trade.pageTag,
  entry: call(trade.initialTradeNow, { ...taken, ready: enter, error: failed }),
  action: { icon: 'c-history', label: text.Btn_Orders, onTap: tell(trade.keepOrder, { then: orders }) },
  fields: [
    choice(text.Lbl_Share, trade.chosenStock, tagged(taps.edit, open('lvq-pg-tradenow-search'))),
    emptyList(text.Txt_NoShare, { when: trade.lacksStock }),
    section({}, [
      details(trade.price, { when: trade.hasStock }),
      accordion({ from: trade.getStockKeyStats, when: trade.hasStock }, ({ head }) => [
        head('v2-label-icon-group', {}),
      ]),
    ]),
    button(words.Btn_Refresh, tagged(taps.refresh, tell(trade.refreshQuote)), {
      look: 'link',
      when: trade.hasStock,
    }),
    way(text.Txt_TradeNow_Stock_Detail, tagged(taps.details, tell(trade.viewStockInfo, { error: failed })), {
      icon: 'c-chart',
      when: trade.hasStock,
    }),
    richText(
      `${text.Txt_DocumentsPending_Title}${text.Txt_DocumentsPending_Text}${text.Txt_USTaxDecl_Title}`,
      waiting,
    ),
    richText(`${text.Txt_OtherDocs_TiTle}${text.Txt_OtherDocs_Text}`, waiting),
    way(text.Btn_W8BenForm_Proceed, tell(trade.bringDocuments), { icon: 'c-document', ...waiting }),
    paragraph(words.Txt_NoAccount, { when: trade.lacksAccount }),
    way(words.Btn_OpenAccount, tell(trade.openAccount), { icon: 'c-add', when: trade.lacksAccount }),
    paragraph(trade.whyOthers),
    chips(text.Lbl_Side, trade.sides, tell(trade.selectTradeAction), possible),
    paragraph(words.Txt_SalesOnly, { when: trade.isClosed }),
    choice(words.Lbl_Type, trade.orderType, open('lvq-pg-tradenow-types'), possible),
    field(words.Txt_TradeInput_StopLossPrice, trade.stopLossField, tell(trade.enterStopLoss), {
      kind: 'amount',
      when: trade.isStopLoss,
      onLeave: tell(trade.leaveStopLoss),
    }),
    field(words.Lbl_TradeInput_LowestSellingPriceWM, trade.priceField, tell(trade.enterPrice), {
      kind: 'amount',
      when: trade.hasLowestPrice,
      onLeave: tell(trade.leavePrice),
    }),
    field(words.Txt_TradeInput_Price, trade.priceField, tell(trade.enterPrice), {
      kind: 'amount',
      when: trade.isPriced,
      onLeave: tell(trade.leavePrice),
    }),
    section({}, [details(trade.marketPrice, { when: trade.isUnpriced })]),
    field(words.Txt_TradeInput_Quantity, trade.quantityField, tell(trade.enterQuantity), {
      kind: 'amount',
      ...possible,
      onLeave: tell(trade.leaveQuantity),
    }),
    consent(trade.oddLot, tell(trade.turnOddLot), { when: trade.hasLots }),
    choice(words.Lbl_GoodTill, trade.goodTill, open('lvq-pg-tradenow-calendar'), possible),
    choice(text.Lbl_Account, trade.account, open('lvq-pg-tradenow-accounts'), possible),
    choice(text.Lbl_SettlementAccount, trade.payer, open('lvq-pg-tradenow-payers'), possible),
    paragraph(trade.whyNoPayer),
    section({}, [details(trade.amounts, possible)]),
    button(text.Btn_Estimate, open('lvq-pg-tradenow-estimate'), { look: 'link', ...possible }),
    way(text.Lbl_TradeNow_Covered_Persons_Reminder, tagged(taps.covered, open('lvq-pg-tradenow-covered')), {
      icon: 'c-information',
      when: trade.isCovered,
    }),
  ],
  submit: [
    text.Btn_TradeNow_Input_ReviewOrder,
    tagged(
      trade.reviewTag,
      call(confirming.reviewOrder, { keyfacts: open('lvq-pg-tradenow-keyfacts'), ...preprocessed }),
    ),
    { enabled: trade.isComplete },
  ],
  cancel: [text.Btn_TradeNow_Input_Cancel, tagged(trade.cancelTag, leave), possible],
  onShown: tell(trade.resumeOrder, { error: failed }),
});

/**
 * The hotline text is left out where the market has no number for it.
 */
export const unavailable = unavailablePage({
  title: text.Txt_ServerUnavailable_Title,
  message: text.Txt_ServerUnavailable_Text,
  start,
  blocks: [richText(trade.getTradeNowErrorPageContent)],
});

/**
 * Needs no share at entry, since this is where one is chosen. Choosing a match begins a new order
 * with it and loads what the bank says of it, so the result can still be the agreements or the
 * unavailable page.
 */
export const search = sheet({
  title: text.Hdr_Search,
  entry: call(searching.getTradeNowSearchBoxData, { ready: enter }),
  blocks: [
    block('v2-search-bar', {
      from: searching.searchBox,
      set: {
        placeholder: text.Txt_TradeNow_Stock_Search_placeholder,
        cancelText: text.Lbl_TradeNow_Cancel,
      },
      on: { valueChanged: tell(searching.partialSearch) },
    }),
    chips(findText.Lbl_Market, searching.markets, tell(searching.filterPartialSearchByMarket)),
    paragraph(findText.Err_Search, { when: searching.searchFailed }),
    block('v2-option-picker', {
      from: into('options', searching.matches),
      set: { noResult: text.Txt_NoMatch },
      on: { itemClicked: close(1, call(trade.partialSearchSelect, { ...taken, error: failed })) },
    }),
  ],
});

/**
 * Guards for pages that can also be reached by name with no order behind them; he is then sent to
 * the start. Key statistics need just the share, so they can be read before there is an account.
 * The account and payer sheets rely on the stricter guard, because their options demand a loaded
 * form or a chosen account.
 */
const hasStock = onlyIf(trade.hasStock, start);
const canOrder = onlyIf(trade.canOrder, start);

/** Below their heading. */
export const keyStatistics = page({ entry: hasStock, blocks: [details(trade.keyStatistics)] });

/**
 * The options follow the road's list of order types. Picking one can change which price fields the
 * order page shows once the sheet has closed.
 */
export const types = pickerSheet({
  title: words.Lbl_Type,
  entry: canOrder,
  options: trade.getOrderTypeDescGroup,
  onPick: tell(trade.selectOrderType, { then: close() }),
  note: [
    `${text.Txt_TradeNow_Buy_AdditionalContent}${text.Description_text_With_effect_from}`,
    text.Description_text_With_effect_from2,
  ].join(' '),
  footer: [text.Link_description_Brokerage_fees, tell(confirming.openCharges)],
  cancel: [text.Link_content_Done, close()],
});

export const calendar = calendarSheet({
  title: text.Hdr_TradeNow_CalendarHeader,
  entry: canOrder,
  days: trade.days,
  onPick: tell(trade.selectGoodTillDate, { then: close() }),
  setText: text.Btn_TradeNow_CalendarSetDate,
  cancel: [text.Btn_TradeNow_CalendarCancel, close()],
});

export const accounts = pickerSheet({
  title: text.Lbl_Account,
  entry: canOrder,
  options: trade.accounts,
  onPick: tell(trade.selectAccount, { then: close() }),
});

/**
 * Lists the settlement accounts of the chosen account, so the options depend on what was picked in
 * the accounts sheet.
 */
export const payers = pickerSheet({
  title: text.Lbl_SettlementAccount,
  entry: canOrder,
  options: trade.payers,
  onPick: tell(trade.selectSettlementAccount, { then: close() }),
});

export const estimate = sheet({
  title: text.Btn_Estimate,
  entry: canOrder,
  blocks: [
    heading(text.Txt_EstimatedTotal_Title),
    paragraph(text.Txt_EstimatedTotal_Desc),
    heading(text.Txt_EstimatedTotal_Title1),
    paragraph(text.Txt_EstimatedTotal_Desc1),
  ],
});

/**
 * Fixed text that reads nothing of the order, hence no guard at entry. Its row on the order page
 * shows when the reminders say that he is covered.
 */
export const covered = sheet({
  title: text.Hdr_TradeNow_Covered_Persons,
  blocks: [paragraph(text.Txt_TradeNow_Covered_Red_Reminder), paragraph(text.Txt_TradeNow_Covered_Reminder)],
});
