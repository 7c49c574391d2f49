/*
 * Runs the search over the shipped English questions, so rewording them can change which ids come
 * back.
 */
import { expect, it } from 'vitest';
import { search } from './faq';
import texts from './texts/help.en.json';

it.each([
  ['lost  CARD', ['lost-card']],
  ['finger fáce', ['biometrics', 'lost-phone']],
  ['dont recog', ['unknown-payment']],
  ['<b>', []],
  ['mortgage', []],
])('finds by %j: %j', (text, found) => {
  expect(search(texts.FAQ.QuestionsList, text).map(({ QId }) => QId)).toEqual(found);
});
