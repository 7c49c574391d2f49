/*
 * Builds the four screens that a concentrated deposit passes before its review: a warning, an
 * agreement, a form for the reason and the sheet on which the reason is ticked. They open one
 * another in that order, and the form then leads on to the review page. They share one entry
 * condition, with the start as its alternative, and keep no state themselves: the answers live in
 * the review provider.
 */
import {
  asSheet,
  back,
  block,
  choice,
  close,
  formPage,
  into,
  onlyIf,
  open,
  tagged,
  tell,
  warningSheet,
} from '#lumora/builders';
import { review, start } from './steps';
import * as tags from './tags';
import { concentrationText } from './texts';

const isConcentrated = onlyIf(review.isConcentrated, start);

export const concentration = warningSheet({
  title: concentrationText.Txt_eBQ_AsstOvrCnc,
  tag: tags.concentrationShown('asset concentration'),
  entry: isConcentrated,
  blocks: [
    block('v2-label-icon-group', {
      set: {
        imageIcon: concentrationText.Txt_Aria_warning_Icon,
        imageColor: 'tap',
        textValue: concentrationText.Txt_Notice,
      },
    }),
  ],
  confirm: [concentrationText.Btn_eBQ_Proceed, open('lvq-pg-ebq-concentration-agreement')],
  cancel: [concentrationText.Link_ConcCheck_Cancel, close()],
});

/**
 * It is opened from the warning, so its cancel uses close('all') where the warning's own uses a
 * plain close().
 */
export const agreement = warningSheet({
  title: concentrationText.Hdr_eBQ_proceed,
  tag: tags.concentrationShown('proceed notification'),
  entry: isConcentrated,
  intro: concentrationText.Txt_eBQ_proceed,
  confirm: [concentrationText.Btn_eBQ_Agree, open('lvq-pg-ebq-concentration-reason')],
  cancel: [concentrationText.Btn_eBQ_Cancel, close('all')],
});

/**
 * The reason is not ticked on this form: tapping the field runs beginTicking and then opens the
 * sheet. Submitting stays disabled until hasReason holds.
 */
export const reason = formPage({
  title: concentrationText.Hdr_Reason,
  tag: tags.concentrationShown('reason for proceeding'),
  entry: isConcentrated,
  fields: [
    choice(
      concentrationText.Lbl_Reason,
      review.reasonView,
      tell(review.beginTicking, { then: open('lvq-pg-ebq-concentration-reasons') }),
    ),
  ],
  submit: [
    concentrationText.Btn_eBQ_AsstOvrCnc_Proceed,
    tagged(review.getEbqConcentrationReasonDisplayProceedActionWESLSite, open('lvq-pg-ebq-review')),
    { enabled: review.hasReason },
  ],
  cancel: [
    concentrationText.Btn_eBQ_AsstOvrCnc_Cancel,
    tagged(review.getEbqConcentrationReasonDisplayCancelActionWESLSite, back),
  ],
});

/**
 * A tap only ticks an option. chooseReason takes it over on submit, before the sheet closes, while
 * cancel closes without calling it.
 */
export const reasons = asSheet(
  formPage({
    title: concentrationText.Lbl_Reason,
    entry: isConcentrated,
    fields: [
      block('v2-option-picker', {
        from: into('options', review.reasonOptions),
        on: { itemClicked: tell(review.tickReason) },
      }),
    ],
    submit: [
      concentrationText.Btn_eBQ_AsstOvrCnc_Select,
      tell(review.chooseReason, { then: close() }),
      { enabled: review.hasTicked },
    ],
    cancel: [concentrationText.Btn_eBQ_AsstOvrCnc_Cancel, close()],
  }),
);
