/*
 * Lays out the pages on the way to the summary: start, questions, the picker for long lists, the
 * entries of a section and the sheet for one entry. Content and actions come from the provider,
 * and the word that an action returns, such as 'asks', 'lists' or 'through', picks the way from
 * the map given to `call`. Pages that need an edited section, a searched question or a shown entry
 * lead back to the start without it.
 */
import {
  back,
  block,
  button,
  call,
  close,
  confirmSheet,
  enter,
  headline,
  into,
  leave,
  menuPage,
  note,
  onlyIf,
  open,
  page,
  pickerSheet,
  provider,
  stay,
  tagged,
  tell,
  unavailablePage,
  ways,
} from '#lumora/builders';
import * as tags from './tags';
import { text } from './texts';

const facts = provider('InsuranceFactFind');
const beginning = open('lvq-pg-factfind-start');
const asks = open('lvq-pg-factfind-questions');
const lists = open('lvq-pg-factfind-entries');
const through = open('lvq-pg-factfind-summary');

export const start = menuPage({
  title: text.Hdr_Start,
  tag: tags.landing,
  entry: call(facts.getFactfindDynamicEntryPoint, {
    new: enter,
    known: through,
    error: open('lvq-pg-factfind-unavailable'),
  }),
  onBack: call(facts.leaveFacts, { unchanged: leave, unsaved: open('lvq-pg-factfind-leave') }),
  rows: [headline('c-people', text.Txt_Start, text.Txt_StartNote)],
  note: text.Txt_Kept,
  footer: [text.Btn_Begin, call(facts.begin, { asks, through })],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start: beginning });

/**
 * One page serves a section's own questions and those of a single entry; the provider decides
 * which by whether an entry is open. With 'wrong' he stays here, where `next` has already stored
 * the checked fields.
 */
export const questions = page({
  titleFrom: facts.questionsHeader,
  tag: facts.tagQuestions,
  entry: onlyIf(facts.isAsking, beginning),
  onBack: call(facts.goBack, { asks, lists, through, begun: back }),
  blocks: [
    block('v2-step-wizard', {
      from: into('options', facts.conversation),
      on: {
        iconClicked: tell(facts.applyAnswer),
        addressEventclick: tell(facts.applyAnswer),
        dropdownClicked: tell(facts.search, { then: open('lvq-pg-factfind-options') }),
        submitData: call(facts.next, { asks, lists, through, wrong: stay }),
      },
    }),
  ],
});

export const options = pickerSheet({
  titleFrom: facts.searchTitle,
  entry: onlyIf(facts.isSearching, beginning),
  options: facts.searchOptions,
  onPick: tell(facts.choose, { then: close() }),
  search: {},
});

/**
 * Going back needs no provider call: no entry is open here, so the questions page shows the
 * section's own questions again.
 */
export const entries = page({
  titleFrom: facts.questionsHeader,
  entry: onlyIf(facts.isAsking, beginning),
  onBack: asks,
  blocks: [
    ways(facts.entryRows, tell(facts.showEntry, { then: open('lvq-pg-factfind-entry') })),
    block('v2-button', {
      from: into('text', facts.addButton),
      set: { buttonVariation: 'secondary-block' },
      on: { buttonClicked: tagged(facts.tagAdding, call(facts.addEntry, { asks })) },
    }),
  ],
  footer: [button(text.Btn_Next, call(facts.confirmSection, { asks, through }))],
});

/**
 * The cancel slot serves to remove the entry, and is there only while another entry remains.
 */
export const entry = confirmSheet({
  titleFrom: facts.entryName,
  entry: onlyIf(facts.hasShown, beginning),
  details: facts.entryLines,
  blocks: [note(text.Txt_Last, { when: facts.isLast })],
  confirm: [text.Btn_Change, call(facts.changeEntry, { asks })],
  cancel: [text.Btn_Remove, tell(facts.removeEntry, { then: close() }), { when: facts.canRemove }],
});
