/*
 * Declares the pages and sheets around the list of stock orders, and binds them to one provider
 * that holds their state. The list loads the accounts first and then the orders, and its controls
 * call the provider, which changes the state or asks the bank again. Account picker, filter and
 * calendar lie over the list and work on the same state. Each call names its outcomes, and the
 * outcome chooses the next page, so the keys here must match what the provider's methods return.
 */
import {
  asSheet,
  block,
  calendarSheet,
  call,
  chips,
  choice,
  close,
  emptyList,
  enter,
  field,
  formPage,
  heading,
  headline,
  leave,
  menuPage,
  more,
  note,
  onlyIf,
  open,
  pickerSheet,
  provider,
  stay,
  tagged,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { taps } from './tags';
import { statusText as text } from './texts';

const status = provider('StockOrders');
const start = open('LVQ_STOCKSERVICES_TRADESTATUS');
/**
 * Guards the account picker and the calendar, which have nothing to show until the list has loaded
 * the accounts. Opened without them, they lead to the start page.
 */
const isOpen = onlyIf(status.isOpen, start);

const failed = open('lvq-pg-tradestatus-unavailable');
/**
 * For calls that load orders while the list is already there: the rows follow the state by
 * themselves, so success needs no navigation. The list's own entry uses `enter` instead, as the
 * page isn't shown yet.
 */
const listed = { shown: stay, error: failed };

/**
 * On entry the orders are asked for only after an account was found. Without one he goes to the
 * page for a missing account, and no order request is made.
 */
export const orders = menuPage({
  title: text.Hdr_InfoCenter_TrandeStatus,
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
    headline(
      text.Lbl_TradeStatus_Empty_Icon,
      text.Lbl_TradeStatus_Empty_Title,
      text.Lbl_TradeStatus_Empty_Desc,
      { when: status.isEmpty },
    ),
    emptyList(text.Txt_NoMatch, { when: status.hasNoMatch }),
    ways(status.orderRows, tell(status.openOrder, { then: open('lvq-pg-tradestatus-details') })),
    more(text.Btn_More, call(status.getMore, listed), { when: status.hasMore, look: 'secondary' }),
    way(text.Btn_Download, tagged(taps.download, call(status.downloadHistory, { success: stay })), {
      icon: 'c-document',
      when: status.canSave,
    }),
  ],
  onPullDown: call(status.refreshList, listed),
  onBack: leave,
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });
export const noAccount = unavailablePage({ title: text.Hdr_NoAccount, message: text.Txt_NoAccount });

/**
 * The option's payload is the account itself. Picking one also drops the filter and the keyword,
 * so the list starts afresh for that account.
 */
export const accounts = pickerSheet({
  title: text.Lbl_Account,
  entry: isOpen,
  options: status.accountOptions,
  onPick: close(1, call(status.updateAccountId, listed)),
});

/**
 * Notes which end of the range is meant before the calendar opens. The calendar has no field of
 * its own to fill and writes to the end noted last, so this order matters.
 */
const calendarFor = (note: typeof status.chooseFrom) =>
  tell(note, { then: open('lvq-pg-tradestatus-calendar') });

/**
 * Works on a draft: the entry copies the applied filter, and the chips and date fields change only
 * that copy. Show makes the draft the applied filter, while Clear ignores it and removes the
 * applied one; both then load the list again. If no accounts are loaded, the entry answers `lost`
 * and leads to the start.
 */
export const filter = asSheet(
  formPage({
    title: text.Hdr_Filter,
    entry: call(status.editFilter, { open: enter, lost: start }),
    fields: [
      // At the top, the fields for other dates show as soon as they are wanted.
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
      heading(text.Lbl_Channel),
      chips(text.Lbl_Channel, status.channels, tell(status.selectChannel)),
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

/**
 * One sheet for both date fields; title and chosen day depend on the end that was noted. The
 * picked day goes into the draft as text, so the list stays as it is until the filter is applied.
 */
export const calendar = calendarSheet({
  title: text.Txt_OtherDays,
  entry: isOpen,
  days: status.days,
  onPick: tell(status.toStoreDateRange, { then: close() }),
});
