/*
 * Builds three views of the questions about funds: a searchable list whose answers open in place,
 * a plain list, and a sheet with one answer. All read the same provider. A tap in the plain list
 * stores the question there before the sheet opens, and the sheet reads it back.
 */
import {
  accordion,
  asSheet,
  block,
  call,
  chips,
  enter,
  menuPage,
  note,
  onlyIf,
  open,
  provider,
  richText,
  tell,
  toScreen,
  wayOut,
  ways,
} from '#lumora/builders';
import { questionsText as text } from './texts';

const questions = provider('FundQuestions');
const oneByOne = open('lvq-pg-mutualfund-faq-questions');

/**
 * The keys under entry must be those that initializeMFFAQ returns: with keyfactFlag set it gives
 * the V1 key, which leads on to oneByOne; otherwise this page is entered.
 */
export const faq = menuPage({
  title: text.FAQ_Hdr,
  header: wayOut(text.Lbl_accessibility_Backbutton),
  tag: questions.getSiteCatalystMfFaq,
  entry: call(questions.initializeMFFAQ, {
    LUMORA_MUTUALFUND_FAQ_SHOWN: enter,
    LUMORA_MUTUALFUND_FAQ_V1_QUESTION: oneByOne,
  }),
  action: {
    icon: 'c-phone',
    label: text.Lbl_accessibility_Rmicon,
    onTap: tell(questions.keepOrders, { then: toScreen('GETINTOUCH') }),
  },
  rows: [
    block('v2-search-bar', {
      from: questions.search,
      set: {
        placeholder: text.Lbl_Search,
        cancelText: text.Btn_Cancel,
        a11yUIUXAria: {
          clearIcon: { ariaLabel: text.Lbl_accessibility_Clear },
          cancelText: { ariaLabel: text.Lbl_accessibility_Cancel },
        },
      },
      on: { valueChanged: tell(questions.searchFor) },
    }),
    chips(text.Lbl_Subjects, questions.subjects, tell(questions.getFaqByFilterCategory)),
    note(questions.formatSearchResultDesc),
    accordion({ from: questions.getFAQListWesl }, ({ header, head, body }) => [
      header('v2-label-icon-group', { map: { title: 'name' }, set: { titleVariation: 'base-strong' } }),
      head('v2-label-icon-group', {
        map: { textValue: 'question' },
        set: { textValueVariation: 'base-strong' },
      }),
      body('v2-label-icon-group', { map: { desc: 'answer' }, cssClass: 'lumora-pt-0' }),
    ]),
  ],
});

/**
 * Each row carries its whole question as payload, so chooseQuestion keeps it without a lookup.
 */
export const list = menuPage({
  title: text.Hdr_Search_Frequently_Header,
  tag: questions.getSiteCatalystMfFaq,
  rows: [
    ways(
      questions.getFAQList,
      tell(questions.chooseQuestion, { then: open('lvq-pg-mutualfund-faq-answer') }),
    ),
  ],
});

/**
 * Title and answer both need a chosen question, so without one the entry leads to oneByOne.
 */
export const answer = asSheet(
  menuPage({
    titleFrom: questions.question,
    entry: onlyIf(questions.hasQuestion, oneByOne),
    rows: [richText(questions.getFAQRightAnswer)],
  }),
);
