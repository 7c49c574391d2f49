/** The application for a securities account on a form, in markets that take no other. */
import {
  call,
  choice,
  close,
  enter,
  formPage,
  heading,
  leave,
  menuPage,
  onlyIf,
  open,
  paragraph,
  pickerSheet,
  provider,
  resultPage,
  tagged,
  tell,
  way,
} from '#lumora/builders';
import { documentsPage } from '#domains/servicing/document-upload/public';
import * as tags from './tags';
import { formTexts } from './texts';

const form = provider('STOBrokerageCAR');
const experience = provider('CustomerAccountReview');
/**
 * The entry checks below fall back on this page, and so does a submission with an unknown outcome.
 */
const start = open('lvq-pg-sto-ebrk-form');
const { Common, EbrkCAR, EbrkRelationship, EbrkSuccess, EbrkUpload } = formTexts;

export const introduction = menuPage({
  title: Common.Lbl_AO_Pdf_Title,
  entry: call(form.begin, {
    asked: enter,
    stopped: open('LVQ_STOCKSERVICES_AOP'),
    error: open('lvq-pg-secacc-unavailable'),
  }),
  intro: Common.Txt_AO_Pdf,
  rows: [
    heading(Common.Lbl_AOForm_Header),
    way(Common.Lbl_AO_Pdf_Download_Btn, tell(form.openForm), { icon: 'c-document' }),
  ],
  footer: [EbrkCAR.Btn_Continue, tagged(tags.forms.formRead, open('lvq-pg-sto-ebrk-relationship'))],
});

/**
 * One sheet serves both questions. askForInvestor or askForMarket must run first, as the sheet
 * takes its title and options from the question they store.
 */
const options = open('lvq-pg-sto-ebrk-option');

/**
 * The market can be chosen only once there is an investor, since the options come from his own
 * list. On submit, takeRelationship answers "reviewed" and leads straight to the upload, or
 * "experience", which begins the review of his experience first.
 */
export const relationship = formPage({
  title: EbrkRelationship.Lbl_Sub_Header,
  tag: tags.forms.begun,
  entry: onlyIf(form.hasBegun, start),
  intro: EbrkRelationship.Lbl_Sub_Header_Desc,
  fields: [
    choice(
      EbrkRelationship.Lbl_Relationship,
      form.investor,
      tagged(tags.forms.relationship, tell(form.askForInvestor, { then: options })),
    ),
    choice(
      EbrkRelationship.Lbl_Market,
      form.market,
      tagged(tags.forms.market, tell(form.askForMarket, { then: options })),
      { when: form.hasInvestor },
    ),
  ],
  submit: [
    EbrkCAR.Btn_Continue,
    tagged(
      tags.forms.chosen,
      call(form.takeRelationship, {
        reviewed: open('lvq-pg-sto-ebrk-upload'),
        experience: call(experience.beginBeforeForm, { asked: open('lvq-pg-sto-ebrk-car') }),
      }),
    ),
    { enabled: form.hasMarket },
  ],
});

/**
 * A tap only marks an option; takePicked makes it count before the sheet closes. Cancel closes
 * without taking it, and the mark is dropped when the next question is asked.
 */
export const option = pickerSheet({
  titleFrom: form.question,
  entry: onlyIf(form.isAsking, start),
  options: form.options,
  onPick: tell(form.pick),
  footer: [Common.Lbl_SelectionSelect, tell(form.takePicked, { then: close() }), { enabled: form.hasPicked }],
  cancel: [Common.Lbl_SelectionCancel, close()],
});

/**
 * Checking the market is enough to know the investor too: taking another investor clears the
 * market, so a market is there only together with the investor it belongs to.
 */
export const upload = documentsPage(form, {
  title: EbrkUpload.Hdr_Upload,
  entry: onlyIf(form.hasMarket, start),
  fields: [
    paragraph(EbrkUpload.Txt_Upload),
    way(EbrkUpload.Lnk_Form, tagged(tags.forms.formOpened, tell(form.openForm)), { icon: 'c-document' }),
    way(EbrkUpload.Lnk_Declaration, tagged(form.declarationTag, tell(form.openDeclaration)), {
      icon: 'c-document',
    }),
  ],
  addTag: tags.forms.upload,
  submitText: EbrkUpload.Btn_Submit,
  onSubmit: tagged(
    tags.forms.submit,
    call(form.submit, {
      done: open('lvq-pg-sto-ebrk-success'),
      refused: open('lvq-pg-secacc-refused'),
      unknown: start,
    }),
  ),
});

/**
 * The details come from the reply to the order, so the page makes sense only after the documents
 * were sent.
 */
export const success = resultPage({
  kind: 'pending',
  title: EbrkSuccess.Hdr_Success,
  tag: tags.forms.sent,
  entry: onlyIf(form.isSent, start),
  message: EbrkSuccess.Txt_Success,
  details: form.receipt,
  done: [EbrkSuccess.Btn_Done, tagged(tags.forms.done, leave)],
});
