/*
 * Lays out the last part of an application for a further account: the questions on wealth and
 * cannabis, then the pages for each outcome. The wealth form leads on to cannabis, whose button
 * sends the wealth first and submits the application once that is declared. Question and result
 * pages check on entry that the application has come that far, and otherwise lead back to the
 * start.
 */
import { wealthForm, wealthSheets } from '#domains/accounts/shared/public';
import {
  call,
  chips,
  close,
  confirmSheet,
  errorSheet,
  formPage,
  heading,
  leave,
  onlyIf,
  open,
  paragraph,
  resultPage,
  stay,
  tell,
} from '#lumora/builders';
import { aao, application, failure, start, submit } from './steps';
import { questionText, text } from './texts';

/** First what he has said of his wealth, if that was asked here. */
const submitAll = call(application.updateSow, { declared: submit, refused: failure, unknown: start });

/**
 * Its button sends nothing yet, it only opens the next question. The answers wait in the
 * application until submitAll.
 */
export const wealth = wealthForm(application, {
  title: text.Hdr_Wealth,
  entry: onlyIf(application.hasBegun, start),
  intro: text.Txt_Wealth,
  sheets: {
    one: open('lvq-pg-aao-sow-option'),
    several: open('lvq-pg-aao-sow-options'),
    day: open('lvq-pg-aao-sow-day'),
  },
  onSubmit: open('lvq-pg-aao-cannabis'),
});

export const wealthOptions = wealthSheets(application, start);

/**
 * An answer that changes something opens the sheet to confirm it, and "noop" leaves the page as it
 * is. The button stays disabled until there is an answer.
 */
export const cannabis = formPage({
  title: questionText.title,
  entry: onlyIf(application.hasBegun, start),
  fields: [
    heading(aao.productName),
    paragraph(application.getCannabisQuestion),
    chips(
      questionText.title,
      application.cannabisAnswers,
      call(application.getCannabisChange, { success: open('lvq-pg-aao-cannabis-confirm'), noop: stay }),
    ),
  ],
  submit: [questionText.buttonText, submitAll, { enabled: application.hasAnswered }],
});

/**
 * Taking back merely closes the sheet. The undoing hangs on onClosed and not on that button.
 */
export const cannabisConfirmation = confirmSheet({
  title: text.Hdr_Confirm,
  entry: onlyIf(application.hasBegun, start),
  intro: application.getCannabisConfirmation,
  confirm: [text.Btn_Confirm, tell(application.confirmCannabis, { then: close() }), { look: 'secondary' }],
  cancel: [text.Btn_TakeBack, close(), { look: 'primary' }],
  onClosed: tell(application.cannabisSelectionCancelled),
});

/**
 * Has no check on entry, unlike the result pages below.
 */
export const refused = errorSheet({
  title: text.Hdr_Refused,
  tag: aao.getAddtAcctOpeningErrorSiteCatalyst,
});

/**
 * This page and the two after it each check a condition of their own, so a result that doesn't fit
 * the application leads to the start.
 */
export const opened = resultPage({
  title: text.Hdr_Opened,
  entry: onlyIf(application.hasOpened, start),
  message: text.Txt_Opened,
  details: application.openedAccount,
  blocks: [paragraph(application.getApplyAnotherTitle)],
  done: [text.Btn_Done, leave],
  also: [text.Btn_Another, start],
});

export const lookedAt = resultPage({
  kind: 'pending',
  title: text.Hdr_LookedAt,
  entry: onlyIf(application.isLookedAt, start),
  message: text.Txt_LookedAt,
  done: [text.Btn_Done, leave],
  also: [text.Btn_Another, start],
});

/** The bank has not said that anybody looks at it. */
export const sent = resultPage({
  kind: 'pending',
  title: text.Hdr_Sent,
  entry: onlyIf(application.isSent, start),
  message: text.Txt_Sent,
  done: [text.Btn_Done, leave],
  also: [text.Btn_Another, start],
});
