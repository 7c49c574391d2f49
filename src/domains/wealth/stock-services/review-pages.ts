/*
 * Lays out the pages and sheets a share order passes through once it is filled in: key facts, care
 * warning, refusal, review, result and the parts that open below them. The pages hold no state;
 * they read texts, rows and conditions from the provider behind confirming, and hand taps back to
 * it. A call there ends in a named outcome, and the map beside the call says which page opens for
 * it. Most pages have an entry condition with start as the way out, so that one opened without its
 * part of the trade does not show half empty.
 */
import {
  accordion,
  block,
  call,
  close,
  consent,
  details,
  errorSheet,
  formPage,
  heading,
  into,
  leave,
  onlyIf,
  open,
  page,
  paragraph,
  resultPage,
  reviewPage,
  richText,
  section,
  sheet,
  tagged,
  tell,
  warningSheet,
  way,
  ways,
} from '#lumora/builders';
import { careText } from '../shared/care-text';
import { factsText, reviewText as words } from '../stock-trade/public';
import { confirming, orders, preprocessed, services, start } from './steps';
import { taps } from './tags';
import { tradeText as text } from './texts';

/**
 * Continue stays disabled until the box is ticked. It then runs the same preprocess that the
 * provider's reviewOrder runs for an order without unread key facts, so both ways go on to the
 * care warning, the review or a refusal.
 */
export const keyFacts = formPage({
  title: text.Hdr_Keyfact,
  entry: onlyIf(confirming.hasStock, start),
  intro: text.Txt_Keyfact,
  fields: [
    section({}, [ways(confirming.keyFactsRow, tell(confirming.openKeyFacts))]),
    consent(confirming.getTradeStatementDislaimer, tell(confirming.readFacts)),
  ],
  submit: [
    text.Btn_TradeNow_Keyfact_Continue,
    tagged(confirming.factsTag, call(confirming.preprocess, preprocessed)),
    { enabled: confirming.hasReadFacts },
  ],
});

/** Who may need special care thinks twice. */
export const care = warningSheet({
  titleFrom: confirming.careHeader,
  entry: onlyIf(confirming.needsCare, start),
  intro: confirming.careText,
  blocks: [ways(confirming.careRow, tell(confirming.openAssessment))],
  confirm: [careText.Btn_SC_Proceed, open('lvq-pg-tradenow-preconfirm')],
  cancel: [careText.Btn_SC_Back, close()],
});

/**
 * Shared by both button lists of the refusal, so a button does the same whichever way the list is
 * laid out. A button without a target page ends in closed.
 */
const pressed = {
  actionClicked: tagged(confirming.buttonTag, call(confirming.pressButton, { closed: close() })),
};

/**
 * From top to bottom: the row that puts the cause right, the rows from the market's content, then
 * its buttons. Both button lists are always declared, but the provider fills one at most, by the
 * direction the content asks for, and the other gets an empty list.
 */
export const refused = errorSheet({
  title: text.Hdr_Refused,
  tag: confirming.renewalTag,
  blocks: [
    ways(
      confirming.remedy,
      call(confirming.putRight, {
        agreement: open('LVQ_STOCKSERVICES_IFP'),
        knowledge: open('lvq-pg-tradenow-knowledge'),
      }),
    ),
    ways(
      confirming.furtherWays,
      tagged(confirming.targetTag, call(confirming.openTarget, { closed: close() })),
    ),
    block('v2-action-button-list', { from: into('buttons', confirming.buttonsInLine), on: pressed }),
    block('v2-action-button-list', {
      from: into('buttons', confirming.buttonsInColumn),
      set: { layoutVariation: 'stacked' },
      on: pressed,
    }),
  ],
});

/**
 * Shared by the buy and the sell button. The keys have to match what submitNewOrder returns:
 * failed is an order the bank answered with a failure, refused a call that failed, and unknown
 * leads to the orders, where the customer can see what became of it.
 */
const submit = call(confirming.submitNewOrder, {
  placed: open('lvq-pg-tradenow-confirm'),
  failed: open('lvq-pg-tradenow-failed'),
  refused: preprocessed.refused,
  unknown: orders,
});

/**
 * The cancel slot does not cancel here. It holds the confirm button of a sale, with the primary
 * look, while the confirm slot holds that of a purchase. The side of the order decides which of
 * them shows, and both run the same submit under the same condition.
 */
export const review = reviewPage({
  title: words.Hdr_Review,
  entry: onlyIf(confirming.isReviewed, start),
  blocks: [
    section({}, [details(confirming.reviewLines)]),
    section({}, [
      accordion({ from: confirming.total, onExpand: tagged(confirming.feesTag) }, ({ head }) => [
        head('v2-label-icon-group', { set: { titleVariation: 'strong' } }),
      ]),
    ]),
    heading(text.Txt_MarginCheck_Title, { when: confirming.erodesMargin }),
    richText(text.Txt_MarginCheck_Msg, { when: confirming.erodesMargin }),
    way(text.Lbl_TradeNow_Covered_Persons_Reminder, tagged(taps.covered, open('lvq-pg-tradenow-covered')), {
      icon: 'c-information',
      when: confirming.isCovered,
    }),
    way(
      text.Lbl_TradeNow_ReviewOrder_PreClearance,
      tagged(confirming.preClearanceTag, open('lvq-pg-tradenow-preclearance')),
      { icon: 'c-information', when: confirming.hasToAsk },
    ),
    way(
      text.Txt_TradeNow_ReviewOrder_ChargesPDF,
      tagged(confirming.chargesTag, tell(confirming.openCharges)),
      { icon: 'c-document' },
    ),
    way(text.Link_TradeNow_ReviewOrder_TnCPDF, tagged(confirming.termsTag, tell(confirming.openTerms)), {
      icon: 'c-document',
    }),
    consent(confirming.getTradePreconfirmFooterDisclaimer, tell(confirming.acknowledge), {
      when: confirming.hasToAcknowledge,
    }),
  ],
  confirm: [
    text.Btn_TradeNow_ReviewOrder_ConfirmBuyOrder,
    tagged(confirming.confirmTag, submit),
    { when: confirming.isPurchase, enabled: confirming.canConfirm },
  ],
  cancel: [
    text.Btn_TradeNow_ReviewOrder_ConfirmSellOrder,
    tagged(confirming.confirmTag, submit),
    { when: confirming.isSale, enabled: confirming.canConfirm, look: 'primary' },
  ],
});

/** Below the total. */
export const fees = page({
  entry: onlyIf(confirming.isReviewed, start),
  blocks: [details(confirming.feeLines)],
});

/**
 * It has no entry condition because its texts are fixed and need nothing from the trade.
 */
export const preClearance = sheet({
  title: text.Hdr_TradeNow_ReviewOrder_Preclearance_Drawer,
  blocks: [
    paragraph(text.Txt_TradeNow_ReviewOrder_Preclearance_Red),
    paragraph(text.Txt_TradeNow_ReviewOrder_Preclearance_Reminder),
  ],
});

/**
 * Entry asks for a finished placing, not for a review, since the review page closes once the
 * placing is spent. Trading again clears the way first and then goes to start, in that order.
 */
export const placed = resultPage({
  title: text.Hdr_Placed,
  entry: onlyIf(confirming.isPlaced, start),
  message: confirming.placedText,
  details: confirming.placedLines,
  blocks: [
    section({}, [
      accordion({ from: confirming.getConfirmPage, onExpand: tagged(confirming.summaryTag) }, ({ head }) => [
        head('v2-label-icon-group', {}),
      ]),
    ]),
    heading(text.Txt_TradeConfirm_NextStep),
    way(text.Lbl_TradeConfirm_TrackOrder, tell(confirming.trackOrder), {
      icon: 'c-history',
      note: text.Txt_TradeConfirm_ViewTradeDetails,
    }),
    way(text.Btn_BackToAAStock, tell(services.goBackToAAStock, { then: leave }), {
      icon: 'c-external',
      when: services.isFromAAStock,
    }),
    richText(confirming.getTradeNowConfirmDisclaimer),
  ],
  done: [text.Btn_TradeConfirm_Done, tagged(confirming.doneTag, leave)],
  also: [
    text.Btn_Trade_Another,
    tagged(confirming.anotherTag, tell(confirming.makeAnotherTrade, { then: start })),
  ],
});

/**
 * The entry condition is the same as for a placed order: the bank has answered here too, only with
 * an order that failed.
 */
export const failed = resultPage({
  kind: 'failure',
  title: factsText.Hdr_Failed,
  entry: onlyIf(confirming.isPlaced, start),
  message: factsText.Txt_Failed,
  done: [text.Btn_TradeConfirm_Done, leave],
  also: [text.Btn_Trade_Another, tell(confirming.makeAnotherTrade, { then: start })],
});

/** Below the result. */
export const summary = page({
  entry: onlyIf(confirming.isPlaced, start),
  blocks: [details(confirming.summaryLines)],
});
