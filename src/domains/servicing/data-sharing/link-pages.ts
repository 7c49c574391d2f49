/*
 * Describes the pages on which a customer links another bank or renews a consent: choose a bank,
 * accept the terms, confirm leaving, wait, and see the outcome. The pages hold no state; they read
 * it from the provider and turn the outcome names that its calls return into the next page. Entry
 * conditions guard the order, so that a page opened without what the earlier steps collect leads
 * back to the list of consents.
 */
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
import { linkText as text, renewedText, text as consentText } from './texts';

const iads = provider('IadsLink');
const start = open('lvq-pg-iads-consents');

/**
 * The call on entry loads which banks are linked already, and the options are built from that.
 * Next stays disabled until a bank is chosen, because the permission page and its texts need one.
 */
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
    way(text['Lbl_T&C'], tell(iads.openTerms), { icon: 'c-document' }),
    consent(iads.getIadsTermsCondition, tell(iads.tncCheckBoxClicked)),
  ],
  submit: [
    text.btnNext,
    tagged(iads.permissionRequestAccessClickAction, open('lvq-pg-iads-leaving')),
    { enabled: iads.hasAgreed },
  ],
  cancel: [text.btnCancel, tagged(iads.permissionRequestAccessCancelClickAction, back)],
});

/**
 * Opens only with both a bank and accepted terms. The call's outcome decides the way on: waiting
 * after the other bank's page has been opened, or the failure page in place of this sheet when the
 * request is refused.
 */
export const leaving = confirmSheet({
  title: text.Hdr_Leaving,
  tag: iads.getIadsLeavingAppOnLoadSiteCat,
  entry: onlyIf(iads.hasAgreed, start),
  intro: iads.leavingText,
  confirm: [
    consentText.iads_leaving_app_confirm,
    tagged(
      iads.getLeavingZorvBankClickButton,
      call(iads.consentRenewCreation, {
        success: open('lvq-pg-iads-waiting'),
        refused: replace('lvq-pg-iads-failed'),
      }),
    ),
  ],
  cancel: [consentText.iads_leaving_app_cancel, tagged(iads.getLeavingZorvBankCancelClickButton, close())],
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

/**
 * Reached by the other bank's link or from the waiting page, so entry asks for the result each
 * time. An answer still pending leads back to waiting, from where he can try again.
 */
export const linked = resultPage({
  title: iads.linkedTitle,
  tag: iads.getIadsLinkSuccessOnLoadSiteCat,
  entry: call(iads.getConsentResult, {
    success: enter,
    pending: open('lvq-pg-iads-waiting'),
    refused: open('lvq-pg-iads-not-linked'),
    none: start,
    error: open('lvq-pg-iads-unavailable'),
  }),
  message: iads.getIadsRenewConsentContent,
  done: [renewedText.iads_renew_consent_confirm, start],
});

/**
 * Needs the stored result, since the message takes the bank's name and the kind of request from
 * it.
 */
export const notLinked = resultPage({
  kind: 'failure',
  title: text.Hdr_NotLinked,
  entry: onlyIf(iads.hasResult, start),
  message: iads.notLinkedText,
  done: [consentText.Btn_Done, start],
});
