import {
  block,
  button,
  call,
  close,
  details,
  enter,
  errorSheet,
  formPage,
  heading,
  headline,
  leave,
  onlyIf,
  open,
  provider,
  replace,
  resultPage,
  reviewPage,
  tagged,
  tell,
  toLink,
} from '#lumora/builders';
import { afterSending, nextPages, start } from './next-pages';
import { invalidCardTag, notSupportedTag, timeoutTag } from './tags';
import { text } from './texts';

const documents = provider('IAmSmartUpload');

const camera = {
  notSupported: open('lvq-pg-identity-unsupported'),
  unfit: open('lvq-pg-identity-unfit'),
  timeout: open('lvq-pg-identity-timeout'),
  invalidCard: open('lvq-pg-identity-other-card'),
  error: open('lvq-pg-identity-failed'),
};
const takeCard = call(documents.takeCard, {
  ...camera,
  selfie: open('lvq-pg-identity-selfie'),
  check: open('lvq-pg-identity-check'),
});
const takeFace = call(documents.takeFace, { ...camera, check: open('lvq-pg-identity-check') });

export const card = formPage({
  title: text.Txt_iAmSmartHKIDHeader,
  secured: true,
  tag: documents.cardTag,
  entry: call(documents.keslWeslHandshake, {
    ...nextPages,
    HKID: enter,
    allDone: replace('lvq-pg-identity-all-done'),
    none: toLink('LUMORA_RESUMEAPPLICATION'),
  }),
  intro: text.Txt_iAmSmartHKIDDesc,
  fields: [
    heading(text.Txt_iAmSmartDocumentHeader),
    block('v2-image-label-group', {
      from: documents.selectHKIDVersion,
      set: { direction: 'row', imgVariation: 'card', checkboxType: 'radio' },
      on: { checkboxChanged: tell(documents.chooseVersion) },
    }),
    heading(text.Hdr_Tips),
    details(documents.getHkidImgDesc),
  ],
  submit: [text.Btn_TakeCard, takeCard],
});

export const selfie = formPage({
  title: text.Hdr_Selfie,
  secured: true,
  tag: documents.faceTag,
  entry: onlyIf(documents.hasCard, start),
  fields: [headline('c-camera', text.Hdr_Selfie_Ready, text.Txt_Selfie)],
  note: text.Txt_Tradelink_SelfieCapture_Disclaimer,
  submit: [text.Btn_Next, takeFace],
});

const picture = { direction: 'column', imgVariation: 'full' };

export const check = reviewPage({
  title: text.Hdr_Check,
  secured: true,
  tmxProfileEnabled: true,
  tag: documents.checkTag,
  entry: onlyIf(documents.hasBothPictures, start),
  intro: text.Txt_Check,
  blocks: [
    block('v2-image-label-group', {
      from: documents.cardPicture,
      set: {
        ...picture,
        title: text.Lbl_Card,
        actionButtonConf: { text: text.Btn_CardAgain, variation: 'secondary' },
      },
      on: { buttonClicked: takeCard },
    }),
    block('v2-image-label-group', {
      from: documents.facePicture,
      set: {
        ...picture,
        title: text.Lbl_Face,
        actionButtonConf: { text: text.Btn_FaceAgain, variation: 'secondary' },
      },
      on: { buttonClicked: takeFace },
    }),
  ],
  confirm: [
    text.Btn_Send,
    call(documents.submitIdentity, afterSending, {
      splash: {
        message: `${text.Txt_Tradelink_PreConfirmationDesc1} ${text.Txt_Tradelink_preConfirmationDesc2}`,
        loader: true,
      },
    }),
  ],
});

const bookAppointment = tell(documents.bookAppointment);

export const notSupported = resultPage({
  kind: 'pending',
  title: text.Hdr_NotSupported,
  tag: notSupportedTag,
  entry: onlyIf(documents.hasApplication, start),
  message: documents.notSupportedText,
  blocks: [button(text.Btn_AppointmentBook, bookAppointment)],
  done: [text.Btn_TryAnother_Device, leave, { look: 'secondary' }],
});

/** Only applicants from the mainland can book an appointment from here. */
export const unfit = resultPage({
  kind: 'pending',
  title: text.Hdr_NotSupported,
  tag: notSupportedTag,
  entry: onlyIf(documents.hasApplication, start),
  message: documents.unfitText,
  done: [text.Btn_Ok, leave],
});

export const timeout = errorSheet({
  title: text.Hdr_Timeout,
  tag: timeoutTag,
  entry: onlyIf(documents.hasApplication, start),
  message: text.Txt_Timeout,
  done: [text.Btn_Retry, tagged(documents.getTimeoutErrorRetryEventSiteCatalyst, close())],
  also: [
    text.Btn_AppointmentBook,
    tagged(documents.getTimeoutErrorBookAppointmentEventSiteCatalyst, bookAppointment),
  ],
});

export const invalidCard = errorSheet({
  title: text.Hdr_InvalidCard,
  tag: invalidCardTag,
  entry: onlyIf(documents.hasApplication, start),
  message: text.Txt_InvalidCard,
  blocks: [button(text.Btn_AppointmentBook, bookAppointment)],
  done: [text.Btn_Ok, close(), { look: 'secondary' }],
});
