/*
 * Checks how questions are sifted, grouped and folded, on samples that `question` builds from a
 * category and the parts of an answer.
 */
import { expect, it } from 'vitest';
import { beginningOf, type BondQuestion, categoriesOf, questionsIn } from './questions';

/**
 * The first part serves as `queryId` too, so that a test can tell the questions apart. A second
 * part gets its key only if it is given.
 */
const question = (categoryId: string, ...parts: readonly string[]): BondQuestion => {
  const [ansTxt1 = '', ansTxt2] = parts;
  const category = { categoryId, categoryTitle: `About ${categoryId}` };
  const qnswerTxt = { ansTxt1, ...(ansTxt2 && { ansTxt2 }) };
  return { ...category, qnswerTxt, queryId: ansTxt1, queryTxt: { queryTxt1: 'Why?' } };
};

it('leaves out what lacks its answer', () => {
  const { qnswerTxt: _, ...unanswered } = question('a', '1');
  const Questions = [unanswered, question('a', '2')] as unknown as Parameters<
    typeof questionsIn
  >[0]['Questions'];
  expect(questionsIn({ Questions }).map(({ queryId }) => queryId)).toEqual(['2']);
});

it('puts each question into its category, in their order', () => {
  // Category b comes first because its first question does, though one of a stands between its
  // two.
  const found = categoriesOf([question('b', '1'), question('a', '2'), question('b', '3')]);
  expect(found.map(({ categoryTitle, questions }) => [categoryTitle, questions.length])).toEqual([
    ['About b', 2],
    ['About a', 1],
  ]);
});

// The length is that of the parts as JSON, where one part gains four characters for brackets and
// quotes: 196 make 200, which still fits, and 197 make 201. In the last row both parts count, but
// only the first is shown.
it.each([
  ['that just fits', ['x'.repeat(196)], undefined],
  ['that is too long', ['x'.repeat(197)], `${'x'.repeat(197)}...`],
  ['with a long second part', ['Yes.', 'x'.repeat(200)], 'Yes....'],
])('folds an answer %s', (_, parts, beginning) => {
  expect(beginningOf(question('a', ...parts))).toBe(beginning);
});
