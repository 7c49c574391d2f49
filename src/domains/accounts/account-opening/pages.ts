/*
 * Describes the way from the start through the questions, with the sheets that open over them and
 * the pages on which it ends or fails. The start's entry call decides whether somebody begins anew
 * or goes on with an application. From there the questions page sends taps and answers to the
 * ChatAccountOpening provider, whose answer picks the next page. Several pages and sheets ask on
 * entry for the state they show and lead to the start without it.
 */
import {
  asSheet,
  block,
  call,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  faqPage,
  fixed,
  headline,
  into,
  leave,
  menuPage,
  note,
  onlyIf,
  open,
  page,
  paragraph,
  provider,
  replace,
  resultPage,
  sheet,
  stay,
  tagged,
  tell,
  toScreen,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { standings } from './standings';
import { helpText, questionsText, startText } from './texts';

const opening = provider('ChatAccountOpening');
const beginning = open('lvq-pg-opening-start');
const asks = open('lvq-pg-opening-questions');
/**
 * Used on entering the start and on trying again, so a failed look-up ends on the same pages both
 * times.
 */
const notLookedUp = { gone: open('lvq-pg-opening-gone'), refused: open('lvq-pg-opening-unavailable') };
const notSavedYet = open('lvq-pg-opening-not-saved');

/**
 * A signed-on customer goes to the dashboard, a visitor without an application stays here, and one
 * who brings his goes where it stands.
 */
export const start = menuPage({
  title: startText.Hdr_Start,
  entry: call(opening.applicationInitialization, {
    ...standings,
    new: enter,
    signedOn: toScreen('DASHBOARD'),
    ...notLookedUp,
  }),
  rows: [
    headline('c-people', startText.Txt_Start, startText.Txt_StartNote),
    details(
      fixed([
        { title: startText.Lbl_Need_1, imageIcon: 'c-tick' },
        { title: startText.Lbl_Need_2, imageIcon: 'c-tick' },
        { title: startText.Lbl_Need_3, imageIcon: 'c-tick' },
      ]),
    ),
    way(startText.Btn_Continue, tell(opening.resumeAnother), {
      icon: 'c-edit',
      note: startText.Txt_Continue,
      when: opening.canResume,
    }),
  ],
  footer: [startText.Btn_Begin, call(opening.chooseProduct, { asks })],
});

/**
 * Trying again repeats the look-up, which needs the ids kept under begun; hence the entry
 * condition.
 */
export const unavailable = unavailablePage({
  title: startText.Hdr_NotOpen,
  entry: onlyIf(opening.hasBegun, beginning),
  start: call(opening.lookAgain, { ...standings, ...notLookedUp }),
});

/**
 * Another look-up would find no open application again, so the button leads to the start.
 */
export const gone = unavailablePage({
  title: startText.Hdr_NotOpen,
  start: beginning,
  message: startText.Txt_NotOpen,
});

/**
 * One page serves the whole conversation: title, tag and steps are read from the provider. A
 * tapped answer and an address take the same way through applyAnswer, which either notes them or
 * opens the guard sheet first. Wrong entries keep the visitor here.
 */
export const questions = page({
  titleFrom: opening.pageTitle,
  secured: true,
  tag: opening.pageTag,
  entry: onlyIf(opening.isAsking, beginning),
  action: { icon: 'c-question', label: questionsText.Lbl_Help, onTap: open('lvq-pg-opening-help') },
  onBack: call(opening.goBack, { asks, begun: beginning, leaving: open('lvq-pg-opening-leave') }),
  blocks: [
    block('v2-step-wizard', {
      from: into('options', opening.conversation),
      on: {
        iconClicked: call(opening.applyAnswer, { guarded: open('lvq-pg-opening-guard'), noted: stay }),
        addressEventclick: call(opening.applyAnswer, { guarded: open('lvq-pg-opening-guard'), noted: stay }),
        getInfo: tell(opening.explain, { then: open('lvq-pg-opening-explained') }),
        submitData: call(opening.next, { ...standings, wrong: stay, refused: notSavedYet }),
      },
    }),
  ],
});

/**
 * Shared by the button and the way back. The sheet's onClosed declines without closing, because
 * the sheet is gone by then.
 */
const decline = tell(opening.conditionsDeclined, { then: close() });

/**
 * The answer that opened this sheet counts only once it is accepted. Accepting may also end the
 * application, and a refusal by the bank puts the error sheet in place of this one.
 */
export const guard = sheet({
  titleFrom: opening.guardTitle,
  entry: onlyIf(opening.isGuarded, beginning),
  blocks: [
    block('v2-image-label-group', {
      from: opening.guardPicture,
      set: { direction: 'column', imgVariation: 'large' },
    }),
    paragraph(opening.guardText),
  ],
  footer: [
    block('v2-button', {
      from: opening.acceptButton,
      on: {
        buttonClicked: tagged(
          opening.tagAccepted,
          call(opening.conditionsAccepted, {
            noted: close(),
            ended: open('lvq-pg-opening-ended'),
            refused: replace('lvq-pg-opening-not-saved'),
          }),
        ),
      },
    }),
    block('v2-button', {
      from: opening.declineButton,
      on: { buttonClicked: tagged(opening.tagDeclined, decline) },
    }),
  ],
  onBack: decline,
  onClosed: tell(opening.conditionsDeclined),
});

export const explained = sheet({
  titleFrom: opening.explainedTitle,
  entry: onlyIf(opening.isExplained, beginning),
  blocks: [paragraph(opening.explanation)],
});

/**
 * Opened from the questions and from the user name form, and made a sheet so that it lies over
 * either.
 */
export const help = asSheet(
  faqPage({
    title: helpText.Hdr_Help,
    questions: opening.getFAQs,
    blocks: [ways(opening.getChatContent, tell(opening.openChat)), note(opening.chatHours)],
  }),
);

export const leaving = confirmSheet({
  title: questionsText.Hdr_Leave,
  entry: onlyIf(opening.hasAnswered, beginning),
  intro: opening.leavingText,
  confirm: [questionsText.Btn_Leave, close(1, leave)],
  cancel: [questionsText.Btn_Stay, close()],
});

export const ended = resultPage({
  kind: 'nothing',
  title: questionsText.Hdr_Ended,
  message: questionsText.Txt_Ended,
  done: [questionsText.Btn_Close, leave],
});

export const notSaved = errorSheet({
  title: questionsText.Hdr_NotSaved,
  message: questionsText.Txt_NotSaved,
});
