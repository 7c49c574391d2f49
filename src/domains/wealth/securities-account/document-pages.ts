import {
  call,
  confirmSheet,
  emptyList,
  errorSheet,
  leave,
  menuPage,
  onlyIf,
  open,
  paragraph,
  provider,
  stay,
  tagged,
  tell,
  ways,
} from '#lumora/builders';
import { documentsText as text } from './texts';

const documents = provider('SecuritiesDocuments');
const securities = provider('SecuritiesAccountOpening');
const list = open('lvq-pg-secacc-documents');

export const pending = menuPage({
  title: text.Hdr_Page,
  rows: [
    paragraph(text.Txt_Page, { when: documents.isIncomplete }),
    ways(
      documents.getDocumentPending,
      tagged(
        documents.getDocumentSiteCatalyst,
        call(documents.bring, { form: open('lvq-pg-secacc-tax-form'), elsewhere: stay }),
      ),
    ),
    emptyList(documents.nothingLeft),
  ],
  footer: [text.Btn_Done, leave],
});

export const taxForm = confirmSheet({
  title: text.Hdr_Form,
  entry: onlyIf(documents.isFormDue, list),
  intro: text.Txt_Why,
  note: text.Txt_Declaration,
  confirm: [
    text.Btn_Sign,
    call(documents.sign, {
      signed: tell(securities.takeTaxForm, { then: list }),
      refused: open('lvq-pg-secacc-not-signed'),
      unknown: list,
    }),
  ],
});

export const notSigned = errorSheet({ title: text.Hdr_Refused, message: text.Txt_Refused });
