/*
 * Lays out the flow in which a customer picks a kind of identity proof, adds pictures of it and
 * sends them. The first page asks the provider whether proof is due, and shows its two options or
 * leads on to another page. Pages keep nothing themselves: the choice and the outcome live in the
 * provider, and the later pages use onlyIf with its state so that nobody lands there without them.
 */
import {
  block,
  call,
  enter,
  leave,
  menuPage,
  onlyIf,
  open,
  provider,
  resultPage,
  tagged,
  tell,
  unavailablePage,
  ways,
} from '#lumora/builders';
import { documentsPage } from './documents-page';
import { proofText as text } from './texts';

const proof = provider('STOTrailingDocument');
const start = open('lvq-pg-trailingdocument-proofs');

export const proofs = menuPage({
  title: text.Hdr_Proofs,
  tag: proof.getProofOfIdentitySC,
  entry: call(proof.askForProof, {
    due: enter,
    notDue: open('lvq-pg-trailingdocument-notdue'),
    error: open('lvq-pg-trailingdocument-unavailable'),
  }),
  intro: text.Txt_Proofs,
  rows: [
    ways(
      proof.getProofOfIdentityOptList,
      tagged(
        proof.getProofOfIdentityOptionSC,
        tell(proof.chooseProof, { then: open('lvq-pg-trailingdocument-form') }),
      ),
    ),
  ],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

export const notDue = resultPage({
  standsIn: true,
  title: text.Hdr_NotDue,
  entry: onlyIf(proof.isProved, start),
  message: text.Txt_NotDue,
  done: [text.Btn_Done, leave],
});

/**
 * A label that screen readers announce as a heading of level 2, below the title of the page.
 */
const explained = (title: string, textValue: string) =>
  block('v2-label-icon-group', {
    set: {
      title,
      textValue,
      textValueVariation: 'base',
      a11yUIUXAria: { title: { role: 'heading', ariaLevel: 2 } },
    },
  });

/**
 * An unknown outcome leads to the start, whose entry asks the bank again whether proof is still
 * due.
 */
export const form = documentsPage(proof, {
  titleFrom: proof.proofName,
  tag: proof.getPUSC,
  entry: onlyIf(proof.hasProof, start),
  fields: [explained(text.Lbl_Sub_Header1, text.Lbl_Sub_Header2), explained(text.Lbl_Title1, text.Lbl_Desc1)],
  addTag: proof.getUploadBtnSC,
  onSubmit: tagged(
    proof.getSubmitBtnSC,
    call(proof.submit, {
      done: open('lvq-pg-trailingdocument-done'),
      refused: open('lvq-pg-docupload-refused'),
      unknown: start,
    }),
  ),
});

export const done = resultPage({
  title: text.Hdr_Done,
  tag: proof.getSubmitSuccessSC,
  entry: onlyIf(proof.isSent, start),
  message: text.Lbl_UploadSuccessful_Desc,
  done: [text.Btn_Done, leave],
});
