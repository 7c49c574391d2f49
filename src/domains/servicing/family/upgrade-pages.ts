/*
 * Lays out the screens of an upgrade and wires them to the ParentalConsent provider. The
 * provider's calls answer with outcome names, and the map beside each call turns a name into the
 * next screen. On entry the customer either stays on the upgrade page or is led to the status or
 * the unavailable page; confirming leads on to a screen for success or refusal.
 */
import {
  block,
  call,
  consent,
  enter,
  errorSheet,
  heading,
  leave,
  note,
  onlyIf,
  open,
  page,
  paragraph,
  provider,
  resultPage,
  reviewPage,
  section,
  tagged,
  tell,
  unavailablePage,
  way,
} from '#lumora/builders';
import { upgradeClick, upgradedClick } from './tags';
import { upgradedText, upgradeText as text } from './texts';

const parental = provider('ParentalConsent');
/**
 * Shared by the unknown outcome of an upgrade, the unavailable page and the guard of the upgraded
 * page, so that all three begin again at one place.
 */
const start = open('lvq-pg-parentalcontrol-200');

/** For whoever is 18. */
export const upgrade = reviewPage({
  title: text.txt_ParentalControlHeader,
  entry: call(parental.parentalConsentHeader, {
    upgrade: enter,
    status: open('lvq-pg-parentalcontrol-status'),
    error: open('lvq-pg-parentalcontrol-unavailable'),
  }),
  blocks: [
    block('v2-image-label-group', { from: parental.getBannerImage }),
    heading(text.Hdr_Congrats),
    paragraph(text.txt_CongratsMsg),
    section({}, [
      way(text.Lbl_Link, tell(parental.openExternalLink), { icon: 'c-external' }),
      way(text.Lbl_Terms, tell(parental.openTerms), { icon: 'c-document' }),
    ]),
    note(text.Txt_TermsFirst),
    consent(parental.consent, tell(parental.agree)),
  ],
  confirm: [
    text.Btn_Upgrade,
    tagged(
      upgradeClick,
      call(parental.upgrade, {
        upgraded: open('lvq-pg-parentalcontrol-210'),
        refused: open('lvq-pg-parentalcontrol-failed'),
        unknown: start,
      }),
    ),
    { enabled: parental.canUpgrade },
  ],
});

export const unavailable = unavailablePage({
  title: text.Hdr_Unavailable,
  start,
});

/** For all others. No way leads back to an upgrade that has gone through without a word. */
export const status = page({
  title: text.txt_ParentalControlHeader,
  onBack: leave,
  blocks: [paragraph(parental.statusWords)],
});

export const failed = errorSheet({ title: text.Hdr_Failed });

const finish = tagged(upgradedClick, leave);

/**
 * Without a finished upgrade the guard leads to start, so no success is shown that hasn't
 * happened. Both buttons report the same click and leave; they differ in words, look and the
 * condition under which they show.
 */
export const upgraded = resultPage({
  title: upgradedText.Hdr_Upgraded,
  entry: onlyIf(parental.isUpgraded, start),
  message: upgradedText.Txt_Upgraded,
  done: [upgradedText['txt_backtoSecurity&App'], finish, { when: parental.isFromSettings }],
  also: [upgradedText.txt_backtoDashboard, finish, { when: parental.isFromElsewhere, look: 'primary' }],
});
