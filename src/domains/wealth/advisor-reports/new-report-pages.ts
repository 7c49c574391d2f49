/*
 * Lays out the form for a new report, the sheets on which its relationship and days are picked,
 * and the pages that follow the request. The pages keep no state themselves: they read and change
 * the visit that the provider holds, and the outcome a provider method returns decides which page
 * opens next. Pages that depend on an earlier step check for it on entry and otherwise lead to the
 * list.
 */
import {
  back,
  call,
  choice,
  close,
  enter,
  errorSheet,
  formPage,
  onlyIf,
  open,
  pickerSheet,
  provider,
  resultPage,
  tagged,
  tell,
} from '#lumora/builders';
import { errorDrawer } from '../error-drawer/public';
import { clicks, requestedClick } from './tags';
import { datesText, newText as text } from './texts';

const advisor = provider('AdvisorReport');
const start = open('lvq-pg-fhw-reports');

/**
 * Shared by both day fields. Asking for days ends in the relationship sheet as long as no
 * relationship is chosen.
 */
const dated = {
  dates: open('lvq-pg-fhw-date'),
  relationship: open('lvq-pg-fhw-relationship'),
  refused: open('lvq-pg-fhw-no-dates'),
};

export const generate = formPage({
  title: text.Hdr_New,
  entry: call(advisor.beginNewReport, { begun: enter, lost: start }),
  intro: text.Txt_New,
  fields: [
    choice(text.Lbl_Relationship, advisor.chosenRelationship, open('lvq-pg-fhw-relationship'), {
      when: advisor.hasSeveral,
    }),
    choice(text.Lbl_From, advisor.selectedFromDate, call(advisor.chooseFromDate, dated)),
    choice(text.Lbl_To, advisor.selectedToDate, call(advisor.chooseToDate, dated)),
  ],
  submit: [
    text.Btn_WealthFHWGenerate_GenerateReport,
    tagged(
      clicks.generate,
      call(advisor.generateReport, {
        requested: open('lvq-pg-fhw-requested'),
        refused: open('lvq-pg-fhw-error'),
        unknown: start,
      }),
    ),
    { enabled: advisor.canGenerate },
  ],
  cancel: [text.Btn_WealthFHWGenerate_Cancel, tagged(clicks.cancel, back)],
});

export const relationship = pickerSheet({
  title: text.Hdr_Relationship,
  entry: onlyIf(advisor.hasInvested, start),
  options: advisor.relationships,
  onPick: close(1, tell(advisor.chooseRelationship)),
});

/**
 * A tap only marks a day. It becomes the start or the end when the footer button runs takeDate, so
 * cancelling leaves the form's days as they were.
 */
export const date = pickerSheet({
  titleFrom: advisor.getDateSelectionHeader,
  entry: onlyIf(advisor.hasDates, start),
  options: advisor.dates,
  onPick: tell(advisor.pickDate),
  footer: [
    datesText.Btn_WealthFHWDates_Done,
    close(1, tell(advisor.takeDate)),
    { enabled: advisor.hasPickedDate },
  ],
  cancel: [datesText.Btn_WealthFHWDates_Cancel, close()],
});

export const noDates = errorSheet({ title: datesText.Hdr_NoDates });

export const error = errorDrawer(start, ['lvq-pg-fhw-reports']);

export const requested = resultPage({
  title: text.Hdr_Requested,
  entry: onlyIf(advisor.isRequested, start),
  message: text.Txt_Requested,
  details: advisor.summary,
  done: [text.Btn_Reports, tagged(requestedClick(text.Btn_Reports), start)],
});
