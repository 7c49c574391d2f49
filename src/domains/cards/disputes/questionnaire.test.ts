/*
 * Takes a questionnaire through sequences of answers and checks which questions then show and
 * whether it may be submitted. The sample questions branch at reason: 'late' leads to day and on
 * to proof, 'wrong' to receipt, and 'never mine' nowhere. The tests hold on to one list
 * throughout, so they rely on the questionnaire changing that list in place.
 */
import { expect, it } from 'vitest';
import { type Answer, type Question, Questionnaire } from './questionnaire';

const ask = (questionId: string) => ({ questionId, questionText: questionId, answerMandatoryFlag: true });
const questions: readonly Question[] = [
  {
    ...ask('reason'),
    answerType: 'O',
    options: [
      { value: 'late', nextQuestionId: 'day' },
      { value: 'wrong', nextQuestionId: 'receipt' },
      { value: 'never mine', nextQuestionId: '' },
    ],
  },
  { ...ask('day'), answerType: 'D', defaultValue: '2026-12-01', nextQuestionId: 'proof' },
  { ...ask('proof'), answerType: 'U', answerMandatoryFlag: false, nextQuestionId: '' },
  { ...ask('receipt'), answerType: 'U', nextQuestionId: '' },
];
const receipt = [{ documentId: '1', fileName: 'receipt.pdf', size: 12 }];

/**
 * An answer can only go to a question that shows at that moment, otherwise the test fails; the
 * order of the pairs therefore matters.
 */
function answering(...answers: readonly (readonly [id: string, answer: Answer])[]) {
  const questionnaire = new Questionnaire(questions);
  const list = questionnaire.answeredQuestionIdList;
  for (const [id, answer] of answers) {
    const question = list.find(({ data }) => data.questionId === id) ?? expect.fail(`${id} does not show`);
    questionnaire.answer(question, answer);
  }
  return { questionnaire, list, shown: list.map(({ data }) => data.questionId) };
}

// Each row gives a name, the answers, the questions that then show, and whether submitting is
// allowed. After 'late' alone, day is answered by its default 2026-12-01 and proof is optional, so
// nothing more is needed.
it.each<[string, [string, Answer][], string[], boolean]>([
  ['nothing', [], ['reason'], false],
  ['an answer that leads nowhere', [['reason', 'never mine']], ['reason'], true],
  ['what is answered or optional already', [['reason', 'late']], ['reason', 'day', 'proof'], true],
  ['a missing document', [['reason', 'wrong']], ['reason', 'receipt'], false],
  ['the document', [['reason', 'wrong'], ['receipt', receipt]], ['reason', 'receipt'], true], // prettier-ignore
  ['a document taken back', [['reason', 'wrong'], ['receipt', receipt], ['receipt', []]], ['reason', 'receipt'], false], // prettier-ignore
  ['a changed answer', [['reason', 'late'], ['reason', 'wrong']], ['reason', 'receipt'], false], // prettier-ignore
  ['a day taken back', [['reason', 'late'], ['day', '']], ['reason', 'day', 'proof'], false], // prettier-ignore
])('goes on after %s', (_, answers, expected, isComplete) => {
  const { questionnaire, shown } = answering(...answers);
  expect(shown).toEqual(expected);
  expect(questionnaire.checkForEnableSubmit()).toBe(isComplete);
});

it('asks anew, without a default, what an abandoned answer had led to', () => {
  const { list } = answering(['reason', 'late'], ['day', '2026-12-05'], ['reason', 'wrong']);
  expect(list.map(({ answer }) => answer)).toEqual(['wrong', '']);
  // Back at 'late', day shows again but has lost its default, so proof does not follow until a day
  // is given.
  const { shown } = answering(['reason', 'late'], ['reason', 'wrong'], ['reason', 'late']);
  expect(shown).toEqual(['reason', 'day']);
});

it('keeps what follows a day that is put right', () => {
  const { questionnaire, list } = answering(
    ['reason', 'late'],
    ['proof', receipt],
    ['day', ''],
    ['day', '2026-12-05'],
  );
  // Emptying the day has left proof in place with its document, so the new day completes the
  // questionnaire at once.
  expect(list.map(({ answer }) => answer)).toEqual(['late', '2026-12-05', receipt]);
  expect(questionnaire.checkForEnableSubmit()).toBe(true);
});

it('lets a choice be left out that need not be made, and keeps what follows it', () => {
  const options = ['yes', 'no'].map((value) => ({ value, nextQuestionId: 'day' }));
  const [, day] = questions;
  const optional: Question = {
    ...ask('told the shop'),
    answerMandatoryFlag: false,
    answerType: 'O',
    options,
  };
  // Both options lead to day, which shows even before a choice is made; choosing 'no' later keeps
  // the day already entered.
  const questionnaire = new Questionnaire([optional, { ...day!, answerType: 'D', nextQuestionId: '' }]);
  const [first, second] = questionnaire.answeredQuestionIdList;
  expect(questionnaire.checkForEnableSubmit()).toBe(true);
  questionnaire.answer(second!, '2026-12-05');
  questionnaire.answer(first!, 'no');
  expect(questionnaire.answeredQuestionIdList.map(({ answer }) => answer)).toEqual(['no', '2026-12-05']);
});

it('waits for a document that is on its way', () => {
  const { questionnaire, list } = answering(['reason', 'late']);
  // The last question is proof, which is optional, yet its running upload alone holds the
  // submission back.
  Object.assign(list.at(-1) ?? {}, { isUploading: true });
  expect(questionnaire.checkForEnableSubmit()).toBe(false);
});
