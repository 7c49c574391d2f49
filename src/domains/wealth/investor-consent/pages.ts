/*
 * Describes the consent screens as data, by joining texts with methods of one provider. What
 * findConsents answers leads on from the list of markets, and what confirm answers leads on from
 * the choice to a result or an error sheet. The screens pass nothing to each other: the chosen
 * consent, the answer and the submission stay in the provider. Screens that need these have an
 * entry condition, with the list of markets as the place to go otherwise.
 */
import {
  call,
  chips,
  enter,
  errorSheet,
  formPage,
  leave,
  menuPage,
  onlyIf,
  open,
  paragraph,
  provider,
  resultPage,
  tagged,
  tell,
  unavailablePage,
  ways,
} from '#lumora/builders';
import { orderText, text } from './texts';

const consent = provider('InvestorConsent');
const start = open('lvq-pg-investorconsent-markets');
const decide = open('lvq-pg-investorconsent-choice');

/**
 * A link that names a known market is answered with "asked" and skips this list. Otherwise a tap
 * on a row calls choose before the choice opens, because that page takes its heading and options
 * from the consent stored there.
 */
export const markets = menuPage({
  title: text.Hdr_Markets,
  entry: call(consent.findConsents, {
    found: enter,
    asked: decide,
    none: open('lvq-pg-investorconsent-none'),
    error: open('lvq-pg-investorconsent-unavailable'),
  }),
  onBack: leave,
  intro: text.Txt_Markets,
  rows: [ways(consent.marketRows, tell(consent.choose, { then: decide }))],
});

/**
 * The provider answers "error" when loading fails and the link names no known market. With a known
 * market it answers "asked" even then.
 */
export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

/**
 * Here the bank did reply, but no consent was left once unknown markets were dropped.
 */
export const none = unavailablePage({ title: text.Hdr_None, message: text.Txt_None });

/**
 * Confirming is possible only when the answer differs from the recorded one: after an earlier yes,
 * "Agree" leaves the button off and "Disagree" turns it on. Without a record either answer will
 * do, and the button for later shows as well. Each key that confirm can return needs its own line
 * under submit.
 */
export const choice = formPage({
  titleFrom: consent.heading,
  tag: consent.getLandingScreenSitecatalyst,
  entry: onlyIf(consent.hasConsent, start),
  fields: [
    paragraph(consent.about),
    chips(text.Lbl_Choice, consent.options, tell(consent.optionTicked)),
    paragraph(consent.disagreeTip),
  ],
  submit: [
    text.Btn_Confirm,
    call(consent.confirm, {
      CNConsentUpdateProceed: open('CNConsentUpdateProceed'),
      CNConsentUpdateProceedView: open('CNConsentUpdateProceedView'),
      CNConsentUpdateError: open('CNConsentUpdateError'),
      CNConsentUpdateErrorView: open('CNConsentUpdateErrorView'),
      HKConsentUpdateProceed: open('HKConsentUpdateProceed'),
      HKConsentUpdateProceedView: open('HKConsentUpdateProceedView'),
      HKConsentUpdateError: open('HKConsentUpdateError'),
      HKConsentUpdateErrorView: open('HKConsentUpdateErrorView'),
      identified: open('lvq-pg-tradenow-identified'),
      unknown: start,
    }),
    { enabled: consent.isChanged },
  ],
  cancel: [text.Btn_Later, tagged(consent.doItLaterSC, leave), { when: consent.isUndecided }],
});

/**
 * The tag reads the error code, which confirm stores before it returns the key that opens this
 * sheet.
 */
export const failed = errorSheet({
  title: text.Hdr_Failed,
  tag: consent.errorScreenSC,
  message: text.Txt_Failed,
});

/**
 * Needs a finished submission, as the message speaks of an answer already kept. That message
 * follows the answer that was sent, since confirm puts it back after the bank's reply.
 */
export const kept = resultPage({
  title: text.Hdr_Kept,
  tag: consent.successScreenSC,
  entry: onlyIf(consent.isKept, start),
  message: consent.outcome,
  done: [text.Btn_Done, leave],
});

/** He has agreed because an order needs it, and goes on with that. */
export const identified = resultPage({
  title: orderText.Txt_TradeNow_BCANConsent_Title,
  tag: consent.successScreenSC,
  entry: onlyIf(consent.isKept, start),
  message: consent.getConsentSuccessData,
  note: consent.disclaimer,
  done: [orderText.Btn_TradeNow_BCANConsent_Done, leave],
});
