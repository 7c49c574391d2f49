import { expect, it } from 'vitest';
import { answersTo, askedIn, choose, isAnswered, type Question, remark } from './questions';

const answer = (answerId: string, more: object = {}) => ({
  answerId,
  answerText: answerId,
  selectedFlag: false,
  subAnswers: [],
  ...more,
});
const question = (page: string, ids: readonly object[], more: object = {}) =>
  ({ page, questionCategory: '', questionText: page, answerDetails: ids, ...more }) as Question;

const name = { answerId: 'NAME', answerText: 'Name', remarks: '' };
const degree = question('200', [answer('SCHOOL'), answer('DEGREE')]);
const finance = question(
  '230',
  [
    answer('DIPLOMA', { subAnswers: [name] }),
    answer('COURSE', { subAnswers: [name] }),
    answer('NO', { isAlone: true }),
  ],
  { isMultiple: true, onlyAfter: ['DEGREE'] },
);
const pick = (one: Question, index: number) => choose(one, one.answerDetails[index]!, true);

it('asks what the other answers lead to, and sends no answer to what is no longer asked', () => {
  const named = remark(pick(finance, 0), 'DIPLOMA', ' Economics ');
  expect(answersTo([pick(degree, 1), named])).toEqual({ DEGREE: '', DIPLOMA: 'Economics' });
  const changed = pick(pick(degree, 1), 0);
  expect(askedIn([changed, named])).toEqual([changed]);
  expect(answersTo([changed, named])).toEqual({ SCHOOL: '' });
});

it('takes several answers but for the one that stands alone, and wants each named', () => {
  const both = pick(pick(finance, 0), 1);
  expect(Object.keys(answersTo([pick(degree, 1), both]))).toEqual(['DEGREE', 'DIPLOMA', 'COURSE']);
  expect(isAnswered(remark(both, 'DIPLOMA', 'Economics'))).toBe(false);
  expect(isAnswered(pick(both, 2))).toBe(true);
  expect(Object.keys(answersTo([pick(degree, 1), pick(pick(both, 2), 0)]))).toEqual(['DEGREE', 'DIPLOMA']);
});
