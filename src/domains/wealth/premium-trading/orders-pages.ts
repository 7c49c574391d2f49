/** What premium clients have ordered. */
import {
  asSheet,
  block,
  button,
  calendarSheet,
  call,
  chips,
  choice,
  close,
  emptyList,
  enter,
  formPage,
  heading,
  into,
  leave,
  menuPage,
  more,
  note,
  onlyIf,
  open,
  provider,
  stay,
  tagged,
  tell,
  ways,
} from '#lumora/builders';
import { ordersText as text } from './texts';

const orders = provider('TqnOrders');
const placed = provider('TqnPlacedOrder');
/**
 * The filter and the calendar send him here when no account group is in the state, for example
 * when one of them is opened before the list.
 */
const start = open('lvq-pg-tqn-orders');
const failed = open('lvq-pg-tqn-error');
/**
 * Shared by the calls that load orders once the list stands. turnTo replaces 'shown' with a tag,
 * which thus goes out after the state has changed and names the new tab.
 */
const listed = { shown: stay, failed } as const;

/**
 * Entry runs begin, which has to find the account group before any row can load. A failure there
 * leads to the page 'unavailable', while later calls lead to the error page.
 */
export const list = menuPage({
  title: text.Hdr_Orders,
  entry: call(orders.begin, {
    shown: enter,
    noAccount: open('lvq-pg-tqn-no-account'),
    failed: open('lvq-pg-tqn-unavailable'),
    error: open('lvq-pg-tqn-unavailable'),
  }),
  action: {
    icon: 'c-filter',
    label: text.Btn_Filter,
    onTap: tagged(orders.filterButtonTag, open('lvq-pg-tqn-filter')),
  },
  rows: [
    note(orders.groupName),
    chips(text.Lbl_Kind, orders.kinds, call(orders.turnTo, { ...listed, shown: tagged(orders.tabTag) })),
    note(orders.filterCount, { when: orders.isFiltered }),
    button(text.Btn_Clear, tagged(orders.clearTag, call(orders.clearFilters, listed)), {
      look: 'link',
      when: orders.isFiltered,
    }),
    emptyList(orders.emptyText, { when: orders.isEmpty }),
    ways(orders.rows, call(placed.openOrder, { opened: open('lvq-pg-tqn-order'), failed })),
    more(text.Btn_More, call(orders.getMore, listed), { when: orders.hasMore, look: 'secondary' }),
  ],
  onPullDown: call(orders.refresh, listed),
  onBack: leave,
});

/**
 * Given to the heading and to the chips, so that both vanish together for current orders, which
 * aren't narrowed by days.
 */
const several = { when: orders.isPast };
/**
 * One calendar serves both ends of the range. askForFirstDay or askForLastDay has to run before it
 * opens, because the provider reads from the state which end is meant.
 */
const calendar = open('lvq-pg-tqn-order-days');

/**
 * Choices made here change a draft only. Applying closes the sheet and loads the list with them;
 * cancelling just closes it, and the filter in force stays as it was. The row for the last day
 * appears once a first day is chosen.
 */
export const filter = asSheet(
  formPage({
    title: text.Hdr_Filter,
    tag: orders.filterPageTag,
    entry: call(orders.editFilter, { open: enter, lost: start }),
    fields: [
      heading(text.Lbl_Groups),
      block('v2-option-picker', {
        from: into('options', orders.groupOptions),
        on: { itemClicked: tell(orders.changeAccountGroupOption) },
      }),
      heading(text.Lbl_Date, several),
      chips(text.Lbl_Date, orders.dates, tell(orders.chooseDate), several),
      choice(text.Lbl_From, orders.firstDay, tell(orders.askForFirstDay, { then: calendar }), {
        when: orders.hasOtherDates,
      }),
      choice(text.Lbl_To, orders.lastDay, tell(orders.askForLastDay, { then: calendar }), {
        when: orders.hasFirstDay,
      }),
      heading(text.Lbl_Status),
      chips(text.Lbl_Status, orders.statuses, tell(orders.chooseStatus)),
      heading(text.Lbl_Activity),
      chips(text.Lbl_Activity, orders.activities, tell(orders.chooseActivity)),
      heading(text.Lbl_Channel),
      chips(text.Lbl_Channel, orders.channels, tell(orders.chooseChannel)),
      heading(text.Lbl_Type),
      chips(text.Lbl_Type, orders.types, tell(orders.chooseType)),
      heading(text.Lbl_Duration),
      chips(text.Lbl_Duration, orders.durations, tell(orders.chooseDuration)),
    ],
    submit: [
      text.Btn_TS_Filter_ApplyFilters,
      tagged(orders.filterTag, close(1, call(orders.applyFilters, listed))),
      { enabled: orders.canApply },
    ],
    cancel: [text.Btn_TS_Filter_Cancel, tagged(orders.filterCancelledTag, close())],
  }),
);

/**
 * A pick is stored for the end asked for, and then the calendar closes.
 */
export const days = calendarSheet({
  title: text.Lbl_Date,
  entry: onlyIf(orders.isOpen, start),
  days: orders.days,
  onPick: tell(orders.changeDate, { then: close() }),
});
