/*
 * Lays out the screens on which a card is given days for cash abroad. The overview's entry has the
 * provider ask for the card's use, and the word it answers decides whether the page shows or
 * another opens. The calendar picks both days, looks for a lock and only then sends them, ending
 * on a result page or an error sheet. What the pages show lives in the provider's visit, so those
 * that depend on it are guarded and lead back to the start when it is not there.
 */
import {
  asSheet,
  block,
  button,
  call,
  choice,
  close,
  details,
  enter,
  errorSheet,
  formPage,
  heading,
  leave,
  menuPage,
  onlyIf,
  open,
  page,
  paragraph,
  provider,
  resultPage,
  sheet,
  tagged,
  tell,
  unavailablePage,
  way,
} from '#lumora/builders';
import { calendarText, expiredText, limitText, overviewText as text } from './texts';

const abroad = provider('OverseasUse');
const parent = provider('OverseasParent');
const start = open('lvq-pg-overseasuse-100');

const unanswered = open('lvq-pg-overseasuse-unavailable');

export const overview = menuPage({
  title: text.Hdr_Abroad,
  tag: abroad.getSitecatalystActionForOverseasUse,
  entry: call(abroad.overseasCardActivationCardlisting, {
    shown: enter,
    notice: open('lvq-pg-overseasuse-notice'),
    gone: open('lvq-pg-managecards-cards'),
    'cardactivate-server-error': unanswered,
    error: unanswered,
  }),
  intro: text.Txt_Abroad,
  rows: [
    details(abroad.summary),
    way(limitText.txt_CardActvnOverseas_heading, open('lvq-pg-overseasuse-800'), { icon: 'c-cash' }),
  ],
  footer: [
    text.Btn_Choose,
    tagged(abroad.getFlashOverseasActivationSiteCatalyst, open('lvq-pg-overseasuse-300')),
  ],
});

/**
 * The start is opened here without naming a card; the provider falls back on the one that the
 * visit remembers.
 */
export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

/** For whoever can only look. */
export const notice = page({
  title: text.Hdr_Abroad,
  entry: onlyIf(abroad.isKnown, start),
  blocks: [
    block('v2-image-label-group', { from: parent.getBannerImage }),
    heading(parent.getConsentContent),
    details(abroad.daysAbroad),
    paragraph(parent.getOverseasChildContent, { when: abroad.isOff }),
    paragraph(parent.getOverseasParentHeaderContent, { when: abroad.isOn }),
    paragraph(parent.getOverseasParentfooterConsent, { when: abroad.isOn }),
  ],
});

/**
 * Which success opens depends on the first day that the bank had before the sending: with one it
 * is an update, without one a new schedule.
 */
const schedule = call(abroad.setOverseasDate, {
  'overseas-success': open('lvq-pg-overseasuse-scheduled'),
  'overseas-update-success': open('lvq-pg-overseasuse-updated'),
  expired: open('lvq-pg-overseasuse-900'),
  refused: open('lvq-pg-overseasuse-failed'),
  unknown: start,
});

/**
 * The days can be picked in either order, since a new first day drops a last day that no longer
 * fits. The button has to stay disabled until both are there: the lock check and the sending both
 * need them.
 */
export const calendar = formPage({
  title: calendarText.Hdr_CardActvnOverseas_select_date_range,
  entry: onlyIf(abroad.isKnown, start),
  intro: abroad.getOverseasDatePicker,
  fields: [
    choice(calendarText.Lbl_First, abroad.firstDay, tell(abroad.pickFirstDay)),
    choice(calendarText.Lbl_Last, abroad.lastDay, tell(abroad.pickLastDay)),
  ],
  submit: [
    calendarText.lbl_CardActvnOverseas_set_schedule,
    tagged(
      abroad.getOverseasSetScheduleSiteCatalyst,
      call(abroad.isLockedAbroad, { yes: open('lvq-pg-overseasuse-locked'), no: schedule }),
    ),
    { enabled: abroad.canSchedule },
  ],
});

export const limit = sheet({
  title: limitText.txt_CardActvnOverseas_heading,
  tag: abroad.getSiteCatalystAtmWithdrawalOnLoad,
  blocks: [paragraph(limitText.txt_CardActvnOverseas_content)],
  footer: [button(limitText.lbl_CardActvnOverseas_done, close())],
});

/**
 * The summary shows the days as the bank's reply has left them in the visit, which may differ from
 * those picked.
 */
const done = { details: abroad.summary, done: [text.Btn_Done, leave] } as const;

export const scheduled = resultPage({
  title: text.Hdr_Scheduled,
  entry: onlyIf(abroad.isScheduled, start),
  ...done,
});

export const updated = resultPage({
  title: text.Hdr_Updated,
  entry: onlyIf(abroad.isUpdated, start),
  ...done,
});

/**
 * A sheet, so closing it leads back to the calendar beneath.
 */
export const expired = asSheet(
  resultPage({
    kind: 'failure',
    title: expiredText.Hdr_Expired,
    message: expiredText.txt_CardActvnOverseas_card_expired,
    done: [expiredText.lbl_CardActvnOverseas_card_expired_done, close()],
  }),
);

/**
 * The second button closes the sheet and opens the lock of the same card, where the customer can
 * change what stands in the way.
 */
export const locked = errorSheet({
  title: calendarText.Hdr_Locked,
  message: calendarText.Txt_Locked,
  also: [calendarText.Btn_Allow, close(1, tell(abroad.openLock))],
});

export const failed = errorSheet({ title: calendarText.Hdr_Failed });
