import {
  block,
  button,
  call,
  close,
  errorSheet,
  formPage,
  into,
  leave,
  note,
  onlyIf,
  open,
  paragraph,
  provider,
  resultPage,
  sheet,
  tagged,
  tell,
  way,
} from '#lumora/builders';
import { afterSending, nextPages, start } from './next-pages';
import { failedTag } from './tags';
import { text } from './texts';

const documents = provider('IAmSmartUpload');

/** Where he adds the pages of one document, and sends them. */
const paperPage = ({
  fields = [],
  ...page
}: Omit<Parameters<typeof formPage>[0], 'fields' | 'submit'> &
  Partial<Pick<Parameters<typeof formPage>[0], 'fields'>>) =>
  formPage({
    secured: true,
    tmxProfileEnabled: true,
    tag: documents.paperTag,
    entry: onlyIf(documents.hasPaperToSend, start),
    ...page,
    fields: [
      ...fields,
      note(documents.limits),
      block('v2-label-icon-group', {
        from: documents.fileRows,
        set: { variation: 'divider', imageIcon: 'c-document', imageColor: 'tap' },
        on: { buttonClicked: tell(documents.removeFile) },
      }),
      block('v2-label-icon-group', {
        from: into('textValue', documents.fileError),
        set: { textValueVariation: 'small-negative', a11yUIUXAria: { textValue: { role: 'alert' } } },
      }),
      button(text.Btn_Add, tagged(documents.anotherTag, tell(documents.uploadAnotherDoc)), {
        look: 'secondary',
      }),
    ],
    note: documents.referenceNote,
    submit: [
      text.Btn_Confirm,
      tagged(documents.confirmTag, call(documents.uploadDocuments, afterSending)),
      { enabled: documents.canConfirm },
    ],
    onBack: leave,
  });

export const eVisa = paperPage({
  title: text.Hdr_EVisa,
  intro: text.Txt_EVisa,
  fields: [way(text.Lnk_MoreOnEVisa, open('lvq-pg-identity-evisa-more'), { icon: 'c-info' })],
  cancel: [
    text.Btn_SkipForNow,
    tagged(documents.skipTag, call(documents.skipForNow, { ...nextPages, HKID: start })),
  ],
});

export const moreOnEVisa = sheet({
  title: text.Hdr_EVisa,
  tag: documents.moreOnEVisaTag,
  entry: onlyIf(documents.hasPaperToSend, start),
  blocks: [paragraph(text.Txt_MoreOnEVisa)],
});

export const address = paperPage({ title: text.Hdr_Address, intro: text.Txt_Address });

export const signature = paperPage({ title: text.Hdr_Signature, intro: text.Txt_Signature });

export const wealth = paperPage({
  titleFrom: documents.wealthTitle,
  intro: documents.wealthIntro,
  fields: [
    block('v2-option-picker', {
      from: into('options', documents.getAssetIncomeOptions),
      set: { noResult: text.Txt_NoPapers },
      on: { itemClicked: tell(documents.choosePaper) },
    }),
  ],
});

export const failed = errorSheet({
  title: text.Hdr_Failed,
  tag: failedTag,
  message: text.Txt_Failed,
  done: [text.Btn_Ok, close()],
});

const createUserId = call(documents.createUserId, { none: leave });

export const almostDone = resultPage({
  title: text.Hdr_AlmostDone,
  tag: documents.almostDoneTag,
  entry: onlyIf(documents.isThrough, start),
  message: documents.almostDoneText,
  details: documents.reference,
  done: [text.Btn_GoOn, createUserId],
  also: [
    text.Btn_Rest,
    tagged(documents.restTag, call(documents.sendRest, { ...nextPages, HKID: start })),
    { when: documents.isRestDue },
  ],
});

export const allDone = resultPage({
  title: text.Hdr_AllDone,
  tag: documents.allDoneTag,
  entry: onlyIf(documents.hasApplication, start),
  message: text.Txt_AllDone,
  details: documents.reference,
  done: [text.Btn_CreateUserId, tagged(documents.createUserIdTag, createUserId)],
});
