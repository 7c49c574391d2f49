/*
 * Lays out the pages that take a customer from the summaries of a discussion, through the review
 * of the orders in it, to their approval or rejection. The pages hold no state: advice supplies
 * rows, texts and conditions, and the outcomes of its methods pick the next page. Sheets opened
 * from the review share one entry check, and the closing pages check that their own result has
 * really come about. Wherever a check fails, the customer is led to the start.
 */
import {
  asSheet,
  back,
  button,
  call,
  close,
  confirmSheet,
  consent,
  details,
  enter,
  errorSheet,
  faqPage,
  heading,
  leave,
  menuPage,
  note,
  onlyIf,
  open,
  paragraph,
  replace,
  resultPage,
  reviewPage,
  richText,
  section,
  sheet,
  stay,
  tagged,
  tell,
  toScreen,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { advice, refused as refusal, start } from './steps';
import * as tags from './tags';
import {
  adviceText as text,
  cautionText,
  decidedText,
  orderText,
  questionsText,
  refusalText,
  reviewText,
} from './texts';

const askManager = toScreen('CHATTERMS');
const unreachable = open('lvq-pg-ebonds-unavailable');
/**
 * One row used both in the list of summaries and in the review, so the questions can be reached
 * from either.
 */
const toQuestions = way(questionsText.Hdr_Page, open('lvq-pg-ebonds-questions'), { icon: 'c-question' });

/**
 * The list is entered only when there are several summaries to choose from. A single one opens
 * directly, so this page isn't seen on the way to it.
 */
export const summaries = menuPage({
  title: text.Hdr_Summaries,
  entry: call(advice.getDiscussionSummaries, {
    several: enter,
    one: open('lvq-pg-ebonds-summary'),
    none: open('lvq-pg-ebonds-none'),
    error: unreachable,
  }),
  intro: text.Txt_Summaries,
  rows: [
    ways(advice.summaryRows, tell(advice.chooseSummary, { then: open('lvq-pg-ebonds-summary') })),
    toQuestions,
  ],
});

export const questions = asSheet(faqPage({ title: questionsText.Hdr_Page, questions: advice.questions }));

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

export const none = unavailablePage({ title: text.Hdr_None, message: text.Txt_None });

/** Back from where he has put it right, he tries again. */
export const hindered = unavailablePage({
  title: text.Hdr_Hindered,
  start,
  entry: onlyIf(advice.isHindered, start),
  message: advice.obstacleText,
  blocks: [
    ways(
      advice.remedy,
      call(advice.putRight, {
        profile: toScreen('RISKPROFILE', advice.relationship),
        knowledge: toScreen('PRODUCTKNOWLEDGE', { from: 'ECD' }),
      }),
    ),
  ],
});

/**
 * Ends the care, received and cancelled pages alike. whereNext decides whether the customer
 * returns to the start for others or leaves altogether.
 */
const onwards = call(advice.whereNext, { others: start, out: leave });

/** He can't put this right by himself, but decide on what else he has talked over. */
export const care = resultPage({
  kind: 'nothing',
  standsIn: true,
  title: orderText.Err_eBondsDS_SC_Complex_Hdr,
  entry: onlyIf(advice.isHindered, start),
  blocks: [richText(advice.careText)],
  done: [refusalText.Btn_eBondsDS_ErrDone, onwards],
  also: [refusalText.Btn_ContactRelnMgr, askManager, { when: advice.isTalvaneSupported }],
});

/**
 * Kept apart because approval begins in two places: straight from the review, or from the sheet
 * for late orders once the customer has confirmed there. Both must treat the outcomes alike.
 */
const approve = call(advice.approve, {
  received: open('lvq-pg-ebonds-received'),
  refused: refusal,
  denied: open('lvq-pg-ebonds-denied'),
  unknown: start,
});

/**
 * Loading the details decides whether the review shows at all, since an obstacle leads to the
 * hindered or the care page instead. Approving takes two steps: whenToApprove first tells whether
 * it is late, and only then does approve run, directly or by way of the late sheet. canApprove
 * holds back the approve button alone; rejecting has no such condition. The keys of each call must
 * match the outcomes that its method returns.
 */
export const summary = reviewPage({
  title: reviewText.Txt_eBondsInpBuySell_ReviewOrder,
  entry: call(advice.getDiscussionSummaryDetails, {
    GET_DS_SUCCESS: enter,
    hindered: open('lvq-pg-ebonds-hindered'),
    care: open('lvq-pg-ebonds-care'),
    lost: start,
    GET_DS_FAILED: unreachable,
  }),
  intro: advice.description,
  blocks: [
    section({}, [
      ways(advice.orderRows, tell(advice.chooseOrder, { then: open('lvq-pg-ebonds-order') })),
      way(text.Txt_eBondsDS_UndoInstruction, open('lvq-pg-ebonds-undo'), {
        icon: 'c-refresh',
        when: advice.isEdited,
      }),
    ]),
    section({}, [
      details(advice.getSettlementDetails),
      way(text.Hdr_eBondsDS_TotSttlAmt_Info, open('lvq-pg-ebonds-settlement'), { icon: 'c-info' }),
      toQuestions,
    ]),
    section({}, [
      way(text.Lnk_Terms, tagged(tags.termsOpened, tell(advice.openTCPDF)), { icon: 'c-document' }),
      consent(advice.termsConsent, tell(advice.reviewDisclaimerCheckBox)),
      consent(
        advice.noticeConsent,
        call(advice.reviewWarningDisclaimerCheckBox, {
          sepcialTransaction: open('lvq-pg-ebonds-notice'),
          success: stay,
        }),
        { when: advice.isWarned },
      ),
    ]),
    note(advice.hint),
  ],
  confirm: [
    text.Btn_eBondsDS_Approve,
    tagged(
      tags.approved(text.Btn_eBondsDS_Approve),
      call(advice.whenToApprove, { late: open('lvq-pg-ebonds-late'), now: approve }),
    ),
    { enabled: advice.canApprove },
  ],
  cancel: [
    text.Btn_eBondsDS_Reject,
    tagged(tags.rejected(text.Btn_eBondsDS_Reject), open('lvq-pg-ebonds-reject')),
  ],
});

/**
 * Entry check for the sheets that belong to the review. Once canDecide no longer holds, they lead
 * to the start instead of offering a decision.
 */
const midway = onlyIf(advice.canDecide, start);

export const settlement = sheet({
  title: text.Hdr_eBondsDS_TotSttlAmt_Info,
  entry: midway,
  blocks: [paragraph(text.Txt_eBondsDS_TotSttlAmt_Info), button(text.Btn_eBondsDS_TotSttlAmt_Info, close())],
});

/**
 * Opens when ticking the warning consent yields its special outcome; with plain success the
 * customer stays on the review.
 */
export const notice = sheet({
  title: text.Hdr_Notice,
  entry: midway,
  blocks: [paragraph(text.Txt_Notice)],
});

/**
 * On success the sheet closes and the review is there again. A refusal takes the sheet's place, so
 * closing the refusal doesn't bring the customer back to this question.
 */
export const undo = confirmSheet({
  title: text.Hdr_Undo,
  entry: midway,
  intro: text.Txt_Undo,
  confirm: [
    text.Btn_eBondsDS_Undo,
    call(advice.editResetConfirm, {
      success: close(),
      refused: replace('lvq-pg-ebonds-refused'),
      unknown: start,
    }),
  ],
});

/**
 * The sheet closes first and approve runs after it, so the page that approve opens doesn't come to
 * lie on top of a question already answered.
 */
export const late = confirmSheet({
  title: text.Hdr_eBondsDS_PostCutOff,
  entry: midway,
  blocks: [
    richText(advice.lateText),
    button(text.Btn_eBondsDS_ContactRM, askManager, { look: 'link', when: advice.isTalvaneSupported }),
  ],
  confirm: [text.Btn_eBondsDS_Done, close(1, approve)],
});

/**
 * Only the confirm button calls reject; keeping the orders just goes back. As with undo, a refusal
 * replaces this sheet, while a completed rejection opens its own page.
 */
export const reject = confirmSheet({
  title: text.Hdr_Reject,
  entry: midway,
  intro: text.Txt_Reject,
  confirm: [
    text.Btn_eBondsDS_Reject,
    call(advice.reject, {
      cancelled: open('lvq-pg-ebonds-cancelled'),
      refused: replace('lvq-pg-ebonds-refused'),
      unknown: start,
    }),
    { look: 'negative' },
  ],
  cancel: [text.Btn_Keep, back],
});

/** He can't prove who he is, and has to ask why. */
export const denied = errorSheet({
  title: text.Hdr_eBondsBuyReview_TMX_Deny,
  entry: midway,
  message: text.Txt_eBondsBuyReview_TMX_Deny,
  done: [text.Btn_eBondsBuyReview_TMX_Deny, close()],
  also: [text.Btn_ContactRM, askManager, { when: advice.isTalvaneSupported }],
});

/**
 * All closing buttons of the refusal go through here, because advice decides whether the customer
 * may try again on the page beneath or the matter is over and he returns to the start.
 */
const closeRefusal = call(advice.closeRefusal, { again: close(), over: start });

/**
 * One sheet for several kinds of refusal, which differ in their buttons. Being too late, lacking
 * money and being otherwise refused each have a closing button with its own label, and the way to
 * the manager is split between asksAboutMoney and asksOtherwise. A refusal that met none of these
 * conditions would show none of these buttons, so a new kind needs a condition here.
 */
export const refused = errorSheet({
  title: refusalText.Err_eBondsDS_Generic_Hdr,
  blocks: [
    heading(advice.refusalTitle),
    richText(advice.refusalReason),
    button(cautionText.Btn_eBondsDS_ReviewOrder, closeRefusal, { when: advice.isTooLate }),
    button(cautionText.Btn_eBondsDS_Done, closeRefusal, { when: advice.lacksMoney }),
    button(cautionText.Btn_eBondsDS_ContactRM, askManager, {
      look: 'secondary',
      when: advice.asksAboutMoney,
    }),
  ],
  done: [refusalText.Btn_eBondsDS_ErrDone, closeRefusal, { when: advice.isOtherwiseRefused }],
  also: [refusalText.Btn_ContactRelnMgr, askManager, { when: advice.asksOtherwise }],
});

/**
 * The lines and the target of the tracking row describe the order just placed, so the page opens
 * only after isReceived holds.
 */
export const received = resultPage({
  title: decidedText.Hdr_eBondsDS_OrderReci,
  entry: onlyIf(advice.isReceived, start),
  message: decidedText.Txt_eBondsDS_OrdRcvInfo,
  details: advice.placedLines,
  blocks: [
    heading(decidedText.Txt_eBondsDS_NextStepsTitle),
    way(decidedText.Txt_eBondsDS_TrckYrOrd, toScreen('EBONDS', advice.placedIn), {
      icon: 'c-checklist',
      note: decidedText.Txt_eBondsDS_TrckYrOrdDesc,
    }),
  ],
  done: [decidedText.Btn_eBondsDS_Done, onwards],
});

/**
 * The way to the manager is tagged for analytics here, whereas the other pages use the same way
 * without a tag.
 */
export const cancelled = resultPage({
  kind: 'nothing',
  title: decidedText.Hdr_eBondsDS_OrderCanc,
  entry: onlyIf(advice.isCancelled, start),
  message: decidedText.Txt_eBondsDS_OrdCancInfo,
  done: [decidedText.Btn_eBondsDS_Done, onwards],
  also: [
    decidedText.Btn_ContactRelnMgr,
    tagged(tags.managerAsked(decidedText.Btn_ContactRelnMgr), askManager),
    { when: advice.isTalvaneSupported },
  ],
});
