/*
 * Declares the screens from the choice of a card to the review of the details, tying texts and
 * provider members to page builders. A provider method returns an outcome such as 'benefits' or
 * 'few', and the map beside the call says which page that opens. Pages that show or ask for
 * details have a condition on entry and otherwise lead to the list of cards, because they need
 * what earlier steps put on the road.
 */
import { unlessLocked } from '#domains/cards/locked-card/public';
import {
  back,
  block,
  button,
  call,
  close,
  confirmSheet,
  enter,
  formPage,
  leave,
  menuPage,
  note,
  onlyIf,
  open,
  details,
  pickerSheet,
  provider,
  replace,
  resultPage,
  section,
  tell,
  ways,
} from '#lumora/builders';
import { stage, view } from './tags';
import { formText as text } from './texts';

const aos = provider('AddOnCard');
const start = open('lvq-pg-addoncard-cards');
/**
 * Shared by begin and choose: both can end in takeUp, whose two outcomes are these keys.
 */
const onwards = {
  benefits: open('lvq-pg-addoncard-benefits'),
  docupload: open('lvq-pg-addoncard-documents'),
};

/**
 * The list is for the outcome 'several'. A single card, or one named on the way in, goes straight
 * on.
 */
export const cards = menuPage({
  title: text.Hdr_Card,
  tag: view('Cards'),
  entry: call(aos.begin, {
    ...onwards,
    several: enter,
    none: open('lvq-pg-addoncard-none'),
  }),
  onBack: leave,
  intro: aos.cardsIntro,
  rows: [section({}, [ways(aos.cardRows, call(aos.choose, onwards))])],
});

export const none = resultPage({
  kind: 'nothing',
  title: text.Hdr_None,
  message: text.Txt_None,
  entry: unlessLocked,
  done: [text.Btn_Done, leave],
});

export const benefits = menuPage({
  title: text.Hdr_Card,
  tag: stage('Benefits', 'start'),
  entry: onlyIf(aos.hasForm, start),
  rows: [
    block('v2-headline', {
      from: aos.introduction,
      set: { icon: 'c-people', a11yUIUXAria: { title: { role: 'heading', ariaLevel: 2 } } },
    }),
    section({}, [details(aos.getAOSProductBenefits)]),
    note(aos.getAOSThingsSegment),
  ],
  footer: [text.Btn_Begin, open('lvq-pg-addoncard-person')],
});

/** What a page asks follows from what was said on it so far. */
const fields = (toggles: typeof aos.personToggles, inputs: typeof aos.personInputs) => [
  block('v2-chips', {
    from: toggles,
    set: { isChoiceChip: true, variation: 'large-grey-fullwidth' },
    on: { selectionUpdated: tell(aos.setChipsDataAction, { kv: true }) },
  }),
  block('v2-input', {
    from: inputs,
    on: {
      valueChanged: tell(aos.enter, { kv: true }),
      focusOut: tell(aos.leaveField, { kv: true }),
      labelClicked: call(
        aos.showOptions,
        { few: open('lvq-pg-addoncard-options'), many: open('lvq-pg-addoncard-many-options') },
        { kv: true },
      ),
    },
  }),
];

/**
 * Going back asks first when something was entered or a correction is under way; an empty form
 * just closes.
 */
export const person = formPage({
  title: text.Hdr_Person,
  tag: view('Personal Details'),
  entry: onlyIf(aos.hasForm, start),
  onBack: call(aos.leaveForm, { empty: back, filled: open('lvq-pg-addoncard-leave') }),
  fields: fields(aos.personToggles, aos.personInputs),
  submit: [text.Btn_Next, open('lvq-pg-addoncard-card'), { enabled: aos.hasPerson }],
});

/**
 * Entry needs the same condition that enables the button leading here, so a direct way in can't
 * skip the person.
 */
export const card = formPage({
  title: text.Hdr_Details,
  tag: view('Card Details'),
  entry: onlyIf(aos.hasPerson, start),
  fields: [
    ...fields(aos.cardToggles, aos.cardInputs),
    button(text.Btn_Emboss, open('lvq-pg-addoncard-emboss'), { look: 'link', when: aos.canEditName }),
  ],
  submit: [text.Btn_Review, open('lvq-pg-addoncard-review'), { enabled: aos.canReview }],
});

/**
 * One definition for both sheets. showOptions picks between them by the number of options, and a
 * pick stores the value before the sheet closes.
 */
const picker = {
  titleFrom: aos.optionsTitle,
  entry: onlyIf(aos.isChoosing, start),
  options: aos.options,
  onPick: tell(aos.setDropdownData, { then: close() }),
};
export const options = pickerSheet(picker);
export const manyOptions = pickerSheet({ ...picker, search: { label: text.Lbl_Search } });

/**
 * Confirming copies the suggested name into the values, after which the field on the card page can
 * be edited.
 */
export const embossName = confirmSheet({
  title: text.Hdr_Emboss,
  entry: onlyIf(aos.hasPerson, start),
  intro: text.Txt_Emboss,
  confirm: [text.Btn_Change, tell(aos.embossNameEdit, { then: close() })],
});

/**
 * After 'unknown' the way leads to the start, where begin loads the pending applications again: if
 * the request did arrive, the card shows it as begun.
 */
export const review = confirmSheet({
  title: text.Hdr_Review,
  tag: view('Review'),
  entry: onlyIf(aos.canReview, start),
  details: aos.summary,
  note: text.Txt_Review,
  confirm: [
    text.Btn_Confirm,
    call(aos.navigateAosDocUpload, {
      docupload: open('lvq-pg-addoncard-documents'),
      refused: replace('lvq-pg-addoncard-refused'),
      unknown: start,
    }),
  ],
});
