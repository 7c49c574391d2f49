/** What premium clients have ordered. */
import type { SiteCatalystData } from '#core/domains/meta-event';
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
  field,
  formPage,
  heading,
  into,
  leave,
  menuPage,
  more,
  note,
  onlyIf,
  open,
  page,
  provider,
  replace,
  resultPage,
  reviewPage,
  section,
  stay,
  tagged,
  tell,
  way,
  ways,
} from '#lumora/builders';
import * as tags from './tags';
import { cancellationText, estimateText, orderText, ordersText as text } from './texts';

const orders = provider('TqnOrders');
const start = open('lvq-pg-tqn-orders');
const trade = open('lvq-pg-tqn-tradenow');
const failed = open('lvq-pg-tqn-error');
const listed = { shown: stay, failed } as const;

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
    ways(orders.rows, call(orders.openOrder, { opened: open('lvq-pg-tqn-order'), failed })),
    more(text.Btn_More, call(orders.getMore, listed), { when: orders.hasMore, look: 'secondary' }),
  ],
  onPullDown: call(orders.refresh, listed),
  onBack: leave,
});

const several = { when: orders.isPast };
const calendar = open('lvq-pg-tqn-order-days');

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

export const days = calendarSheet({
  title: text.Lbl_Date,
  entry: onlyIf(orders.isOpen, start),
  days: orders.days,
  onPick: tell(orders.changeDate, { then: close() }),
});

const hasOrder = onlyIf(orders.hasOrder, start);

export const order = menuPage({
  titleFrom: orders.getHeaderText,
  entry: hasOrder,
  rows: [
    details(orders.orderLines),
    section({}, [
      accordion({ from: orders.breakdownHeader, onExpand: tagged(orders.breakdownTag) }, ({ head }) => [
        head('v2-label-icon-group', {}),
      ]),
    ]),
    way(orderText.Btn_Modify, tell(orders.startChange, { then: open('lvq-pg-tqn-modify') }), {
      icon: 'c-edit',
      when: orders.canModify,
    }),
    way(orderText.Btn_Cancel, open('lvq-pg-tqn-cancel'), { icon: 'c-delete', when: orders.canCancel }),
  ],
});

/** Below its heading. */
export const breakdown = page({
  entry: hasOrder,
  blocks: [details(orders.executions), note(orders.getEmptyBreakdownList)],
});

export const modify = formPage({
  title: orderText.Hdr_Modify,
  tag: orders.getModifyOrderPageTag,
  entry: hasOrder,
  fields: [
    field(orderText.Lbl_NewPrice, orders.priceField, tell(orders.modifyOrderChangePriceTQN), {
      kind: 'amount',
      when: orders.isPriced,
      onLeave: tagged(tags.newPrice),
    }),
    field(orderText.Lbl_NewQuantity, orders.quantityField, tell(orders.modifyOrderChangeQuantityTQN), {
      kind: 'amount',
      onLeave: tagged(tags.newQuantity),
    }),
    button(estimateText.Hdr_EstimatedTotal, tagged(tags.totalExplained, open('lvq-pg-tqn-estimate')), {
      look: 'link',
    }),
  ],
  submit: [
    orderText.Btn_Review,
    call(orders.reviewChange, { review: open('lvq-pg-tqn-modify-review'), failed }),
    { enabled: orders.detectModifyChange },
  ],
});

export const modifyReview = reviewPage({
  title: orderText.Hdr_Review,
  entry: onlyIf(orders.isReviewed, start),
  details: orders.reviewLines,
  confirm: [
    orderText.Btn_Confirm,
    call(orders.modifyPostOrderTQN, { changed: open('lvq-pg-tqn-modified'), failed, unknown: start }),
  ],
});

const summaryOf = (tag: SiteCatalystData) =>
  section({}, [
    accordion({ from: orders.summaryHeader, onExpand: tagged(tag) }, ({ head }) => [
      head('v2-label-icon-group', {}),
    ]),
  ]);

/** Below the result. */
export const summary = page({ entry: hasOrder, blocks: [details(orders.orderLines)] });

/** It may have been carried out at once. */
const followed = call(orders.trackOrder, { listed: start, error: start });

export const modified = resultPage({
  title: orderText.Hdr_Modified,
  entry: onlyIf(orders.hasChanged, start),
  details: orders.changedLines,
  blocks: [summaryOf(tags.changeSummary)],
  done: [orderText.Btn_Done, followed],
  also: [orderText.Btn_Another, tagged(tags.anotherAfterChange, trade)],
});

export const cancel = confirmSheet({
  title: cancellationText.Hdr_Cancel,
  tag: orders.getCancelOrderPageTag,
  entry: hasOrder,
  details: orders.orderLines,
  confirm: [
    cancellationText.Btn_Cancel,
    call(orders.cancelOrder, {
      cancelled: open('lvq-pg-tqn-cancelled'),
      failed: replace('lvq-pg-tqn-error'),
      unknown: start,
    }),
  ],
});

export const cancelled = resultPage({
  title: cancellationText.Hdr_Cancelled,
  entry: onlyIf(orders.isCancelled, start),
  blocks: [
    summaryOf(tags.cancellationSummary),
    heading(cancellationText.Txt_CancelOrder_NextSteps),
    way(cancellationText.Txt_CancelOrder_TrackYourOrders, followed, {
      icon: 'c-history',
      note: cancellationText.Txt_CancelOrder_ViewTradeStatusAnd,
    }),
  ],
  done: [cancellationText.Btn_CancelSuccess_Done, start],
  also: [cancellationText.Btn_CancelSuccess_MakeAnotherTrade, tagged(tags.anotherAfterCancellation, trade)],
});
