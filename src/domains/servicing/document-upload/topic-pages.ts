/*
 * Lays out the flow in which a customer picks a topic, ticks the accounts that it concerns, adds
 * documents and sends them. Data passes between the pages through the provider alone, so each
 * later step checks there that the earlier one was taken and otherwise falls back to the start.
 * The topic list also offers the way into the proof of identity flow.
 */
import {
  block,
  call,
  details,
  enter,
  errorSheet,
  heading,
  into,
  leave,
  menuPage,
  onlyIf,
  open,
  provider,
  resultPage,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { documentsPage } from './documents-page';
import { filesText, topicText as text } from './texts';

const upload = provider('DocUploadTopic');
const start = open('lvq-pg-docupload-topics');

export const topics = menuPage({
  title: text.Hdr_Topics,
  entry: call(upload.getTopicList, { found: enter, error: open('lvq-pg-docupload-unavailable') }),
  intro: upload.introduction,
  rows: [
    way(text.Lnk_Proof, open('lvq-pg-trailingdocument-proofs'), {
      icon: 'c-profile',
      note: text.Txt_Proof,
      when: upload.isProofDue,
    }),
    ways(upload.topicRows, tell(upload.chooseTopic, { then: open('lvq-pg-docupload-accounts') })),
    details(upload.sentRows, { cssClass: 'lumora-mt-5' }),
  ],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

export const accounts = menuPage({
  title: text.Hdr_Accounts,
  entry: onlyIf(upload.hasTopic, start),
  intro: text.Txt_Accounts,
  rows: [
    block('v2-option-picker', {
      from: into('options', upload.getTopicAccountList),
      set: { noResult: text.Txt_NoAccount },
      on: { itemClicked: tell(upload.toggleAccount) },
    }),
  ],
  footer: [text.Btn_Continue, open('lvq-pg-docupload-files'), { enabled: upload.hasAccounts }],
});

/**
 * hasAccounts asks for a topic as well as an account, so the one check also covers the heading,
 * which needs the topic.
 */
export const files = documentsPage(upload, {
  title: text.Hdr_Files,
  entry: onlyIf(upload.hasAccounts, start),
  fields: [heading(upload.topicName)],
  onSubmit: call(upload.submit, {
    done: open('lvq-pg-docupload-done'),
    refused: open('lvq-pg-docupload-refused'),
    unknown: start,
  }),
});

/**
 * Takes its texts from those about files rather than about topics, as the proof form opens this
 * sheet too.
 */
export const refused = errorSheet({ title: filesText.Hdr_Refused, message: filesText.Txt_Refused });

/**
 * The summary reads the topic and the list of documents, so both must still be there after
 * sending.
 */
export const done = resultPage({
  title: text.Hdr_Done,
  entry: onlyIf(upload.isSent, start),
  message: text.Txt_Done,
  details: upload.summary,
  done: [text.Btn_Done, leave],
});
