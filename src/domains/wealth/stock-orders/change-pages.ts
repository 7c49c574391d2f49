/*
 * Lays out the pages for changing a share order that waits: a form, its review and the result,
 * with two sheets of reminders. The pages keep no state of their own: what they show, and whether
 * a part shows, is asked of the provider 'StockOrderChange'. A button calls the provider, and the
 * name of the outcome it gives back picks the page that opens next. Form, review and result each
 * have an entry condition, with the list of orders as the other way out.
 */
import {
  accordion,
  back,
  button,
  call,
  details,
  field,
  formPage,
  heading,
  leave,
  onlyIf,
  open,
  page,
  paragraph,
  provider,
  resultPage,
  reviewPage,
  section,
  sheet,
  stay,
  tagged,
  tell,
  way,
} from '#lumora/builders';
import { tradeText } from '../stock-services/public';
import { taps } from './tags';
import { changeText as text, statusText } from './texts';

const changes = provider('StockOrderChange');
const start = open('LVQ_STOCKSERVICES_TRADESTATUS');
/**
 * Passed by shorthand to the calls below, so this constant's name is also the name of the outcome;
 * renaming it would change which outcome they handle.
 */
const refused = open('lvq-pg-tradestatus-refused');

/**
 * Shared by the form and the review, so that the reminder reads and behaves alike on both.
 */
const covered = way(
  statusText.Lbl_ModifyOrder_Covered_Persons_Reminder,
  tagged(taps.covered, open('lvq-pg-tradestatus-covered')),
  { icon: 'c-information', when: changes.isCovered },
);

/**
 * Price is left out for order types that carry none, and then only the quantity can be typed. A
 * refresh of the quote ends in 'shown' and stays here, so what was typed is kept.
 */
export const change = formPage({
  title: statusText.Hdr_TradeStatus_Modification_Header,
  entry: onlyIf(changes.isChanging, start),
  onBack: tagged(taps.changeLeft, back),
  fields: [
    heading(changes.stockName),
    section({}, [details(changes.getModifyRealQuote)]),
    button(text.Btn_Refresh, call(changes.refreshQuote, { shown: stay }), { look: 'link' }),
    field(text.Lbl_Price, changes.priceField, tell(changes.modifyOrderChangePrice), {
      kind: 'amount',
      when: changes.isPriced,
    }),
    field(text.Lbl_Quantity, changes.quantityField, tell(changes.modifyOrderChangeQuantity), {
      kind: 'amount',
    }),
    covered,
  ],
  submit: [
    text.Btn_Review,
    call(changes.preprocess, { reviewed: open('lvq-pg-tradestatus-modify-review'), refused }),
    { enabled: changes.canReview },
  ],
});

export const coveredReminder = sheet({
  title: statusText.Hdr_ModifyOrder_Covered_Persons_Reminder,
  blocks: [
    paragraph(statusText.Txt_ModifyOrder_Covered_Red_Reminder),
    paragraph(statusText.Txt_ModifyOrder_Covered_Reminder),
  ],
});

export const preClearance = sheet({
  title: tradeText.Hdr_ModifyOrderReview_Preclearance_Drawer,
  blocks: [
    paragraph(tradeText.Txt_ModifyOrderReview_Preclearance_Red),
    paragraph(tradeText.Txt_ModifyOrderReview_Preclearance_Reminder),
  ],
});

/**
 * One call for both buttons of the review, so buying and selling are sent in the same way. Where
 * the outcome is unknown the customer lands on the list of orders, not back on the review.
 */
const confirm = call(changes.confirm, {
  changed: open('lvq-pg-tradestatus-modified'),
  refused,
  unknown: start,
});

/**
 * The two buttons exclude each other, as isSale is the negation of isPurchase: a 'BUY' shows the
 * confirm button, any other side the one in the cancel slot. That one sends the change as well and
 * cancels nothing, hence its primary look.
 */
export const review = reviewPage({
  titleFrom: changes.getModifyOrderPreConfirmHeader,
  entry: onlyIf(changes.isReviewed, start),
  intro: changes.stockName,
  details: changes.changeLines,
  blocks: [
    details(changes.getModifyRealQuote),
    paragraph(changes.collateralNotice),
    covered,
    way(
      tradeText.Lbl_ModifyOrderReview_Preclearance,
      tagged(taps.preClearance, open('lvq-pg-tradestatus-preclearance')),
      { icon: 'c-information', when: changes.hasToAsk },
    ),
  ],
  confirm: [tradeText.Btn_TradeNow_ReviewOrder_ConfirmBuyOrder, confirm, { when: changes.isPurchase }],
  cancel: [
    tradeText.Btn_TradeNow_ReviewOrder_ConfirmSellOrder,
    confirm,
    { when: changes.isSale, look: 'primary' },
  ],
});

/**
 * The accordion has only a head here; its body is named by the provider's getModifySum, and both
 * names it can give are registered for changedOrder.
 */
export const changed = resultPage({
  title: text.Hdr_Changed,
  entry: onlyIf(changes.isChanged, start),
  message: changes.changedText,
  blocks: [
    section({}, [accordion({ from: changes.getModifySum }, ({ head }) => [head('v2-label-icon-group', {})])]),
    heading(tradeText.Txt_TradeConfirm_NextStep),
    section({}, [
      way(tradeText.Lbl_TradeConfirm_TrackOrder, call(changes.trackOrder, { listed: start }), {
        icon: 'c-history',
        note: tradeText.Txt_TradeConfirm_ViewTradeDetails,
      }),
    ]),
  ],
  done: [tradeText.Btn_TradeConfirm_Done, leave],
});

/** Below the result. */
export const changedOrder = page({ blocks: [details(changes.changedLines)] });
