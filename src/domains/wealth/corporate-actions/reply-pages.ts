/*
 * Lays out the sheets on which a customer picks an option and writes remarks, and the pages that
 * tell him how his reply went. No value is held here: what shows and what a tap does come from the
 * `reply` provider. Each of the two form sheets works on a draft that its entry call fills, and
 * its submit button takes the draft over before the sheet closes. Cancelling closes the sheet
 * without that step, so the election stays as it was.
 */
import {
  accordion,
  asSheet,
  block,
  call,
  close,
  details,
  enter,
  errorSheet,
  field,
  formPage,
  into,
  leave,
  onlyIf,
  page,
  resultPage,
  section,
  tell,
} from '#lumora/builders';
import { leadsBack, list, reply, start } from './steps';
import { errorText, text } from './texts';

/**
 * The result and its summary share this guard, because both speak of a reply that has been made.
 * Without one, the way is `start`.
 */
const hasReplied = onlyIf(reply.hasReplied, start);

/**
 * The keys `open` and `lost` are the answers of `resetOptionSelection`, so another answer there
 * needs a way here too.
 */
export const options = asSheet(
  formPage({
    title: text.Hdr_ebonds_VCA_SelectOption_Drawer,
    header: leadsBack(text.Lbl_accessibility_Backbutton),
    tag: reply.getModifyDetailsTaggingKESL,
    entry: call(reply.resetOptionSelection, { open: enter, lost: start }),
    fields: [
      block('v2-option-picker', {
        from: into('options', reply.options),
        on: { itemClicked: tell(reply.modifyActionSelectStackOption) },
      }),
      field(text.Lbl_Amount, reply.amountField, tell(reply.checkInputAmount), {
        kind: 'amount',
        when: reply.needsAmount,
      }),
    ],
    submit: [text.Btn_ebonds_VCA_Select, tell(reply.select, { then: close() }), { enabled: reply.canSelect }],
    cancel: [text.Btn_ebonds_VCA_Cancel, close()],
  }),
);

export const remarks = asSheet(
  formPage({
    title: text.Hdr_ebonds_VCA_Remarks,
    header: leadsBack(text.Lbl_accessibility_backbutton),
    tag: reply.getRemarksTaggingKESL,
    entry: call(reply.editRemarks, { open: enter, lost: start }),
    intro: text.Txt_Remarks,
    fields: [field(text.Lbl_Remarks, reply.remarksField, tell(reply.writeRemarks), { maxLength: 140 })],
    submit: [text.Btn_Save, tell(reply.saveRemarks, { then: close() })],
    cancel: [text.Btn_ebonds_VCA_Cancel, close()],
  }),
);

export const confirmed = resultPage({
  title: text.Hdr_Confirmed,
  tag: reply.getSuccessTaggingKESL,
  entry: hasReplied,
  message: reply.changeableUntil,
  blocks: [
    section({}, [accordion({ from: reply.getSummaryInfo }, ({ head }) => [head('v2-label-icon-group', {})])]),
  ],
  done: [text.Btn_Done, leave],
  also: [text.Btn_Others, list],
});

/** Below the result. */
export const summary = page({ entry: hasReplied, blocks: [details(reply.summary)] });

/** The list asks anew: what he holds may have changed. */
export const failed = errorSheet({ title: errorText.Hdr_Failed, also: [text.Btn_Others, list] });
