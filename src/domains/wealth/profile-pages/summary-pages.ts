import {
  accordion,
  block,
  call,
  choice,
  close,
  confirmSheet,
  consent,
  details,
  errorSheet,
  inherited,
  onlyIf,
  open,
  page,
  paragraph,
  pickerSheet,
  provider,
  resultPage,
  reviewPage,
  stay,
  tagged,
  tell,
  ways,
} from '#lumora/builders';
import type { Tap } from '#lumora/providers/calls';
import type { Line } from '#lumora/providers/views';
import { asking, beginning, home, onward, terms } from './steps';
import * as tags from './tags';
import { text } from './texts';

const questionnaire = provider('IrpKneQuestionnaire');

const notSavedSheet = open('lvq-pg-irpkne-not-saved');
const confirmed = { done: open('lvq-pg-irpkne-done'), refused: notSavedSheet };

/** Before either profile is confirmed, and where an existing one is looked through. */
export const summary = page({
  title: text.Hdr_Summary,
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
            ...confirmed,
            rated: open('lvq-pg-irpkne-rating'),
            insufficient: open('lvq-pg-irpkne-insufficient'),
            unknown: open('lvq-pg-irpkne-knowledge'),
          }),
        ),
      },
    }),
  ],
});

export const chapter = page({
  blocks: [
    ways(inherited<readonly (Line & Tap<string>)[]>('ways'), call(questionnaire.edit, asking)),
    details(inherited<readonly Line[]>('lines')),
  ],
});

export const incomplete = confirmSheet({
  title: text.Hdr_Incomplete,
  entry: onlyIf(questionnaire.isThrough, beginning),
  intro: questionnaire.incompleteText,
  confirm: [text.btn_incomplete_update, close(1, call(questionnaire.fillGaps, onward))],
  cancel: [text.btn_incomplete_cancel, close()],
});

export const insufficient = confirmSheet({
  title: text.Hdr_Insufficient,
  tag: tags.insufficient,
  entry: onlyIf(questionnaire.isThrough, beginning),
  intro: text.Txt_KnEPreconfirm_Text,
  confirm: [
    text.Btn_KnEProfileSuccess_Proceed,
    close(
      1,
      call(questionnaire.confirmKnowledge, { ...confirmed, unknown: open('lvq-pg-irpkne-knowledge') }),
    ),
  ],
  cancel: [text.Btn_KnEProfileSuccess_Cancel, close()],
});

export const leaving = confirmSheet({
  title: text.Hdr_Leave,
  entry: onlyIf(questionnaire.isChanged, beginning),
  intro: text.Txt_Leave,
  confirm: [text.Btn_Leave, close(1, call(questionnaire.discard, home))],
  cancel: [text.Btn_Stay, close()],
});

export const rating = reviewPage({
  title: text.Hdr_Rating,
  entry: onlyIf(questionnaire.hasRating, beginning),
  intro: questionnaire.ratingText,
  details: questionnaire.warnings,
  blocks: [
    choice(text.Lbl_Rating, questionnaire.ratingTile, open('lvq-pg-irpkne-lower-rating')),
    terms,
    consent(questionnaire.terms, tell(questionnaire.TnCSubmitClicked)),
  ],
  confirm: [
    text.Btn_Confirm,
    call(questionnaire.confirmRating, { ...confirmed, unknown: beginning }),
    { enabled: questionnaire.hasAgreed },
  ],
});

export const lowerRating = pickerSheet({
  title: text.Hdr_LowerRating,
  tag: tags.lowerRating,
  entry: onlyIf(questionnaire.hasRating, beginning),
  intro: text.Txt_LowerRating,
  options: questionnaire.ratings,
  onPick: tell(questionnaire.chooseRating, { then: close() }),
});

export const notSaved = errorSheet({ title: text.Hdr_NotSaved, message: text.Txt_NotSaved });

export const done = resultPage({
  title: text.Hdr_Done,
  tag: questionnaire.tagDone,
  entry: onlyIf(questionnaire.isDone, beginning),
  message: questionnaire.doneText,
  blocks: [
    accordion({ from: questionnaire.confirmedAnswers, cssClass: 'lumora-mt-5' }, ({ head }) => [
      head('v2-label-icon-group', {}),
    ]),
  ],
  done: [text.Btn_Done, call(questionnaire.finish, { profile: home.profile, one: home.one })],
});
