import { accordion, block, chips, menuPage, note, provider, tell } from '#lumora/builders';
import { questionsShown } from './tags';
import { questionsText as text } from './texts';

const questions = provider('FundQuestions');

export const faq = menuPage({
  titleFrom: questions.getMutualFundsFAQHeader,
  tag: questionsShown,
  rows: [
    block('v2-search-bar', {
      from: questions.search,
      set: { placeholder: text.Lbl_Search },
      on: { valueChanged: tell(questions.searchFor) },
    }),
    chips(text.Lbl_Subjects, questions.subjects, tell(questions.getFaqByFilterCategory)),
    note(questions.formatSearchResultDesc),
    accordion({ from: questions.getFAQList }, ({ header, head, body }) => [
      header('v2-label-icon-group', { map: { title: 'name' }, set: { titleVariation: 'base-strong' } }),
      head('v2-label-icon-group', {
        map: { textValue: 'question' },
        set: { textValueVariation: 'base-strong' },
      }),
      body('v2-label-icon-group', { map: { desc: 'answer' }, cssClass: 'lumora-pt-0' }),
    ]),
  ],
});
