/*
 * Declares the pages and sheets that lead from the answers to a confirmed profile. They hold no
 * state: providers supply the contents and carry out each step, and the name of the outcome picks
 * the next page from the map given with the call. From the summary the way goes to a rating,
 * directly or by way of a warning or the page of needs, then to the rating page, whose button
 * serves both the terms and the confirmation, and at last to the result. Most of them have an
 * entry condition that falls back to the beginning, as they make no sense without the answers or
 * rating gathered before.
 */
import {
  accordion,
  block,
  button,
  call,
  choice,
  close,
  confirmSheet,
  consent,
  details,
  errorSheet,
  heading,
  inherited,
  onlyIf,
  open,
  page,
  paragraph,
  pickerSheet,
  provider,
  resultPage,
  stay,
  tagged,
  tell,
  way,
  ways,
} from '#lumora/builders';
import type { Tap } from '#lumora/providers/calls';
import type { Line } from '#lumora/providers/views';
import { asking, beginning, home, needs as needsPage, onward, terms } from './steps';
import * as tags from './tags';
import {
  buttonText,
  confirmText,
  headerText,
  insufficientText,
  needsErrorText,
  needsText,
  text,
} from './texts';

const questionnaire = provider('IrpKneQuestionnaire');
const judgement = provider('ProfileRating');
const profile = provider('IrpFna');

/**
 * Shared by two refusals: when the answers can't be rated, and when the rating can't be confirmed.
 */
const notSavedSheet = open('lvq-pg-irpkne-not-saved');
/**
 * The outcomes of having the answers rated. The summary, the warning and the page of needs all use
 * this map, so a new outcome needs adding only here.
 */
const judged = { rated: open('lvq-pg-irpkne-rating'), refused: notSavedSheet };

/** Before either profile is confirmed, and where an existing one is looked through. */
export const summary = page({
  titleFrom: questionnaire.getKneLeftPageHeaderData,
  entry: onlyIf(questionnaire.isThrough, beginning),
  onBack: call(questionnaire.leaveSummary, { ...home, unsaved: open('lvq-pg-irpkne-leave') }),
  onShown: call(questionnaire.checkGaps, {
    incomplete: open('lvq-pg-irpkne-incomplete'),
    complete: stay,
  }),
  blocks: [
    paragraph(questionnaire.summaryText),
    accordion({ from: questionnaire.chapters }, ({ head }) => [head('v2-label-icon-group', {})]),
    consent(questionnaire.declaration, tell(questionnaire.disclaimerCheckboxClick)),
  ],
  footer: [
    block('v2-button', {
      from: questionnaire.proceedButton,
      set: { buttonVariation: 'primary-block' },
      on: {
        buttonClicked: tagged(
          questionnaire.tagProceed,
          call(questionnaire.proceed, {
            ...judged,
            ...asking,
            needs: needsPage,
            insufficient: open('lvq-pg-irpkne-insufficient'),
          }),
        ),
      },
    }),
  ],
});

/**
 * Both lists are inherited rather than asked of a provider, so this page has to be shown from a
 * place that supplies "ways" and "lines". A tapped way carries a text that tells edit which
 * section to open.
 */
export const chapter = page({
  blocks: [
    ways(inherited<readonly (Line & Tap<string>)[]>('ways'), call(questionnaire.edit, asking)),
    details(inherited<readonly Line[]>('lines')),
  ],
});

/**
 * Confirming closes the sheet before it leads on, so that it doesn't stay over the next question.
 * The targets include the summary besides the three ways of asking, while cancelling simply leaves
 * him where he was.
 */
export const incomplete = confirmSheet({
  title: text.Hdr_Incomplete,
  entry: onlyIf(questionnaire.isThrough, beginning),
  intro: questionnaire.incompleteText,
  confirm: [buttonText.btn_incomplete_update, close(1, call(questionnaire.fillGaps, onward))],
  cancel: [buttonText.btn_incomplete_cancel, close()],
});

/**
 * Confirming goes straight to the rating and not through proceed again, because proceed is what
 * opens this sheet and could bring him back to it.
 */
export const insufficient = confirmSheet({
  title: text.Hdr_Insufficient,
  tag: tags.insufficient,
  entry: onlyIf(questionnaire.isThrough, beginning),
  intro: insufficientText.Txt_KnEPreconfirm_Text,
  confirm: [insufficientText.Btn_KnEProfileSuccess_Proceed, close(1, call(questionnaire.rate, judged))],
  cancel: [insufficientText.Btn_KnEProfileSuccess_Cancel, close()],
});

/**
 * It depends on there being changes, not on the answers being complete as the other two sheets do.
 * Discarding offers the same three ways home as leaving the summary, but without the unsaved
 * outcome, which would open this sheet again.
 */
export const leaving = confirmSheet({
  title: text.Hdr_Leave,
  entry: onlyIf(questionnaire.isChanged, beginning),
  intro: questionnaire.leaveText,
  confirm: [text.Btn_Leave, close(1, call(questionnaire.discard, home))],
  cancel: [text.Btn_Stay, close()],
});

/** What he wants to protect goes with the risk profile of who holds his investments alone. */
export const needs = page({
  title: needsText.Hdr_Needs,
  entry: onlyIf(questionnaire.hasNeeds, beginning),
  // Not to the question about them, which leads here again.
  onBack: onward.summary,
  blocks: [
    paragraph(needsText.Txt_Needs),
    details(questionnaire.needsLines),
    way(needsText.Btn_Needs, call(questionnaire.changeNeeds, asking)),
    heading(headerText.Txt_Irp_Invest_Main_Header, { when: questionnaire.isCombined }),
    accordion({ from: questionnaire.chapters, when: questionnaire.isCombined }, ({ head }) => [
      head('v2-label-icon-group', {}),
    ]),
  ],
  footer: [
    button(
      needsText.Btn_Next,
      call(questionnaire.updateIrpfna, {
        kept: call(questionnaire.rate, judged),
        refused: open('lvq-pg-irpfna-not-saved'),
        unknown: call(questionnaire.askForNeeds, { known: stay }),
      }),
    ),
  ],
});

/**
 * Its button only closes it, leaving him on the page of needs, where he can press the button
 * again. No rating has been asked for by then, since that follows only once the needs are kept.
 */
export const needsNotSaved = errorSheet({
  title: needsErrorText.Err_header,
  message: needsErrorText.Err_content,
  done: [needsErrorText.Err_Close, close()],
});

/** First what follows from his answers, then what he agrees to with it. */
export const rating = page({
  titleFrom: judgement.ratingTitle,
  entry: onlyIf(judgement.hasRating, beginning),
  blocks: [
    details(profile.whose),
    paragraph(judgement.ratingText),
    details(judgement.warnings),
    choice(text.Lbl_Rating, judgement.ratingTile, open('lvq-pg-irpkne-lower-rating'), {
      when: judgement.hasRatings,
    }),
    terms,
    consent(judgement.terms, tell(judgement.TnCSubmitClicked)),
  ],
  footer: [
    block('v2-button', {
      from: judgement.ratingButton,
      set: { buttonVariation: 'primary-block' },
      on: {
        buttonClicked: call(judgement.confirmRating, {
          terms: stay,
          done: open('lvq-pg-irpkne-done'),
          refused: notSavedSheet,
          unknown: beginning,
          unknownKnowledge: open('lvq-pg-irpkne-knowledge'),
        }),
      },
    }),
  ],
});

/**
 * A pick is handed to the provider first, and then the sheet closes onto the rating page. Nothing
 * is confirmed by it: that takes the button on that page.
 */
export const lowerRating = pickerSheet({
  title: text.Hdr_LowerRating,
  tag: tags.lowerRating,
  entry: onlyIf(judgement.hasRating, beginning),
  intro: text.Txt_LowerRating,
  options: judgement.ratings,
  onPick: tell(judgement.chooseRating, { then: close() }),
});

/**
 * Sets no closing button of its own, unlike the sheet for needs.
 */
export const notSaved = errorSheet({ title: text.Hdr_NotSaved, message: text.Txt_NotSaved });

/**
 * Opening and closing the answers both report to the same method, so the provider hears of either
 * change. Finishing has two targets only, the profile or the way out; the list of several
 * relationships isn't among them, so finish must not name it as an outcome.
 */
export const done = resultPage({
  title: confirmText.kneText,
  tag: judgement.tagDone,
  entry: onlyIf(judgement.isDone, beginning),
  message: judgement.doneText,
  details: profile.whose,
  blocks: [
    accordion(
      {
        from: judgement.confirmedAnswers,
        cssClass: 'lumora-mt-5',
        onExpand: tell(judgement.fold),
        onCollapse: tell(judgement.fold),
      },
      ({ head }) => [head('v2-label-icon-group', {})],
    ),
  ],
  done: [confirmText.done_text, call(judgement.finish, { profile: home.profile, one: home.one })],
  also: [confirmText.investor_text, tell(profile.openProfessional)],
});
