/*
 * Describes the screens by which a customer asks to become a professional investor or gives that
 * up. declare is the way in: its entry asks the provider for his status and sends him to held,
 * pending, unable or unavailable, or lets him fill in the form. From the form the path goes over
 * documents to sent, and from held over giveUp to ordinary. Pages that build on earlier steps
 * check a condition of the provider on entry and fall back to start.
 */
import {
  asSheet,
  block,
  call,
  chips,
  confirmSheet,
  consent,
  enter,
  errorSheet,
  formPage,
  heading,
  leave,
  menuPage,
  onlyIf,
  open,
  paragraph,
  provider,
  replace,
  resultPage,
  tell,
  toScreen,
  unavailablePage,
  way,
} from '#lumora/builders';
import { documentsPage } from '#domains/servicing/document-upload/public';
import { text } from './texts';

const investor = provider('ProfessionalInvestor');
/**
 * Used where the state may be missing or out of date: declare asks the bank for the status again
 * on entry.
 */
const start = open('lvq-pg-professional-declare');

/**
 * Stands on both declare and unable, since a rejected customer can reach either one, depending on
 * his enableProfessionalInvestorFlowFlag.
 */
const rejected = (title: typeof text.Txt_Rejected) =>
  block('v2-label-icon-group', {
    when: investor.isRejected,
    set: { imageIcon: 'c-warning', imageColor: 'negative', title, titleVariation: 'normal' },
  });
const done = text.Btn_PI_Status_Confirm_DoneButton;

/**
 * hasDeclared is used twice: it enables the button here and guards the entry of documents, so that
 * page can't be reached past the consent.
 */
export const declare = formPage({
  title: text.Hdr_Declare,
  tag: investor.tagDeclare,
  entry: call(investor.professionalInvestor, {
    PROCEED: enter,
    held: open('lvq-pg-professional-held'),
    pending: open('lvq-pg-professional-pending'),
    unable: open('lvq-pg-professional-unable'),
    error: open('lvq-pg-professional-unavailable'),
  }),
  fields: [
    rejected(text.Txt_Invstr_RejectedDescription),
    paragraph(text.Txt_Declare),
    way(text.Txt_NBOPrecautionsLink, open('lvq-pg-professional-precautions'), { icon: 'c-shield' }),
    heading(text.Txt_Assets),
    chips(text.Lbl_Assets, investor.assetsChoices, tell(investor.answerAssets)),
    paragraph(investor.tooLittleText),
    consent(investor.getPITermsAck, tell(investor.acknowledge)),
  ],
  submit: [text.PI_Status_Btn_Txt, open('lvq-pg-professional-documents'), { enabled: investor.hasDeclared }],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

/** Whoever comes back from his risk profile may have become able to. */
export const unable = unavailablePage({
  title: text.Hdr_Unable,
  entry: onlyIf(investor.hasStatus, start),
  message: text.Txt_Invstr_NotAbleToBecomeOne,
  blocks: [
    rejected(text.Txt_Rejected),
    way(text.Btn_RiskProfile, toScreen('RISKPROFILE'), { icon: 'c-portfolio' }),
  ],
});

/**
 * hasStatus tells that a status has been loaded, not that it is PENDING; that choice is made in
 * the entry of declare.
 */
export const pending = resultPage({
  kind: 'pending',
  standsIn: true,
  title: text.Hdr_Pending,
  entry: onlyIf(investor.hasStatus, start),
  message: text.Txt_Pending,
  done: [done, leave],
});

export const precautions = asSheet(
  menuPage({
    title: text.Txt_NBOtitle,
    rows: [
      heading(text.Txt_NBOsubtitle),
      paragraph(text.Txt_NBOPrecautionsText),
      paragraph(text.Txt_NBOPrecautionsSubText),
      way(text.Lnk_Terms, tell(investor.openTerms), { icon: 'c-document' }),
    ],
  }),
);

/**
 * Both changed and unknown go to start, where the bank's status decides what he sees next. A
 * refusal opens notSent instead.
 */
export const documents = documentsPage(investor, {
  title: text.Hdr_Documents,
  tag: investor.tagDocuments,
  entry: onlyIf(investor.hasDeclared, start),
  fields: [paragraph(text.Txt_Documents)],
  submitText: text.Txt_PI_Upload_Submit_Button_Content,
  onSubmit: call(investor.submit, {
    done: open('lvq-pg-professional-sent'),
    refused: open('lvq-pg-professional-not-sent'),
    changed: start,
    unknown: start,
  }),
});

export const notSent = errorSheet({
  title: text.Txt_PI_Doc_Upload_UnableContainerTitle,
  message: text.Txt_PI_Status_UnableContainerSubtitle,
});

export const sent = resultPage({
  title: text.Txt_NBOPWPHeader,
  tag: investor.tagSent,
  entry: onlyIf(investor.isSent, start),
  message: text.Txt_NBOPWPDesc,
  details: investor.sentDetails,
  done: [done, leave],
});

/**
 * isHeld turns false once the withdrawal is done, so coming back here afterwards leads to start
 * and doesn't offer to give up again.
 */
export const held = resultPage({
  standsIn: true,
  title: text.Hdr_Held,
  entry: onlyIf(investor.isHeld, start),
  message: text.Txt_Held,
  done: [done, leave],
  also: [text.PI_Status_2_Btn_Txt, open('lvq-pg-professional-give-up')],
});

/**
 * A refusal replaces this sheet with notChanged, so the question doesn't wait behind the error. On
 * success ordinary opens, whose own entry needs the finished withdrawal.
 */
export const giveUp = confirmSheet({
  title: text.Hdr_GiveUp,
  entry: onlyIf(investor.isHeld, start),
  intro: text.Txt_GiveUp,
  confirm: [
    text.Btn_GiveUp,
    call(investor.becomeOrdinary, {
      done: open('lvq-pg-professional-ordinary'),
      refused: replace('lvq-pg-professional-not-changed'),
      changed: start,
      unknown: start,
    }),
  ],
});

export const notChanged = errorSheet({
  title: text.Txt_PI_Status_UnableContainerTitle,
  message: text.Txt_PI_Status_UnableContainerSubtitle,
});

export const ordinary = resultPage({
  title: text.Hdr_Ordinary,
  entry: onlyIf(investor.isOrdinary, start),
  message: text.Txt_Ordinary,
  done: [done, leave],
});
