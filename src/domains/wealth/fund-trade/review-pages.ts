/*
 * Declares the review of a checked order, the sheets that may come between it and the purchase,
 * and the pages for its result. The order button first runs `review.checkHorizon`, which either
 * buys at once, opens a sheet or has the order checked anew; `review.buy` then picks the result
 * page. Pages before the purchase fall back to `amounts` without a valid check, and those after it
 * to `start` without a finished order.
 */
import {
  accordion,
  button,
  call,
  close,
  details,
  errorSheet,
  heading,
  leave,
  onlyIf,
  open,
  page,
  resultPage,
  reviewPage,
  section,
  tagged,
  tell,
  toScreen,
  warningSheet,
  ways,
} from '#lumora/builders';
import { followOrder, toFundOrders } from '../shared/to-fund-orders';
import { amounts, askable, check, preprocessed, review, start, trade } from './steps';
import { taps, views } from './tags';
import { reviewText as text } from './texts';

/** The bank looks at large orders for the money market before it takes them, and takes them from nobody here. */
export const toBeChecked = errorSheet({
  title: text.Hdr_Stt,
  message: text.Txt_Stt,
  also: [text.Btn_Stt, tell(review.keepOrder, { then: toScreen('HELP') })],
});

/**
 * Shared by the order button and the horizon warning, so both end in the same places. The first
 * three keys are results of an order that the bank has accepted: one half taken and the other not
 * opens the partial page. An unknown outcome leads to the list of orders, where the customer can
 * look it up.
 */
const buy = call(review.buy, {
  Successful: open('lvq-pg-mf-buy-confirm'),
  'Partially Successful': open('lvq-pg-mf-buy-confirm-part'),
  Unsuccessful: open('lvq-pg-mf-buy-confirm-none'),
  refused: open('lvq-pg-mf-buy-failed'),
  unknown: toFundOrders,
});

/** Who needs his money soon hears that his savings plan goes on for longer. */
export const horizon = warningSheet({
  title: text.Hdr_Horizon,
  entry: onlyIf(review.isPreprocessed, amounts),
  intro: text.Txt_Horizon,
  confirm: [text.Btn_GoOnAllTheSame, close(1, buy)],
});

/**
 * The cases are tried in a fixed order: an order that needs a look by the bank gets that sheet
 * even when the horizon flag is set too. `changed` comes back when the earlier check no longer
 * stands, and the tap then leads to a new check and not to a purchase.
 */
const order = tagged(
  taps.buy,
  call(review.checkHorizon, {
    toBeChecked: open('lvq-pg-mf-buy-to-be-checked'),
    tooLong: open('lvq-pg-mf-buy-horizon'),
    now: buy,
    changed: call(check.preprocess, preprocessed),
  }),
);

/**
 * The same `order` sits on a button among the blocks and on one in the footer, with `ordersBelow`
 * and `ordersInSight` deciding which is shown. The button stays enabled while there is no check
 * result, since a tap is then what starts the new check. Taking up the offer here also goes
 * through the check again, because it changes the fee.
 */
export const recap = reviewPage({
  action: { ...askable.action, label: text.Hdr_ReviewConfirm_Header_FrequentlyAskedQuestions },
  title: text.Hdr_ReviewConfirm_Header,
  tag: views.review,
  entry: onlyIf(review.isPreprocessed, amounts),
  blocks: [
    section({}, [details(review.reviewLines)]),
    ways(review.getBuyReviewPromotionCard, tell(trade.openOfferTerms)),
    ways(review.getBuyReviewPromotionBtn, call(check.useOffer, preprocessed)),
    heading(text.Lbl_ReviewConfirm_Import_Document),
    section({}, [
      accordion({ from: review.getReviewDocLabel }, ({ head }) => [head('v2-label-icon-group', {})]),
      ways(review.getUaeBuyTermAndConditions, tell(review.openDocument)),
    ]),
    button(text.Lbl_ReviewConfirm_Buy_Btn, order, { enabled: review.canConfirm, when: review.ordersBelow }),
  ],
  note: review.getReviewDisclosure,
  confirm: [
    text.Lbl_ReviewConfirm_Buy_Btn,
    order,
    { enabled: review.canConfirm, when: review.ordersInSight },
  ],
});

/** Below their heading. */
export const documents = page({
  entry: onlyIf(review.isPreprocessed, amounts),
  blocks: [
    ways(review.documentRows, tagged(review.termsAndConditionSitecatalystWESL, tell(review.openDocument))),
  ],
});

const yourOrder = text.Lbl_ReviewConfirm_Trans_Header;

/**
 * What the full and the partial result share; each adds its own title and entry check.
 * `keepsSummary` and `foldsSummary` are opposites, so the lines of the order stand either open or
 * behind the accordion. Expanding and collapsing call the same method because it flips the flag.
 * `finish` may leave by itself and return undefined, and `leave` is then not run.
 */
const ordered = {
  tag: views.placed,
  details: review.orderedLines,
  blocks: [
    heading(yourOrder, { when: review.keepsSummary }),
    details(review.reviewLines, { when: review.keepsSummary }),
    section({}, [
      accordion(
        {
          from: review.getConfrimSummary,
          when: review.foldsSummary,
          onExpand: tell(review.toggleSummary),
          onCollapse: tell(review.toggleSummary),
        },
        ({ head }) => [head('v2-label-icon-group', {})],
      ),
    ]),
    followOrder,
    ways(review.getTradEntry, tell(review.trackFund)),
  ],
  done: [text.Btn_Done, call(review.finish, { success: leave })],
} as const;

export const placed = resultPage({
  ...ordered,
  title: text.Hdr_Placed,
  entry: onlyIf(review.isPlaced, start),
  message: text.Txt_Placed,
});

/**
 * Marked as a failure although one half is booked; the order lines tell the halves apart by a
 * reference or a reason.
 */
export const partlyPlaced = resultPage({
  ...ordered,
  kind: 'failure',
  title: text.Hdr_PartlyPlaced,
  entry: onlyIf(review.isPlaced, start),
});

/** The bank has said yes to the order, and taken neither half. */
export const nothingPlaced = resultPage({
  kind: 'failure',
  title: text.Hdr_NotPlaced,
  entry: onlyIf(review.isPlaced, start),
  details: review.orderedLines,
  done: [text.Btn_Done, call(review.finish, { success: leave })],
});

/** Below the result. */
export const summary = page({
  entry: onlyIf(review.isPlaced, start),
  blocks: [heading(yourOrder), details(review.reviewLines)],
});
