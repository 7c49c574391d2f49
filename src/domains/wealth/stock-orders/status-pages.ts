import {
  accordion,
  asSheet,
  block,
  button,
  calendarSheet,
  call,
  chips,
  choice,
  close,
  confirmSheet,
  details,
  emptyList,
  enter,
  errorSheet,
  field,
  formPage,
  heading,
  leave,
  menuPage,
  note,
  onlyIf,
  open,
  page,
  pickerSheet,
  provider,
  replace,
  resultPage,
  section,
  sheet,
  stay,
  tagged,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { taps } from './tags';
import { adviceText, statusText as text } from './texts';

const status = provider('StockOrders');
const changes = provider('StockOrderChange');
const start = open('LVQ_STOCKSERVICES_TRADESTATUS');
const isOpen = onlyIf(status.isOpen, start);
const hasOrder = onlyIf(status.hasOrder, start);
const row = 'v2-label-icon-group';

const failed = open('lvq-pg-tradestatus-unavailable');
const listed = { shown: stay, error: failed };

export const orders = menuPage({
  title: text.Hdr_Orders,
  entry: call(status.begin, {
    found: call(status.refreshList, { shown: enter, error: failed }),
    none: open('lvq-pg-tradestatus-no-account'),
    error: failed,
  }),
  action: { icon: 'c-filter', label: text.Hdr_Filter, onTap: open('lvq-pg-tradestatus-filter') },
  rows: [
    choice(text.Lbl_Account, status.chosenAccount, open('lvq-pg-tradestatus-accounts'), {
      when: status.hasSeveralAccounts,
    }),
    chips(
      text.Lbl_Kind,
      status.kinds,
      call(status.turnTo, { shown: tagged(status.getTradestatusTabSiteCatalyst), error: failed }),
    ),
    field(text.Lbl_Search, status.searchField, tell(status.filterTradeStatusByKeywords), {
      onLeave: tagged(status.getTradestatusSearchSiteCatalyst),
    }),
    note(status.shownDays, { when: status.isPast }),
    note(status.filterCount, { when: status.isFiltered }),
    emptyList(status.emptyText, { when: status.isListEmpty }),
    ways(status.orderRows, tell(status.openOrder, { then: open('lvq-pg-tradestatus-details') })),
    button(text.Btn_More, call(status.getMore, listed), { when: status.hasMore, look: 'secondary' }),
    way(text.Btn_Download, tagged(taps.download, call(status.downloadHistory, { success: stay })), {
      icon: 'c-document',
      when: status.isPast,
    }),
  ],
  onPullDown: call(status.refreshList, listed),
  onBack: leave,
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });
export const noAccount = unavailablePage({ title: text.Hdr_NoAccount, message: text.Txt_NoAccount });

export const accounts = pickerSheet({
  title: text.Lbl_Account,
  entry: isOpen,
  options: status.accountOptions,
  onPick: close(1, call(status.updateAccountId, listed)),
});

const calendarFor = (note: typeof status.chooseFrom) =>
  tell(note, { then: open('lvq-pg-tradestatus-calendar') });

export const filter = asSheet(
  formPage({
    title: text.Hdr_Filter,
    entry: call(status.editFilter, { open: enter, lost: start }),
    fields: [
      heading(text.Lbl_Market),
      chips(text.Lbl_Market, status.markets, tell(status.selectMarket)),
      heading(text.Lbl_Activity),
      chips(text.Lbl_Activity, status.activities, tell(status.selectActivity)),
      heading(text.Lbl_Status),
      chips(text.Lbl_Status, status.statuses, tell(status.selectStatus)),
      heading(text.Lbl_Type),
      chips(text.Lbl_Type, status.types, tell(status.selectOrderType)),
      heading(text.Lbl_Duration),
      chips(text.Lbl_Duration, status.durations, tell(status.selectDuration)),
      heading(text.Lbl_Date, { when: status.isPast }),
      chips(text.Lbl_Date, status.spans, tell(status.selectSpan), { when: status.isPast }),
      block('v2-input', {
        from: status.fromField,
        when: status.hasOtherDays,
        set: { titleText: text.Lbl_From, variation: 'date-with-slash' },
        on: { valueChanged: tell(status.enterFrom), iconClicked: calendarFor(status.chooseFrom) },
      }),
      block('v2-input', {
        from: status.toField,
        when: status.hasOtherDays,
        set: { titleText: text.Lbl_To, variation: 'date-with-slash' },
        on: { valueChanged: tell(status.enterTo), iconClicked: calendarFor(status.chooseTo) },
      }),
    ],
    submit: [
      text.Btn_Show,
      tagged(
        status.getEbrkTradeStatusFilterEventActionSitecatalyst,
        close(1, call(status.applyFilter, listed)),
      ),
      { enabled: status.canFilter },
    ],
    cancel: [text.Btn_Clear, close(1, call(status.clearOrderStatus, listed))],
  }),
);

export const calendar = calendarSheet({
  title: text.Txt_OtherDays,
  entry: isOpen,
  days: status.days,
  onPick: tell(status.toStoreDateRange, { then: close() }),
});

// One order

export const order = menuPage({
  title: text.Hdr_TradeStatus_OrderDetails_Header,
  entry: hasOrder,
  action: { icon: 'c-question', label: text.Btn_Statuses, onTap: open('lvq-pg-tradestatus-statuses') },
  rows: [
    heading(status.stockName),
    section({}, [details(status.orderLines)]),
    way(
      adviceText.Hdr_TradeStatus_SecuritiesTransactionAdvice_Header,
      call(status.getTransactionAdvice, {
        one: open('lvq-pg-tradestatus-advice'),
        several: open('lvq-pg-tradestatus-advices'),
      }),
      { icon: 'c-document', when: status.isFilled },
    ),
    button(
      text.Btn_Modify,
      call(changes.getTradeStatusModify, {
        success: open('lvq-pg-tradestatus-modify'),
        refused: open('lvq-pg-tradestatus-refused'),
      }),
      { when: status.canModify },
    ),
    button(
      text.Btn_CancelOrder_DeleteOrder,
      tagged(status.getTradestatusDeleteStartSiteCatalyst, open('lvq-pg-tradestatus-cancel')),
      { when: status.canCancel, look: 'secondary' },
    ),
  ],
});

export const statuses = sheet({ title: text.Btn_Statuses, blocks: [details(status.getStatusDesc)] });

export const refused = errorSheet({ title: text.Hdr_Refused });

// Its end

export const cancel = confirmSheet({
  title: text.Hdr_Cancel,
  entry: hasOrder,
  details: status.cancelLines,
  blocks: [details(status.getCancelDisclaimer)],
  confirm: [
    text.Btn_CancelOrder_DeleteOrder,
    call(status.deleteOrder, {
      cancelled: open('lvq-pg-tradestatus-cancelled'),
      refused: replace('lvq-pg-tradestatus-refused'),
      unknown: start,
    }),
    { look: 'negative' },
  ],
  cancel: [text.Btn_Keep, close()],
});

export const cancelled = resultPage({
  title: text.Hdr_Cancelled,
  entry: onlyIf(status.isCancelled, start),
  blocks: [
    section({}, [
      accordion(
        {
          from: status.getCancelAcc,
          onExpand: tagged(status.getTradestatusCancelSuccessAccordionSiteCatalyst),
        },
        ({ head }) => [head(row, {})],
      ),
    ]),
  ],
  done: [text.Btn_CancelOrder_Done, tagged(status.getTradestatusCancelDoneSiteCatalyst, leave)],
  also: [text.Txt_CancelOrder_TrackYourOrders, tagged(status.getTradestatusCancelTrackSiteCatalyst, start)],
});

/** Below the result. */
export const cancelledOrder = page({ blocks: [details(status.orderLines)] });

// What it has cost

export const advices = menuPage({
  title: adviceText.Hdr_TradeStatus_ViewTransactionAdvice_Header,
  tag: status.getViewTransactionAdviceSitecatalyst,
  entry: onlyIf(status.hasAdvices, start),
  intro: adviceText.Txt_Advices,
  rows: [
    section({}, [
      ways(status.adviceRows, tell(status.chooseAdvice, { then: open('lvq-pg-tradestatus-advice') })),
    ]),
  ],
});

export const advice = page({
  title: adviceText.Hdr_TradeStatus_SecuritiesTransactionAdvice_Header,
  tag: status.getSecurityTransactionAdviceSitecatalyst,
  entry: onlyIf(status.hasAdvice, start),
  blocks: [
    heading(status.stockName),
    section({}, [details(status.adviceLines)]),
    section({}, [
      accordion({ from: status.getAdviceFeeExpand, onExpand: tagged(taps.fees) }, ({ head }) => [
        head(row, {}),
      ]),
    ]),
  ],
});

export const adviceFees = page({ blocks: [details(status.feeLines)] });
