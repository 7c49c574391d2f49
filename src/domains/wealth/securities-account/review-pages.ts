/*
 * Lets the customer check his order, change which account pays for a market, and send it. One path
 * opens the account, the other adds markets to it; both share the payer rows and the summary. The
 * outcome of the last call decides which page follows.
 */
import {
  button,
  call,
  close,
  errorSheet,
  onlyIf,
  open,
  pickerSheet,
  reviewPage,
  section,
  tagged,
  tell,
  ways,
} from '#lumora/builders';
import { add, markets, review, start } from './steps';
import * as tags from './tags';
import { problemText, text } from './texts';

/** For each market the account that pays there, to be changed. */
const payerRows = section({}, [
  ways(review.payerRows, tell(review.choosePayerFor, { then: open('lvq-pg-secacc-payers') })),
]);

/**
 * Submitting takes two calls in order: review.submit runs only once interdictSOW comes back as
 * answered. A refusal from either opens the same sheet, and an unknown outcome leads to start.
 */
export const recap = reviewPage({
  title: text.Hdr_Review,
  entry: onlyIf(review.hasAnsweredAll, start),
  details: review.summary,
  blocks: [
    payerRows,
    button(text.Lnk_Terms, tell(review.openTerms), { look: 'link', when: review.isNewToTerms }),
  ],
  note: text.Txt_Risk,
  confirm: [
    text.Btn_Submit,
    tagged(
      tags.submitted,
      call(review.interdictSOW, {
        answered: call(review.submit, {
          STP: open('lvq-pg-secacc-opened'),
          NOT_STP: open('lvq-pg-secacc-looked-at'),
          declined: open('lvq-pg-secacc-declined'),
          refused: open('lvq-pg-secacc-refused'),
          unknown: start,
        }),
        refused: open('lvq-pg-secacc-refused'),
      }),
    ),
    { enabled: review.canSubmit },
  ],
});

/**
 * Choosing a row runs choosePayerFor before this opens, and the entry depends on that choice.
 */
export const payers = pickerSheet({
  title: text.Hdr_Payer,
  entry: onlyIf(review.isChoosingPayer, start),
  options: review.payers,
  onPick: tell(review.choosePayer, { then: close() }),
});

export const refused = errorSheet({
  title: problemText.Txt_LegalCheckFailed_Title,
  message: problemText.Txt_TradeNow_ServerUnavailable_Text,
});

/**
 * Adding takes a single call, with no interdictSOW before it, and an unknown outcome leads to add,
 * not start.
 */
export const additionReview = reviewPage({
  title: text.Hdr_AddReview,
  entry: onlyIf(markets.isAdding, add),
  details: review.summary,
  blocks: [payerRows],
  note: text.Txt_RiskOfMarkets,
  confirm: [
    text.Btn_Add,
    call(review.addMarkets, {
      added: open('lvq-pg-secacc-added'),
      refused: open('lvq-pg-secacc-not-added'),
      unknown: add,
    }),
    { enabled: review.canSubmit },
  ],
});

export const notAdded = errorSheet({ title: text.Hdr_NotAdded, message: text.Txt_NotAdded });
