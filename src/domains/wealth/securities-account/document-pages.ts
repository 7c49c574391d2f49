/*
 * Lays out the list of pending documents, the sheet for signing the tax form and the sheet for a
 * refused signature. The list starts with documents.begin, and the name that documents.bring
 * returns picks the next step: 'form' opens the sheet, 'elsewhere' stays. Once signed,
 * result.takeTaxForm is told before the list opens again.
 */
import {
  call,
  confirmSheet,
  emptyList,
  enter,
  errorSheet,
  leave,
  menuPage,
  note,
  onlyIf,
  open,
  paragraph,
  provider,
  stay,
  tagged,
  tell,
  ways,
} from '#lumora/builders';
import { text } from './texts';

const documents = provider('SecuritiesDocuments');
const result = provider('SecuritiesResult');
const list = open('LVQ_W8BEN_PENDING_APPLICATION');

export const pending = menuPage({
  title: text.Txt_DocumentsPending_Title,
  entry: call(documents.begin, { asked: enter }),
  rows: [
    paragraph(text.Txt_DocumentsPending_Text, { when: documents.isIncomplete }),
    ways(
      documents.getDocumentPending,
      tagged(
        documents.getDocumentSiteCatalyst,
        call(documents.bring, { form: open('lvq-pg-secacc-tax-form'), elsewhere: stay }),
      ),
    ),
    note(text.Txt_OtherDocs_Text, { when: documents.hasOthers }),
    paragraph(text.Txt_Branch, { when: documents.needsBranch }),
    emptyList(documents.nothingLeft),
  ],
  footer: [text.Btn_Done, leave],
});

/**
 * isFormDue reads the documents that the list has loaded, so this sheet depends on the list having
 * run first.
 */
export const taxForm = confirmSheet({
  title: text.Hdr_W8Ben,
  entry: onlyIf(documents.isFormDue, list),
  intro: text.Txt_W8Ben,
  note: text.Txt_W8Ben_Declaration,
  confirm: [
    text.Btn_W8BenForm_Proceed,
    call(documents.sign, {
      signed: tell(result.takeTaxForm, { then: list }),
      refused: open('lvq-pg-secacc-not-signed'),
      unknown: list,
    }),
  ],
});

export const notSigned = errorSheet({ title: text.Hdr_W8Ben_Refused, message: text.Txt_W8Ben_Refused });
