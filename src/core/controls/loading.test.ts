import { ErrorHandler } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { forkJoin, NEVER, type Observable, of, throwError } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { CallFailure } from '#core/calls/failure';
import { Loading } from './loading';

const list = of(['1']);
const refused = throwError(() => new Error('The bank says no'));
const nothing = of(undefined);

it.each<[string, Observable<unknown>, Observable<unknown>, unknown, boolean]>([
  ['what has come', list, list, { list: ['1'], offers: ['1'] }, false],
  ['the list, where the offers are refused', list, refused, { list: ['1'], offers: [] }, true],
  ['the list, where the offers are missing', list, nothing, { list: ['1'], offers: [] }, true],
  ['nothing without the list', refused, list, undefined, true],
  ['nothing while a part is on its way', list, NEVER, undefined, false],
  ['nothing while the list is on its way, though the offers are refused', NEVER, refused, undefined, false],
])('shows %s', (_, listed, offered, value, hasFailed) => {
  const loading = TestBed.runInInjectionContext(
    () => new Loading((dispensable) => forkJoin({ list: listed, offers: offered.pipe(dispensable([])) })),
  );
  expect(loading).toMatchObject({ value, hasFailed });
});

it('takes an answer that brings nothing for a failure', () => {
  const loading = TestBed.runInInjectionContext(() => new Loading(() => nothing));
  expect(loading.hasFailed).toBe(true);
});

it('looks again without taking away what shows', () => {
  let answer: Observable<readonly string[]> = list;
  const loading = TestBed.runInInjectionContext(() => new Loading(() => answer));
  for (answer of [refused, NEVER]) {
    loading.lookAgain();
    expect(loading).toMatchObject({ value: ['1'], hasFailed: false });
  }
  answer = of(['2']);
  loading.lookAgain();
  expect(loading.value).toEqual(['2']);
});

it('tells of mistakes in the code, and of nothing that the bank has refused', () => {
  const handled = vi.spyOn(TestBed.inject(ErrorHandler), 'handleError').mockReturnValue();
  const mistake = new TypeError('This is undefined');
  for (const why of [mistake, new CallFailure(200, '')])
    TestBed.runInInjectionContext(() => new Loading(() => throwError(() => why)));
  expect(handled.mock.calls).toEqual([[mistake]]);
});
