import { beforeEach, expect, it } from 'vitest';
import { isSelfLoc, isValidUrl } from './addresses';

beforeEach(() => {
  window.happyDOM.setURL('https://own.host/QVRWEB/page');
});

it.each([
  [undefined, true],
  ['', true],
  ['/help', true],
  ['help?page=2', true],
  ['https://own.host/help', true],
  ['https://own.host:8443/help', true],
  ['#help', false],
  ['//own.host/help', false],
  ['mailto:help@own.host', false],
  ['HTTPS://own.host/help', false],
  ['http://own.host/help', false],
  ['https://evil.example/', false],
  ['https://own.host:x@evil.example/', false],
  ['https://own.host@evil.example/', false],
  ['https://customer:secret@own.host/', false],
  ['https://own.host\\@evil.example/', false],
  ['/\\evil.example', false],
  ['/\t/evil.example', false],
  [' //evil.example', false],
])('may the page use %j? %s', (address, answer) => {
  expect(isValidUrl(address)).toBe(answer);
});

it('takes only full addresses for the place of a page', () => {
  expect(isSelfLoc('https://own.host/frame')).toBe(true);
  expect(isSelfLoc('/frame')).toBe(false);
});
