import { expect, it } from 'vitest';
import { isNickname } from './proxies';

const regex = '^[a-z ]{2,5}$';

it.each([
  ['robin', true, true],
  ['robin ', true, true],
  ['robin sample', false, false],
  [' ', true, false],
])('takes the nickname "%s": %s, and %s where there must be one', (nickname, isFree, isMandate) => {
  expect(isNickname(nickname, { regex })).toBe(isFree);
  expect(isNickname(nickname, { regex, isMandate: true })).toBe(isMandate);
});
