/*
 * Describes the pages on which a customer locks a debit card for use abroad, changes the days or
 * allows that use again. The settings page is the centre: its entry call shows the card, has the
 * customer choose one, or leads to a page that says why neither is possible. Its blocks follow the
 * provider's state and show either a form for the days or the lock as it stands. The buttons that
 * reach the bank share one table of outcomes, and the success sheets fall back on the settings
 * page when no matching change was made.
 */
import {
  asSheet,
  back,
  block,
  button,
  call,
  chips,
  choice,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  into,
  menuPage,
  onlyIf,
  open,
  page,
  paragraph,
  provider,
  resultPage,
  section,
  subline,
  tagged,
  tell,
  toLegacy,
  unavailablePage,
  ways,
} from '#lumora/builders';
import { a11yHidden } from '#lumora/providers/a11y';
import { overseasDoneText as doneText, overseasPinText as pinText, overseasText as text } from '../texts';

const overseas = provider('OverseasLock');
const start = open('lvq-pg-cardcontrols-overseas');

/**
 * For 'unknown' there is no sheet: the settings page opens anew and its entry call asks the bank
 * for the lock, so the customer sees what has come of the change.
 */
const outcomes = {
  locked: open('lvq-pg-cardcontrols-overseas-locked'),
  allowed: open('lvq-pg-cardcontrols-overseas-allowed'),
  createPin: open('lvq-pg-cardcontrols-overseas-pin'),
  refused: open('lvq-pg-cardcontrols-overseas-failed'),
  unknown: start,
};

/**
 * The form and the view of the lock exclude each other, as isLocked is the opposite of isChoosing.
 * The choice of a first day stands here twice, but at most one shows: isWithoutEnd needs the tab
 * by time, isByDate the other. The update button sends nothing; it reopens the form, and the lock
 * button then sends the new days.
 */
export const settings = page({
  title: text.Hdr_Overseas,
  entry: call(overseas.checkDebitLockOverseasLinkout, {
    overseasSingleLinkout: enter,
    selectDebitCard: open('lvq-pg-cardcontrols-overseas-cards'),
    overseasNoDebitLinkout: open('lvq-pg-cardcontrols-overseas-no-card'),
    error: open('lvq-pg-cardcontrols-overseas-unavailable'),
  }),
  blocks: [
    paragraph(text.Txt_Overseas),
    section({}, [
      block('v2-label-icon-group', { from: overseas.card, set: { imageIcon: 'c-card', imageColor: 'tap' } }),
      details(overseas.daysLocked),
    ]),
    chips(text.Lbl_How, overseas.tabs, tell(overseas.updateSelectedTab), { when: overseas.isChoosing }),
    block('v2-option-picker', {
      from: into('options', overseas.periodOptions),
      when: overseas.isByTime,
      on: { itemClicked: tell(overseas.choosePeriod) },
    }),
    choice(text.Lbl_CardOverseasActivation_SelectDate, overseas.firstDay, tell(overseas.pickFirstDay), {
      when: overseas.isWithoutEnd,
    }),
    paragraph(text.Lbl_LockCardOverseasUseActivation_SelectaPeriod, { when: overseas.isByDate }),
    choice(text.Lbl_First, overseas.firstDay, tell(overseas.pickFirstDay), { when: overseas.isByDate }),
    choice(text.Lbl_Last, overseas.lastDay, tell(overseas.pickLastDay), { when: overseas.isByDate }),
  ],
  footer: [
    button(
      text.Btn_Lock,
      tagged(overseas.getOverseaSetDateSiteCatalyst, call(overseas.lockOverseasUsageByDate, outcomes)),
      { when: overseas.isChoosing, enabled: overseas.canLock },
    ),
    button(
      text.Btn_Allow,
      tagged(overseas.getSitecatalystForOverseaUsage, call(overseas.allowOverseasUsage, outcomes)),
      { when: overseas.isLocked },
    ),
    button(text.Btn_Update, tagged(overseas.getSitecatalystForUpdateBtn, tell(overseas.changeDays)), {
      when: overseas.isLocked,
      look: 'secondary',
    }),
  ],
});

/**
 * The chosen row's card id travels with 'chosen' to the settings page, whose entry call then finds
 * that card among several.
 */
export const cards = menuPage({
  title: text.Hdr_Cards,
  intro: text.Txt_Cards,
  rows: [ways(overseas.cardRows, call(overseas.choose, { chosen: start }))],
});

export const noCard = resultPage({
  kind: 'failure',
  title: text.Err_DebitCardOverseasErrHeader,
  message: text.Err_NoDebitCardFound,
  done: [doneText.Btn_CardOverseasActivation_Done, back],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start, leave: back });

/**
 * `as const` keeps this a fixed pair of text and action; a plain array would lose which comes
 * first.
 */
const done = [doneText.Btn_CardOverseasActivation_Done, close()] as const;

export const locked = asSheet(
  resultPage({
    title: text.Hdr_Locked,
    entry: onlyIf(overseas.isDoneLocking, start),
    details: overseas.summary,
    done,
  }),
);

/**
 * Reached when the provider finds no legacy pages. It mentions the PIN without a button, because
 * the button on the other sheet opens a legacy page.
 */
export const allowed = asSheet(
  resultPage({
    title: text.Hdr_Allowed,
    entry: onlyIf(overseas.isDoneAllowing, start),
    message: pinText.Lbl_CardOverseasActivation_CreateAtmPIN_Desc,
    details: overseas.summary,
    done,
  }),
);

/** Where the customer can choose a PIN, too. */
export const allowedWithPin = confirmSheet({
  title: text.Hdr_Allowed,
  header: { hideBSHeader: true },
  entry: onlyIf(overseas.isDoneAllowing, start),
  blocks: [
    // The header says the title to screen readers.
    block('v2-headline', {
      set: { icon: 'c-tick', tone: 'positive', title: text.Hdr_Allowed, a11yAria: a11yHidden },
    }),
    subline(pinText.Lbl_CardOverseasActivation_CreateAtmPIN_Desc),
    details(overseas.summary, { cssClass: 'lumora-mt-5' }),
  ],
  confirm: [
    pinText.Txt_CardOverseasActivation_Btn_CreateAtmPIN,
    toLegacy('ResetAtmPin', overseas.cardToServe),
  ],
  cancel: [pinText.Txt_CardOverseasActivation_Btn_Skip, close()],
});

export const failed = errorSheet({ title: text.Lbl_CardOverseasActivation_Error_Title, done });
