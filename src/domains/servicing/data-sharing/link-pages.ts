import {
  back,
  block,
  call,
  close,
  confirmSheet,
  consent,
  enter,
  formPage,
  into,
  onlyIf,
  open,
  provider,
  replace,
  resultPage,
  reviewPage,
  tagged,
  tell,
  way,
} from '#lumora/builders';
import { pageTags as tags } from './page-tags';
import { sharedData } from './shared-data';
import { linkText as text } from './texts';

const iads = provider('IadsLink');
const start = open('lvq-pg-iads-consents');

export const banks = formPage({
  title: text.Hdr_Banks,
  tag: tags.banks,
  entry: call(iads.getIadsRelink, { success: enter, error: open('lvq-pg-iads-unavailable') }),
  intro: text.Txt_Banks,
  fields: [
    block('v2-option-picker', {
      from: into('options', iads.bankOptions),
      set: { noResult: text.Txt_NoBank },
      on: { itemClicked: tell(iads.chooseBank) },
    }),
  ],
  submit: [
    text.btnNext,
    tagged(iads.getSelectBankNextClickButton, open('lvq-pg-iads-permission')),
    { enabled: iads.hasBank },
  ],
  cancel: [text.btnCancel, tagged(tags.banksCancel, back)],
});

/** For a new link, and for a consent that is renewed. */
export const permission = formPage({
  title: text.Hdr_Permission,
  tag: iads.getIadsPermissionOnLoadSiteCat,
  entry: onlyIf(iads.hasBank, start),
  intro: iads.permissionText,
  fields: [
    sharedData,
    way(text.Lbl_Terms, tell(iads.openTerms), { icon: 'c-document' }),
    consent(iads.getIadsTermsCondition, tell(iads.tncCheckBoxClicked)),
  ],
  submit: [
    text.btnNext,
    tagged(tags.permissionNext, open('lvq-pg-iads-leaving')),
    { enabled: iads.hasAgreed },
  ],
  cancel: [text.btnCancel, tagged(tags.permissionCancel, back)],
});

export const leaving = confirmSheet({
  title: text.Hdr_Leaving,
  tag: tags.leaving,
  entry: onlyIf(iads.hasAgreed, start),
  intro: iads.leavingText,
  confirm: [
    text.Btn_Proceed,
    tagged(
      tags.leavingConfirm,
      call(iads.consentRenewCreation, {
        success: open('lvq-pg-iads-waiting'),
        refused: replace('lvq-pg-iads-failed'),
        unknown: start,
      }),
    ),
  ],
  cancel: [text.btnCancel, tagged(tags.leavingCancel, close())],
});

/** Whoever comes back by himself, and not by the other bank's link, goes on from here. */
export const waiting = reviewPage({
  title: text.Hdr_Waiting,
  entry: onlyIf(iads.isAwaited, start),
  blocks: [
    block('v2-headline', { from: into('text', iads.waitingText), set: { icon: 'c-clock', tone: 'info' } }),
  ],
  confirm: [text.Btn_Agreed, open('lvq-pg-iads-linked')],
  cancel: [text.Btn_Later, start],
  onBack: start,
});

export const linked = resultPage({
  title: text.Hdr_Linked,
  tag: iads.getIadsLinkSuccessOnLoadSiteCat,
  entry: call(iads.getConsentResult, {
    success: enter,
    pending: open('lvq-pg-iads-waiting'),
    refused: open('lvq-pg-iads-not-linked'),
    none: start,
    error: open('lvq-pg-iads-unavailable'),
  }),
  message: iads.getIadsRenewConsentContent,
  done: [text.Btn_Done, start],
});

export const notLinked = resultPage({
  kind: 'failure',
  title: text.Hdr_NotLinked,
  entry: onlyIf(iads.hasResult, start),
  message: iads.notLinkedText,
  done: [text.Btn_Done, start],
});
