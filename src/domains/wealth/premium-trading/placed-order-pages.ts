/** One order of a premium client, its change and its end. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import {
  accordion,
  button,
  call,
  close,
  confirmSheet,
  details,
  field,
  formPage,
  heading,
  menuPage,
  note,
  onlyIf,
  open,
  page,
  provider,
  replace,
  resultPage,
  reviewPage,
  section,
  tagged,
  tell,
  way,
} from '#lumora/builders';
import * as tags from './tags';
import { cancellationText, estimateText, orderText as text } from './texts';

/**
 * The page builders below take members of this provider as functions, so that titles, fields and
 * guards are worked out from the orders road and not when this module loads.
 */
const placed = provider('TqnPlacedOrder');
const start = open('lvq-pg-tqn-orders');
const another = tell(provider('TqnTrade').makeAnother);
const failed = open('lvq-pg-tqn-error');

/**
 * Guards the pages that can't be drawn without a loaded order: where the road lacks the order or
 * its details, the list opens instead.
 */
const hasOrder = onlyIf(placed.hasOrder, start);

/**
 * Both ways onward depend on the order's details. The one to a change runs `startChange` before
 * the form opens, so that the fields hold the order's present price and quantity and not what was
 * typed the last time.
 */
export const order = menuPage({
  titleFrom: placed.getHeaderText,
  entry: hasOrder,
  rows: [
    details(placed.orderLines),
    section({}, [
      accordion({ from: placed.breakdownHeader, onExpand: tagged(placed.breakdownTag) }, ({ head }) => [
        head('v2-label-icon-group', {}),
      ]),
    ]),
    way(text.Btn_Modify, tell(placed.startChange, { then: open('lvq-pg-tqn-modify') }), {
      icon: 'c-edit',
      when: placed.canModify,
    }),
    way(text.Btn_Cancel, open('lvq-pg-tqn-cancel'), { icon: 'c-delete', when: placed.canCancel }),
  ],
});

/** Below its heading. */
export const breakdown = page({
  entry: hasOrder,
  blocks: [details(placed.executions), note(placed.getEmptyBreakdownList)],
});

/**
 * An order at market has no price field, only a quantity. The keys `review` and `failed` are the
 * outcomes that `reviewChange` returns, so renaming one there means renaming it here.
 */
export const modify = formPage({
  title: text.Hdr_Modify,
  tag: placed.getModifyOrderPageTag,
  entry: hasOrder,
  fields: [
    field(text.Lbl_NewPrice, placed.priceField, tell(placed.modifyOrderChangePriceTQN), {
      kind: 'amount',
      when: placed.isPriced,
      onLeave: tagged(tags.newPrice),
    }),
    field(text.Lbl_NewQuantity, placed.quantityField, tell(placed.modifyOrderChangeQuantityTQN), {
      kind: 'amount',
      onLeave: tagged(tags.newQuantity),
    }),
    button(estimateText.Hdr_EstimatedTotal, tagged(tags.totalExplained, open('lvq-pg-tqn-estimate')), {
      look: 'link',
    }),
  ],
  submit: [
    text.Btn_Review,
    call(placed.reviewChange, { review: open('lvq-pg-tqn-modify-review'), failed }),
    { enabled: placed.detectModifyChange },
  ],
});

/**
 * Needs the bank's review as well as the order. Typing in either field drops that review, so this
 * page can't be entered with figures that no longer match the form.
 */
export const modifyReview = reviewPage({
  title: text.Hdr_Review,
  entry: onlyIf(placed.isReviewed, start),
  details: placed.reviewLines,
  confirm: [
    text.Btn_Confirm,
    call(placed.modifyPostOrderTQN, { changed: open('lvq-pg-tqn-modified'), failed, unknown: start }),
  ],
});

/**
 * A change and a cancellation show the same summary and differ only in the tag. Its title comes
 * from `summaryHeader`, which looks at whether a cancellation has been answered.
 */
const summaryOf = (tag: SiteCatalystData) =>
  section({}, [
    accordion({ from: placed.summaryHeader, onExpand: tagged(tag) }, ({ head }) => [
      head('v2-label-icon-group', {}),
    ]),
  ]);

/** Below the result. */
export const summary = page({ entry: hasOrder, blocks: [details(placed.orderLines)] });

/** It may have been carried out at once. */
const followed = call(placed.trackOrder, { listed: start, error: start });

/**
 * Opens only once the change's submission is done. Done goes by way of `trackOrder`, which asks of
 * what kind the order is by now, and both of its outcomes lead to the list.
 */
export const modified = resultPage({
  title: text.Hdr_Modified,
  entry: onlyIf(placed.hasChanged, start),
  details: placed.changedLines,
  blocks: [summaryOf(tags.changeSummary)],
  done: [text.Btn_Done, followed],
  also: [text.Btn_Another, tagged(tags.anotherAfterChange, another)],
});

/**
 * On failure the error page takes the place of this sheet, while the change above opens it as a
 * further page. An outcome that isn't known leads to the list, where he can see how the order
 * stands.
 */
export const cancel = confirmSheet({
  title: cancellationText.Hdr_Cancel,
  tag: placed.getCancelOrderPageTag,
  entry: hasOrder,
  details: placed.orderLines,
  confirm: [
    cancellationText.Btn_Cancel,
    call(placed.cancelOrder, {
      cancelled: open('lvq-pg-tqn-cancelled'),
      failed: replace('lvq-pg-tqn-error'),
      unknown: start,
    }),
  ],
  cancel: [cancellationText.Btn_Keep, close()],
});

/**
 * Done opens the list as it is, while the way to track the order asks for its kind first and hands
 * that on with the account.
 */
export const cancelled = resultPage({
  title: cancellationText.Hdr_Cancelled,
  entry: onlyIf(placed.isCancelled, start),
  blocks: [
    summaryOf(tags.cancellationSummary),
    heading(cancellationText.Txt_CancelOrder_NextSteps),
    way(cancellationText.Txt_CancelOrder_TrackYourOrders, followed, {
      icon: 'c-history',
      note: cancellationText.Txt_CancelOrder_ViewTradeStatusAnd,
    }),
  ],
  done: [cancellationText.Btn_CancelSuccess_Done, start],
  also: [cancellationText.Btn_CancelSuccess_MakeAnotherTrade, tagged(tags.anotherAfterCancellation, another)],
});
