import 'zone.js';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { type Asked, recordPhone } from '../testing/phone';
import { plugin } from './plugin';
import { asGiven, isTrue, json } from './read';
import { guarded, orElse, to } from './receivers';
import { reentered } from './zone';

const tester = plugin('Tester');
const twice = tester('twice', (text: string, times = 2) => [text, times]);

let asked: Asked[];
beforeEach(() => {
  asked = recordPhone();
});

const answer = (value: unknown) => asked.at(-1)?.success?.(value);
const fail = (error: unknown) => asked.at(-1)?.error?.(error);

it('hands the phone the arguments of the row and no callbacks that nobody waits for', () => {
  twice.tell()('a');
  expect(asked).toEqual([{ name: 'Tester.twice', args: ['a', 2], success: null, error: null }]);
});

it('refuses for the phone what a row has no arguments for', () => {
  const [success, error] = [vi.fn(), vi.fn()];
  tester('some', (text: string) => (text ? [text] : null)).r47()('', success, error);
  expect(asked).toEqual([]);
  expect([success.mock.calls, error.mock.calls]).toEqual([[], [['error']]]);
});

it('fails at once on a page without a phone', () => {
  Object.assign(globalThis, { nativeShell: undefined });
  expect(() => twice.tell()('a', 1)).toThrow('nativeShell.exec');
});

describe('the callback of a member', () => {
  it.each([
    ['the answer as given', twice.member(), 'true', [null, 'true'], [undefined, null]],
    ['parsed JSON', twice.member(json), '{"a":1}', [null, { a: 1 }], ['lost', null]],
    ['a text as boolean', twice.member(isTrue), 'TRUE', [null, false], ['lost', null]],
    ['an error alone', twice.member(asGiven, 'one-argument error'), 1, [null, 1], ['lost']],
    ['no error', twice.member(asGiven, 'success only'), 1, [null, 1], undefined],
    ['one value whatever comes', twice.plain(), 1, [1], ['lost']],
  ])('takes %s', (_, operation, given, onSuccess, onFailure) => {
    const callback = vi.fn();
    operation('a', 1, callback);
    answer(given);
    fail(onFailure?.[0]);
    expect(callback.mock.calls).toEqual(onFailure ? [onSuccess, onFailure] : [onSuccess]);
  });

  it('hears once of an answer that cannot be read, and once when it throws itself', () => {
    const callback = vi.fn();
    twice.member(json)('a', 1, callback);
    answer('{');
    expect(callback.mock.calls).toEqual([[expect.any(SyntaxError), null]]);

    const broken = vi.fn(() => {
      throw new Error('broken');
    });
    twice.member(json)('a', 1, broken);
    expect(() => answer('{}')).toThrow('broken');
    expect(broken).toHaveBeenCalledTimes(1);
  });
});

it.each([null, undefined] as never[])(
  'keeps the error callback in its place behind a success callback of %s',
  (none) => {
    const [success, error] = [vi.fn(), vi.fn()];
    const one = tester('one', (text: string | null) => [text]).r47();
    one('a', none, error);
    tester('bare').r47()(none, error);
    one(null, success);
    tester('all', (...all: [string, string | null]) => all, 2).r47()('a', null, success);
    expect(asked).toMatchObject([
      { args: ['a'], success: null, error },
      { args: [], success: null, error },
      { args: [null], success: expect.any(Function), error: null },
      { args: ['a', null], success: expect.any(Function), error: null },
    ]);
  },
);

it('finds the two callbacks behind the data or before them, and does without', () => {
  const [success, error] = [vi.fn(), vi.fn()];
  twice.r47()('a', undefined, success, error);
  answer(1);
  twice.r47First()(success, error, 'b', 3);
  fail('lost');
  twice.r47First()(null, null, 'c', 4);
  expect(asked.map(({ args }) => args)).toEqual([
    ['a', 2],
    ['b', 3],
    ['c', 4],
  ]);
  expect([success.mock.calls, error.mock.calls]).toEqual([[[1]], [['lost']]]);
  expect(asked.at(-1)).toMatchObject({ success: null, error: null });
});

describe('a receiver of the legacy pages', () => {
  const operation = twice.legacy(to('KT.test.take', ({ a, b }: { a: number; b: number }) => [a, b]));

  it('may be installed after the call, and is called on its namespace', () => {
    operation('a', 1);
    const take = vi.fn(function (this: unknown) {
      return this;
    });
    const test = { take };
    Object.assign(globalThis, { KT: { test } });
    answer({ a: 1, b: 2 });
    expect(take.mock.calls).toEqual([[1, 2]]);
    expect(take.mock.results[0]?.value).toBe(test);
  });

  it('may have a second one behind it, or throw unheard', () => {
    const take = vi.fn();
    Object.assign(globalThis, { KT: {}, take });
    twice.legacy(orElse(to('KT.test.take'), to('take')))('a', 1);
    answer('x');
    expect(take.mock.calls).toEqual([['x']]);
    twice.legacy(guarded(to('KT.test.take')))('a', 1);
    expect(() => answer('x')).not.toThrow();
  });
});

it('runs callbacks in the zone of the caller', () => {
  const zones: string[] = [];
  Zone.current
    .fork({ name: 'screen' })
    .run(() => reentered(twice.member())('a', 1, () => zones.push(Zone.current.name)));
  answer('x');
  expect(zones).toEqual(['screen']);
});
