/*
 * Declares the settings page for paying with points and the sheets around it. Switching on leads
 * through limit, period and confirmation, with the picks kept in the `RewardsApwp` provider;
 * switching off leads to a sheet of its own. Most sheets check on entry that the provider holds
 * what they need, and otherwise go back to the settings.
 */
import {
  block,
  call,
  choice,
  close,
  confirmSheet,
  enter,
  errorSheet,
  menuPage,
  onlyIf,
  open,
  page,
  paragraph,
  pickerSheet,
  provider,
  replace,
  section,
  tagged,
  tell,
  unavailablePage,
  way,
} from '#lumora/builders';
import { alwaysPayText as text, endText, pointsText } from './texts';

const apwp = provider('RewardsApwp');
const rewards = provider('RewardsCurrency');
/**
 * Shared way back to the settings, used by failed entry checks, card picks and unknown outcomes.
 */
const start = open('lvq-pg-apwp-settings');

/** For any page whose entry has called `getSettings`. */
export const alwaysPaySwitch = block('v2-label-icon-group', {
  from: apwp.alwaysPaySwitch,
  set: {
    title: text.Hdr_AlwaysPay,
    imageIcon: 'c-refresh',
    imageColor: 'tap',
    isSwitch: true,
    variation: 'divider',
  },
  on: {
    switchToggle: call(apwp.toggleSelected, {
      toggleOn: open('lvq-pg-apwp-limits'),
      noop: open('lvq-pg-apwp-end'),
    }),
  },
});

/**
 * The entry settles the card first and only then asks for its settings; the page itself is entered
 * only when these are known. Each other answer opens a page that explains it.
 */
export const settings = menuPage({
  title: text.Hdr_AlwaysPay,
  entry: call(rewards.takeCardThatPays, {
    chosen: call(apwp.getSettings, { known: enter, error: open('lvq-pg-apwp-unavailable') }),
    notThisCard: open('lvq-pg-apwp-not-this-card'),
    noCard: open('lvq-pg-rewards-no-card'),
    error: open('lvq-pg-apwp-unavailable'),
  }),
  intro: text.Txt_AlwaysPay,
  rows: [
    choice(text.Lbl_Card, apwp.cardField, open('lvq-pg-apwp-cards')),
    section({}, [
      alwaysPaySwitch,
      way(text.Btn_Terms, tagged(apwp.getAPWPTnCActionSiteCatalyst, open('lvq-pg-apwp-terms')), {
        icon: 'c-document',
        when: apwp.hasTerms,
      }),
    ]),
  ],
});

/**
 * After a pick the settings are opened again, so that their entry runs for the new card.
 */
export const cards = pickerSheet({
  title: pointsText.Hdr_Cards,
  entry: onlyIf(apwp.isKnown, start),
  options: rewards.cardOptions,
  onPick: tell(rewards.chooseCard, { then: start }),
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

export const notThisCard = unavailablePage({
  title: text.Hdr_NotThisCard,
  also: [pointsText.Btn_OtherCard, start],
});

export const limits = pickerSheet({
  title: text.Hdr_Limits,
  entry: onlyIf(apwp.isKnown, start),
  intro: text.Txt_Limits,
  options: apwp.amountLimits,
  noResult: text.Txt_NoTerms,
  onPick: tell(apwp.setAmountLimit, { then: open('lvq-pg-apwp-periods') }),
});

/**
 * Asks for a limit, not just for known settings, because the period is the step after it.
 */
export const periods = pickerSheet({
  title: text.Hdr_Periods,
  entry: onlyIf(apwp.hasLimit, start),
  options: apwp.periods,
  noResult: text.Txt_NoTerms,
  onPick: tell(apwp.setPeriod, { then: open('lvq-pg-apwp-confirm') }),
});

/**
 * Used for switching on and off alike. A refusal replaces the confirming sheet with the failure,
 * and an unknown outcome goes back to the settings, whose entry asks for the current state.
 */
const outcomes = { changed: close('all'), refused: replace('lvq-pg-apwp-failed'), unknown: start };

/**
 * Both picks come before this step, so its entry asks `isWhole`, and someone arriving without them
 * is sent to the settings.
 */
export const confirm = confirmSheet({
  title: text.Hdr_Confirm,
  entry: onlyIf(apwp.isWhole, start),
  details: apwp.summary,
  note: text.Txt_Confirm,
  confirm: [text.Btn_Confirm, call(apwp.enrol, outcomes)],
});

export const end = confirmSheet({
  title: text.Hdr_End,
  entry: onlyIf(apwp.isKnown, start),
  intro: text.Txt_End,
  confirm: [endText.continue, call(apwp.deEnrol, outcomes)],
  cancel: [endText.cancel, close()],
});

export const failed = errorSheet({ title: text.Hdr_Failed });

export const terms = page({
  title: text.Btn_Terms,
  blocks: [paragraph(text.Txt_Terms1), paragraph(text.Txt_Terms2), paragraph(text.Txt_Terms3)],
});
