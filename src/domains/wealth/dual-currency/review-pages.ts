/*
 * Lays out the way from a deposit's review to its result: the review itself, the sheets for ended
 * rates and for a failed order, the result and the summary that unfolds below it. Values and
 * handlers come from review and setUp, and the outcome of review.confirm picks what opens next.
 * The review and the sheet for ended rates ask for a reviewed deposit whose order is not spent,
 * the result and its summary for an order that is done.
 */
import {
  accordion,
  call,
  close,
  consent,
  details,
  errorSheet,
  heading,
  note,
  onlyIf,
  open,
  page,
  paragraph,
  resultPage,
  reviewPage,
  section,
  tagged,
  tell,
  wayOut,
  ways,
} from '#lumora/builders';
import { exit, landing, review, setUp, start } from './steps';
import { confirmTapped } from './tags';
import { instructionText, preconfirmText, relationshipText, reviewText as text } from './texts';

/**
 * The provider's createRefreshBS opens the same page by the same name when the clock runs out, so
 * the two names have to change together.
 */
const rateExpiry = open('lvq-pg-ebq-fx-rate-expire-setup');

/**
 * The first note is more than text: showing review.startTimer is what runs the countdown. The keys
 * given to call have to match the outcomes of review.confirm.
 */
export const recap = reviewPage({
  title: text.Hdr_Review_and_Confirm,
  header: wayOut(text.Hdr_Aria_Back),
  entry: onlyIf(review.isReviewed, start),
  blocks: [
    note(review.startTimer),
    section({}, [details(review.summary)]),
    heading(instructionText.Txt_eBQ_maturity_instruction),
    section({}, [details(review.payouts)]),
    paragraph(review.getEBQConfirmMaturityTips),
    heading(text.Hdr_Documents),
    section({}, [
      ways(
        review.documentRows,
        tagged(review.getEbqSetUpReviewConfirmLinkSiteCatalyst, tell(review.goEQBPDFViewer)),
      ),
    ]),
    consent(review.readConsent, tell(review.declareRead)),
    consent(review.decidedConsent, tell(review.declareDecided)),
  ],
  confirm: [
    preconfirmText.Lbl_BellquayPreconfirm_Confirm_Btn,
    tagged(
      confirmTapped,
      call(review.confirm, {
        placed: open('lvq-pg-ebq-placed'),
        expired: rateExpiry,
        refused: open('lvq-pg-ebq-failed'),
        unknown: landing,
      }),
    ),
    { enabled: review.hasDeclared },
  ],
});

/**
 * Closing the sheet leaves the old review in place. Where it has an end time, that has passed, so
 * another confirm answers "expired" again.
 */
export const rateExpired = errorSheet({
  title: text.Txt_Rate_Header,
  entry: onlyIf(review.isReviewed, start),
  message: text.Txt_Rate_Desc,
  done: [text.Btn_Rate_Refresh, call(setUp.refreshFXrate, { refreshed: open('lvq-pg-ebq-setup') })],
  // There may be no new rates, as when the market has closed.
  also: [text.Btn_Rate_Later, close()],
});

export const failed = errorSheet({ title: text.Hdr_Failed });

/**
 * Expanding and collapsing both call toggleSummary, which flips one flag, so the title stays right
 * as long as each of the two reports once.
 */
export const placed = resultPage({
  title: text.Hdr_Placed,
  entry: onlyIf(review.isPlaced, start),
  message: review.getEBQConfirmMaturityTips,
  details: review.reference,
  blocks: [
    section({}, [
      accordion(
        {
          from: review.getEbqSummaryTitle,
          onExpand: tell(review.toggleSummary),
          onCollapse: tell(review.toggleSummary),
        },
        ({ head }) => [head('v2-label-icon-group', {})],
      ),
    ]),
  ],
  done: [relationshipText.Btn_confirm_done, exit],
  also: [text.Btn_Holdings, open('lvq-pg-ebq-holdings')],
});

/** Below the result. */
export const summary = page({
  entry: onlyIf(review.isPlaced, start),
  blocks: [details(review.summary), details(review.payouts)],
});
