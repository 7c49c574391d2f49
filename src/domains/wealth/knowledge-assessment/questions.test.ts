/*
 * Runs the questionnaire's rules on plain data, from the bank's record through the customer's
 * choices to what the bank is told and which step comes next. Each test reads the record with
 * questionsIn, answers through pick, and looks at the result through askedIn, answersTo or
 * stepAfter. No screen, service or road state takes part. The functions return new questions, so
 * one test can branch several times from the same list.
 */
import { expect, it } from 'vitest';
import { type Answer, areAnswered, askedIn, choose, isAnswered, type Question, remark } from './questions';
import { answersTo, questionsIn } from './readers';
import { stepAfter } from './road';

/**
 * The first of these is what the customer writes, so it needs a remark before AQ_FINANCE counts as
 * answered. The second is only handed through.
 */
const named = [{ answerId: 'NAME', answerText: 'Name' }, { answerId: 'YEAR' }];
const answers = (...ids: readonly string[]) => ids.map((answerId) => ({ answerId }));
/**
 * Two categories come twice, and their order matters: the first entry becomes page 200 or 300, the
 * second 230 or 330. No answer has a selectedFlag, so everything starts unchosen.
 */
const record = [
  { questionCategory: 'ACADEMIC_QUALIFICATION', answerDetails: answers('AQ_SCHOOL', 'AQ_DIPLOMA') },
  {
    questionCategory: 'ACADEMIC_QUALIFICATION',
    answerDetails: [{ answerId: 'AQ_FINANCE', subAnswers: named }],
  },
  { questionCategory: 'EMPLOYMENT', answerDetails: answers('E_SALES', 'E_ADVICE', 'E_NONE') },
  { questionCategory: 'INVESTMENT_EXPERIENCE', answerDetails: answers('IE_INVESTMENTFUNDS') },
  { questionCategory: 'INVESTMENT_EXPERIENCE', answerDetails: answers('IE_FEWER', 'IE_SIX') },
  { questionCategory: 'CUSTOMER_KNOWLEDGE_ASSESSMENT', answerDetails: answers('CKA_COURSE', 'CKA_NONE') },
] as const;

const find = (questions: readonly Question[], page: string) => questions.find((one) => one.page === page)!;
/**
 * Index counts the answers as they are on the page, which for jobs leaves out the last one the
 * bank sent. A page that is not there changes nothing.
 */
const pick = (questions: readonly Question[], page: string, index: number, isChosen = true) =>
  questions.map((one) =>
    one.page === page ? choose(one, one.answerDetails[index] as Answer, isChosen) : one,
  );
const pages = (questions: readonly Question[]) => questions.map(({ page }) => page);
/**
 * Goes through answersTo, so it sees what the bank would be told: choices on pages that are no
 * longer asked are missing, and the answer for none is included.
 */
const chosen = (questions: readonly Question[]) =>
  answersTo(questions).flatMap(({ answerDetails }) =>
    answerDetails.filter(({ selectedFlag }) => selectedFlag).map(({ answerId }) => answerId),
  );

it('asks each customer what his answers lead to, and tells the bank nothing else', () => {
  const questions = questionsIn(record, false);
  // Nothing is chosen yet, so 230 waits for a higher degree and 330 for a product.
  expect(pages(askedIn(questions))).toEqual(['200', '260', '300', '360']);
  // AQ_DIPLOMA on page 200 opens 230, where AQ_FINANCE is ticked.
  const graduate = pick(pick(questions, '200', 1), '230', 0);
  expect(pages(askedIn(pick(graduate, '300', 0)))).toEqual(['200', '230', '260', '300', '330', '360']);
  // AQ_FINANCE is ticked, but its NAME is still empty, and that keeps the question open.
  expect(isAnswered(find(graduate, '230'))).toBe(false);
  const told = graduate.map((one) =>
    one.page === '230' ? remark(one, one.answerDetails[0] as Answer, ' Economics ') : one,
  );
  // Place 1 is page 230, right after 200. The spaces around the remark are gone, and YEAR keeps
  // its empty remark because only the first sub-answer can be written.
  expect(answersTo(told)[1]?.answerDetails[0]?.subAnswers).toEqual([
    { answerId: 'NAME', remarks: 'Economics' },
    { answerId: 'YEAR', remarks: '' },
  ]);
  // Going back to AQ_SCHOOL closes page 230. AQ_FINANCE is still ticked in the list, but it is not
  // told. E_NONE is, because no job is ticked.
  expect(chosen(pick(told, '200', 0))).toEqual(['AQ_SCHOOL', 'E_NONE']);
});

it('takes none of the jobs for the last answer, which nobody chooses', () => {
  const questions = questionsIn(record, false);
  // The record has three jobs. E_NONE is taken off the page and kept as the question's none.
  expect(find(questions, '260').answerDetails).toHaveLength(2);
  // Two ticks stay side by side because the question takes several answers, and E_NONE goes out
  // unselected, so it is not in the list.
  expect(chosen(pick(pick(questions, '260', 0), '260', 1))).toEqual(['E_SALES', 'E_ADVICE']);
});

it('asks customers of the VZQ business for their work in one answer, and always what they have studied', () => {
  const work = {
    questionCategory: 'EMPLOYMENT',
    answerDetails: [
      {
        answerId: 'E_EXPERIENCE',
        answerText: 'Have you worked with investments?',
        subAnswers: [
          ...answers('E_SALES', 'E_ADVICE'),
          { answerId: 'E_WORKEXPERIENCE_DETAILS', remarks: 'Bank' },
        ],
      },
    ],
  } as const;
  // The work question is put last on purpose: questionsIn has to sort it to its place by page.
  const questions = questionsIn(
    [...record.filter((one) => one.questionCategory !== 'EMPLOYMENT'), work],
    true,
  );
  // Page 230 is asked although no degree is chosen, and there is no 360: the second investment
  // question falls away, and the knowledge question takes page 330.
  expect(pages(askedIn(questions))).toEqual(['200', '230', '260', '300', '330']);
  expect(find(questions, '330').questionCategory).toBe('CUSTOMER_KNOWLEDGE_ASSESSMENT');
  const workTold = (told: readonly Question[]) =>
    answersTo(told).find(({ questionCategory }) => questionCategory === 'EMPLOYMENT')?.answerDetails;
  const details = { answerId: 'E_WORKEXPERIENCE_DETAILS', remarks: 'Bank' };
  const sales = { answerId: 'E_SALES', selectedFlag: false };
  const advice = { answerId: 'E_ADVICE', selectedFlag: false };
  // With nothing ticked, the one answer is unselected, yet its parts and the details still go
  // along.
  expect(workTold(questions)).toEqual([
    { answerId: 'E_EXPERIENCE', selectedFlag: false, subAnswers: [sales, advice, details] },
  ]);
  // One ticked part is enough to select the answer around it.
  expect(workTold(pick(questions, '260', 1))).toEqual([
    {
      answerId: 'E_EXPERIENCE',
      selectedFlag: true,
      subAnswers: [sales, { ...advice, selectedFlag: true }, details],
    },
  ]);
});

it('leads from a changed answer to what was not asked before, and then back to the review', () => {
  // AQ_SCHOOL and CKA_NONE are enough here: pages 260 and 300 take several answers and count as
  // answered with none, while 230 and 330 are not asked.
  const reviewed = pick(pick(questionsIn(record, false), '200', 0), '360', 1);
  expect(areAnswered(reviewed)).toBe(true);
  const changed = pick(reviewed, '200', 1);
  // The diploma adds 230 to the pages 200, 260, 300 and 360 that were asked before, so 230 is the
  // only stop on the way back to the review.
  expect(stepAfter('200', changed, reviewed)).toBe('cka/cka-questionnaire-230');
  expect(stepAfter('230', changed, reviewed)).toBe('cka/declare-cka-600');
  // Without reviewed answers, every later page is still to come, and after the last one follows
  // the review.
  expect(stepAfter('200', changed)).toBe('cka/cka-questionnaire-230');
  expect(stepAfter('360', changed)).toBe('cka/declare-cka-600');
});
